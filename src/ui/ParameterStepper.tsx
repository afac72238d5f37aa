import {memo, useEffect, useImperativeHandle, useRef, useState, type ReactNode, type Ref} from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type GestureResponderEvent,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import {typedNumber} from '../core/helpers/decimals';
import {checkInvalidVal, valStep} from '../core/helpers/utils';
import {getImgByName} from './images/getImgByName';
import {Picture} from './images/Picture';
import {HandlerOnceTap} from './kit/HandlerOnceTap';
import {isOutOfRange, plainText, stepOf, stepText, writeNumber, type StepRange} from './kit/stepRules';
import {Touchable} from './kit/Touchable';
import {useStyle} from './kit/useStyle';
import {Text} from './Text';
import {TextInput, type TextInputHandle, type TextInputProps} from './TextInput';
import {useLatest} from './useLatest';

export type {StepRange} from './kit/stepRules';
export {useStyle} from './kit/useStyle';
export {Validator} from './kit/Validator';

/**
 * What the stepper tells its owner: "countError" whether the `text` is out of range, "count" a value still being
 * typed, "countEnd" a finished one.
 */
export type StepperEvent =
  {type: 'countError'; value: boolean; text: string} | {type: 'count' | 'countEnd'; value: string};

export interface StepperHandle {
  focus(): void;
  forceFocus(): void;
  blur(): void;
  clear(): void;
  /** Puts a value in the place of whatever was typed. */
  show(value: number | string): void;
  isFocused(): boolean;
  setNativeProps(settings: object): void;
  clearValid(): void;
  setIsValid(invalid: boolean): void;
}

export interface OrderCountInputProps extends Omit<TextInputProps, 'ref' | 'style' | 'value' | 'onChangeText'> {
  ref?: Ref<StepperHandle>;
  range: StepRange;
  count: number | string;
  /** Whether the field follows later changes of `count`. */
  isRefresh?: boolean;
  /** Its decimals are those of the field; without it, the step's. */
  fixCount?: number | string;
  isRead?: boolean;
  showControlBtns?: boolean;
  showRange?: boolean;
  /** Takes the place of the range as the tip. */
  showTips?: () => string;
  /** A "$" before the value. */
  showPrice?: boolean;
  /** A "%" after it. */
  showPercent?: boolean;
  /** One step in 600 ms, anywhere in the app: for values whose every change asks the service. */
  isAiParameters?: boolean;
  refreshCall?: (event: StepperEvent) => void;
  /** For a tap that neither a button nor an editable field takes. */
  onContainerPress?: () => void;
  onMinusPress?: (event: GestureResponderEvent) => void;
  onPlusPress?: (event: GestureResponderEvent) => void;
  onMinusPressOut?: (event: GestureResponderEvent) => void;
  onPlusPressOut?: (event: GestureResponderEvent) => void;
  onMinusLongPress?: (event: GestureResponderEvent) => void;
  onPlusLongPress?: (event: GestureResponderEvent) => void;
  minusBtnIcon?: ReactNode;
  plusBtnIcon?: ReactNode;
  minusBtnStyle?: StyleProp<ViewStyle>;
  plusBtnStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<TextStyle>;
}

const TIP_TIME = 2000;

/** A number between a minus and a plus button, kept in a range. */
export const OrderCountInput = memo(function OrderCountInput({
  ref,
  range,
  count,
  isRefresh = false,
  fixCount,
  isRead = false,
  showControlBtns = true,
  showRange = true,
  showTips,
  showPrice = false,
  showPercent = false,
  isAiParameters = false,
  refreshCall,
  onContainerPress,
  onMinusPress,
  onPlusPress,
  onMinusPressOut,
  onPlusPressOut,
  onMinusLongPress,
  onPlusLongPress,
  minusBtnIcon,
  plusBtnIcon,
  minusBtnStyle,
  plusBtnStyle,
  containerStyle,
  style,
  onFocus,
  onBlur,
  ...inputProps
}: OrderCountInputProps) {
  const looks = useStyle();
  const decimals = valStep(fixCount ?? stepOf(range));
  const [text, setText] = useState(() =>
    typeof count === 'string' || isRefresh ? plainText(count) : writeNumber(count, decimals),
  );
  const [followed, setFollowed] = useState(count);
  if (isRefresh && !Object.is(count, followed)) {
    setFollowed(count);
    setText(plainText(count));
  }
  const [focused, setFocused] = useState(false);
  const [invalid, setInvalid] = useState(false);
  const [tipShown, showTip] = useTip();
  const input = useRef<TextInputHandle>(null);
  const owner = useLatest(refreshCall);

  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    forceFocus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    clear: () => setText(''),
    show: (value) => {
      setText(plainText(value));
      setInvalid(false);
    },
    isFocused: () => input.current?.isFocused() ?? false,
    setNativeProps: (settings) => input.current?.setNativeProps?.(settings),
    clearValid: () => setInvalid(false),
    setIsValid: setInvalid,
  }));

  const isFixed = Number(range.min) === 1 && Number(range.max) === 1;
  const isEditable = !isRead && !isFixed;
  const isReadOnly = isRead || Number(range.min) === Number(range.max);

  /** Events reach the owner after the input event that caused them. */
  const tell = (event: StepperEvent) => {
    if (refreshCall) setTimeout(() => owner.current?.(event), 0);
  };
  const judge = (value: string): boolean => {
    const isWrong = isOutOfRange(typedNumber(value), range) || (decimals === 0 && value.includes('.'));
    setInvalid(isWrong);
    tell({type: 'countError', value: isWrong, text: value});
    return !isWrong;
  };

  const type = (typed: string) => {
    if (isFixed) return;
    const clean = checkInvalidVal(typed);
    setText(clean);
    if (judge(clean)) tell({type: 'count', value: clean});
  };
  const endEditing = () => {
    if (isEditable && judge(text)) tell({type: 'countEnd', value: text});
  };
  const step = (change: number, event: GestureResponderEvent, then?: (event: GestureResponderEvent) => void) => {
    const take = () => {
      if (ref && !input.current?.isFocused()) showTip();
      const next = stepText(text, change, range, decimals);
      setText(next);
      if (judge(next)) tell({type: 'countEnd', value: next});
      then?.(event);
    };
    if (isAiParameters) HandlerOnceTap(take);
    else take();
  };

  const stepSize = plainText(stepOf(range));
  const edge = showControlBtns ? 33 : 8;
  const room = {paddingLeft: edge + (showPrice ? 9 : 0), paddingRight: edge + (showPercent ? 12 : 0)};
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onContainerPress} style={[styles.container, containerStyle]}>
      <View>
        {showRange && (focused || invalid || tipShown) && (
          <Text numberOfLines={1} style={[looks.getErrorTextStyle(invalid), styles.tip]}>
            {typeof showTips === 'function' ? showTips() : `${plainText(range.min)} ~ ${plainText(range.max)}`}
          </Text>
        )}
        <TextInput
          keyboardType="numeric"
          returnKeyType="done"
          {...inputProps}
          ref={input}
          value={text}
          editable={isEditable}
          onChangeText={type}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            endEditing();
            onBlur?.(event);
          }}
          style={[
            looks.getTextInputStyleII(invalid, isReadOnly),
            styles.input,
            room,
            !isEditable && styles.passive,
            style,
          ]}
        />
        {showPrice && <Text style={[looks.signStyle, {left: edge}]}>$</Text>}
        {showPercent && <Text style={[looks.signStyle, {right: edge}]}>%</Text>}
        {showControlBtns && (
          <>
            <StepButton
              label={`-${stepSize}`}
              icon={minusBtnIcon ?? <StepIcon name="minus" />}
              style={[styles.minus, minusBtnStyle]}
              onPress={(event) => step(-stepOf(range), event, onMinusPress)}
              onPressOut={onMinusPressOut}
              onLongPress={onMinusLongPress}
            />
            <StepButton
              label={`+${stepSize}`}
              icon={plusBtnIcon ?? <StepIcon name="plus" />}
              style={[styles.plus, plusBtnStyle]}
              onPress={(event) => step(stepOf(range), event, onPlusPress)}
              onPressOut={onPlusPressOut}
              onLongPress={onPlusLongPress}
            />
          </>
        )}
      </View>
    </Pressable>
  );
});

interface StepButtonProps {
  label: string;
  icon: ReactNode;
  style: StyleProp<ViewStyle>;
  onPress: (event: GestureResponderEvent) => void;
  onPressOut?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
}

const StepButton = ({label, icon, style, ...handlers}: StepButtonProps) => (
  <Touchable aria-label={label} activeOpacity={0.5} {...handlers} style={[styles.button, style]}>
    {icon}
  </Touchable>
);

const StepIcon = ({name}: {name: 'minus' | 'plus'}) => (
  <Picture source={getImgByName(name)} style={styles.icon} resizeMode="contain" />
);

/** Shows the range for a while after a step; a new step starts the time anew. */
function useTip(): [shown: boolean, show: () => void] {
  const [shown, setShown] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const show = () => {
    clearTimeout(timer.current);
    setShown(true);
    timer.current = setTimeout(() => setShown(false), TIP_TIME);
  };
  return [shown, show];
}

const styles = StyleSheet.create({
  container: {alignSelf: 'flex-start'},
  tip: {zIndex: 1, pointerEvents: 'none'},
  input: {paddingVertical: 0},
  // A tap on a field that can't be edited belongs to the stepper as a whole.
  passive: {pointerEvents: 'none'},
  // As high as the field and the space around it, so that a finger finds it.
  button: {position: 'absolute', top: 0, bottom: 0, width: 44, alignItems: 'center', justifyContent: 'center'},
  minus: {left: 0},
  plus: {right: 0},
  icon: {width: 21, height: 21},
});
