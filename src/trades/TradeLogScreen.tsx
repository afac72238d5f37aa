/*
 * Builds the log from the navigation parameters and hands it to the page, and keeps the state of
 * the filter, which the header button toggles.
 */
import {useEffect, useMemo, useState} from 'react';

import type {ScreenProps} from '../ui/navigationTypes';
import {FilterButton} from '../ui/kit/CornerButton';
import {TradeLog} from './log/TradeLog';
import {TradeStrategyLogPage} from './log/TradeStrategyLogPage';
import {useBackPress} from '../ui/overlay/useBackPress';
import {useFocused} from '../ui/screenState';

/** The log of one bot, opened from its page or by a notification, which may turn it to another bot. */
export default function TradeLogScreen({navigation}: ScreenProps<'TradeLog'>) {
  const isFocused = useFocused(navigation);
  const symbol = navigation.getParam('symbol');
  const strategy = navigation.getParam('strategy');
  const kind = navigation.getParam('kind');
  const info = navigation.getParam('info');
  const since = navigation.getParam('since');
  // Changed parameters on the open screen give a new log; a plain redraw keeps the one already
  // loaded.
  const log = useMemo(() => new TradeLog({symbol, strategy, kind, info, since}), [symbol, strategy, kind, info, since]);

  const [isFilterOpen, setFilterOpen] = useState(false);
  // Set while rendering, so React starts again before an open filter is drawn on a screen without
  // focus. The check of isFilterOpen keeps this from looping.
  if (isFilterOpen && !isFocused) setFilterOpen(false);
  useBackPress(() => setFilterOpen(false), isFocused && isFilterOpen);
  useEffect(() => {
    // The updater form reads the newest state, so the header needn't be set again after each
    // toggle.
    navigation.setOptions({headerRight: <FilterButton onPress={() => setFilterOpen((isOpen) => !isOpen)} />});
  }, [navigation]);
  return (
    <TradeStrategyLogPage
      log={log}
      isFocused={isFocused}
      isFilterOpen={isFilterOpen}
      onCloseFilter={() => setFilterOpen(false)}
      fcmRecordId={navigation.getParam('logId')}
    />
  );
}
