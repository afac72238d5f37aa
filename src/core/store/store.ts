import {combineReducers, configureStore} from '@reduxjs/toolkit';
import {createTransform, persistReducer, persistStore} from 'redux-persist';

import {onAccountChange} from '../accountGuard';
import {ExStorage} from '../ExStorage';
import {accountChanged} from './accountChanged';
import {VERSION} from './migrations';
import {restoring} from './restore';
import {savedState} from './savedState';
import assets from './slices/assets';
import candlestick from './slices/candlestick';
import chat from './slices/chat';
import common from './slices/common';
import followMarket from './slices/followMarket';
import global from './slices/global';
import home from './slices/home';
import indicatorFactor from './slices/indicatorFactor';
import market from './slices/market';
import signal from './slices/signal';
import signalBackTest from './slices/signalBackTest';
import signalRobot from './slices/signalRobot';
import signalSpotRobot from './slices/signalSpotRobot';
import theme from './slices/theme';
import trade from './slices/trade';
import user, {toUserRecord, type UserState} from './slices/user';

const slices = {
  user,
  candlestick,
  market,
  home,
  theme,
  signal,
  signalRobot,
  signalBackTest,
  common,
  global,
  assets,
  indFactorReducer: indicatorFactor,
  signalSpotRobot,
  tradeReducer: trade,
  followMarketReducer: followMarket,
  chat,
};
const reducer = combineReducers(slices);

export type RootState = ReturnType<typeof reducer>;

/** Saved accounts carry passwords and have their protected place; the user's record regains its derived values. */
const userTransform = createTransform<UserState, Partial<UserState>>(
  ({historyUserInfos: _passwords, ...rest}) => rest,
  (saved) => ({
    ...(saved as UserState),
    ...(saved.userInfo ? {userInfo: toUserRecord(saved.userInfo)} : {}),
  }),
  {whitelist: ['user']},
);

export const store = configureStore({
  reducer: persistReducer(
    {
      key: 'root',
      version: VERSION,
      storage: savedState,
      blacklist: ['common', 'indFactorReducer'],
      ...(restoring as object),
      transforms: [userTransform],
      // One slice is taken at each tick, and the whole state written after the last: a few changes in a row share it.
      throttle: 100,
    },
    reducer as never,
  ) as unknown as typeof reducer,
  middleware: (defaults) => defaults({serializableCheck: false, immutableCheck: false}),
  devTools: false,
});

export const persistor = persistStore(store as never);

/** The slices that hold anything of an account: those that answer its change. */
function slicesOfAccount(): string[] {
  return Object.entries(store.getState()).flatMap(([name, slice]) => {
    const reduce = slices[name as keyof typeof slices] as ((state: object, action: object) => object) | undefined;
    const sample = {...slice};
    return reduce && reduce(sample, accountChanged()) !== sample ? [name] : [];
  });
}

onAccountChange(() => {
  store.dispatch(accountChanged());
  const names = slicesOfAccount();
  const isLeft = ExStorage.instance.signedIn.hasLeftSession;
  savedState.leave(isLeft ? names : []);
  // Another tab may have saved more of the account than this one knows.
  if (!isLeft) savedState.writeAnew(names);
  // At once: the app may be closed right after a sign-out.
  void persistor.flush();
});
