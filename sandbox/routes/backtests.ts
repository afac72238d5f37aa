/*
 * Runs trading tests on the sandbox market and answers their results. Trend strategies and signals
 * aren't simulated indicator by indicator: their parameters are turned into a fast and a slow
 * average and a band, and tradeAverages makes the positions from those. Each body is checked
 * first, and a refusal carries its code under two names. Results of signal tests are kept in
 * world.analyses by hash, where the analysis route finds them afterwards. The quick form test goes
 * another way and lets a Bot run over the last 30 days.
 */
import {listOf, numberOf, ok, result, type Body, type Call, type Routes} from '../api';
import {tradeAverages, type Rules} from '../world/averageTrader';
import {orderResult, tradeResult} from '../world/backtest';
import {Bot} from '../world/bots';
import {RESULT} from '../world/codes';
import {coinOf, isInMarket, listedCoin} from '../world/coins';
import {hasSides} from '../world/conditions';
import {secondsOf} from '../world/market';
import {hashText} from '../world/random';
import type {Strategy} from '../world/strategy';

const DAY = 86400;
const TOO_MUCH_DATA = 20204;
const TOO_FEW_CANDLES = 20206;
const NO_DATA = 20208;
const FAST_NOT_BELOW_SLOW = 20216;
const WRONG_ORDER_COUNT = 20218;
const NO_ENTRY = 20219;
/**
 * Both candle limits are inclusive: 50 and 150,000 candles still pass.
 */
const FEWEST_CANDLES = 50;
const MOST_CANDLES = 150_000;
const MOST_ORDERS = 50;

type Averages = Pick<Rules, 'fast' | 'slow' | 'band'>;

const PRICE_SOURCES = ['close', 'hl2', 'hlc3', 'ohlc4'];

/** The parameters that each family needs, and the averages that stand in for its indicators. */
const FAMILIES: Record<string, {wanted: string[]; averagesOf(body: Body): Averages}> = {
  dkama: {
    wanted: ['fastPeriod', 'slowPeriod', 'fastest', 'slowest', 'atrPeriod'],
    // Periods of 16 and 32 give averages of 2 and 4; fastest 2 and slowest 30 give a band of about
    // 0.00067.
    averagesOf: ({fastPeriod, slowPeriod, fastest, slowest}) => ({
      fast: fastPeriod / 8,
      slow: slowPeriod / 8,
      band: fastest / slowest / 100,
    }),
  },
  aibeta: {
    wanted: ['longBarLeft', 'longBarRight', 'shortBarLeft', 'shortBarRight', 'volumeThreshold', 'atrPeriod'],
    // Left bars of 10 and 6 with a threshold of 20 give fast 3, slow 16 and band 0.1.
    averagesOf: ({longBarLeft, shortBarLeft, volumeThreshold}) => ({
      fast: Math.min(longBarLeft, shortBarLeft) / 2,
      slow: longBarLeft + shortBarLeft,
      band: volumeThreshold / 200,
    }),
  },
  supertrend: {
    wanted: ['trendPeriod', 'trendMult', 'atrPeriod'],
    // The price source only shifts the band: period 10, multiplier 3 and hl2 give fast 10, slow 40
    // and band 0.0002.
    averagesOf: ({trendPeriod, trendMult, dataSrc}) => ({
      fast: trendPeriod,
      slow: trendPeriod * (1 + trendMult),
      band: PRICE_SOURCES.indexOf(dataSrc) / 5000,
    }),
  },
  momentum: {
    wanted: ['periodBB', 'multBB', 'periodKC', 'multKC', 'atrPeriod'],
    // Periods of 20 and 20 with multipliers 2 and 1.5 give fast 10, slow 40 and band 0.001.
    averagesOf: ({periodBB, multBB, periodKC, multKC}) => ({
      fast: periodKC / 2,
      slow: periodKC + periodBB,
      band: (multBB * multKC) / 3000,
    }),
  },
};

/** Whether a window and a period give a test enough, and not too many, candles. */
function windowCode(start: number, end: number, period: string, now: number): number {
  // Written as a negation so that undefined and NaN are refused along with zero and negative
  // times.
  if (!(start > 0) || !(end > 0)) return RESULT.BAD_PARAMETER;
  if (start > now) return NO_DATA;
  // An end in the future is cut to now, so only candles that can exist are counted. Three days of
  // hourly candles make 72, which is enough; one day makes 24, which isn't.
  const candles = (Math.min(end, now) - start) / secondsOf(period);
  if (candles > MOST_CANDLES) return TOO_MUCH_DATA;
  return candles >= FEWEST_CANDLES ? 0 : TOO_FEW_CANDLES;
}

const isPositive = (value: unknown) => typeof value === 'number' && value > 0;
const isCount = (value: unknown) => isPositive(value) && Number.isInteger(value) && Number(value) <= MOST_ORDERS;

/** What is wrong with the body of a trend strategy's test, or 0. */
function trendCode(family: string, futures: boolean, body: Body, now: number): number {
  // The defaults let an incomplete body reach the checks below and be refused there, instead of
  // throwing here.
  const {kline = {}, USDT, maxCount, exFeeRate, leverage, direction} = body.simulate ?? {};
  const isComplete = FAMILIES[family].wanted.every((name) => isPositive(body[name]));
  // Futures need a leverage and a direction of 0, 1 or 2; a spot test must not name a leverage at
  // all.
  const hasTerms = futures ? isPositive(leverage) && [0, 1, 2].includes(direction) : leverage === undefined;
  const isListed = listedCoin(String(kline.symbol), kline.exchange, futures);
  const isRightMarket = kline.kind === (futures ? 'futures' : 'spot');
  if (!isComplete || !hasTerms || !isListed || !isRightMarket || !isPositive(USDT) || !isPositive(exFeeRate)) {
    return RESULT.BAD_PARAMETER;
  }
  if (!isCount(maxCount)) return WRONG_ORDER_COUNT;
  // Equal periods are refused too.
  if (family === 'dkama' && body.fastPeriod >= body.slowPeriod) return FAST_NOT_BELOW_SLOW;
  return windowCode(kline.start, kline.end, kline.interval, now);
}

/** Editions read the code under one name or the other. */
const refused = (code: number) => result(code, {Code: code});

function trendTest(family: string, futures: boolean, body: Body, {world}: Call) {
  const now = world.clock.seconds;
  const code = trendCode(family, futures, body, now);
  if (code !== 0) return refused(code);
  // Safe to destructure only after trendCode has passed, which proves that these parts exist. The
  // defaults serve spot tests: no leverage, and buying only unless a direction is given.
  const {kline, USDT, maxCount, exFeeRate, leverage = 1, direction = 1} = body.simulate;
  const [start, end] = [kline.start, Math.min(kline.end, now)];
  // Direction 0 trades both ways, 1 only up and 2 only down.
  const positions = tradeAverages(world.market, {
    symbol: kline.symbol,
    start,
    end,
    length: secondsOf(kline.interval),
    ...FAMILIES[family].averagesOf(body),
    sides: ([[1, -1], [1], [-1]] as const)[direction as 0 | 1 | 2],
    // Every order is worth the same USDT, so 100 USDT at a price of 50 buys 2.
    quantityAt: (price) => USDT / price,
    maxOrders: maxCount,
    gain: numberOf(body.gainPercent),
    // 1 is a percentage, 2 a multiple of the usual reach of a candle.
    loss: body.lossType === 1 ? numberOf(body.lossPercent) : (numberOf(body.atrMult) * body.atrPeriod) / 24,
  });
  // The capital is the margin for all orders open at once: 100 USDT, 5 orders and a leverage of 10
  // need 50.
  const run = {positions, capital: (USDT * maxCount) / leverage, feeRate: exFeeRate, start, end};
  return ok({Code: 0, simulate: tradeResult(run)});
}

/**
 * Reads the number after the first underscore, so "a_4" gives 4. An id without one gives NaN.
 */
const signalOf = (id: string) => Number(id.split('_')[1]);

/** Averages that stand in for a signal's conditions, and the percentages at which it leaves. */
function signalRules({enterParams = {}, exitParams = {}, enterExpr = '', enterSide = '', openSide, leverage}: Body) {
  // Takes the values of all condition sets together; text that isn't a number becomes NaN and is
  // dropped by the filter, as are zero and negative values.
  const numbers = Object.values<Body>(enterParams)
    .flatMap((set) => Object.values(set))
    .map(Number)
    .filter((value) => value > 0);
  const lengths = numbers.filter((value) => value >= 2);
  // Values of 2 or more count as lengths. 7 and 25 give slow 25 and fast 7; with no lengths at
  // all, slow is 10 and fast 5.
  const slow = Math.max(...lengths, 10);
  // Takes the first exit set whose id carries one of the given signal numbers: 4 for the gain, 5
  // or 6 for the loss.
  const percentage = (signals: number[]) => {
    const [, set] = Object.entries<Body>(exitParams).find(([id]) => signals.includes(signalOf(id))) ?? [];
    return numberOf(set?.percentage);
  };
  const [loss, sides] = [percentage([5, 6]), listOf<string>(openSide ?? [enterSide])];
  // The exchange closes a position that has lost its margin.
  const margin = 100 / (numberOf(leverage) || 1);
  const joined = String(enterExpr).split('&&').length;
  // The loss never goes beyond the margin: at a leverage of 20 the margin is 5 percent, so a stop
  // of 8 is cut to 5. Two joined conditions give a band of 0.001, to which the hash adds less than
  // 0.0001.
  return {
    slow,
    fast: Math.min(...lengths, slow / 2),
    // More conditions are met less often, and every change of them changes something.
    band: (joined - 1) / 1000 + (hashText(`${enterExpr}${sides.join()}${numbers.join()}`) % 100) / 1e6,
    gain: percentage([4]),
    loss: loss > 0 ? Math.min(loss, margin) : margin,
    isReversed: String(sides[0]).startsWith('!'),
  };
}

/** The size, the leverage and the directions of a signal's orders could be traded. */
function hasSignalTerms({qty, usdt, leverage, openSide, enterExpr}: Body, futures: boolean, most: number): boolean {
  // Futures need a whole leverage up to the given limit; on spot it must be absent or 0.
  const hasLeverage = futures ? isPositive(leverage) && Number.isInteger(leverage) && leverage <= most : !leverage;
  return isPositive(qty ?? usdt) && hasLeverage && hasSides(openSide, enterExpr);
}

function signalTest(body: Body, {world}: Call) {
  const now = world.clock.seconds;
  const [asset = {}] = listOf<Body>(body.assets);
  const symbol = String(asset.symbol ?? asset.symbols?.[0] ?? listOf<string>(body.symbols)[0] ?? '');
  const exName = String(asset.exName ?? '');
  const coin = coinOf(symbol);
  const kline = body.simulate?.kline;
  const period = String(body.period || kline?.interval || '30m');
  // An end beyond the present is cut to one second past now, while windowCode cuts its own copy to
  // now.
  const [start, end] = [numberOf(body.start), Math.min(numberOf(body.end), now + 1)];
  const feeRate = numberOf(body.exFeeRate ?? body.simulate?.exFeeRate);
  // A bot of another kind comes with its whole record, and has no conditions.
  const entry = kline ? 8 : signalOf(Object.keys(body.enterParams ?? {})[0] ?? '');
  // A name ending in f means futures; without a name the market check is skipped. The fee is a
  // share, so 0.05 is five percent, and the negation refuses NaN as well.
  if (!coin || (exName && !isInMarket(coin, exName.endsWith('f'))) || !(feeRate > 0 && feeRate <= 0.05)) {
    return refused(RESULT.BAD_PARAMETER);
  }
  // The entry is NaN when enterParams is empty or its first id has no number. Bodies with a kline
  // carry a fixed entry and get past this.
  if (!entry) return refused(NO_ENTRY);
  const futures = exName.endsWith('f');
  if (!kline && !hasSignalTerms(body, futures, coin.leverage)) return refused(RESULT.BAD_PARAMETER);
  const code = windowCode(start, end, period, now);
  if (code !== 0) return refused(code);

  const capital = numberOf(body.initCapital, 1000);
  // A fixed quantity wins; otherwise the usdt, or failing that the whole capital, is divided by
  // the price.
  const quantityAt = (price: number) => numberOf(body.qty) || numberOf(body.usdt, capital) / price;
  const rules = {symbol, start, end, length: secondsOf(period), quantityAt, ...signalRules(body)};
  const sides = futures ? ([1, -1] as const) : ([1] as const);
  const positions = tradeAverages(world.market, {...rules, sides, maxOrders: numberOf(body.orderCount, 1)});
  const run = {positions, capital, feeRate, start, end};
  // Bodies with a kline get the trade result, which isn't stored and so can't be analysed by hash.
  if (kline) return ok({Code: 0, simulate: tradeResult(run)});
  const signals = {entry, takeProfit: 4, stopLoss: 5};
  const simulate = orderResult(run, {symbol, exchange: 'binance', period, signals});
  // The hash in this answer is the key that the client sends to v2/openai/backtest.
  world.analyses.set(simulate.hash, simulate);
  return ok({Code: 0, simulate});
}

function analysis({symbol, basic}: ReturnType<typeof orderResult>, origin: string): string {
  // A net profit of exactly zero gets the text for a loss.
  const good = Number(basic.netProfit) > 0;
  return [
    `## ${symbol}`,
    '',
    `- **Net profit** ${basic.netProfit} USDT (${basic.yield} %)`,
    `- **Closed trades** ${basic.closeCount}, of which ${basic.winPercent} % won`,
    `- **Largest drawdown** ${basic.maxDrawdown} USDT`,
    '',
    '### What it means',
    '',
    good
      ? 'The conditions earned money in this period. Test a second, earlier window before you start the bot.'
      : 'The conditions lost money in this period. A wider stop or a longer candle period may help.',
    '',
    '1. Look at the `Max Drawdown` first.',
    '2. Compare it with the `Net Profit`.',
    `3. Read more in the [guide](${origin}/docs/en/signals).`,
  ].join('\n');
}

export function addBacktests(routes: Routes): void {
  for (const family of Object.keys(FAMILIES)) {
    routes.post(`simulate/${family}`, (body, call) => trendTest(family, true, body, call));
    routes.post(`simulate/${family}/spot`, (body, call) => trendTest(family, false, body, call));
  }
  routes.post('v2/as/signal/backtesting', signalTest);

  routes.post('v2/openai/backtest', ({hash}, {world, origin}) => {
    const tested = world.analyses.get(String(hash));
    return tested ? ok({data: analysis(tested, origin)}) : result(10001);
  });

  // The quick test of a form: the gain of an average day in percent.
  routes.post('v1/simulate', (body, {world}) => {
    const symbols = listOf<string>(body.symbols);
    if (!coinOf(symbols[0] ?? '')) return result(1002);
    const now = world.clock.seconds;
    // The form's prices lie around today's: the test puts them as far from the price at its start.
    const scale = world.market.price(symbols[0], now - 30 * DAY) / world.market.price(symbols[0]);
    // If the price was 100 thirty days ago and is 125 now, the scale is 0.8 and a low of 110
    // becomes 88.
    const prices = ['low', 'high', 'gainPrice2', 'lostPrice2'].map((key) => [key, numberOf(body[key]) * scale]);
    // The scaled prices are spread after the body so that they replace the form's own.
    const strategy: Strategy = {...body, ...Object.fromEntries(prices), kind: numberOf(body.kind), symbols, state: 1};
    let orders = 0;
    const bot = new Bot({market: world.market, nextId: () => ++orders}, 'binance', strategy, now - 30 * DAY, 0.001);
    bot.advance(now);
    // Nothing invested counts as no gain, which avoids a division by zero. A gain of 3 percent
    // over the 30 days is answered as 0.1.
    const earned = bot.invested > 0 ? ((bot.realised + bot.floating()) / bot.invested) * 100 : 0;
    return ok({profit: Number((earned / 30).toFixed(2))});
  });
}
