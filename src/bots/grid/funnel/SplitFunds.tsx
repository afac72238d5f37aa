import {StyleSheet, View} from 'react-native';

import {store} from '../../../core/registry';
import {LANAGER_STR} from '../../../i18n/lookup';
import {Text} from '../../../ui/Text';
import {useColours} from '../../../ui/theme/useColours';
import {AmountField} from '../../form/AmountField';
import {AmountSlider} from '../../form/AmountSlider';
import {useWatched} from '../../Watched';
import {MOST_SHARE} from './TradeFunnelGridController';
import type {TradeFunnelGridController} from './TradeFunnelGridController';

/** The total, and how much of it is held in the coin. */
export function SplitFunds({form}: {form: TradeFunnelGridController}) {
  const colours = useColours();
  const balance = useWatched(form, () => form.balance);
  const leastTotal = useWatched(form, () => form.leastTotal);
  const mostTotal = useWatched(form, () => form.mostTotal);
  // The slider moves in whole percents.
  const leastShare = useWatched(form, () => Math.ceil(form.leastShare));
  const isShort = useWatched(form, () => !form.isEdit && form.total.value > form.balance);
  const coinPart = useWatched(form, () => form.coinPart);
  const usdtPart = useWatched(form, () => form.usdtPart);
  const part = [styles.part, {color: colours.lv1_title}];
  return (
    <>
      <Text style={[styles.available, {color: isShort ? colours.textinput_error_color : colours.searchfor}]}>
        {`${LANAGER_STR('common_can_use')}${balance === 0 ? '$0.00' : `$${Math.trunc(balance)}`}`}
      </Text>
      <AmountField form={form} field={form.total} label="trade_plan_expenditure" unit={store.getState().common.symbolUnit} />
      <AmountSlider
        form={form}
        field={form.total}
        label="trade_plan_expenditure"
        min={leastTotal}
        max={form.isEdit ? mostTotal : Math.max(Math.trunc(balance), leastTotal)}
      />
      <View style={styles.parts}>
        <Text style={part}>{coinPart}</Text>
        <Text style={part}>{usdtPart}</Text>
      </View>
      <AmountSlider form={form} field={form.share} label="trade_bot_coin_share" min={leastShare} max={MOST_SHARE} />
    </>
  );
}

const styles = StyleSheet.create({
  available: {fontSize: 13, textAlign: 'right', marginTop: 8},
  parts: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 8, marginTop: 4},
  part: {fontSize: 13, fontWeight: '500'},
});
