/*
 * Draws one row of the list of running bots. The row gets a feed and an id instead of a record,
 * and reads from them in two ways: the slower parts come from a face that is replaced only when
 * one of its fields changes, while the floating figures follow the feed by themselves. A new price
 * can thus pass through the last column without drawing the logos or the description again. In
 * selection mode the same row acts as a checkbox, and the parent decides what a tap means.
 */
import {memo, useRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {shallowEqual} from 'react-redux';

import {LegSides} from '../bots/convergence/LegSides';
import {isNarrow} from '../core/helpers/screen';
import {FutureSideType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {VORobots} from '../model/VORobots';
import {AlertEx} from '../ui/AlertEx';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {SvgImg} from '../ui/images/SvgImg';
import {Button} from '../ui/kit/Button';
import {Touchable} from '../ui/kit/Touchable';
import {Flash} from '../ui/live/Flash';
import {LiveText} from '../ui/live/LiveText';
import {useRow, type FeedRow} from '../ui/live/RowFeed';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {faceOf, floatingOf, rateOf, type BotFace} from './botFace';
import {ROW_HEIGHT} from './BotFeed';
import {BotLogos} from './BotLogos';
import {COLUMNS} from './columns';
import {SideBadge} from '../ui/kit/SideBadge';

interface RowProps extends FeedRow<VORobots> {
  /**
   * Turns the row from a link with logos into a checkbox with a radio picture.
   */
  isMutiplie: boolean;
  isSelected: boolean;
  /** The colours of rises and falls, for the badges. */
  colourRule: number;
  /**
   * Gets the record that the feed holds at the moment of the tap, which may be newer than the one
   * last drawn.
   */
  onPress: (bot: VORobots) => unknown;
  onLongPress: () => void;
}

/** The same object as long as the newest record gives the same face. */
function useFace({feed, id}: FeedRow<VORobots>): BotFace {
  // Holds the face last given out. A new face with equal fields is dropped for it, so comparing by
  // identity finds no change. This works only while the fields are plain values: an array built
  // anew for each record would count as a change each time.
  const last = useRef<BotFace>(undefined);
  return useRow(feed, id, (bot) => {
    const face = faceOf(bot);
    if (!last.current || !shallowEqual(face, last.current)) last.current = face;
    return last.current;
  });
}

/** One running bot. Scrolling leaves it alone, and a move of the price changes only its last column's figures. */
export const TradeSpotItem = memo(function TradeSpotItem(props: RowProps) {
  // What remains in row is the FeedRow part, which the live texts need to follow the same bot on
  // their own.
  const {isMutiplie, isSelected, colourRule, onPress, onLongPress, ...row} = props;
  // The fields not named here gather in description and are passed on as props. A new field of the
  // face lands there too, and its changes would then draw the description again.
  const {symbol, hasSlumpGuard, realised, tone, hint, isRunning, ...description} = useFace(row);
  const colours = useColours();
  // The guard badge stands after the button and not inside it. It therefore lies above the row,
  // and a tap on it opens the help instead of the bot.
  return (
    <View>
      <Button
        role={isMutiplie ? 'checkbox' : 'link'}
        aria-checked={isMutiplie ? isSelected : undefined}
        onPress={() => onPress(row.feed.get(row.id))}
        onLongPress={onLongPress}
        style={[COLUMNS.line, styles.row, {backgroundColor: colours.background}]}>
        <View style={[styles.logos, hasSlumpGuard && styles.underGuard]}>
          {isMutiplie ? (
            <Picture source={getImgByName(isSelected ? 'radioAllCheck' : 'radioUncheck')} style={styles.radio} />
          ) : (
            <BotLogos symbol={symbol} />
          )}
        </View>
        <Description {...description} colourRule={colourRule} />
        <View style={styles.realised}>
          <Text numberOfLines={1} style={[styles.bold, {color: tone}]}>
            {realised}
          </Text>
          <Text numberOfLines={3} style={[styles.small, styles.hint, {color: isRunning ? colours.lv2_title : PAUSED}]}>
            {hint}
          </Text>
        </View>
        <View style={[COLUMNS.floating, styles.floating]}>
          <LiveText {...row} read={floatingOf} ellipsizeMode="clip" style={[styles.bold, {color: tone}]} />
          <Flash {...row} read={rateOf}>
            <LiveText {...row} read={rateOf} style={[styles.small, {color: colours.lv2_title}]} />
          </Flash>
        </View>
      </Button>
      {hasSlumpGuard && <SlumpGuard />}
    </View>
  );
});

/**
 * Picked from the face, so that a renamed or removed field fails in the type check. Whether the
 * row is selected is left out on purpose, as it would defeat the memo.
 */
type DescriptionProps = Pick<
  BotFace,
  'kindName' | 'direction' | 'side' | 'isNew' | 'name' | 'positions' | 'isCopied' | 'hasLegs'
> &
  Pick<RowProps, 'colourRule'>;

/** What stands beside the logos. It isn't drawn again when its row is selected. */
const Description = memo(function Description(props: DescriptionProps) {
  // The colour rule is left out here because nothing below reads it. It is among the props so that
  // memo lets a change of colours through to the badge.
  const {kindName, direction, side, isNew, name, positions, isCopied, hasLegs} = props;
  const colours = useColours();
  // An empty direction gives no badge, while the side still reaches the legs when the bot has
  // them.
  return (
    <View style={styles.description}>
      {isNew && <NewMark />}
      <View style={styles.line}>
        <Text numberOfLines={3} style={[styles.kind, {color: colours.lv1_title}]}>
          {kindName}
        </Text>
        {direction !== '' && <SideBadge isLong={side === FutureSideType.UP}>{direction}</SideBadge>}
      </View>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv2_title, borderColor: colours.assist_line}]}>
          {name}
        </Text>
        <Text style={[styles.small, styles.whole, {color: colours.lv1_title}]}>{positions}</Text>
        {isCopied && <SvgImg source="follow_icon" distinguishMode={false} style={styles.copied} />}
      </View>
      {hasLegs && (
        <Text style={[styles.legs, {color: colours.lv2_title}]}>
          <LegSides side={side} />
        </Text>
      )}
    </View>
  );
});

/**
 * Placed absolutely above the description, so a new bot's lines stand where any other's do. The
 * pointer is a box without width: its transparent side borders of 3 each and its coloured top
 * border of 3 leave a triangle 6 wide and 3 high, with the tip down.
 */
const NewMark = () => (
  <View style={styles.newMark}>
    <Text style={styles.newText}>new</Text>
    <View style={styles.newPointer} />
  </View>
);

/**
 * Takes no room in the row, being placed absolutely; the logos make way for it through their own
 * top margin. The hitSlop widens the small target by 6 on each side.
 */
function SlumpGuard() {
  const colours = useColours();
  return (
    <Touchable
      hitSlop={6}
      onPress={() => {
        void AlertEx.ShowHelpTips(LANAGER_STR('trade_bot_antiSlump_Tip'), LANAGER_STR('trade_bot_antiSlump_title'));
      }}
      style={[styles.guard, {backgroundColor: colours.signal_stop_kind_bg}]}>
      <Text numberOfLines={2} style={[styles.guardText, {color: colours.lv1_title}]}>
        {LANAGER_STR('trade_bot_antiSlump_title')}
      </Text>
      <SvgImg source="description" style={styles.guardIcon} />
    </Touchable>
  );
}

/**
 * The hint's colour while the bot isn't running, the same in every theme.
 */
const PAUSED = '#FFA042';

/**
 * The row gives up 3 of its height and gets them back as bottom margin, so an item takes exactly
 * ROW_HEIGHT: (ROW_HEIGHT - 3) + 3. Change both numbers together to keep that sum. The description
 * alone has flex, so it gets the width that the logos and the two columns of figures leave.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT - 3, marginBottom: 3, alignItems: 'center'},
  logos: {width: 40, alignItems: 'center', justifyContent: 'center'},
  // The badge is two lines high.
  underGuard: {marginTop: 12},
  radio: {width: 24, height: 24},
  description: {flex: 1, gap: 5, justifyContent: 'center'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 4},
  kind: {flexShrink: 1, fontSize: 12, lineHeight: 14, fontWeight: 'bold'},
  name: {
    flexShrink: 1,
    fontSize: isNarrow ? 10 : 11,
    lineHeight: 15,
    paddingHorizontal: isNarrow ? 2 : 4,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 3,
  },
  copied: {width: 15, height: 15},
  legs: {fontSize: 10, lineHeight: 12, marginTop: -3},
  // What it doesn't need goes to the bot's name.
  realised: {maxWidth: isNarrow ? 70 : 100, alignItems: 'flex-end', gap: 3},
  hint: {lineHeight: 14, textAlign: 'right'},
  floating: {alignItems: 'flex-end', gap: 5},
  bold: {fontSize: 14, fontWeight: 'bold'},
  small: {fontSize: 12},
  whole: {flexShrink: 0},
  // It is wider than the logo, and takes the edge of the row too, but none of the name's room.
  guard: {
    position: 'absolute',
    top: 1,
    start: 1,
    maxWidth: 54,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 3,
    paddingStart: 3,
  },
  guardText: {flexShrink: 1, fontSize: 10, lineHeight: 11},
  guardIcon: {width: 10, height: 10},
  newMark: {position: 'absolute', top: -12, start: 0},
  newText: {
    fontSize: 8,
    lineHeight: 10,
    paddingHorizontal: 4,
    borderRadius: 2,
    overflow: 'hidden',
    color: '#FFFFFF',
    backgroundColor: '#F4485C',
  },
  newPointer: {
    marginStart: 4,
    width: 0,
    borderLeftWidth: 3,
    borderRightWidth: 3,
    borderTopWidth: 3,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: '#F4485C',
  },
});
