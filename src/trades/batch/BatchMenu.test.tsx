/*
 * Drives the menu for several selected bots from the tap on an entry to the requests and texts
 * that follow. A test first calls select(), which replaces the shared list and menu and marks its
 * bots, then choose() to tap an entry, and then types and presses in the panel that opens. What
 * leaves the menu is read in three places: the wishes handed to the mocked proposeAsItsForm, the
 * bodies of the requests in FakeHttp, and the short messages in shownTexts. Promises that a test
 * resolves by hand stand for a slow list or a slow service, so that something else can happen in
 * between.
 */
import {act, cleanup, fireEvent, screen} from '@testing-library/react-native';

import {proposeAsItsForm} from '../../bots/batch/ownForm';
import {runningBots} from '../../bots/runningBots';
import {changeAccount} from '../../core/accountGuard';
import {AppModel} from '../../core/AppModel';
import {navigationRef} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Symbol as ExchangeSymbol} from '../../model/SymbolInfo';
import {ReqAction} from '../../net/ReqAction';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {signal} from '../../net/signalPaths';
import {ActionSheet} from '../../ui/ActionSheet';
import {RespWrite} from '../../net/writes';
import {back, pass, renderOverlays} from '../../ui/testing';
import {botOf, listBots, sentTo, shownTexts, startTest, type BotFields} from '../testing';
import {TradeSpotController} from '../TradeSpotController';
import {BatchMenu} from './BatchMenu';

/** What each bot's own form makes of a wish has tests of its own. */
jest.mock('../../bots/batch/ownForm');
const asked = jest.mocked(proposeAsItsForm);
/**
 * Stands for the sending of a proposal. A wish is recorded when the proposal is asked for, so a
 * bot can have a wish here without anything having been sent.
 */
const sending = jest.fn<Promise<RespWrite>, []>();
const wishes = () => asked.mock.calls.map(([{id}, wish]) => [id, wish]);

let list: TradeSpotController;
let menu: BatchMenu;

/**
 * Makes bots with the ids 1, 2, 3 and so on in the order given, and marks them all. A strategy
 * among the fields replaces the default one as a whole; the two aren't merged.
 */
function select(...bots: Omit<BotFields, 'id'>[]) {
  list = new TradeSpotController();
  const records = bots.map((fields, place) =>
    botOf({id: place + 1, strategy: {op: {usdt: 100, leverage: 5}}, ...fields}),
  );
  listBots(records);
  // Set by hand, since this list isn't connected to the running bots. A later change of the bots
  // therefore has to be told to both places too.
  list.listTradeSpot = records;
  list.startSelection();
  list.__mutiplieClick();
  menu = new BatchMenu(list);
}

async function choose(entry: string) {
  // The sheet is never drawn: its callback gets the place of the entry at once. Entries are found
  // by their text, and one that isn't offered would give -1.
  jest
    .spyOn(ActionSheet, 'showActionSheetWithOptions')
    .mockImplementation(({options}, chosen) => void chosen?.(options.indexOf(entry)));
  act(() => menu.__mutiplieTradeSet());
  // The panel is read.
  await pass(1000);
}

async function press(text: string) {
  fireEvent.press(screen.getByText(text), {nativeEvent: {}});
  await pass(0);
}

async function type(...texts: string[]) {
  for (const text of texts) {
    // Finds the input by a content of digits only, or by none. A value with a decimal point
    // wouldn't be found, which is what strike() is for.
    fireEvent.changeText(screen.getByDisplayValue(/^\d*$/), text);
    await pass(0);
  }
}

/** Empties the input, and strikes one key after the other. */
async function strike(keys: string) {
  await type('');
  const input = () => screen.getByDisplayValue(/^[\d.]*$/);
  for (const key of keys) {
    // Adds the key to what the input shows by then, not to what was typed so far, so whatever the
    // panel makes of a key counts for the next one.
    fireEvent.changeText(input(), input().props.value + key);
    await pass(0);
  }
}

const bodies = (path: string) => sentTo(path).map(({json}) => json);
/**
 * Gives every request the same code, except those that reload the bots or the profit. These stay
 * open, so that no answer replaces the bots that the test has set.
 */
const answerWith = (code: number) => {
  const isReload = (url: string) => url.endsWith(ReqAction.Robots) || url.endsWith(ReqAction.Profit);
  FakeHttp.answer = ({url}) => (isReload(url) ? undefined : {code, data: {}, usdt: 1000, available: 1000});
};

beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  // The steps of the coin are behind the sums below: 0.01 in min_qty and valSpot, 0.1 in val. At a
  // price of 600, a step of 0.1 is worth $60.
  const coin = {symbol: 'BTC', min_qty: 0.01, valSpot: 0.01, notional: 5, val: 0.1, notional_future: 5};
  AppModel.instance.CommonState.setSymbols([Object.assign(new ExchangeSymbol(), coin)]);
  renderOverlays();
  answerWith(0);
  sending.mockReset().mockResolvedValue(Object.assign(new RespWrite(), {code: 0}));
  // By default the form agrees to what was wished. A wish without an order count keeps the bot's
  // own, and the copy leaves the bot's record as it was, so that a change can still be told from
  // it.
  asked.mockReset().mockImplementation(async ({strategy}, {amounts, orderCount = strategy.orderCount}) => {
    return {edited: Object.assign(strategy.cloneTo(), {orderCount}, amounts), send: sending};
  });
});
afterEach(() => {
  // Ending the selection closes an open panel, and the change of account ends a progress that
  // still waits. Both have to happen while the overlays are mounted.
  act(() => {
    list.endSelection();
    changeAccount();
  });
  cleanup();
  jest.useRealTimers();
});

test.each<[string, number[], TextKey]>([
  ['Pause', [], 'trade_strategy_mutiplie_op_1less'],
  ['Resume', [1, 6], 'trade_batch_none_paused'],
  ['Single', [1, 6], 'runing_trade_order_text'],
  ['Single', [7], 'trade_batch_no_mode'],
  ['Cycle', [106], 'trade_batch_no_mode'],
  ['Order Size', [61, 219], 'runing_trade_order_text'],
  ['Order Size', [103], 'trade_batch_no_size'],
  ['Max Orders', [106], 'runing_trade_max_order_text'],
  ['Max Orders', [7], 'runing_trade_max_order_text'],
  ['Max Orders', [204], 'runing_trade_max_order_text'],
  ['Positions', [6], 'runing_trade_manual_kind_text'],
])('"%s" is refused for the kinds %j', async (entry, kinds, key) => {
  // One bot that can't take the entry is enough to refuse the whole selection: kind 1 takes
  // "Single" when it is alone, but not beside kind 6. A refusal is one message, without a request
  // or a panel.
  select(...kinds.map((kind) => ({kind})));
  await choose(entry);
  expect([shownTexts, FakeHttp.sent, screen.queryByText('Confirm')]).toEqual([[LANAGER_STR(key)], [], null]);
});

test.each([
  ['Pause', 'v2/t/a/robot/pause', {ids: [1], enable: 1}],
  ['Resume', 'v2/t/a/robot/pause', {ids: [2], enable: 0}],
  ['Single', ReqAction.UpdateStrategy, {ids: [1, 2], state: 2}],
])('"%s" is one request, after which the selection starts anew', async (entry, path, body) => {
  // Bot 1 runs and bot 2 is paused, so "Pause" and "Resume" name only the one that they would
  // change, while "Single" goes to both. enable is 1 to pause and 0 to resume.
  select({kind: 1}, {kind: 1, state: 102});
  await choose(entry);
  // The mode of selecting stays on with nothing marked. A change confirmed in a panel ends it
  // instead.
  expect([bodies(path), list.isMutiplie, list.selected.size]).toEqual([[body], true, 0]);
});

test('"Pause" of paused bots sends nothing, and says so', async () => {
  select({state: 102});
  await choose('Pause');
  expect([shownTexts, FakeHttp.sent]).toEqual([[LANAGER_STR('trade_batch_all_paused')], []]);
});

test('a package of more bots than its link can hold is refused, and the selection stays', async () => {
  const navigate = jest.fn();
  navigationRef.current = {navigate} as never;
  const bots = (count: number) => Array.from({length: count}, () => ({}));
  // 602 is the last count that fits, as the second half shows. After the refusal all 700 are still
  // marked, so the user can unmark some rather than begin again.
  select(...bots(700));
  await choose('Package');
  expect([shownTexts, FakeHttp.sent, navigate.mock.calls, list.selected.size]).toEqual([
    [LANAGER_STR('follow_link_is_full', 602)],
    [],
    [],
    700,
  ]);
  select(...bots(602));
  await choose('Package');
  expect(navigate.mock.lastCall![0]).toBe('TradePack');
});

test('the order count is the last valid one; it outlasts Cancel but not the back button', async () => {
  select({}, {});
  await choose('Max Orders');
  await type('7');
  // The back button forgets the 7, and the panel opens with 1 again.
  back();
  await choose('Max Orders');
  expect(screen.getByDisplayValue('1')).toBeOnTheScreen();
  // 150 is out of range and doesn't replace the 15 before it. Cancel keeps that 15, and the
  // Confirm below wishes it for both bots.
  await type('15', '150');
  await press('Cancel');
  await choose('Max Orders');
  sending.mockResolvedValue(Object.assign(new RespWrite(), {failure: 'Bot not found'}));
  await press('Confirm');
  expect(wishes()).toEqual([
    [1, {orderCount: 15}],
    [2, {orderCount: 15}],
  ]);
  // The reason is told once for each of the two bots, and the selection ends although neither was
  // changed.
  expect([screen.getAllByText('Bot not found').length, list.isMutiplie]).toEqual([2, false]);
});

test('the panel of the order size tells what the bots may hold, and which orders are raised', async () => {
  const ladder = {orderCount: 3, multiply: [2]};
  select(...[100, 1000].map((c) => ({kind: 101, c, strategy: ladder})));
  await choose('Order Size');
  expect([screen.getByText(/Total \$ 20$/), screen.getByText('Max Positions $ 840')]).toHaveLength(2);
  // A step of 0.1 at a price of 1000 is worth $100, so a smaller order of the second bot is raised
  // to that.
  expect(screen.getByText('Raised to the smallest order: BTC $100')).toBeOnTheScreen();
  await type('200');
  // Three orders that double come to 200 + 400 + 800 = $1400 for a bot, and $2.8k for both. At a
  // price of 1000, $200 is two whole steps, so nothing is raised any more.
  expect([screen.getByText('Max Positions $ 2.8k'), screen.queryByText(/^Raised/)]).toEqual([expect.anything(), null]);
});

test('the panel names what an order comes to in whole steps of its coin, and sends nothing where nothing changes', async () => {
  select({kind: 101, c: 600, strategy: {qty: 0.1, orderCount: 1}});
  await choose('Order Size');
  // $100 at a price of 600 is 0.166 coins, cut to one step of 0.1, or $60. That is the bot's
  // present size, so Confirm asks for nothing. $130 is 0.216, cut to 0.2, or $120, which is a
  // change.
  for (const [typed, size, changes] of [
    ['100', 60, 0],
    ['130', 120, 1],
  ] as const) {
    await type(typed);
    expect(screen.getByText(`Order Size: BTC $${size}`)).toBeOnTheScreen();
    expect(screen.queryAllByText('Nothing changes for the selected robots.')).toHaveLength(1 - changes);
    await press('Confirm');
    expect(wishes()).toHaveLength(changes);
  }
});

test('an order that the service makes a single step smaller is read before it is sent', async () => {
  select({kind: 201, c: 600, strategy: {qty: 0.3, orderCount: 1}});
  // $130 would come to 0.2 coins, or $120, but the form proposes 0.1, or $60. The bot holds 0.3
  // now, so the panel shows the way from $180 to $60, and nothing is sent until that was read.
  asked.mockImplementation(async ({strategy}) => ({
    edited: Object.assign(strategy.cloneTo(), {qty: 0.1, usdt: 60}),
    send: sending,
  }));
  await choose('Order Size');
  await type('130');
  await press('Confirm');
  expect([screen.getByText('Max Positions $180 → $60'), sending.mock.calls]).toEqual([expect.anything(), []]);
});

test('what follows from a number of orders is read before "Update" sends it, and a hasty tap does nothing', async () => {
  const record = {usdt: 50, orderCount: 4, profit: [1]};
  select({kind: 2, strategy: record}, {kind: 2, symbol: 'ETHUSDT', strategy: record});
  const edited = (id: number) => {
    const {strategy} = list.listTradeSpot.find((bot) => bot.id === id)!;
    // Both bots get the 2 orders, but for the second one the grid interval changes as well.
    // Object.assign passes over the false that the first bot yields here.
    return Object.assign(strategy.cloneTo(), {orderCount: 2}, id === 2 && {profit: [2]});
  };
  asked.mockImplementation(async ({id}) => ({edited: edited(id), send: sending}));
  await choose('Max Orders');
  await type('2');
  await press('Confirm');
  const shown = [
    '1 of 2 robots changed',
    "Please check what changes, then tap 'Update'.",
    /^ETH · /,
    "'Update' replaces: Grid Interval 1% → 2%",
  ];
  expect(shown.map((text) => screen.getByText(text))).toHaveLength(4);
  // This tap comes too soon after the text has changed and is ignored: the one sending so far is
  // that of the first bot, which got just what was wished. A second later the same tap sends the
  // other.
  await press('Update');
  expect(sending).toHaveBeenCalledTimes(1);
  await pass(1000);
  await press('Update');
  expect([sending.mock.calls.length, asked.mock.lastCall![0].id, shownTexts]).toEqual([2, 2, ['Operation completed']]);
});

test.each([
  [{kind: 101, strategy: {usdt: 50, orderCount: 2, multiply: [2]}}, 'Max Positions $ 350', 'Max Positions $ 1.55k'],
  [{kind: 219, strategy: {op: {usdt: 90, qty: 1, orderCount: 1}}}, 'Max Positions $ 300', 'Max Positions $ 500'],
])('the panel of the order count tells what %j may hold then', async (bot, ofThree, ofFive) => {
  // Orders that double from $50 make 50 + 100 + 200 = 350 for three and 1550 for five. The other
  // bot's orders count as $100 each, which follows its qty and not the 90 in usdt. A count out of
  // range, such as 500, has no sum.
  select(bot);
  await choose('Max Orders');
  await type('3');
  expect(screen.getByText(ofThree)).toBeOnTheScreen();
  await type('5');
  expect(screen.getByText(ofFive)).toBeOnTheScreen();
  await type('500');
  expect(screen.getByText('Max Positions $ --')).toBeOnTheScreen();
});

test('what another phone changes while the panel is open is in its sum, and has to be read before it is sent', async () => {
  select({}, {});
  await choose('Order Size');
  await type('50');
  // Bot 2 is gone from the new list, and bot 1 now has 4 orders: 4 times $50 makes the $200, while
  // the total of a single order is $50.
  const changed = [botOf({id: 1, strategy: {orderCount: 4}})];
  listBots(changed);
  list.listTradeSpot = changed;
  act(list.changed);
  expect([screen.getByText('Max Positions $ 200'), screen.getByText(/Total \$ 50$/)]).toHaveLength(2);
  await press('Confirm');
  // The first Confirm only points to the new figures. Emptying shownTexts here keeps this message
  // out of later checks, and the wait below gives the panel time to be read.
  expect([shownTexts.splice(0), wishes()]).toEqual([[LANAGER_STR('trade_bot_suggestion_needed')], []]);
  await pass(1000);
  await press('Confirm');
  expect(wishes()).toEqual([[1, {amounts: expect.objectContaining({usdt: 50})}]]);
});

test.each([
  ['Order Size', ''],
  ['Order Size', '0'],
  ['Positions', ''],
  ['Order Size', '1.2.3'],
  ['Positions', '101'],
  ['Max Orders', '2.5'],
  ['Max Orders', '15'],
])('"%s" sends nothing for the amount %j', async (entry, amount) => {
  // The limits depend on the kind: 15 orders are accepted for the default bots above, but not for
  // kind 219. A share of the position can't be more than 100.
  select({kind: 219});
  await choose(entry);
  await strike(amount);
  await press('Confirm');
  expect([FakeHttp.sent, shownTexts.length]).toEqual([[], 1]);
});

test.each([
  ['Order Size', '20.5', 6, {amounts: {usdt: 20.5}}],
  ['Order Size', '20.059', 6, {amounts: {usdt: 20.05}}],
  ['Positions', '2,5', 61, {volume: 1}],
])('"%s" reads the keys %j with their decimals', async (entry, keys, kind, wanted) => {
  // 20.059 is cut to 20.05; rounding would give 20.06. The comma counts as a decimal point: 2.5%
  // of $4000 is $100, which is the volume of 1, while 25% would make it 10.
  select({kind, strategy: {op: {usdt: 4000, leverage: 5}}});
  await choose(entry);
  await strike(keys);
  await press('Confirm');
  // An order size leaves as a wish to the bot's form and a position as a request of its own, so
  // one list takes up both.
  expect([...wishes().map(([, wish]) => wish), ...bodies(signal.v2_signal_manual_position)]).toMatchObject([wanted]);
});

test('a bot whose order size is its total keeps that unless another one is typed, and gives it to no other', async () => {
  select({kind: 7, symbol: 'BTCUSDT/ETHUSDT', strategy: {USDTLimit: 1500.5}});
  await choose('Order Size');
  // The input shows whole dollars, though the bot's total is 1500.5.
  expect(screen.getByDisplayValue('1500')).toBeOnTheScreen();
  await press('Cancel');
  // The two totals differ, so the input starts empty. Confirm then asks for nothing, rather than
  // giving one bot's total to the other.
  select(...[1500.5, 400].map((USDTLimit) => ({kind: 7, symbol: 'BTCUSDT/ETHUSDT', strategy: {USDTLimit}})));
  await choose('Order Size');
  await press('Confirm');
  expect([screen.getByDisplayValue(''), wishes()]).toEqual([expect.anything(), []]);
});

test('the panel of the positions totals the change, and opens none on a side that nobody has chosen', async () => {
  select({kind: 219}, {kind: 219, strategy: {op: {usdt: 200, leverage: 5}}});
  await choose('Positions');
  // A tenth of the order sizes of $100 and $200 makes 10 + 20 = $30. The volumes sent below, 0.1
  // and 0.2, are in the same proportion.
  expect(screen.getByText(/\$ 30$/)).toBeOnTheScreen();
  await press('Confirm');
  expect([shownTexts.splice(0), bodies(signal.v2_signal_manual_position)]).toEqual([
    ['Please choose Long or Short'],
    [],
  ]);
  // Long is sent as side 0. Neither bot holds a position that could tell the side, so without this
  // choice there is only a message.
  await press('Long');
  await press('Confirm');
  expect(bodies(signal.v2_signal_manual_position)).toEqual([
    {id: 1, volume: 0.1, side: 0},
    {id: 2, volume: 0.2, side: 0},
  ]);
  expect([shownTexts, list.isMutiplie]).toEqual([['Operation completed'], false]);
});

test.each([
  ['Increase', 61, '9.6', 0.16],
  ['Increase', 219, '6', 0.1],
  ['Decrease', 219, '8', -0.2],
])('the total of "%s" for the kind %d is what is sent in whole steps: $%s', async (way, kind, total, volume) => {
  // An increase of 10% is $10, or 0.166 coins at a price of 60. Steps of 0.01 make that 0.16, or
  // $9.60, and steps of 0.1 make it 0.1, or $6. A decrease takes 10% of the volume of 2.5, cut to
  // 0.2, and values it at what was paid: 100 / 2.5 = $40 a coin, or $8.
  const bot = {kind, c: 60, volume: 2.5, usdtTotal: 100};
  select(bot, bot);
  await choose('Positions');
  await press(way);
  // The other one ends meanwhile.
  act(() => list.selected.choose([1]));
  expect(screen.getByText(`Total $ ${total}`)).toBeOnTheScreen();
  await press('Confirm');
  expect(bodies(signal.v2_signal_manual_position)).toEqual([expect.objectContaining({volume})]);
});

test('nobody is asked for a side while one of the bots holds a position: the empty one stays so, and is named', async () => {
  const short = {side: 1, usdtTotal: 100, volume: 1};
  select({kind: 219, ...short}, {kind: 219, symbol: 'ETHUSDT', strategy: {op: {usdt: 200, leverage: 5}}});
  await choose('Positions');
  // Only the first bot counts, with a tenth of its $100. Its request carries no side, since the
  // position already has one.
  expect([screen.queryByText('Long'), screen.getByText(/\$ 10$/)]).toEqual([null, expect.anything()]);
  await press('Confirm');
  expect(bodies(signal.v2_signal_manual_position)).toEqual([{id: 1, volume: 0.1}]);
  expect([screen.getByText(/^ETH · /), screen.getByText(/where you choose Long or Short/)]).toHaveLength(2);
});

test('copies that owe a commission stay paused and are named, and the others resume', async () => {
  const copy = {state: 102, strategy: {followId: 9}};
  // Five bots, of which the last isn't paused and is left out of the count. The fourth, a copy in
  // state 115, is refused with a code that has to be told as the unpaid commission and not as a
  // general error.
  select({state: 102}, {state: 102}, copy, {...copy, symbol: 'ETHUSDT', state: 115}, {});
  FakeHttp.answer = ({url, json}) => (url.endsWith('pause') ? {code: json.ids.includes(4) ? 555007 : 0} : undefined);
  await choose('Resume');
  expect(bodies('v2/t/a/robot/pause').map(({ids}) => ids)).toEqual([[1], [2], [3], [4]]);
  expect(screen.getByText('3 of 4 robots changed')).toBeOnTheScreen();
  expect([screen.getByText(/^ETH · /), screen.getByText(/^Please pay the commission/)]).toHaveLength(2);
  expect(screen.queryByText(/^Parameter exception/)).toBeNull();
});

test('a "Resume" without an answer names as left only bots that nothing was asked for', async () => {
  const own = ['BTC', 'ETH', 'SOL'].map((coin) => ({state: 102, symbol: `${coin}USDT`}));
  select(...own, {state: 102, symbol: 'DOTUSDT', strategy: {followId: 9}});
  FakeHttp.answer = undefined;
  await choose('Resume');
  // Long enough for the request to be given up. It may have been carried out, so BTC is reported
  // as not confirmed and isn't among those left unchanged; the other three were never asked for.
  await pass(60_000);
  expect(screen.getAllByText(/^The change wasn't confirmed/)).toHaveLength(1);
  expect(screen.getByText('Not changed: ETH, SOL, DOT')).toBeOnTheScreen();
  expect(bodies('v2/t/a/robot/pause').map(({ids}) => ids)).toEqual([[1]]);
});

test('refused parameters of a signal bot are reported, and no success', async () => {
  select({kind: 61});
  // Comes after select(), so that whatever "Cycle" asks first is refused. No request to modify the
  // bot may follow, and the bot stays marked.
  answerWith(540002);
  await choose('Cycle');
  expect(screen.getByText('Bot not found')).toBeOnTheScreen();
  expect([FakeHttp.sent.some(({url}) => url.endsWith('modify')), shownTexts.includes('Operation completed')]).toEqual([
    false,
    false,
  ]);
  expect(list.selected.size).toBe(1);
});

test('what reckons with the bots waits for the newest list, and a stop doesn’t', async () => {
  select({kind: 219}, {kind: 219});
  let answer = (_isAnswered: boolean) => {};
  // Hands out the promise's resolver, so that the test decides when the newest list arrives.
  const renew = jest.mocked(runningBots.renew).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await choose('Positions');
  expect(menu.isWaiting).toBe(true);
  await choose('Stop');
  // The list arrives while the question about the stop is open. The panel of the positions, which
  // waited for it, must not open any more.
  answer(true);
  fireEvent.press(screen.getByRole('button', {name: 'Stop'}), {nativeEvent: {}});
  await pass(0);
  expect([bodies(signal.v2_signal_trading_stop), menu.isWaiting]).toEqual([[{ids: [1, 2]}], false]);
  expect(screen.queryByText('Increase')).toBeNull();

  renew.mockResolvedValue(false);
  // The stop has emptied the selection, and without marked bots "Positions" would be refused for
  // that reason before it asks for the list.
  list.__mutiplieClick();
  await choose('Positions');
  expect(shownTexts.at(-1)).toBe(LANAGER_STR('trade_bot_not_loaded'));
});

test.each([
  ['Positions', 'Confirm', signal.v2_signal_manual_position, {id: 1}],
  ['Stop', 'Stop', signal.v2_signal_trading_stop, {ids: [1]}],
])('"%s" is for the bots that were chosen when it was tapped', async (entry, confirm, path, body) => {
  select({kind: 61}, {kind: 61});
  list.__toggleRadio(2);
  // Changes the marks twice: during the wait for the list, and then beneath the open panel. The
  // request must still name bot 1 alone, the only one marked when the entry was tapped.
  const touchOthers = () => {
    list.__toggleRadio(2);
    list.__mutiplieClick();
  };
  let answer = (_isAnswered: boolean) => {};
  jest.mocked(runningBots.renew).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await choose(entry);
  touchOthers();
  answer(true);
  await pass(1000);
  touchOthers();
  fireEvent.press(screen.getByRole('button', {name: confirm}), {nativeEvent: {}});
  await pass(0);
  expect(bodies(path)).toMatchObject([body]);
  list.__toggleRadio(2);
  expect(list.selected.size).toBe(1);
});

test('who quits while a panel waits for the list, and chooses other bots, gets no panel for them', async () => {
  select({kind: 61}, {kind: 6});
  list.__toggleRadio(2);
  let answer = (_isAnswered: boolean) => {};
  jest.mocked(runningBots.renew).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await choose('Positions');
  // The new selection has the same list and the same menu, so the answer that comes now has to be
  // recognised as belonging to the former one. The search includes hidden elements, because a
  // panel that is still on its way in would count too.
  act(list.endSelection);
  list.startSelection();
  list.__toggleRadio(2);
  answer(true);
  await pass(0);
  const panels = screen.queryAllByText('Confirm', {includeHiddenElements: true});
  expect([[...list.selected.keys], panels.length]).toEqual([[2], 0]);
});

test('a change is completed once the list tells it, so that nobody opens the bot as it was', async () => {
  select({});
  await choose('Order Size');
  let answer = (_isAnswered: boolean) => {};
  // Set after the panel has opened, so the first of the two answers is for Confirm, and the second
  // for the reload that follows the change. While that one is open, the wish has gone out but no
  // success is told.
  jest.mocked(runningBots.renew).mockResolvedValueOnce(true);
  jest.mocked(runningBots.renew).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await press('Confirm');
  expect([wishes().length, shownTexts]).toEqual([1, []]);
  answer(true);
  await pass(0);
  expect(shownTexts).toEqual(['Operation completed']);
});

test('who stops a change on its way reads which bots it has not come to', async () => {
  select(...['BTC', 'ETH', 'SOL'].map((coin) => ({symbol: `${coin}USDT`})));
  let answer = (_result: RespWrite) => {};
  sending.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await choose('Order Size');
  await press('Confirm');
  await press('Stop here');
  // The change of BTC was already under way and still counts once it is answered. The stop only
  // keeps the next ones from being asked for.
  answer(Object.assign(new RespWrite(), {code: 0}));
  await pass(0);
  expect([screen.getByText('1 of 3 robots changed'), screen.getByText('Not changed: ETH, SOL')]).toHaveLength(2);
});

test('a long and a short bot of the same coin and kind are told apart', async () => {
  const bot = {kind: 101, state: 102, strategy: {followId: 9, leverage: 5}};
  // Side 1 is Short and side 0 is Long. The first bot's request gets no answer and the second is
  // never asked for, so both are named, and coin and kind alone would give them the same name.
  select(...[1, 0].map((side) => ({...bot, strategy: {...bot.strategy, side}})));
  FakeHttp.answer = undefined;
  await choose('Resume');
  await pass(60_000);
  expect([screen.getByText(/^BTC · .+ · Short$/), screen.getByText(/^Not changed: BTC · .+ · Long$/)]).toHaveLength(2);
});

test('a panel goes with its selection, and the progress with its user', async () => {
  select({}, {});
  await choose('Order Size');
  act(list.endSelection);
  expect(screen.queryByText('Confirm')).toBeNull();

  select({}, {});
  let answer = (_result: RespWrite) => {};
  sending.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await choose('Order Size');
  await press('Confirm');
  // The back button doesn't close the progress, which still reads 0/2. Only the change of account
  // takes it away, and the answer that arrives afterwards leads neither to a wish for the second
  // bot nor to a message.
  back();
  expect(screen.getByText('0/2')).toBeOnTheScreen();
  act(changeAccount);
  answer(Object.assign(new RespWrite(), {code: 0}));
  await pass(0);
  expect([screen.queryByText(/\/2/), wishes().length, shownTexts]).toEqual([null, 1, []]);
});

test.each([
  [[1, 106], 'close all their positions'],
  [[1, 6], 'sell all the positions'],
])('stopping bots of the kinds %j says that they %s', async (kinds, text) => {
  select(...kinds.map((kind) => ({kind})));
  await choose('Stop');
  // The wording follows the kinds selected: beside kind 1, a bot of kind 106 has its positions
  // closed, and one of kind 6 has them sold.
  expect(screen.getByText(new RegExp(text))).toBeTruthy();
});
