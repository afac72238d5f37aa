import {getLocales} from '../../platform/locale';

/** Whether people write decimals with a comma, and thousands with a point, where the phone is set up for. */
export const writesDecimalComma = (): boolean => getLocales()[0]?.decimalSeparator === ',';
