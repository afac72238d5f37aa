/*
 * Draws the page of a shared strategy: a head and label-value rows that turn single fields of the
 * record into text, and a frame that takes such parts as children and sets the buttons under them.
 * The frame keeps one StrategyBackTest for as long as it is mounted. Its name and running state
 * flow back through useWatched into the outlined button and the countdown, while a press or the
 * countdown's back goes to the test. The other buttons lead to openStrategyForm, or to the login
 * panel for people who aren't logged in.
 */
import {useEffect, useRef, useState, type ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {commissionText, explainCommission} from '../../bots/following';
import {UtilsManager} from '../../core/UtilsManager';
import {BotLogos} from '../../trades/BotLogos';
import {Common} from '../../core/helpers/Common';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {Avatar} from '../../personal/Avatar';
import {CountDownModal, type CountDownHandle} from '../../signals/backTest/CountDownModal';
import {KitButton} from '../../ui/kit/KitButton';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {showLoginRegisterPanel} from '../../ui/panels/showLoginRegisterPanel';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {buttonBar} from '../market/buttonBar';
import {gethowSafeEmailStr} from '../market/figures';
import {FreeTag} from '../market/FreeTag';
import {PairName} from '../market/PairName';
import type {Res_Data_V1_Follow} from '../market/records';
import {SideTag} from '../market/SideTag';
import {openStrategyForm, type Purpose} from './openStrategyForm';
import {StrategyBackTest} from './StrategyBackTest';

/**
 * A smart of 0 or none is looked up as 1. openStrategyForm falls back in the same way, so the name
 * in the head and the title of the form agree.
 */
export const kindNameOf = ({strategy: {kind, smart}}: Res_Data_V1_Follow): string =>
  NIM_COMMONMANAGER.getKindName(kind, smart || 1);

export interface PartProps {
  info: Res_Data_V1_Follow;
  /** The strategy is shown to be copied, and says nothing of its publisher's terms. */
  isCopyInfo: boolean;
}

/** Kind, side and pair. With `hasSharer` also who shares the bot. */
export function TradeInfo({info, isCopyInfo, hasSharer}: PartProps & {hasSharer: boolean}) {
  const colours = useColours();
  // The free tag needs a rate of exactly 0: a record without a rate gets none, and isCopyInfo
  // hides the tag even at 0.
  return (
    <View style={styles.trade}>
      <View style={styles.names}>
        <View style={styles.line}>
          <Text style={[styles.kind, {color: colours.lv1_title}]}>{kindNameOf(info)}</Text>
          <SideTag side={info.side} strategy={info.strategy} />
          {!isCopyInfo && info.commission_rate === 0 && <FreeTag />}
        </View>
        <View style={styles.line}>
          <BotLogos symbol={info.symbol} />
          <PairName symbol={info.symbol} kind={info.strategy.kind} lines={2} />
        </View>
        {hasSharer && <Text style={{color: colours.lv2_title}}>{gethowSafeEmailStr(info.email)}</Text>}
      </View>
      {hasSharer && <Avatar source={Common.getAvatar(info.photo, info.isUrlPhoto)} size={52} />}
    </View>
  );
}

/**
 * A handler makes the label, and not the value, tappable, and underlines it as the sign of that.
 * Without one the label is plain text.
 */
export function InfoRow({label, value, onPress}: {label: string; value: string; onPress?: () => void}) {
  const colours = useColours();
  const text = <Text style={[{color: colours.lv2_title}, onPress && styles.underlined]}>{label}</Text>;
  return (
    <View style={styles.info}>
      {onPress ? <Touchable onPress={onPress}>{text}</Touchable> : text}
      <Text style={[styles.value, {color: colours.lv1_title}]}>{value}</Text>
    </View>
  );
}

/** The commission, which a tap explains. */
export const CommissionRow = ({rate}: {rate: number}) => (
  <InfoRow
    label={LANAGER_STR('my_commision_rate')}
    value={commissionText(rate)}
    onPress={() => explainCommission(rate)}
  />
);

export const SharerRow = ({email}: Pick<Res_Data_V1_Follow, 'email'>) => (
  <InfoRow label={LANAGER_STR('follow_sharer')} value={gethowSafeEmailStr(email)} />
);

export const LaunchTimeRow = ({createTime}: Pick<Res_Data_V1_Follow, 'createTime'>) => (
  <InfoRow label={LANAGER_STR('follow_create_time')} value={UtilsManager.ins.showBotCreatTimeStr2(createTime)} />
);

/**
 * The purpose of an action is also the React key of its button, so each purpose may stand in the
 * list only once.
 */
interface StrategyFrameProps {
  info: Res_Data_V1_Follow;
  /** What the buttons beside the back-test say and do. */
  actions: readonly (readonly [label: string, purpose: Purpose])[];
  children: ReactNode;
}

/** The frame of a shared strategy's page, with the buttons at its lower edge. */
export function StrategyFrame({info, actions, children}: StrategyFrameProps) {
  const colours = useColours();
  // The initializer runs on the first render alone, so later renders keep the same test and its
  // progress. A page for another strategy therefore has to mount a new frame.
  const [test] = useState(() => new StrategyBackTest(info));
  // React takes what open returns as the cleanup for unmounting, so it has to be a function or
  // nothing.
  useEffect(() => test.open(), [test]);
  const name = useWatched(test, () => test.backTestName);
  const isTesting = useWatched(test, () => test.isTesting);
  const countDown = useRef<CountDownHandle>(null);
  // The countdown is driven through its handle, which exists only after mounting, hence an effect.
  // It also runs once at the start, when hideLoading may meet a countdown that was never shown.
  useEffect(() => {
    if (isTesting) countDown.current?.showLoading();
    else countDown.current?.hideLoading();
  }, [isTesting]);
  // Rebalancing strategies get no back-test button, though their test is created and opened like
  // the others.
  return (
    <Layout>
      <ScrollView style={styles.page}>{children}</ScrollView>
      <View style={[buttonBar.bar, styles.bar, {borderTopColor: colours.assist_line}]}>
        {info.strategyKind !== StrategyType.StrategyRebalancing && (
          <KitButton mode="outlined" onPress={test.onBackTestPress} style={buttonBar.button} labelStyle={styles.test}>
            {name}
          </KitButton>
        )}
        {actions.map(([label, purpose]) => (
          <MainButton
            key={purpose}
            style={buttonBar.button}
            onPress={() => {
              // The login is looked up at the tap, not at drawing. Once the panel is done nothing
              // continues from here: the form needs another tap.
              if (NIM_APPMODEL.isLogin) openStrategyForm(info, purpose);
              else void showLoginRegisterPanel();
            }}>
            {label}
          </MainButton>
        ))}
      </View>
      <CountDownModal ref={countDown} onBack={test.endTest} />
    </Layout>
  );
}

/**
 * React Native doesn't shrink items by default, so kind and value allow it: a long text then wraps
 * instead of pushing its neighbours out of the row.
 */
const styles = StyleSheet.create({
  page: {flex: 1},
  trade: {flexDirection: 'row', alignItems: 'center', padding: 15, gap: 12},
  names: {flex: 1, gap: 8},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  kind: {flexShrink: 1, fontSize: 15, fontWeight: 'bold'},
  info: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 15,
  },
  underlined: {textDecorationLine: 'underline'},
  value: {flexShrink: 1, fontWeight: 'bold'},
  bar: {borderTopWidth: StyleSheet.hairlineWidth},
  // The result of a test is longer than its name.
  test: {fontSize: 12},
});
