/*
 * Builds the folding section of a dual grid's form in which its parameters are set. One `form`
 * controller is shared by all the rows and holds their values; the components here keep none of
 * their own, and reach it through watches and `read` callbacks. The outer component orders the
 * rows, the next one picks those that fit the sides being traded, and the last draws the input of
 * a single side.
 */
import {StyleSheet, View} from 'react-native';

import {dollars, numberText} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {FutureSideType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {AISwitch} from '../form/AISwitch';
import {AmountField, AmountInput, FixedField} from '../form/AmountField';
import {FigureLine} from '../form/FigureLine';
import {FormRow} from '../form/FormRow';
import {MESSAGE_HEIGHT} from '../form/NumberBox';
import {FoldingSection} from '../form/Section';
import {LeverageRow} from '../futures/LeverageRow';
import {GridCountRow, IntervalRow, LayoutRow, RiskRows} from '../grid/LayoutRows';
import type {GridSide, TradeDualGridController} from './TradeDualGridController';

interface PartProps {
  form: TradeDualGridController;
}

/** How the grids lie around the price. */
export function DualParameters({form}: PartProps) {
  const refusals = useWatched(form, () => form.refusedAmounts);
  // A change of `refusedAmounts` changes the key, so React mounts a new section that starts open,
  // even if the user had folded the old one. Whatever the rows hold locally is lost then, so
  // entered values must live in the form.
  return (
    <FoldingSection
      key={refusals}
      title="trade_bot_set_params"
      startsOpen
      right={<AISwitch form={form} help="my_set_space_future_smart_dualaigrid_desc" onChange={form.setAI} />}>
      <LeverageRow terms={form.terms} />
      <RiskRows form={form} />
      <GridCountRow form={form} repeats />
      <AmountField
        form={form}
        field={form.firstLoss}
        label="grid_stop_loss"
        help="trade_bot_grid_stop_loss_help"
        unit="%"
        placeholder={LANAGER_STR('common_optional')}
        lock={form.isFollow ? form.lock : undefined}
        cover={form.cover}
      />
      <IntervalRow form={form} help="trade_bot_grid_interval_help" />
      <LayoutRow form={form} />
      <SideRows form={form} />
    </FoldingSection>
  );
}

/** For each side that the bot trades: its initial grids, and the price at which its last grid is filled. */
function SideRows({form}: PartProps) {
  // The result is dropped on purpose: the watch is there to draw the rows again when the side
  // changes, since `gridSides` is read below without one.
  useWatched(form, () => form.record.side);
  const sides = form.gridSides;
  const price = (value: number) => (form.isReady ? numberText(value) : NO_FIGURE);
  // Short grids fill as the price rises, so their last one lies at the high; long grids fill on
  // the way down to the low. A bot with both sides shows both prices, and a batch shows neither.
  return (
    <>
      <FormRow label="trade_bot_firstusdt" help="trade_bot_firstusdt_help">
        <View style={styles.sides}>
          {sides.map((side) => (
            <FirstGrids key={side} form={form} side={side} isNamed={sides.length > 1} />
          ))}
        </View>
      </FormRow>
      {!form.isBatch && sides.includes(FutureSideType.DOWN) && (
        <FixedField
          form={form}
          shows="high"
          label="trade_bot_resistance"
          help="trade_bot_futures_resistance_help"
          read={() => price(form.highValue)}
        />
      )}
      {!form.isBatch && sides.includes(FutureSideType.UP) && (
        <FixedField
          form={form}
          shows="low"
          label="trade_bot_support"
          help="trade_bot_futures_support_help"
          prefix="$"
          read={() => price(form.lowValue)}
        />
      )}
    </>
  );
}

/** One side's initial grids, and under them what they hold. */
function FirstGrids({form, side, isNamed}: PartProps & {side: GridSide; isNamed: boolean}) {
  const colours = useColours();
  // With one side this stays empty, and the unit and the spoken label carry no side. The text's
  // key is built from the side's value, so each `GridSide` needs a text of its own.
  const sideName = isNamed ? `(${LANAGER_STR(`trade_future_side_${side}`)})` : '';
  // Only the sign matters here: 1 gives a long side the colour of a gain, and -1 gives a short one
  // that of a loss.
  const color = NIM_COMMONMANAGER.getUpDownColor(side === FutureSideType.UP ? 1 : -1);
  // Passed on as a function, so that the figure line reads the form's figures itself. The quantity
  // is in the coin, and `worth` turns it into dollars, written without decimals.
  const getfirstGridsDesc = () => {
    const quantity = form.firstQuantity(side);
    return `${numberText(quantity)} ${form.symbolName} = ${dollars(form.steps.worth(quantity), 0)}`;
  };
  return (
    <View>
      <AmountInput
        form={form}
        field={form.firstGrids[side]}
        label="trade_bot_firstusdt"
        aria-label={`${LANAGER_STR('trade_bot_firstusdt')}${sideName}`}
        unit={
          <>
            {LANAGER_STR('common_grid_unit')}
            <Text style={{color}}>{sideName}</Text>
          </>
        }
      />
      {!form.isBatch && (
        <FigureLine form={form} name="" read={getfirstGridsDesc} color={colours.searchfor} style={styles.held} />
      )}
    </View>
  );
}

/**
 * The gap between the two sides' inputs comes from the number box's own constant, so the spacing
 * follows when that changes.
 */
const styles = StyleSheet.create({
  sides: {gap: MESSAGE_HEIGHT},
  held: {fontSize: 11, textAlign: 'right'},
});
