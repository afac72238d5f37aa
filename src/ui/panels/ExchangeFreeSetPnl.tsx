/*
 * Takes a typed fee rate, checks it against the limits for spot or futures, saves it and hands it
 * to the page. The typed text is the source from which each render works out validity, hint and
 * colours, and confirming reads it again. A save locks the panel until its reply is in. Success
 * closes the way through `onPress`, while a failure leaves the panel and its text in place for
 * another try.
 */
import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {checkInvalidVal} from '../../core/helpers/utils';
import {LANAGER_STR} from '../../i18n/lookup';
import {setExFeeRate} from '../../net/feeRequests';
import {Text} from '../Text';
import {TextInput, type TextInputHandle} from '../TextInput';
import {NimQStylesLight} from '../theme/legacyStyles';
import {useTheme} from '../theme/useColours';
import {Toast} from '../Toast';
import {commaTip} from '../typedComma';
import {useLoadingMask} from '../useLoadingMask';
import {feeLimitsText, readFeeRate} from './feeRate';
import {PanelCard} from './PanelCard';

interface ExchangeFreeSetPnlProps {
  /** 1 for the spot rate, anything else for the futures rate. */
  spot: number;
  /** The rate in force, in percent; none while it isn't known. */
  value?: number;
  /**
   * Called with the new rate after a successful save, and with nothing on cancel.
   */
  onPress: (rate?: number) => void;
  /** A save got no answer: the rate may have changed, though the panel stays. */
  onUnanswered?: () => void;
}

/** Asks for the trading fee rate with which the service computes profits. */
export function ExchangeFreeSetPnl({spot, value, onPress, onUnanswered}: ExchangeFreeSetPnlProps) {
  const {colors, styles: inputs} = useTheme();
  const [text, setText] = useState(String(value ?? ''));
  // The rate that needs no saving. Undefined means unknown, and then whatever valid rate is typed
  // gets sent.
  const [inForce, setInForce] = useState(value);
  // Set by typing, not by focus: a valid rate that was filled in at the start shows no hint until
  // it is changed.
  const [editing, setEditing] = useState(false);
  const input = useRef<TextInputHandle>(null);
  const [isSaving, setSaving] = useState(false);
  useLoadingMask(isSaving);

  const limits = feeLimitsText(spot);
  const valid = readFeeRate(text, spot) !== undefined;
  // An empty field shows the limits as its placeholder, so the hint above it would double them. A
  // valid text keeps the hint only until the field loses focus; an invalid one keeps it after that
  // too.
  const showsLimits = text !== '' && (editing || !valid);
  const hintColor = valid ? colors.textinput_input_color : colors.textinput_error_color;

  const change = (next: string) => {
    setText(checkInvalidVal(next));
    setEditing(true);
  };

  const confirm = async () => {
    const rate = readFeeRate(text, spot);
    if (rate === undefined) Toast.show(LANAGER_STR('common_invalid_input'));
    // An unchanged rate is not sent: the field just gets the focus back, without a message. Only
    // an unreadable text brings the toast.
    if (rate === undefined || rate === inForce) {
      input.current?.focus();
      return;
    }
    // Checked after the text, so a second press during a save ends here and sends nothing.
    if (isSaving) return;
    setSaving(true);
    const {failure, isUnanswered} = await setExFeeRate(rate, spot);
    setSaving(false);
    if (isUnanswered) {
      // The service may or may not have taken the rate. With 0.05 in force and an unanswered 0.04,
      // typing 0.05 again must reach the service instead of being skipped as unchanged.
      setInForce(undefined);
      onUnanswered?.();
    }
    if (failure) return;
    Toast.show(LANAGER_STR('trade_bot_edit_succ'));
    setTimeout(() => onPress(rate), 50);
  };

  // Closed during a save, the panel could not hand the new rate to its page.
  const cancel = () => void (isSaving || onPress());

  const market = LANAGER_STR(spot === 1 ? 'trade_strategy_spot_true' : 'trade_strategy_spot_false');
  return (
    <PanelCard
      title={LANAGER_STR(spot === 1 ? 'tradeing_ex_spotrate' : 'tradeing_ex_futurerate')}
      titleSize={15}
      lineColor={colors.outline_color}
      cancel={{label: LANAGER_STR('common_cancel'), color: colors.lv4_title, onPress: cancel}}
      confirm={{label: LANAGER_STR('tradeing_ex_setrate_ok'), color: colors.searchfor, onPress: confirm}}>
      <View style={styles.body}>
        <Text style={[styles.note, {color: colors.lv3_title}]}>
          {Common.format(LANAGER_STR('tradeing_ex_setrate_tips'), market)}
        </Text>
        <View
          style={[
            styles.box,
            !showsLimits ? inputs.textinput_normal : valid ? NimQStylesLight.textinput_normal : inputs.textinput_error,
          ]}>
          {showsLimits && <Text style={[styles.hint, {color: hintColor}]}>{commaTip(text) || limits}</Text>}
          <TextInput
            ref={input}
            value={text}
            onChangeText={change}
            onBlur={() => setEditing(false)}
            autoFocus
            autoCorrect={false}
            keyboardType="decimal-pad"
            returnKeyType="done"
            placeholder={limits}
            placeholderTextColor={colors.textinput_placeholder_color}
            aria-label={LANAGER_STR(spot === 1 ? 'tradeing_ex_spotrate' : 'tradeing_ex_futurerate')}
            style={[styles.input, {color: colors.lv1_title}]}
          />
          <Text style={[styles.unit, {color: colors.lv2_title}]}>%</Text>
        </View>
      </View>
    </PanelCard>
  );
}

const styles = StyleSheet.create({
  body: {paddingHorizontal: 15, paddingBottom: 20},
  note: {fontSize: 14, lineHeight: 20},
  box: {marginTop: 30, flexDirection: 'row', alignItems: 'center'},
  hint: {position: 'absolute', left: 5, top: -17, fontSize: 12},
  input: {flex: 1, minWidth: 0, height: 40, fontSize: 12, fontWeight: 'bold', paddingVertical: 0},
  unit: {fontSize: 12, fontWeight: 'bold'},
});
