import {Bot, type Surroundings} from './bots';
import {sum} from './numbers';
import {hashText} from './random';
import type {Order} from './orders';
import type {Strategy} from './strategy';

const text = (value: number) => String(Number(value.toFixed(4)));
const share = (part: number, whole: number) => (whole > 0 ? (part / whole) * 100 : 0);

/** One closed trade with the running totals that the result pages draw. */
interface Trade {
  opened: Order;
  closed: Order;
  gains: number;
  total: number;
  drawdown: number;
}

export interface TestRun {
  bot: Bot;
  trades: Trade[];
  capital: number;
  start: number;
  end: number;
}

/** Lets a bot trade through the past of the same market that it would trade in. */
export function runTest(
  {market}: Surroundings,
  strategy: Strategy,
  start: number,
  end: number,
  capital: number,
  feeRate: number,
): TestRun {
  let id = 0;
  const bot = new Bot(
    {market, nextId: () => ++id},
    String(strategy.exchange || 'binance'),
    {...strategy},
    start,
    feeRate,
  );
  bot.advance(end);
  const trades: Trade[] = [];
  let opened = bot.orders[0];
  let total = 0;
  let peak = 0;
  for (const order of bot.orders) {
    if (order.direction < 2) {
      opened = order;
      continue;
    }
    const gains = order.gains - order.exchange_fee * 2;
    total += gains;
    peak = Math.max(peak, total);
    trades.push({opened, closed: order, gains, total, drawdown: peak - total});
  }
  return {bot, trades, capital, start, end};
}

type Measure = (trades: Trade[], capital: number) => number;

const gainsOf = (trades: Trade[]) => trades.map(({gains}) => gains);
const wins = (trades: Trade[]) => gainsOf(trades).filter((gains) => gains > 0);
const losses = (trades: Trade[]) => gainsOf(trades).filter((gains) => gains <= 0);
const average = (numbers: number[]) => (numbers.length > 0 ? sum(numbers) / numbers.length : 0);
const net: Measure = (trades) => sum(gainsOf(trades));
const percent =
  (measure: Measure): Measure =>
  (trades, capital) =>
    share(measure(trades, capital), capital);
const profitFactor: Measure = (trades) => sum(wins(trades)) / Math.abs(sum(losses(trades)) || 1);
const drawdown: Measure = (trades) => Math.max(0, ...trades.map((trade) => trade.drawdown));
const fees: Measure = (trades) => sum(trades.map(({closed}) => closed.exchange_fee * 2));

const MEASURES: Record<string, Measure> = {
  netProfit: net,
  netProfitPercent: percent(net),
  grossProfit: (trades) => sum(wins(trades)),
  grossProfitPercent: percent((trades) => sum(wins(trades))),
  grossLoss: (trades) => sum(losses(trades)),
  grossLossPercent: percent((trades) => sum(losses(trades))),
  winPercent: (trades) => share(wins(trades).length, trades.length),
  profitFactor,
  closeCount: (trades) => trades.length,
  gainsCount: (trades) => wins(trades).length,
  lossCount: (trades) => losses(trades).length,
  avgGains: (trades) => average(wins(trades)),
  avgGainsPercent: percent((trades) => average(wins(trades))),
  avgLoss: (trades) => average(losses(trades)),
  avgLossPercent: percent((trades) => average(losses(trades))),
  maxGains: (trades) => Math.max(0, ...gainsOf(trades)),
  maxGainsPercent: percent((trades) => Math.max(0, ...gainsOf(trades))),
  maxLoss: (trades) => Math.min(0, ...gainsOf(trades)),
  maxLossPercent: percent((trades) => Math.min(0, ...gainsOf(trades))),
  exFee: fees,
  maxDrawdown: drawdown,
  maxDrawdownPercent: percent(drawdown),
};

function longestLosingRun(trades: Trade[]): number {
  let longest = 0;
  let run = 0;
  for (const {gains} of trades) {
    run = gains <= 0 ? run + 1 : 0;
    longest = Math.max(longest, run);
  }
  return longest;
}

function summary({trades, capital}: TestRun) {
  const all = (name: string) => text(MEASURES[name](trades, capital));
  return {
    netProfit: all('netProfit'),
    yield: all('netProfitPercent'),
    closeCount: trades.length,
    winPercent: all('winPercent'),
    profitFactor: all('profitFactor'),
    maxDrawdown: all('maxDrawdown'),
    maxDrawdownCount: longestLosingRun(trades),
    maxDrawdownPercent: all('maxDrawdownPercent'),
    maxLoss: all('maxLoss'),
    maxLossPercent: all('maxLossPercent'),
    avgTradeGains: text(average(gainsOf(trades))),
    avgGainsOrLossPercent: text(share(average(gainsOf(trades)), capital)),
    exFee: all('exFee'),
  };
}

function statistics({trades, capital}: TestRun) {
  const long = trades.filter(({closed}) => closed.direction === 2);
  const short = trades.filter(({closed}) => closed.direction === 3);
  return Object.fromEntries(
    Object.entries(MEASURES).map(([name, measure]) => [
      name,
      {total: text(measure(trades, capital)), long: text(measure(long, capital)), short: text(measure(short, capital))},
    ]),
  );
}

/** Best and worst floating result while a trade was open. */
function swing({opened, closed}: Trade) {
  const up = (closed.high - opened.price) * closed.quantity;
  const down = (closed.low - opened.price) * closed.quantity;
  const short = closed.direction === 3;
  return {best: Math.max(0, short ? -down : up), worst: Math.min(0, short ? -up : down)};
}

/** The result of a trend strategy: one row a trade, with its entry and its exit. */
export function tradeResult(run: TestRun) {
  const {capital} = run;
  const orders = run.trades.map((trade, place) => {
    const {opened, closed, gains, total} = trade;
    const {best, worst} = swing(trade);
    return {
      ID: place + 1,
      side: closed.direction === 3 ? 1 : 0,
      qty: text(closed.quantity),
      exFee: text(closed.exchange_fee * 2),
      entry: {time: opened.time, price: String(opened.price), orderKind: opened.kind, signal: 8},
      exit: {time: closed.time, price: String(closed.price), orderKind: closed.kind, signal: 8},
      gains: text(gains),
      gainsPercent: text(share(gains, capital)),
      cumProfit: text(total),
      cumProfitPercent: text(share(total, capital)),
      runup: text(best),
      runupPercent: text(share(best, capital)),
      drawdown: text(trade.drawdown),
      drawdownPercent: text(share(-worst, capital)),
    };
  });
  return {basic: summary(run), perf: statistics(run), orders};
}

/** The result of a signal: one row an order, in the short form of the wire. */
export function orderResult(run: TestRun, period: string) {
  const {bot, capital, trades} = run;
  const byOrder = new Map(trades.map((trade) => [trade.closed, trade]));
  let total = 0;
  const orders = bot.orders.map((order) => {
    const trade = byOrder.get(order);
    const {best, worst} = trade ? swing(trade) : {best: 0, worst: 0};
    total = trade?.total ?? total;
    return {
      t: order.time,
      S: order.signal_id ?? 8,
      o: order.kind,
      p: String(order.price),
      q: text(order.quantity),
      u: text(order.quantity * order.price),
      Q: text(order.quantity),
      U: text(order.quantity * order.price),
      e: text(order.exchange_fee),
      h: String(order.high),
      l: String(order.low),
      g: text(trade?.gains ?? 0),
      G: text(share(trade?.gains ?? 0, capital)),
      c: text(total),
      C: text(share(total, capital)),
      r: text(best),
      R: text(share(best, capital)),
      d: text(trade?.drawdown ?? 0),
      L: text(worst),
      D: text(share(worst, capital)),
    };
  });
  const first = bot.orders[0];
  return {
    exchange: bot.exchange,
    symbol: bot.symbol,
    period,
    startTime: run.start,
    endTime: run.end,
    qty: text(first?.quantity ?? 0),
    usdt: text((first?.quantity ?? 0) * (first?.price ?? 0)),
    basic: summary(run),
    perf: statistics(run),
    orders,
    hash: hashText(JSON.stringify([bot.strategy, run.start, run.end])).toString(16),
  };
}
