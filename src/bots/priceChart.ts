/** The price curve of the creation pages: its candles, and the chart that draws them. */
import {plainDecimal} from '../core/helpers/decimals';
import {Logger} from '../core/helpers/Logger';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {UtilTime} from '../core/helpers/UtilTime';
import {NIM_COMMONMANAGER} from '../core/registry';
import type {ThemeName} from '../core/tables/themeNames';
import {priceText} from '../market/list/priceTexts';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {axisTooltip} from '../ui/charts/axisTooltip';
import {coloursOf} from '../ui/theme/colours';
import type {ChartOption} from '../ui/charts/protocol';

/** One candle: its time in seconds and its close. */
export interface Candle {
  t: number;
  c: number;
}

export interface Prices {
  /** The newest first. */
  candles: Candle[];
  /** Change over the period, and the average true range, both in percent. */
  chg: number;
  atr: number;
}

const DAY = 86400;

/** Candles of four hours: 42 are seven days. Nothing when they could not be loaded. */
export async function loadPrices(symbols: string[], count = 42, future = true): Promise<Prices | undefined> {
  try {
    const reply = await ServerInterfaceManager.ins.getSymbolsPrice(symbols, count, future);
    if (!reply) return undefined;
    return {
      candles: [...(reply.data as Candle[])].sort((a, b) => b.t - a.t),
      chg: twoDecimals(reply.chg),
      atr: twoDecimals(reply.atr),
    };
  } catch (error) {
    Logger.Warn(`No prices for the chart: ${error}`);
    return undefined;
  }
}

const twoDecimals = (value: unknown): number => Number((Number(value) || 0).toFixed(2));

/** A price's decimals and `more`, and the step that they allow. */
export function getCurrPriceStep(price: number | string, more = 2): [step: string, digits: number] {
  const decimals = String(UtilsEx.transferToNumber(price)).split('.')[1] ?? '';
  const digits = decimals.length + more;
  return [plainDecimal(`1e-${digits}`), digits];
}

/** The change from the oldest to the newest close, in percent of the newest. */
export function getDayNLineUpDown(candles: readonly Candle[]): number {
  const newest = Number(candles[0]?.c);
  const oldest = Number(candles.at(-1)?.c);
  return Number.isFinite(newest) && newest !== 0 ? ((newest - oldest) / newest) * 100 : 0;
}

/** What the axis of a pair is drawn by: its price in its second coin, whose name stands over the axis. */
function pairAxis(price: number, unit: string) {
  const name = price > 0 ? `${priceText(price)}(${unit})` : '';
  return {name, step: getCurrPriceStep(UtilsEx.converToValidFixed(price, 1))};
}

/** Where a family's curve differs from the usual one. */
export interface CurveLook {
  /** The second coin of a pair: what its closes are in. */
  unit?: string;
  /** The curve always has the colour of a rise, and its prices stand inside the plot. */
  isTrend?: boolean;
}

/** The curve of the closes, coloured by the period's change. Without candles, `count` days at 0. */
export function parseSymbolsPriceOption(
  candles: readonly Candle[],
  price: number,
  count: number,
  change = 1,
  theme: ThemeName = 'light',
  {unit, isTrend = false}: CurveLook = {},
): ChartOption {
  const colours = coloursOf(theme);
  const pair = unit ? pairAxis(price, unit) : undefined;
  const [step, digits] = pair?.step ?? getCurrPriceStep(price, isTrend ? 1 : 2);
  const {labels, values} = candles.length > 0 ? pointsOf(candles) : placeholders(count);
  const closes = candles.map(({c}) => Number(c));
  const highest = Math.max(0, ...closes);
  const mark = NIM_COMMONMANAGER.getUpDownColor(change);
  const curve = isTrend ? NIM_COMMONMANAGER.getUpDownColor(1) : mark;
  const opposite = NIM_COMMONMANAGER.getUpDownColor(change > 0 ? -1 : 1);
  return {
    xAxis: {
      data: labels,
      scale: true,
      axisLine: {lineStyle: {color: mark}},
      axisLabel: {
        interval: 'auto',
        color: colours.lv4_title,
        fontSize: 10,
        inside: false,
        showMinLabel: true,
        showMaxLabel: true,
        // Without prices beside it the plot reaches to the edges.
        ...(isTrend && {alignMinLabel: 'left', alignMaxLabel: 'right'}),
        // Clear of the lowest price's label, and of each other.
        margin: 12,
        textMargin: [0, 4],
      },
    },
    tooltip: axisTooltip(colours, mark),
    grid: {left: 20, top: 30, right: 20, bottom: 20, width: 'auto', height: 'auto', outerBounds: {left: 11, right: 11}},
    yAxis: {
      name: pair?.name,
      nameTextStyle: {
        color: colours.lv2_title,
        fontSize: 10,
        padding: [0, 0, 0, 0],
        align: 'left',
        verticalAlign: 'middle',
        fontWeight: 'bold',
      },
      axisLabel: {
        // The axis of an empty chart would name prices that nobody has paid.
        show: closes.length > 0 || !isTrend,
        interval: 'auto',
        inside: isTrend,
        color: isTrend ? colours.lv1_title : colours.lv2_title,
        fontSize: 10,
        showMinLabel: false,
        // The name of a pair's axis stands there.
        showMaxLabel: !pair && !isTrend,
        // The chart library's own template: it puts the value in place of "{value}".
        formatter: unit ? `{value} ${unit}` : '${value}',
        // The highest price may stand close to a round one.
        hideOverlap: true,
      },
      scale: true,
      minInterval: Number(UtilsEx.converToValidFixed(step, 1)),
      min: Number(UtilsEx.converToValidFixed(closes.length > 0 ? Math.min(...closes) : 0, digits)),
      max: Number(
        isTrend ? UtilsEx.converToValidFixed(highest, digits) : UtilsEx.convertToValidCeilFixed(highest, digits),
      ),
      axisLine: {lineStyle: {color: colours.left_pro_Ycolor}},
      splitLine: {show: false},
      // The curve's area would cover prices that stand inside the plot.
      z: isTrend ? 3 : 0,
    },
    title: {text: '', left: 'center', textStyle: {color: colours.mode_bgcolor, fontSize: 32}},
    series: [
      {
        type: 'line',
        data: values,
        stack: 'x',
        symbol: 'circle',
        symbolSize: 0,
        smooth: true,
        itemStyle: {
          color: {
            type: 'linear',
            colorStops: [
              {offset: 0, color: opposite},
              {offset: 0, color: opposite},
            ],
          },
        },
        lineStyle: {color: curve, opacity: 0.6},
        areaStyle: {color: curve, opacity: 0.4, shadowColor: 'rgba(255, 255, 255, 0)', shadowBlur: 10},
      },
    ],
  };
}

const labelOf = (seconds: number): string => UtilTime.getTimeNoYearStrByTimeNum(seconds);

function pointsOf(candles: readonly Candle[]) {
  const oldestFirst = [...candles].reverse();
  return {labels: oldestFirst.map(({t}) => labelOf(t)), values: oldestFirst.map(({c}) => c as number | string)};
}

function placeholders(count: number) {
  const now = Math.floor(Date.now() / 1000);
  const days = Array.from({length: count}, (_, index) => count - 1 - index);
  return {labels: days.map((day) => labelOf(now - day * DAY)), values: days.map(() => '0.00' as number | string)};
}
