import {listOf, numberOf, ok, result, type Body, type Call, type Routes} from '../api';
import {orderResult, runTest, tradeResult} from '../world/backtest';
import {coinOf} from '../world/coins';
import {secondsOf} from '../world/market';
import {isSpot, type Strategy} from '../world/strategy';

const DAY = 86400;
const TOO_MUCH_DATA = 20204;
const TOO_FEW_CANDLES = 20206;
const FEWEST_CANDLES = 50;
const MOST_CANDLES = 300_000;

const TREND_KINDS: Record<string, number> = {
  'simulate/dkama': 204,
  'simulate/aibeta': 205,
  'simulate/supertrend': 201,
  'simulate/momentum': 206,
  'simulate/dkama/spot': 54,
  'simulate/aibeta/spot': 55,
  'simulate/supertrend/spot': 51,
  'simulate/momentum/spot': 56,
};

/** Whether a window and a period give a test enough, and not too many, candles. */
function windowCode(start: number, end: number, period: string): number {
  const candles = (end - start) / secondsOf(period);
  if (candles > MOST_CANDLES) return TOO_MUCH_DATA;
  return candles >= FEWEST_CANDLES ? 0 : TOO_FEW_CANDLES;
}

function trendTest(kind: number, body: Body, {world}: Call) {
  const {simulate = {}, gainPercent, lossPercent} = body;
  const {symbol, interval = '30m', exchange} = simulate.kline ?? {};
  const end = Math.min(numberOf(simulate.kline?.end, world.clock.seconds), world.clock.seconds);
  const start = numberOf(simulate.kline?.start, end - 30 * DAY);
  const code = coinOf(String(symbol ?? '')) ? windowCode(start, end, interval) : 10001;
  // Editions read the code under one name or the other.
  if (code !== 0) return result(code, {Code: code});
  const strategy: Strategy = {
    kind,
    symbols: [String(symbol)],
    state: 1,
    exchange,
    usdt: numberOf(simulate.USDT, 100),
    leverage: numberOf(simulate.leverage, 1),
    side: [2, 0, 1][numberOf(simulate.direction)] ?? 2,
    profit: [numberOf(gainPercent)],
    margin: [numberOf(lossPercent)],
  };
  const run = runTest(world, strategy, start, end, numberOf(simulate.USDT, 100), numberOf(simulate.exFeeRate, 0.0004));
  return ok({Code: 0, simulate: tradeResult(run)});
}

function signalTest(body: Body, {world}: Call) {
  const [asset] = listOf<Body>(body.assets);
  const symbol = String(asset?.symbol ?? asset?.symbols?.[0] ?? '');
  const period = String(body.period || '30m');
  const end = Math.min(numberOf(body.end, world.clock.seconds), world.clock.seconds);
  const start = numberOf(body.start, end - 30 * DAY);
  const code = coinOf(symbol) ? windowCode(start, end, period) : 10001;
  if (code !== 0) return result(code, {Code: code});
  const kind = numberOf(body.kind, 219) || 219;
  const strategy: Strategy = {
    ...body,
    kind,
    symbols: [symbol],
    state: 1,
    exchange: 'binance',
    side: isSpot(kind) ? 0 : 2,
  };
  const run = runTest(world, strategy, start, end, numberOf(body.initCapital, 1000), numberOf(body.exFeeRate, 0.0004));
  const simulate = orderResult(run, period);
  world.analyses.set(simulate.hash, simulate);
  return ok({Code: 0, simulate});
}

function analysis({symbol, basic}: ReturnType<typeof orderResult>): string {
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
  ].join('\n');
}

export function addBacktests(routes: Routes): void {
  for (const [path, kind] of Object.entries(TREND_KINDS))
    routes.post(path, (body, call) => trendTest(kind, body, call));
  routes.post('v2/as/signal/backtesting', signalTest);

  routes.post('v2/openai/backtest', ({hash}, {world}) => {
    const tested = world.analyses.get(String(hash));
    return tested ? ok({data: analysis(tested)}) : result(10001);
  });

  // The quick test of a form: the gain of an average day in percent.
  routes.post('v1/simulate', (body, {world}) => {
    const symbols = listOf<string>(body.symbols);
    if (!coinOf(symbols[0] ?? '')) return result(1002);
    const now = world.clock.seconds;
    // The form's prices lie around today's: the test puts them as far from the price at its start.
    const scale = world.market.price(symbols[0], now - 30 * DAY) / world.market.price(symbols[0]);
    const prices = ['low', 'high', 'gainPrice2', 'lostPrice2'].map((key) => [key, numberOf(body[key]) * scale]);
    const strategy: Strategy = {...body, ...Object.fromEntries(prices), kind: numberOf(body.kind), symbols, state: 1};
    const {bot} = runTest(world, strategy, now - 30 * DAY, now, 0, 0.001);
    const earned = bot.invested > 0 ? ((bot.realised + bot.floating()) / bot.invested) * 100 : 0;
    return ok({profit: Number((earned / 30).toFixed(2))});
  });
}
