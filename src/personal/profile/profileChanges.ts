/** Changes of the own profile. Each tells its failure, and gives whether the record has changed. */
import {NIM_APPMODEL, ZIVERI} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {ChangeDataAction} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import {MAX_PICTURE_BYTES} from '../../inbox/pictures';
import {fitted} from '../../model/fitting';
import type {VOUserInfo} from '../../model/VOUserInfo';
import {NetManager, type Reply} from '../../net/NetManager';
import {post} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {resultOfWrite, tellFailure} from '../../net/writes';
import type {Photo} from '../../platform/photos';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';

/** The places that show the photo: the side menu and Home's top bar. Each lowers `updateImg` by one. */
const AVATAR_DISPLAYS = 2;

/** Tells of each change, whose answer may come after the page that asked for it has closed. */
export const profile = new Watched();

async function save(request: Promise<Reply>, changes: (reply: Reply) => Partial<VOUserInfo>): Promise<boolean> {
  const result = await resultOfWrite('setting', request);
  if (result.failure || !result.reply) {
    void tellFailure(result);
    return false;
  }
  const record = Object.assign(NIM_APPMODEL.AuthState.userInfo, changes(result.reply));
  NIM_APPMODEL.changeData(ChangeDataAction.updateUserInfo, record);
  ZIVERI.SYNC_USERINFO(record);
  profile.changed();
  return true;
}

export const saveNickname = (nick: string) =>
  save(post(ReqAction.SetNick, {body: {nick}}), (reply) => ({nickname: fitted(nick, reply.nick)}));

export const saveContact = (contect: string, kind: string) =>
  save(post(ReqAction.SetContect, {body: {contect, kind, visible: 0}}), () => ({
    contect,
    contectType: kind,
    contectVisible: 0,
  }));

export async function saveAvatar({uri, size}: Photo): Promise<boolean> {
  if (size > MAX_PICTURE_BYTES) {
    Toast.show(LANAGER_STR('my_info_max_img_size'));
    return false;
  }
  const upload = NetManager.uploadImage(ReqAction.Upload, uri).then((reply) => {
    if (reply.code === ErrorCode.OK && !reply.url) throw new Error('The stored photo has no name');
    return reply;
  });
  return save(upload, ({url}) => ({
    photo: fitted('', url),
    isUrlPhoto: false,
    updateImg: AVATAR_DISPLAYS,
  }));
}
