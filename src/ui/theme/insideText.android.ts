import {useContext} from 'react';
import {unstable_TextAncestorContext as insideText} from 'react-native';

/** Whether this text stands inside another one, whose colour and font it then keeps. */
export const useInsideText = (): boolean => useContext<boolean>(insideText);
