/** A bot that follows another one, whose leader gets a part of the profit. */
import {mul, plainDecimal} from '../core/helpers/decimals';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {LANAGER_STR} from '../i18n/lookup';
import {VOStrategy} from '../model/VOStrategy';
import {AlertEx} from '../ui/AlertEx';
import {fieldsWith} from './fieldMeanings';

/** The leader's part, as a fraction. The records of signal bots tell it in `op`. */
export const commissionOf = ({commission_rate, op}: VOStrategy): number => commission_rate || op.commission_rate;

const percentText = (rate: number): string => `${plainDecimal(UtilsEx.converToValidFixed(mul(rate, 100), 3))}%`;

/** A commission in percent: 0.125 is "12.5%". Where several bots differ, the least and the most. */
export const commissionText = (...rates: number[]): string =>
  [...new Set([Math.min(...rates), Math.max(...rates)])].map(percentText).join(' – ');

/** The record of a bot that follows nobody from here on. */
export function onItsOwn(record: VOStrategy): VOStrategy {
  const {op, ...own} = new VOStrategy();
  for (const key of fieldsWith('terms')) {
    Object.assign(record, {[key]: own[key]});
    Object.assign(record.op, {[key]: op[key]});
  }
  return record;
}

export function explainCommission(...rates: number[]): void {
  void AlertEx.ShowHelpTips(
    LANAGER_STR('follow_commision_help', commissionText(...rates)),
    LANAGER_STR('follow_commision'),
    LANAGER_STR('common_iknow'),
  );
}
