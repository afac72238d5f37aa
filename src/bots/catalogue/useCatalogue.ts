import {useCallback, useEffect, useRef, useState} from 'react';

import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {HomeModeState} from '../../market/prices/HomeModeState';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {onUserLeft, useInFront} from '../../ui/screenState';

/** Futures first; within each market the service's order. */
function parseData(): VOBotStrategy[] {
  const {futureStrategyList, spotStrategyList} = NIM_APPMODEL.HomeState;
  return [...futureStrategyList, ...spotStrategyList];
}

/**
 * The strategies that the service offers, asked for at each visit and for each user. Placeholders stand in until
 * the first answer; a failed request leaves what is there.
 */
export function useCatalogue(isFocused: boolean, userId: number) {
  const [dataList, setDataList] = useState(() => HomeModeState.mockStrategyData());
  const [isRefreshing, setRefreshing] = useState(false);
  const turn = useRef(0);

  const loadingData = useCallback(() => {
    const own = ++turn.current;
    void WebInterfaceManager.getStrategies().then(({code}) => {
      if (own !== turn.current) return;
      if (code === ErrorCode.OK) setDataList(parseData());
      setRefreshing(false);
    });
  }, []);

  const isShown = useInFront() && isFocused;
  useEffect(() => {
    if (isShown) loadingData();
  }, [isShown, userId, loadingData]);
  useEffect(
    () =>
      // The list also counts the running bots of the user who has left.
      onUserLeft(() => {
        turn.current++;
        setDataList(HomeModeState.mockStrategyData());
        setRefreshing(false);
      }),
    [],
  );

  const refresh = useCallback(() => {
    setRefreshing(true);
    loadingData();
  }, [loadingData]);
  return {dataList, isRefreshing, refresh};
}
