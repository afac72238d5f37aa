/*
 * Shows one stopped bot on a scrolling page, with a bar of buttons fixed below it. The record
 * comes whole with the navigation parameters, so the page itself loads nothing, and without a
 * record it draws nothing. The bot's kind steers the rest: which panel draws it, whether first
 * positions are added, whether the order log is narrowed to one coin, and whether the bot can be
 * launched again. The log opens from the header, sharing and relaunching from the bar.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {StrategyType} from '../core/tables/enums';
import {UtilsManager} from '../core/UtilsManager';
import {LANAGER_STR} from '../i18n/lookup';
import {useSafeAreaInsets} from '../platform/safeArea';
import {SvgImg} from '../ui/images/SvgImg';
import {HeaderIcon} from '../ui/kit/HeaderIcon';
import {MainButton} from '../ui/kit/MainButton';
import {ScrollView} from '../ui/kit/ScrollView';
import {Touchable} from '../ui/kit/Touchable';
import type {ScreenProps} from '../ui/navigationTypes';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {FirstPositions} from './FirstPositions';
import {__againAction} from './launchAgain';
import {SignalBotStopPanel} from './SignalBotStopPanel';
import {bodyOf} from './stoppedBodies';
import {StoppedPanel} from './StoppedPanel';
import type {ShownRecord} from './stoppedTexts';

/** One stopped bot: how it ended, what it earned, and the parameters that it ran with. */
export default function TradeHistoryBotsDetailPage({navigation}: ScreenProps<'TradeHistoryBotsDetail'>) {
  const colours = useColours();
  const record = navigation.getParam('info');
  // The hook has to stand above the early return, because React needs the same hooks in the same
  // order at each render; hence its own check for a missing record. It runs again when the record
  // changes, so the icon opens the log of the bot that is on view.
  useEffect(() => {
    if (!record) return;
    const openLog = () => openRecord(record);
    navigation.setOptions({
      headerRight: <HeaderIcon icon="rechange_record" label="trade_history_log" onPress={openLog} />,
    });
  }, [navigation, record]);
  if (!record) return null;
  return (
    <View style={[styles.page, {backgroundColor: colours.robot_main_bgcolor}]}>
      <ScrollView contentContainerStyle={styles.content}>
        <Body record={record} />
      </ScrollView>
      <Buttons record={record} />
    </View>
  );
}

function Body({record}: {record: ShownRecord}) {
  const {kind} = record.strategy;
  // The table behind bodyOf() has no entry for signal bots and would give them a body without
  // parameters, so this has to be tested before bodyOf() is asked.
  if (UtilsManager.ins.isNewCTA(kind)) return <SignalBotStopPanel record={record} />;
  return (
    <StoppedPanel record={record} body={bodyOf(record)}>
      {kind === StrategyType.StrategyRebalancing && <FirstPositions positions={record.firstPositions} />}
    </StoppedPanel>
  );
}

/** The bot's orders. Those of a basket are on all of its coins. */
function openRecord({id, strategy, createTime}: ShownRecord): void {
  // A rebalancing bot passes no symbol, so the log isn't tied to the first of its coins. Another
  // kind passes symbols[0] alone, even if it trades a pair of coins.
  const {kind, smart, symbols} = strategy;
  rootNavigate('TradeLog', {
    symbol: kind === StrategyType.StrategyRebalancing ? undefined : symbols[0],
    strategy: id,
    // Its last order may be older than the days that the user usually looks at.
    since: createTime,
    title: `${LANAGER_STR('trade_history_log')}(${NIM_COMMONMANAGER.getKindName(kind, smart)})`,
  });
}

function Buttons({record}: {record: ShownRecord}) {
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  // The name of the page is looked up at the press, not at the render. That page gets the same
  // record object, whereas __againAction() works on a clone.
  const __share = () => rootNavigate(UtilsManager.ins.getSharePageName(), {info: record});
  return (
    <View style={[styles.bar, {backgroundColor: colours.robot_echart_bgcolor, paddingBottom: bottom + 10}]}>
      {NIM_COMMONMANAGER.getKindNewEditPage(record.strategy.kind) && (
        <Touchable onPress={() => __againAction(record)} style={styles.again}>
          <SvgImg source="icon_resume" style={styles.icon} />
          <Text numberOfLines={1} style={[styles.label, {color: colours.lv1_title}]}>
            {LANAGER_STR('trade_bot_action2')}
          </Text>
        </Touchable>
      )}
      <MainButton onPress={__share} style={styles.share}>
        {LANAGER_STR('trade_bot_share')}
      </MainButton>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, width: '100%'},
  content: {paddingBottom: 24},
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly', paddingTop: 10},
  again: {minWidth: 120, minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: 4},
  icon: {width: 25, height: 25},
  label: {fontSize: 12},
  share: {minWidth: 134},
});
