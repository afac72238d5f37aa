/** Every study by its name: where it is drawn, what it calculates, and how each of its series looks. */
import {CANDLESTICK_ADVANCED_INDICATORS as ADVANCED} from '../../core/tables/markets';
import {CANDLESTICK_BASIC_INDICATORS as BASIC} from '../../core/tables/markets';
import type {StudyLevel} from '../protocol/messages';
import * as below from './oscillators';
import * as over from './overlays';
import type {Candle, Series} from './series';

/**
 * A plot is tied to its series by key: the entry `k` in `plots` describes the series `k` that
 * `calculate` returns. The plot itself holds nothing but the looks.
 */
export interface Plot {
  /** Stands before its value in the legend; without one it isn't listed. */
  label?: string;
  shape: 'line' | 'bars' | 'dots' | 'marks';
  /** Drawn in the colour of rises or of falls. */
  side?: 'rise' | 'fall';
}

/**
 * Joins a calculation to its looks, so that a study is described in one place and looked up by
 * name in `STUDIES`.
 */
export interface Study {
  level: StudyLevel;
  title: string;
  /** `index` is a figure of a few digits; `any` may be of any size, by the coin. */
  unit: 'price' | 'volume' | 'index' | 'any';
  calculate(candles: Candle[]): Record<string, Series>;
  plots: Record<string, Plot>;
  /** The two series between which a cloud is filled. */
  cloud?: [string, string];
}

const line = (label = '', side?: Plot['side']): Plot => ({label, shape: 'line', side});

/**
 * The first call fixes the pane level and the usual unit, the second describes one study. `Key` is
 * inferred from `calculate` alone, as `NoInfer` keeps `plots` from widening it, so a series
 * without a plot doesn't compile. The names in `cloud` are plain strings and get no such check.
 * `more` is spread last and therefore wins: MACD ends up with the unit `price` instead of `index`.
 */
const studyOf =
  (level: StudyLevel, usualUnit: Study['unit']) =>
  <Key extends string>(
    title: string,
    calculate: (candles: Candle[]) => Record<Key, Series>,
    plots: Record<NoInfer<Key>, Plot>,
    more?: Pick<Partial<Study>, 'unit' | 'cloud'>,
  ): Study => ({level, unit: usualUnit, title, calculate, plots, ...more});

const foot = studyOf('volume', 'volume');
const basic = studyOf('basic', 'price');
const advanced = studyOf('advanced', 'index');

/**
 * Shared by BOLL, DC, PC and KC, so a new label here shows in these four. Their calculations have
 * to return `upper`, `basis` and `lower`.
 */
const BAND = {upper: line('UP'), basis: line('MID'), lower: line('LOW')};
const ONE_LINE = {line: line()};
const WITH_SIGNAL = {line: line(), signal: line('Signal')};
/**
 * `as const` keeps `bars` a literal type; widened to `string` it would no longer fit the shapes
 * that a plot allows.
 */
const WITH_BARS = {bars: {label: 'Hist', shape: 'bars'}, ...WITH_SIGNAL} as const;

/**
 * The keys come from the tables of indicator names, and a second entry under the same key would
 * replace the first. The figures in a title are mere text: the 12, 26 and 9 of MACD stand once
 * more in `macd`, so both places have to change together.
 */
export const STUDIES = new Map<string, Study>([
  [BASIC.VOLUME, foot('VOL', over.volume, {volume: {label: '', shape: 'bars'}})],
  [BASIC.MA, basic('MA', over.maCross, {fast: line('10'), slow: line('30'), cross: {shape: 'marks'}})],
  [BASIC.EMA, basic('EMA', over.tripleAverage, {fast: line('6'), medium: line('12'), slow: line('20')})],
  [BASIC.BOLL, basic('BOLL(20,2)', over.bollinger, BAND)],
  [BASIC.SAR, basic('SAR(0.02,0.02,0.2)', over.parabolicSar, {sar: {label: '', shape: 'dots'}})],
  [BASIC.SUPERTREND, basic('SuperTrend(10,3)', over.superTrend, {up: line('', 'rise'), down: line('', 'fall')})],
  [BASIC.DC, basic('DC(20)', over.donchian, BAND)],
  [BASIC.PC, basic('PC(20)', over.priceChannel, BAND)],
  [BASIC.KC, basic('KC(20,2,10)', over.keltner, BAND)],
  [
    BASIC.ICHIMOKU,
    basic(
      'Ichimoku(9,26,52)',
      over.ichimoku,
      {
        conversion: line('Tenkan'),
        base: line('Kijun'),
        lagging: line('Chikou'),
        spanA: line('A', 'rise'),
        spanB: line('B', 'fall'),
      },
      {cloud: ['spanA', 'spanB']},
    ),
  ],
  [ADVANCED.MACD, advanced('MACD(12,26,9)', below.macd, WITH_BARS, {unit: 'price'})],
  [ADVANCED.KDJ, advanced('KDJ(9,3,3)', below.stochastic, {k: line('K'), d: line('D'), j: line('J')})],
  [ADVANCED.RSI, advanced('CRSI(3,2,100)', below.connorsRsi, ONE_LINE)],
  [ADVANCED.STOCHASTICRSI, advanced('StochRSI(14,14,3,3)', below.stochasticRsi, {k: line('K'), d: line('D')})],
  [ADVANCED.CCI, advanced('CCI(20)', below.commodityChannel, ONE_LINE)],
  [ADVANCED.WR, advanced('WR(14)', below.williamsR, ONE_LINE)],
  [ADVANCED.ROC, advanced('ROC(12)', below.rateOfChange, ONE_LINE)],
  [ADVANCED.OBV, advanced('OBV', below.onBalanceVolume, ONE_LINE, {unit: 'volume'})],
  [
    ADVANCED.DMI,
    advanced('DMI(14)', below.directionalMovement, {plus: line('+DI'), minus: line('-DI'), adx: line('ADX')}),
  ],
  [ADVANCED.EOM, advanced('EOM(14)', below.easeOfMovement, ONE_LINE, {unit: 'any'})],
  [ADVANCED.PVT, advanced('PVT', below.priceVolumeTrend, ONE_LINE, {unit: 'volume'})],
  [ADVANCED.SMIIO, advanced('SMIIO(20,5,5)', below.smiErgodic, WITH_BARS)],
  [ADVANCED.KST, advanced('KST', below.knowSureThing, WITH_SIGNAL)],
  [ADVANCED.TSI, advanced('TSI(25,13,13)', below.trueStrength, WITH_SIGNAL)],
  [ADVANCED.ATR, advanced('ATR(14)', below.averageTrueRange, ONE_LINE, {unit: 'price'})],
  [ADVANCED.CMF, advanced('CMF(20)', below.chaikinMoneyFlow, ONE_LINE)],
]);
