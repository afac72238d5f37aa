import {dollars, numberText} from '../../core/helpers/amounts';
import {StrategyGainLostType} from '../../core/tables/enums';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useColours} from '../../ui/theme/useColours';
import {CoinSection} from '../form/CoinSection';
import {NamedFigure} from '../form/FigureLine';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {Section} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {QuantityRows} from '../futures/QuantityRows';
import {SideButtons} from '../futures/SideButtons';
import {BatchFunds} from '../grid/FundsSection';
import {DualParameters} from './DualParameters';
import {TradeDualGridController} from './TradeDualGridController';

const {PRICE, LIMIT} = StrategyGainLostType;

/** The page that creates or edits a dual grid. */
export default function TradeDualGridBotPage({navigation}: ScreenProps<'TradeDualGridBot'>) {
  const form = useCreationForm(navigation, TradeDualGridController);
  return (
    <FormPage form={form} navigation={navigation}>
      {form.isBatch ? (
        <BatchFunds form={form}>
          <SideButtons terms={form.terms} />
        </BatchFunds>
      ) : (
        <>
          <CoinSection form={form} navigation={navigation} />
          <Funds form={form} />
        </>
      )}
      <DualParameters form={form} />
      <LimitsSection form={form} gainTypes={[LIMIT]} lostTypes={[LIMIT, PRICE]} />
    </FormPage>
  );
}

/** The side, the quantity of each grid, and what all grids hold together. */
function Funds({form}: {form: TradeDualGridController}) {
  // At today's price, as the order of one grid above it: a running bot's total in dollars is that of its launch.
  const total = () => {
    const {totalUsdtFutureValue: quantity, steps, symbolName} = form;
    return `${numberText(quantity)} ${symbolName} = ${dollars(steps.worth(quantity), 0)}`;
  };
  return (
    <Section>
      <SideButtons terms={form.terms} />
      <QuantityRows steps={form.steps} field={form.usdt} label="trade_bot_grid_usdt" help="trade_bot_grid_usdt_desc" />
      <NamedFigure
        form={form}
        shows="USDTLimit"
        label="trade_plan_expenditure"
        read={total}
        color={useColours().searchfor}
      />
    </Section>
  );
}
