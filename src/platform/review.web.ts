/** No store stands behind a web page. */
export const askForReview = async (): Promise<boolean> => false;
