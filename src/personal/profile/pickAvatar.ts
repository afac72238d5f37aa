import {forThisAccount} from '../../core/accountGuard';
import {handlePictureRes, pickSingle, pickSingleWithCamera} from '../../inbox/pictures';
import {isIOS} from '../../platform/appInfo';
import type {Photo} from '../../platform/photos';

const SIDE = 150;
/** An iPhone opens no picker while a sheet is still closing. */
const SHEET_TIME = 600;

/** A small square photo of the person's choice; none when they cancel, or after a failure, which is told. */
export async function pickAvatar(withCamera: boolean): Promise<Photo | null> {
  if (isIOS) await forThisAccount(new Promise((resolve) => setTimeout(resolve, SHEET_TIME)));
  const photo = await (withCamera ? pickSingleWithCamera : pickSingle)({square: true});
  return photo && handlePictureRes(photo, SIDE, 1);
}
