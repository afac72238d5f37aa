import {useEffect, useState} from 'react';

import type {ScreenProps} from '../ui/navigationTypes';
import {FilterButton} from './CornerButton';
import {TradeLog} from './log/TradeLog';
import {TradeStrategyLogPage} from './log/TradeStrategyLogPage';
import {useShown} from './screenState';

/** The log of one bot, opened from its page or by a notification. */
export default function TradeLogScreen({navigation}: ScreenProps) {
  const [log] = useState(
    () =>
      new TradeLog({
        symbol: navigation.getParam('symbol'),
        strategy: navigation.getParam('strategy'),
        kind: navigation.getParam('kind'),
        info: navigation.getParam('info'),
      }),
  );
  const [isFilterOpen, setFilterOpen] = useState(false);
  useEffect(() => {
    navigation.setOptions({headerRight: <FilterButton onPress={() => setFilterOpen((isOpen) => !isOpen)} />});
  }, [navigation]);
  return (
    <TradeStrategyLogPage
      log={log}
      isShown={useShown(navigation)}
      isFilterOpen={isFilterOpen}
      onCloseFilter={() => setFilterOpen(false)}
      markedId={navigation.getParam('logId')}
    />
  );
}
