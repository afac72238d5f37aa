/*
 * Turns the page's query into one palette, and that palette into the chart library's styles. The
 * palette is also what the studies and the state view draw with, so a colour changed here changes
 * in all of them. Font sizes start at 10 where they are given, and a separate partial style
 * changes those of the price scale later.
 */
import type {DeepPartial, Styles} from 'klinecharts';

import {DARK_COLOURS, LIGHT_COLOURS} from '../../ui/theme/colourTables';
import type {PageQuery} from '../protocol/query';

/** The colours of the query's theme, with the user's own for rises and falls. */
export function paletteOf({theme, riseColor, fallColor, lineColor}: Partial<PageQuery>) {
  const colours = theme === 'light' ? LIGHT_COLOURS : DARK_COLOURS;
  // The query gives colours as six hex digits without the #: 31bb88 is taken, while a missing one,
  // #31bb88 or a short f00 gives way to the default. Other code appends two digits of opacity to
  // these colours, so a shorter form would break it.
  const given = (digits = '', otherwise: string) => (/^[\da-f]{6}$/i.test(digits) ? `#${digits}` : otherwise);
  return {
    background: colours.background,
    block: colours.block,
    grid: colours.assist_line,
    text: colours.lv3_title,
    strongText: colours.lv1_title,
    rise: given(riseColor, '#31bb88'),
    fall: given(fallColor, '#F4485C'),
    line: given(lineColor, colours.primary),
    /** For the lines of a study, in turn. */
    plots: ['#E5A041', '#4095E5', '#C56BE0'],
  };
}

export type Palette = ReturnType<typeof paletteOf>;

const FONT = 'system-ui, sans-serif';

export function chartStyles({grid, text, strongText, rise, fall, line}: Palette): DeepPartial<Styles> {
  // A candle that closes where it opened counts as a rise, here as in the borders and wicks below.
  const sides = {upColor: rise, downColor: fall, noChangeColor: rise};
  const axis = {axisLine: {color: grid}, tickLine: {show: false}, tickText: {color: text, family: FONT, size: 10}};
  const extreme = {color: strongText, textFamily: FONT};
  const crosshair = {
    line: {color: text},
    text: {family: FONT, size: 10, backgroundColor: '#4A5970', borderColor: '#4A5970'},
  };
  const legend = {color: text, family: FONT, size: 10, marginLeft: 6, marginRight: 0, marginTop: 3, marginBottom: 1};
  return {
    grid: {horizontal: {color: grid}, vertical: {color: grid}},
    candle: {
      bar: {
        ...sides,
        upBorderColor: rise,
        downBorderColor: fall,
        noChangeBorderColor: rise,
        upWickColor: rise,
        downWickColor: fall,
        noChangeWickColor: rise,
      },
      area: {
        lineColor: line,
        backgroundColor: [
          {offset: 0, color: `${line}00`},
          {offset: 1, color: `${line}40`},
        ],
        point: {color: line, rippleColor: `${line}40`, animation: false},
      },
      priceMark: {high: extreme, low: extreme, last: {...sides, compareRule: 'current_open', text: {family: FONT}}},
      // The app's own box tells the figures of a candle.
      tooltip: {showRule: 'none', offsetTop: 0},
    },
    indicator: {tooltip: {offsetLeft: 0, offsetTop: 2, title: legend, legend}},
    xAxis: axis,
    yAxis: axis,
    separator: {color: grid},
    crosshair: {horizontal: crosshair, vertical: crosshair},
  };
}

/**
 * Holds only the sizes, so that setting it over the chart's styles leaves colours and fonts as
 * they are. The axis, the last price and the crosshair's price label share one column and have to
 * change together.
 */
export const priceScaleFont = (size: number): DeepPartial<Styles> => ({
  yAxis: {tickText: {size}},
  candle: {priceMark: {last: {text: {size}}}},
  crosshair: {horizontal: {text: {size}}},
});
