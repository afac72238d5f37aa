/** Chats and messages, from the service or from the saved copy, in the types that the screens rely on. */
import {Common} from '../../core/helpers/Common';
import {entriesOf, fitted, shapedLike} from '../../model/fitting';
import type {ChatMessageRecord, ChatRecord, ChatUser} from './chatRecords';

const readUser = (user: unknown): ChatUser => shapedLike({_id: 0, name: '', avatar: '', inviteCode: ''}, user);

export const readMessages = (list: unknown): ChatMessageRecord[] =>
  entriesOf(list).map((entry) => ({
    ...shapedLike({_id: '', text: '', image: '', created_at: 0, status: 0}, entry),
    user: readUser(entry.user),
  }));

export const readChats = (list: unknown): ChatRecord[] =>
  entriesOf(list)
    .filter(({id}) => fitted(0, id) > 0)
    .map((entry) => ({
      ...shapedLike({id: 0, time: 0, status: 1, last_reply_id: 0, from_player_id: 0}, entry),
      user: readUser(entry.user),
      other_user: readUser(entry.other_user),
      lastChatDetail: readMessages([entry.lastChatDetail])[0],
    }));

/** The address of a person's photo, which is given whole or as a file's name; empty without one. */
export function avatarAddress(avatar = ''): string {
  const source = Common.getAvatar(avatar, /^https?:\/\//i.test(avatar));
  return source && source.uri;
}
