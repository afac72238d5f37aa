import {store} from '../../core/registry';
import {useWatched} from '../../ui/Watched';
import {dollars} from '../amounts';
import {AmountField} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import {AvailableLine} from '../form/FigureLine';
import {Section} from '../form/Section';
import {QuantityField, QuantityRows} from '../futures/QuantityRows';
import {SideButtons} from '../futures/SideButtons';
import type {TradeBotBatchController} from './TradeBotBatchController';
import type {TradeBotFutureController} from './TradeBotFutureController';
import type {TradeBotSpotController} from './TradeBotSpotController';

const unit = (): string => store.getState().common.symbolUnit;

export function SpotFunds({form}: {form: TradeBotSpotController}) {
  const lock = useWatched(form, () => form.aiLock);
  return (
    <Section>
      <UsdtRows form={form} />
      <AmountField form={form} field={form.total} label="trade_plan_expenditure" unit={unit()} lock={lock} />
    </Section>
  );
}

export function FuturesFunds({form}: {form: TradeBotFutureController}) {
  const {terms, steps} = form;
  const lock = useWatched(form, () => form.aiLock);
  return (
    <Section>
      <SideButtons terms={terms} />
      <QuantityRows steps={steps} field={form.quantity} label="trade_bot_usdt_count" help="trade_strategy_usdt_desc" />
      <QuantityField
        steps={steps}
        field={form.total}
        label="trade_plan_expenditure"
        help="trade_strategy_totalUsdtFuture_desc"
        lock={lock}
      />
    </Section>
  );
}

export function BatchFunds({form}: {form: TradeBotBatchController}) {
  return (
    <Section>
      {form.terms && <SideButtons terms={form.terms} />}
      <UsdtRows form={form} />
    </Section>
  );
}

/** The first order in USDT: the balance, which warns when it doesn't cover the series, the input and the slider. */
function UsdtRows({form}: {form: TradeBotSpotController | TradeBotBatchController}) {
  const most = useWatched(form, () => Math.max(form.userBalance, 1));
  const amount = {form, field: form.usdt, label: 'trade_bot_usdt'} as const;
  return (
    <>
      <AvailableLine
        form={form}
        read={() => (form.balance.isKnown ? dollars(form.userBalance, 0) : '--')}
        warns={() => form.balance.isKnown && form.userBalance < Math.round(form.record.USDTLimit)}
      />
      <AmountField {...amount} help="trade_strategy_usdt_desc" unit={unit()} />
      <AmountSlider {...amount} min={most > 1 ? 1 : 0} max={most} disabled={most <= 1} />
    </>
  );
}
