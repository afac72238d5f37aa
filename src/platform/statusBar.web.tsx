import type {StatusBarLook} from './statusBar';

export type {StatusBarLook};

/** A browser has no status bar that a page could change. */
export const AppStatusBar = (_look: StatusBarLook): null => null;
export const setStatusBar = (_look: StatusBarLook): void => undefined;
