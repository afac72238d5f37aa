import {createContext} from 'react';

/** What Enter does in a password or a code: it presses the page's button, unless that can't be pressed. */
export const SubmitByEnter = createContext<(() => void) | undefined>(undefined);
