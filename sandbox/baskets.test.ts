/** @jest-environment node */
import {startTestService, type TestService} from './testService';

const BASKET = {kind: 7, exchange: 'binance', threshold: 1, USDTLimit: 1000};
const COINS = ['BTCUSDT', 'USDTUSDT', 'ETHUSDT'];

let service: TestService;
/**
 * Read by `ask` at the time of each call. The tests share one service and run in order: the
 * refused baskets below use the sign-in of the first test.
 */
let token: string;

beforeAll(async () => void (service = await startTestService()));
afterAll(() => service.server.close());

const ask = async (path: string, body = {}) => (await service.post(path, body, token)).body;
const newest = async () => (await ask('v2/t/a/robot/list', {playerId: 0})).data.at(-1);
const held = async (showAll = false) => (await ask('v1/getPositions', {showAll, future: false})).Positions;
const free = async () => (await ask('v1/assets', {exchange: BASKET.exchange})).usdt;
/**
 * Pairs each coin with its share, rounded to whole percents because bought shares only come close
 * to the weights.
 */
const shares = (positions: {s: string; r: number}[]) => positions.map(({s, r}) => [s, Math.round(r)]);

test('a basket is bought by its weights, and an update changes coins, weights and total', async () => {
  token = await service.signIn('idle@korvane.test');
  // With nothing held the answer is null and not an empty list.
  expect(await held()).toBeNull();
  expect(await ask('v1/createRobot', {...BASKET, symbols: COINS, margin: [50, 30, 20]})).toEqual({code: 0});
  const {id, positions} = await newest();
  expect(shares(positions)).toEqual([
    ['BTCUSDT', 50],
    ['USDTUSDT', 30],
    ['ETHUSDT', 20],
  ]);
  // USDT counts one to one: 30 percent of 1000 is 300, as value and as cost.
  expect(positions[1]).toMatchObject({v: expect.closeTo(300), q: expect.closeTo(300)});

  // The new total splits into 720 for ETH and 480 for SOL. BTC and USDT leave the basket.
  const edit = {ids: [id], id, symbols: ['ETHUSDT', 'SOLUSDT'], margin: [60, 40], threshold: 1, USDTLimit: 1200};
  expect(await ask('v1/updateStrategy', edit)).toEqual({code: 0});
  const [{positions: now, firstPositions: first, symbol}] = (await ask('v1/robotsByids', {ids: [id]})).data;
  expect([symbol, shares(now)]).toEqual([
    'ETHUSDT/SOLUSDT',
    [
      ['ETHUSDT', 60],
      ['SOLUSDT', 40],
    ],
  ]);
  expect(now[0].q + now[1].q).toBeCloseTo(1200, 0);
  expect(first.map(({s}: {s: string}) => s)).toEqual(['ETHUSDT', 'SOLUSDT']);
  // The first positions keep what a coin cost at the start: 20 percent of 1000 for ETH, not the
  // 720 it has now.
  expect(first[0].q).toBeCloseTo(200, 0);

  // The coins stay in the account, and can make up the next basket.
  const usdt = await free();
  // `remain` ends the bot without a sale, so the free USDT must be the same before and after.
  await ask('v2/t/a/robot/withdraw/stop', {ids: [id], remain: true});
  const coins = await held();
  expect([coins.map(({symbol}: {symbol: string}) => symbol), await free()]).toEqual([['ETH', 'SOL'], usdt]);
  // Half of each coin goes into the next basket.
  const volumes = coins.map(({volume}: {volume: number}) => volume / 2);
  // A limit of 0 means that no USDT is added; the basket is made of the given volumes alone.
  const taken = {...BASKET, USDTLimit: 0, symbols: edit.symbols, margin: edit.margin};
  // Three halves of the ETH are more than the account holds, so nothing is made.
  expect(await ask('v1/createRobot', {...taken, volumes: [volumes[0] * 3, volumes[1]]})).toEqual({code: 10001});
  expect(await ask('v1/createRobot', {...taken, volumes})).toEqual({code: 0});
  // Half of the coins from a basket of 1200 are worth about 600.
  expect((await newest()).strategy.USDTLimit).toBeCloseTo(600, 0);
  // The other half stays in the account, and the free USDT may differ by less than 5.
  expect([(await held())[0].volume, await free()]).toEqual([expect.closeTo(volumes[0]), expect.closeTo(usdt, -1)]);
});

// Each row breaks one rule; the weights 50, 50 and 5, for example, add up to 105.
test.each([
  ['one coin', {symbols: ['BTCUSDT'], margin: [100]}],
  ['weights for other coins', {symbols: COINS, margin: [50, 50]}],
  ['weights of more than 100', {symbols: COINS, margin: [50, 50, 5]}],
  ['a coin that is gone', {symbols: ['BTCUSDT', 'LUNAUSDT'], margin: [50, 50]}],
  ['a coin twice', {symbols: ['BTCUSDT', 'BTCUSDT'], margin: [50, 50]}],
])('a basket with %s is refused', async (_fault, record) => {
  expect((await ask('v1/createRobot', {...BASKET, ...record})).code).toBeGreaterThan(0);
});

test('a basket with a delisted coin says so, and trades again without it', async () => {
  token = await service.signIn('trader@korvane.test');
  // Looked up by its first coin, which the edit leaves in place, so the same search finds the bot
  // before and after.
  const basket = async () =>
    (await ask('v2/t/a/robot/list')).data.find(({symbol}: any) => symbol.startsWith('LTCUSDT/'));
  const {id, hint, strategy} = await basket();
  expect(hint).toBe(17);
  const edit = {ids: [id], symbols: ['LTCUSDT', 'USDTUSDT'], margin: [50, 50], threshold: strategy.threshold};
  expect(await ask('v1/updateStrategy', edit)).toEqual({code: 0});
  expect(await basket()).toMatchObject({hint: 1});
});
