import {useRef} from 'react';
import type {ScrollView} from 'react-native';

import {StrategyGainLostType} from '../../../core/tables/enums';
import {LANAGER_STR} from '../../../i18n/lookup';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {AmountField} from '../../form/AmountField';
import {FormPage} from '../../form/FormPage';
import {LimitsSection} from '../../form/LimitsSection';
import {Section} from '../../form/Section';
import {TotalsRow} from '../../form/TotalsRow';
import {useCreationForm} from '../../form/useCreationForm';
import {useWatched} from '../../Watched';
import {GridCoins} from '../GridCoins';
import {SplitFunds} from './SplitFunds';
import {TradeFunnelGridController} from './TradeFunnelGridController';

const {LIMIT, PRICE2} = StrategyGainLostType;

/** The page that creates or edits a funnel or an infinite grid. */
export default function TradeFunnelGridBot({navigation}: ScreenProps) {
  const form = useCreationForm(navigation, TradeFunnelGridController);
  const scroll = useRef<ScrollView>(null);
  const lock = useWatched(form, () => form.lock);
  const limits = form.isForSeveral ? [LIMIT] : [PRICE2, LIMIT];
  return (
    <FormPage form={form} navigation={navigation} scroll={scroll}>
      <GridCoins form={form} navigation={navigation} days={30} period="trade_strategy_relative_day30" />
      <Section>
        <AmountField
          form={form}
          field={form.interval}
          label="trade_bot_grid_interval"
          help="trade_bot_funnelGrid_interval_help"
          unit="%"
          lock={lock}
          cover={form.isHideParams ? LANAGER_STR('follow_param_unpublic') : undefined}
        />
        <SplitFunds form={form} />
        {!form.isForSeveral && (
          <TotalsRow form={form} label="trade_bot_low" help="trade_strategy_grid_low_desc" read={() => (form.isReady ? `$${form.floor}` : '--')} />
        )}
      </Section>
      <LimitsSection
        form={form}
        gainTypes={limits}
        lostTypes={limits}
        startsOpen
        onOpen={() => scroll.current?.scrollToEnd()}
      />
    </FormPage>
  );
}
