/** The help pages of indicators, patterns and kinds of moving averages. */
import {NIM_GLOBAL_CFG} from '../core/config';
import {isValidURL} from '../core/helpers/utils';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {openGuidePage} from '../ui/openGuidePage';
import {factorNameKey, type Factor} from './factors';
import {signal_indicator_get_default_params_map} from '../model/signals/indicatorTables';

/**
 * Read once, when the module loads; a later change of the configuration doesn't reach the links.
 */
const BOOK = `${NIM_GLOBAL_CFG.DOC_GUIDE_URL}/korvane-en/`;
const GUIDES = 'strategies/cta-strategy/';

/**
 * The `undefined` makes callers deal with names that have no page.
 */
type Links = Readonly<Record<string, string | undefined>>;

/**
 * The parts are joined as they are, so a folder has to end with a slash, or be empty.
 */
const toLinks = (folder: string, pages: Record<string, string>): Record<string, string> =>
  Object.fromEntries(Object.entries(pages).map(([key, page]) => [key, BOOK + folder + page]));

/**
 * The keys have to be spelled as `factorNameKey` returns them, capitals included, because
 * `getFactorGuildUrl` looks them up in that form.
 */
const indicatorPages = toLinks(GUIDES, {
  DMA: 'dma-dual-moving-average',
  UltMACD: 'ultra-macd',
  UltMomentum: 'ultra-momentum',
  Profit: 'take-profit',
  StopLoss: 'stop-loss',
  TrailingLoss: 'trailing-stop',
  SuperTrend: 'supertrend',
  BollingerBands: 'bollinger',
  Donchian: 'donchian-channels-dc',
  Keltner: 'keltner',
  StopAndReverse: 'parabolic-sar',
  MACD: 'moving-average-convergence-divergence-macd',
  StopByTime: 'timed-stop',
  RSI: 'relative-strength-index-rsi',
  OBV: 'obv',
  ATRBreakout: 'atr-breakout',
  WaveTrend: 'wave-trend',
  BBTrend: 'bollinger-trend',
  Momentum: 'momentum',
  SingleMovingAverage: 'ma-breakout',
  FibRetracement: 'fib-retracement',
  PivotPoint: 'pivot-points',
  PriceSwing: 'price-swing',
  Candlestick: 'candle-breakout',
  ADX: 'adx',
  PVT: 'pvt',
  ChandelierExit: 'chandelier-stop',
  TrailFlip: 'trend-reversal',
  ADXDI: 'adx-di',
  SpikeReversal: 'spike-reversal',
  DI: 'di',
  DM: 'dm',
});

/** Patterns that aren't strong reversals. */
const PATTERN_GROUPS: Readonly<Record<string, string | undefined>> = {
  TwoCrows: 'weak-reversal',
  StickSandwich: 'weak-reversal',
  ThreeStarsInSouth: 'weak-reversal',
  MatchingLow: 'weak-reversal',
  AdvanceBlock: 'weak-reversal',
  ClosingMarubozu: 'indecision-patterns',
  Doji: 'indecision-patterns',
  DragonflyDoji: 'indecision-patterns',
  GravestoneDoji: 'indecision-patterns',
  ThreeLineStrike: 'indecision-patterns',
  DojiStar: 'indecision-patterns',
};

/**
 * Puts a hyphen between a small letter and a capital: `ThreeStarsInSouth` becomes
 * `three-stars-in-south`. Capitals in a row stay together.
 */
const words = (name: string) => name.replace(/([a-z])([A-Z])/g, '$1-$2').toLowerCase();

/**
 * Identifiers above 1000 are patterns. A pattern added to that table gets a link here without
 * further work.
 */
const patternNames = Object.entries(signal_indicator_get_default_params_map)
  .filter(([id]) => Number(id) > 1000)
  .map(([, name]) => name!);

/**
 * `TwoCrows` leads to `candlestick-patterns/weak-reversal/two-crows`. A pattern missing from
 * `PATTERN_GROUPS` is filed under `strong-reversal`, so one that belongs elsewhere must be listed
 * there. If a key occurs twice, the later group wins.
 */
export const signal_factor_guild_url: Links = {
  ...indicatorPages,
  ...toLinks('', {
    ElliottWave: 'strategies/elliott-wave-indicator-guide-and-parameters',
    StochRSI: 'strategies/stochastic-rsi-parameter-guide',
  }),
  ...toLinks(
    'candlestick-patterns/',
    Object.fromEntries(
      patternNames.map((name) => [name, `${PATTERN_GROUPS[name] ?? 'strong-reversal'}/${words(name)}`]),
    ),
  ),
};

export const signal_MA_kind: Links = toLinks(`${GUIDES}moving-average-ma/`, {
  SMA: 'simple-moving-average-sma',
  EMA: 'exponential-moving-average-ema',
  WMA: 'weighted-moving-average-wma',
  DEMA: 'double-exponential-moving-average-dema',
  // Some indicators name the kind TEMA by this value.
  TEME: 'triple-exponential-moving-average-tema',
  TRIMA: 'triangular-moving-average-trima',
  HMA: 'hull-moving-average-hma',
  RMA: 'smoothed-moving-average-rma',
  LSMA: 'least-squares-moving-average-lsma',
  KAMA: 'kaufman-adaptive-moving-average-kama',
  MAMA: 'mesa-adaptive-moving-average-mama',
  TEMA: 'triple-exponential-moving-average-tema',
  VWMA: 'volume-weighted-moving-average-vwma',
  T3: 't3-moving-average-t3',
});

/** Addresses of the service open inside the app, so only web pages are taken. */
const isWebAddress = (address: unknown): address is string =>
  typeof address === 'string' && /^https?:\/\/[^\s/]/i.test(address);

/**
 * Takes only the object's own keys. A plain lookup of a name such as `constructor` would find what
 * every object inherits, and return a function as if it were a page.
 */
const own = (links: object, key: string): unknown =>
  Object.hasOwn(links, key) ? (links as Record<string, unknown>)[key] : undefined;

/**
 * The service's address goes before the built-in one, unless it is missing or no web address. It
 * is read at each call, so addresses that arrive later count at once. Factors and kinds of
 * averages share that one table of the service, so a key there serves both.
 */
function helpPage(table: Links, key: string): string | undefined {
  const given = own(NIM_APPMODEL.CommonState.docUrlEn, key);
  return isWebAddress(given) ? given : (own(table, key) as string | undefined);
}

/**
 * The name may hold blanks: `Two Crows` finds the page of `TwoCrows`. The result is undefined for
 * a name that neither table knows.
 */
export const getFactorGuildUrl = (name: string): string | undefined =>
  helpPage(signal_factor_guild_url, factorNameKey(name));

/** The guide of a catalogue row: the page that it names itself, else the one of its name. */
export const guideOfFactor = ({des, image}: Pick<Factor, 'des' | 'image'>): string | undefined =>
  isWebAddress(image) ? image : getFactorGuildUrl(des);

/**
 * Unlike a factor's name, the kind is looked up exactly as given.
 */
export const get_MA_GuildUrl = (kind: string): string | undefined => helpPage(signal_MA_kind, kind);

/** Opens a help page, or the general one. */
const openGuide = (url: string | undefined): void =>
  openGuidePage('trade_strategy_help', url || NIM_COMMONMANAGER.guideDocs('tutorials'));

/** Opens the help page of a kind of moving average, or the one that its parameter names. */
export function gotoGuide(kind: string, named = ''): void {
  // An empty or invalid `named` falls back to the page of the kind, and if that is unknown too,
  // `openGuide` shows the tutorials.
  if (!named || !isValidURL(named)) return openGuide(get_MA_GuildUrl(kind));
  openGuide(isWebAddress(named) ? named : `https://${named}`);
}

/** Opens the help page of an indicator or pattern. */
export const gotoGuideFactor = (factor: Factor): void => openGuide(guideOfFactor(factor));
