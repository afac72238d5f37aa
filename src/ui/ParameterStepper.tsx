/*
 * Draws a number field with a minus and a plus button over its ends and ties them to one stepper,
 * which holds the text and applies the steps. A press goes through the stepper first and then to
 * the owner's own handler, while typing reaches the same stepper through the field. An owner with
 * a ref gets a handle that acts partly on the native input and partly on the stepper. Besides the
 * reference to the input, the state kept here is the tip with the range, which shows for a while
 * after a step.
 */
import {memo, useEffect, useImperativeHandle, useRef, useState, type ReactNode, type Ref, type RefObject} from 'react';
import {StyleSheet, View, type GestureResponderEvent, type StyleProp, type ViewStyle} from 'react-native';

import {holdsInput} from './browserInput';
import {getImgByName} from './images/getImgByName';
import {Picture} from './images/Picture';
import {CountField, type CountFieldProps} from './kit/CountField';
import {HandlerOnceTap} from './kit/HandlerOnceTap';
import {Pressable} from './kit/Pressable';
import {plainText, stepOf} from './kit/stepRules';
import {Touchable} from './kit/Touchable';
import {useStepper, type Stepper, type StepperValue} from './kit/useStepper';
import type {TextInputHandle} from './TextInput';

export type {StepRange} from './kit/stepRules';
export type {StepperEvent} from './kit/useStepper';
export {useStyle} from './kit/useStyle';
export {Validator} from './kit/Validator';

export interface StepperHandle {
  focus(): void;
  /**
   * Does the same as `focus`.
   */
  forceFocus(): void;
  blur(): void;
  /**
   * Empties the text through the stepper, not through the input's own `clear()`, so that the
   * stepper knows of it.
   */
  clear(): void;
  /** Puts a value in the place of what was typed, unless that means the same. */
  show(value: number | string): void;
  isFocused(): boolean;
  setNativeProps(settings: object): void;
  clearValid(): void;
  /**
   * The argument means "invalid": true marks the field as wrong, false takes the mark away, as
   * `clearValid` does.
   */
  setIsValid(invalid: boolean): void;
}

type PressHandler = (event: GestureResponderEvent) => void;

/**
 * Whatever the component doesn't take out by name goes on to `CountField` unchanged, so a new prop
 * meant for the buttons or the frame must be taken out there.
 */
export interface OrderCountInputProps extends CountFieldProps, StepperValue {
  ref?: Ref<StepperHandle>;
  showControlBtns?: boolean;
  /** One step in 600 ms, anywhere in the app: for values whose every change asks the service. */
  isAiParameters?: boolean;
  /** For a tap that neither a button nor an editable field takes. */
  onContainerPress?: () => void;
  /**
   * Runs after the step, so the stepper has already dealt with the press. Under `isAiParameters`
   * it is held back together with the step.
   */
  onMinusPress?: PressHandler;
  onPlusPress?: PressHandler;
  /**
   * The press-out and long-press handlers go straight to the button: they change no value, and
   * `isAiParameters` doesn't limit them.
   */
  onMinusPressOut?: PressHandler;
  onPlusPressOut?: PressHandler;
  onMinusLongPress?: PressHandler;
  onPlusLongPress?: PressHandler;
  /**
   * Null and undefined both give the default icon; to show none, pass something else that draws
   * nothing, such as `false`.
   */
  minusBtnIcon?: ReactNode;
  plusBtnIcon?: ReactNode;
  minusBtnStyle?: StyleProp<ViewStyle>;
  plusBtnStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * In milliseconds, counted from the latest step.
 */
const TIP_TIME = 2000;

/** A number between a minus and a plus button, kept in a range. */
export const OrderCountInput = memo(function OrderCountInput({
  ref,
  range,
  count,
  isRefresh,
  fixCount,
  refreshCall,
  showControlBtns = true,
  isAiParameters = false,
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
  ...field
}: OrderCountInputProps) {
  const stepper = useStepper({range, count, isRefresh, fixCount, refreshCall});
  const [tipShown, showTip] = useTip();
  const input = useRef<TextInputHandle>(null);
  // Without a list of dependencies the handle is made anew at each render, so it holds the
  // functions of the current stepper and not those of the first render.
  useImperativeHandle(ref, () => handleOf(input, stepper));

  // Makes the press handler for a signed change, such as -0.1 for the minus button when the step
  // is 0.1. The tip, the step and the owner's handler form one unit, so a limited tap skips all
  // three.
  const stepBy = (change: number, then?: PressHandler) => (event: GestureResponderEvent) => {
    const step = () => {
      // The tip is only for owners who passed a ref, and not while the field has the focus. The
      // focus is read before the step and before the owner's handler, which might move it.
      if (ref && !input.current?.isFocused()) showTip();
      stepper.step(change);
      then?.(event);
    };
    if (isAiParameters) HandlerOnceTap(step);
    else step();
  };
  // Used for both the labels and the change, so what a button says is what it adds.
  const stepSize = stepOf(range);
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onContainerPress} style={[styles.container, containerStyle]}>
      <View {...(!field.isRead && holdsInput)}>
        <CountField {...field} {...{input, range, stepper, tipShown}} edge={showControlBtns ? 33 : 8} />
        {showControlBtns && (
          <>
            <StepButton
              label={`-${plainText(stepSize)}`}
              icon={minusBtnIcon ?? <StepIcon name="minus" />}
              style={[styles.minus, minusBtnStyle]}
              onPress={stepBy(-stepSize, onMinusPress)}
              onPressOut={onMinusPressOut}
              onLongPress={onMinusLongPress}
            />
            <StepButton
              label={`+${plainText(stepSize)}`}
              icon={plusBtnIcon ?? <StepIcon name="plus" />}
              style={[styles.plus, plusBtnStyle]}
              onPress={stepBy(stepSize, onPlusPress)}
              onPressOut={onPlusPressOut}
              onLongPress={onPlusLongPress}
            />
          </>
        )}
      </View>
    </Pressable>
  );
});

/**
 * Calls on the input do nothing while it isn't mounted, and `isFocused` then answers false. The
 * stepper's functions need no input and work regardless.
 */
function handleOf(input: RefObject<TextInputHandle | null>, {setText, show, setInvalid}: Stepper): StepperHandle {
  const focus = () => input.current?.focus();
  return {
    focus,
    forceFocus: focus,
    blur: () => input.current?.blur(),
    clear: () => setText(''),
    show,
    isFocused: () => input.current?.isFocused() ?? false,
    setNativeProps: (settings) => input.current?.setNativeProps?.(settings),
    clearValid: () => setInvalid(false),
    setIsValid: setInvalid,
  };
}

interface StepButtonProps {
  label: string;
  icon: ReactNode;
  style: StyleProp<ViewStyle>;
  onPress: PressHandler;
  onPressOut?: PressHandler;
  onLongPress?: PressHandler;
}

/**
 * The caller's style comes after the shared one, so it can move or resize a button.
 */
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
  // In a ref, so that it outlasts renders and changing it causes none.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Reads the ref at unmounting, not at mounting, and so stops the latest timer; otherwise it
  // would set the state of a component that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  const show = () => {
    // Without this, the timer of an earlier step would hide the tip too soon: after steps at 0 and
    // 1500 ms it must go at 3500, not at 2000.
    clearTimeout(timer.current);
    setShown(true);
    timer.current = setTimeout(() => setShown(false), TIP_TIME);
  };
  return [shown, show];
}

/**
 * The default icon, 21 wide and centred in a button of 44, ends 32.5 from the side, just within
 * the edge of 33 that the field is given when the buttons show.
 */
const styles = StyleSheet.create({
  container: {alignSelf: 'flex-start'},
  // As high as the field and the space around it, so that a finger finds it.
  button: {position: 'absolute', top: 0, bottom: 0, width: 44, alignItems: 'center', justifyContent: 'center'},
  minus: {left: 0},
  plus: {right: 0},
  icon: {width: 21, height: 21},
});
