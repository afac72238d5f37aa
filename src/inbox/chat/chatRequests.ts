import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {failureText} from '../../net/NetFailure';
import type {Reply} from '../../net/NetManager';
import {openPost, post} from '../../net/post';
import {Toast} from '../../ui/Toast';
import type {ChatMessageRecord, ChatRecord, ChatUser, OutgoingChatMessage} from './chatRecords';

export const chatPaths = {
  bindNewInvite: 'v2/agent/bind/newInvite',
  v2_chats_list: 'v2/chats/list',
  v2_chats_detail: 'v2/chats/detail',
  v2_chats_read: 'v2/chats/read',
  v2_chats_new: 'v2/chats/new',
  v2_chats_reply: 'v2/chats/reply',
  v2_chats_add: 'v2/chats/add',
  v2_chats_del_detail: 'v2/chats/del/detail',
  v2_chats_player: 'v2/chats/player',
  v2_chats_verification_list: 'v2/chats/verification/list',
  v2_chats_new_detail: 'v2/chats/new/detail',
  UploadChat: 'v1/p/upload/chat',
} as const;

/** Chats and messages come so many to a page. */
export const CHAT_PAGE = 45;

/** The partner behind an invitation code; a `chatId` below 1 means that there is no chat yet. */
type ChatPartner = Pick<ChatUser, 'name' | 'inviteCode'> & {otherId: number; chatId: number};

interface Manner {
  /** Shows the text of a failure; polls fail silently and are tried again. */
  tellsFailure?: boolean;
}

/** A request that never rejects: without an answer it resolves with nothing. */
const request =
  <Body extends object, Fields = object>(path: string, {tellsFailure = false}: Manner = {}) =>
  async (body: Body): Promise<(Reply & Fields) | undefined> => {
    try {
      return await post<Reply & Fields>(path, {body});
    } catch (error) {
      if (tellsFailure) Toast.show(failureText(error));
      return undefined;
    }
  };

const aloud: Manner = {tellsFailure: true};

/** A page of the user's chats; no `playerIds` means all partners. */
export const get_v2_chats_list = (body: {quantity: number; pageNum: number; playerIds: number[]}) =>
  openPost<Reply & {data: ChatRecord[]}>(chatPaths.v2_chats_list, body);

/** A page of a chat's messages, newest first. */
export const get_v2_chats_detail = request<
  {id: number; pageNum: number; quantity: number},
  {data: ChatMessageRecord[]}
>(chatPaths.v2_chats_detail);

export const req_v2_chats_read = request<{id: number}>(chatPaths.v2_chats_read);

/** The unread chats; with `isList` also the chats that have new messages. */
export const req_v2_chats_new = request<
  {playerIds: number[]; isList?: boolean},
  {data: {ids: number[]; chatList?: ChatRecord[]}}
>(chatPaths.v2_chats_new);

export const req_v2_chats_reply = request<{id: number; message: OutgoingChatMessage}>(chatPaths.v2_chats_reply, aloud);

export const req_v2_chats_add = request<{to_player_id: number; message: OutgoingChatMessage}>(
  chatPaths.v2_chats_add,
  aloud,
);

export const req_v2_chats_del = request<{otherId: number; uuid: string}>(chatPaths.v2_chats_del_detail, aloud);

export const req_v2_chats_player = request<{inviteId: string}, {data: ChatPartner}>(chatPaths.v2_chats_player, aloud);

/** Which of the given chats no longer exist. */
export const req_v2_chats_verification_list = request<{chatIds: number[]}, {data: {noIds: number[]}}>(
  chatPaths.v2_chats_verification_list,
  aloud,
);

export const get_v2_chats_new_detail = request<{id: number}, {data: ChatMessageRecord[]}>(
  chatPaths.v2_chats_new_detail,
);

const bindNewInvite = request<{newInvite: string}>(chatPaths.bindNewInvite, aloud);

/** Binds an invitation code and tells the outcome. */
export async function getBindNewInvite(body: {newInvite: string}): Promise<Reply | undefined> {
  const reply = await bindNewInvite(body);
  if (reply) Toast.show(reply.code === 0 ? LANAGER_STR('my_api_bind_succ') : errorText(reply.code));
  return reply;
}
