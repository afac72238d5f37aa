import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {mul, plainDecimal, typedNumber} from '../../core/helpers/decimals';
import {checkInvalidVal} from '../../core/helpers/utils';
import {store} from '../../core/registry';
import {getUserInfo} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Reply} from '../../net/NetManager';
import {post} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {launchPopup} from '../../ui/overlay/launchPopup';
import {PanelCard} from '../../ui/panels/PanelCard';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {commaTip} from '../../ui/typedComma';
import {useLoadingMask} from '../../ui/useLoadingMask';

interface SetCommissionProps {
  /** The member's present rate, in percent. */
  commission: number;
  playerId: number;
  /** Gets the service's answer after a save, and nothing on every other way out. */
  callback: (answer?: Reply) => void;
  /** A save got no answer: the rate may have changed, though the panel stays. */
  onUnanswered?: () => void;
}

/** Asks for a member's commission and saves it. Resolves with the service's answer, or with nothing. */
export const setCommission = (commission: number, playerId: number, onUnanswered?: () => void) =>
  launchPopup<Reply>((callback) => <SetCommissionPanel {...{commission, playerId, callback, onUnanswered}} />);

/** Why a typed rate can't be sent; empty when it can. The service takes whole percent. */
function problemOf(text: string, most: number): string {
  const rate = text === '' ? NaN : typedNumber(text);
  if (!(rate >= 0 && rate <= most)) return LANAGER_STR('enter_correct_range', most);
  return Number.isInteger(rate) ? '' : LANAGER_STR('trade_bot_value_whole', `0 ~ ${most}`);
}

function SetCommissionPanel({commission, playerId, callback, onUnanswered}: SetCommissionProps) {
  const colours = useColours();
  const [typed, setTyped] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  useLoadingMask(isSaving);
  // Nobody can pass on more than their own rate.
  const most = mul(getUserInfo(store.getState())?.commision || 1, 100);
  const problem = typed === undefined ? '' : problemOf(typed, most);

  const save = async () => {
    if (problem) return Toast.show(problem);
    if (isSaving) return;
    setSaving(true);
    const body = {playerId, commision: Number(typed ?? commission)};
    const result = await resultOfWrite('setting', post(ReqAction.SetCommission, {body}));
    setSaving(false);
    if (result.isUnanswered) onUnanswered?.();
    if (result.failure) void tellFailure(result);
    else callback(result.reply);
  };
  // The back button works under the loading mask, but the panel must stay until the save has ended.
  const cancel = () => void (isSaving || callback());

  const title = LANAGER_STR('set_commission');
  return (
    <PanelCard
      title={title}
      titleSize={16}
      lineColor={colours.assist_line}
      cancel={{label: LANAGER_STR('common_cancel'), color: colours.lv4_title, onPress: cancel}}
      confirm={{label: LANAGER_STR('trade_bot_save_params'), color: colours.primary, onPress: () => void save()}}>
      <View style={styles.body}>
        <Text style={[styles.range, {color: problem ? colours.textinput_error_color : colours.input_text_color}]}>
          {commaTip(typed) || `0 ~ ${most}`}
        </Text>
        <View style={[styles.field, {borderColor: problem ? colours.textinput_error_color : colours.input_border}]}>
          <TextInput
            value={typed ?? plainDecimal(commission)}
            onChangeText={(text) => setTyped(checkInvalidVal(text))}
            autoFocus
            isFramed
            autoCorrect={false}
            keyboardType="number-pad"
            returnKeyType="done"
            aria-label={title}
            placeholder={plainDecimal(commission)}
            placeholderTextColor={colours.textinput_placeholder_color}
            style={[styles.input, {color: colours.lv1_title}]}
          />
          <Text style={{color: colours.lv2_title}}>%</Text>
        </View>
      </View>
    </PanelCard>
  );
}

const styles = StyleSheet.create({
  body: {gap: 6, paddingHorizontal: 20, paddingBottom: 22},
  range: {fontSize: 12},
  field: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10, borderWidth: 1, borderRadius: 6},
  input: {flex: 1, minWidth: 0, height: 40, paddingVertical: 0, fontSize: 15},
});
