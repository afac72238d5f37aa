/*
 * Shows the user's energy balance on a card, warns when it has fallen below zero, and explains the
 * rules of energy underneath. The figure comes from a reading of `energySource` that is tied to
 * whether the page is in sight. The same reading drives the failure notice, whose retry button
 * calls its `reload`. The header icon leads on to the log of consumed energy.
 */
import {ScrollView, StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import {getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {useReading} from '../../ui/useReading';
import {energySource, isMissing} from '../readings';
import {cents} from '../records/recordTexts';
import {useHeaderIcon} from '../useHeaderIcon';

/** The balance of energy, "Gas" to its users, from which the bots pay their fees. */
export default function HomeEngryPage({navigation}: ScreenProps<'Engry'>) {
  const colours = useColours();
  const theme = useThemeName();
  const symbolUnit = useAppSelector((state) => state.common.symbolUnit);
  // `energySource` takes no query, hence the `undefined`.
  const balance = useReading(energySource, undefined, useShown(navigation));
  // The 0 only serves the comparison and the formatting below. The card tests `balance.value`
  // itself, so a balance that has not been read shows `NO_FIGURE` and not a false 0.
  const energy = balance.value ?? 0;
  useHeaderIcon(navigation, 'rechange_record', 'assets_energy_record', () =>
    navigation.navigate('HomeConsumeEngryLog'),
  );

  // Strictly below zero: a balance of 0 keeps the normal colour and no hint, while -3.5 changes
  // the colour of the figure and brings up the alert.
  const isShowEnergyNotEnough = energy < 0;
  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <Picture source={getImgThemeName('energy_balance', theme)} resizeMode="stretch" style={styles.card}>
          <Text style={[styles.name, {color: colours.lv1_title}]}>{LANAGER_STR('my_energy_remain_amount')}</Text>
          <Text style={[styles.balance, {color: isShowEnergyNotEnough ? colours.invest_money : colours.lv1_title}]}>
            {balance.value === undefined ? NO_FIGURE : UtilsEx.getThoundsStr(cents(energy))}
          </Text>
        </Picture>
        {isShowEnergyNotEnough && (
          <Text role="alert" style={[styles.hint, {color: colours.invest_money}]}>
            {`${LANAGER_STR('common_title_label')}: ${LANAGER_STR('energy_hint')}`}
          </Text>
        )}
        {isMissing(balance) && <LoadFailure onRetry={balance.reload} />}
        <View style={[styles.note, {backgroundColor: colours.block}]}>
          <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
            {LANAGER_STR('buy_shop_energy_title')}
          </Text>
          <Text style={[styles.rules, {color: colours.lv2_title}]}>
            {LANAGER_STR('buy_shop_energy_desc', symbolUnit, symbolUnit)}
          </Text>
        </View>
      </ScrollView>
    </>
  );
}

/**
 * The name is placed absolutely in the card's corner, so it takes no room in the layout and the
 * balance stays in the exact centre.
 */
const styles = StyleSheet.create({
  page: {padding: 15, gap: 15},
  card: {height: 160, borderRadius: 12, alignItems: 'center', justifyContent: 'center'},
  name: {position: 'absolute', top: 15, start: 15, fontSize: 16, fontWeight: 'bold'},
  balance: {fontSize: 32, lineHeight: 40, fontWeight: 'bold'},
  hint: {fontSize: 12, lineHeight: 17, fontWeight: 'bold'},
  note: {padding: 15, gap: 8, borderRadius: 12},
  title: {fontSize: 14, fontWeight: 'bold'},
  rules: {fontSize: 13, lineHeight: 22},
});
