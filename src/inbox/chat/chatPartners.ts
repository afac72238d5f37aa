/** Who the partner of a chat is, and whether the chat is unread for the signed-in user. */
import {Logger} from '../../core/helpers/Logger';
import {rootNavigate, shownScreen} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {isRecord} from '../../model/fitting';
import {showCode} from '../../net/standardCourse';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';
import type {ChatRecord, ChatUser} from './chatRecords';
import {req_v2_chats_player} from './chatRequests';

/** The service sends ids as numbers or as texts. */
export const isSelf = (id: number | string) => Number(id) === NIM_APPMODEL.AuthState.userInfo.id;

export function isSelfUnRead(chat: ChatRecord): boolean {
  try {
    const latest = chat.lastChatDetail;
    if (!latest) return false;
    return Number(chat.status) === 0 && !isSelf(chat.last_reply_id) && !isSelf(latest.user._id!);
  } catch (error) {
    Logger.Error(`A chat lacks fields: ${error}`);
    return false;
  }
}

export const otherUserInfo = (chat: ChatRecord): ChatUser =>
  isSelf(chat.from_player_id) ? chat.other_user : chat.user;

export function otherNickName(partner?: Pick<ChatUser, 'name' | 'inviteCode'> | null): string {
  if (!partner) return '';
  if (partner.inviteCode === NIM_APPMODEL.AuthState.userInfo.inviteId) return LANAGER_STR('my_coaches');
  return `${partner.name} (${partner.inviteCode})`;
}

/** Opens the chat with the owner of an invitation code: the user's coach. */
export async function coachesChat(inviteId: string): Promise<void> {
  if (!NIM_APPMODEL.isLogin) return;
  if (!inviteId) {
    Toast.show(LANAGER_STR('auth_pls_input_invite'));
    return;
  }
  const askedFrom = shownScreen();
  const reply = await underMask(req_v2_chats_player({inviteId}));
  // The back button works under the mask.
  if (!reply || shownScreen() !== askedFrom) return;
  if (reply.code !== 0 || !isRecord(reply.data)) {
    // A success without a partner is a damaged reply.
    showCode(reply.code || undefined);
    return;
  }
  const {otherId, chatId} = reply.data;
  rootNavigate('ChatPage', {other_id: otherId, chat_id: chatId, to_player_name: otherNickName(reply.data)});
}

export const openCoachChat = (): void => void coachesChat(NIM_APPMODEL.AuthState.userInfo.inviteId);
