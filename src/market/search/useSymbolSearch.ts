/*
 * Holds the state that the search screens share and leaves to the caller's `search` what a search
 * does. The history on screen is a copy of the stored one.
 */
import {useCallback, useEffect, useState} from 'react';

import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {clearSearchHistory, insertSearch, readSearchHistory} from './searchHistory';

/** What both search screens hold: the text, the earlier searches and the hot coins. */
export function useSymbolSearch(navigation: ScreenNavigation, search: (text: string) => void) {
  const [value, setValue] = useState('');
  const [history, setHistory] = useState(readSearchHistory);
  const [hotCoins] = useState(() => NIM_APPMODEL.MarketState.hotSymbolArray);

  useEffect(() => {
    // The other search screen writes to the same stored list, so it is read again on return.
    const subscription = navigation.addListener('willFocus', () => setHistory(readSearchHistory()));
    return () => subscription.remove();
  }, [navigation]);

  /** Keeps a text that found something. */
  const remember = useCallback((text: string) => {
    insertSearch(text);
    // Read back because storing trims and removes doubles: " ETH " added to BTC, ETH gives ETH,
    // BTC.
    setHistory(readSearchHistory());
  }, []);

  return {
    value,
    setValue,
    history,
    hotCoins,
    remember,
    submit() {
      if (value.trim()) search(value);
      else Toast.show(LANAGER_STR('trade_bot_input_symbol_name'));
    },
    takeTag(tag: string) {
      setValue(tag);
      // Passes the tag itself, as `value` still holds the old text until the next render.
      search(tag);
    },
    forget() {
      setValue('');
      setHistory([]);
      clearSearchHistory();
    },
  };
}
