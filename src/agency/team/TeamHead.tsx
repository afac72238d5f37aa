/*
 * Draws what stands above the team's list: two sums, a search field and the titles that sort.
 * These parts read one Team through `useWatched` and hand taps and typing back to its methods, so
 * a change goes through the Team and returns as a new value. Only the masking of the sums is kept
 * here. The widths come from the `columns` of TeamRow, which holds the titles above their cells.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {isNarrow} from '../../core/helpers/screen';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {holdsInput} from '../../ui/browserInput';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Rule} from '../../ui/kit/Rule';
import {SortArrows} from '../../ui/kit/SortArrows';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {enumAgencySort as Sort, type SortPair, type Team} from './Team';
import {columns} from './TeamRow';

/**
 * The order here must be that of the cells in TeamRow, because `place` picks a width and an
 * alignment but no position. `place` is also the React key, so it can't occur twice. A new column
 * needs an entry in `columns` and a cell in the row as well.
 */
const COLUMNS: (SortPair & {title: TextKey; place: 'code' | 'total' | 'rate' | 'pending'})[] = [
  {title: 'ID', place: 'code', down: Sort.IDDown, up: Sort.IDUp},
  {title: 'my_agent_profit_total', place: 'total', down: Sort.TotalDown, up: Sort.TotalUp},
  {title: 'my_commision_rate', place: 'rate', down: Sort.VipDown, up: Sort.VipUp},
  {title: 'common_will_collect', place: 'pending', down: Sort.CollectDown, up: Sort.CollectUp},
];

/** What stands above the members, and scrolls with them. */
export const TeamHead = ({team}: {team: Team}) => (
  <View>
    <Summary team={team} />
    <Search team={team} />
    <ColumnTitles team={team} />
    <Rule />
  </View>
);

function Summary({team}: {team: Team}) {
  const colours = useColours();
  // Undefined until the list has loaded, unless the model already holds a sum other than 0.
  const pending = useWatched(team, () => team.figure('topProfitmoney'));
  const collected = useWatched(team, () => team.figure('cumulativeGetMoney'));
  // Kept in the component, so the sums are readable again after each new mount.
  const [isShow, setShow] = useState(true);
  // The mask is tested first, so a hidden sum looks the same whether it is known or not, and its
  // fixed length tells nothing of the size. When shown, an unknown sum gives `NO_FIGURE` without
  // the dollar sign, while a known 0 is printed as an amount.
  const amount = (value: number | undefined, mask: string) => {
    if (!isShow) return `$${mask}`;
    return value === undefined ? NO_FIGURE : `$${UtilsEx.converToFixed(value, 2)}`;
  };
  const label = [styles.label, {color: colours.lv2_title}];
  // Used twice: as the visible label, and inside the spoken name of the eye button, which has no
  // text of its own.
  const bonus = LANAGER_STR('my_agency_get_money');
  return (
    <View style={[styles.summary, {backgroundColor: colours.block}]}>
      <View style={styles.pending}>
        <Touchable onPress={() => rootNavigate('AgencyProfitAnalysis')} style={styles.line}>
          <Text style={label}>{bonus}</Text>
          <SvgImg source="team_icon_income" style={styles.sign} />
        </Touchable>
        <View style={styles.line}>
          <Text style={[styles.large, {color: colours.lv1_title}]}>{amount(pending, '******')}</Text>
          <Touchable
            aria-label={LANAGER_STR('my_api_show_secret', bonus)}
            aria-selected={isShow}
            onPress={() => setShow(!isShow)}>
            <SvgImg source={isShow ? 'eye_show' : 'eye_hide'} style={styles.sign} />
          </Touchable>
        </View>
      </View>
      <View style={styles.collected}>
        <Text style={label}>{LANAGER_STR('my_cumulative_money')}</Text>
        <Text style={[styles.medium, {color: colours.lv1_title}]}>{amount(collected, '***')}</Text>
      </View>
    </View>
  );
}

/**
 * Typing changes only the code in the field. The keyboard's search key and the button send it,
 * while the delete button sends at once, because `setSearch` with an empty text starts the search
 * itself.
 */
function Search({team}: {team: Team}) {
  const colours = useColours();
  // The field shows what `setSearch` has kept after `codeOf`, not the raw typing.
  const text = useWatched(team, () => team.ownInvite);
  return (
    <View style={styles.search}>
      <View {...holdsInput} style={[styles.field, {backgroundColor: colours.block}]}>
        <SvgImg source="search" svgStyle={{fill: colours.lv4_title}} style={styles.sign} />
        <TextInput
          value={text}
          onChangeText={team.setSearch}
          onSubmitEditing={team.search}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          aria-label={LANAGER_STR('common_user_id')}
          placeholder={LANAGER_STR('common_user_id')}
          placeholderTextColor={colours.lv4_title}
          style={[styles.input, {color: colours.lv1_title}]}
        />
        {text !== '' && (
          <Touchable aria-label={LANAGER_STR('common_del')} onPress={() => team.setSearch('')}>
            <Picture source={getImgByName('delete2')} style={styles.sign} />
          </Touchable>
        )}
      </View>
      <Touchable onPress={team.search}>
        <Text style={{color: colours.primary}}>{LANAGER_STR('common_searching')}</Text>
      </Touchable>
    </View>
  );
}

/**
 * A tap passes the whole entry, of which `sortBy` uses `down` and `up`. The arrows follow from
 * comparing the current sort with both: at `CollectUp` only the last title has its up arrow
 * marked, and at `Init` no title has one.
 */
function ColumnTitles({team}: {team: Team}) {
  const colours = useColours();
  const sort = useWatched(team, () => team.sortType);
  return (
    <View style={columns.row}>
      {COLUMNS.map((column) => (
        <Touchable key={column.place} onPress={() => team.sortBy(column)} style={[columns[column.place], styles.title]}>
          <Text numberOfLines={2} style={[styles.titleText, {color: colours.lv2_title}]}>
            {LANAGER_STR(column.title)}
          </Text>
          <SortArrows isUp={sort === column.up} isDown={sort === column.down} />
        </Touchable>
      ))}
    </View>
  );
}

/**
 * `title` sets no `justifyContent`, so the right alignment from `columns.pending` survives
 * although `title` comes later in the array. Its full height makes the whole title line tappable.
 * `titleText` may shrink, which leaves room for the arrows beside a long title, and `minWidth: 0`
 * lets the input give way to the delete button in a narrow field.
 */
const styles = StyleSheet.create({
  summary: {flexDirection: 'row', gap: 12, margin: 15, marginTop: 6, padding: 16, borderRadius: 10},
  pending: {flex: 1, alignItems: 'flex-start', gap: 10},
  collected: {alignItems: 'flex-end', gap: 10},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  label: {fontSize: 13, lineHeight: 20},
  sign: {width: 18, height: 18},
  large: {fontSize: 24, lineHeight: 32, fontWeight: 'bold'},
  medium: {fontSize: 18, lineHeight: 32, fontWeight: 'bold'},
  search: {flexDirection: 'row', alignItems: 'center', gap: 14, marginHorizontal: 15, marginBottom: 4},
  field: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, borderRadius: 18},
  input: {flex: 1, minWidth: 0, height: 36, paddingVertical: 0, fontSize: 14},
  title: {height: '100%', flexDirection: 'row', alignItems: 'center', gap: 3},
  titleText: {fontSize: isNarrow ? 10 : 12, flexShrink: 1},
});
