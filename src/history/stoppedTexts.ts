/** How the page of a stopped bot writes its times and parameters. */
import {numberText} from '../core/helpers/amounts';
import {UtilTime} from '../core/helpers/UtilTime';
import {UtilTimeEx} from '../core/helpers/UtilTimeEx';
import {LANAGER_STR, textOr} from '../i18n/lookup';
import type {KeyPattern} from '../i18n/textKey';
import type {HistoryRobot} from '../model/HistoryRobot';
import type {VORobots} from '../model/VORobots';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';

/** A running bot's record comes from copy-trading, and has no time of its stop. */
export type ShownRecord = HistoryRobot | VORobots;

/** In place of a value that the record lacks. */
export const NONE = '------';

export const percentOr = (value: number | undefined): string => (value === undefined ? NONE : `${numberText(value)}%`);

/** The text of a numbered setting: `key` is made of its name and its number. */
export const settingText = <Pattern extends string>(key: KeyPattern<Pattern>): string => textOr(key, NONE);

/** The place of the bot's last order in the lists that have an entry for each. One without orders shows the first. */
export const orderPlace = ({count}: ShownRecord): number => (count || 1) - 1;

/** When the bot ran, and for how long, in the user's time zone. A time that isn't known is left out. */
export function periodLine(record: ShownRecord): string {
  const {createTime} = record;
  const stopTime = 'stopTime' in record ? record.stopTime : 0;
  const zone = ServerInterfaceManager.ins.TimeZone;
  const times = [createTime, stopTime].filter((time) => time > 0).map((time) => UtilTimeEx.showUTCTimeStr(time, zone));
  const length = times.length === 2 ? `(${runTime(stopTime - createTime)}) ` : '';
  return `${times.join(` ${LANAGER_STR('common_to')} `)}\n${length}(${zone})`;
}

const runTime = (seconds: number): string =>
  UtilTime.getTimeLen(seconds).trim() || `0${LANAGER_STR('timer_minute_short')}`;
