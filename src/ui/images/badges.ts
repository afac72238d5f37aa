/*
 * Describes exchange badges and cards as Drawing data, with both coloured from one table. Nothing
 * is drawn here; the card shades come from mix.
 */
import type {Drawing, Scene, Tint} from './drawing';

/** Exchanges get plain lettered badges, each in a colour of its own. */
const EXCHANGES: Record<string, {letters: string; colour: Tint}> = {
  binance: {letters: 'Bn', colour: '#C79A1B'},
  ok: {letters: 'OK', colour: '#4B5563'},
  bybit: {letters: 'By', colour: '#B7791F'},
  huobi: {letters: 'H', colour: '#2B6CB0'},
  ftx: {letters: 'F', colour: '#0E8FA8'},
  bitget: {letters: 'Bg', colour: '#0F9BB3'},
  bitfinex: {letters: 'Bf', colour: '#3E8E41'},
  coinbase: {letters: 'Cb', colour: '#3258C9'},
  gateio: {letters: 'G', colour: '#B83B4B'},
  mexc: {letters: 'M', colour: '#1D6FB8'},
  kucoin: {letters: 'Ku', colour: '#1A9E78'},
  kraken: {letters: 'Kr', colour: '#6B5BC4'},
};

/**
 * Adding an entry above is enough to have its badge and card registered by the loop over these
 * ids.
 */
export const EXCHANGE_IDS = Object.keys(EXCHANGES);

/**
 * The id must be in the table, or taking its fields throws. A closed exchange keeps its letters on
 * a grey plate.
 */
export function exchangeBadge(id: string, open = true): Drawing {
  const {letters, colour} = EXCHANGES[id];
  return {label: letters, tint: '#FFFFFF', plate: {shape: 'square', fill: open ? colour : '#7A8A9F'}};
}

/** The card that an exchange key lies on. */
export function exchangeCard(id: string, theme: 'light' | 'dark'): Drawing {
  const {colour} = EXCHANGES[id];
  const scene: Scene = {
    from: theme === 'dark' ? mix(colour, '#29313e', 0.7) : mix(colour, '#ffffff', 0.78),
    to: theme === 'dark' ? mix(colour, '#29313e', 0.92) : mix(colour, '#ffffff', 0.92),
    size: [360, 75],
    motif: 'rings',
  };
  return {scene, theme};
}

/** `colour` with `share` of `other` in it. */
export function mix(colour: string, other: string, share: number): string {
  const channel = (text: string, at: number) => parseInt(text.slice(at, at + 2), 16);
  // Reads six-digit hex colours only. Red 15 with 0.78 of 255 gives 202.2, rounded to 202 and
  // written ca; padding keeps a small value at two digits.
  return `#${[1, 3, 5]
    .map((at) => Math.round(channel(colour, at) * (1 - share) + channel(other, at) * share))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('')}`;
}
