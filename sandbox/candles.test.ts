/** @jest-environment node */
import {startTestService, type TestService} from './testService';

let service: TestService;
beforeAll(async () => void (service = await startTestService()));
afterAll(() => service.server.close());

type Row = Record<'t' | 'o' | 'h' | 'l' | 'c' | 'v', number>;
/**
 * The caller's fields are spread last, so a test names only what differs from BTCUSDT on Binance
 * spot. The result can be undefined where a market lacks the symbol, whatever the return type
 * says, which is why the listing test falls back to an empty list.
 */
const candles = async (question: object): Promise<Row[]> =>
  (await service.post('v1/kline', {symbol: 'BTCUSDT', exchange: 'binance', kind: 'spot', ...question})).body.data;

// A multiplier belongs to the name only where that market lists the coin so: Binance futures take
// 1000PEPEUSDT and refuse PEPEUSDT, while Bybit puts the 1000 behind the coin, as in SHIB1000USDT.
test.each([
  ['binance', 'futures', '1000PEPEUSDT', true],
  ['binance', 'futures', 'PEPEUSDT', false],
  ['binance', 'spot', '1000PEPEUSDT', false],
  ['binance', 'spot', '1000SATSUSDT', true],
  ['binance', 'spot', '1000BTCUSDT', false],
  ['ok', 'futures', 'PEPEUSDT', true],
  ['bybit', 'futures', 'SHIB1000USDT', true],
  ['binance', 'futures', 'SHIB1000USDT', false],
  ['kraken', 'spot', 'KASUSDT', false],
  ['nowhere', 'spot', 'BTCUSDT', false],
])("%s %s %s has candles that end at the day's price: %s", async (exchange, kind, symbol, isListed) => {
  const day = await service.post('v2/nas/auth/market/24hr', {exchange, future: kind === 'futures', symbol});
  const [candle] = (await candles({exchange, kind, symbol, limit: 1})) ?? [];
  expect(candle !== undefined).toBe(isListed);
  if (isListed) expect(candle.c).toBe(day.body.data.c);
});

// A limit of 1 returns the candle that is still open. The expected starts hold only while the
// service's clock stands between 00:00 and 16:00 UTC on 5 January, because the daily candle of
// `ok` turns at 16:00 UTC and its weekly one doesn't.
test.each([
  ['binance', '1d', 'Mon, 05 Jan 2026 00:00:00 GMT'],
  ['ok', '1d', 'Sun, 04 Jan 2026 16:00:00 GMT'],
  ['ok', '1w', 'Mon, 05 Jan 2026 00:00:00 GMT'],
])('on %s the candle of %s begins on %s', async (exchange, interval, start) => {
  const [{t}] = await candles({exchange, interval, limit: 1});
  expect(new Date(t * 1000).toUTCString()).toBe(start);
});

test('the open candle gains volume, a closed one is the same in every reply, and the history has a beginning', async () => {
  // Both requests must fall within one minute. If the second wait crossed into the next, the five
  // newest candles would shift by one and the first four would no longer match.
  service.wait(20);
  const early = await candles({interval: '1m', limit: 5});
  service.wait(20);
  const later = await candles({interval: '1m', limit: 5});
  expect(later.slice(0, 4)).toEqual(early.slice(0, 4));
  expect(later[4].v).toBeGreaterThan(early[4].v);
  expect(new Set(later.map(({v}) => v)).size).toBe(5);
  // `endTime` is one second before the third candle opens, so the newest two left are the first
  // and the second.
  expect(await candles({interval: '1m', limit: 2, endTime: early[2].t - 1})).toEqual(early.slice(0, 2));

  // Fewer candles than asked for means that the reply reached the beginning, so a question about
  // the time before it gets an empty list.
  const weeks = await candles({interval: '1w', limit: 1000});
  expect(weeks.length).toBeLessThan(1000);
  expect(await candles({interval: '1w', endTime: weeks[0].t - 1})).toEqual([]);
});
