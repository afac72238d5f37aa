/** The pieces that both forms of the levels page are made of. */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {isNarrow, viewportWidth} from '../../core/helpers/screen';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AlertEx} from '../../ui/AlertEx';
import {Carousel} from '../../ui/carousel/Carousel';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {Text} from '../../ui/Text';
import type {AgentLevel, Bonus} from './Ladder';
import type {LadderView} from './useLadder';

/**
 * Chosen by the page, as the pieces have no palette of their own: text is for headings and
 * figures, note for the small print beside them.
 */
interface BoxColours {
  box: string;
  text: string;
  note: string;
}

/**
 * Built once on loading, so isNarrow is read only then and the Carousel gets the same object on
 * each render.
 */
const NEIGHBOURS = {scale: 0.9, offset: isNarrow ? 50 : 63};

/**
 * Pages are counted from 0 but levels from the lowest, so levels translates both ways. With VIP1
 * as the lowest, a user on VIP3 starts at index 2, and a swipe to index 3 selects VIP4. The Ladder
 * holds lv within the range that levels covers, so indexOf finds it. The view's selectLV starts
 * from lv as well, which keeps the first card and the bonuses below in step.
 */
export function LevelPager({view, renderCard}: {view: LadderView; renderCard: (level: AgentLevel) => ReactNode}) {
  const {levels, lv} = view.ladder;
  return (
    <Carousel
      row={NEIGHBOURS}
      count={levels.length}
      width={viewportWidth}
      height={200}
      initialIndex={levels.indexOf(lv)}
      onChange={(index) => view.select(levels[index])}
      renderPage={(index) => <View style={styles.page}>{renderCard(levels[index])}</View>}
    />
  );
}

interface LevelBarProps {
  /**
   * A share, where 1 is full. It may be more than 1: on the lowest level the Ladder doesn't cap
   * the referrals, so 12 of 10 needed comes in above 1.
   */
  progress: number;
  ink: string;
  track: string;
  /**
   * Has to give the height, since the bar has none of its own and the filled part takes 100% of
   * it.
   */
  style: StyleProp<ViewStyle>;
}

export function LevelBar({progress, ink, track, style}: LevelBarProps) {
  // The cap keeps both the width and the value told to screen readers at 100 or less: 0.5 gives
  // 50, and 1.2 gives 100.
  const percent = Math.round(Math.min(progress, 1) * 100);
  return (
    <View role="progressbar" aria-valuenow={percent} style={[styles.bar, {backgroundColor: track}, style]}>
      <View style={[styles.filled, {width: `${percent}%`, backgroundColor: ink}]} />
    </View>
  );
}

interface BoxProps {
  icon: ReactNode;
  title: string;
  /** Stands at the end of the title's line. */
  badge?: ReactNode;
  colours: BoxColours;
}

/**
 * The title takes all the free width of its line, which pushes the badge to the far end.
 */
const Box = ({icon, title, badge, colours, children}: BoxProps & {children: ReactNode}) => (
  <View style={[styles.box, {backgroundColor: colours.box}]}>
    <View style={styles.line}>
      {icon}
      <Text role="heading" style={[styles.title, {color: colours.text}]}>
        {title}
      </Text>
      {badge}
    </View>
    {children}
  </View>
);

/**
 * Leaves out title, which is fixed below, and badge, which this box doesn't have.
 */
interface TeamCountsProps extends Pick<BoxProps, 'icon' | 'colours'> {
  view: LadderView;
  peerLabel: string;
  helpIcon: ReactNode;
  helpText: TextKey;
}

export function TeamCounts({view: {counts}, peerLabel, helpIcon, helpText, ...box}: TeamCountsProps) {
  const {text, note} = box.colours;
  // A count that hasn't arrived is undefined and shows as NO_FIGURE. A real 0 stays 0, because ??
  // replaces only null and undefined; || would hide it.
  const people = (count?: number) => (
    <Text style={[styles.note, {color: note}]}>
      <Text style={[styles.count, {color: text}]}>{count ?? NO_FIGURE}</Text>
      {` ${LANAGER_STR('my_people')}`}
    </Text>
  );
  const help = () => void NIM_COMMONMANAGER.__helpStr(helpText, 'my_agent_upgradeNeedChildren_title');
  // After a failed reading the retry takes the place of both columns, since the two counts come in
  // one reply. The box and its title stay.
  return (
    <Box {...box} title={LANAGER_STR('my_agent_team')}>
      {counts.hasFailed ? (
        <LoadFailure onRetry={counts.reload} />
      ) : (
        <View style={styles.line}>
          <View style={styles.column}>
            {people(counts.value?.peer)}
            <Text style={[styles.note, {color: note}]}>{peerLabel}</Text>
          </View>
          <View style={styles.column}>
            {people(counts.value?.children)}
            <Touchable onPress={help} style={styles.line}>
              <Text style={[styles.note, {color: note}]}>{LANAGER_STR('my_agent_upgradeNeedChildren_title')}</Text>
              {helpIcon}
            </Touchable>
          </View>
        </View>
      )}
    </Box>
  );
}

/**
 * The title isn't the caller's to give: it is put together from the prefix and the chosen level,
 * such as "Lv.3" and the heading's text.
 */
interface PrivilegesProps extends Omit<BoxProps, 'title'> {
  view: LadderView;
  /** Stands before the level's number. */
  prefix: string;
  iconOf: (bonus: Bonus) => ReactNode;
}

/** The bonuses of the chosen level; nothing for a level without any. */
export function Privileges({view: {ladder, selectLV}, prefix, iconOf, ...box}: PrivilegesProps) {
  // Goes by selectLV, not the user's level, so the box changes with the card in the pager. The
  // order of this list is the order on the screen: by DEFAULT_RULES, VIP3 shows team and then
  // peer.
  const bonuses = ladder.rules.bonusesOf(selectLV);
  // Happens for VIP0 under KORVEX_RULES. Without it an empty box with a heading would be left.
  if (bonuses.length === 0) return null;
  return (
    <Box {...box} title={`${prefix}${selectLV} ${LANAGER_STR('my_agent_lv_money')}`}>
      {bonuses.map((bonus) => (
        <View key={bonus} style={styles.bonus}>
          {iconOf(bonus)}
          <View style={styles.bonusTexts}>
            <Text style={[styles.bonusTitle, {color: box.colours.text}]}>{ladder.bonusTitle(bonus, selectLV)}</Text>
            <Text style={[styles.help, {color: box.colours.note}]}>{LANAGER_STR(`my_agent_${bonus}_award_help`)}</Text>
          </View>
        </View>
      ))}
    </Box>
  );
}

/**
 * The handler drops the result of the call with void, so nothing here waits for the poster panel.
 */
export const InviteButton = ({poster}: {poster: string}) => (
  <MainButton onPress={() => void AlertEx.ShowCarousePnl(poster)} style={styles.invite}>
    {LANAGER_STR('my_agent_invite')}
  </MainButton>
);

/**
 * The bar clips its content, so the filled part can't stick out of the rounded ends. Both columns
 * have flex 1 and so share the width equally.
 */
const styles = StyleSheet.create({
  page: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  bar: {borderRadius: 3, overflow: 'hidden'},
  filled: {height: '100%', borderRadius: 3},
  box: {gap: 16, marginHorizontal: 15, marginBottom: 12, padding: 15, borderRadius: 10},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  column: {flex: 1, alignItems: 'center', gap: 4},
  count: {fontSize: 26, fontWeight: 'bold'},
  note: {fontSize: 13},
  bonus: {flexDirection: 'row', gap: 12},
  bonusTexts: {flex: 1, gap: 4},
  bonusTitle: {fontSize: 14, lineHeight: 20, fontWeight: 'bold'},
  help: {fontSize: 12, lineHeight: 18},
  invite: {marginTop: 6, marginBottom: 10, marginHorizontal: 15},
});
