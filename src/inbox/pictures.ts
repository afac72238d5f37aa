/** The way of a picture from the phone to the service, for chats, tickets and avatars. Every failure is told here. */
import {forThisAccount} from '../core/accountGuard';
import {Logger} from '../core/helpers/Logger';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {fitted} from '../model/fitting';
import {failureText} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {showCode} from '../net/standardCourse';
import {pickPhoto, resizePhoto, takePhoto, type Photo, type PhotoChoice} from '../platform/photos';
import {Toast} from '../ui/Toast';

/** A little above 512 KB, the limit that the message names. */
export const MAX_PICTURE_BYTES = 534773.76;

async function orTell(work: Promise<Photo | null>, failure: TextKey): Promise<Photo | null> {
  try {
    return await forThisAccount(work);
  } catch (error) {
    Logger.Warn(`No picture: ${error}`);
    Toast.show(LANAGER_STR(failure));
    return null;
  }
}

export const pickSingle = (choice?: PhotoChoice) => orTell(pickPhoto(choice), 'picture_not_opened');

export const pickSingleWithCamera = (choice?: PhotoChoice) => orTell(takePhoto(choice), 'picture_not_taken');

/** A copy that fits into a square. It is a new file, which doesn't tell where the photo was taken. */
export const handlePictureRes = ({uri}: Photo, side: number, quality: number) =>
  orTell(resizePhoto(uri, side, side, quality), 'picture_not_opened');

/** Gives the name under which the service stored the picture. */
export async function uploadImg(path: string, uri: string, size = 0): Promise<string | undefined> {
  if (size > MAX_PICTURE_BYTES) {
    Toast.show(LANAGER_STR('my_info_max_img_size'));
    return undefined;
  }
  try {
    const reply = await NetManager.uploadImage(path, uri);
    const name = fitted('', reply.url);
    if (reply.code === 0 && name) return name;
    // A success without a name is a damaged reply.
    showCode(reply.code || undefined);
  } catch (error) {
    Toast.show(failureText(error));
  }
  return undefined;
}
