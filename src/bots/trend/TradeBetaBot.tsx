/*
 * Lays out the form on which a futures trend bot is set up or edited. One controller, made by the
 * hook, is handed to every section, and the parts here keep no state of their own: they read the
 * controller's record and its number fields, and send choices back through it. Amounts come first,
 * then the strategy with its indicators, then a folding section with leverage, number of orders,
 * running mode and direction.
 */
import {dollars, numberText} from '../../core/helpers/amounts';
import {FilterDirType} from '../../core/tables/enums';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {CoinSection} from '../form/CoinSection';
import {NamedFigure} from '../form/FigureLine';
import {FormPage} from '../form/FormPage';
import {RadioRow, RunningModeRow} from '../form/RadioRow';
import {FoldingSection, Section} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {LeverageRow} from '../futures/LeverageRow';
import {QuantityRows} from '../futures/QuantityRows';
import {OrderCountRow, StrategySection} from '../indicators/StrategySection';
import {trendCurve} from '../indicators/trendStrategies';
import {TradeBotBetaController} from './TradeBotBetaController';

/** The page that creates or edits a futures bot that follows a trend. */
export default function TradeBetaBotPage({navigation}: ScreenProps<'TradeBetaBot'>) {
  const form = useCreationForm(navigation, TradeBotBetaController);
  return (
    <FormPage form={form} navigation={navigation}>
      <CoinSection form={form} navigation={navigation} {...trendCurve(form.strategy)} />
      <Funds form={form} />
      <StrategySection form={form} />
      <FoldingSection title="trade_bot_set_params" startsOpen>
        <LeverageRow terms={form.terms} />
        <OrderCountRow form={form} />
        <RunningModeRow form={form} />
        <Directions form={form} />
      </FoldingSection>
    </FormPage>
  );
}

interface PartProps {
  form: TradeBotBetaController;
}

/** The quantity of an order, and what all orders hold together. */
function Funds({form}: PartProps) {
  const colours = useColours();
  const {steps} = form;
  // Worked out from quantity times number of orders, not read from USDTLimit, which the controller
  // sets to the dollars of a single order. With 0.005 coins and 5 orders the line shows 0.025
  // coins and their worth.
  const total = () => `${numberText(form.total)} ${form.symbolName} = ${dollars(steps.worth(form.total), 0)}`;
  return (
    <Section>
      <QuantityRows steps={steps} field={form.quantity} label="trade_bot_futrue_usdt" help="trade_strategy_usdt_desc" />
      <NamedFigure
        form={form}
        shows="USDTLimit"
        label="trade_plan_expenditure"
        read={total}
        color={colours.searchfor}
      />
    </Section>
  );
}

/**
 * The page of a running bot builds the same text keys from the stored direction, so a further
 * direction needs its text under that pattern as well.
 */
const DIRECTIONS = [
  [FilterDirType.BOTH, 'strategy_trend_dir_0'],
  [FilterDirType.LONG, 'strategy_trend_dir_1'],
  [FilterDirType.SHORT, 'strategy_trend_dir_2'],
] as const;

/** Which of the indicator's signals open a position. */
function Directions({form}: PartProps) {
  // The form stays the same object while its record changes, so the direction is watched to keep
  // the marked row in step.
  const chosen = useWatched(form, () => form.record.direction);
  return (
    <RadioRow
      label="strategy_trend_dir"
      help="strategy_trend_dir_desc"
      choices={DIRECTIONS}
      isChosen={(direction) => direction === chosen}
      onChoose={(direction) => form.change({direction})}
    />
  );
}
