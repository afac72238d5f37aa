/** Each event of the push service, from the tap on its notification to the screen that it is about. */
import {act, screen} from '@testing-library/react-native/pure';

import {shownScreen} from '../core/navigation';
import type {Reply} from '../net/NetManager';
import {post} from '../net/post';
import {openNotification, pass, startApp} from './testing/phone';

// Starting the app may take far longer than Jest's default limit, hence the 120 seconds. It is
// started once, so the tests share its state and run in order: the member's tests rely on the
// sign-in of the first one.
beforeAll(startApp, 120000);

test('a notification that a visitor taps opens its screen after the sign-in', async () => {
  await openNotification({event: 'admin.push.message'});
  // Nobody is signed in yet, so the message is kept and the screen stays.
  expect(shownScreen()).toBe('Home');
  await act(() => (globalThis as any).__signIn('demo@korvane.test', 'Demo1234!'));
  await pass(3000);
  expect(shownScreen()).toBe('InfoNewsDetail');
});

describe('a member', () => {
  /** What the messages name by its ID: an AI grid, a classic grid, and a ticket. */
  let [aiGrid, classicGrid, ticket] = [0, 0, 0];

  beforeAll(async () => {
    const list = async (path: string) => (await post<Reply & {data: {id: number}[]}>(path, {body: {}})).data;
    await act(async () => {
      await post('v1/t/a/feedback/add', {body: {desc: 'My bot rests.', type: 4}});
      // Relies on the order of the list: the AI grid first, the classic grid second.
      [aiGrid, classicGrid] = (await list('v2/t/a/robot/list')).map(({id}) => id);
      ticket = (await list('v1/feedbacks'))[0].id;
    });
  });

  // Returns a query to run later, once the screen is open. It throws if the words are missing.
  const text = (words: string) => () => screen.getAllByText(words);
  const tab = (name: string) => () => screen.getByRole('tab', {name, selected: true});

  const nothing = () => ({});

  // The table is built before beforeAll has run, while the IDs are still 0. The last column is
  // therefore a function, called inside the test.
  test.each<[string, string, () => unknown, () => object]>([
    ['trading.push.trading_log', 'TradeLog', text('Record(Spot AI Grid)'), () => ({robot: aiGrid})],
    // In place of the log that is open.
    ['trading.push.trading_log', 'TradeLog', text('Record(Spot Classic Grid)'), () => ({robot: classicGrid})],
    ['trading.push.robot_error', 'TradeGridBotDetail', text('Spot AI Grid'), () => ({robot: aiGrid})],
    ['trading.push.robot_paused', 'TradeClassicGridBotDetail', text('Spot Classic Grid'), () => ({robot: classicGrid})],
    ['admin.push.upgrade', 'InfoNewsDetail', text('Planned maintenance on Sunday'), nothing],
    ['admin.push.message', 'InfoNewsDetail', text('Your first week'), nothing],
    ['candle.push.fast_unilateral_market', 'Candlestick', text('ETH/USDT'), () => ({symbol: 'ETH/USDT'})],
    ['candle.push.fast_unilateral_market', 'Markets', tab('Crypto'), () => ({symbol: 'GONE/USDT'})],
    ['trading.push.close_to_liquidation', 'Assets', tab('Futures'), nothing],
    ['brellic.broadcast.reload_pair_config', 'Markets', tab('Crypto'), nothing],
    ['admin.feedback.reply', 'FeedBackDetailPage', text('My bot rests.'), () => ({id: ticket})],
    ['signal.push.indicator', 'MyIndicatorSignalRecord', text('Super Trend'), () => ({id: 1})],
  ])('%s opens %s', async (event, route, shown, about) => {
    // Notification data holds strings, so an ID such as 7 is sent as '7'.
    const data = Object.entries(about()).map(([name, value]) => [name, String(value)]);
    await openNotification({event, ...Object.fromEntries(data)});
    expect(shownScreen()).toBe(route);
    expect(shown()).toBeTruthy();
  });
});
