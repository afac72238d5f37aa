/** The time zones of the chart: the user's, in which times are written, and the exchange's, in which its day begins. */
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {PlatformApi} from '../../core/tables/platformApi';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {isDated} from '../protocol/intervals';

/** The names of these zones have the opposite sign. */
const WHOLE_HOURS = Array.from({length: 25}, (_, place) => place - 12).map(
  (utc) => [`Etc/GMT${utc > 0 ? '-' : '+'}${Math.abs(utc)}`, utc] as const,
);

/** Zones that the charting page accepts, each with the whole hours of its standard time. */
export const tvCustomTimezones = new Map<string, number>([
  ['Etc/UTC', 0],
  ['Africa/Cairo', 2],
  ['Africa/Casablanca', 1],
  ['Africa/Johannesburg', 2],
  ['Asia/Shanghai', 8],
  ...WHOLE_HOURS,
]);

/** The first zone of that offset, or the empty text. */
export const ToTvZones = (offset: number): string =>
  [...tvCustomTimezones].find(([, utc]) => utc === offset)?.[0] ?? '';

export const timeZonesUtcOffset = (zone: string): number => tvCustomTimezones.get(zone) ?? 0;

/** The number in "UTC+8" or "UTC-5". */
export const setTimezoneToUtcOffset = (text: string): number => Number(text.replace('UTC', ''));

export const checkCurrentTimeZone = (text: string): boolean => text === UtilTimeEx.getSystemUtcHourStr();

/** The user's zone by a name that the charting page knows. */
export function getTimeZoneTV(): string {
  const setting = ServerInterfaceManager.ins.TimeZone;
  return checkCurrentTimeZone(setting) ? UtilTimeEx.getSystemTimeZone() : ToTvZones(setTimezoneToUtcOffset(setting));
}

/** The user's zone as an offset such as "+08:00". */
export const timeZoneUTC = (): string => UtilTimeEx.converTimeZoneUtc(ServerInterfaceManager.ins.TimeZone);

const EASTERN: string[] = [PlatformApi.OK, PlatformApi.HUOBI, PlatformApi.BITGET];

export const exchangeTimeZone = (exchange: string): string =>
  EASTERN.includes(exchange) ? 'Asia/Shanghai' : 'Etc/UTC';

/** Only candles of a day or longer go by the exchange's own clock. */
export const exchangeUtcOffset = (interval_tv: string, exchange: string): number =>
  isDated(interval_tv) ? timeZonesUtcOffset(exchangeTimeZone(exchange)) : 0;
