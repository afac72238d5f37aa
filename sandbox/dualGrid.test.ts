/** @jest-environment node */
import {packedLots} from './families/dualGrid';
import {startTestService, type TestService} from './testService';

let service: TestService;
let token: string;

beforeAll(async () => {
  service = await startTestService();
  token = await service.signIn('idle@korvane.test');
});
afterAll(() => service.server.close());

const post = async (path: string, body: object) =>
  (await service.post(path, {exchange: 'binance', ...body}, token)).body;
const suggest = async (edits: object) =>
  (await post('v1/t/a/ai/strategy', {kind: 106, symbols: ['BTCUSDT'], ...edits})).data;

test('a sent quantity stays, each side reaches as far as its own half allows, and AI mode has no default', async () => {
  // The sent quantity outweighs the 16 USDT. `packedLots(3, 6)` is 6 * 65536 + 3 = 393219: three
  // initial lots long, six short.
  const data = await suggest({qty: 0.004, usdt: 16, orderCount: 10, firstUSDT: packedLots(3, 6)});
  const {qty, usdt, USDTLimit, low, high} = data.swicthParam;
  // Dividing by the price makes the figures independent of it. Ten grids less 3 leave 7 below,
  // which reach 14% down to 0.86; less 6 they leave 4 above, which reach 8% up to 1.08. The limit
  // is ten orders of 0.004.
  const inCoins = [usdt, USDTLimit, low, high].map((value) => Number((value / data.systemParam.lastPrice).toFixed(5)));
  expect([qty, ...inCoins]).toEqual([0.004, 0.004, 0.04, 0.86, 1.08]);
  expect(JSON.stringify(data)).not.toContain('smart');
  // Rounding the worth up adds less than 1 USDT, and the nearest whole step is taken, so the
  // quantity returns as long as half a step costs more than that.
  expect((await suggest({usdt: Math.ceil(usdt)})).swicthParam.qty).toBe(0.004);
});

test('a running bot keeps the floor and the ceiling that it asks with', async () => {
  expect((await suggest({low: 50000, high: 70000.5})).swicthParam).toMatchObject({low: 50000, high: 70000.5});
});

test('a batch gets each coin’s quantity and band; more initial grids than grids are refused', async () => {
  const assets = ['SOLUSDT', 'XRPUSDT'].map((symbol) => ({exName: 'bnf', symbols: [symbol]}));
  // A `qty` of 0 and no band make the launch work out both for each coin at its own price.
  const batch = {
    kind: 106,
    assets,
    usdt: 30,
    qty: 0,
    orderCount: 5,
    interval: 2,
    equiratio: 1,
    firstUSDT: packedLots(2, 6),
  };
  // Side 2 counts both halves, and 2 + 6 initial lots exceed 5 grids. Side 0 ignores the short
  // half, so 2 of 5 is fine.
  expect(await post('v1/createRobotBatch', {...batch, side: 2})).toMatchObject({code: 10001});
  expect(await post('v1/createRobotBatch', {...batch, side: 0})).toMatchObject({code: 0, count: 2});
  const {data: bots} = await post('v2/t/a/robot/list', {});
  expect(bots).toHaveLength(2);
  for (const {strategy, c: price, count} of bots) {
    expect(Math.abs(strategy.qty * price - 30)).toBeLessThan(8);
    // The bot starts with its 2 long lots; the 3 grids left at 2% each put the floor 6% below the
    // price.
    expect([count, Number((strategy.low / price).toFixed(2))]).toEqual([2, 0.94]);
  }
});
