/** The copy of a conversation that shows at once when it is opened again. */
import {store} from '../../core/registry';
import {removeChats, setChatsDetailByChatID} from '../../core/store/slices/chat';
import type {ChatMessageRecord} from './chatRecords';
import {CHAT_PAGE} from './chatRequests';
import {readMessages} from './readChats';

/** A chat id below 1 means that the two have no chat yet. */
export interface ChatIds {
  chatId: number;
  otherId: number;
}

/** Where the unsent messages to someone wait while there is no chat. */
const beforeChat = (otherId: number) => `to-${otherId}`;

/** A message that was on its way when the app ended comes back as unsent. */
export function savedMessages({chatId, otherId}: ChatIds): ChatMessageRecord[] {
  const {chatsDetail} = store.getState().chat;
  const saved = [chatsDetail[beforeChat(otherId)], chatsDetail[chatId]].flatMap(readMessages);
  return [...new Map(saved.map((message) => [message._id, message])).values()].map((message) =>
    message.delivery ? {...message, delivery: 'unsent'} : message,
  );
}

/** Keeps the newest page and whatever isn't confirmed. */
export function saveMessages({chatId, otherId}: ChatIds, all: readonly ChatMessageRecord[]): void {
  const hasChat = chatId > 0;
  const messages = all.filter(({delivery}, place) => delivery || (hasChat && place < CHAT_PAGE));
  const waiting = beforeChat(otherId);
  if (waiting in store.getState().chat.chatsDetail) store.dispatch(removeChats([waiting]));
  if (hasChat || messages.length > 0) {
    store.dispatch(setChatsDetailByChatID({chatId: hasChat ? chatId : waiting, messages}));
  }
}
