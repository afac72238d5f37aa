/*
 * Lays out the form for a custom basket, both for a new one and for an edit of a running one. A
 * single controller from `useCreationForm` goes to each section. The sections read it through
 * `useWatched` and write through its fields and methods, so they need no props between them. The
 * coin menu stands beside the form page: the add button opens it through a ref, and the chosen
 * coin comes back into the form by `addSymbol`. An edit also gets a reset button and shows how
 * much money the new total adds or takes out.
 */
import {useRef} from 'react';
import {StyleSheet} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {StrategyGainLostType, TradeBalanceMode} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {SlideSymbolsMenu} from '../../market/choosers/SlideSymbolsMenu';
import type {SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {KitButton} from '../../ui/kit/KitButton';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import {AmountField} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import {AvailableLine} from '../form/FigureLine';
import {FormPage} from '../form/FormPage';
import {LimitsSection} from '../form/LimitsSection';
import {RadioRow} from '../form/RadioRow';
import {Section} from '../form/Section';
import {useCreationForm} from '../form/useCreationForm';
import {BasketFault} from './BasketFault';
import {RebalancingCustomController} from './RebalancingCustomController';
import {RebalancingCustomItem} from './RebalancingCustomItem';
import {ThresholdRow} from './ThresholdRow';

const {PRICE, LIMIT} = StrategyGainLostType;

/**
 * Pairs of a mode and its text key. Without `as const` each pair would widen to an array of modes
 * or strings, and `onChoose` could no longer hand a plain mode to the form.
 */
const MODES = [
  [TradeBalanceMode.Volatility, 'trade_rebalancing_mode_0'],
  [TradeBalanceMode.Average, 'trade_rebalancing_mode_1'],
  [TradeBalanceMode.Capital, 'trade_rebalancing_capital'],
] as const;

/** A basket that is put together coin by coin. Also the page on which a running one is changed. */
export function RebalancingCustomPage({navigation}: Pick<ScreenProps<'Rebalancing'>, 'navigation'>) {
  const form = useCreationForm(navigation, RebalancingCustomController);
  // Null until the menu is mounted, hence the `?.` where the add button opens it.
  const menu = useRef<SlideSymbolsHandle>(null);
  return (
    <>
      <FormPage form={form} navigation={navigation} button={form.isEdit && <ResetButton form={form} />}>
        <Section>
          <Coins form={form} onAdd={() => menu.current?.__choose()} />
        </Section>
        <Section title="trade_bot_amount_desc">
          <Total form={form} />
          <ThresholdRow form={form} />
        </Section>
        <LimitsSection form={form} gainTypes={[PRICE, LIMIT]} lostTypes={[PRICE, LIMIT]} startsOpen />
      </FormPage>
      <SlideSymbolsMenu
        ref={menu}
        navigation={navigation}
        kind={form.record.kind}
        addManualSymbol={['USDT']}
        onMenuItemSelected={({result}) => void form.addSymbol(result)}
      />
    </>
  );
}

/**
 * `form.__reset` is handed over without its object, so it has to stay bound to the form. An
 * ordinary method that uses `this` would lose it here.
 */
function ResetButton({form}: {form: RebalancingCustomController}) {
  const colours = useColours();
  return (
    <KitButton mode="outlined" onPress={form.__reset} labelStyle={{color: colours.lv1_title}} style={styles.reset}>
      {LANAGER_STR('trade_rebalancing_reset')}
    </KitButton>
  );
}

/**
 * Rows are keyed by `symbolName`, so a coin may be in the basket only once; the key also keeps
 * each stepper with its coin when another one is removed. `isFull` is read during the render, not
 * watched, so the add button is as fresh as the last render of this component.
 */
function Coins({form, onAdd}: {form: RebalancingCustomController; onAdd: () => void}) {
  const colours = useColours();
  const rows = useWatched(form, () => form.rows);
  const mode = useWatched(form, () => form.balanceMode);
  // Read on each render and used for both the mode and the add button. The rows check the lock
  // themselves.
  const {lock} = form;
  /** A copied basket answers each tap that would change it. */
  const unlessLocked = (work: () => void) => (lock ? Toast.show(LANAGER_STR(lock)) : work());
  return (
    <>
      <RadioRow
        label="trade_rebalancing_smooth"
        help="trade_rebalancing_smooth_help"
        choices={MODES}
        isChosen={(each) => each === mode}
        onChoose={(each) => unlessLocked(() => void form.balanceModeChange(each))}
      />
      {rows.map((row) => (
        <RebalancingCustomItem key={row.symbolName} form={form} row={row} />
      ))}
      <BasketFault form={form} />
      {!form.basket.isFull && (
        <Touchable onPress={() => unlessLocked(onAdd)} style={styles.add}>
          <Picture source={getImgByName('plus')} style={styles.plus} />
          <Text style={[styles.addLabel, {color: colours.searchfor}]}>
            {LANAGER_STR('trade_rebalancing_add_symbol')}
          </Text>
        </Touchable>
      )}
    </>
  );
}

/** What the bot works with, and in an edit how much of it is put in or taken out now. */
function Total({form}: {form: RebalancingCustomController}) {
  // Watched, so that the upper end of the slider follows the form while the page is open.
  const most = useWatched(form, () => form.mostToSlide);
  // Shared by the typed field and the slider, so that both change the same `form.total` and cannot
  // drift apart.
  const amount = {form, field: form.total, label: 'trade_plan_expenditure'} as const;
  // The warning compares the money that is added now, not the whole total, with the balance. It
  // uses unrounded amounts: 100.5 added to a balance of 100 warns, while exactly 100 does not.
  // Taking money out gives a negative figure, which never exceeds a balance of zero or more.
  return (
    <>
      <AvailableLine
        form={form}
        read={() => dollars(form.userBalance, 0)}
        warns={() => form.totalPlusMinsUSDT > form.userBalance}
      />
      <AmountField
        {...amount}
        help="trade_plan_expenditure_help"
        unit={
          <>
            {store.getState().common.symbolUnit}
            {form.isEdit && <Additions form={form} />}
          </>
        }
      />
      <AmountSlider {...amount} min={1} max={most} />
    </>
  );
}

/**
 * Shows the rounded difference behind the unit: 25.4 reads " | +25u", -30 reads " | -30u" with the
 * minus of the number itself, and 0 reads " | 0u" without a sign.
 */
function Additions({form}: {form: RebalancingCustomController}) {
  const isEmpty = useWatched(form, () => form.total.text === '');
  const added = useWatched(form, () => Math.round(form.totalPlusMinsUSDT));
  // With an empty field there is no total to compare, so nothing is shown. The check comes after
  // both hooks, whose order must not change between renders.
  if (isEmpty) return null;
  const color = NIM_COMMONMANAGER.getUpDownColor(added);
  return <Text style={{color}}>{` | ${added > 0 ? '+' : ''}${added}u`}</Text>;
}

const styles = StyleSheet.create({
  reset: {flex: 1, height: 45},
  add: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: 44, gap: 8},
  plus: {width: 16, height: 16},
  addLabel: {fontSize: 14},
});
