/*
 * Puts together the rows for an amount in USDT. The input and the slider share one `NumberField`,
 * so both work on the same amount.
 */
import {dollars} from '../../core/helpers/amounts';
import {store} from '../../core/registry';
import {useWatched} from '../../ui/Watched';
import type {BaseController} from '../BaseController';
import type {NumberField} from '../NumberField';
import {AmountField} from './AmountField';
import {AmountSlider} from './AmountSlider';
import {AvailableLine} from './FigureLine';

interface UsdtRowsProps {
  form: BaseController & {readonly usdt: NumberField; readonly userBalance: number};
}

/** "Initial Positions" in USDT: the balance, which warns when it doesn't cover the bot, the input and the slider. */
export function UsdtRows({form}: UsdtRowsProps) {
  const {isBatch, record} = form;
  // Several futures coins are measured by their joint margin, any other form by the record's
  // limit. Rounding down forgives cents: a need of 100.6 counts as 100, which a balance of 100
  // covers.
  const need = () => Math.floor(isBatch && !record.isSpot ? form.marginOfAll : record.USDTLimit);
  // At least 1, so that with an empty balance the slider's maximum doesn't fall below its minimum.
  const most = useWatched(form, () => Math.max(form.userBalance, 1));
  const amount = {form, field: form.usdt, label: 'trade_bot_usdt'} as const;
  return (
    <>
      <AvailableLine form={form} read={() => dollars(form.userBalance, 0)} warns={() => form.userBalance < need()} />
      <AmountField {...amount} help="trade_strategy_usdt_desc" unit={store.getState().common.symbolUnit} />
      <AmountSlider {...amount} min={1} max={most} />
    </>
  );
}
