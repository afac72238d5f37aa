/*
 * Lets people search, sort and tick coins, and leads on to launching bots for them. One
 * `CoinChoice` holds the search text, the order, the rows and the selection; the parts below watch
 * it and call its methods, and hold no copies of their own. Typing or sorting makes it ask for a
 * new first page, and its rows then flow into the list. The bar at the bottom confirms the
 * selection.
 */
import {memo, useCallback, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SortButton} from '../../market/list/SortButton';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {holdsInput} from '../../ui/browserInput';
import {SvgImg} from '../../ui/images/SvgImg';
import {ClearButton} from '../../ui/kit/ClearButton';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {usePagedList} from '../../ui/lists/PagedList';
import {RefreshListView} from '../../ui/lists/RefreshListView';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import {useWatched} from '../../ui/Watched';
import {CoinChoice} from './CoinChoice';
import {CoinItem, GAP, ROW_HEIGHT, WIDTHS} from './CoinItem';
import {ChoiceRing} from './ChoiceRing';
import type {CoinRow} from './coinRequest';

/**
 * Neither prop is used for drawing: `info` sets up the choice, and `showModlehandle` is handed on
 * when the selection is confirmed.
 */
interface MutiChooseCryptoPanelProps {
  /** The strategy that the coins are for. */
  info: VOBotStrategy;
  /** Closes the panel before the creation page opens. */
  showModlehandle: () => void;
}

/** The coins that fit a strategy best; those chosen here get a bot each. */
export const MutiChooseCryptoPanel = memo(function MutiChooseCryptoPanel(props: MutiChooseCryptoPanelProps) {
  const {info, showModlehandle} = props;
  const colours = useColours();
  // Made once for as long as the panel is mounted. Another `info` given later doesn't replace it,
  // so a different strategy needs a newly mounted panel.
  const [choice] = useState(() => new CoinChoice(info));
  // Watches the selection itself, so the rows get the set that `renderItem` and `extraData` depend
  // on.
  const chosen = useWatched(choice.selected, ({keys}) => keys);
  // While the keyboard is up the bar is taken away, which leaves its height to the list.
  const isCovered = useKeyboardShown();
  const renderItem = useCallback(
    ({item}: {item: CoinRow}) => (
      <CoinItem row={item} fitness={choice.fit_type} isChosen={chosen.has(item.symbol)} onPress={choice.toggleToken} />
    ),
    [choice, chosen],
  );
  // `data` has to stand after the spread. It puts `choice.rows` in the list, with the chosen coins
  // that the first page lacks in front, while loading and refreshing still go through
  // `choice.list`.
  return (
    <View style={[styles.panel, {backgroundColor: colours.background}]}>
      <SearchBox choice={choice} />
      <CryptoPanelHeader choice={choice} />
      <RefreshListView
        {...usePagedList(choice.list, true, choice.list.refresh)}
        data={useWatched(choice, ({rows}) => rows)}
        extraData={chosen}
        keyExtractor={symbolOf}
        renderItem={renderItem}
        getItemLayout={layoutOf}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
      />
      {!isCovered && <ChoiceBar choice={choice} onLeave={showModlehandle} />}
    </View>
  );
});

/**
 * Symbols can serve as keys because a coin placed at the front is filtered out of the ranked ones
 * behind it.
 */
const symbolOf = ({symbol}: CoinRow) => symbol;
/**
 * Row 10 starts at 38 * 10 = 380. This holds as long as the list has no header or separators and
 * each row keeps its fixed height.
 */
const layoutOf = (_rows: unknown, index: number) => ({length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index});

/**
 * Each change of the text goes to `setPair`, which asks for a new first page at once, without
 * waiting for a pause or the search key.
 */
function SearchBox({choice}: {choice: CoinChoice}) {
  const colours = useColours();
  // This is the text as typed. It is tidied only for the request, so spaces don't vanish while
  // someone is typing.
  const text = useWatched(choice, () => choice.pair);
  const hint = LANAGER_STR('batch_crypto_placeholder');
  return (
    <View {...holdsInput} style={[styles.search, {backgroundColor: colours.block}]}>
      <SvgImg source="search" style={styles.searchIcon} svgStyle={{fill: colours.lv3_title}} />
      <TextInput
        value={text}
        onChangeText={choice.setPair}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        aria-label={hint}
        placeholder={hint}
        placeholderTextColor={colours.lv4_title}
        style={[styles.input, {color: colours.lv1_title}]}
      />
      <ClearButton clearProp={{isShowClear: text !== '', onClearPress: () => choice.setPair('')}} />
    </View>
  );
}

/** The arrow upwards stands for the largest first. */
const DIRECTIONS = [1, -1] as const;

/**
 * The widths and the gap come from the row's own file, and the first head stretches like the
 * coin's cell, so each head stands over its column.
 */
function CryptoPanelHeader({choice}: {choice: CoinChoice}) {
  const colours = useColours();
  // Called as a plain function, not used as a component: a component defined in here would be a
  // new type at each render, and the heads would be mounted anew.
  const head = (title: TextKey, field: string, style: object) => (
    <ColumnHead choice={choice} title={title} field={field} style={style} />
  );
  return (
    <View style={[styles.heads, {borderBottomColor: colours.assist_line}]}>
      {head('my_crypto', 'symbol', styles.firstHead)}
      {head('trade_strategy_relative_atr', 'atr', {width: WIDTHS.atr})}
      {head('batch_aist_title', choice.fit_type, {width: WIDTHS.fitness})}
      {head('batch_longshort_title', 'ls', {width: WIDTHS.balance})}
    </View>
  );
}

/**
 * Each head watches just the direction of its own field. 0 matches neither entry of `DIRECTIONS`,
 * and since one column is sorted at a time, the others fall back to it.
 */
function ColumnHead({choice, title, field, style}: {choice: CoinChoice; title: TextKey; field: string; style: object}) {
  const colours = useColours();
  return (
    <SortButton
      title={title}
      keys={DIRECTIONS}
      sortType={useWatched(choice, () => choice.directionOf(field))}
      colours={colours}
      activeColour={colours.primary}
      style={[styles.head, style]}
      onPress={() => choice.handleSortClick(field)}
    />
  );
}

/** How many coins are chosen, and the way on to the creation page. */
function ChoiceBar({choice, onLeave}: {choice: CoinChoice; onLeave: () => void}) {
  // Watching `choice` is enough for both values, since it passes on the changes of its selection.
  const colours = useColours();
  // This looks at the listed rows, while the count below covers the whole selection. If C1 was
  // chosen earlier and a search lists C30 and C300, both ticked, the ring is on and the count says
  // 3.
  const isAll = useWatched(choice, () => choice.allSelected);
  const count = useWatched(choice, () => choice.selected.size);
  // `handleSelectAll` is an arrow property and can be passed as it is; `handleConfirm` is an
  // ordinary method and needs the call on `choice`. With nothing chosen it shows a toast and
  // doesn't pass `onLeave` on.
  return (
    <View style={[styles.bar, {borderTopColor: colours.assist_line}]}>
      <View style={styles.summary}>
        <Touchable role="checkbox" aria-checked={isAll} onPress={choice.handleSelectAll} style={styles.all}>
          <ChoiceRing isOn={isAll} />
          <Text style={[styles.text, {color: colours.lv1_title}]}>{LANAGER_STR('common_all')}</Text>
        </Touchable>
        <Text style={[styles.text, {color: colours.lv2_title}]}>{LANAGER_STR('batch_selected_symbol', count)}</Text>
      </View>
      <MainButton onPress={() => choice.handleConfirm(onLeave)} style={styles.launch}>
        {LANAGER_STR('trade_bot_start')}
      </MainButton>
    </View>
  );
}

/**
 * `panel` and `list` both stretch, so the list takes the height that the search box, the heads and
 * the bar leave over.
 */
const styles = StyleSheet.create({
  panel: {flex: 1},
  list: {flex: 1},
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    borderRadius: 22,
    margin: 16,
    marginBottom: 8,
    paddingStart: 14,
  },
  searchIcon: {width: 18, height: 18},
  input: {
    flex: 1,
    height: '100%',
    paddingHorizontal: 8,
    fontSize: 15,
    outlineStyle: 'solid',
    outlineColor: 'transparent',
  },
  heads: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
    paddingHorizontal: 16,
    height: 36,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  head: {paddingHorizontal: 0},
  firstHead: {flex: 1, justifyContent: 'flex-start'},
  bar: {paddingHorizontal: 16, paddingBottom: 12, borderTopWidth: StyleSheet.hairlineWidth},
  summary: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  all: {flexDirection: 'row', alignItems: 'center', gap: 8, height: 44, paddingEnd: 16},
  text: {fontSize: 14},
  launch: {height: 46},
});
