/** Turns a study into what the chart library draws. We calculate the values: some of the library's are wrong. */
import type {Indicator, IndicatorDrawParams, IndicatorFigure, IndicatorTemplate, KLineData} from 'klinecharts';

import type {Plot, Study} from '../studies/catalogue';
import type {Candle, Series} from '../studies/series';
import {decimalsFor, shortNumber} from './figures';
import type {Palette} from './styles';

/** The values of one candle by series, and whether the candle fell. */
type Row = Record<string, number | undefined>;

const FELL = 'fell';
const TYPES = {line: 'line', bars: 'bar', dots: 'circle', marks: 'circle'};
const RADIUS = {dots: 1.5, marks: 3};

/**
 * Gaps count as 0 and negative values by their size, so -8, 3 and a gap give 8. Without any values
 * the result is 0, which must not reach a logarithm.
 */
const largestOf = (all: Series[]) => all.flat().reduce<number>((most, value = 0) => Math.max(most, Math.abs(value)), 0);

/** Gives the study the decimals that suit its values. Those of `any` size are drawn in a power of ten that it names. */
function rowsOf(study: Study, list: KLineData[], indicator: Indicator<Row>, priceDecimals: number): Row[] {
  const candles = list as unknown as Candle[];
  const series = Object.entries(study.calculate(candles));
  const largest = largestOf(series.map(([, values]) => values));
  // The power is a multiple of three that brings the largest value to at least 1 and below 1000:
  // 45000 is drawn as 45 ×1e3, and 0.00002 as 20 ×1e-6.
  const power = study.unit === 'any' && largest > 0 ? 3 * Math.floor(Math.log10(largest) / 3) : 0;
  indicator.shortName = power ? `${study.title} ×1e${power}` : study.title;
  // Three digits of the largest value stay visible: without a power, 0.0123 needs 4 decimals,
  // while 45 needs only 1 and gets the minimum of 2. The tooltip reads this precision and the name
  // set above.
  indicator.precision = Math.max(study.unit === 'price' ? priceDecimals : 2, decimalsFor(largest / 10 ** power, 3));
  // The longest series sets the number of rows, so values beyond the newest candle are kept. There
  // both sides of the comparison below are undefined, and the row counts as not fallen.
  return Array.from({length: Math.max(...series.map(([, values]) => values.length))}, (_, place) => {
    const row: Row = {[FELL]: Number(candles[place]?.close < candles[place]?.open)};
    // A gap has to stay undefined: divided, it would become not-a-number, which drawCloud and the
    // tooltip don't take for a gap.
    for (const [key, values] of series) row[key] = values[place] && values[place] / 10 ** power;
    return row;
  });
}

function colourOf(study: Study, key: string, palette: Palette): (row?: Row | null) => string {
  const {shape, side} = study.plots[key];
  if (shape === 'marks') return () => palette.strongText;
  if (study.level === 'volume') return (row) => (row?.[FELL] ? palette.fall : palette.rise);
  if (shape === 'bars') return (row) => ((row?.[key] ?? 0) < 0 ? palette.fall : palette.rise);
  // Bars use up no colour: after one plot of bars, two lines get the first and second. The palette
  // has three, so a later plot needs a side.
  const plain = Object.keys(study.plots).filter((other) => study.plots[other].shape !== 'bars');
  return () => (side ? palette[side] : palette.plots[plain.indexOf(key)]);
}

/**
 * Bars grow from 0, up or down. The 66 appended to their colour is an opacity of 40%, which needs
 * rise and fall to be six-digit hex colours.
 */
function figureOf(key: string, {shape}: Plot, colour: (row?: Row | null) => string): IndicatorFigure<Row> {
  return {
    key,
    type: TYPES[shape],
    baseValue: shape === 'bars' ? 0 : undefined,
    attrs: shape === 'dots' || shape === 'marks' ? () => ({r: RADIUS[shape]}) : undefined,
    // Bars are pale, so that candles and lines stand out against them.
    styles: ({data}) => ({color: colour(data.current) + (shape === 'bars' ? '66' : '')}),
  };
}

function drawCloud(
  [first, second]: [string, string],
  palette: Palette,
  view: IndicatorDrawParams<Row, unknown, unknown>,
) {
  const {ctx, chart, indicator, xAxis, yAxis} = view;
  const {realFrom, realTo} = chart.getVisibleRange();
  for (let place = realFrom; place < realTo; place++) {
    const [a, b, nextA, nextB] = [place, place + 1].flatMap((at) =>
      [first, second].map((key) => indicator.result[at]?.[key]),
    );
    // All four corners must exist. The test is for undefined because 0 is a value like any other.
    if (a === undefined || b === undefined || nextA === undefined || nextB === undefined) continue;
    const [left, right] = [xAxis.convertToPixel(place), xAxis.convertToPixel(place + 1)];
    // One colour fills the whole step, even where the lines cross within it, so the sums of both
    // ends decide: 10 and 12 against 11 and 10.5 make 22 to 21.5, a rise.
    ctx.fillStyle = `${a + nextA >= b + nextB ? palette.rise : palette.fall}2e`;
    ctx.beginPath();
    ctx.moveTo(left, yAxis.convertToPixel(a));
    ctx.lineTo(right, yAxis.convertToPixel(nextA));
    ctx.lineTo(right, yAxis.convertToPixel(nextB));
    ctx.lineTo(left, yAxis.convertToPixel(b));
    ctx.fill();
  }
}

export function indicatorOf(
  name: string,
  study: Study,
  palette: Palette,
  priceDecimals: () => number,
): IndicatorTemplate<Row> {
  const plots = Object.entries(study.plots).map(([key, plot]) => ({key, plot, colour: colourOf(study, key, palette)}));
  const {cloud} = study;
  return {
    name,
    shortName: study.title,
    shouldFormatBigNumber: study.unit === 'volume',
    minValue: study.level === 'volume' ? 0 : null,
    zLevel: study.level === 'volume' ? -1 : 0,
    figures: plots.map(({key, plot, colour}) => figureOf(key, plot, colour)),
    calc: (candles, indicator) => rowsOf(study, candles, indicator, priceDecimals()),
    draw(view) {
      if (cloud) drawCloud(cloud, palette, view);
      // `false` lets the library draw the series as well.
      return false;
    },
    createTooltipDataSource({indicator, crosshair}) {
      const row = indicator.result[crosshair.dataIndex ?? -1];
      const legends = plots.flatMap(({key, plot: {label}, colour}) => {
        const digits = row?.[key]?.toFixed(indicator.precision);
        if (label === undefined || digits === undefined) return [];
        const color = colour(row);
        // Values below the smallest unit keep their fixed decimals: at a precision of 2, 12.5
        // reads 12.50, while 1234567 reads 1.23M with the default units.
        const text = study.unit === 'volume' ? shortNumber(digits) : digits;
        return [{title: {text: label && `${label}: `, color}, value: {text, color}}];
      });
      return {name: indicator.shortName, calcParamsText: '', features: [], legends};
    },
  };
}
