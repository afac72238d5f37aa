/*
 * Shows a range tab as a live list, either scrolling by itself with its own header or laid out
 * inside a host that scrolls. One `RangeList` holds the rows and the outcome of loads, and
 * `LiveRows` draws from its feed. Loads at mount, from the host, by pulling and by retrying all go
 * through `pricesService`, which reads the newest sort key and callbacks from `latest`.
 */
import {useCallback, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {onAccountChange} from '../../core/accountGuard';
import {isVESPRA} from '../../core/config';
import {NIM_APPMODEL} from '../../core/registry';
import {VOMarketPrice} from '../../model/VOMarketPrice';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {showLoginRegisterPanel} from '../../ui/panels/showLoginRegisterPanel';
import {useColourRule} from '../../ui/screenState';
import {Toast} from '../../ui/Toast';
import {useLatest} from '../../ui/useLatest';
import {useWatched} from '../../ui/Watched';
import {LiveRows, type LiveRowsHandle} from '../list/LiveRows';
import {PriceHeadTitlePanel} from '../list/PriceHeadTitlePanel';
import {openHotPair} from '../list/priceTaps';
import {enumMarketPriceSort} from '../list/sortKeys';
import type {MarketTabPageProps} from '../marketTabPage';
import {openPriceChart} from '../priceChart';
import {AtrItem} from './AtrItem';
import {RANGE_ROW_HEIGHT, RangeList} from './RangeList';

/** The market tabs that tell how far coins and pairs move, and where they stand in their range of 7 days. */
export default function AtrPage({ref, ...host}: MarketTabPageProps) {
  const {pageType, isScrollEnabled} = host;
  // Made once per mount, so the list keeps the `pageType` of the first render.
  const [list] = useState(() => new RangeList(pageType));
  const [ownSort, setOwnSort] = useState<number>(enumMarketPriceSort.InitValue);
  const [refreshing, setRefreshing] = useState(false);
  const rows = useRef<LiveRowsHandle>(null);
  const currRedGreen = useColourRule();
  const isLoaded = useWatched(list, () => list.isLoaded);
  const failure = useWatched(list, () => list.failure);
  // The host's key goes before the page's own, and with `??` even a key of 0 from the host counts.
  const latest = useLatest({...host, sortType: host.sortType ?? ownSort});

  const pricesService = useCallback(async () => {
    const before = list.feed.ids.length;
    // The key is passed as a function, so a column chosen while the answer is on its way still
    // orders the rows.
    const failed = await list.load(() => latest.current.sortType);
    const {initFinish, onLayout} = latest.current;
    const {length} = list.feed.ids;
    // The host hears of a height only when the number of rows differs: going from none to 3 rows
    // reports 3 * 48 = 144.
    if (length !== before) onLayout?.(length * RANGE_ROW_HEIGHT, pageType);
    // Told after a failed load too, so that the host doesn't wait for rows that aren't coming.
    initFinish(pageType);
    return failed;
  }, [list, latest, pageType]);

  useEffect(() => void pricesService(), [pricesService]);
  // The answer of a running load is dropped then, so its spinner must end here.
  useEffect(() => onAccountChange(() => setRefreshing(false)), []);

  // Reorders the rows at hand without a request. It leaves `ownSort` alone, as a host that calls
  // it keeps its own key.
  const onSort = (key: number) => {
    list.sort(key);
    rows.current?.scrollToRow(0);
  };
  useImperativeHandle(ref, () => ({
    pricesService: () => void pricesService(),
    onSort,
    showFrom: (top) => rows.current?.showFrom(top),
  }));
  /** A load that the person asked for. */
  const reload = async () => {
    // `load` returns its failure as text instead of throwing it, so the spinner is also taken away
    // after a failure. Only loads asked for here show that text; the others ignore it.
    setRefreshing(true);
    const failed = await pricesService();
    setRefreshing(false);
    if (failed) Toast.show(failed);
  };

  const _enterAtrInfo = (symbol: string) => {
    if (list.isOfPairs) openHotPair(new VOMarketPrice({s: symbol}));
    else latest.current.openLauncher(symbol);
  };
  const __itemClick = (symbol: string) => {
    // This case comes first and opens a chart without asking for a login. Otherwise a visitor gets
    // the login panel, which is handed the way on to the same symbol.
    if (isVESPRA()) {
      const ticker = new VOMarketPrice({s: symbol});
      (list.isOfPairs ? openHotPair : openPriceChart)(ticker);
    } else if (NIM_APPMODEL.isLogin) {
      _enterAtrInfo(symbol);
    } else {
      void showLoginRegisterPanel(host.routeName, () => _enterAtrInfo(symbol));
    }
  };

  // `RangeList` keeps a failure only until a load has succeeded, so this never takes the place of
  // rows already shown.
  if (failure) {
    return (
      <View style={styles.failure}>
        <LoadFailure onRetry={() => void reload()} />
      </View>
    );
  }
  return (
    <View style={isScrollEnabled && styles.page}>
      {isScrollEnabled && (
        <PriceHeadTitlePanel
          pageType={pageType}
          sortType={ownSort}
          sortFun={(key) => {
            // The state marks the column and serves the next load, while `onSort` reorders what is
            // shown now.
            setOwnSort(key);
            onSort(key);
          }}
        />
      )}
      <LiveRows
        ref={rows}
        feed={list.feed}
        rowHeight={RANGE_ROW_HEIGHT}
        isScrollEnabled={isScrollEnabled}
        isEmptyShown={isLoaded}
        refreshing={refreshing}
        onRefresh={isScrollEnabled ? () => void reload() : undefined}
        drawRow={(id) => <AtrItem key={id} list={list} id={id} currRedGreen={currRedGreen} onPress={__itemClick} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, alignSelf: 'stretch'},
  failure: {paddingTop: 80},
});
