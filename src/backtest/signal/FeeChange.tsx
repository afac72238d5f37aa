/*
 * Shows a popup in which the fee rate is typed, stepped with two buttons or dragged on a slider.
 * All three ways write to one piece of state, the text of the input, and the slider's position is
 * derived from it. Typed text may leave the permitted range for a while; the buttons clamp their
 * result, and confirming checks the range again. The caller hears of the rate through onBackTest,
 * and closing the popup after that is the caller's task.
 */
import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {add, typedNumber} from '../../core/helpers/decimals';
import {wp} from '../../core/helpers/screen';
import {checkInvalidVal} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {LaunchBtn} from '../../signals/form/LaunchBtn';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Slider} from '../../ui/kit/Slider';
import {Touchable} from '../../ui/kit/Touchable';
import {useStyle} from '../../ui/kit/useStyle';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {commaTip} from '../../ui/typedComma';
import {Toast} from '../../ui/Toast';
import {useHoldRepeat} from '../../ui/useHoldRepeat';

/** Percent. */
export const exFeeRateMinMax = {min: 0.01, max: 5};
/**
 * `min` is also the slider's step, so changing the lower bound changes how finely the slider
 * moves, while the buttons go by STEP.
 */
const {min, max} = exFeeRateMinMax;
const STEP = 0.01;
const FEE_OUT_OF_RANGE = 20201;

/**
 * Both bounds are included: 0.01 and 5 pass, 5.01 doesn't. Text that is read as NaN fails both
 * comparisons and so counts as out of range.
 */
const isInRange = (text: string) => typedNumber(text) >= min && typedNumber(text) <= max;
/**
 * Brings a number to the nearer bound: 5.01 becomes 5, and -0.01 becomes 0.01.
 */
const getRestrictedPercent = (value: number) => Math.max(Math.min(value, max), min);

interface FeeChangeProps {
  /** Percent. */
  exFeeRate: string;
  onRequestClose: () => void;
  /** Gets the rate as it was typed. */
  onBackTest: (exFeeRate: string) => void;
}

/** The exchange's fee rate that the next back-test charges. */
export function FeeChange({exFeeRate, onRequestClose, onBackTest}: FeeChangeProps) {
  const colours = useColours();
  const looks = useStyle();
  // The prop is just the starting value. Edits stay in here until they are confirmed, so closing
  // in another way discards them.
  const [text, setText] = useState(exFeeRate);
  // Set at the first focus and not reset, so the hint stays for as long as the popup is open.
  const [isHinted, setHinted] = useState(false);
  useBackPress(onRequestClose);

  // The slider needs a number even while the input is empty or half typed, so such text counts as
  // 0.
  const value = typedNumber(text) || 0;
  // Works from the current text instead of the one last rendered, so the quick steps of a held
  // button add up. From "4.99" one step up gives "5", and a further one is clamped to "5" again.
  const onChangeValuePress = (change: number) =>
    setText((current) => String(getRestrictedPercent(add(typedNumber(current) || 0, change))));
  // Typed text isn't clamped, so that nobody confirms a rate other than the one on show: "7"
  // brings a toast, and the popup stays open with the text kept.
  const confirm = () => {
    if (isInRange(text)) onBackTest(text);
    else Toast.show(errorText(FEE_OUT_OF_RANGE));
  };
  const title = LANAGER_STR('exchange_fees');
  return (
    <ModalFrame label={title} onPressOutside={onRequestClose}>
      <View style={[styles.card, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        <View style={[styles.block, {backgroundColor: colours.block}]}>
          {isHinted && (
            <Text style={[looks.getErrorTextStyle(!isInRange(text)), styles.hint]}>
              {commaTip(text) || `${min} ~ ${max} %`}
            </Text>
          )}
          <StepButton icon="minus" onStep={() => onChangeValuePress(-STEP)} />
          <TextInput
            aria-label={title}
            keyboardType="numeric"
            returnKeyType="done"
            value={text}
            onFocus={() => setHinted(true)}
            onChangeText={(typed) => setText(checkInvalidVal(typed))}
            style={[styles.input, {color: colours.lv1_title}]}
          />
          <Text style={[styles.unit, {color: colours.lv1_title}]}>%</Text>
          <StepButton icon="plus" onStep={() => onChangeValuePress(STEP)} />
        </View>
        <Slider
          label={title}
          min={min}
          max={max}
          step={min}
          value={value}
          onChange={(next) => setText(UtilsEx.converToValidFixed(next, 2))}
        />
        <LaunchBtn confirmText={LANAGER_STR('common_ok')} onPress={confirm} />
        <Text style={[styles.tips, {color: colours.lv2_title}]}>
          {`${LANAGER_STR('common_title_label')}:\n${LANAGER_STR('exchange_fees_tips')}`}
        </Text>
      </View>
    </ModalFrame>
  );
}

/** Held down, it goes on. */
function StepButton({icon, onStep}: {icon: 'minus' | 'plus'; onStep: () => void}) {
  // The press that ends a hold counts no further.
  const isHeld = useRef(false);
  // A short tap sees no tick, leaves the mark unset and steps once through onPress. In a hold the
  // ticks do the stepping and the mark silences onPress. The mark has to last until that press has
  // been handled, or letting go would add one step more.
  const hold = useHoldRepeat({
    every: 150,
    after: 500,
    onTick() {
      isHeld.current = true;
      onStep();
    },
    onEnd: () => void (isHeld.current = false),
  });
  return (
    <Touchable
      aria-label={`${LANAGER_STR('exchange_fees')} ${icon === 'plus' ? '+' : '−'}${STEP}`}
      onPress={() => !isHeld.current && onStep()}
      {...hold}
      style={styles.step}>
      <Picture source={getImgByName(icon)} style={styles.icon} />
    </Touchable>
  );
}

/**
 * The hint is positioned absolutely, so its appearance doesn't move the input. The card's width is
 * computed once, when the module loads.
 */
const styles = StyleSheet.create({
  card: {width: wp(100) - 32, borderRadius: 10, padding: 16, gap: 12},
  title: {fontSize: 18, fontWeight: 'bold', textAlign: 'center'},
  block: {flexDirection: 'row', alignItems: 'center', borderRadius: 8, minHeight: 76},
  hint: {position: 'absolute', top: 6, left: 0, right: 0, textAlign: 'center'},
  input: {flex: 1, minWidth: 0, height: 44, fontSize: 22, fontWeight: 'bold', textAlign: 'center'},
  unit: {fontSize: 16},
  step: {width: 48, height: 60, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 16, height: 16},
  tips: {fontSize: 12, lineHeight: 18},
});
