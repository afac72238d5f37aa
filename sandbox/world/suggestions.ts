import {coinOf, symbolRecord} from './coins';
import type {Market} from './market';
import {at, CONVERGENCE, firstPositive, GRIDS, isSpot, MARTINGALES} from './strategy';

type Values = Record<string, unknown>;
type Range = {min: number; max: number};

/** What the market and the account say when a bot is being set up. */
export interface Facts {
  exchange: string;
  symbols: string[];
  price: number;
  atr: number;
  freeSpot: number;
  freeFutures: number;
}

const range = (min: number, max: number): Range => ({min, max});
const round = (value: number, digits = 2) => Number(value.toFixed(digits));
const numberIn = (values: Values, key: string) => firstPositive(values[key]);

/** Grids are wider for the careful: by risk preference, lowest first. */
const INTERVAL_BY_RISK: Record<number, number> = {4: 3, 3: 2.5, 0: 2, 1: 1.5, 2: 1};

/** Share of the price that `steps` grid steps cover: evenly, or each a little wider than the last. */
function reach(values: Values, steps: number): number {
  const interval = numberIn(values, 'interval') / 100;
  const ratio = numberIn(values, 'equiratio');
  if (ratio > 0) return interval * ratio * steps;
  return steps * interval + (steps * (steps - 1) * (numberIn(values, 'equidifference') / 100)) / 2 || interval * steps;
}

function seriesTotal(values: Values): number {
  const count = Math.max(1, numberIn(values, 'orderCount'));
  let amount = numberIn(values, 'usdt');
  let total = amount * (Number(values.first) === 1 ? 2 : 1);
  for (let place = 0; place < count - 1; place++) {
    amount *= at(values.multiply, place, 1);
    total += amount;
  }
  return Math.round(total);
}

const INDICATORS: Record<number, Values> = {
  4: {interval: '30m', atrMult: 3.14, atrPeriod: 24, fastest: 2, slowest: 30, slowPeriod: 250, fastPeriod: 120},
  1: {interval: '30m', atrMult: 3, atrPeriod: 24, dataSource: 'hl2', trendPeriod: 7, trendMult: 6},
  5: {
    interval: '30m',
    atrMult: 3,
    atrPeriod: 24,
    longBarLeft: 16,
    longBarRight: 16,
    shortBarLeft: 10,
    shortBarRight: 10,
    volumeThreshold: 0.2,
  },
  6: {interval: '2h', atrMult: 3, atrPeriod: 12, periodBB: 15, multBB: 2, periodKC: 17, multKC: 1.5},
};

/** The parameters that a kind starts with, before anyone has chosen anything. */
function defaultsOf(kind: number, {price, atr, symbols}: Facts, edits: Values): Values {
  const risk = Number(edits.partiality ?? 0);
  const interval = INTERVAL_BY_RISK[risk] ?? 2;
  const common = {partiality: 0, smart: 0, state: 1, leverage: isSpot(kind) ? 0 : 5, firstLoss: 0};
  if (kind === 4 || kind === 5) {
    return {
      ...common,
      margin: [50],
      USDTLimit: 830,
      threshold: round(Math.min(5, Math.max(0.5, atr))),
      low: round(price * 0.6, 8),
      orderCount: 20,
    };
  }
  if (GRIDS.has(kind)) {
    return {
      ...common,
      usdt: 20,
      orderCount: 20,
      interval,
      profit: [interval],
      equiratio: 1,
      equidifference: 0,
      firstUSDT: kind === 106 ? 5 * 65536 + 5 : 5,
      profitCall: 0.2,
      marginCall: 0.1,
      side: kind === 106 ? 2 : 0,
    };
  }
  if (MARTINGALES.has(kind) || kind === CONVERGENCE) {
    const growth = kind === 1 ? 1.6 : kind === 101 ? 1.8 : 2;
    const count = numberIn(edits, 'orderCount') || 7;
    const list = (value: number, length: number) => Array.from({length: Math.max(1, length)}, () => value);
    return {
      ...common,
      usdt: kind === CONVERGENCE ? 100 : 16,
      orderCount: count,
      multiply: list(growth, count - 1),
      margin: list(8, count - 1),
      profit: list(3, count),
      profitCall: 0.2,
      marginCall: 0.1,
      first: 0,
      filter: 0,
      free: 0,
      direction: 0,
      side: kind === 1 ? 0 : 2,
      low: 0,
      high: 0,
      qtys: symbols.map(() => 0),
    };
  }
  return {
    ...common,
    usdt: 100,
    orderCount: isSpot(kind) ? 3 : 5,
    profit: [0],
    margin: [0],
    profitCall: 0,
    direction: 0,
    side: 0,
    trend: {lossType: 2, ...(INDICATORS[kind % 50 || kind % 100] ?? INDICATORS[1])},
  };
}

const within = (value: number, {min, max}: Range) => Math.min(max, Math.max(min, value));

/**
 * The lines of a classic grid lie evenly between its floor and its ceiling: the interval follows from the count,
 * and where an edit leaves the count out, the count from the interval.
 */
function linesOf(edits: Values, defaults: Values, price: number): Values {
  let interval = within(firstPositive(edits.profit, defaults.interval), range(0.2, 5));
  let orderCount = numberIn(edits, 'orderCount') || numberIn(defaults, 'orderCount');
  const growth = Math.log(1 + interval / 100);
  const low = numberIn(edits, 'low') || price * Math.exp(-growth * orderCount * 0.75);
  const high = numberIn(edits, 'high') || price * Math.exp(growth * orderCount * 0.25);
  const height = Math.log(high / low);
  // A record whose count and interval agree, such as a running bot's, comes back as it is.
  if (height > 0 && Math.round(height / growth) !== orderCount) {
    if (numberIn(edits, 'orderCount')) interval = within(round(Math.expm1(height / orderCount) * 100), range(0.2, 5));
    else orderCount = within(Math.round(height / growth), range(1, 100));
  }
  return {orderCount, interval, profit: [interval], low: round(low, 8), high: round(high, 8)};
}

/** Fields that follow from others; a stale copy in a request must not win over them. */
function derived(kind: number, values: Values, {price, exchange, symbols}: Facts): Values {
  const coin = coinOf(symbols[0] ?? '');
  const step = coin ? symbolRecord(exchange, coin)[isSpot(kind) ? 'valSpot' : 'val'] : 1;
  if (kind === 4 || kind === 5) {
    return {usdt: round((numberIn(values, 'USDTLimit') * firstPositive(values.margin)) / 100)};
  }
  const usdt = numberIn(values, 'usdt');
  const qty = price > 0 ? round(Math.max(step, Math.ceil(usdt / price / step) * step), 8) : 0;
  if (GRIDS.has(kind)) {
    const count = numberIn(values, 'orderCount');
    const atStart = Math.min(
      count,
      kind === 106 ? numberIn(values, 'firstUSDT') & 65535 : numberIn(values, 'firstUSDT'),
    );
    const low = Math.max(0, price * (1 - reach(values, count - atStart)));
    const high = price * (1 + reach(values, atStart));
    return {
      qty,
      USDTLimit: Math.round(usdt * count),
      interval: values.interval,
      profit: [values.interval],
      low: round(low, 8),
      high: round(high, 8),
    };
  }
  if (MARTINGALES.has(kind) || kind === CONVERGENCE) return {qty, USDTLimit: seriesTotal(values)};
  return {qty, USDTLimit: Math.round(usdt * numberIn(values, 'orderCount'))};
}

function rangesOf(kind: number, {price, freeSpot, freeFutures}: Facts): Record<string, Range> {
  const free = Math.round(isSpot(kind) ? freeSpot : freeFutures * 5);
  return {
    usdtRange: range(16, 25000),
    totalUsdtRange: range(16, Math.max(100000, free)),
    totalContRange: range(16, Math.max(100000, free)),
    USDTLimitRange: range(16, 100000),
    usdtLimit: range(16, 100000),
    thresholdRange: range(0.2, 10),
    countRange: range(round(16 / (price || 1), 8), round(25000 / (price || 1), 8)),
    gridsRange: range(1, 100),
    intervalRange: range(0.2, 5),
    equidifference: range(0, 0.5),
    equiratio: range(1, 2),
    firstGrids: range(1, 20),
    profitCallMin: range(0, 20),
    marginCall: range(0, 20),
    marginCallLimit: range(0, 20),
    highRange: range(round(price * 1.001, 8), round(price * 5, 8)),
    lowRange: range(round(price * 0.05, 8), round(price * 0.999, 8)),
    orderCountLimit: range(1, 99),
    multiplyLimit: range(1, 4),
    marginLimit: range(0.1, 50),
    profitLimit: range(0.2, 500),
  };
}

const NOT_PARAMETERS = new Set(['kind', 'symbols', 'exchange', '_className', 'ids', 'assets', 'op']);
/** Kept also when they are 0: there, 0 is a choice. */
const MAY_BE_ZERO = new Set([
  'partiality',
  'smart',
  'profitCall',
  'marginCall',
  'firstLoss',
  'equiratio',
  'equidifference',
  'side',
  'direction',
  'first',
  'filter',
  'free',
  'firstUSDT',
]);

/** The edits of a request: what a person committed, without fields that were never filled. */
export function editsOf(body: Values): Values {
  const filled = ([key, value]: [string, unknown]) => {
    if (NOT_PARAMETERS.has(key) || value === null || value === undefined || value === '') return false;
    if (Array.isArray(value)) return value.length > 0;
    return typeof value !== 'number' || value !== 0 || MAY_BE_ZERO.has(key);
  };
  return Object.fromEntries(Object.entries(body).filter(filled));
}

/** Six sections: the committed edits with what follows from them, defaults, ranges and facts. */
export function suggest(kind: number, body: Values, facts: Facts) {
  const edits = editsOf(body);
  const defaults = defaultsOf(kind, facts, edits);
  const layout = 'equidifference' in edits || 'equiratio' in edits ? {equiratio: 0, equidifference: 0} : {};
  const values: Values = {...defaults, ...layout, ...edits};
  const lines = kind === 2 ? linesOf(edits, defaults, facts.price) : {};
  Object.assign(values, lines);
  const results = {...edits, ...derived(kind, values, facts), ...lines};
  const ranges = rangesOf(kind, facts);
  const decline = GRIDS.has(kind) && kind !== 4 && kind !== 5 ? reach(values, numberIn(values, 'orderCount')) : 0.4;
  return {
    swicthParam: results,
    defaultParam: {
      ...defaults,
      ...derived(kind, defaults, facts),
      ...('threshold' in edits ? {threshold: edits.threshold} : {}),
    },
    defaultConfig: {...ranges, ...defaults, klcount: 42},
    rangeParam: ranges,
    dynamicParam: {riskRate: round(decline, 4)},
    systemParam: {
      lastPrice: facts.price,
      atr: facts.atr,
      asset: {freeSpot: facts.freeSpot, freeFutures: facts.freeFutures},
      symInfo: symbolInfo(kind, facts),
      maxLeverage: coinOf(facts.symbols[0] ?? '')?.leverage ?? 20,
      sysProfit: round(facts.atr),
      sysMargin: round(facts.atr * 2),
    },
  };
}

function symbolInfo(kind: number, {symbols, exchange, price, atr}: Facts) {
  return symbols.flatMap((symbol) => {
    const coin = coinOf(symbol);
    if (!coin) return [];
    const {accuracy, val, valSpot, min_qty, min_qty_future} = symbolRecord(exchange, coin);
    return [
      {
        symbol,
        price,
        atr,
        accuracy,
        val: isSpot(kind) ? valSpot : val,
        minqty: isSpot(kind) ? min_qty : min_qty_future,
      },
    ];
  });
}

export function factsOf(
  market: Market,
  exchange: string,
  symbols: string[],
  free: {spot: number; futures: number},
): Facts {
  const pair = symbols[0] ?? '';
  return {
    exchange,
    symbols,
    price: market.price(pair),
    atr: coinOf(pair) ? market.atr(pair) : 0,
    freeSpot: free.spot,
    freeFutures: free.futures,
  };
}
