/*
 * Draws one entry of a list of bots: logos or a selection mark, a description, and the realised
 * and floating results. `faceOf` breaks the record into the values to show, `Face` lays them out
 * and hands the descriptive ones on to `Description`. There are two memo barriers: `BotRow`
 * compares the record itself, `Face` the values taken from it. The selection belongs to the owner,
 * to whom a press reports the bot's id.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR, NIM_COMMONMANAGER} from '../core/registry';
import type {VORobots} from '../model/VORobots';
import {AlertEx} from '../ui/AlertEx';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {SvgImg} from '../ui/images/SvgImg';
import {Button} from '../ui/kit/Button';
import {Flash} from '../ui/kit/Flash';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {faceOf, type BotFace} from './botFace';
import {BotLogos} from './BotLogos';

/** With the space below it. */
export const ROW_HEIGHT = 73;

interface RowState {
  isSelecting: boolean;
  /**
   * Counts only while `isSelecting` is true; otherwise the row shows logos and has no checked
   * state.
   */
  isSelected: boolean;
  /** The colours of rises and falls, for the badges. */
  colourRule: number;
  /**
   * Takes the id so that one function can serve many rows. The owner should pass the same function
   * on each render: a new one gets past both memos and redraws the row.
   */
  onPress: (id: number) => void;
  onLongPress: () => void;
}

/** One running bot. Scrolling leaves it alone; each answer of the service brings another record. */
export const BotRow = memo(function BotRow({bot, ...state}: RowState & {bot: VORobots}) {
  // A new record with equal contents ends here: `faceOf` runs again, but `Face` finds its
  // properties equal and skips its own render. This works only while `faceOf` gives plain values,
  // since a fresh object or array among them would differ each time.
  return <Face {...faceOf(bot)} {...state} id={bot.id} />;
});

/** Every property is a plain value, so it is drawn again only when something on it changed. */
const Face = memo(function Face({id, isSelecting, isSelected, onPress, onLongPress, ...face}: RowState & BotFace & {id: number}) {
  // `colourRule` stays in `face` and isn't read by name. It has to be a property all the same,
  // because a change of it is what lets the memo draw the badges again with other colours.
  const colours = useColours();
  return (
    <Button
      role={isSelecting ? 'checkbox' : 'link'}
      aria-checked={isSelecting ? isSelected : undefined}
      onPress={() => onPress(id)}
      onLongPress={onLongPress}
      style={[styles.row, {backgroundColor: colours.background}]}>
      <View style={styles.logos}>
        {face.hasSlumpGuard && <SlumpGuard />}
        {isSelecting ? (
          <Picture source={getImgByName(isSelected ? 'radioAllCheck' : 'radioUncheck')} style={styles.radio} />
        ) : (
          <BotLogos symbol={face.symbol} />
        )}
      </View>
      <Description {...face} />
      <View style={styles.realised}>
        <Text numberOfLines={1} style={[styles.bold, {color: face.tone}]}>
          {face.realised}
        </Text>
        <Text numberOfLines={1} style={[styles.small, {color: face.isRunning ? colours.lv2_title : PAUSED}]}>
          {face.hint}
        </Text>
      </View>
      <View style={styles.floating}>
        <Text numberOfLines={1} ellipsizeMode="clip" style={[styles.bold, {color: face.tone}]}>
          {face.floating}
        </Text>
        <Rate text={face.rate} />
      </View>
    </Button>
  );
});

/**
 * An empty `direction` or `legs` leaves its element out altogether. The sign is -1 for a short bot
 * and 1 otherwise, and it picks both the text and the background of the badge, so the two always
 * match.
 */
function Description({kindName, direction, isShort, isNew, name, positions, isCopied, legs}: BotFace) {
  const colours = useColours();
  const side = isShort ? -1 : 1;
  return (
    <View style={styles.description}>
      {isNew && <NewMark />}
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.kind, {color: colours.lv1_title}]}>
          {kindName}
        </Text>
        {direction !== '' && (
          <Text
            numberOfLines={1}
            style={[
              styles.badge,
              {
                color: NIM_COMMONMANAGER.getUpDownColor(side),
                backgroundColor: NIM_COMMONMANAGER.getUpDownBackgroundColor(side),
              },
            ]}>
            {direction}
          </Text>
        )}
      </View>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv2_title, borderColor: colours.assist_line}]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[styles.small, {color: colours.lv1_title}]}>
          {positions}
        </Text>
        {isCopied && <SvgImg source="follow_icon" distinguishMode={false} style={styles.copied} />}
      </View>
      {legs !== '' && <Legs text={legs} />}
    </View>
  );
}

/** The first leg's side and the second's, each in the colour of its direction. */
function Legs({text}: {text: string}) {
  // The side is recognised by its translated label, so `text` must be written in the language that
  // this lookup uses; a label that differs from `long`, even an empty one, gets the colour of -1.
  // Without a slash in the text the second leg is empty, but the slash is still drawn.
  const colours = useColours();
  const long = LANAGER_STR('trade_future_side_0');
  const [first = '', second = ''] = text.split('/');
  const leg = (label: string) => (
    <Text style={{color: NIM_COMMONMANAGER.getUpDownColor(label === long ? 1 : -1)}}>{label}</Text>
  );
  return (
    <Text style={[styles.legs, {color: colours.lv2_title}]}>
      {leg(first)}/{leg(second)}
    </Text>
  );
}

/**
 * Positioned absolutely above the description, so it doesn't shift the lines below. The pointer is
 * a box without width whose borders form a triangle 6 wide and 3 high, pointing down.
 */
const NewMark = () => (
  <View style={styles.newMark}>
    <Text style={styles.newText}>new</Text>
    <View style={styles.newPointer} />
  </View>
);

/**
 * A press target of its own inside the row's button; `hitSlop` widens it, as its text is only 8
 * high.
 */
function SlumpGuard() {
  const colours = useColours();
  return (
    <Touchable
      hitSlop={12}
      onPress={() => {
        // The text comes first and the title second. Nothing here waits for the tip to be closed.
        void AlertEx.ShowHelpTips(LANAGER_STR('trade_bot_antiSlump_Tip'), LANAGER_STR('trade_bot_antiSlump_title'));
      }}
      style={[styles.guard, {backgroundColor: colours.signal_stop_kind_bg}]}>
      <Text numberOfLines={1} style={[styles.guardText, {color: colours.signal_stop_kind_color}]}>
        {LANAGER_STR('trade_bot_antiSlump_title')}
      </Text>
      <SvgImg source="description" style={styles.guardIcon} />
    </Touchable>
  );
}

/** Drawn only for another rate, as each of its redraws dims it for a moment. */
const Rate = memo(function Rate({text}: {text: string}) {
  // Ticking the row redraws `Face`, yet the text stays equal and the memo stops the redraw here.
  const colours = useColours();
  return (
    <Flash value={text}>
      <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
        {text}
      </Text>
    </Flash>
  );
});

/**
 * The colour of the hint while the bot isn't running, the same in all themes. It can stand below
 * its use because the components read it only when they render, after the module has loaded.
 */
const PAUSED = '#FFA042';

/**
 * A row is 70 high with 3 below, which makes the 73 of `ROW_HEIGHT`. `BotFeed` hands its own
 * constant of 73 to `RowFeed`, so the two must change together. The description gets the width
 * that the fixed columns leave: on a screen 360 wide, 360 - 24 padding - 18 gaps - 204 columns =
 * 114, which is why its texts may shrink while the badge may not.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT - 3, marginBottom: 3, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, gap: 6},
  logos: {width: 40, alignItems: 'center', justifyContent: 'center', gap: 2},
  radio: {width: 24, height: 24},
  description: {flex: 1, gap: 5, justifyContent: 'center'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 4},
  kind: {flexShrink: 1, fontSize: 13, fontWeight: 'bold'},
  badge: {flexShrink: 0, fontSize: 10, lineHeight: 15, paddingHorizontal: 4, borderRadius: 3, overflow: 'hidden'},
  name: {flexShrink: 1, fontSize: 11, lineHeight: 15, paddingHorizontal: 4, borderWidth: StyleSheet.hairlineWidth, borderRadius: 3},
  copied: {width: 15, height: 15},
  legs: {fontSize: 10, lineHeight: 12, marginTop: -3},
  realised: {width: 90, alignItems: 'flex-end', gap: 5},
  floating: {width: 74, alignItems: 'flex-end', gap: 5},
  bold: {fontSize: 14, fontWeight: 'bold'},
  small: {fontSize: 12},
  // It is wider than the logo, and takes the edge of the row too.
  guard: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', marginStart: -10, borderRadius: 3, paddingHorizontal: 2},
  guardText: {flexShrink: 1, fontSize: 8, lineHeight: 12},
  guardIcon: {width: 10, height: 10},
  newMark: {position: 'absolute', top: -12, left: 0},
  newText: {fontSize: 8, lineHeight: 10, paddingHorizontal: 4, borderRadius: 2, overflow: 'hidden', color: '#FFFFFF', backgroundColor: '#F4485C'},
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
