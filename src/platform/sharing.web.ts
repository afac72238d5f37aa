import {blobOf, saveBlob} from './browserFile';

/** The browser's share sheet where it has one for pictures; elsewhere the picture is offered for saving. */
export async function shareImage(base64Png: string, title: string): Promise<void> {
  const file = new File([blobOf(base64Png, 'image/png')], `share_${Date.now()}.png`, {type: 'image/png'});
  const hasSheet = navigator.canShare?.({files: [file]}) && (await openSheet({files: [file], title}));
  if (!hasSheet) saveBlob(file, file.name);
}

/** False when the browser refuses: it opens the sheet only soon after a tap, and on a slow line a picture takes longer. */
async function openSheet(data: ShareData): Promise<boolean> {
  try {
    await navigator.share(data);
  } catch (error) {
    const {name} = error as Error;
    if (name === 'NotAllowedError') return false;
    if (name !== 'AbortError') throw error;
  }
  return true;
}
