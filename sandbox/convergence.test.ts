/** @jest-environment node */
import {startTestService, type TestService} from './testService';

let service: TestService;
let token: string;

beforeAll(async () => {
  service = await startTestService();
  token = await service.signIn('idle@korvane.test');
});
afterAll(() => service.server.close());

const PAIR = {kind: 107, symbols: ['BTCUSDT', 'ETHUSDT']};
const post = async (path: string, body: object) =>
  (await service.post(path, {exchange: 'binance', ...body}, token)).body;
const suggest = async (edits: object = {}) => (await post('v1/t/a/ai/strategy', {...PAIR, ...edits})).data;

// The ratio is BTC's price over ETH's, and 1000 USDT aims at 500 in each coin.
test('a pair is priced by its ratio, each coin by itself, and the amount is split into whole steps of both', async () => {
  const {systemParam, swicthParam, defaultParam} = await suggest({usdt: 1000});
  const [btc, eth] = systemParam.symInfo;
  expect(systemParam.lastPrice).toBeCloseTo(btc.price / eth.price, 2);
  const worth = [btc, eth].map(({price, val}, leg) => {
    expect((swicthParam.qtys[leg] / val) % 1).toBeCloseTo(0, 6);
    return price * swicthParam.qtys[leg];
  });
  // Rounding to the nearest step misses 500 by at most half a step's cost. If a BTC step cost 90
  // USDT, 500 would become 6 steps, or 540, which is 40 off and within the 45 allowed. The BTC
  // bound serves for ETH too, so an ETH step must not cost more.
  for (const usdt of worth) expect(Math.abs(usdt - 500)).toBeLessThan((btc.price * btc.val) / 2);
  expect(defaultParam.smart).toBe(1);
  // Two positive quantities mark the record as whole, so nothing in it is worked out again: the
  // odd limit of 777 and `smart` 0 come back although the defaults differ.
  const whole = {usdt: 300, qtys: [0.002, 0.05], USDTLimit: 777, orderCount: 2, smart: 0};
  expect((await suggest(whole)).swicthParam).toMatchObject(whole);
});

test('a launched pair buys whole steps of both coins, and lists its orders by what they cost', async () => {
  const {defaultParam, swicthParam, systemParam} = await suggest();
  // Later spreads win, so these quantities replace the suggested ones. Side 0 is set because the
  // gains checked below need the first coin bought and the second sold; the default here is 2.
  const record = {...defaultParam, ...swicthParam, ...PAIR, side: 0, usdt: 120, qtys: [0.001, 0.03]};
  // Each fault overrides one field of a record that launches without it, so the refusal can only
  // come from that field.
  for (const fault of [{symbols: ['BTCUSDT', 'BTCUSDT']}, {qtys: [0, 0.05]}, {margin: [0]}, {usdt: 0}]) {
    expect(await post('v1/createRobot', {...record, ...fault})).toMatchObject({code: 10001});
  }
  expect(await post('v1/createRobot', record)).toMatchObject({code: 0});
  const [bot] = (await post('v2/t/a/robot/list', {})).data;
  const [btc, eth] = systemParam.symInfo;
  // The cost follows from the quantities and the prices of both legs, not from the 120 USDT in the
  // record. The bot must therefore start at the suggestion's prices, with no wait in between.
  const cost = 0.001 * btc.price + 0.03 * eth.price;
  expect(bot).toMatchObject({symbol: 'BTCUSDT/ETHUSDT', count: 1, usdtTotal: expect.closeTo(cost, 2)});
  expect(bot.pcs).toEqual([{p: expect.closeTo(bot.c, 1), q: expect.closeTo(cost, 2)}]);
  const [{list}] = (await post('v1/tradingLog', {pageNum: 0})).data;
  expect(list.map(({quantity}: {quantity: number}) => quantity)).toEqual([0.001, 0.03]);

  service.wait(3 * 3600);
  const [later] = (await post('v2/t/a/robot/list', {})).data;
  // The count must still be 1, since a further order would change the quantities that the next two
  // checks multiply by.
  expect(later).toMatchObject({count: 1, gains: expect.closeTo(later.hg + later.tg, 4)});
  expect(later.hg).toBeCloseTo(0.001 * (later.hc - btc.price), 2);
  // The second leg gains when its coin falls: a drop of 100 USDT in ETH brings 0.03 * 100 = 3.
  expect(later.tg).toBeCloseTo(0.03 * (eth.price - later.tc), 2);
});
