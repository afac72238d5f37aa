import {forThisAccount} from '../../core/accountGuard';
import {handlePictureRes, pickSingle, pickSingleWithCamera} from '../../inbox/pictures';
import {isIOS, isWeb} from '../../platform/appInfo';
import type {Photo} from '../../platform/photos';
import {askForCrop} from '../../ui/askForCrop';

const SIDE = 150;
/** An iPhone opens no picker while a sheet is still closing. */
const SHEET_TIME = 600;

/** A small square photo of the person's choice; none when they cancel, or after a failure, which is told. */
export async function pickAvatar(withCamera: boolean): Promise<Photo | null> {
  if (isIOS) await forThisAccount(new Promise((resolve) => setTimeout(resolve, SHEET_TIME)));
  const picked = await (withCamera ? pickSingleWithCamera : pickSingle)({square: true});
  const photo = picked && isWeb ? await askForCrop(picked.uri, {isRound: true}) : picked;
  return photo ? handlePictureRes(photo, SIDE, 1) : null;
}
