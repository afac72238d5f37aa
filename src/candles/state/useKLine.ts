import {useEffect, useRef, useState} from 'react';

import {ExEventEmitter} from '../../core/ExEventEmitter';
import {unattended} from '../../core/helpers/unattended';
import type {ChartParams} from '../../core/routeParams';
import {UPDATE_CANDLESTICK} from '../../core/tables/markets';
import {isIOS} from '../../platform/appInfo';
import {watchAppState} from '../../platform/appState';
import {lockToLandscape, lockToPortrait} from '../../platform/orientation';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {addBackListener} from '../../ui/overlay/backButton';
import {useColourRule, useFocused} from '../../ui/screenState';
import {useThemeName} from '../../ui/theme/useColours';
import {useFinishWork} from '../../ui/useFinishWork';
import {useLatest} from '../../ui/useLatest';
import {useWatched} from '../../ui/Watched';
import {KLineState} from './KLineState';

export type ChartNavigation = ScreenNavigation<'Candlestick'>;

const hideCandlestick = () => ExEventEmitter.emit(UPDATE_CANDLESTICK.UPDATE, {show: false});

const routeOf = (navigation: ChartNavigation): ChartParams => ({
  symbol: navigation.getParam('symbol'),
  symbolKind: navigation.getParam('symbolKind'),
  price: navigation.getParam('price'),
  marketInfo: navigation.getParam('marketInfo'),
  exchange: navigation.getParam('exchange'),
});

/** Passes the focus, the route's parameters and the user's settings on to the state. */
function useScreenLife(kLine: KLineState, navigation: ChartNavigation, isFocused: boolean) {
  const {symbol, symbolKind, price, marketInfo, exchange} = routeOf(navigation);
  const isOpening = useRef(true);
  // The host's handle is attached by then: a child's effects come first.
  useEffect(() => {
    kLine.open();
    return () => kLine.close();
  }, [kLine]);
  useEffect(() => {
    if (!isOpening.current || !isFocused) kLine.setFocused(isFocused);
    if (!isOpening.current && isFocused) kLine.takeRoute({symbol, symbolKind, price, marketInfo, exchange});
    isOpening.current = false;
  }, [kLine, isFocused, symbol, symbolKind, price, marketInfo, exchange]);

  // Else the next return would bring back what the screen was opened with.
  const market = useWatched(kLine, () => kLine.shownMarket);
  const firstMarket = useRef(market);
  useEffect(() => {
    if (market !== firstMarket.current) navigation.setParams(kLine.route);
    firstMarket.current = '';
  }, [kLine, navigation, market]);

  const theme = useThemeName();
  const colourRule = useColourRule();
  useEffect(() => kLine.followSettings(), [kLine, isFocused, theme, colourRule]);
  // No event tells that the account's time zone has arrived, so it is compared at each new price.
  useEffect(() => kLine.day.watch(() => kLine.followSettings()), [kLine]);
}

/** The device lies on its side only while this screen wants it to, however the screen is left. */
function useOrientation(kLine: KLineState, isFocused: boolean) {
  const [isPORTRAIT, setPortrait] = useState(true);
  if (!isFocused && !isPORTRAIT) setPortrait(true);
  useEffect(() => {
    if (isPORTRAIT) return undefined;
    const turn = () => unattended(lockToLandscape(isIOS ? 'right' : 'left'));
    turn();
    // iOS forgets the lock while the app is away.
    const stopWatching = watchAppState((state) => isIOS && state === 'active' && turn());
    return () => {
      stopWatching();
      unattended(lockToPortrait());
    };
  }, [isPORTRAIT]);

  const __landscapePortrait = () => {
    setPortrait(!isPORTRAIT);
    if (isIOS && !isPORTRAIT) kLine.updateKlineChart();
    else kLine.resetKLine();
  };
  return {isPORTRAIT, __landscapePortrait};
}

/** The state of the chart screen, for as long as that is open. */
export function useKLine(navigation: ChartNavigation) {
  const [kLine] = useState(() => new KLineState(routeOf(navigation)));
  const isFocused = useFocused(navigation);
  useScreenLife(kLine, navigation, isFocused);
  useFinishWork(navigation);
  useEffect(
    () => watchAppState((state) => (state === 'active' ? kLine.enterForeground() : kLine.leaveForeground())),
    [kLine],
  );
  const {isPORTRAIT, __landscapePortrait} = useOrientation(kLine, isFocused);

  const leave = () => {
    hideCandlestick();
    navigation.goBack();
  };
  // Registered as the screen opens: popups that open later get the back button first.
  const backActionHandler = useLatest(() => {
    if (!navigation.isFocused()) return false;
    if (isPORTRAIT) leave();
    else __landscapePortrait();
    return true;
  });
  useEffect(() => addBackListener(() => backActionHandler.current()), [backActionHandler]);

  return {kLine, isFocused, isPORTRAIT, __landscapePortrait, leave};
}
