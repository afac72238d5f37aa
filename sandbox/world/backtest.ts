/** The results of back-tests, as the service answers them. */
import {sum} from './numbers';
import {hashText} from './random';
import type {Fill, Position, Side} from './averageTrader';

const DAY = 86400;

export interface TestRun {
  positions: Position[];
  /** The money that percentages are counted on. */
  capital: number;
  /**
   * A fraction, not a percentage, charged on the entry and again on the exit.
   */
  feeRate: number;
  /** Seconds. */
  start: number;
  end: number;
}

/** Something bought and sold again, with the totals up to it. */
interface Trade {
  side: Side;
  /**
   * When the position was left; 0 while it is open, which tradeResult uses to tell the two apart.
   */
  time: number;
  /**
   * After the fees of both ways, unlike the floating results below.
   */
  gains: number;
  fee: number;
  /** The best and the worst floating result. */
  best: number;
  /**
   * Zero or negative.
   */
  worst: number;
  total: number;
  /**
   * How far the total lies below its highest value so far, as a positive amount.
   */
  drawdown: number;
}

/**
 * A percentage. A whole of 0, such as no trades, gives 0 instead of a division by zero.
 */
const share = (part: number, whole: number) => (whole > 0 ? (part / whole) * 100 : 0);
const rounded = (value: number) => Number(value.toFixed(4));
const text = (value: number) => String(rounded(value));

/** What the entries earned until the position's exit. Nothing before it. */
function tradeOf(
  {side, exit, high, low}: Position,
  entries: Fill[],
  feeRate: number,
): Omit<Trade, 'total' | 'drawdown'> {
  // The side turns the sign for a short position: 2 sold at 100 and bought back at 90 give (90 -
  // 100) * 2 * -1 = 20. For the same reason the best price of a short is its low.
  const worth = (price: number) => sum(entries.map((entry) => (price - entry.price) * entry.quantity)) * side;
  const paid = sum(entries.map(({price, quantity}) => price * quantity));
  const volume = sum(entries.map(({quantity}) => quantity));
  // 2 bought at 100 and sold at 110 with a rate of 0.001 cost (200 + 220) * 0.001 = 0.42. An open
  // position has paid only for its entries.
  const fee = (paid + (exit ? exit.price * volume : 0)) * feeRate;
  return {
    side,
    time: exit?.time ?? 0,
    gains: exit ? worth(exit.price) - fee : 0,
    fee,
    best: Math.max(0, worth(side === 1 ? high : low)),
    worst: Math.min(0, worth(side === 1 ? low : high)),
  };
}

/**
 * Depends on the order of the trades. Gains of 5, -3 and 4 give totals of 5, 2 and 6, and
 * drawdowns of 0, 3 and 0. The peak starts at 0, so a loss in the very first trade is a fall too.
 */
function withTotals(trades: Omit<Trade, 'total' | 'drawdown'>[]): Trade[] {
  let total = 0;
  let peak = 0;
  return trades.map((trade) => {
    total += trade.gains;
    peak = Math.max(peak, total);
    return {...trade, total, drawdown: peak - total};
  });
}

type Measure = (trades: Trade[], capital: number) => number;

const gainsOf = (trades: Trade[]) => trades.map(({gains}) => gains);
const wins = (trades: Trade[]) => gainsOf(trades).filter((gains) => gains > 0);
/**
 * A result of exactly 0 counts as a loss, so wins and losses together make up all trades.
 */
const losses = (trades: Trade[]) => gainsOf(trades).filter((gains) => gains <= 0);
const average = (numbers: number[]) => (numbers.length > 0 ? sum(numbers) / numbers.length : 0);
/**
 * Starts from 0, so an empty list or one of negative numbers gives 0.
 */
const most = (numbers: number[]) => numbers.reduce((largest, value) => Math.max(largest, value), 0);
const net: Measure = (trades) => sum(gainsOf(trades));
/**
 * Turns a measure of money into one in percent of the capital: 50 on 1000 becomes 5.
 */
const percent =
  (measure: Measure): Measure =>
  (trades, capital) =>
    share(measure(trades, capital), capital);
/**
 * Wins of 30 and losses of -10 give 3. When the losses add up to 0 the divisor is 1, and the
 * factor equals the gross profit.
 */
const profitFactor: Measure = (trades) => sum(wins(trades)) / Math.abs(sum(losses(trades)) || 1);
/**
 * The falls were set by withTotals over the full list, so those of one side are still measured on
 * the joint total.
 */
const drawdown: Measure = (trades) => most(trades.map((trade) => trade.drawdown));
/**
 * Turned around twice to find the lowest result: 5, -3 and -8 give -8. Without a loss it is zero.
 */
const largestLoss: Measure = (trades) => -most(gainsOf(trades).map((gains) => -gains));

/**
 * The keys are the names in the answer, and the results look measures up by them, so renaming one
 * changes both. Losses keep their minus here.
 */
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
  maxGains: (trades) => most(gainsOf(trades)),
  maxGainsPercent: percent((trades) => most(gainsOf(trades))),
  maxLoss: largestLoss,
  maxLossPercent: percent(largestLoss),
  exFee: (trades) => sum(trades.map(({fee}) => fee)),
  maxDrawdown: drawdown,
  maxDrawdownPercent: percent(drawdown),
};

/**
 * Applies each measure to all trades, to the long ones and to the short ones, and writes the
 * figures as strings.
 */
function statistics(trades: Trade[], capital: number) {
  const [long, short] = [1, -1].map((side) => trades.filter((trade) => trade.side === side));
  return Object.fromEntries(
    Object.entries(MEASURES).map(([name, measure]) => [
      name,
      {total: text(measure(trades, capital)), long: text(measure(long, capital)), short: text(measure(short, capital))},
    ]),
  );
}

/** The result of a trend strategy: a row for each order, which holds its entry and its exit. */
export function tradeResult({positions, capital, feeRate}: TestRun) {
  // Each entry is a trade of its own here: a position with two entries and one exit gives two rows
  // with the same exit.
  const lots = positions.flatMap((position) => position.entries.map((entry) => ({position, entry})));
  const trades = withTotals(lots.map(({position, entry}) => tradeOf(position, [entry], feeRate)));
  // Open lots are left out of the figures but keep their rows. They must stay in trades, because
  // the rows below find their trade by its place among the lots.
  const closed = trades.filter(({time}) => time > 0);
  const all = (name: string) => rounded(MEASURES[name](closed, capital));
  const orders = lots.map(({position: {side, exit}, entry}, place) => {
    const {gains, fee, total, best, worst, drawdown: fell} = trades[place];
    return {
      ID: place + 1,
      side: side === 1 ? 0 : 1,
      qty: rounded(entry.quantity),
      exFee: rounded(fee),
      entry: {time: entry.time, price: entry.price, orderKind: side === 1 ? 201 : 202, signal: 8},
      exit: {time: exit?.time ?? 0, price: exit?.price ?? 0, orderKind: side === 1 ? 207 : 208, signal: 8},
      gains: rounded(gains),
      gainsPercent: rounded(share(gains, capital)),
      cumProfit: rounded(total),
      cumProfitPercent: rounded(share(total, capital)),
      runup: rounded(best),
      runupPercent: rounded(share(best, capital)),
      drawdown: rounded(fell),
      drawdownPercent: rounded(share(-worst, capital)),
    };
  });
  const basic = {
    ...Object.fromEntries(['netProfit', 'closeCount', 'winPercent', 'profitFactor'].map((name) => [name, all(name)])),
    // Among these figures it means the deepest fall from the highest total, not the largest loss of one order.
    maxLoss: -all('maxDrawdown'),
    maxLossPercent: -all('maxDrawdownPercent'),
    yield: all('netProfitPercent'),
    maxDrawdown: all('maxDrawdown'),
    maxDrawdownPercent: all('maxDrawdownPercent'),
    avgTradeGains: rounded(average(gainsOf(closed))),
    avgGainsOrLossPercent: rounded(share(average(gainsOf(closed)), capital)),
  };
  return {basic, perf: statistics(closed, capital), orders};
}

/**
 * Gains of 4, -1, 0, -2 and 3 give 3, since a result of 0 carries the run on.
 */
function longestLosingRun(trades: Trade[]): number {
  let longest = 0;
  let run = 0;
  for (const {gains} of trades) {
    run = gains <= 0 ? run + 1 : 0;
    longest = Math.max(longest, run);
  }
  return longest;
}

/** The two ratios of a year's return, to its ups and downs and to its largest fall. */
function ratios(trades: Trade[], {capital, start, end}: TestRun) {
  // Counted over the tested window, not from the first trade to the last: 73 days are 0.2 years.
  const years = (end - start) / (365 * DAY);
  // Measured on the starting capital throughout, so gains aren't compounded.
  const returns = gainsOf(trades).map((gains) => gains / capital);
  const mean = average(returns);
  // It is 0 for a single trade or for equal returns, and the first ratio is then 0. With a mean of
  // 0.01, a spread of 0.02 and 50 trades in half a year it is 0.5 * 10 = 5.
  const spread = Math.sqrt(average(returns.map((value) => (value - mean) ** 2)));
  // A net profit of 100 in half a year is 200 a year; with a largest fall of 50 the second ratio
  // is 4.
  const fell = drawdown(trades, capital);
  return {
    sharpe: text(spread > 0 ? (mean / spread) * Math.sqrt(trades.length / years) : 0),
    calmar: text(fell > 0 ? net(trades, capital) / years / fell : 0),
  };
}

/**
 * In each pair the long side comes first and the short side second, the order that place follows
 * below.
 */
const OPENS = {first: [201, 202], more: [203, 204]} as const;
/**
 * The keys are the reasons of an exit, so a new reason needs a pair here.
 */
const CLOSES = {turn: [207, 208], takeProfit: [209, 210], stopLoss: [211, 212]} as const;

export interface SignalTest {
  symbol: string;
  exchange: string;
  period: string;
  /** The signal ids of the entry, of taking a profit and of cutting a loss. */
  signals: {entry: number; takeProfit: number; stopLoss: number};
}

/** The result of a signal: a row for each order, in the short form of the wire. */
export function orderResult(run: TestRun, {signals, ...tested}: SignalTest) {
  const {positions, capital, feeRate, start, end} = run;
  // Unlike in tradeResult, a position is one trade with all its entries, and open ones don't
  // count. The filter keeps the order, on which the pairing with trades below relies.
  const ended = positions.filter(({exit}) => exit);
  const trades = withTotals(ended.map((position) => tradeOf(position, position.entries, feeRate)));
  const perf = statistics(trades, capital);
  // The app writes these two with a minus of its own.
  for (const name of ['avgLoss', 'avgLossPercent'])
    perf[name] = Object.fromEntries(
      Object.entries(perf[name]).map(([side, value]) => [side, text(Math.abs(Number(value)))]),
    ) as (typeof perf)[string];

  // Kept from row to row: an entry has no trade, so it repeats the total of the last closing.
  let total = 0;
  const row = (kind: number, signal: number, {time, price, quantity}: Fill, position?: Position, trade?: Trade) => {
    total = trade?.total ?? total;
    return {
      t: time,
      S: signal,
      o: kind,
      p: String(price),
      q: quantity.toFixed(8),
      u: text(quantity * price),
      Q: quantity.toFixed(8),
      U: text(quantity * price),
      e: text(quantity * price * feeRate),
      h: String(position?.high ?? price),
      l: String(position?.low ?? price),
      g: text(trade?.gains ?? 0),
      G: text(share(trade?.gains ?? 0, capital)),
      c: text(total),
      C: text(share(total, capital)),
      r: text(trade?.best ?? 0),
      R: text(share(trade?.best ?? 0, capital)),
      d: text(trade?.drawdown ?? 0),
      L: text(trade?.worst ?? 0),
      D: text(share(trade?.worst ?? 0, capital)),
    };
  };
  // Moves on only at an exit, because trades holds closed positions alone. Using the position's
  // own place would go wrong after an open one.
  let closings = 0;
  const orders = positions.flatMap((position) => {
    const {side, entries, exit} = position;
    const place = side === 1 ? 0 : 1;
    // The first entry has count 0 and takes the kind for opening; later ones take the kind for
    // adding.
    const rows = entries.map((entry, count) => row(OPENS[count ? 'more' : 'first'][place], signals.entry, entry));
    if (!exit) return rows;
    // A turn is the entry signal pointing the other way, so it carries that id. The other reasons
    // double as keys of signals and must keep the same names.
    const signal = exit.reason === 'turn' ? signals.entry : signals[exit.reason];
    // Everything is sold in one order: entries of 1 and 2 close with 3.
    const sold = {...exit, quantity: sum(entries.map(({quantity}) => quantity))};
    return [...rows, row(CLOSES[exit.reason][place], signal, sold, position, trades[closings++])];
  });

  const all = (name: string) => text(MEASURES[name](trades, capital));
  // The first order of the run stands for the order size. Without positions both figures are 0.
  const first = positions[0]?.entries[0];
  return {
    ...tested,
    startTime: start,
    endTime: end,
    qty: text(first?.quantity ?? 0),
    usdt: text((first?.quantity ?? 0) * (first?.price ?? 0)),
    basic: {
      netProfit: all('netProfit'),
      yield: all('netProfitPercent'),
      closeCount: trades.length,
      winPercent: all('winPercent'),
      profitFactor: all('profitFactor'),
      maxDrawdown: all('maxDrawdown'),
      maxDrawdownCount: longestLosingRun(trades),
      maxDrawdownPercent: all('maxDrawdownPercent'),
      avgTradeGains: text(average(gainsOf(trades))),
      avgGainsOrLossPercent: text(share(average(gainsOf(trades)), capital)),
      exFee: all('exFee'),
      ...ratios(trades, run),
    },
    perf,
    orders,
    hash: hashText(JSON.stringify([tested, start, end, perf])).toString(16),
  };
}
