/** @jest-environment node */
import {trendOf} from './families/indicators';
import {startTestService, type TestService} from './testService';
import {coinOf, symbolRecord} from './world/coins';

/**
 * One service and one account serve all kinds, so the bots launched by earlier cases are still
 * around in later ones.
 */
let service: TestService;
let token: string;

beforeAll(async () => {
  service = await startTestService();
  token = await service.signIn('idle@korvane.test');
});
afterAll(() => service.server.close());

const stepOf = (symbol: string) => symbolRecord('binance', coinOf(symbol)!).val;
/**
 * Rounding to 8 decimals removes floating-point noise: 3 steps of 0.1 would otherwise be
 * 0.30000000000000004.
 */
const inSteps = (steps: number, symbol: string) => ({qty: Number((steps * stepOf(symbol)).toFixed(8))});

/** What the forms set within each range. */
const FIELDS: Record<string, (value: number, symbol: string, kind: number) => object> = {
  usdtRange: (usdt) => ({usdt}),
  usdtLimit: (usdt) => ({usdt}),
  totalUsdtRange: (USDTLimit) => ({USDTLimit}),
  totalContRange: (USDTLimit) => ({USDTLimit}),
  USDTLimitRange: (USDTLimit) => ({USDTLimit}),
  // Kinds below 100 take this range as an amount in USDT, the others as a number of quantity
  // steps.
  countRange: (count, symbol, kind) => (kind < 100 ? {usdt: count} : inSteps(count, symbol)),
  orderCountLimit: (orderCount) => ({orderCount}),
  gridsRange: (orderCount) => ({orderCount}),
  // Two orders, so that there is a step between them for the one multiplier to act on.
  multiplyLimit: (factor) => ({orderCount: 2, multiply: [factor]}),
  marginLimit: (interval) => ({orderCount: 2, margin: [interval]}),
  profitLimit: (profit) => ({orderCount: 2, profit: [profit, profit]}),
  marginCallLimit: (marginCall) => ({marginCall}),
  marginCall: (marginCall) => ({marginCall}),
  profitCallMin: (profitCall) => ({profitCall}),
  // Kind 2 has its spacing in profit, not in interval.
  intervalRange: (interval, _symbol, kind) => (kind === 2 ? {profit: [interval]} : {interval}),
  thresholdRange: (threshold) => ({threshold}),
  // The other way of spacing is set to 0, here and in the next entry, so that only one is in
  // force.
  equidifference: (equidifference) => ({equidifference, equiratio: 0}),
  equiratio: (equiratio) => ({equiratio, equidifference: 0}),
  // Of a grid on both sides, one starts with a single lot.
  firstGrids: (count, _symbol, kind) => ({firstUSDT: kind === 106 ? (1 << 16) | count : count}),
  highRange: (high) => ({high}),
  lowRange: (low) => ({low}),
};

test.each([1, 2, 4, 5, 6, 51, 54, 55, 56, 101, 106, 107, 201, 202, 204, 205, 206])(
  'kind %i launches with both ends of every range that its form offers',
  async (kind) => {
    // Collected instead of failing at the first, so that one run shows every refused combination.
    const refused: unknown[] = [];
    for (const coin of ['BTCUSDT', 'DOGEUSDT', 'ZRXUSDT']) {
      const symbols = kind === 107 ? [coin, 'ETHUSDT'] : [coin];
      const suggest = async (edits: object) =>
        (await service.post('v1/t/a/ai/strategy', {kind, symbols, exchange: 'binance', ...edits}, token)).body.data;
      // The ranges come from a suggestion without edits, so each coin is tested against its own
      // limits.
      const {rangeParam} = await suggest({});
      for (const [name, range] of Object.entries<Record<string, number>>(rangeParam)) {
        // A ladder's least total hangs on its multipliers: its form reckons it by itself.
        const ends = name.startsWith('total') ? ['max'] : ['min', 'max'];
        for (const end of ends) {
          // Suggested anew with the end filled in, so that the other parameters can adapt to it. A
          // range without an entry in FIELDS throws here, so a new one needs its own entry.
          const {defaultParam, swicthParam} = await suggest(FIELDS[name]!(range[end]!, coin, kind));
          // The kind's trend is only a fallback, which a suggested one replaces, while kind,
          // symbols and exchange come last and are fixed.
          const order = {trend: trendOf(kind), ...defaultParam, ...swicthParam, kind, symbols, exchange: 'binance'};
          const {code} = (await service.post('v1/createRobot', order, token)).body;
          if (code !== 0) refused.push([coin, name, range[end], code]);
        }
      }
    }
    expect(refused).toEqual([]);
  },
);
