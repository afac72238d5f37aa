/*
 * Draws the foldable parameter rows of a classic grid, each bound to a field of the controller
 * that is passed in. The component keeps no state of its own: it reads the form and hands its
 * fields to the rows. Interval, ceiling and floor share one set of guards, while the grid count
 * and the two trailing values get the form alone, so the lock for a followed bot does not reach
 * them from here.
 */
import {AmountField} from '../../form/AmountField';
import {NamedFigure} from '../../form/FigureLine';
import {FoldingSection} from '../../form/Section';
import {StepperField} from '../../form/StepperField';
import type {TradeClassicGridController} from './TradeClassicGridController';

/** Where the lines of the grid lie, and how the bot trades on them. */
export function ClassicParameters({form}: {form: TradeClassicGridController}) {
  // The user sets everything here, save in a copy of someone's bot.
  const guards = {form, cover: form.cover, lock: form.isFollow ? form.lock : undefined};
  // The risk rate is already in percent, so 2.3 is shown as "2.30%". Ceiling and floor are left
  // out for several coins, as one pair of prices cannot fit coins that trade at different prices.
  return (
    <FoldingSection title="trade_bot_set_params" startsOpen pointsAtContent>
      <NamedFigure form={form} label="trade_bot_risk_rate" read={() => `${form.riskRateValue.toFixed(2)}%`} />
      <StepperField
        form={form}
        field={form.orderCount}
        label="trade_bot_grid_ordercount"
        help="trade_bot_grid_count_desc"
      />
      <AmountField
        {...guards}
        field={form.interval}
        label="trade_bot_grid_interval"
        help="trade_bot_grid_interval_help"
        unit="%"
      />
      {!form.isForSeveral && (
        <>
          <AmountField {...guards} field={form.high} label="trade_bot_high" help="trade_strategy_grid_high_desc" />
          <AmountField {...guards} field={form.low} label="trade_bot_low" help="trade_strategy_grid_low_desc" />
        </>
      )}
      <AmountField
        form={form}
        field={form.profitCall}
        label="trade_bot_profitCall_title"
        help="trade_classicgrid_profitCall_desc"
        unit="%"
      />
      <AmountField
        form={form}
        field={form.marginCall}
        label="trade_bot_marginCall"
        help="trade_classic_marginCall_desc"
        unit="%"
      />
    </FoldingSection>
  );
}
