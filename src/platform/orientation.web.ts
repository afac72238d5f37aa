/** A browser window is turned and sized by its user. */
export const lockToPortrait = async (): Promise<void> => undefined;
export const lockToLandscape = async (_side?: 'left' | 'right'): Promise<void> => undefined;
export const unlockOrientation = async (): Promise<void> => undefined;
