/*
 * Two forms of one control that asks for a code: a filled button and a plain text. Both show a
 * count-down while `smsCodeEnableTime` is above 0, otherwise a spinner while loading, otherwise
 * something to press. The owner's props choose among the three, and the ticks go back to it
 * through `countDownDidFinished`. The width measured on the pressable view is handed to the other
 * two, so that the fields beside it don't jump at a switch.
 */
import {useState} from 'react';
import {StyleSheet, View, type LayoutChangeEvent} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {ActivityIndicatorEx} from '../../ui/kit/ActivityIndicator';
import {Touchable} from '../../ui/kit/Touchable';
import {ZKTimeCountDownView} from '../../ui/kit/ZKTimeCountDownView';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** The count-down that both code buttons show. */
export const NIM_COMPONENTS = {TimeCountDown: ZKTimeCountDownView};

interface CodeRequestProps {
  /** Above 0 the time left is shown in place of the button. */
  smsCodeEnableTime?: number;
  /** When a new code may be asked for, in milliseconds since the epoch. */
  serverTimeDiff?: number;
  smsCodeLoading?: boolean;
  /**
   * Left out, it counts as true: the filled button can't be pressed until its owner passes false.
   */
  disabled?: boolean;
  onPress?: () => void;
  /** Runs at every second of the count-down with the seconds left. */
  countDownDidFinished?: (secondsLeft: number) => void;
}

const LEAST_WIDTH = 115;

/** The button's width, which the spinner and the count-down keep. */
function useKeptWidth(first: number) {
  // `first` only holds until the first layout; as an initial state, a later change of it has no
  // effect.
  const [width, setWidth] = useState(first);
  // A layout width includes the padding, and so does a `width` style, so the number can be set
  // again as it is: a filled button that its label stretches to 140 leaves 140 to the spinner.
  const measure = ({nativeEvent}: LayoutChangeEvent) => setWidth(Math.max(LEAST_WIDTH, nativeEvent.layout.width));
  return {width, measure};
}

/** The filled button beside a code field: it asks for a code, then counts the seconds until the next one. */
export function TimeCountDownEx({
  smsCodeEnableTime = 0,
  serverTimeDiff = 0,
  smsCodeLoading = false,
  disabled = true,
  onPress,
  countDownDidFinished,
}: CodeRequestProps) {
  const colours = useColours();
  const {width, measure} = useKeptWidth(LEAST_WIDTH);
  // Kept here and not in the count-down, so it outlasts that view: from the first tick on, the
  // button comes back with the label for asking again, until this component is unmounted.
  const [hasCounted, setCounted] = useState(false);
  const tick = (secondsLeft: number) => {
    setCounted(true);
    countDownDidFinished?.(secondsLeft);
  };

  // Stands before the loading check, so the count-down wins when both are set. The hooks must stay
  // above these returns, since React needs the same hooks in the same order at every render.
  if (smsCodeEnableTime > 0) {
    return (
      <View style={[styles.filled, {width, backgroundColor: colours.primary}]}>
        <NIM_COMPONENTS.TimeCountDown
          targetTime={smsCodeEnableTime}
          timeDiff={serverTimeDiff}
          countDownDidFinished={tick}
          fontSize={14}
          color="white"
        />
      </View>
    );
  }
  if (smsCodeLoading) return <Spinner width={width} background={colours.primary} style={styles.filled} />;
  return (
    <Touchable
      disabled={disabled}
      onPress={onPress}
      onLayout={measure}
      style={[styles.filled, {backgroundColor: disabled ? colours.block : colours.primary}]}>
      <Text numberOfLines={1} style={[styles.label, {color: disabled ? colours.lv4_title : colours.secondary}]}>
        {LANAGER_STR(hasCounted ? 'auth_re_get_code' : 'auth_get_code')}
      </Text>
    </Touchable>
  );
}

/** The same as a plain text. */
export function TimeCountDownText({
  smsCodeEnableTime = 0,
  serverTimeDiff = 0,
  smsCodeLoading = false,
  onPress,
  countDownDidFinished,
}: Omit<CodeRequestProps, 'disabled'>) {
  const colours = useColours();
  const {width, measure} = useKeptWidth(65);
  const label = LANAGER_STR('common_again_send');

  if (smsCodeEnableTime > 0) {
    // Only a minimum, unlike the fixed width of the filled one: the count-down carries the label
    // too and may need more room.
    return (
      <View style={[styles.plain, {minWidth: width}]}>
        <NIM_COMPONENTS.TimeCountDown
          targetTime={smsCodeEnableTime}
          timeDiff={serverTimeDiff}
          countDownDidFinished={countDownDidFinished}
          customTextdesc={label}
          fontSize={14}
          color={colours.lv4_title}
        />
      </View>
    );
  }
  // There is no fill behind this spinner, so it takes the primary colour in place of the default
  // white.
  if (smsCodeLoading) return <Spinner width={width} colour={colours.primary} style={styles.plain} />;
  return (
    <Touchable onPress={onPress} onLayout={measure} style={styles.plain}>
      <Text style={[styles.label, {color: colours.searchfor}]}>{label}</Text>
    </Touchable>
  );
}

interface SpinnerProps {
  width: number;
  background?: string;
  colour?: string;
  style: object;
}

/**
 * `width` and the background follow `style` in the list, so they win over the same keys in it.
 */
const Spinner = ({width, background = 'transparent', colour = 'white', style}: SpinnerProps) => (
  <ActivityIndicatorEx
    size={22}
    color={colour}
    containerStyle={[style, {width, backgroundColor: background, alignSelf: 'auto'}]}
  />
);

const styles = StyleSheet.create({
  filled: {
    height: 48,
    minWidth: LEAST_WIDTH,
    paddingHorizontal: 12,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  plain: {minHeight: 44, alignItems: 'flex-end', justifyContent: 'center'},
  label: {fontSize: 14},
});
