/** @jest-environment node */
import {startTestService, type TestService} from './testService';

let service: TestService;
let token: string;

// A new service for each test keeps the list of bots empty of those that another test launched.
beforeEach(async () => {
  service = await startTestService();
  token = await service.signIn('idle@korvane.test');
});
afterEach(() => service.server.close());

/**
 * The body is spread last, so a test can replace the exchange or the symbols. The whole answer
 * comes back, because refusals are read from its code; suggest and running take only the data.
 */
const post = async (path: string, body: object) =>
  (await service.post(path, {exchange: 'binance', symbols: ['BTCUSDT'], ...body}, token)).body;
const suggest = async (body: object) => (await post('v1/t/a/ai/strategy', body)).data;
const running = async () => (await post('v2/t/a/robot/list', {})).data;

test('only a first question gets indicators; sent ones come back, and any other leaves those of the form', async () => {
  const first = await suggest({kind: 54});
  expect(first.swicthParam.trend).toMatchObject({interval: '30m', lossType: 2, slowPeriod: 250});
  expect([first.defaultParam, first.defaultConfig].filter((section) => 'trend' in section)).toEqual([]);
  expect((await suggest({kind: 202})).swicthParam.trend.interval).toBe('15m');

  // With amounts in the question it no longer counts as the first one. Indicators then come back
  // just as they were sent, under either field name, with no other periods filled in.
  const amount = {usdt: 50, orderCount: 2, profit: [0], margin: [0]};
  expect((await suggest({kind: 54, ...amount})).swicthParam).not.toHaveProperty('trend');
  for (const field of ['trend', 'trendStrategy'])
    expect((await suggest({kind: 54, ...amount, [field]: {fastPeriod: 7}})).swicthParam.trend).toEqual({fastPeriod: 7});
});

test.each([
  [51, 7],
  [54, 30],
  [202, 3],
  [204, 30],
  [206, 7],
])('the chart of kind %i covers %i days with six candles each', async (kind, days) => {
  // Six candles a day are one for every four hours, so 7 days make 42 and 30 days make 180.
  expect((await suggest({kind})).defaultConfig.klcount).toBe(days * 6);
});

test('a futures order is its quantity, and its worth is all that the bot needs', async () => {
  const {swicthParam, systemParam} = await suggest({kind: 201, qty: 0.005, usdt: 16, orderCount: 4});
  // The limit equals the worth of a single order; the four orders don't multiply it. At a price of
  // 60000, for example, 0.005 would be worth 300, whatever usdt was sent along.
  expect(swicthParam).toMatchObject({qty: 0.005, USDTLimit: swicthParam.usdt});
  expect(swicthParam.usdt / systemParam.lastPrice).toBeCloseTo(0.005, 5);
});

test('a trend bot goes only its own way, also when a person opens the position', async () => {
  // The indicators come from a suggestion, so the bot is complete and each refusal at the end is
  // due to the one field changed there.
  const bot = {kind: 201, qty: 0.01, orderCount: 3, trend: (await suggest({kind: 201})).swicthParam.trend};
  const launch = async (direction: number) => {
    await post('v1/createRobot', {...bot, direction});
    return (await running()).at(-1);
  };
  // The two launches run one after the other, since each takes the last bot of the list as its
  // own.
  const [long, short] = [await launch(1), await launch(2)];
  // Direction 1 becomes side 0 and direction 2 becomes side 1.
  expect([long, short].map(({volume, strategy}) => [volume, strategy.side])).toEqual([
    [0.01, 0],
    [0.01, 1],
  ]);
  // With onlySell the bot stays in the running list, so a position can still be opened by hand.
  // The same call without it moves the bot to the history.
  await post('v2/t/a/robot/withdraw/stop', {ids: [short.id], onlySell: true});
  await post('v1/t/a/manual/position', {id: short.id, volume: 0.02});
  expect((await running()).at(-1)).toMatchObject({volume: 0.02, strategy: {side: 1}});
  await post('v2/t/a/robot/withdraw/stop', {ids: [short.id]});
  expect((await post('v1/historyRobots', {})).data[0]).toMatchObject({id: short.id, strategy: {side: 1}});
  // An undefined trend is dropped when the body is turned into JSON, so that case sends no
  // indicators at all.
  for (const senseless of [{direction: 7}, {trend: undefined}, {trend: {...bot.trend, trendPeriod: 0}}])
    expect((await post('v1/createRobot', {...bot, ...senseless})).code).toBe(10001);
});
