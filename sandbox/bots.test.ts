/** @jest-environment node */
import {signalBot} from './families/signalBot';
import {startTestService, type TestService} from './testService';
import {numbersIn} from './world/ageing';

const DAY = 86400;
/**
 * `firstUSDT` counts grids and not money: 5 of the 20 are bought at the start, 0 buys none, and 21
 * is refused further down.
 */
const GRID = {
  kind: 6,
  exchange: 'binance',
  usdt: 50,
  orderCount: 20,
  interval: 0.5,
  equiratio: 1,
  firstUSDT: 5,
  USDTLimit: 1000,
};
const CLASSIC = {kind: 2, usdt: 50, qty: 100, orderCount: 10, profit: [2], low: 0.3, high: 0.9};
const FUNNEL = {kind: 5, USDTLimit: 830, margin: [50], threshold: 1, low: 0.3};
/**
 * Kinds from 100 on are launched on the futures side, as `launch` decides.
 */
const MARTINGALE = {kind: 101, usdt: 50, qty: 0, orderCount: 3, multiply: [2], margin: [2], profit: [1]};

let service: TestService;
let token: string;

// Many tests move the clock or end bots, so each starts with a fresh world and a fresh sign-in.
beforeEach(async () => {
  service = await startTestService();
  token = await service.signIn();
});
afterEach(() => service.server.close());

const running = async () =>
  (await service.post('v2/t/a/robot/list', {playerId: 0, exchange: 'binance'}, token)).body.data;
/**
 * The list puts the bot launched last at its end, unlike the history, which begins with the
 * latest.
 */
const newest = async () => (await running()).at(-1);

async function launch(record: {kind: number; [field: string]: unknown} = GRID, symbol = 'ADAUSDT') {
  // The kind chooses the market: below 100 it is `bns`, otherwise `bnf`. The coin travels in
  // `assets`, while the record's own `symbols` stays empty.
  const assets = [{exName: record.kind < 100 ? 'bns' : 'bnf', symbols: [symbol]}];
  return (await service.post('v1/createRobotBatch', {...record, symbols: [], assets}, token)).body;
}

test('an AI grid launched without an initial position waits for the price to fall by an interval', async () => {
  await launch({...GRID, firstUSDT: 0});
  const started = await newest();
  expect(started).toMatchObject({count: 0, volume: 0, strategy: {firstUSDT: 0}});
  service.wait(DAY);
  expect((await newest()).count).toBeGreaterThan(0);
});

test('a launched bot trades, rests while paused, and ends in the history', async () => {
  expect(await launch()).toEqual({code: 0, count: 1});
  const started = await newest();
  expect(started).toMatchObject({symbol: 'ADAUSDT', state: 0, strategy: {interval: 0.5, symbols: ['ADAUSDT']}});
  expect(started.volume).toBeGreaterThan(0);

  service.wait(3 * DAY);
  const log = (await service.post('v1/tradingLog', {pageNum: 0, exchange: 'binance', strategy: started.id}, token))
    .body;
  expect(log.count).toBeGreaterThan(10);
  expect(log.data.some((order: {gains: number}) => order.gains > 0)).toBe(true);

  // `enable: 1` pauses and `enable: 0` resumes, the reverse of what the word suggests.
  await service.post('v2/t/a/robot/pause', {ids: [started.id], enable: 1}, token);
  const paused = await newest();
  service.wait(2 * DAY);
  // Two days later profit and volume are what they were at the pause, so the bot didn't trade
  // meanwhile.
  expect(await newest()).toMatchObject({state: 102, i: paused.i, volume: paused.volume});

  await service.post('v2/t/a/robot/pause', {ids: [started.id], enable: 0}, token);
  await service.post('v2/t/a/robot/withdraw/stop', {ids: [started.id]}, token);
  expect((await running()).map((bot: {id: number}) => bot.id)).not.toContain(started.id);
  // A stopped bot leaves the running list and heads the history, with its position sold.
  const history = (await service.post('v1/historyRobots', {exchange: 'binance'}, token)).body.data;
  expect(history[0]).toMatchObject({id: started.id, state: 6, volume: 0, strategyKind: 6});
});

test.each([
  ['a stop-loss', {lostPrice: 20}, -20],
  ['a take-profit', {gainPrice: 20}, 20],
])('%s in percent ends a futures bot at that part of the money invested', async (_name, limit, percent) => {
  // Two bots on opposite sides, so that one of them meets the limit whichever way the price goes.
  // A profit target of 99 and a single order keep the bot's ordinary exit from coming first.
  await launch({...MARTINGALE, ...limit, side: 0, leverage: 5, orderCount: 1, profit: [99]});
  await launch({...MARTINGALE, ...limit, side: 1, leverage: 5, orderCount: 1, profit: [99]});
  service.wait(9 * DAY);
  const [ended] = (await service.post('v1/historyRobots', {exchange: 'binance'}, token)).body.data;
  // Profit as a percentage of the money invested: -10 on 50 gives -20. The limits are meant on
  // this scale, not as a move of the price.
  const rate = (100 * ended.i) / ended.m;
  // State 3 stands for the take-profit and 4 for the stop-loss.
  expect([ended.strategy, ended.state]).toMatchObject([limit, percent > 0 ? 3 : 4]);
  // It looks at the price now and then, and pays its fees.
  expect(Math.abs(rate - percent)).toBeLessThan(3);
});

test('skipped days let bots trade, and no time lies ahead of the device', async () => {
  const now = service.world.clock.seconds;
  await launch();
  await service.ask('POST', 'sandbox/clock', {seconds: 3 * DAY});
  const older = await newest();
  await launch(GRID, 'XLMUSDT');
  const younger = await newest();
  // Skipping three days moves the older bot back by three days and leaves the present where it
  // was. A bot launched afterwards starts at `now`.
  expect([older.createTime, younger.createTime]).toEqual([now - 3 * DAY, now]);
  const logged = async (strategy: number) =>
    (await service.post('v1/tradingLog', {strategy, endTime: now}, token)).body.count;
  expect(await logged(older.id)).toBeGreaterThan(10);
  // The younger bot has just one entry, so the skipped days gave it no trades.
  expect(await logged(younger.id)).toBe(1);
});

test('skipped days leave no moment of the world behind', async () => {
  const now = service.world.clock.seconds;
  // A mail code and a stopped bot are made first, so that their times are in the world when the
  // days are skipped.
  await service.post('mailCode', {mail: 'ada@example.test'});
  await service.post('v2/t/a/robot/withdraw/stop', {ids: [(await newest()).id]}, token);
  await service.ask('POST', 'sandbox/clock', {seconds: 2000 * DAY});
  // After 2000 skipped days each stored moment should lie about that far back. A number still
  // within 400 days of `now` is one that wasn't moved, and its name tells where to look.
  const left = [...numbersIn(service.world)].filter(({value}) => Math.abs(value - now) < 400 * DAY);
  expect([...new Set(left.map(({name}) => name))]).toEqual([]);
});

test('a signal robot leaves at the percentages of its own conditions', () => {
  // What counts is `des`, not the key or the order: here the stop-loss comes first, under a key
  // that says nothing.
  const exitParams = {one: {des: 'StopLoss', percentage: 1.5}, other: {des: 'Profit', percentage: 6}};
  const plan = signalBot.plan({kind: 219, symbols: ['BTCUSDT'], state: 1, op: {exitParams}});
  // Percentages become fractions: 6 turns into 0.06 and 1.5 into 0.015.
  expect([plan.target(1), plan.stop]).toEqual([0.06, 0.015]);
});

test('closing sells the position and keeps the bot, keeping the coins ends it unsold', async () => {
  await launch();
  const {id, volume} = await newest();
  // `onlySell` sells everything and lets the bot run on with nothing held.
  await service.post('v2/t/a/robot/withdraw/stop', {ids: [id], remain: false, onlySell: true}, token);
  expect(await newest()).toMatchObject({id, state: 0, volume: 0, usdtTotal: 0, pcs: []});

  await launch(GRID, 'XLMUSDT');
  const second = await newest();
  // `remain` does the opposite: the bot ends, and its history entry still shows the full volume.
  await service.post('v2/t/a/robot/withdraw/stop', {ids: [second.id], remain: true, onlySell: false}, token);
  const [stopped] = (await service.post('v1/historyRobots', {exchange: 'binance'}, token)).body.data;
  expect(stopped).toMatchObject({id: second.id, volume: second.volume});
  // Without this the first check would also pass for a bot that had never bought anything.
  expect(volume).toBeGreaterThan(0);
});

test('the account pays for what its bots hold', async () => {
  const before = (await service.post('v1/assets', {exchange: 'binance'}, token)).body;
  await launch();
  const {usdtTotal} = await newest();
  const after = (await service.post('v1/assets', {exchange: 'binance'}, token)).body;
  // Free money may differ from the bot's total by less than 0.5, the money in spot coins by less
  // than 0.005.
  expect(before.usdt - after.usdt).toBeCloseTo(usdtTotal, 0);
  expect(after.spotBuyed - before.spotBuyed).toBeCloseTo(usdtTotal, 2);
});

// Each row spoils one thing in a record that is otherwise taken. The null stands for NaN, which
// JSON can't carry and writes as null.
test.each([
  ['an amount that was no number', {...GRID, usdt: null}, 'ADAUSDT', 10001],
  ['an order below the smallest one', {...GRID, usdt: 2}, 'ADAUSDT', 540004],
  ['a coin that is not listed', GRID, 'NOSUCHCOINUSDT', 1002],
  ['a futures coin for a spot bot', GRID, '1000PEPEUSDT', 1002],
  ['a spot coin for a futures bot', MARTINGALE, 'PEPEUSDT', 1002],
  ['a bot for another exchange', {...GRID, exchange: 'ok'}, 'ADAUSDT', 10001],
  ['an interval of 0', {...GRID, interval: 0}, 'ADAUSDT', 10001],
  ['more initial grids than grids', {...GRID, firstUSDT: 21}, 'ADAUSDT', 10001],
  ['a classic grid without a floor', {...CLASSIC, low: 0}, 'ADAUSDT', 10001],
  ['a classic grid without a ceiling', {...CLASSIC, high: 0}, 'ADAUSDT', 10001],
  ['a classic grid without a quantity', {...CLASSIC, qty: 0}, 'ADAUSDT', 10001],
  ['a funnel grid without a floor', {...FUNNEL, low: 0}, 'ADAUSDT', 10001],
])('refuses %s', async (_case, record, symbol, code) => {
  const count = (await running()).length;
  expect((await launch(record, symbol)).code).toBe(code);
  // A refusal must leave no bot behind, so the list is as long as before.
  expect(await running()).toHaveLength(count);
});

// The counterpart to the refusals above: unchanged, these records pass, so it is the changed field
// that gets them refused.
test.each([CLASSIC, FUNNEL, MARTINGALE])('takes a sound record of kind $kind', async (record) => {
  expect((await launch(record)).code).toBe(0);
});

test('a running martingale takes no interval of 0', async () => {
  await launch(MARTINGALE);
  const ids = [(await newest()).id];
  const update = async (margin: number[]) => (await service.post('v1/updateStrategy', {ids, margin}, token)).body.code;
  // The two updates run one after the other. The refused one must leave the accepted [3, 4] in
  // force, which the next line checks.
  expect([await update([3, 4]), await update([3, 0])]).toEqual([0, 10001]);
  expect((await newest()).strategy.margin).toEqual([3, 4]);
});

// A pause has to say whether it starts or ends. A stop can't both keep the coins and sell them.
test.each([
  ['v2/t/a/robot/pause', {}],
  ['v2/t/a/robot/withdraw/stop', {remain: true, onlySell: true}],
])('%s refuses what makes no sense', async (path, body) => {
  const {id} = await newest();
  expect((await service.post(path, {ids: [id], ...body}, token)).body.code).toBe(10001);
  expect(await newest()).toMatchObject({id, state: 0});
});

// The same coin has a different name on each exchange, so a symbol is looked up in the list of the
// exchange that was asked for.
test.each([
  ['bnf', '1000PEPEUSDT', 0],
  ['bnf', 'PEPEUSDT', 10001],
  ['okf', 'PEPEUSDT', 0],
])('signal robots on %s take %s by its name there: %i', async (exName, symbol, code) => {
  const body = {assets: [{exName, symbol}], period: '1h'};
  expect((await service.post('v2/as/signal/ai_parameters', body, token)).body.code).toBe(code);
});

test('AI grids launched for several coins each get the band around their own price', async () => {
  const assets = ['ADAUSDT', 'BTCUSDT'].map((symbol) => ({exName: 'bns', symbols: [symbol]}));
  await service.post('v1/createRobotBatch', {...GRID, low: 0, high: 0, assets}, token);
  const bots: {c: number; strategy: {low: number; high: number}}[] = (await running()).slice(-2);
  // The edges are divided by each bot's own price, which makes coins of very different prices
  // comparable. At a price of 100 the band runs from 92.5 to 102.5.
  const bands = bots.map(({c, strategy}) => [strategy.low, strategy.high].map((edge) => (edge / c).toFixed(3)));
  expect(bands).toEqual([
    ['0.925', '1.025'],
    ['0.925', '1.025'],
  ]);
});

test('a newcomer binds a key before the first bot, and keeps it while bots run', async () => {
  token = await service.signIn('new@korvane.test');
  // Without a key the launch is refused; the same call passes once the binance key is bound.
  expect((await launch()).code).toBe(30003);
  expect(
    (await service.post('v1/addKey', {api: 'ok', apikey: 'abcdef12', secretkey: 'secret12'}, token)).body.code,
  ).toBe(30042);
  expect(
    (await service.post('v1/addKey', {api: 'binance', apikey: 'abcdef12', secretkey: 'secret12'}, token)).body,
  ).toEqual({code: 0, api: 'binance'});
  expect((await launch()).code).toBe(0);
  const [{id, apikey}] = (await service.post('v1/apiKeys', {}, token)).body.data;
  // The list doesn't give the key back in full.
  expect(apikey).not.toContain('abcdef12');
  // The bot launched above is still running, so its key can't be deleted.
  expect((await service.post('v1/delKey', {id, symbolKind: ''}, token)).body.code).toBe(30007);
});
