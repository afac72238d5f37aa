/** @jest-environment node */
import {startTestService, type TestService} from './testService';

/**
 * Shared by all tests of the file, which only ask for suggestions and change no bots.
 */
let service: TestService;
let token: string;

beforeAll(async () => {
  service = await startTestService();
  token = await service.signIn('new@korvane.test');
});
afterAll(() => service.server.close());

/**
 * The body is spread last, so a test can replace the exchange or the pairs. It is asked as one
 * fixed user unless a test signs in another.
 */
const suggest = async (body: object) =>
  (await service.post('v1/t/a/ai/strategy', {exchange: 'binance', symbols: ['BTCUSDT'], ...body}, token)).body.data;

test('suggested parameters agree with the formulas of the grid form', async () => {
  const {swicthParam, defaultParam, dynamicParam, systemParam} = await suggest({kind: 6});
  const price = systemParam.lastPrice;
  expect(defaultParam).toMatchObject({usdt: 20, orderCount: 20, interval: 2, firstUSDT: 5});
  // 20 orders of 20 USDT. The band below is compared as a share of the last price, so the test
  // holds at any price.
  expect(swicthParam).toMatchObject({USDTLimit: 400});
  expect(swicthParam.low / price).toBeCloseTo(0.7, 5);
  expect(swicthParam.high / price).toBeCloseTo(1.1, 5);
  expect(dynamicParam.riskRate).toBe(0.4);
});

test('committed edits come back, and the rest follows from them, whatever stale copy came along', async () => {
  // The sent limit of 400 is stale: 10 orders of 30 make 300. A profitCall of 0 has to come back
  // as 0 and not give way to a default.
  const {swicthParam} = await suggest({kind: 6, usdt: 30, orderCount: 10, profitCall: 0, USDTLimit: 400});
  expect(swicthParam).toMatchObject({usdt: 30, orderCount: 10, profitCall: 0, USDTLimit: 300});
  const funnel = await suggest({kind: 5, margin: [20], USDTLimit: 1000, threshold: 3});
  // Here the total leads and the amount follows: 20 percent of 1000 is 200.
  expect(funnel.swicthParam).toMatchObject({margin: [20], USDTLimit: 1000, usdt: 200});
  expect(funnel.defaultParam.threshold).toBe(3);
});

test.each([1, 2, 4, 5, 6, 51, 54, 101, 106, 107, 201, 205])(
  'kind %i has all six sections and a positive amount',
  async (kind) => {
    const data = await suggest({kind, symbols: ['ETHUSDT', 'BTCUSDT']});
    expect(Object.keys(data).sort()).toEqual([
      'defaultConfig',
      'defaultParam',
      'dynamicParam',
      'rangeParam',
      'swicthParam',
      'systemParam',
    ]);
    // The amount stands in one section or the other, depending on the kind.
    expect(data.swicthParam.usdt ?? data.defaultParam.usdt).toBeGreaterThan(0);
    // JSON writes NaN and Infinity as null, so this also finds a calculation that went wrong.
    expect(JSON.stringify(data)).not.toMatch(/null/);
  },
);

// The band is 1.219 times as high at its top as at its bottom, and lines lie a fixed percentage
// apart. Ten steps of 2 percent give 1.02 to the tenth power, about 1.219; steps of 1 percent need
// about 19.9 and so 20 lines. An interval of 9 is brought down to 5, for which 4 steps come
// closest.
test.each([
  [
    'the interval follows from the count',
    {orderCount: 10, low: 50000, high: 60950, profit: [1]},
    {orderCount: 10, profit: [2]},
  ],
  ['the count follows from the interval', {low: 50000, high: 60950, profit: [1]}, {orderCount: 20, profit: [1]}],
  [
    'a count and an interval that agree stay',
    {orderCount: 7, low: 50000, high: 60950, profit: [3]},
    {orderCount: 7, profit: [3]},
  ],
  [
    'an interval out of range is answered with one that is allowed',
    {low: 50000, high: 60950, profit: [9]},
    {orderCount: 4, profit: [5]},
  ],
])('a classic grid fills its band evenly: %s', async (_rule, edits, expected) => {
  const {swicthParam} = await suggest({kind: 2, usdt: 30, ...edits});
  expect(swicthParam).toMatchObject({...expected, low: 50000, high: 60950, USDTLimit: 30 * expected.orderCount});
});

test.each([101, 106, 201])('kind %i counts the range of an order in steps of the coin', async (kind) => {
  const {rangeParam, systemParam} = await suggest({kind, symbols: ['SOLUSDT']});
  const stepPrice = systemParam.symInfo[0].val * systemParam.lastPrice;
  const {min, max} = rangeParam.countRange;
  // Rounded inwards, so both ends stay within 16 and 25000 USDT. With a step worth 15 USDT the
  // range is 2 to 1666.
  expect([min, max]).toEqual([Math.ceil(16 / stepPrice), Math.floor(25000 / stepPrice)]);
});

test.each([101, 106, 107, 201])('kind %i can open its leverage times the free margin', async (kind) => {
  const idle = await service.signIn('idle@korvane.test');
  const ask = async (edits: object) => {
    const body = {kind, symbols: ['ETHUSDT', 'BTCUSDT'], ...edits};
    return (await service.post('v1/t/a/ai/strategy', body, idle)).body.data;
  };
  const first = await ask({});
  // This user has 2000 free, so a leverage of 10 must show 20000.
  expect(first.systemParam.asset.freeFutures).toBe(2000 * first.defaultParam.leverage);
  for (const leverage of [1, 10, first.systemParam.maxLeverage]) {
    const {systemParam, rangeParam} = await ask({leverage});
    expect(systemParam.asset.freeFutures).toBe(2000 * leverage);
    // The upper end never falls below 100000, which 2000 of margin exceeds only above a leverage
    // of 50.
    if (kind === 101) expect(rangeParam.totalContRange.max).toBe(Math.max(100_000, 2000 * leverage));
  }
});

test('a spot CTA bot has the range of an order in USDT', async () => {
  expect((await suggest({kind: 51})).rangeParam.countRange).toEqual({min: 16, max: 25000});
});

// Steps are 0.001 of the coin. An amount of 200 USDT gives four of them only while three are worth
// less than 200, so the rows rely on the price of this world.
test.each([
  ['a first question gets whole steps', {}, 0.001],
  ['an amount is rounded up to whole steps', {usdt: 200}, 0.004],
  ['a sent quantity stays, whatever amount came along', {qty: 0.01, usdt: 16}, 0.01],
])('a futures martingale is worth its quantity: %s', async (_rule, edits, qty) => {
  const {swicthParam, systemParam} = await suggest({kind: 101, orderCount: 2, multiply: [2], ...edits});
  expect(swicthParam.qty).toBe(qty);
  expect(swicthParam.usdt).toBeCloseTo(qty * systemParam.lastPrice, 1);
  // The second order is twice the first, so the series costs 1 + 2 = 3 first orders, rounded up to
  // whole USDT.
  expect(swicthParam.USDTLimit).toBe(Math.ceil(3 * swicthParam.usdt));
});

test('a martingale’s total without a first order stays, and gets the first order that fits into it', async () => {
  // The orders weigh 1, 2 and 4, and with "first" set the series counts as 8 parts. 8000.5 / 8
  // gives 1000.06; the other way round, 16.3 times 8 is 130.4 and is rounded up to 131.
  const series = {orderCount: 3, multiply: [2, 2], first: 1, USDTLimit: 8000.5};
  expect((await suggest({kind: 1, ...series})).swicthParam).toMatchObject({USDTLimit: 8000.5, usdt: 1000.06});
  expect((await suggest({kind: 1, ...series, usdt: 16.3})).swicthParam).toMatchObject({USDTLimit: 131, usdt: 16.3});
  const {swicthParam, systemParam} = await suggest({kind: 101, ...series});
  // Rounded down to whole steps, so that the series still fits into the total.
  const steps = Math.floor(8000.5 / 8 / systemParam.lastPrice / 0.001);
  expect(swicthParam).toMatchObject({USDTLimit: 8000.5, qty: steps / 1000});
  expect(swicthParam.usdt).toBeCloseTo(swicthParam.qty * systemParam.lastPrice, 1);
});

test.each([1, 101])(
  'kind %i leaves an entry’s flags alone, and suggests its lists by risk and AI mode',
  async (kind) => {
    const plain = await suggest({kind});
    // Flags that were not sent must not turn up anywhere in the answer, not even as defaults.
    expect(JSON.stringify(plain)).not.toMatch(/"(smart|first|filter)"/);
    const [bold, ai] = [await suggest({kind, partiality: 2}), await suggest({kind, smart: 1, first: 1})];
    expect(ai.swicthParam).toMatchObject({smart: 1, first: 1});
    for (const list of ['margin', 'profit']) {
      // Joined to text, as a Set compares arrays by identity. A size of 3 means that no two of the
      // lists are alike.
      expect(new Set([plain, bold, ai].map(({defaultParam}) => defaultParam[list].join())).size).toBe(3);
    }
  },
);
