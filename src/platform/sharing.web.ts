import {blobOf, saveBlob} from './browserFile';

/** The browser's share sheet where it has one for pictures; elsewhere the picture is offered for saving. */
export async function shareImage(base64Png: string, title: string): Promise<void> {
  const file = new File([blobOf(base64Png, 'image/png')], `share_${Date.now()}.png`, {type: 'image/png'});
  if (navigator.canShare?.({files: [file]})) await openSheet({files: [file], title});
  else saveBlob(file, file.name);
}

async function openSheet(data: ShareData): Promise<void> {
  try {
    await navigator.share(data);
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error;
  }
}
