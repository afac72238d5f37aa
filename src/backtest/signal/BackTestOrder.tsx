/*
 * Lists the simulated orders of a back-test, newest first, and lets the caller jump to one by its
 * number. The outer component watches the controller and shows `Untested` until there is a result;
 * the inner one holds the mark and the unfolded cards. Orders count from 1 in time, places from 0
 * from the newest, and the state inside uses places. Card heights come from `heightOf`, from which
 * the list works out every position in advance.
 */
import {useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {getCutlossList} from '../../core/store/slices/indicatorFactor';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import type {BackTestOrder as Order} from '../../signals/backTestResult';
import {NoData} from '../../ui/lists/NoData';
import {RefreshListView, RefreshState, type RefreshListHandle} from '../../ui/lists/RefreshListView';
import {useColourRule} from '../../ui/screenState';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {BackTestOrderItem, heightOf} from './BackTestOrderItem';
import type {SignalBackTestController} from './SignalBackTestController';
import {Untested} from './Untested';

export interface OrderListHandle {
  /** Shows and marks the order of this number; -1 takes the mark away. */
  orderClickJumpTo(order: number): void;
}

interface OrderListProps {
  ref?: Ref<OrderListHandle>;
  test: SignalBackTestController;
  /** The order at which the list opens; -1 for none. */
  firstOrder: number;
}

/** Time for the eye to find the card before it unfolds. */
const UNFOLDS_AFTER = 500;

/** The simulated orders, the last one first. */
export function BackTestOrder({ref, test, firstOrder}: OrderListProps) {
  const result = useWatched(test, () => test.result);
  // Another result is another list: nothing of it is marked or unfolded.
  const version = useVersion(result?.orders);
  if (!result) return <Untested test={test} />;
  const {orders, symbol} = result;
  return <Orders key={version} {...{ref, orders, symbol, firstOrder}} isHideParams={test.isHideParams} />;
}

/**
 * Counts how often the value has changed by identity, so a new array with equal content counts as
 * well. Setting state while drawing makes React draw this component again before its children, so
 * the old list never gets the new orders.
 */
function useVersion(value: unknown): number {
  const [version, setVersion] = useState({value, count: 0});
  if (version.value !== value) setVersion({value, count: version.count + 1});
  return version.count;
}

interface OrdersProps extends Omit<OrderListProps, 'test'> {
  orders: readonly Order[];
  symbol: string;
  isHideParams: boolean;
}

function Orders({ref, orders, symbol, firstOrder, isHideParams}: OrdersProps) {
  const {background} = useColours();
  // Copied first, because `reverse` works in place and would turn round the result's own array.
  const listData = useMemo(() => [...orders].reverse(), [orders]);
  // With 5 orders, order 5 is at place 0 and order 1 at place 4; 0, -1 and 6 all give -1.
  const placeOf = (order: number) => (order > 0 && order <= orders.length ? orders.length - order : -1);
  const list = useRef<RefreshListHandle>(null);
  // Worked out once for each mounted list, so a later `firstOrder` does not move it.
  const [start] = useState(() => placeOf(firstOrder));
  const [highLightOrderID, setHighLight] = useState(start);
  /** By place; a card that was never touched has no entry. They are kept here, as cards out of sight go. */
  const [unfolded, setUnfolded] = useState<ReadonlyMap<number, boolean>>(new Map());

  // Without a dependency list the handle is renewed after each drawing, so `placeOf` counts with
  // the current orders. A number out of range scrolls nowhere and only clears the mark.
  useImperativeHandle(ref, () => ({
    orderClickJumpTo(order) {
      const place = placeOf(order);
      if (place >= 0) list.current?.scrollToIndex({index: place, animated: false});
      setHighLight(place);
    },
  }));
  // A card that was already touched keeps its state, even if it was folded again. Moving the mark
  // within the delay cancels the pending unfolding.
  useEffect(() => {
    if (highLightOrderID < 0) return undefined;
    const unfold = () =>
      setUnfolded((known) => (known.has(highLightOrderID) ? known : new Map(known).set(highLightOrderID, true)));
    const timer = setTimeout(unfold, UNFOLDS_AFTER);
    return () => clearTimeout(timer);
  }, [highLightOrderID]);
  // Working from the known map keeps this function the same for the life of the list, so the
  // memoised cards need not redraw. A missing entry counts as folded, so the first tap unfolds.
  const toggle = useCallback(
    (place: number) => setUnfolded((known) => new Map(known).set(place, !known.get(place))),
    [],
  );

  // Every card has a known height, so the list can go to any order without drawing those before it.
  const offsets = useMemo(() => {
    // `end` is the running total: a folded closing card of 144 and a folded opening card of 102
    // give offsets 0 and 144, and the third card starts at 246.
    let end = 0;
    return listData.map((order, place) => {
      const offset = end;
      end += heightOf(order, unfolded.get(place) === true);
      return {index: place, offset, length: end - offset};
    });
  }, [listData, unfolded]);

  const cutLosses = useAppSelector(getCutlossList);
  const timeZone = ServerInterfaceManager.ins.TimeZone;
  const colourRule = useColourRule();
  const coin = symbol.replace('USDT', '');
  // Stands below the hooks, since React needs the same hooks in each drawing.
  if (listData.length === 0) {
    return <NoData marginTop={60} />;
  }
  // `extraData` names what the cards show besides the orders; without it the list would not redraw
  // when only the mark or the folding changes.
  return (
    <View style={[styles.page, {backgroundColor: background}]}>
      <RefreshListView
        ref={list}
        data={listData}
        extraData={[unfolded, highLightOrderID, colourRule, timeZone]}
        refreshState={RefreshState.Idle}
        keyExtractor={({t}, place) => `${t}${place}`}
        initialNumToRender={6}
        initialScrollIndex={start > 0 ? start : undefined}
        getItemLayout={(_data, place) => offsets[place] ?? {index: place, offset: 0, length: 0}}
        renderItem={({item, index}) => (
          <BackTestOrderItem
            item={item}
            index={index}
            coin={coin}
            isHighLit={index === highLightOrderID}
            showDetail={unfolded.get(index) === true}
            isHideParams={isHideParams}
            isCutLoss={!isHideParams && cutLosses.includes(item.S)}
            timeZone={timeZone}
            colourRule={colourRule}
            onPress={toggle}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, minHeight: 200}});
