import * as ScreenOrientation from 'expo-screen-orientation';

const {LANDSCAPE, LANDSCAPE_LEFT, LANDSCAPE_RIGHT, PORTRAIT_UP} = ScreenOrientation.OrientationLock;

export const lockToPortrait = (): Promise<void> => ScreenOrientation.lockAsync(PORTRAIT_UP);

/** Without a side the person may turn the device either way. */
export const lockToLandscape = (side?: 'left' | 'right'): Promise<void> =>
  ScreenOrientation.lockAsync(side === 'left' ? LANDSCAPE_LEFT : side === 'right' ? LANDSCAPE_RIGHT : LANDSCAPE);
