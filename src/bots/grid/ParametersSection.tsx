/*
 * Lays out the folding section in which the user sets how many grids there are, how far apart they
 * lie and how many are bought at the start. It keeps no state: the rows read the form and its
 * fields, and their choices go back to it. The switch in the header calls `setAI`, which resets
 * the inputs of interval and layout and asks the service for new lines.
 */
import {StyleSheet, View} from 'react-native';

import {dollars, numberText} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import {AISwitch} from '../form/AISwitch';
import {AmountField, FixedField} from '../form/AmountField';
import {FigureLine} from '../form/FigureLine';
import {FoldingSection} from '../form/Section';
import {GridCountRow, IntervalRow, LayoutRow, RiskRows} from './LayoutRows';
import type {TradeGridController} from './TradeGridController';

/** How the grid lies under the price. */
export function ParametersSection({form}: {form: TradeGridController}) {
  // The amount of the initial grids and the lowest price hang on one coin's price, so a batch
  // shows neither. Until the form is ready, the lowest price is a placeholder.
  return (
    <FoldingSection
      title="trade_bot_set_params"
      startsOpen
      right={<AISwitch form={form} help="my_set_space_future_smart_aigrid_desc" onChange={form.setAI} />}>
      <RiskRows form={form} />
      <GridCountRow form={form} />
      <AmountField
        form={form}
        field={form.firstLoss}
        label="grid_stop_loss"
        help="trade_bot_grid_stop_loss_help"
        unit="%"
        placeholder={LANAGER_STR('common_optional')}
      />
      <IntervalRow form={form} help="trade_bot_funnelGrid_interval_help" />
      <LayoutRow form={form} />
      <View>
        <AmountField
          form={form}
          field={form.firstGrids}
          label="trade_bot_firstusdt"
          help="trade_bot_firstusdt_help"
          unit={LANAGER_STR('common_grid_unit')}
        />
        {!form.isBatch && (
          <FigureLine form={form} name="= " read={() => dollars(form.firstAmount, 0)} style={styles.firstAmount} />
        )}
      </View>
      {!form.isBatch && (
        <FixedField
          form={form}
          shows="low"
          label="trade_bot_support"
          help="trade_bot_sport_support_help"
          prefix="$"
          read={() => (form.isReady ? numberText(form.lowValue) : NO_FIGURE)}
        />
      )}
    </FoldingSection>
  );
}

/**
 * Lies over the top end corner of the field, so it takes no height of its own.
 */
const styles = StyleSheet.create({
  firstAmount: {position: 'absolute', top: 0, end: 2, fontSize: 11},
});
