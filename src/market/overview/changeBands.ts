import {LANAGER_STR} from '../../i18n/lookup';

/** The bounds of the bands in percent: band 0 lies above the first, band 1 between the first two, and so on. */
const BOUNDS = [10, 8, 6, 4, 2, 0, -2, -4, -6, -8, -10];

/** The bands of rising prices come first. */
export const RISES = 6;
export const isRise = (band: number): boolean => band < RISES;

export const sumOf = (counts: number[]): number => counts.reduce((sum, count) => sum + count, 0);

/** The outer bound of the band. */
export function barLabel(band: number): string {
  if (band === 0) return '≥10%';
  if (band === BOUNDS.length) return '≤-10%';
  return `${BOUNDS[isRise(band) ? band - 1 : band]}%`;
}

export const bandWord = (band: number): string => LANAGER_STR(isRise(band) ? 'market_gain' : 'market_drop');

/** The range as texts, each with the bound whose sign gives its colour. */
export function rangeTexts(band: number): {text: string; bound: number}[] {
  if (band === 0) return [{text: '>10%', bound: 10}];
  if (band === BOUNDS.length) return [{text: '<-10%', bound: -10}];
  return [BOUNDS[band - 1]!, BOUNDS[band]!].map((bound) => ({text: `${bound}%`, bound}));
}

/** Such as "Decline0%~-2%(40)". */
export const bandTitle = (band: number, count: number): string =>
  `${bandWord(band)}${rangeTexts(band)
    .map(({text}) => text)
    .join('~')}(${count})`;
