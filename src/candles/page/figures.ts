/** How the page writes times and numbers. */
import {isDated} from '../protocol/intervals';

const HOUR = 3600000;

/**
 * The whole hours of a zone's standard time. The app writes its times at this offset all year, and the axis must name
 * the same time as the box above it. An empty or unknown zone is the device's.
 */
export function standardHours(zone: string, year = new Date().getFullYear()): number {
  const hoursIn = (month: number) => {
    const moment = new Date(Date.UTC(year, month, 1));
    try {
      const clock = new Date(`${moment.toLocaleString('sv', {timeZone: zone}).replace(' ', 'T')}Z`);
      return (clock.getTime() - moment.getTime()) / HOUR;
    } catch {
      return -moment.getTimezoneOffset() / 60;
    }
  };
  return Math.floor(Math.min(hoursIn(0), hoursIn(6)));
}

/** The hours by which two clocks are ahead of UTC. */
export interface Clocks {
  user: number;
  exchange: number;
}

/** Day first, as everywhere in the app. The axis has room for a short form only. */
export function timeText(timestamp: number, {user, exchange}: Clocks, interval: string, isShort: boolean): string {
  const hours = isDated(interval) ? exchange : user;
  const [year, month, day, hour, minute] = new Date(timestamp + hours * HOUR).toISOString().split(/\D/);
  if (isDated(interval)) return `${day}/${month}/${year}`;
  return `${day}/${month}${isShort ? '' : `/${year}`} ${hour}:${minute}`;
}

/** The decimals that show so many digits of a value. */
export const decimalsFor = (value: number, digits: number): number =>
  value > 0 ? Math.min(16, Math.max(0, digits - 1 - Math.floor(Math.log10(value)))) : 0;

/**
 * The decimals of the app's price scale, as far as they suit the candles: the app may have known no price, or that of
 * a thousand coins. A price keeps four digits at least, and beyond its cents six at most.
 */
export function priceDecimals(pricescale: number, price: number): number {
  const most = Math.max(2, decimalsFor(price, 6));
  return Math.max(decimalsFor(price, 4), Math.min(most, Math.round(Math.log10(pricescale))));
}

/** Sizes with their short words, the largest first. */
let volumeUnits: [size: number, word: string][] = [
  [1e12, 'T'],
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
];

/** Takes the words of another language. */
export function setVolumeUnits(units: string | undefined): void {
  if (units) volumeUnits = JSON.parse(units);
}

/** Volumes and their sums, which may be below 0. */
export function shortNumber(value: string | number): string {
  const number = Number(value);
  const [size, word] = volumeUnits.find(([least]) => Math.abs(number) >= least) ?? [];
  return size ? Number((number / size).toFixed(2)) + word! : String(value);
}
