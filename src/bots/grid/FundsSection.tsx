/*
 * Builds the funds part of the grid forms in two variants. `Funds` serves a form with its own
 * minimum and total: it sets the amount of one grid against the balance, and then the sum of the
 * bot. `BatchFunds` lists the chosen coins and leaves the amount, its slider and its warning to
 * `UsdtRows`.
 */
import type {ReactNode} from 'react';

import {dollars} from '../../core/helpers/amounts';
import {store} from '../../core/registry';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {BaseController} from '../BaseController';
import {AmountField} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import {ChosenCoins} from '../form/ChosenCoins';
import {AvailableLine, NamedFigure} from '../form/FigureLine';
import {Section} from '../form/Section';
import {UsdtRows} from '../form/UsdtRows';
import type {NumberField} from '../NumberField';

/** A form with one amount for each grid. */
interface GridFunds extends BaseController {
  readonly usdt: NumberField;
  readonly userBalance: number;
  readonly USDTMin: number;
  /**
   * Compared with the whole balance, unlike `usdt`, which is the amount of a single grid.
   */
  readonly totalUsdtFutureValue: number;
}

/** The amount of each grid, up to what the account holds. */
export function Funds({form}: {form: GridFunds}) {
  const colours = useColours();
  const balance = useWatched(form, () => form.userBalance);
  const least = useWatched(form, () => form.USDTMin);
  const amount = {form, field: form.usdt, label: 'trade_bot_grid_usdt'} as const;
  // The two warnings differ: with a balance of 100, an amount of 20 and a total of 160, only the
  // total warns. It stays quiet while a bot is edited. The slider ends at the minimum when the
  // balance is less, so a balance of 10 under a minimum of 16 gives 16 to 16.
  return (
    <Section>
      <AvailableLine
        form={form}
        color={colours.searchfor}
        read={() => dollars(form.userBalance, 0)}
        warns={() => form.userBalance < form.usdt.value}
      />
      <AmountField {...amount} help="trade_bot_grid_usdt_desc" unit={store.getState().common.symbolUnit} />
      <AmountSlider {...amount} min={least} max={Math.max(balance, least)} />
      <NamedFigure
        form={form}
        shows="USDTLimit"
        label="trade_plan_expenditure"
        read={() => dollars(form.totalUsdtFutureValue, 0)}
        warns={() => !form.isEdit && form.totalUsdtFutureValue > form.userBalance}
      />
    </Section>
  );
}

/** One amount for each grid of every chosen coin. `children` stand over it. */
export function BatchFunds({form, children}: {form: GridFunds; children?: ReactNode}) {
  return (
    <>
      <Section>
        <ChosenCoins form={form} />
      </Section>
      <Section>
        {children}
        <UsdtRows form={form} />
      </Section>
    </>
  );
}
