/*
 * Switches between suggestions and results according to `searched`: undefined shows the earlier
 * searches and hot coins, a text shows the list of matches. Typing only changes the field;
 * submitting or tapping a tag goes through the hook to `search`. A text joins the history once its
 * list proves to have rows.
 */
import {useEffect, useRef, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {MarketPricePageType} from '../../core/tables/markets';
import type {ScreenProps} from '../../ui/navigationTypes';
import type {TextInputHandle} from '../../ui/TextInput';
import {MarketPricePage} from '../list/MarketPricePage';
import {openPriceChart} from '../priceChart';
import {SearchField} from './SearchField';
import {SearchTags} from './SearchTags';
import {useSymbolSearch} from './useSymbolSearch';

/**
 * Milliseconds that the list of results gets to fill before it is asked whether it found
 * something.
 */
const HISTORY_DELAY = 200;

/** Finds symbols among the futures prices that Home has loaded, and opens their charts. */
export default function HomeSreachPage({navigation}: ScreenProps) {
  const [searched, setSearched] = useState<string>();
  const input = useRef<TextInputHandle>(null);
  const results = useRef<MarketPricePage>(null);
  // On a first search no list is mounted yet, so the last call does nothing. A repeated text
  // changes neither the state nor the list's key, and that call alone refreshes it.
  const search = (text: string) => {
    setSearched(text);
    input.current?.blur();
    // The same text once more: prices may have come since.
    results.current?.pricesService();
  };
  const {value, setValue, history, hotCoins, remember, submit, takeTag, forget} = useSymbolSearch(navigation, search);

  useEffect(() => {
    if (searched === undefined) return undefined;
    const keep = setTimeout(() => results.current?.isHasRecord && remember(searched), HISTORY_DELAY);
    // A text that is replaced or cleared within the delay isn't kept. `remember` has to keep its
    // identity, or each render would start the wait again.
    return () => clearTimeout(keep);
  }, [searched, remember]);

  // Emptying the field by hand comes here too, so the suggestions return either way.
  const clear = () => {
    setValue('');
    setSearched(undefined);
  };
  return (
    <View style={styles.screen}>
      <SearchField
        ref={input}
        value={value}
        onChange={(text) => (text ? setValue(text) : clear())}
        onSearch={submit}
        onClear={clear}
      />
      {searched === undefined ? (
        <ScrollView keyboardShouldPersistTaps="handled">
          {history.length > 0 && (
            <SearchTags title="trade_bot_search_history" tags={history} onPress={takeTag} onClear={forget} />
          )}
          {hotCoins.length > 0 && <SearchTags title="trade_bot_search_hot" tags={hotCoins} onPress={takeTag} />}
        </ScrollView>
      ) : (
        <MarketPricePage
          ref={results}
          key={searched}
          pageType={MarketPricePageType.Search}
          searchSymbol={searched}
          isFuture
          isSmallMarket
          isNoRenderHeader
          onChoose={openPriceChart}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
});
