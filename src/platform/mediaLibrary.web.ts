import {blobOf, saveBlob} from './browserFile';

/** A browser has no gallery: the picture is offered as a download. */
export async function saveImage(base64Png: string, name: string): Promise<boolean> {
  saveBlob(blobOf(base64Png, 'image/png'), name);
  return true;
}
