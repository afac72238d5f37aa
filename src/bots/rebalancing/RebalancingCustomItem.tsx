/*
 * Draws one coin of a custom basket as a row: its logo and worth, a stepper for its weight, and a
 * button that removes it. The components keep no state of their own. They read the changing
 * figures of `row` through `useWatched` on the form, and hand weights, removals and adjustments
 * back to that same form. Whether the basket is being created or edited decides how the worth
 * reads and whether earlier weights and adjustments appear beside it.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import {StepperInput} from '../form/StepperField';
import type {RebalancingCustomController} from './RebalancingCustomController';
import {RemoveButton} from './RemoveButton';
import type {VORebalancing} from './VORebalancing';
import {LEAST_WEIGHT} from './weights';

const HOLD = {after: 200, every: 250};

interface ItemProps {
  form: RebalancingCustomController;
  row: VORebalancing;
}

/** One coin of the basket with its weight. In an edit a tap on the coin puts money into it, or takes some out. */
export function RebalancingCustomItem({form, row}: ItemProps) {
  const {lock} = form;
  // `lock` is a text key, or undefined while the basket may be changed. When it is set, the press
  // shows that text and the row stays where it is.
  const remove = () => (lock ? Toast.show(LANAGER_STR(lock)) : form.removeSymbol(row));
  return (
    <View style={styles.row}>
      <Worth form={form} row={row} />
      <View style={styles.weight}>
        <StepperInput
          form={form}
          field={row.weight}
          label="trade_rebalancing_smooth"
          aria-label={row.symbolName}
          step={0.1}
          repeats={HOLD}
          unit="%"
          placeholder={`${LEAST_WEIGHT}~100`}
          isQuiet
          lock={lock}
        />
      </View>
      <RemoveButton coin={row.symbolName} isOff={lock !== undefined} onPress={remove} />
    </View>
  );
}

/**
 * Builds the content once and then picks its wrapper, so a coin looks the same whether or not it
 * can be tapped. The worth is rounded for display: 12.6 reads "= $13" in a creation and "= 13u" in
 * an edit.
 */
function Worth({form, row}: ItemProps) {
  const colours = useColours();
  const volume = useWatched(form, () => row.volume);
  const usdt = useWatched(form, () => Math.round(row.usdt));
  // A coin added during this edit has no earlier position to put money into or take it from, so
  // only the older coins of a basket that follows nobody can be tapped.
  const canAdjust = form.isEdit && !form.isFollow && !row.isNew;
  const content = (
    <>
      <CoinLogo coin={row.symbolName} size={28} />
      <View style={styles.figures}>
        <Text numberOfLines={1} style={[styles.volume, {color: colours.lv1_title}]}>
          {`${volume} ${row.symbolName}`}
        </Text>
        <Text numberOfLines={1} style={[styles.usdt, {color: colours.lv2_title}]}>
          {form.isEdit ? `= ${usdt}u` : `= $${usdt}`}
          {form.isEdit && !row.isNew && <Adjusted form={form} row={row} />}
        </Text>
      </View>
      {form.isEdit && <Before form={form} row={row} />}
    </>
  );
  if (!canAdjust) return <View style={styles.coin}>{content}</View>;
  return (
    <Touchable
      aria-label={`${LANAGER_STR('common_adjust')} ${row.symbolName}: ${usdt}u`}
      onPress={() => void form.__overUnder(row)}
      style={styles.coin}>
      {content}
    </Touchable>
  );
}

/** What "Adjust" has changed. */
function Adjusted({form, row}: ItemProps) {
  // The sign is printed apart from the figure, so -25 reads " -25u", 30 reads " +30u" and 0 reads
  // " +0u". The leading space parts it from the worth, as both stand in one line of text.
  const count = useWatched(form, () => row.overUnderCount);
  return (
    <Text style={[styles.count, {color: NIM_COMMONMANAGER.getUpDownColor(count)}]}>
      {` ${count < 0 ? '-' : '+'}${Math.abs(count)}u`}
    </Text>
  );
}

/** The weight before the edit or the last "Adjust"; a new coin had none. */
function Before({form, row}: ItemProps) {
  const colours = useColours();
  const percent = useWatched(form, () => row.orginPercent);
  // This return has to stay below the hooks, which React needs in the same order on each render.
  // An older coin at 0 gets an empty text instead of "0%".
  if (row.isNew) return <Text style={[styles.mark, {color: colours.searchfor}]}>NEW</Text>;
  return <Text style={[styles.mark, {color: colours.lv2_title}]}>{percent > 0 ? `${percent}%` : ''}</Text>;
}

/**
 * The coin asks for a width of 130 and the weight for 148, which makes 282 with the gap. In a
 * narrower row the weight wraps to the next line, and `flex-end` keeps it on the right.
 */
const styles = StyleSheet.create({
  // On a small phone the weight goes under its coin.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: 4,
    paddingTop: 8,
  },
  coin: {flexGrow: 1, flexShrink: 1, flexBasis: 130, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44},
  figures: {flex: 1},
  volume: {fontSize: 13, fontWeight: '500'},
  usdt: {fontSize: 11},
  count: {fontSize: 11, textDecorationLine: 'underline'},
  mark: {fontSize: 10},
  weight: {width: 148},
});
