/*
 * Keeps what is known of the chats: the unread ids as a list, messages and list rows as maps by
 * chat id. The setters replace what they are given, and the two removing actions filter or delete
 * by id. `accountChanged` drops all three together, since they belong to one account.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import type {ChatMessageRecord, ChatRecord} from '../../../inbox/chat/chatRecords';
import {numbersOf} from '../../../model/fitting';
import {accountChanged} from '../accountChanged';

interface ChatState {
  /** The chats that were unread when last asked for. */
  unReadids: number[];
  /** The newest messages and the unsent ones, by chat id. */
  chatsDetail: Record<string, ChatMessageRecord[]>;
  /** The rows of the chat list by chat id. */
  chatsDataList: Record<string, ChatRecord>;
}

const initialState: ChatState = {unReadids: [], chatsDetail: {}, chatsDataList: {}};

export const chatSlice = createSlice({
  name: 'chat',
  initialState,
  reducers: {
    setUnReadids(state, {payload}: PayloadAction<number[]>) {
      state.unReadids = numbersOf(payload);
    },
    // An undefined payload matches no id, so the list keeps its entries.
    removeUnReadId(state, {payload}: PayloadAction<number | undefined>) {
      state.unReadids = state.unReadids.filter((id) => id !== payload);
    },
    setChatsDetailByChatID(state, {payload}: PayloadAction<{chatId: number | string; messages: ChatMessageRecord[]}>) {
      state.chatsDetail[payload.chatId] = payload.messages;
    },
    /** For chats that don't exist any more. */
    removeChats(state, {payload}: PayloadAction<(number | string)[]>) {
      // Deleting an id without stored messages does nothing, so the payload may name chats that
      // were never opened.
      for (const id of payload) delete state.chatsDetail[id];
      state.unReadids = state.unReadids.filter((id) => !payload.includes(id));
    },
    setChatsDataList(state, {payload}: PayloadAction<ChatRecord[] | undefined>) {
      // An undefined payload keeps the rows as they are, while an empty list clears them. If an id
      // occurs twice, the later row wins.
      if (payload) state.chatsDataList = Object.fromEntries(payload.map((chat) => [String(chat.id), chat]));
    },
  },
  extraReducers: (on) => on.addCase(accountChanged, () => initialState),
});

export const {setUnReadids, removeUnReadId, setChatsDetailByChatID, removeChats, setChatsDataList} = chatSlice.actions;

export const getUnReadids = (state: {chat: ChatState}): number[] => state.chat.unReadids;

export default chatSlice.reducer;
