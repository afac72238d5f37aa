import {memo, useEffect, useRef, useState} from 'react';
import {Animated, Easing, StyleSheet, View} from 'react-native';

import {LANAGER_STR, NIM_COMMONMANAGER} from '../core/registry';
import {AlertEx} from '../ui/AlertEx';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {SvgImg} from '../ui/images/SvgImg';
import {Button} from '../ui/kit/Button';
import {Touchable} from '../ui/kit/Touchable';
import {motionTime, useNativeDriver} from '../ui/overlay/motion';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import type {BotFace} from './botFace';
import {BotLogos} from './BotLogos';

/** With the space below it. */
export const ROW_HEIGHT = 73;

export interface BotRowProps extends BotFace {
  id: number;
  isSelecting: boolean;
  isSelected: boolean;
  /** The colours of rises and falls, for the badges. */
  colourRule: number;
  onPress: (id: number) => void;
  onLongPress: () => void;
}

/** One running bot. Every property is a plain value, so a row is drawn again only when something on it changed. */
export const BotRow = memo(function BotRow(props: BotRowProps) {
  const {id, isSelecting, isSelected, tone, onPress, onLongPress} = props;
  const colours = useColours();
  return (
    <Button
      role={isSelecting ? 'checkbox' : 'button'}
      aria-checked={isSelecting ? isSelected : undefined}
      onPress={() => onPress(id)}
      onLongPress={onLongPress}
      style={[styles.row, {backgroundColor: colours.background}]}>
      <View style={styles.logos}>
        {props.hasSlumpGuard && <SlumpGuard />}
        {isSelecting ? (
          <Picture source={getImgByName(isSelected ? 'radioAllCheck' : 'radioUncheck')} style={styles.radio} />
        ) : (
          <BotLogos symbol={props.symbol} />
        )}
      </View>
      <Description {...props} />
      <View style={styles.realised}>
        <Text numberOfLines={1} style={[styles.bold, {color: tone}]}>
          {props.realised}
        </Text>
        <Text numberOfLines={1} style={[styles.small, {color: props.isRunning ? colours.lv2_title : PAUSED}]}>
          {props.hint}
        </Text>
      </View>
      <View style={styles.floating}>
        <Text numberOfLines={1} ellipsizeMode="clip" style={[styles.bold, {color: tone}]}>
          {props.floating}
        </Text>
        <Rate text={props.rate} />
      </View>
    </Button>
  );
});

function Description({kindName, direction, isShort, isNew, name, positions, isCopied, legs}: BotRowProps) {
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

const NewMark = () => (
  <View style={styles.newMark}>
    <Text style={styles.newText}>new</Text>
    <View style={styles.newPointer} />
  </View>
);

function SlumpGuard() {
  const colours = useColours();
  return (
    <Touchable
      hitSlop={12}
      onPress={() => {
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

const FADE_TIME = 800;

/** The profit rate, which dims for a moment when it has changed. */
function Rate({text}: {text: string}) {
  const colours = useColours();
  const [opacity] = useState(() => new Animated.Value(1));
  const shown = useRef(text);
  useEffect(() => {
    if (shown.current === text) return undefined;
    shown.current = text;
    const fade = Animated.timing(opacity, {
      toValue: 0.5,
      duration: motionTime(FADE_TIME),
      easing: Easing.linear,
      useNativeDriver,
      isInteraction: false,
    });
    fade.start(() => opacity.setValue(1));
    return () => fade.stop();
  }, [text, opacity]);
  return (
    <Animated.View style={{opacity}}>
      <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
        {text}
      </Text>
    </Animated.View>
  );
}

const PAUSED = '#FFA042';

const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT - 3, marginBottom: 3, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, gap: 6},
  logos: {width: 40, alignItems: 'center', justifyContent: 'center', gap: 2},
  radio: {width: 24, height: 24},
  description: {flex: 1, gap: 5, justifyContent: 'center'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 4},
  kind: {flexShrink: 1, fontSize: 14, fontWeight: 'bold'},
  badge: {flexShrink: 0, fontSize: 10, lineHeight: 15, paddingHorizontal: 4, borderRadius: 3, overflow: 'hidden'},
  name: {flexShrink: 1, fontSize: 11, lineHeight: 15, paddingHorizontal: 4, borderWidth: StyleSheet.hairlineWidth, borderRadius: 3},
  copied: {width: 15, height: 15},
  legs: {fontSize: 10, lineHeight: 12, marginTop: -3},
  realised: {width: 92, alignItems: 'flex-end', gap: 5},
  floating: {width: 72, alignItems: 'flex-end', gap: 5},
  bold: {fontSize: 14, fontWeight: 'bold'},
  small: {fontSize: 12},
  guard: {flexDirection: 'row', alignItems: 'center', borderRadius: 3, paddingHorizontal: 2},
  guardText: {flexShrink: 1, fontSize: 8, lineHeight: 12},
  guardIcon: {width: 12, height: 12},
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
