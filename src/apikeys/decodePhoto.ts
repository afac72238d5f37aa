import {Logger} from '../core/helpers/Logger';
import {decodePicture} from '../platform/codes';
import {askForCrop} from '../ui/askForCrop';

/** The first code in a picture. One that can't be read counts as one without a code. */
export async function decodeImage(uri: string): Promise<{uri: string; value?: string}> {
  try {
    return {uri, value: await decodePicture(uri)};
  } catch (error) {
    Logger.Warn(`decodeImage error: ${String(error)}`);
    return {uri};
  }
}

/** Lets the person crop a picture to its code, and reads that. `onResult` isn't called when they cancel. */
export async function pickAndDecode(onResult: (text?: string) => void, path: string): Promise<void> {
  const part = await askForCrop(path);
  if (part) onResult((await decodeImage(part.uri)).value);
}
