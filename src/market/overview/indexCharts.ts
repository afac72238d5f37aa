/*
 * Turns histories and heat map tiles into option objects for the chart page. Histories are held
 * newest first, which changeRate and the gauge rely on, while the curves need the oldest first;
 * drawn makes that turn, scales the values and fills in for an empty history. The small builders
 * in the middle supply axes, lines and tooltips that the exported functions put together. Texts
 * and units are looked up at each call, so options must be built again after a change of language
 * or settings.
 */
import {UtilTime} from '../../core/helpers/UtilTime';
import {SetManager} from '../../core/SetManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {entriesOf, shapedLike} from '../../model/fitting';
import {pageFunction, type ChartOption} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';
import type {HeatTile} from './heatTiles';

/** One sample of a history, which is held newest first. */
export interface Point {
  /** Seconds. */
  t: number;
  /**
   * Held unscaled; drawn divides it by the unit of the axis.
   */
  v: number;
}

/**
 * The sort is what guarantees newest first, whatever order the service uses. It works on the array
 * made by map, so the list passed in keeps its order.
 */
export const pointsOf = (list: unknown): Point[] =>
  entriesOf(list)
    .map((entry) => shapedLike({t: 0, v: 0}, entry))
    .sort((one, other) => other.t - one.t);

/** By how many percent the newest value has changed, measured by itself; 0 when that can't be told. */
export function changeRate([newest, before]: Point[]): number {
  // From 100 to 120 this gives (1 - 100 / 120) * 100, about 16.67, and not the 20 that measuring
  // by the older value would give.
  const rate = (1 - (before?.v ?? 0) / (newest?.v ?? 0)) * 100;
  // A newest value of 0 leads to a division by 0, and the infinite or NaN result becomes 0.
  return Number.isFinite(rate) ? rate : 0;
}

// The mood of the market

const BANDS: [end: number, name: TextKey, color: string][] = [
  [25, 'market_fluctuate_extreme_fear', '#FF6E76'],
  [50, 'market_fluctuate_fear', '#FDDD60'],
  [75, 'market_fluctuate_greed', '#58D9F9'],
  [100, 'market_fluctuate_extreme_greed', '#7CFFB2'],
];

/** The name of an index value. */
export const fearGreedName = (value: number): string =>
  LANAGER_STR((value > 0 && BANDS.find(([end]) => value <= end)?.[1]) || 'market_fluctuate_smooth');

/** The names along the gauge, for the chart page. */
export const bandNames = () => ({
  extremeGreed: LANAGER_STR('market_fluctuate_extreme_greed'),
  greed: LANAGER_STR('market_fluctuate_greed'),
  panic: LANAGER_STR('market_fluctuate_fear'),
  extremePanic: LANAGER_STR('market_fluctuate_extreme_fear'),
});

export function fearGreedOptionNim([newest]: Point[], colours: Colours): ChartOption {
  // Without a point the gauge stands at 0, which fearGreedName puts in no band and calls by the
  // smooth text. The ends of the bands belong to them: 25 is still extreme fear, 26 is fear. The
  // arc takes the same ends as fractions, 0.25 to 1. Eight splits put a label position at every
  // 12.5, so 12.5, 37.5, 62.5 and 87.5 lie in the middle of the four bands.
  const value = newest?.v ?? 0;
  return {
    series: [
      {
        type: 'gauge',
        startAngle: 180,
        endAngle: 0,
        min: 0,
        max: 100,
        splitNumber: 8,
        axisLine: {show: true, lineStyle: {width: 10, color: BANDS.map(([end, , color]) => [end / 100, color])}},
        splitLine: {show: false},
        axisTick: {show: false},
        axisLabel: {
          show: true,
          fontSize: 15,
          color: colours.lv1_title,
          rotate: 'tangential',
          distance: -40,
          formatter: pageFunction('fearGreedBand'),
        },
        pointer: {
          icon: 'path://M12.8,0.7l12,40.1H0.7L12.8,0.7z',
          length: '20%',
          width: 14,
          offsetCenter: [0, '-60%'],
          itemStyle: {color: 'auto'},
        },
        detail: {formatter: '{value}', fontSize: 24, fontWeight: 'bold', color: 'inherit', offsetCenter: [0, '-16%']},
        data: [{name: fearGreedName(value), value, title: {fontWeight: 'bold', color: colours.lv2_title}}],
      },
    ],
  };
}

// Histories

const DAY = 86400;
/**
 * Points count in seconds, Date in milliseconds.
 */
const day = (seconds: number) => UtilTime.DateToStringShort(new Date(seconds * 1000));

/** Oldest first. Without a record the chart shows the last 30 days at 0. */
function drawn(points: Point[], scale = 1): {dates: string[]; values: (number | string)[]} {
  const now = Date.now() / 1000;
  const held = points.length > 0 ? points : Array.from({length: 30}, (_, age) => ({t: now - age * DAY, v: 0}));
  // A copy is reversed, since reverse works in place and the caller still reads its array newest
  // first.
  const oldestFirst = [...held].reverse();
  // Scaled values become texts with two decimals: 123456789000 at a scale of 1e9 gives "123.46". A
  // scale of 1 leaves the number untouched.
  const valueOf = ({v}: Point) => (scale === 1 ? v : (v / scale).toFixed(2));
  return {dates: oldestFirst.map(({t}) => day(t)), values: oldestFirst.map(valueOf)};
}

/** What the unit on an axis stands for. Every point is measured in it. */
const largeUnit = () => ({
  scale: SetManager.instance.countsTenThousands ? 1e8 : 1e9,
  unit: LANAGER_STR('one_million').trim(),
});

/**
 * Confining keeps the box inside the chart's own area, even for a point at the edge.
 */
const tooltip = (colours: Colours, pointer: string) => ({
  trigger: 'axis',
  confine: true,
  axisPointer: {type: 'line', lineStyle: {color: pointer}},
  backgroundColor: colours.block,
  borderColor: colours.block,
  textStyle: {color: colours.lv1_title, fontSize: 12},
});

const line = (data: (number | string)[], color: string) => ({
  type: 'line',
  smooth: true,
  symbol: 'circle',
  data,
  itemStyle: {color},
  lineStyle: {color},
});

/**
 * The interval is the number of dates skipped between two labels. 30 dates with 8 labels give 3,
 * so every fourth date is written, 8 in all. With fewer dates than labels it is 0 and each date is
 * written.
 */
const dateAxis = (dates: string[], labels: number, colours: Colours) => ({
  type: 'category',
  data: dates,
  axisLabel: {interval: Math.floor(dates.length / labels), color: colours.lv3_title, fontSize: 10},
});

const lines = (colours: Colours) => ({splitLine: {lineStyle: {color: colours.assist_line}}});

/**
 * The axis starts at the smallest value and reaches at least up to 0: 3 and 5 give 3 to 5, -4 and
 * -2 give -4 to 0. Scaled values are texts, hence the conversion.
 */
const bounds = (values: (number | string)[]) => {
  const numbers = values.map(Number);
  return {min: Math.min(...numbers), max: Math.max(0, ...numbers)};
};

const axisName = (name: TextKey, unit: string, colours: Colours) => ({
  name: `${LANAGER_STR(name)}(${unit})`,
  nameTextStyle: {color: colours.lv2_title, fontSize: 10, align: 'left'},
});

export function parseFluctuateOption(points: Point[], colours: Colours): ChartOption {
  const {dates, values} = drawn(points);
  return {
    title: {text: ''},
    tooltip: tooltip(colours, colours.lv1_title),
    xAxis: dateAxis(dates, 8, colours),
    yAxis: {
      type: 'value',
      ...lines(colours),
      ...(points.length > 0 && bounds(values)),
      axisLabel: {color: colours.lv3_title, fontSize: 10},
    },
    series: [{...line(values, colours.searchfor), stack: 'x'}],
  };
}

/**
 * The formatter '${value}' stands in plain quotes on purpose: the chart fills in {value}, and the
 * dollar sign before it is printed, so 50 reads "$50". In backquotes it would be evaluated here.
 */
export function parseQuotaOption(points: Point[], colours: Colours): ChartOption {
  const {scale, unit} = largeUnit();
  const {dates, values} = drawn(points, scale);
  return {
    grid: {left: 0, right: 45, top: 40, containLabel: true},
    tooltip: tooltip(colours, colours.lv2_title),
    xAxis: dateAxis(dates, 8, colours),
    yAxis: {
      type: 'value',
      ...lines(colours),
      scale: true,
      ...(points.length > 0 && bounds(values)),
      ...axisName('market_index_quota', unit, colours),
      axisLabel: {
        formatter: '${value}',
        showMinLabel: false,
        showMaxLabel: true,
        color: colours.lv3_title,
        fontSize: 10,
      },
    },
    series: [line(values, colours.searchfor)],
  };
}

/**
 * No bounds are given, so the chart chooses the range of the axis itself.
 */
export function parseCapitalOption(points: Point[], colours: Colours): ChartOption {
  const {scale, unit} = largeUnit();
  const {dates, values} = drawn(points, scale);
  return {
    tooltip: tooltip(colours, colours.lv1_title),
    xAxis: dateAxis(dates, 7, colours),
    yAxis: {type: 'value', ...lines(colours), ...axisName('market_index_capital', unit, colours)},
    series: [line(values, colours.searchfor)],
  };
}

/** The money that flowed into three coins. */
export interface Inflow {
  BTC: Point[];
  ETH: Point[];
  USDT: Point[];
}

export function parseInflowAsset({BTC, ETH, USDT}: Inflow, colours: Colours): ChartOption {
  const {countsTenThousands} = SetManager.instance;
  // The smaller unit here is 1e6, where largeUnit has 1e9. Scale and text depend on the same
  // setting and must change together.
  const scale = countsTenThousands ? 1e8 : 1e6;
  const unit = LANAGER_STR(countsTenThousands ? 'one_million' : 'ten_thousand').trim();
  // The dates come from BTC alone. The other two curves are matched to them by position, so they
  // are right only if all three histories cover the same days.
  const {dates, values} = drawn(BTC, scale);
  // An empty history gives an empty curve here. drawn would supply 30 zeros, which needn't match
  // the number of BTC's dates.
  const valuesOf = (points: Point[]) => (points.length > 0 ? drawn(points, scale).values : []);
  const series = [
    {name: 'BTC', ...line(values, colours.primary)},
    {name: 'ETH', ...line(valuesOf(ETH), colours.lv3_title)},
    {name: 'USDT', ...line(valuesOf(USDT), colours.searchfor)},
  ];
  // Sharing one stack makes the curves add up: with 2 for BTC and 3 for ETH, the ETH line is drawn
  // at 5. The order of the series is therefore the order of the layers. The legend takes its names
  // from the series, as it finds them by name.
  return {
    legend: {data: series.map(({name}) => name)},
    grid: {left: '3%', right: '4%', bottom: '3%', containLabel: true},
    tooltip: tooltip(colours, colours.lv1_title),
    xAxis: {...dateAxis(dates, 7, colours), boundaryGap: false},
    yAxis: {type: 'value', ...lines(colours), ...axisName('market_index_capital', unit, colours)},
    series: series.map((entry) => ({...entry, stack: 'Total'})),
  };
}

/** The heat map. A tap or a drag neither zooms nor moves it. */
export const turnoverHeatOption = (tiles: HeatTile[]): ChartOption => ({
  tooltip: {
    trigger: 'item',
    confine: true,
    borderColor: 'transparent',
    textStyle: {fontSize: 12},
    formatter: pageFunction('heatTileTip'),
  },
  series: [
    {
      type: 'treemap',
      left: -2,
      right: -2,
      top: -2,
      bottom: -2,
      squareRatio: 1,
      nodeClick: false,
      roam: false,
      breadcrumb: {show: false},
      visibleMin: 300,
      itemStyle: {borderColor: '#CED0DE', borderWidth: 0.5, opacity: 1},
      label: {width: '100%', overflow: 'truncate', formatter: pageFunction('heatTile')},
      labelLayout: pageFunction('heatTileLayout'),
      data: tiles,
    },
  ],
});
