/*
 * Lays out the money part of the martingale forms: one section each for spot, futures and several
 * coins. The controller owns the fields, and the components bind them to rows. On spot and futures
 * the total is locked by `aiLock`, which is watched so that a change of mode redraws the row.
 */
import {store} from '../../core/registry';
import {useWatched} from '../../ui/Watched';
import {AmountField} from '../form/AmountField';
import {ChosenCoins} from '../form/ChosenCoins';
import {Section} from '../form/Section';
import {UsdtRows} from '../form/UsdtRows';
import {QuantityField, QuantityRows} from '../futures/QuantityRows';
import {SideButtons} from '../futures/SideButtons';
import type {TradeBotBatchController} from './TradeBotBatchController';
import type {TradeBotFutureController} from './TradeBotFutureController';
import type {TradeBotSpotController} from './TradeBotSpotController';

export function SpotFunds({form}: {form: TradeBotSpotController}) {
  const lock = useWatched(form, () => form.aiLock);
  return (
    <Section>
      <UsdtRows form={form} />
      <AmountField
        form={form}
        field={form.total}
        label="trade_plan_expenditure"
        unit={store.getState().common.symbolUnit}
        lock={lock}
      />
    </Section>
  );
}

/**
 * The first order is a quantity here. `ordered` is a function, so the total is worked out from the
 * form when the row asks.
 */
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
        ordered={() => form.calcFutureTotalUsdt()}
        label="trade_plan_expenditure"
        help="trade_strategy_totalUsdtFuture_desc"
        lock={lock}
      />
    </Section>
  );
}

/**
 * There is no row for a total, as this controller has none. `terms` exists on futures alone, hence
 * the condition.
 */
export function BatchFunds({form}: {form: TradeBotBatchController}) {
  return (
    <>
      <Section>
        <ChosenCoins form={form} />
      </Section>
      <Section>
        {form.terms && <SideButtons terms={form.terms} />}
        <UsdtRows form={form} />
      </Section>
    </>
  );
}
