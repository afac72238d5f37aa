/*
 * Builds the form for a basket out of the account's holdings, with one row per coin in which its
 * amount is typed. The controller made by useCreationForm owns the rows and holdings, and the
 * components read both through useWatched and send changes back to that controller. Holdings load
 * and fail on their own, so the rows give way to a loading or failure view while the threshold and
 * limits stay on screen. A pull reloads the holdings, and its flag is passed down so that two
 * spinners never show at once.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {StrategyGainLostType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {AmountInput} from '../form/AmountField';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {MESSAGE_HEIGHT} from '../form/NumberBox';
import {Section} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {BasketFault} from './BasketFault';
import {RebalancingMapController} from './RebalancingMapController';
import type {VOMapRebalancing} from './RebalancingMapController';
import {RemoveButton} from './RemoveButton';
import {ThresholdRow} from './ThresholdRow';

/**
 * The gain and the loss limit are both offered just these two kinds.
 */
const {PRICE, LIMIT} = StrategyGainLostType;

/** A basket made of what the account holds. */
export function RebalancingMapPage({navigation}: Pick<ScreenProps<'Rebalancing'>, 'navigation'>) {
  const colours = useColours();
  const form = useCreationForm(navigation, RebalancingMapController);
  const {holdings} = form;
  const isLoading = useWatched(holdings, () => holdings.state.isLoading);
  // Tells a reload begun by pulling from the first load and from a retry in the failure view,
  // which both leave it false.
  const [isPulled, setPulled] = useState(false);
  // Setting state while rendering makes React render this component again at once, before its
  // children. The second pass finds isPulled false, so it ends there. A pull that failed is
  // cleared in the same way, which lets Rows show the failure.
  if (isPulled && !isLoading) setPulled(false);
  const pull = () => {
    // The flag lasts only if the holdings are loading by the next render, since the check above
    // clears it otherwise. So the reload starts first.
    holdings.reload();
    setPulled(true);
  };
  const note = [styles.note, {color: colours.lv2_title}];
  return (
    <FormPage form={form} navigation={navigation} refresh={{refreshing: isPulled, onRefresh: pull}}>
      <Section>
        <Rows form={form} isPulled={isPulled} />
        <Text style={note}>{LANAGER_STR('trade_rebalancing_map_tips')}</Text>
      </Section>
      <Section>
        <ThresholdRow form={form} />
      </Section>
      <LimitsSection form={form} gainTypes={[PRICE, LIMIT]} lostTypes={[PRICE, LIMIT]} startsOpen />
      <Text style={[note, styles.pull]}>{LANAGER_STR('common_refresh')}</Text>
    </FormPage>
  );
}

/**
 * The order of the checks matters: a pull hides everything, then loading or failure takes the
 * place of the rows, and only loaded holdings can lead to the text for an empty list.
 */
function Rows({form, isPulled}: {form: RebalancingMapController; isPulled: boolean}) {
  const colours = useColours();
  const {holdings} = form;
  const rows = useWatched(form, () => form.rows);
  const state = useWatched(holdings, () => holdings.state);
  // A pull has a spinner of its own.
  if (isPulled) return null;
  // The reload function is handed over without its object, so it has to work unbound.
  if (state.isLoading || state.hasFailed) {
    return <NotYetLoaded hasFailed={state.hasFailed} reload={holdings.reload} style={styles.loading} />;
  }
  // Rows are keyed by coin, so a coin may occur only once in form.rows.
  return (
    <>
      {rows.map((row) => (
        <RebalancingMapItem key={row.symbolName} form={form} row={row} />
      ))}
      {rows.length === 0 && (
        <Text style={[styles.none, {color: colours.lv1_title}]}>{LANAGER_STR('trade_rebalancing_map_no_symbol')}</Text>
      )}
      <BasketFault form={form} />
    </>
  );
}

/** One holding: what it is worth, and how much of it goes into the basket. */
function RebalancingMapItem({form, row}: {form: RebalancingMapController; row: VOMapRebalancing}) {
  const colours = useColours();
  // Watched on the form and not on the row, as a share also moves when another coin's amount does.
  // It must be a number even for an empty amount, because toFixed is called on it: 33.333 reads "=
  // 33.3 %".
  const percent = useWatched(form, () => form.percentOf(row));
  const small = [styles.small, {color: colours.lv2_title}];
  return (
    <View style={styles.row}>
      <View style={styles.coin}>
        <CoinLogo coin={row.symbolName} size={28} />
        <View style={styles.held}>
          <Text numberOfLines={1} style={[styles.volume, {color: colours.lv1_title}]}>
            {`${UtilsEx.converToValidFixed(row.volume, 2)} ${row.symbolName}`}
          </Text>
          <Text style={small}>{`= ${UtilsEx.converToValidFixed(row.orginAmount, 2)} u`}</Text>
        </View>
      </View>
      <View style={styles.amount}>
        <AmountInput form={form} field={row.field} label="my_energy_bill_amount" aria-label={row.symbolName} unit="u" />
      </View>
      <View style={styles.weight}>
        <Text style={[small, styles.percent]}>{`= ${percent.toFixed(1)} %`}</Text>
        <RemoveButton coin={row.symbolName} onPress={() => form.removeRow(row)} />
      </View>
    </View>
  );
}

/**
 * A row fits on one line from a width of 323: 115 for the coin, 104 for the amount, 92 for the
 * weight (50 + 6 + the button's 36) and two gaps of 6.
 */
const styles = StyleSheet.create({
  loading: {paddingVertical: 30},
  // On a small phone the weight goes under the amount.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'center',
    columnGap: 6,
    paddingTop: MESSAGE_HEIGHT,
  },
  coin: {flexGrow: 1, flexShrink: 1, flexBasis: 115, flexDirection: 'row', alignItems: 'center', gap: 6},
  held: {flex: 1},
  volume: {fontSize: 13, fontWeight: '500'},
  small: {fontSize: 11},
  amount: {width: 104},
  weight: {flexDirection: 'row', alignItems: 'center', gap: 6},
  percent: {width: 50, textAlign: 'right'},
  note: {fontSize: 12, lineHeight: 18, paddingTop: 12},
  none: {fontSize: 14, textAlign: 'center', paddingTop: 24, paddingBottom: 12},
  pull: {textAlign: 'center'},
});
