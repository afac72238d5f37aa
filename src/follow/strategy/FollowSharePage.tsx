/*
 * Shows one shared strategy: its trade data, the curve of its revenue, its figures and who shares
 * it. The route's parameters decide the rest. The market kind sets the title and whether
 * commission and sharer appear, while the type decides between looking at the parameters and
 * following or copying them. The record is converted once, then handed down unchanged to the
 * parts, and the frame receives the actions as pairs of label and purpose.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {UtilTime} from '../../core/helpers/UtilTime';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {moneyVariables, parseLineOption} from '../../personal/profit/profitChart';
import {PageChart} from '../../ui/charts/PageChart';
import {Rule} from '../../ui/kit/Rule';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {gainsLine} from '../market/gainsLine';
import {sharedBotOf, type Res_Data_V1_Follow} from '../market/records';
import {E_FOLLOW_MARKET_KIND} from '../market/tables';
import {useBackWithout} from '../../ui/useBackWithout';
import type {Purpose} from './openStrategyForm';
import {StrategyDetails} from './StrategyDetails';
import {
  CommissionRow,
  InfoRow,
  kindNameOf,
  LaunchTimeRow,
  SharerRow,
  StrategyFrame,
  TradeInfo,
  type PartProps,
} from './StrategyParts';

/**
 * The value of `display` with which copying is offered; with any other value that button is left
 * out.
 */
const PUBLIC = 1;

/** A strategy that somebody shares: the user tests it, follows it or copies its parameters. */
export default function FollowSharePage({navigation}: ScreenProps<'FollowShare'>) {
  // The raw parameter is kept beside the converted record, because its absence is what sends the
  // user back and leaves the page empty.
  const given = navigation.getParam('info');
  const isCopyInfo = navigation.getParam('market_kind') === E_FOLLOW_MARKET_KIND.COPY_KIND;
  // Converted once, so that later renders hand the same object to the parts. This runs before the
  // check for a missing parameter, so `sharedBotOf` gets undefined then.
  const [info] = useState(() => sharedBotOf(given));
  useEffect(() => {
    navigation.setOptions({title: LANAGER_STR(isCopyInfo ? 'community_follow_market' : 'follow_share_strategy')});
  }, [navigation, isCopyInfo]);
  useBackWithout(given, navigation);
  // Stands below all hooks: React needs the same hooks in the same order at each render, so an
  // earlier return would break that.
  if (!given) return null;
  const isRelease = navigation.getParam('type') === 'release';
  // `isPackage` matters for a release alone; otherwise `look` is dropped and the usual buttons
  // appear.
  const look = navigation.getParam('isPackage') ? 'lookIntoPackage' : 'look';
  return <SharedStrategy info={info} isCopyInfo={isCopyInfo} look={isRelease ? look : undefined} />;
}

/** With `look` the parameters can only be looked at: the list of the link launches the bots. */
function SharedStrategy({info, isCopyInfo, look}: PartProps & {look?: Purpose}) {
  // The second item of each pair tells the frame what the button is for. With `look` there is a
  // single action, and neither following nor copying is added.
  const actions: [string, Purpose][] = look
    ? [[LANAGER_STR('common_strategy_type'), look]]
    : [[LANAGER_STR('follow_name'), 'follow']];
  if (!look && info.strategy.display === PUBLIC) actions.push([LANAGER_STR('copy_params'), 'copy']);
  // In the copy market nobody is followed, so the rows for commission and sharer are left out
  // there.
  return (
    <StrategyFrame info={info} actions={actions}>
      <TradeInfo info={info} isCopyInfo={isCopyInfo} hasSharer />
      <Rule />
      <Revenue info={info} />
      <StrategyDetails info={info} />
      <Rule />
      {!isCopyInfo && <CommissionRow rate={info.commission_rate} />}
      <InfoRow label={LANAGER_STR('follow_share_strategy')} value={kindNameOf(info)} />
      {!isCopyInfo && <SharerRow email={info.email} />}
      <LaunchTimeRow createTime={info.createTime} />
    </StrategyFrame>
  );
}

/**
 * Passed to `gainsLine`, which labels the curve's points with it; the year is left out to keep the
 * labels short.
 */
const timeLabel = (time: number): string => UtilTime.getTimeNoYearStrByTimeNum(time);

/**
 * The curve goes through `gainsLine` into the chart's option, and the theme's colours go in with
 * it, so a change of theme gives a new option.
 */
function Revenue({info: {curve, createTime}}: {info: Res_Data_V1_Follow}) {
  const colours = useColours();
  const running = `${LANAGER_STR('trade_bot_run_timer')}: ${UtilsManager.ins.getMinute(createTime)}`;
  return (
    <View style={styles.revenue}>
      <View style={styles.heading}>
        <Text style={[styles.title, {color: colours.lv1_title}]}>
          {`${LANAGER_STR('home_top_rank_total_revenue')}($)`}
        </Text>
        <Text style={[styles.running, {color: colours.lv2_title}]}>{running}</Text>
      </View>
      <PageChart
        option={parseLineOption(gainsLine(curve, timeLabel), colours)}
        formatterVariable={moneyVariables()}
        width={viewportWidth - 30}
        height={240}
      />
    </View>
  );
}

/**
 * The heading's padding of 15 matches the chart, which is 30 narrower than the screen and centred:
 * on a width of 390 it takes 360 and leaves 15 at each side.
 */
const styles = StyleSheet.create({
  revenue: {alignItems: 'center', paddingTop: 12},
  heading: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 15,
    paddingBottom: 4,
  },
  title: {fontSize: 15, fontWeight: 'bold'},
  running: {flexShrink: 1, fontSize: 12},
});
