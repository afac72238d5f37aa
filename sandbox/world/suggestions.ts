import {familyOf} from '../families/families';
import type {Facts, Question, Suggestions, Values} from '../families/family';
import {coinOf, symbolRecord} from './coins';
import type {Market} from './market';
import {round} from './numbers';
import {firstPositive, isSpot} from './strategy';

/** Where a form asks for no parameters, a page may still ask for the market's facts. */
const NO_PARAMETERS: Suggestions = {defaults: () => ({}), derived: () => ({}), ranges: () => ({})};
const USUAL_DECLINE = 0.4;
const CANDLES_A_DAY = 6;
const USUAL_DAYS = 7;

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
function editsOf(body: Values): Values {
  const filled = ([key, value]: [string, unknown]) => {
    if (NOT_PARAMETERS.has(key) || value === null || value === undefined || value === '') return false;
    if (Array.isArray(value)) return value.length > 0;
    return typeof value !== 'number' || value !== 0 || MAY_BE_ZERO.has(key);
  };
  return Object.fromEntries(Object.entries(body).filter(filled));
}

/** Six sections: the committed edits with what follows from them, defaults, ranges and facts. */
export function suggest(kind: number, body: Values, market: Facts) {
  const family = familyOf(kind).suggestions ?? NO_PARAMETERS;
  const facts = {...market, price: family.price?.(market) ?? market.price};
  const edits = editsOf(body);
  const question: Question = {...facts, kind, edits};
  const defaults = family.defaults(question);
  // A grid has one layout: an edit of either takes the default one away.
  const layout = 'equidifference' in edits || 'equiratio' in edits ? {equiratio: 0, equidifference: 0} : {};
  const values = {...defaults, ...layout, ...edits};
  const derived = family.derived(values, question);
  // A form compares it with the whole size of a bot.
  const freeFutures = round(facts.freeMargin * firstPositive(edits.leverage, defaults.leverage, 1));
  const ranges = family.ranges(question, freeFutures);
  return {
    swicthParam: {...edits, ...derived, ...family.chosen?.(question)},
    defaultParam: {...defaults, ...family.derived(defaults, {...question, edits: {}})},
    defaultConfig: {...ranges, ...defaults, klcount: CANDLES_A_DAY * (family.chartDays?.(kind) ?? USUAL_DAYS)},
    rangeParam: ranges,
    dynamicParam: {riskRate: round(family.decline?.({...values, ...derived}) ?? USUAL_DECLINE, 4)},
    systemParam: {
      lastPrice: facts.price,
      atr: facts.atr,
      asset: {freeSpot: facts.freeSpot, freeFutures},
      symInfo: symbolInfo(kind, facts),
      maxLeverage: Math.min(125, ...facts.symbols.map((symbol) => coinOf(symbol)?.leverage ?? 20)),
      sysProfit: round(facts.atr),
      sysMargin: round(facts.atr * 2),
    },
  };
}

function symbolInfo(kind: number, {symbols, exchange, prices, atr}: Facts) {
  return symbols.flatMap((symbol, place) => {
    const coin = coinOf(symbol);
    if (!coin) return [];
    const {accuracy, val, valSpot, min_qty, min_qty_future} = symbolRecord(exchange, coin);
    return [
      {
        symbol,
        price: prices[place],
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
  second?: number,
): Facts {
  const pair = symbols[0] ?? '';
  const prices = symbols.map((symbol) => market.price(symbol, second));
  return {
    exchange,
    symbols,
    prices,
    price: prices[0] ?? 0,
    atr: coinOf(pair) ? market.atr(pair) : 0,
    freeSpot: free.spot,
    freeMargin: free.futures,
  };
}
