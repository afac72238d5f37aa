/*
 * Draws the money part of the grid form: the balance, the total with its input and slider, and the
 * share held in the coin. It keeps no state: both total controls work on form.total and the last
 * slider on form.share, while the figures between them are read back from the form. The total also
 * moves the lower end of the share slider: at 3000 the form gives 3.33, so the slider starts at 4.
 */
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../../core/helpers/amounts';
import {store} from '../../../core/registry';
import {Text} from '../../../ui/Text';
import {useColours} from '../../../ui/theme/useColours';
import {AmountField} from '../../form/AmountField';
import {AmountSlider} from '../../form/AmountSlider';
import {AvailableLine} from '../../form/FigureLine';
import {Place} from '../../form/Place';
import {useWatched} from '../../../ui/Watched';
import {MOST_SHARE} from './TradeFunnelGridController';
import type {TradeFunnelGridController} from './TradeFunnelGridController';

/** The total, and how much of it is held in the coin. */
export function SplitFunds({form}: {form: TradeFunnelGridController}) {
  const colours = useColours();
  // Cut to whole dollars for the slider, as the total is a whole number. With 60.5 available and a
  // least total of 100 the slider ends at 100, so its end cannot fall below its start.
  const balance = useWatched(form, () => form.userBalance);
  const leastTotal = useWatched(form, () => form.totalUSDTMin);
  // Ends the slider only in an edit, where it is the running total plus the balance: 800 and 1000
  // give 1800.
  const mostTotal = useWatched(form, () => form.totalUSDTMax);
  // The slider moves in whole percents.
  const leastShare = useWatched(form, () => Math.ceil(form.slideMarginMin));
  // Cut down here while the USDT part is rounded up, so both add up to the total: 101 at 50% shows
  // $50 and $51.
  const coinPart = useWatched(form, () => form.coinPart);
  const usdtPart = useWatched(form, () => form.usdtPart);
  const part = [styles.part, {color: colours.lv1_title}];
  return (
    <>
      <AvailableLine
        form={form}
        color={colours.searchfor}
        read={() => dollars(Math.trunc(form.userBalance), 0)}
        warns={() => !form.isEdit && form.total.value > form.userBalance}
      />
      <AmountField
        form={form}
        field={form.total}
        label="trade_plan_expenditure"
        unit={store.getState().common.symbolUnit}
      />
      <AmountSlider
        form={form}
        field={form.total}
        label="trade_plan_expenditure"
        min={leastTotal}
        max={form.isEdit ? mostTotal : Math.max(Math.trunc(balance), leastTotal)}
      />
      <Place shows="margin">
        <View style={styles.parts}>
          <Text style={part}>{coinPart}</Text>
          <Text style={part}>{usdtPart}</Text>
        </View>
      </Place>
      <AmountSlider form={form} field={form.share} label="trade_bot_coin_share" min={leastShare} max={MOST_SHARE} />
    </>
  );
}

/**
 * The two parts wrap onto separate lines where the screen is too narrow for both.
 */
const styles = StyleSheet.create({
  parts: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 8, marginTop: 4},
  part: {fontSize: 13, fontWeight: '500'},
});
