/** How the records of the wallet and of energy write their figures. */
import {useState} from 'react';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_SERVERINTERFACEMANAGER} from '../../core/registry';

/** The user's time zone as it was when the page opened, such as "UTC+8". */
export const useOpeningZone = (): string => useState(() => NIM_SERVERINTERFACEMANAGER.TimeZone)[0];

/** A moment in seconds as the zone's clock showed it; nothing for 0. */
export const showUTCTimeStr = (seconds: number, zone: string, pattern?: string): string =>
  UtilTimeEx.getTimeFullStrByTimeNum(seconds * 1000, UtilTimeEx.converTimeZoneUtc(zone), pattern);

/** Rounded, with both decimals: "12.50". */
export const cents = (value: number): string => UtilsEx.roundToFixed(value, 2);
