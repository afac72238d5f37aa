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

/** Lets the person cut a picture down to its code, and tells what that part holds. Giving up tells nothing. */
export async function pickAndDecode(onResult: (text?: string) => void, path: string): Promise<void> {
  const part = await askForCrop(path);
  if (part) onResult((await decodeImage(part.uri)).value);
}
