import {LANAGER_STR} from '../core/registry';
import {enumValues, PARTIALITY} from '../core/tables/enums';
import {riskPreferenceName} from '../i18n/names';

/** The rows of the risk-preference sheet, with -1 for none when asked, and a row to cancel. */
export function riskPreferenceItems(withNone = false): {name: string[]; value: number[]} {
  const value: number[] = enumValues(PARTIALITY) as number[];
  if (withNone) value.push(-1);
  const name = value.map(riskPreferenceName);
  return {name: [...name, LANAGER_STR('common_cancel')], value};
}
