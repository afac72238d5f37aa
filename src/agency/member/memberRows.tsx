/*
 * Draws the rows of a member's page: the spending of the period, the account facts, the upgrade
 * switch and the chain of people. The rows keep no state of their own; they turn the details they
 * are given into text and pass presses back to the page. Only the help text and the copying of the
 * device code are started from here.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {mul, plainDecimal} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTime} from '../../core/helpers/UtilTime';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {copyText} from '../../ui/copyText';
import {SvgImg} from '../../ui/images/SvgImg';
import {DashedLine} from '../../ui/kit/Rule';
import {SwitchSign} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {maskedDevice, type MemberDetails} from './memberDetails';

const Label = ({children}: {children: ReactNode}) => <Text style={{color: useColours().lv2_title}}>{children}</Text>;

const Value = ({children}: {children: ReactNode}) => (
  <Text style={[styles.value, {color: useColours().lv1_title}]}>{children}</Text>
);

/**
 * The whole row is pressable, though only the period has the dashed line beneath it. With 30 days
 * the label reads "(30days)" in English.
 */
export const PeriodRow = ({days, amount, onPress}: {days: number; amount: string; onPress: () => void}) => (
  <Touchable onPress={onPress} hitSlop={0} style={styles.row}>
    <Label>{LANAGER_STR('my_recharge_detail_info')}</Label>
    <View>
      <Label>{`(${days}${LANAGER_STR('date_day2')})`}</Label>
      <DashedLine />
    </View>
    <Value>{amount}</Value>
  </Touchable>
);

export function AccountRows({member: {userinfo: user, relationLevel, loginTime}}: {member: MemberDetails}) {
  // Each pair is a text key and its finished value. The key also serves as the React key below, so
  // it may occur only once. A rate of 0.35 gives "35%", and vip 2 at relation level 3 starts with
  // "V2 (3".
  const facts: [TextKey, string][] = [
    ['my_commision_rate', `${mul(user.commision, 100)}%`],
    ['my_agent_team_level', `V${user.vip} (${relationLevel}${LANAGER_STR('my_team_level')})`],
    ['my_wallet_balance', `$${plainDecimal(user.balance)}`],
    ['my_consume_energy', UtilsEx.roundToFixed(user.energy, 2)],
    ['my_last_login_time', UtilTime.getTimeFullStrByTimeNum(loginTime)],
    ['regist_time', UtilTime.getTimeFullStrByTimeNum(user.registTime)],
    ['my_register_code', user.registIP],
  ];
  // The device code has a row apart from the facts because it can be pressed. It shows the masked
  // form, "1234****5678" for 12345678, but copies the full code.
  return (
    <>
      {facts.map(([label, value]) => (
        <View key={label} style={styles.row}>
          <Label>{LANAGER_STR(label)}</Label>
          <Value>{value}</Value>
        </View>
      ))}
      <Touchable onPress={() => void copyText(user.device)} hitSlop={0} style={styles.row}>
        <Label>{LANAGER_STR('my_login_dveices_code')}</Label>
        <Value>{maskedDevice(user.device)}</Value>
        <SvgImg source="copy" style={styles.copy} />
      </Touchable>
    </>
  );
}

/**
 * The label and the switch are separate touch areas: the first opens an explanation, the second
 * asks for the change. The sign follows isOn alone, so it stays put until the page passes a new
 * value.
 */
export const UpgradeRow = ({isOn, onPress}: {isOn: boolean; onPress: () => void}) => (
  <View style={[styles.row, styles.apart]}>
    <Touchable onPress={() => void NIM_COMMONMANAGER.__helpStr('upgrade_status_desc', 'upgrade_status')}>
      <Label>{LANAGER_STR('upgrade_status')}</Label>
      <DashedLine />
    </Touchable>
    <Touchable role="switch" aria-checked={isOn} aria-label={LANAGER_STR('upgrade_status')} onPress={onPress}>
      <SwitchSign value={isOn} />
    </Touchable>
  </View>
);

/**
 * Numbers the people from 1: "A=>B" gives the lines "1. A" and "2. B". The place serves as the
 * key, since the same name could occur twice.
 */
export function Chain({chain}: {chain: string}) {
  const {lv1_title} = useColours();
  return (
    <View style={styles.chain}>
      <Label>{`${LANAGER_STR('relationship_chain')}:`}</Label>
      {chain.split('=>').map((person, place) => (
        <Text key={place} style={{color: lv1_title}}>{` ${place + 1}. ${person}`}</Text>
      ))}
    </View>
  );
}

/**
 * The value takes all the free width and aligns right, which pushes the copy sign to the edge of
 * its row.
 */
const styles = StyleSheet.create({
  row: {minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 4},
  apart: {justifyContent: 'space-between'},
  value: {flex: 1, textAlign: 'right'},
  copy: {width: 16, height: 16},
  chain: {gap: 8, paddingTop: 8},
});
