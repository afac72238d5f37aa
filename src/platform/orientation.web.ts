/** A browser window is turned and sized by its user. On its side the app leaves its column and takes the whole width. */
const setWidthLimit = async (limit: string): Promise<void> =>
  document.getElementById('column')?.style.setProperty('max-width', limit);

export const lockToPortrait = (): Promise<void> => setWidthLimit('');
export const lockToLandscape = (_side?: 'left' | 'right'): Promise<void> => setWidthLimit('none');
