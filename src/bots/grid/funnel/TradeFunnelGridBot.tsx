/*
 * Lays out the form on which a funnel or infinite grid is created or edited. The controller holds
 * the values and rules, and the fields here get the form and one of its number fields to show and
 * change. A form for several coins leaves out the floor price, because each coin gets its own from
 * the service when its order is fitted.
 */
import {NO_FIGURE} from '../../../core/helpers/decimals';
import {store} from '../../../core/registry';
import {StrategyGainLostType} from '../../../core/tables/enums';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {AmountField, FixedField} from '../../form/AmountField';
import {FormPage} from '../../form/FormPage';
import {LimitsSection} from '../../form/LimitsSection';
import {Section} from '../../form/Section';
import {useCreationForm} from '../../form/useCreationForm';
import {useWatched} from '../../../ui/Watched';
import {GridCoins} from '../GridCoins';
import {SplitFunds} from './SplitFunds';
import {TradeFunnelGridController} from './TradeFunnelGridController';

const {LIMIT, PRICE2} = StrategyGainLostType;

/** The page that creates or edits a funnel or an infinite grid. */
export default function TradeFunnelGridBotPage({navigation}: ScreenProps<'TradeFunnelGridBot'>) {
  const form = useCreationForm(navigation, TradeFunnelGridController);
  // A text key with the reason why the interval may not be changed, such as for a followed bot. It
  // is passed to the interval alone, so the total and the share get no lock here.
  const lock = useWatched(form, () => form.lock);
  // A target price suits one coin only, so a form for several offers LIMIT alone, for gain and
  // loss alike.
  const limits = form.isForSeveral ? [LIMIT] : [PRICE2, LIMIT];
  return (
    <FormPage form={form} navigation={navigation}>
      <GridCoins form={form} navigation={navigation} days={30} period="trade_strategy_relative_day30" />
      <Section>
        <AmountField
          form={form}
          field={form.interval}
          label="trade_bot_grid_interval"
          help="trade_bot_funnelGrid_interval_help"
          unit="%"
          lock={lock}
          cover={form.cover}
        />
        <SplitFunds form={form} />
        {!form.isForSeveral && (
          <FixedField
            form={form}
            shows="low"
            label="trade_bot_low"
            help="trade_strategy_grid_low_desc"
            unit={store.getState().common.symbolUnit}
            read={() => (form.isReady ? form.lowValue : NO_FIGURE)}
          />
        )}
      </Section>
      <LimitsSection form={form} gainTypes={limits} lostTypes={limits} startsOpen />
    </FormPage>
  );
}
