import {forThisAccount} from '../../core/accountGuard';
import {Logger} from '../../core/helpers/Logger';
import {LANAGER_STR} from '../../i18n/lookup';
import {isIOS} from '../../platform/appInfo';
import {pickPhoto, resizePhoto, takePhoto, type Photo} from '../../platform/photos';
import {Toast} from '../../ui/Toast';

const SIDE = 150;
/** An iPhone opens no picker while a sheet is still closing. */
const SHEET_TIME = 600;

async function pick(withCamera: boolean): Promise<Photo | null> {
  if (isIOS) await new Promise((resolve) => setTimeout(resolve, SHEET_TIME));
  const photo = await (withCamera ? takePhoto : pickPhoto)({square: true});
  // The copy also leaves behind where and when the photo was taken.
  return photo && resizePhoto(photo.uri, SIDE, SIDE);
}

/** A small square photo of the person's choice; none when they cancel, or after a failure, which is told. */
export const pickAvatar = (withCamera: boolean): Promise<Photo | null> =>
  forThisAccount(pick(withCamera)).catch((error: unknown) => {
    Logger.Warn(`No photo for the avatar: ${String(error)}`);
    Toast.show(LANAGER_STR('my_info_photo_failed'));
    return null;
  });
