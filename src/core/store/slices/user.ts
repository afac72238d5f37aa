/*
 * Holds the user's record, the accounts saved for signing in, the push token and the choice about
 * saving passwords. Whenever a reducer here sets the user's record, it builds a new one with
 * `toUserRecord`, which empties the session. A change of account swaps the record for an empty one
 * and leaves the other fields alone.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {VOUserInfo} from '../../../model/VOUserInfo';
import {accountChanged} from '../accountChanged';

/** A saved account on the sign-in page. Its password lies in protected storage, never in this state. */
export interface HistoryUser {
  id: string | number;
  username: string;
  password?: string;
}

export interface UserState {
  fcmToken: string | null;
  userInfo?: VOUserInfo;
  /**
   * Null until a list is set; adding and deleting read it as an empty list.
   */
  historyUserInfos: HistoryUser[] | null;
  authSet: {isNotSavePassword: boolean | null};
}

const initialState: UserState = {fcmToken: null, historyUserInfos: null, authSet: {isNotSavePassword: null}};

/** A fresh record, so that selectors see a change and the derived values exist. */
export function toUserRecord(source: object): VOUserInfo {
  // The order matters: the session is emptied after the filling, or one carried by the source
  // could come back.
  const record = new VOUserInfo();
  record.fill(source, record);
  // The session token has its own, enciphered place; what stands here is saved as plain text.
  record.session = '';
  return record;
}

const userSlice = createSlice({
  name: 'user',
  initialState: initialState as UserState,
  reducers: {
    setFcmToken(state, {payload}: PayloadAction<{fcmToken: string | null}>) {
      state.fcmToken = payload.fcmToken;
    },
    setAuthSet(state, {payload}: PayloadAction<{authSet: UserState['authSet']}>) {
      state.authSet = payload.authSet;
    },
    updateHistoryUserInfos(state, {payload}: PayloadAction<{historyUserInfos: HistoryUser[] | null}>) {
      state.historyUserInfos = payload.historyUserInfos;
    },
    addedHistoryUser(state, {payload}: PayloadAction<{userInfo: HistoryUser}>) {
      state.historyUserInfos = [payload.userInfo, ...(state.historyUserInfos ?? [])];
    },
    delHistoryUser(state, {payload}: PayloadAction<{userInfo: Pick<HistoryUser, 'id'>}>) {
      // Compares strictly, so the number 5 doesn't remove an account whose id is the text '5'.
      state.historyUserInfos = (state.historyUserInfos ?? []).filter(({id}) => id !== payload.userInfo.id);
    },
    // The payload replaces the former record and isn't merged with it.
    updateUser: (state, {payload}: PayloadAction<{userInfo: object}>) => ({
      ...state,
      userInfo: toUserRecord(payload.userInfo),
    }),
    // Rebuilds the whole record because other values derive from `api`, such as `currExchange`.
    // Without a user the same state is returned, so nothing counts as changed.
    setApi: (state, {payload}: PayloadAction<string>) =>
      state.userInfo ? {...state, userInfo: toUserRecord({...state.userInfo, api: payload})} : state,
  },
  extraReducers: (on) => on.addCase(accountChanged, (state) => ({...state, userInfo: toUserRecord({})})),
});

export const {setFcmToken, setAuthSet, updateHistoryUserInfos, addedHistoryUser, delHistoryUser, updateUser, setApi} =
  userSlice.actions;

export const getUserInfo = (state: {user: UserState}): VOUserInfo | undefined => state.user.userInfo;
export const getApi = (state: {user: UserState}): string | undefined => state.user.userInfo?.api;

export default userSlice.reducer;
