import {store} from '../../core/registry';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {dollars} from '../amounts';
import type {BaseController} from '../BaseController';
import {AmountField} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import {AvailableLine, NamedFigure} from '../form/FigureLine';
import {Section} from '../form/Section';
import type {NumberField} from '../NumberField';

/** A form with one amount for each grid. */
interface GridFunds extends BaseController {
  readonly usdt: NumberField;
  readonly balance: number;
  readonly leastUsdt: number;
  readonly total: number;
}

/** The amount of each grid, up to what the account holds. */
export function Funds({form}: {form: GridFunds}) {
  const colours = useColours();
  const balance = useWatched(form, () => form.balance);
  const least = useWatched(form, () => form.leastUsdt);
  const amount = {form, field: form.usdt, label: 'trade_bot_grid_usdt'};
  return (
    <Section>
      <AvailableLine
        form={form}
        color={colours.searchfor}
        read={() => dollars(form.balance, 0)}
        warns={() => form.balance < form.usdt.value}
      />
      <AmountField {...amount} help="trade_bot_grid_usdt_desc" unit={store.getState().common.symbolUnit} />
      <AmountSlider {...amount} min={least} max={Math.max(balance, least)} />
      <NamedFigure
        form={form}
        label="trade_plan_expenditure"
        read={() => dollars(form.total, 0)}
        warns={() => !form.isEdit && form.total > form.balance}
      />
    </Section>
  );
}

/** One amount for each grid of every chosen coin. */
export function BatchFunds({form}: {form: GridFunds}) {
  const most = useWatched(form, () => Math.max(form.balance, 1));
  const amount = {form, field: form.usdt, label: 'trade_bot_usdt'};
  return (
    <Section>
      <AvailableLine form={form} read={() => String(form.balance)} warns={() => form.balance < form.total} />
      <AmountField {...amount} help="trade_strategy_usdt_desc" unit={store.getState().common.symbolUnit} />
      <AmountSlider {...amount} min={most > 1 ? 1 : 0} max={most} disabled={most <= 1} />
    </Section>
  );
}
