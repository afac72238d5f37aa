/** The store as a launch finds it, with a saved state of an earlier one. */
async function restored(saved?: object) {
  // Emptying the module registry makes each call a launch of its own: the modules required below
  // are loaded anew. The saved text must be in storage before the store is required, since loading
  // that module starts the restoring.
  jest.resetModules();
  const {storage} = require('../../platform/storage') as typeof import('../../platform/storage');
  if (saved) {
    // Follows the layout of redux-persist: each slice is a JSON text of its own inside one JSON
    // object, hence the double encoding.
    const entry = Object.fromEntries(Object.entries(saved).map(([key, value]) => [key, JSON.stringify(value)]));
    await storage.setItem('persist:root', JSON.stringify(entry));
  }
  const {store, persistor} = require('./store') as typeof import('./store');
  // Restoring is asynchronous; until it ends, the store would still show first values.
  while (!persistor.getState().bootstrapped) await new Promise((resolve) => setTimeout(resolve, 1));
  const {wasSavedStateDamaged} = require('./restore') as typeof import('./restore');
  return {store, persistor, storage, isDamaged: wasSavedStateDamaged()};
}

const tabs = [{key: 'Gainer', name: 'home_gainer'}];

test('an older saved state passes the migrations above its version', async () => {
  const {store} = await restored({
    home: {selectGridTitleList: tabs},
    candlestick: {currIntervalList: [], symbolKind: 'future', exchangeName: 'binance'},
    signal: {selectedIndicatorSignal: {id: 7, tradeData: {roi: 5}}},
    signalRobot: {exFeeRate: '0.04', backTestDays: 30},
    signalSpotRobot: {exFeeRate: '0.1'},
    _persist: {version: 1, rehydrated: true},
  });
  const {home, candlestick, signal, signalRobot, signalSpotRobot} = store.getState();
  // The signal robot's fee is emptied by the migrations, while its days and the spot robot's fee
  // pass unchanged.
  expect([signalRobot.exFeeRate, signalRobot.backTestDays, signalSpotRobot.exFeeRate]).toEqual(['', 30, '0.1']);
  // The saved tab stays in front and the two missing ones are appended. The empty interval list
  // below is filled with five periods.
  expect(home.selectGridTitleList.map(({key}) => key)).toEqual(['Gainer', 'ConvergenceAtr', 'ConvergenceRange']);
  expect(candlestick.currIntervalList.map(({short_label}) => short_label)).toEqual(['1m', '5m', '15m', '30m', '1D']);
  // Fields that the saved slice lacks keep their first value.
  expect(candlestick).toMatchObject({symbolKind: 'future', exchangeName: ''});
  expect(signal.selectedIndicatorSignal).toMatchObject({id: 7});
});

test('a saved state that a migration can’t read is dropped as a whole', async () => {
  const {store, isDamaged} = await restored({tradeReducer: {shareDays: 7}, _persist: {version: 1, rehydrated: true}});
  // The saved 7 would be a usable value by itself; getting the first value, 30, shows that the
  // whole state was dropped.
  expect([store.getState().tradeReducer.shareDays, isDamaged]).toEqual([30, true]);
});

test('saved fields of the wrong kind keep their first value, and the others come back', async () => {
  const {store, isDamaged} = await restored({
    home: {selectGridTitleList: 5, unSelectGridTitleList: tabs},
    chat: 'text',
    user: {userInfo: {id: 5, api: 'ok', timestamp: 1}},
    _persist: {version: 5, rehydrated: true},
  });
  const {home, chat, user} = store.getState();
  // The number 5 gives way to the first list of four tabs, the valid list beside it is kept, and a
  // chat slice that is mere text starts anew.
  expect([home.selectGridTitleList.length, home.unSelectGridTitleList, chat.unReadids]).toEqual([4, tabs, []]);
  // `currExchange` wasn't in the saved record: it is derived from `api` when the record is
  // rebuilt.
  expect([user.userInfo?.currExchange, isDamaged]).toEqual(['ok', true]);
});

test('a list that was saved as null starts anew, which is no damage', async () => {
  const {store, isDamaged} = await restored({signalRobot: {openSide: null}, _persist: {version: 5, rehydrated: true}});
  expect([store.getState().signalRobot.openSide.length, isDamaged]).toEqual([1, false]);
});

test('what one launch has written is no damage to the next', async () => {
  // Holds no slices, just the version, so what gets written comes from the first values.
  const first = await restored({_persist: {version: 5, rehydrated: true}});
  await first.persistor.flush();
  const entry = JSON.parse((await first.storage.getItem('persist:root'))!) as Record<string, string>;
  // The slices are parsed first because `restored` encodes them again.
  const second = await restored(
    Object.fromEntries(Object.entries(entry).map(([key, text]) => [key, JSON.parse(text)])),
  );
  // Sixteen slices less the two on the blacklist make 14, and `_persist` is the fifteenth key. A
  // slice added to the store changes this number.
  expect([Object.keys(entry).length, second.isDamaged]).toEqual([15, false]);
});

test('neither the session nor saved passwords are written', async () => {
  const {store, persistor, storage} = await restored();
  const actions = require('./slices/user') as typeof import('./slices/user');
  store.dispatch(actions.updateUser({userInfo: {id: 5, session: 'secret-token', nickname: 'Ann'}}));
  store.dispatch(actions.addedHistoryUser({userInfo: {id: 5, username: 'a@b.c', password: 'secret-word'}}));
  // Writes the pending changes now instead of waiting for the throttle; the pause then keeps later
  // writes away from the text under test.
  await persistor.flush();
  persistor.pause();
  const written = (await storage.getItem('persist:root')) ?? '';
  // Shows that the user was written at all, without which the next check would prove nothing. That
  // one covers both the token and the password, as both contain "secret".
  expect(written).toContain('Ann');
  expect(written).not.toContain('secret');
  expect(store.getState().user.userInfo?.defaultNickname).toBe('Ann');
});

test("a change of account takes the account's data out of the saved state at once, and leaves the device's choices", async () => {
  const {storage} = await restored({
    chat: {unReadids: [4], chatsDetail: {4: [{text: 'private'}]}},
    assets: {myAssets: {usdt: 900}},
    signal: {indicatorSignalList: [{id: 7}], selectedIndicatorSignal: {id: 7}, indicatorSignalPeriod: '1h'},
    signalRobot: {period: '4h', backTestDays: 90, ctaAlerted: true},
    home: {selectGridTitleList: tabs},
    _persist: {version: 5, rehydrated: true},
  });
  // Required from the same registry as the store, so this guard is the one with which the store
  // registered its listener.
  (require('../accountGuard') as typeof import('../accountGuard')).changeAccount();
  // Read without flushing first: the change of account itself must have brought the write about.
  const entry: Record<string, string> = JSON.parse((await storage.getItem('persist:root'))!);
  const saved = Object.fromEntries(Object.entries(entry).map(([name, slice]) => [name, JSON.parse(slice)]));
  // Needs `toEqual`, since an empty object in `toMatchObject` would not reveal leftover details.
  expect(saved.chat.chatsDetail).toEqual({});
  // The slices of the account are back at first values, while the tabs of the home page, a choice
  // of the device, remain.
  expect(saved).toMatchObject({
    chat: {unReadids: []},
    assets: {myAssets: {usdt: 0}},
    signal: {indicatorSignalList: [], selectedIndicatorSignal: {id: 0}, indicatorSignalPeriod: '5m'},
    signalRobot: {period: '30m', backTestDays: 0, ctaAlerted: false},
    home: {selectGridTitleList: tabs},
  });
});
