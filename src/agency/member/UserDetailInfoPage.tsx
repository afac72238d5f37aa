/*
 * Shows one member's details for a chosen period and lets the agent change the upgrade switch and
 * the commission, as far as the agent's right goes. The reading hook owns the held details and the
 * period, and rows from the neighbouring modules draw them. Both changes wait for the server
 * before the page alters anything: the switch then patches the held details, while a new
 * commission loads them afresh. A quiet flag decides whether a load covers the page with the
 * loading mask.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {mul, plainDecimal} from '../../core/helpers/decimals';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getUserInfo} from '../../core/store/slices/user';
import {E_superAgency, E_upgradeStatus} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {post} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {MainButton} from '../../ui/kit/MainButton';
import {Rule} from '../../ui/kit/Rule';
import {ScrollView} from '../../ui/kit/ScrollView';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {useLoadingMask} from '../../ui/useLoadingMask';
import {useReading} from '../../ui/useReading';
import {memberDetails} from './memberDetails';
import {MemberHead} from './MemberHead';
import {AccountRows, Chain, PeriodRow, UpgradeRow} from './memberRows';
import {showRateInTeam} from '../team/Team';
import {setCommission} from './SetCommissionPanel';

const PERIODS = [7, 15, 30, 90];
const FIRST_PERIOD = 30;

interface UserDetailInfoProps {
  playerId: number;
  navigation: ScreenNavigation;
  /** Whether people see it. */
  isShown: boolean;
}

/** A member's profile and figures, with what the agent's rights allow to change. */
export function UserDetailInfoPage({playerId, navigation, isShown}: UserDetailInfoProps) {
  // The period is the reading's query, not a state of its own, so after a failed load the label
  // goes back to the period whose figures are still shown.
  const {value: member, query: days, ...reading} = useReading(memberDetails(playerId), FIRST_PERIOD, isShown);
  const rights = useAppSelector(getUserInfo)?.superAgency;
  // The combined right counts as either one, so an agent who holds it gets both the switch and the
  // commission button.
  const may = (right: E_superAgency) => rights === right || rights === E_superAgency.SETCOMMISSION_SETUPGRADE;
  // While this is true, loads run without the mask. It is set during rendering once the page is
  // hidden with details in hand, and the check for a flag already set keeps that from rendering in
  // a loop.
  const [isQuiet, setQuiet] = useState(false);
  const [isSwitching, setSwitching] = useState(false);
  // At a return the held details stay in sight.
  if (member && !isShown && !isQuiet) setQuiet(true);
  // A switch being written masks the page even when loads are quiet.
  useLoadingMask(isSwitching || (isShown && reading.isLoading && !isQuiet));
  const {reload} = reading;
  const rate = member?.userinfo.commision;
  useEffect(() => {
    if (rate !== undefined) showRateInTeam(playerId, rate);
  }, [playerId, rate]);
  // This return has to stay below the hooks, which must run in the same order at every render.
  // Until the first answer the page is empty, and only a failure offers another try.
  if (!member) return reading.hasFailed ? <NotYetLoaded hasFailed reload={reload} /> : null;

  const load = (period: number, quietly: boolean) => {
    setQuiet(quietly);
    reading.load(period);
  };

  const switchUpgrade = async () => {
    const {UPGRADE, NOUPGRADE} = E_upgradeStatus;
    // Any status other than NOUPGRADE counts as on and is switched off.
    const upgradeStatus = member.upgradeStatus === NOUPGRADE ? UPGRADE : NOUPGRADE;
    setSwitching(true);
    const body = {playerId: member.userinfo.id, upgradeStatus};
    const result = await resultOfWrite('setting', post(ReqAction.upgradeStatus, {body}));
    setSwitching(false);
    // Without an answer nobody knows whether the write took effect, so the details of the same
    // period are fetched again instead of being guessed.
    if (result.isUnanswered) load(days, true);
    if (result.failure) return tellFailure(result);
    // Reached only after success. The status is changed in the held details, so the switch moves
    // without another request.
    reading.change((held) => ({...held, upgradeStatus}));
    Toast.show(LANAGER_STR('trade_bot_edit_succ'));
  };

  const showSetCommissionPnl = async () => {
    // The rate is held as a fraction and edited as a percentage: 0.35 becomes 35. A falsy outcome
    // ends here with no message and no reload from this method.
    if (!(await setCommission(mul(member.userinfo.commision, 100), playerId, () => load(days, true)))) return;
    Toast.show(LANAGER_STR('trade_bot_edit_succ'));
    // After a new commission the page returns to 30 days, whichever period was shown before.
    load(FIRST_PERIOD, true);
  };

  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.card}>
        <MemberHead member={member} navigation={navigation} />
        <Rule style={styles.rule} />
        <PeriodRow
          days={days}
          amount={`$${plainDecimal(member.consumption4gas)}`}
          onPress={() => NIM_COMMONMANAGER.showDaySheet(PERIODS, days, (period) => load(period, false))}
        />
        <AccountRows member={member} />
        {may(E_superAgency.SETUPGRADE) && (
          <UpgradeRow isOn={member.upgradeStatus === E_upgradeStatus.UPGRADE} onPress={() => void switchUpgrade()} />
        )}
        <Rule style={styles.rule} />
        <Chain chain={member.relationShipChain} />
      </ScrollView>
      {may(E_superAgency.SETCOMMISSION) && (
        <View style={styles.foot}>
          <MainButton onPress={() => void showSetCommissionPnl()}>{LANAGER_STR('set_commission')}</MainButton>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: {padding: 15},
  rule: {marginVertical: 8},
  foot: {paddingTop: 6, paddingBottom: 10, paddingHorizontal: 15},
});
