/*
 * Tests PositionWeight without its panel, against a faked registry, network and bot list. Each
 * test opens a bot through open(), acts on it as a person would, and compares the bodies sent to
 * the position path with what is expected, along with toasts, dialogs and limits. The faked
 * requests read the replies when they are made, so a test can change an answer between two taps.
 * Time matters as well: confirm() ignores a tap until its surroundings could have been read, which
 * is why read() stands between many steps.
 */
import {fillRegistry, NIM_APPMODEL} from '../../core/registry';
import {showTextKeys} from '../../i18n/testing';
import {BotModelState} from '../../model/BotModelState';
import {VORobots} from '../../model/VORobots';
import {NetManager} from '../../net/NetManager';
import {read} from '../../ui/tapTesting';
import {catchDialogs, catchToasts} from '../../ui/toastTesting';
import {runningBots} from '../runningBots';
import {PositionWeight} from './PositionWeight';
import {WeightKind} from './WeightKind';

const POSITION = 'v1/t/a/manual/position';
const DEFAULTS = 'v2/nas/auth/signal/ind/default';
/**
 * At the price of 10 that list() sets, the smallest order is 10 / 10 = 1 coin on spot and 5 / 10 =
 * 0.5 on futures, both above the smallest quantities given here.
 */
const COIN = {min_qty: 0.01, valSpot: 0.01, notional: 10, val: 0.1, min_qty_future: 0.1, notional_future: 5};

const toasts: string[] = [];
const dialogs: string[] = [];
let sent: [string, any][] = [];
/**
 * By path; a path without an entry is answered with a bare code of 0.
 */
let replies: Record<string, () => Promise<object>> = {};
let assets = {usdt: 100, available: 60};

beforeEach(() => {
  // Emptied in place, because both are constants that the tests compare directly.
  toasts.length = dialogs.length = 0;
  [sent, replies] = [[], {}];
  // Texts appear as their key followed by the values put into them, so the expectations don't
  // depend on a language.
  showTextKeys((key, ...values) => [key, ...values].join(' '));
  catchToasts((text) => toasts.push(text));
  catchDialogs(({message}) => dialogs.push(message as string));
  // Has to come before AuthState, which takes this very object. Tests and parseAssets change its
  // fields; assigning a new object later would leave AuthState with the old one.
  assets = {usdt: 100, available: 60};
  const AuthState = {
    userInfo: {api: 'binance', robots: 0},
    isHasApi: true,
    myAssets: assets,
    parseAssets: (reply: object) => Object.assign(assets, reply),
  };
  const CommonState = {getBySymbol: () => COIN, allSymbols: [COIN]};
  fillRegistry({
    NIM_APPMODEL: {AuthState, CommonState, BotModelState: new BotModelState()} as never,
    NIM_COMMONMANAGER: {getKindName: () => 'Bot'} as never,
  });
  jest.spyOn(NetManager, 'httpService').mockImplementation(async (path, body) => {
    // Noted before the answer is awaited, so a refused or lost request counts as sent too.
    sent.push([path, JSON.parse(body!)]);
    return (await (replies[path]?.() ?? {code: 0})) as never;
  });
});

/**
 * Lets answers that are already due arrive, without giving the person the reading time that read()
 * stands for.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

/** A bot on a coin at $10, as the service tells it from now on. */
function list(strategy: object, fields: Partial<VORobots> = {}): VORobots {
  const robot = Object.assign(new VORobots(), {id: 7, symbol: 'SOLUSDT', c: 10, ...fields});
  Object.assign(robot.strategy, strategy);
  // The new record doesn't reach an open panel by itself, but with the next renewal, such as the
  // one that confirm() makes. The result true tells confirm() that the record is the newest.
  jest.spyOn(runningBots, 'renew').mockImplementation(async () => {
    NIM_APPMODEL.BotModelState.setMyRobots([robot]);
    runningBots.changed();
    return true;
  });
  return robot;
}

/** Its panel, after the first answers. */
async function open(strategy: object, fields?: Partial<VORobots>) {
  const weight = new PositionWeight(list(strategy, fields));
  weight.open();
  // Without this wait the first confirm() of a test could come too early to count.
  await read();
  return weight;
}
const SPOT = {kind: 51};
const TREND = {kind: 201, leverage: 5};
const SIGNAL = {kind: 219, op: {leverage: 2}};
/**
 * An average cost of 16 / 2 = 8 per coin, against a price of 10.
 */
const HELD = {volume: 2, usdtTotal: 16};
const changes = () => sent.flatMap(([path, body]) => (path === POSITION ? [body] : []));

// The upper limits are 100 / 10 = 10 on spot, where usdt counts, and 60 × 5 / 10 = 30 and 60 × 2 /
// 10 = 12 on futures, where the available part is multiplied by the leverage.
test.each([
  ['spot', SPOT, {min: 1, max: 10}],
  ['a trend bot, whose leverage is its own', TREND, {min: 0.5, max: 30}],
  ['a signal bot, whose leverage stands among its conditions', SIGNAL, {min: 0.5, max: 12}],
])('an increase is bounded by the smallest order and the balance: %s', async (_kind, strategy, limits) => {
  const weight = await open(strategy);
  expect([weight.limits, weight.weightValue]).toEqual([limits, String(limits.min)]);
});

// Text that is no number gets the lower limit, since tip() asks whether the quantity is at least
// the minimum, and Not-a-number fails that comparison.
test.each([
  ['', 'trade_cta_over_lessthan 1 SOL'],
  ['0.5', 'trade_cta_over_lessthan 1 SOL'],
  ['10.01', 'trade_cta_over_morethan 10 SOL'],
  ['1.2.3', 'trade_cta_over_lessthan 1 SOL'],
])('a quantity of %j is never sent, and its limit is told', async (text, message) => {
  const weight = await open(SPOT, HELD);
  weight.type(text);
  expect(await weight.confirm()).toBeUndefined();
  expect([weight.validator, changes()]).toEqual([{message, isWrong: true}, []]);
});

test('a quantity is sent with the sign of its direction, and the estimate counts it in coins', async () => {
  const weight = await open(SPOT, HELD);
  weight.type('2,5');
  // The new average is (16 + 2.5 × 10) / (2 + 2.5) = 41 / 4.5 = 9.111.
  expect(weight.estimated_price_msg).toBe('trade_bot_usdtTotal/voume common_dollar_symbol9.111');
  // The second call finds the first one still under way and gives undefined, so a double tap sends
  // one change.
  const [reply, repeated] = await Promise.all([weight.confirm(), weight.confirm()]);
  expect([reply, repeated]).toMatchObject([{code: 0}, undefined]);
  // A new panel is needed, as one whose change was accepted takes no further confirmation.
  const other = await open(SPOT, HELD);
  other.choose(WeightKind.Under);
  other.slide(2);
  await other.confirm();
  expect(changes()).toEqual([
    {id: 7, volume: 2.5},
    {id: 7, volume: -2},
  ]);
  expect(toasts).toEqual(['trade_cta_over_succ', 'trade_cta_under_succ']);
});

test('a position below the smallest order is sold as a whole, and none can’t be sold', async () => {
  const small = await open(SPOT, {volume: 0.123, usdtTotal: 1});
  small.choose(WeightKind.Under);
  // The lower limit drops from 1 to the 0.123 held. That is finer than the step of 0.01, but
  // passes as the whole position.
  expect(small.weightValue).toBe('0.123');
  await small.confirm();
  const none = await open(SPOT);
  none.choose(WeightKind.Under);
  expect([none.isFixed, none.txt2Msg, await none.confirm()]).toEqual([true, 'trade_strategy_hint_3', undefined]);
  expect(changes()).toEqual([{id: 7, volume: -0.123}]);
});

test.each([
  // The coin trades in whole numbers, and the smallest order is 1.
  [1279.681943, '1279,681943', -1279.681943],
  [1279.681943, '1279', -1279],
  [1279.681943, '100,00', -100],
  [1279.681943, '1279.68', 'trade_bot_value_whole 1~1279'],
  [0.681943, '0.681943', -0.681943],
  [0.681943, '0.7', 'trade_cta_under_morethan 0.681943 SOL'],
])('of %d coins in whole steps, %s gives %s', async (volume, text, outcome) => {
  const steps = {min_qty: 1, valSpot: 1, notional: 5};
  Object.assign(NIM_APPMODEL.CommonState, {getBySymbol: () => ({...COIN, ...steps})});
  const weight = await open(SPOT, {volume, usdtTotal: 1});
  weight.choose(WeightKind.Under);
  // Typed character by character, because type() decides at each one whether the text still begins
  // like the whole position and may keep its decimals. Setting the full text at once would skip
  // those states.
  for (const [place] of [...text].entries()) weight.type(text.slice(0, place + 1));
  // While typing, the limit is told even for a quantity that is accepted.
  if (typeof outcome === 'number') expect(weight.validator?.message).toBe(`trade_cta_under_morethan ${volume} SOL`);
  await weight.confirm();
  // One column covers both outcomes: the volume that was sent or, where nothing was, the message.
  expect(changes()[0]?.volume ?? weight.validator?.message).toBe(outcome);
});

test('without a balance just the smallest order is accepted', async () => {
  replies['v1/assets'] = async () => ({code: 0, usdt: 0});
  const weight = await open(SPOT, HELD);
  // The upper limit is 0 here, below the lower one of 1. The slider falls back to a single step,
  // and accepts() lets through just the lower limit itself.
  expect([weight.slider, weight.weightValue]).toEqual([{min: 0, max: 0.01, step: 0.01}, '1']);
  weight.type('1.01');
  await weight.confirm();
  weight.type('1');
  await weight.confirm();
  expect(changes()).toEqual([{id: 7, volume: 1}]);
});

test('a balance that didn’t come is no balance of 0: it is asked for again, and bounds what is sent', async () => {
  assets.usdt = 0;
  replies['v1/assets'] = () => Promise.reject(new Error('lost'));
  const weight = await open(SPOT, HELD);
  weight.type('3');
  expect([weight.txt2Msg, weight.validator?.isWrong]).toEqual(['trade_use_future_over_weight -- SOL', false]);
  // Asks for the balance again, which fails again, so nothing is sent although 3 passes the open
  // limit.
  await weight.confirm();
  replies['v1/assets'] = async () => ({code: 0, usdt: 20});
  // Now 20 / 10 = 2 coins are the most, and the 3 that were typed are refused.
  await weight.confirm();
  expect([changes(), weight.validator?.message]).toEqual([[], 'trade_cta_over_morethan 2 SOL']);
});

test('answers that come late change the limits, but no quantity that a person has touched', async () => {
  // Replaced by the real resolver when the request is made, so it must not be called before
  // open().
  let answer = (_reply: object) => {};
  replies[DEFAULTS] = () => new Promise((resolve) => (answer = resolve));
  const weight = await open(SIGNAL, HELD);
  expect(sent).toContainEqual([DEFAULTS, {exName: 'bnf', symbol: 'SOLUSDT'}]);
  weight.type('0.7');
  answer({code: 0, defaults: {min: 3}});
  await settle();
  expect([weight.weightValue, weight.limits.min]).toEqual(['0.7', 3]);
});

test('a quantity that an answer has put there just before the tap waits for another one', async () => {
  let answer = (_reply: object) => {};
  replies[DEFAULTS] = () => new Promise((resolve) => (answer = resolve));
  const weight = await open(SIGNAL, HELD);
  answer({code: 0, defaults: {min: 3}});
  await settle();
  // The elements are evaluated in order: the text before the tap, the changes after it. This first
  // tap just points out the new quantity.
  expect([weight.weightValue, await weight.confirm(), changes()]).toEqual(['3', undefined, []]);
  await read();
  await weight.confirm();
  expect(changes()).toEqual([{id: 7, volume: 3}]);
});

test('a side that turns under the open panel is traded on once it could be read, and no sooner', async () => {
  const weight = await open({...TREND, side: 1}, HELD);
  weight.type('0.7');
  list({...TREND, side: 0}, HELD);
  // The title is read before confirm() renews the record, and so still names the old side.
  expect([weight.title, await weight.confirm()]).toEqual(['Bot SOL/trade_future_side_1', undefined]);
  expect([weight.title, toasts]).toEqual(['Bot SOL/trade_future_side_0', ['trade_bot_position_changed']]);
  // Too short a time for the new side to count as read, so the next tap sends nothing.
  await read(300);
  await weight.confirm();
  expect(changes()).toEqual([]);
  await read();
  await weight.confirm();
  expect(changes()).toEqual([{id: 7, volume: 0.7}]);
});

test('without the newest record nothing is sent, and a bot that has ended closes its panel', async () => {
  const weight = await open(TREND, HELD);
  // Takes the place of the renewal that list() set up, so confirm() stops before sending.
  jest.spyOn(runningBots, 'renew').mockResolvedValue(false);
  await weight.confirm();
  NIM_APPMODEL.BotModelState.setMyRobots([]);
  runningBots.changed();
  expect([toasts, changes(), weight.hasEnded]).toEqual([['trade_bot_not_loaded'], [], true]);
});

// The recorded side of a bot that holds nothing isn't taken over, even if the record still has
// one.
test.each([
  ['a signal bot', SIGNAL],
  ['a trend bot that was long', {...TREND, side: 0}],
])('%s that holds nothing names no side, and opens the one that is chosen', async (_kind, strategy) => {
  const weight = await open(strategy);
  expect([weight.title, weight.choosesSide, await weight.confirm()]).toEqual(['Bot SOL', true, undefined]);
  expect([toasts, changes()]).toEqual([['trade_bot_side_needed'], []]);
  weight.chooseSide(1);
  await weight.confirm();
  expect(changes()).toEqual([{id: 7, volume: 0.5, side: 1}]);
});

// A side is sent just where the change opens a position; the bot that holds something is changed
// without one.
test.each([
  ['its Directions allow one side alone', {...TREND, side: 0, direction: 2}, {}, 'trade_future_side_1', {side: 1}],
  ['it holds something', {...TREND, side: 1}, HELD, 'trade_future_side_1', {}],
  ['it is a signal bot on spot', {kind: 61}, {}, 'trade_strategy_spot_true', {side: 0}],
])('no side can be chosen where %s', async (_rule, strategy, fields, name, side) => {
  const weight = await open(strategy, fields);
  expect([weight.title, weight.choosesSide]).toEqual([`Bot SOL/${name}`, false]);
  await weight.confirm();
  expect(changes()).toEqual([{id: 7, volume: weight.limits.min, ...side}]);
});

test('a refusal keeps the panel open; a missing answer closes it, as the change may have been made', async () => {
  const weight = await open(SPOT, HELD);
  replies[POSITION] = async () => ({code: 10001});
  // The refusal also frees the panel for the second confirm() below.
  expect(await weight.confirm()).toBeUndefined();
  replies[POSITION] = () => Promise.reject(new Error('lost'));
  expect(await weight.confirm()).toBeNull();
  // The refusal is told by the toast, the missing answer by the dialog.
  expect([toasts.length, dialogs]).toEqual([1, ['unanswered_change']]);
});
