/*
 * Plays visits to the Trades tab against a fake service and checks what the tab asks for, and what
 * it still shows, as users, tabs and the app's state change. The tests drive it through the
 * function that openTab returns, through the watchers of the app's state, and through account
 * events. FakeHttp.answer decides what a request gets, and undefined leaves it open, so that a
 * test can reply later or never. The signed-in user is shared by the whole app, which is why the
 * account is changed after every test.
 */
import {act, cleanup, screen} from '@testing-library/react-native';
import {Provider} from 'react-redux';

import {POLL_TIME} from '../bots/runningBots';
import {changeAccount} from '../core/accountGuard';
import {AppModel} from '../core/AppModel';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {NIM_COMMONMANAGER, store} from '../core/registry';
import {updateUser} from '../core/store/slices/user';
import {EVENT_USER_INFO} from '../core/tables/eventNames';
import {NetManager} from '../net/NetManager';
import {ReqAction} from '../net/ReqAction';
import {FakeHttp} from '../net/testing/fakeHttp';
import {Alert} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import type {ScreenEvent, ScreenNavigation} from '../ui/navigationTypes';
import {pass, renderScreen} from '../ui/testing';
import {botReply, sentTo, startTest} from './testing';
import TradeView from './TradeView';

// Only the page on top, without the pager.
jest.mock('../ui/kit/TabPage', () => ({
  TabPage: ({navigationState: {routes, index}, renderScene}: any) => renderScene({route: routes[index]}),
}));

// Keeps the watchers in a set that the tests can reach, so that they can play the app's way to the
// background and back.
jest.mock('../platform/appState', () => {
  const watchers = new Set();
  return {
    watchers,
    currentAppState: () => 'active',
    watchAppState(watcher: unknown) {
      watchers.add(watcher);
      return () => watchers.delete(watcher);
    },
  };
});
const {watchers} = jest.requireMock<{watchers: Set<(state: string) => void>}>('../platform/appState');

/**
 * Mounts the tab and returns a function that plays one of its screen events. The params are looked
 * up whenever the tab is drawn, so a test can change its object between two events. The tab's own
 * clearing of a followed wish has no effect here, because setParams does nothing.
 */
function openTab(params: {initialRouteName?: string} = {}) {
  const listeners = new Set<[ScreenEvent, () => void]>();
  const navigation: Partial<ScreenNavigation<'Trades'>> = {
    getParam: (name: string) => params[name as keyof typeof params] as never,
    setParams: () => {},
    isFocused: () => false,
    addListener(event, handler) {
      const entry: [ScreenEvent, () => void] = [event, handler];
      listeners.add(entry);
      return {remove: () => void listeners.delete(entry)};
    },
  };
  renderScreen(
    <Provider store={store}>
      <TradeView navigation={navigation as ScreenNavigation<'Trades'>} />
    </Provider>,
  );
  const tell = (event: ScreenEvent) => act(() => listeners.forEach(([name, handler]) => name === event && handler()));
  return async (event: ScreenEvent, fromTab = '') => {
    // Has to be set before the event: the tab reads the name and clears it as the running bots
    // come into sight.
    NIM_COMMONMANAGER.lastRouteName = fromTab;
    tell(event);
    await pass(0);
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  AppModel.instance.AuthState.userInfo.robots = 1;
  FakeHttp.answer = ({url}) =>
    url.endsWith(ReqAction.Robots) ? {code: 0, data: [botReply({id: 1, state: 103})]} : undefined;
});
afterEach(() => {
  NetManager.setCookie('');
  cleanup();
  changeAccount();
  jest.useRealTimers();
});

const checks = () => sentTo('v1/t/a/available/key').length;

test('people whose bots rest learn of the refused key at the first look, and when they come from another tab', async () => {
  const answer = FakeHttp.answer!;
  const tell = openTab();
  // Nobody asks before the list is there.
  FakeHttp.answer = undefined;
  await tell('focus');
  await tell('blur');
  FakeHttp.answer = (request) => answer(request) ?? {code: 0};
  const seen = [];
  for (const fromTab of ['', '', 'Home', '']) {
    await tell('focus', fromTab);
    await pass(POLL_TIME);
    await tell('blur');
    seen.push(checks());
  }
  // The first visit with a list makes the check, the next one none, the one from 'Home' another,
  // and the last none again.
  expect(seen).toEqual([1, 1, 2, 2]);
});

test('whoever comes back to the app may have mended the key, and an older refusal counts no more', async () => {
  const answer = FakeHttp.answer!;
  const told = jest.spyOn(AlertEx, 'ShowHelpTips').mockResolvedValue(undefined);
  // A request is counted before its answer is asked for, so the count is 1 while the first check
  // is being answered. That one stays open, and the second is accepted.
  FakeHttp.answer = (request) => answer(request) ?? (checks() === 1 ? undefined : {code: 0});
  await openTab()('focus');
  act(() => ['background', 'active'].forEach((state) => watchers.forEach((tell) => tell(state))));
  await pass(POLL_TIME);
  expect([checks(), sentTo('v2/t/a/robot/pause').length]).toEqual([2, 1]);
  // The first check is refused only now, after the second was accepted and the request to let the
  // bots run has gone out.
  sentTo('v1/t/a/available/key')[0]!.reply({code: 30001});
  await pass(0);
  expect(told).not.toHaveBeenCalled();
});

test('a check without an answer is made again with the next list; what lets the bots run is never repeated', async () => {
  const answer = FakeHttp.answer!;
  const told = jest.spyOn(Alert, 'alert').mockResolvedValue('confirm');
  FakeHttp.answer = (request) => {
    // Loses the first check and whatever asks the bots to run, but not the list itself, which is
    // answered before this counts.
    const isLost = request.url.endsWith('pause') || checks() === 1;
    return answer(request) ?? (isLost ? void request.loseConnection() : {code: 0});
  };
  await openTab()('focus', 'Home');
  await pass(5 * POLL_TIME);
  // Five polls bring one more check and a single request with enable 0. Whether that lost request
  // was carried out is unknown, so the user is told instead of it being sent again.
  expect([checks(), sentTo('v2/t/a/robot/pause').map(({json}) => json)]).toEqual([2, [{ids: [1], enable: 0}]]);
  expect(told.mock.calls).toEqual([[expect.objectContaining({message: expect.stringMatching(/may have been made/)})]]);
});

test('a sign-in loads the list that is in sight; one on top of it leaves nothing of the former user', async () => {
  const {userInfo} = AppModel.instance.AuthState;
  // The saved record opens the tab on the bots before the session is answered.
  store.dispatch(updateUser({userInfo}));
  // The tab still opens on the running bots, because the record in the store counts one, while id
  // 0 with a cookie stands for a session that waits for its answer.
  userInfo.id = 0;
  NetManager.setCookie('token');
  await openTab()('focus');
  expect(screen.queryByText('Sign in/Sign up')).toBeNull();
  userInfo.id = 1;
  act(() => void ExEventEmitter.emit(EVENT_USER_INFO, ''));
  await pass(0);
  expect(screen.getByText('Invalid API key')).toBeOnTheScreen();

  // The next user's list stays unanswered, so a row on the screen could only be the former user's.
  FakeHttp.answer = undefined;
  act(changeAccount);
  Object.assign(AppModel.instance.AuthState.userInfo, {id: 2, api: 'binance'});
  act(() => void ExEventEmitter.emit(EVENT_USER_INFO, ''));
  expect(screen.queryByText('Invalid API key')).toBeNull();
});

test('the log of the last user is gone, also when another page is on top as he leaves', async () => {
  const params = {initialRouteName: 'strategy_log'};
  FakeHttp.answer = ({url}) =>
    url.endsWith(ReqAction.TradingLog) ? {code: 0, pnl: 77, count: 1, data: [{id: 5}]} : undefined;
  const tell = openTab(params);
  await tell('focus');
  expect(screen.getByText('+$77')).toBeOnTheScreen();
  // The blur draws the tab again, and the new wish turns it to another page. The log page is
  // therefore not mounted as the account changes, and the log has to be emptied by the tab's own
  // subscription.
  params.initialRouteName = 'strategy_robot';
  await tell('blur');
  act(changeAccount);
  params.initialRouteName = 'strategy_log';
  FakeHttp.answer = undefined;
  await tell('focus');
  expect(screen.queryByText('+$77')).toBeNull();
});
