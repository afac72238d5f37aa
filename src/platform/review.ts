import * as StoreReview from 'expo-store-review';

/** Asks for a rating where the store allows it now; false when it can't ask. */
export async function askForReview(): Promise<boolean> {
  if (!(await StoreReview.hasAction())) return false;
  await StoreReview.requestReview();
  return true;
}
