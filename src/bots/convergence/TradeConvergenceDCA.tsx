/*
 * Lays out the form that creates or edits a bot on a pair of coins, and keeps no values or rules
 * of its own. The controller holds the record, and the sections read from it and hand their edits
 * back to it. Leverage goes through the controller's terms and the order lists through its ladder,
 * so the funds and the limits rest on one shared record.
 */
import {StrategyGainLostType} from '../../core/tables/enums';
import type {ScreenProps} from '../../ui/navigationTypes';
import {AISwitch} from '../form/AISwitch';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {RunningModeRow} from '../form/RadioRow';
import {RiskRow} from '../form/RiskRow';
import {FoldingSection} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {LeverageRow} from '../futures/LeverageRow';
import {ListRow, MaxOrdersRow} from '../ladder/LadderRows';
import {FundsSection} from './FundsSection';
import {PairSection} from './PairSection';
import {TradeConvergenceDCAController} from './TradeConvergenceDCAController';

/**
 * A take-profit limit is offered in one type, a stop-loss in both. With PRICE the stop-loss is a
 * percentage, which the controller refuses unless it lies beyond the first interval.
 */
const {LIMIT, PRICE} = StrategyGainLostType;

/** The page that creates or edits a bot on a pair of coins. */
export default function TradeConvergenceDCAPage({navigation}: ScreenProps<'TradeConvergenceDCA'>) {
  const form = useCreationForm(navigation, TradeConvergenceDCAController);
  const {ladder} = form;
  return (
    <FormPage form={form} navigation={navigation}>
      <PairSection form={form} navigation={navigation} />
      <FundsSection form={form} />
      <FoldingSection
        title="trade_bot_set_params"
        startsOpen
        right={<AISwitch form={form} help="my_set_space_future_smart_desc" onChange={form.setAI} />}>
        <LeverageRow terms={form.terms} />
        <RiskRow form={form} onChosen={form.__actionClick} />
        <RunningModeRow form={form} />
        <MaxOrdersRow ladder={ladder} />
        <ListRow ladder={ladder} list="multiply" help="trade_strategy_multiply_desc" />
        <ListRow ladder={ladder} list="margin" help="trade_ralative_margin_desc" />
        <ListRow ladder={ladder} list="profit" help="trade_ralative_profit_desc" />
      </FoldingSection>
      <LimitsSection form={form} gainTypes={[LIMIT]} lostTypes={[LIMIT, PRICE]} />
    </FormPage>
  );
}
