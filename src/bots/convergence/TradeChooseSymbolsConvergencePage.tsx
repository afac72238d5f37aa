/*
 * Draws the panel for choosing a pair: two coin fields with an Ok button above three tabs of
 * prices. The state is kept in the PairChoice passed in, so texts and tab survive when the panel
 * is taken down. Typing and taps on rows go to that object, and useWatched brings its changes back
 * to the fields, the button and the tabs. Mounting starts the price polling, and unmounting ends
 * it.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {LANAGER_STR} from '../../i18n/lookup';
import {MarketPricePage} from '../../market/list/MarketPricePage';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {MainButton} from '../../ui/kit/MainButton';
import {TabPage} from '../../ui/kit/TabPage';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {PAIR_TABS} from './PairChoice';
import type {PairChoice} from './PairChoice';

interface ChoiceProps {
  choice: PairChoice;
}

/** The panel in which the two coins of a convergence bot are chosen: a hot pair, or two coins of one's own. */
export function TradeChooseSymbolsConvergencePage({choice}: ChoiceProps) {
  const colours = useColours();
  const index = useWatched(choice, () => choice.pageIndex);
  // True only while typed coins wait for fresh tickers. PairChoice turns down a further Ok during
  // that time.
  const isChecking = useWatched(choice, () => choice.isChecking);
  useEffect(() => {
    choice.__open();
    // Besides stopping the timer, this marks a check still under way as outdated, so an answer
    // that comes after the panel has gone chooses nothing.
    return () => choice.__close();
  }, [choice]);
  return (
    <View style={styles.panel}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
        {LANAGER_STR('trade_custom_crypto')}
      </Text>
      <View style={styles.coins}>
        <CoinInput
          choice={choice}
          place="firstSymbol"
          placeholder="ETH"
          onSubmitEditing={() => void choice.endFirst()}
        />
        <Text style={{color: colours.lv2_title}}>/</Text>
        <CoinInput choice={choice} place="secSymbol" placeholder="BTC" />
        <MainButton loading={isChecking} onPress={() => void choice.__ok()} style={styles.ok}>
          {LANAGER_STR('common_ok')}
        </MainButton>
      </View>
      <TabPage
        lazy
        navigationState={{index, routes: PAIR_TABS.map(({key, name}) => ({key, title: LANAGER_STR(name)}))}}
        onIndexChange={choice.setPageIndex}
        renderScene={({route}) => <PriceTab choice={choice} tab={route.key as PriceTabProps['tab']} />}
        initialLayout={{width: Common.OPEN_MENU_OFFSET_WIDTH()}}
      />
    </View>
  );
}

interface CoinInputProps extends ChoiceProps {
  place: 'firstSymbol' | 'secSymbol';
  placeholder: string;
  /**
   * With a handler the return key submits without blurring the field, as endFirst moves the focus
   * itself or leaves it there for a correction. Without one the field blurs.
   */
  onSubmitEditing?: () => void;
}

function CoinInput({choice, place, placeholder, onSubmitEditing}: CoinInputProps) {
  const colours = useColours();
  // The text lives in the choice, not here: that is how a tapped row can fill the field and a
  // refused coin can empty it.
  const text = useWatched(choice, () => choice[place]);
  return (
    <TextInput
      ref={choice.inputs[place]}
      aria-label={`${LANAGER_STR('trade_custom_crypto')}: ${placeholder}`}
      value={text}
      placeholder={placeholder}
      placeholderTextColor={colours.lv4_title}
      maxLength={8}
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="off"
      returnKeyType="done"
      submitBehavior={onSubmitEditing ? 'submit' : 'blurAndSubmit'}
      onSubmitEditing={onSubmitEditing}
      onChangeText={(typed) => choice.fill({[place]: typed})}
      style={[styles.input, {color: colours.lv1_title, borderColor: colours.input_border}]}
    />
  );
}

interface PriceTabProps extends ChoiceProps {
  /**
   * The routes above are made from PAIR_TABS, so the cast of route.key to this type holds.
   */
  tab: (typeof PAIR_TABS)[number]['key'];
}

function PriceTab({choice, tab}: PriceTabProps) {
  const theme = useThemeName();
  // Rows that are there win over a failure, since PairChoice marks a tab as failed after each
  // load, even one that succeeded. The failure therefore shows only when a load has ended and the
  // list is still empty.
  const rows = useWatched(choice, () => choice.rowsOf(tab));
  if (rows !== 'there') {
    return (
      <View style={styles.waiting}>
        {rows === 'failed' ? <LoadFailure onRetry={choice.loadAgain} /> : <ActivityIndicator />}
      </View>
    );
  }
  return (
    <MarketPricePage
      ref={(list) => {
        // PairChoice calls pricesService on this list when prices arrive. React passes null when
        // the list unmounts, and a tab not yet drawn has no entry; the optional call there skips
        // both.
        choice.lists[tab] = list;
      }}
      currentTheme={theme}
      pageType={tab}
      isFuture
      isSmallMarket
      onChoose={choice.__itemClick2}
    />
  );
}

const styles = StyleSheet.create({
  panel: {flex: 1, paddingTop: 12},
  title: {fontSize: 16, fontWeight: '600', paddingHorizontal: 12},
  coins: {flexDirection: 'row', alignItems: 'center', gap: 6, padding: 12},
  input: {flex: 1, minWidth: 0, height: 44, borderWidth: 1, borderRadius: 8, paddingHorizontal: 8, fontSize: 15},
  ok: {height: 44},
  waiting: {paddingTop: 80},
});
