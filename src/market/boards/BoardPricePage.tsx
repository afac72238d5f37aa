/*
 * Shows the coins of a board or of a band of the day's change, and keeps their prices fresh while
 * the screen is in front. Each load goes through the controller into the shared model, then marked
 * and sorted into the page's own feed, from which PriceRows draws. Focus starts the poll, blur and
 * unmounting stop it. Sorting works on the records already in the feed and needs no request.
 */
import {useCallback, useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {Logger} from '../../core/helpers/Logger';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {useLatest} from '../../ui/useLatest';
import {BoardSortBar} from './BoardSortBar';
import {enumMarketPriceSort, sortBoard} from './boardSort';
import {markChanges} from '../prices/changeMarks';
import {__onMyCollection} from '../prices/favourites';
import {MarketController} from '../prices/MarketController';
import {openPriceChart} from '../priceChart';
import {PriceFeed} from '../list/PriceFeed';
import {PricePoll} from '../prices/PricePoll';
import {PriceRows, type PriceRowsHandle} from '../list/PriceRows';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

export {enumMarketPriceSort} from './boardSort';

interface BoardPriceProps extends ScreenProps<'UpAndDonw'> {
  pageType?: string;
}

/** Loads a board, or the coins of one band of the day's change, and hands over what the model then holds. */
async function loadBoard(
  navigation: ScreenNavigation<'UpAndDonw'>,
  isBoard: boolean,
  show: (records: VOMarketPrice[]) => void,
) {
  const {MarketState} = NIM_APPMODEL;
  if (!isBoard) {
    await MarketController.getPricesUpDownService(
      () => show(MarketState.getCurrMakePrice()),
      navigation.getParam('rangeIndex'),
    );
    return;
  }
  try {
    const reply = await MarketController.getCatPricesService();
    // Leaving before show is called is how a failure reaches the page: load then finds hasCome
    // still false.
    if (!reply?.data) return;
    MarketState.parseCatPricesServices(reply);
    show(MarketState.getCurrMakePrice(MarketPricePageType.Board, '', navigation.getParam('Board')));
  } catch (error) {
    Logger.Warn(`getCatPricesService failed: ${String(error)}`);
  }
}

/** The coins of one board, or of one band of the day's change, with prices that stay fresh. */
export default function BoardPricePage({navigation, pageType}: BoardPriceProps) {
  // The prop wins over the route parameter, and any type other than Board means a band.
  const isBoard = (pageType ?? navigation.getParam('pageType')) === MarketPricePageType.Board;
  const [feed] = useState(() => new PriceFeed());
  const [prices, setPrices] = useState<'awaited' | 'there' | 'failed'>('awaited');
  const [sortType, setSortType] = useState<number>(enumMarketPriceSort.Uninit);
  const [refreshing, setRefreshing] = useState(false);
  const list = useRef<PriceRowsHandle>(null);
  // Load reads the sort key through this ref, so a new key doesn't make a new load. Otherwise the
  // effect below would run again, and its cleanup would stop the poll until the next focus.
  const latest = useLatest(sortType);

  const load = useCallback(async () => {
    // Set by the callback alone. A first load without prices turns "awaited" into "failed", while
    // one after "there" changes nothing on screen.
    let hasCome = false;
    await loadBoard(navigation, isBoard, (loaded) => {
      hasCome = true;
      markChanges(loaded, NIM_APPMODEL.MarketState.preMarketPrice);
      feed.show(sortBoard(loaded, latest.current));
    });
    // After a failure the last prices stay.
    setPrices((last) => (hasCome || last === 'there' ? 'there' : 'failed'));
  }, [navigation, isBoard, feed, latest]);

  // Only polls in front: the coins of a band replace all tickers in the model, which other screens need complete.
  useEffect(() => {
    const poll = new PricePoll(load);
    const subscriptions = [
      navigation.addListener('focus', () => {
        void load();
        poll.start();
      }),
      navigation.addListener('blur', () => poll.stop()),
    ];
    // The screen can go away without a blur, so the poll is stopped here as well.
    return () => {
      poll.stop();
      subscriptions.forEach((subscription) => subscription.remove());
    };
  }, [navigation, load]);

  const sort = (key: number) => {
    setSortType(key);
    // The key is passed directly because the ref may still hold the previous one until the next
    // render.
    feed.show(sortBoard(feed.list, key));
    list.current?.scrollToRow(0);
  };
  const refresh = useCallback(async () => {
    setRefreshing(true);
    await load();
    setRefreshing(false);
  }, [load]);
  const tryAgain = () => {
    // Takes back the failure message while the new load runs; its outcome then sets "there" or
    // "failed".
    setPrices('awaited');
    void load();
  };
  return (
    <View style={styles.screen}>
      <BoardSortBar sortType={sortType} onSort={sort} />
      {prices !== 'there' && <NotYetLoaded hasFailed={prices === 'failed'} reload={tryAgain} />}
      <PriceRows
        ref={list}
        feed={feed}
        isEmptyShown={prices === 'there'}
        refreshing={refreshing}
        onRefresh={refresh}
        onPress={openPriceChart}
        onPressKLine={openPriceChart}
        onValueChange={changeFavourite}
      />
    </View>
  );
}

/**
 * Defined outside the component to stay the same function across renders, which spares the rows a
 * redraw.
 */
const changeFavourite = (record: VOMarketPrice) => __onMyCollection(record);

const styles = StyleSheet.create({screen: {flex: 1}});
