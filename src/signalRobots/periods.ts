import {showActionSheet} from '../ui/choiceSheets';
import {textOr} from '../i18n/lookup';
import {signalPeriodArr} from '../model/signals/indicatorTables';

/** "30 minutes" */
export const periodName = (period: string): string => textOr(`period_${period}`, period);

/** Lets people choose the candles on which conditions are tested. */
export function choosePeriod(current: string, onPick: (period: string) => void): void {
  const names = signalPeriodArr.map(periodName);
  showActionSheet([...names], periodName(current), (name) => onPick(signalPeriodArr[names.indexOf(name)]!));
}
