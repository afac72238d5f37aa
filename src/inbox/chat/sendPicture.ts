import {Keyboard, Platform} from 'react-native';

import {setAccountTimeout} from '../../core/accountGuard';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Photo} from '../../platform/photos';
import {ActionSheet} from '../../ui/ActionSheet';
import {underMask} from '../../ui/underMask';
import {handlePictureRes, pickSingle, pickSingleWithCamera, uploadImg} from '../pictures';
import {chatPaths} from './chatRequests';
import type {Conversation} from './Conversation';

const LARGEST_SIDE = 500;
/** An iPhone opens no picker while the sheet is still leaving. */
const PICKER_DELAY = Platform.OS === 'ios' ? 600 : 0;
const SOURCES = [pickSingleWithCamera, pickSingle];

async function sendPicture(conversation: Conversation, choose: () => Promise<Photo | null>): Promise<void> {
  const chosen = await choose();
  const picture = chosen && (await handlePictureRes(chosen, LARGEST_SIDE, 1));
  if (!picture || !conversation.isOpen) return;
  const image = await underMask(uploadImg(chatPaths.UploadChat, picture.uri, picture.size));
  if (image && conversation.isOpen) conversation.send({image});
}

/** Lets the person take or choose a picture, and sends it. */
export function offerPicture(conversation: Conversation): void {
  Keyboard.dismiss();
  const options = [LANAGER_STR('my_info_take'), LANAGER_STR('my_info_picture'), LANAGER_STR('common_cancel')];
  ActionSheet.showActionSheetWithOptions({options, cancelButtonIndex: 2}, (index: number) => {
    if (SOURCES[index]) setAccountTimeout(() => void sendPicture(conversation, SOURCES[index]), PICKER_DELAY);
  });
}
