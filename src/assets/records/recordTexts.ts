/** How the records of the wallet and of energy write their figures. */
import {useState} from 'react';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';

/** The user's time zone as it was when the page opened, such as "UTC+8". */
export const useOpeningZone = (): string => useState(() => ServerInterfaceManager.ins.TimeZone)[0];

/** Rounded, with both decimals: "12.50". */
export const cents = (value: number): string => UtilsEx.roundToFixed(value, 2);
