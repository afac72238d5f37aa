/** A first order that is typed in USDT, as on spot and for several coins. */
import {numberText, optionalText} from '../../core/helpers/amounts';
import type {Check, Purpose} from '../checks';
import type {FieldRule, NumberField} from '../NumberField';

/** `countTotal` runs for an amount out of range too, so that the balance is never checked against an old total. */
export const usdtRule = (countTotal: () => void): FieldRule => ({
  keys: ['usdt'],
  read: ({usdt}) => optionalText(usdt),
  write: (record, usdt) => {
    record.usdt = usdt;
    countTotal();
  },
});

/** A running bot may stay under the minimum, but not without an amount. */
export function minimumCheck(usdt: NumberField, purpose: Purpose): Check {
  const {min} = usdt.rule.range!();
  return {
    fails: () => !(usdt.value > 0 && (purpose === 'update' || usdt.value >= min)),
    text: () => ['trade_bot_usdt_spot_morethan', numberText(min)],
    focus: usdt,
  };
}
