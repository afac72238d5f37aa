/** The pieces that the rows of the condition editors are made of. */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ColorValue, type StyleProp, type TextStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {DashedLine} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {useStyle} from '../../ui/kit/useStyle';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface HelpLabelProps {
  label: string;
  /** Shown at a tap; a label without one is plain text. */
  help?: string;
  /**
   * Comes last in the style list, so it overrides the size and colour set here, as the picker's
   * headings do.
   */
  style?: StyleProp<TextStyle>;
}

/**
 * Without `help`, or with an empty one, the bare text is returned, with no touch target and no
 * dashed line. Otherwise the same text is wrapped in a target that opens the help with the label
 * as its second argument.
 */
export function HelpLabel({label, help, style}: HelpLabelProps) {
  const colours = useColours();
  const text = <Text style={[styles.label, {color: colours.lv1_title}, style]}>{label}</Text>;
  if (!help) return text;
  return (
    <Touchable onPress={() => void NIM_COMMONMANAGER.__help(help, label)} style={styles.link}>
      {text}
      <DashedLine />
    </Touchable>
  );
}

/** A name at the start, and what belongs to it at the end. */
export function LabelledRow({children, ...label}: HelpLabelProps & {children?: ReactNode}) {
  // The name's cell takes the free width, which pushes the children to the end of the row.
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <HelpLabel {...label} />
      </View>
      {children}
    </View>
  );
}

/**
 * Only `label` and `value` are required; a box without `onPress` ignores `label`, as that is read
 * for the touch target alone.
 */
interface ValueBoxProps {
  /** What a screen reader calls it. */
  label: string;
  value: string;
  icon?: ReactNode;
  color?: ColorValue;
  isShaded?: boolean;
  hasArrow?: boolean;
  onPress?: () => void;
}

/** A value in a frame like that of an input. */
export function ValueBox({label, value, icon, color, isShaded = false, hasArrow = false, onPress}: ValueBoxProps) {
  const colours = useColours();
  // Only the measures and the frame are picked from the shared input style, so that the box lines
  // up with real inputs while its text keeps the style set below.
  const {width, height, marginVertical, borderRadius, borderWidth, borderColor, backgroundColor} =
    useStyle().getTextInputStyleII(false, isShaded);
  // The picked values follow `styles.box` and so win over it wherever both set the same property.
  const frame = [styles.box, {width, height, marginVertical, borderRadius, borderWidth, borderColor, backgroundColor}];
  const content = (
    <>
      {icon}
      <Text numberOfLines={1} style={[styles.value, {color: color ?? colours.lv1_title}]}>
        {value}
      </Text>
      {hasArrow && (
        <View style={styles.boxEnd}>
          <DropArrow />
        </View>
      )}
    </>
  );
  // The spoken label joins both texts, so a box labelled "Period" with the value "4h" is read as
  // "Period: 4h".
  return onPress ? (
    <Touchable aria-label={`${label}: ${value}`} onPress={onPress} style={frame}>
      {content}
    </Touchable>
  ) : (
    <View style={frame}>{content}</View>
  );
}

export const DropArrow = () => <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />;

/**
 * The kind is part of the image's name: 31 asks for `trigger_kind_31`, the same stem that
 * `triggerText` uses for the words.
 */
export const TriggerIcon = ({kind, color}: {kind: number; color: ColorValue}) => (
  <SvgImg source={`trigger_kind_${kind}`} svgStyle={{fill: color}} style={styles.trigger} />
);

/** A small line under a row, at its end. */
export function Footnote({color, children}: {color?: ColorValue; children: string}) {
  const colours = useColours();
  return <Text style={[styles.footnote, {color: color ?? colours.lv2_title}]}>{children}</Text>;
}

/**
 * The arrow lies outside the flow, 5 from the end and 14 wide, which fills the box's side padding
 * of 19 exactly. A change to one of these three numbers needs the others checked, or a long value
 * runs under the arrow.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48},
  name: {flex: 1, alignItems: 'flex-start'},
  link: {maxWidth: '100%'},
  label: {fontSize: 14},
  box: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, paddingHorizontal: 19},
  boxEnd: {position: 'absolute', end: 5},
  value: {fontSize: 14, fontWeight: 'bold', flexShrink: 1},
  arrow: {width: 14, height: 14},
  trigger: {width: 20, height: 20},
  footnote: {fontSize: 12, alignSelf: 'flex-end', marginBottom: 4},
});
