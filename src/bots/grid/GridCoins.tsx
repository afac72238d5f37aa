import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {dollars} from '../amounts';
import {CoinSection} from '../form/CoinSection';
import {NamedFigure} from '../form/FigureLine';
import {Section} from '../form/Section';
import {useWatched} from '../../ui/Watched';
import type {GuidedGridController} from './GuidedGridController';
import {coinName} from './launchEachCoin';

interface GridCoinsProps {
  form: GuidedGridController;
  navigation: ScreenNavigation;
  /** The period of the price curve of a single coin. */
  days?: number;
  period?: TextKey;
}

/** What the grid is launched on: one coin with its prices, or all the chosen ones. */
export function GridCoins({form, navigation, ...curve}: GridCoinsProps) {
  const title = useWatched(form, () => form.openSymbols.map(coinName).join('/'));
  const {isBatch, isForSeveral} = form;
  useEffect(() => {
    // The title names the coins, which change: a single one can be exchanged here, and those whose bots have started
    // leave.
    if (isBatch && title) navigation.setOptions({title});
  }, [navigation, isBatch, title]);
  return isForSeveral ? <ChosenCoins form={form} /> : <CoinSection form={form} navigation={navigation} {...curve} />;
}

/** Each coin gets a bot of its own: this says which, and what they take together. */
function ChosenCoins({form}: {form: GuidedGridController}) {
  const colours = useColours();
  useWatched(form, () => form.openSymbols.length);
  const symbols = form.openSymbols;
  return (
    <Section>
      <View style={styles.coins}>
        <Text style={[styles.count, {color: colours.lv1_title}]}>
          {LANAGER_STR('batch_selected_symbol', symbols.length)}
        </Text>
        <Text style={[styles.names, {color: colours.lv2_title}]}>{symbols.map(coinName).join(', ')}</Text>
      </View>
      <NamedFigure
        form={form}
        label="trade_bot_together"
        read={() => dollars(form.needOfAll, 0)}
        warns={() => form.needOfAll > form.userBalance}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  coins: {paddingVertical: 8, gap: 4},
  count: {fontSize: 15, fontWeight: '600'},
  names: {fontSize: 13, lineHeight: 19},
});
