/*
 * Draws the tappable row of column heads above the running bots. The row watches the controller's
 * sort type and hands it to its heads, each of which works out whether one of its own orders is
 * the current one. A tap passes that head's orders back to the controller, which sets the next
 * sort type and sorts the rows; the watched value then changes and the arrows follow. A single
 * head keeps no state and knows nothing of the controller, so another list with numbered orders
 * can use it too.
 */
import {memo} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {useWatched} from '../ui/Watched';
import {SortArrows} from '../ui/kit/SortArrows';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {enumRunningBotSort, SORT_HEADS, type SortHead} from './botOrder';
import {COLUMNS} from './columns';
import type {TradeSpotController} from './TradeSpotController';

export const HEADS_HEIGHT = 44;

interface ColumnHeadProps {
  label: string;
  head: SortHead<number>;
  /** The order of the list. */
  sort: number;
  onPress: () => void;
  /** How many lines a long label may take. */
  lines?: number;
  style?: StyleProp<ViewStyle>;
}

/** The head of one column, with the arrows of its order. */
export function ColumnHead({label, head, sort, onPress, lines = 1, style}: ColumnHeadProps) {
  const colours = useColours();
  // A head is a list of [down, up] pairs, and one column may own several. With the pairs [1, 2]
  // and [3, 4] and a sort of 4, isDown is false and isUp is true, so the head is drawn as the
  // current one.
  const isDown = head.some(([down]) => down === sort);
  const isUp = head.some(([, up]) => up === sort);
  const isCurrent = isDown || isUp;
  return (
    <Touchable aria-label={label} aria-selected={isCurrent} onPress={onPress} style={[styles.head, style]}>
      <Text numberOfLines={lines} style={[styles.label, {color: isCurrent ? colours.primary : colours.lv3_title}]}>
        {label}
      </Text>
      <SortArrows isDown={isDown} isUp={isUp} width={7} height={5} />
    </Touchable>
  );
}

/** The heads of the running bots' columns; each steps through its orders. */
export const ColumnHeads = memo(function ColumnHeads({list}: {list: TradeSpotController}) {
  const colours = useColours();
  // The list object stays the same when its order changes, so memo alone would keep the old
  // arrows; the redraw has to come from this subscription.
  const sort = useWatched(list, () => list.sortType);
  const isRate = sort === enumRunningBotSort.GainsPercentDown || sort === enumRunningBotSort.GainsPercentUp;
  // The rate text goes only to a head whose pairs contain the current sort. Under GainsPercentUp,
  // the head that owns this order gets it after its label, and a head without it keeps the plain
  // label.
  const column = (head: SortHead, label: TextKey, style: StyleProp<ViewStyle>) => (
    <ColumnHead
      label={
        LANAGER_STR(label) + (isRate && head.some((pair) => pair.includes(sort)) ? LANAGER_STR('common_rate') : '')
      }
      head={head}
      sort={sort}
      onPress={() => list.sortBy(head)}
      style={style}
    />
  );
  return (
    <View
      style={[COLUMNS.line, styles.bar, {backgroundColor: colours.background, borderBottomColor: colours.assist_line}]}>
      {column(SORT_HEADS.symbol, 'common_symbol_name', styles.symbol)}
      {column(SORT_HEADS.positions, 'trade_bot_voume_usdttotal', styles.positions)}
      {column(SORT_HEADS.realised, 'trade_achieve_P/L', styles.realised)}
      {column(SORT_HEADS.floating, 'trade_floating_P/L', [COLUMNS.floatingHead, styles.floating])}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {height: HEADS_HEIGHT, borderBottomWidth: 1},
  head: {flexDirection: 'row', alignItems: 'center', gap: 3},
  label: {fontSize: 12, flexShrink: 1},
  symbol: {minWidth: 66, paddingEnd: 2},
  positions: {flexGrow: 1, flexShrink: 1, paddingEnd: 2},
  realised: {flexShrink: 1, justifyContent: 'flex-end'},
  floating: {paddingStart: 2, justifyContent: 'flex-end'},
});
