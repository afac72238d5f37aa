import {StatusBar, setStatusBarHidden, setStatusBarStyle} from 'expo-status-bar';

export interface StatusBarLook {
  /** Light text and icons, for dark screens. */
  light: boolean;
  hidden?: boolean;
}

/** The system draws its bar over the app at all times, so a screen only says how the bar's text looks. */
export function AppStatusBar({light, hidden = false}: StatusBarLook) {
  return <StatusBar style={light ? 'light' : 'dark'} hidden={hidden} />;
}

/** The same from code that draws nothing. */
export function setStatusBar({light, hidden = false}: StatusBarLook): void {
  setStatusBarStyle(light ? 'light' : 'dark');
  setStatusBarHidden(hidden, 'fade');
}
