/*
 * Draws the table of earnings: the column titles, and for each shared bot a row that can unfold
 * the figures of its followers. Titles, rows and followers all go through Cells, which gives a
 * column its width by its position. The row keeps only whether it is unfolded; selecting and
 * opening are handed to the list through callbacks, while the selection comes back as a prop.
 */
import {memo, useState, type ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {commissionText} from '../../bots/following';
import {dollars} from '../../core/helpers/amounts';
import {hintMsg} from '../../i18n/hintTexts';
import {symbolName} from '../../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLongPress} from '../../ui/useLongPress';
import {SymbolLogo} from '../posters/SymbolLogo';
import type {Follow_Profit_List, Follower} from './Earnings';

/**
 * The titles match the cells of a row and the entries of WIDTHS by position alone, so a column
 * that is added or moved has to change in all three places.
 */
const HEADS: TextKey[] = ['backtes_drofit', 'common_rate_two', 'common_status', 'follow_amount'];
/**
 * One title fewer, so the last entry of WIDTHS goes unused here. The user id in front has a flex
 * of 1 and takes 1 of 1 + 1.05 + 0.95 + 1.25 = 4.25 parts, about 24% of the width that the gaps
 * leave.
 */
const FOLLOWER_HEADS: TextKey[] = ['backtes_drofit', 'common_rate_two', 'common_status'];

/** The shares of profit, commission, state and followers: the last two have the longest words. */
const WIDTHS = [1.05, 0.95, 1.25, 1.15];

/** The columns of the figures. With a `first` one, that is `style`d apart. */
const Cells = ({first, style, children}: {first?: ReactNode; style?: StyleProp<ViewStyle>; children: ReactNode[]}) => (
  <View style={styles.cells}>
    {first !== undefined && <View style={style}>{first}</View>}
    {children.map((cell, place) => (
      <View key={place} style={[styles.cell, {flex: WIDTHS[place]}]}>
        {cell}
      </View>
    ))}
  </View>
);

/**
 * Calls a hook in its style, so it has to be rendered as an element and never called like a plain
 * function, least of all inside the loops over the titles.
 */
const Head = ({label}: {label: TextKey}) => (
  <Text numberOfLines={2} style={[styles.head, {color: useColours().lv2_title}]}>
    {LANAGER_STR(label)}
  </Text>
);

/**
 * With isEnd the text itself is aligned to the right. The cell's alignItems moves only the box of
 * the text, so the lines of a hint that wraps would otherwise start at the left of that box.
 */
const Small = ({children, isEnd = false}: {children: string; isEnd?: boolean}) => (
  <Text numberOfLines={2} style={[styles.small, isEnd && styles.end, {color: useColours().lv2_title}]}>
    {children}
  </Text>
);

/** The titles of the columns, which stay in sight. */
export const ColumnTitles = () => (
  <View style={[styles.heads, {backgroundColor: useColours().background}]}>
    <Cells first={<Head label="trade_strategy_board_name" />} style={styles.name}>
      {HEADS.map((key) => (
        <Head key={key} label={key} />
      ))}
    </Cells>
    <Rule />
  </View>
);

/**
 * memo compares these by identity, so the list must pass the same two functions at each render, or
 * all rows would be drawn again. Since they take the item as an argument, one pair can serve every
 * row.
 */
interface ItemProps {
  item: Follow_Profit_List;
  isSelected: boolean;
  onSelect: (item: Follow_Profit_List) => void;
  onOpen: (item: Follow_Profit_List) => void;
}

/** What a shared bot earned. A tap unfolds its followers, a long press selects it, and its name opens it. */
export const FollowMarketDetailItem = memo(function FollowMarketDetailItem({
  item,
  isSelected,
  onSelect,
  onOpen,
}: ItemProps) {
  const colours = useColours();
  // Lives in the row, so it stays with the bot as long as the list keeps its key mounted, and
  // starts folded again after the row was unmounted.
  const [isOpen, setOpen] = useState(false);
  // Spread into both touch areas, so a long press on the name or on the figures selects the bot.
  // onPress stands after the spread and therefore wins over a handler of that name within it.
  const hold = useLongPress(() => onSelect(item));
  // The last column joins two of these: with countFollow 3 and maxFollow 20 it reads 3/20.
  const {symbol, strategyKind, gains, commission_rate, hint, state, countFollow, maxFollow, detailList} = item;
  // A function that is called, not a component. It takes the colours from the render around it; a
  // component defined here would be a new type at each render and lose its mounted text.
  const text = (content: string) => <Text style={[styles.small, {color: colours.lv1_title}]}>{content}</Text>;
  return (
    <View style={isSelected && {backgroundColor: colours.block}}>
      <View style={styles.row}>
        <Touchable {...hold} onPress={() => onOpen(item)} style={[styles.name, styles.bot]}>
          <SymbolLogo symbol={symbol} firstImgStyle={styles.logo} />
          <View style={styles.names}>
            <Text numberOfLines={1} style={[styles.symbol, {color: colours.lv1_title}]}>
              {symbolName(symbol, strategyKind, 10)}
            </Text>
            <Small>{NIM_COMMONMANAGER.getKindName(strategyKind, 0)}</Small>
          </View>
        </Touchable>
        <Touchable {...hold} aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.figures}>
          <Cells>
            {text(dollars(gains, 3))}
            {text(commissionText(commission_rate))}
            <Small isEnd>{hintMsg(hint, state, strategyKind)}</Small>
            {text(`${countFollow}/${maxFollow}`)}
          </Cells>
        </Touchable>
      </View>
      {isOpen && <Followers followers={detailList} kind={strategyKind} />}
      <Rule />
    </View>
  );
});

/**
 * Gets the kind from the shared bot, because hintMsg needs it to word the state of a follower. The
 * rows are keyed by place, which is enough while they hold no state of their own. With no
 * followers the titles stand alone.
 */
function Followers({followers, kind}: {followers: Follower[]; kind: number}) {
  const colours = useColours();
  return (
    <View style={[styles.followers, {backgroundColor: colours.block}]}>
      <Cells first={<Head label="common_user_id" />} style={styles.id}>
        {FOLLOWER_HEADS.map((key) => (
          <Head key={key} label={key} />
        ))}
      </Cells>
      {followers.map(({inviteID, gains, commission_rate, hint, state}, place) => (
        <Cells key={place} first={<Small>{inviteID}</Small>} style={styles.id}>
          <Small>{dollars(gains, 3)}</Small>
          <Small>{commissionText(commission_rate)}</Small>
          <Small isEnd>{hintMsg(hint, state, kind)}</Small>
        </Cells>
      ))}
    </View>
  );
}

/**
 * The titles stand above their figures only while heads and row agree: both have a horizontal
 * padding of 12, row and cells the same gap of 6, and the first column takes name's 33% in each. A
 * change to one of these shifts the columns against each other.
 */
const styles = StyleSheet.create({
  heads: {paddingHorizontal: 12, paddingTop: 8, gap: 8},
  row: {flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12, paddingVertical: 10},
  cells: {flexDirection: 'row', alignItems: 'center', gap: 6},
  cell: {alignItems: 'flex-end'},
  name: {width: '33%'},
  id: {flex: 1},
  bot: {flexDirection: 'row', alignItems: 'center', gap: 8},
  figures: {flex: 1, alignSelf: 'stretch', justifyContent: 'center'},
  logo: {width: 24, height: 24},
  names: {flex: 1, gap: 2},
  symbol: {fontSize: 13, fontWeight: 'bold'},
  head: {fontSize: 10},
  small: {fontSize: 11},
  end: {textAlign: 'right'},
  followers: {paddingHorizontal: 12, paddingVertical: 8, gap: 8},
});
