/** What the three pages show of the exchange account. */
import {StyleSheet, View} from 'react-native';

import {ExchangeLogo} from '../../ui/images/ExchangeLogo';
import {LANAGER_STR} from '../../i18n/lookup';
import {exchangeName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {Funds} from '../readings';
import {Eye, flipShowMoney, useMoneyText, useShowMoney} from './showMoney';

/** What the tab tells each of its pages. */
export interface AssetsPageProps {
  /** The bound exchange; empty without a key. */
  api: string;
  /**
   * True for the selected page alone, and just while the tab is in sight. The pages load by it, so
   * those beside the selected one ask for nothing.
   */
  isShown: boolean;
}

/** Without a key the app's own logo stands there. */
export function ExchangeHead({api}: {api: string}) {
  const colours = useColours();
  // useShowMoney is a hook although it stands among the props. The switch must therefore be drawn
  // in every case, unlike the name, which is left out without an exchange.
  return (
    <View style={styles.head}>
      <ExchangeLogo exchange={api || 'nimbra'} size={24} />
      {api !== '' && <Text style={[styles.name, {color: colours.lv1_title}]}>{exchangeName(api)}</Text>}
      <Touchable
        role="switch"
        aria-label={LANAGER_STR('assets_show_amounts')}
        aria-checked={useShowMoney()}
        onPress={flipShowMoney}
        style={styles.eye}>
        <Eye />
      </Touchable>
    </View>
  );
}

/** `funds` is absent until they have loaded. */
export function FundsRow({funds, availableLabel}: {funds: Funds | undefined; availableLabel: TextKey}) {
  // Absent funds reach both figures as undefined, not as zero, so that an account still loading
  // doesn't look empty. Only the second label differs between the markets.
  return (
    <View style={styles.figures}>
      <Figure label="total_balance" amount={funds?.equity} />
      <Figure label={availableLabel} amount={funds?.available} />
    </View>
  );
}

/**
 * A component of its own, so that each amount has its own call of the useMoneyText hook.
 */
function Figure({label, amount}: {label: TextKey; amount: number | undefined}) {
  const colours = useColours();
  return (
    <View style={styles.figure}>
      <Text numberOfLines={1} style={[styles.label, {color: colours.lv2_title}]}>
        {LANAGER_STR(label)}
      </Text>
      <Text numberOfLines={1} style={[styles.amount, {color: colours.lv1_title}]}>
        {useMoneyText(amount)}
      </Text>
    </View>
  );
}

/**
 * The head is 44 high, and so is a figure: 16 + 4 + 24. HoldingsPage fits both into a head of
 * fixed height, so a larger size here needs a larger HEAD_HEIGHT there.
 */
const styles = StyleSheet.create({
  head: {height: 44, flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {fontSize: 16, fontWeight: 'bold'},
  eye: {width: 44, height: 44, justifyContent: 'center'},
  figures: {flexDirection: 'row', gap: 12},
  figure: {flex: 1, gap: 4},
  label: {fontSize: 12, lineHeight: 16},
  amount: {fontSize: 18, lineHeight: 24, fontWeight: 'bold'},
});
