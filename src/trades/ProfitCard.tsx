/*
 * Draws the card with the totals of the running bots, first for spot and then for futures. The
 * card takes ready totals as a prop and loads nothing itself; each market's four numbers are
 * spread into the same block of figures, which turns them into text and colour. The futures title
 * doubles as a help button, but only while there is a ratio to explain.
 */
import {memo} from 'react';
import {I18nManager, StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../core/helpers/decimals';
import {isNarrow} from '../core/helpers/screen';
import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {AlertEx} from '../ui/AlertEx';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {plainMoney} from './botFace';
import {profitText} from './profitFigures';
import type {MarketTotals, Totals} from './TradeSpotController';

interface ProfitCardProps {
  /**
   * Undefined until totals are known. The card keeps its full layout meanwhile, with NO_FIGURE in
   * the place of each number.
   */
  totals: Totals | undefined;
  /** The user's colours for rises and falls: another choice draws the card again. */
  colourRule: number;
  /** The futures positions against the account's equity, "1.8X"; may be empty. */
  ratio: string;
}

/** What the running bots hold and have earned, on spot and on futures. */
export const ProfitCard = memo(function ProfitCard({totals, ratio}: ProfitCardProps) {
  // The colour rule isn't read here. It is a prop because getUpDownColor takes its colours from
  // outside React, where memo can't notice a change.
  const colours = useColours();
  const title = [styles.title, {color: colours.lv1_title}];
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <Text style={title}>{LANAGER_STR('home_totalusdt_spot')}</Text>
      <Figures {...totals?.spot} />
      <Touchable
        disabled={!ratio}
        role={ratio ? 'button' : undefined}
        hitSlop={10}
        onPress={() => void AlertEx.ShowHelpTips(LANAGER_STR('trade_future_levage_desc'))}
        style={styles.futures}>
        <Text numberOfLines={1} style={title}>
          {LANAGER_STR('home_totalusdt_futures')}
          {ratio !== '' && `(${ratio})`}
          {ratio !== '' && <Text style={{color: colours.primary}}> ?</Text>}
        </Text>
      </Touchable>
      <Figures {...totals?.futures} />
    </View>
  );
});

/**
 * Partial, because spreading an undefined market adds no props: all four values then arrive as
 * undefined, not as 0.
 */
function Figures({positions, today, realised, floating}: Partial<MarketTotals>) {
  const colours = useColours();
  const figure = (label: TextKey, text: string, color: string) => (
    <View style={styles.figure}>
      <Text numberOfLines={2} style={[styles.label, {color: colours.lv2_title}]}>
        {LANAGER_STR(label)}
      </Text>
      <Text numberOfLines={1} style={[styles.value, {color}]}>
        {text}
      </Text>
    </View>
  );
  // The test is for undefined and not for a falsy value, so a real 0 is still written as a profit,
  // and only an unknown value gives NO_FIGURE in the neutral colour.
  const profit = (label: TextKey, value?: number) =>
    value === undefined
      ? figure(label, NO_FIGURE, colours.lv1_title)
      : figure(label, profitText(value, I18nManager.isRTL), NIM_COMMONMANAGER.getUpDownColor(value));
  return (
    <View style={styles.figures}>
      {figure(
        'trade_bot_voume_usdttotal',
        positions === undefined ? NO_FIGURE : plainMoney(positions),
        colours.lv1_title,
      )}
      {profit('common_today', today)}
      {profit('trade_achieve_profitability', realised)}
      {profit('trade_floating_gains', floating)}
    </View>
  );
}

/**
 * The row stretches its four figures to one height, and space-between pushes each value to the
 * bottom. So the values stay on one line even when only one of the labels wraps.
 */
const styles = StyleSheet.create({
  // On the smallest phones the longest label, the German "Unrealisierter", takes all that a column has.
  card: {marginHorizontal: 12, marginVertical: 10, padding: 12, paddingHorizontal: isNarrow ? 8 : 12, borderRadius: 10},
  title: {fontSize: 14, fontWeight: 'bold'},
  futures: {alignSelf: 'flex-start', marginTop: 14},
  figures: {flexDirection: 'row', gap: isNarrow ? 4 : 6, marginTop: 8},
  figure: {flex: 1, justifyContent: 'space-between', gap: 4},
  label: {fontSize: isNarrow ? 10 : 11},
  value: {fontSize: 14, fontWeight: 'bold'},
});
