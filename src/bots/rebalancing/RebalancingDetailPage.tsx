/*
 * Shows a running rebalancing bot: its state and profit first, then the changes of its positions,
 * then its settings. One `RebalancingDetail` from `useBotDetail` feeds all the sections, so they
 * describe the same robot.
 */
import {numberText, roundedDollars} from '../../core/helpers/amounts';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenProps} from '../../ui/navigationTypes';
import {BotPage, useBotDetail} from '../detail/BotPage';
import {FigureRow} from '../detail/FigureRow';
import {followSettingsOf, limitsOf, parameter} from '../detail/figures';
import {FollowLink} from '../detail/FollowLink';
import {ParameterCard} from '../detail/ParameterCard';
import {ProfitRows, StatusRow} from '../detail/StateRows';
import {Section} from '../form/Section';
import {PositionChanges} from './PositionChanges';
import {RebalancingDetail} from './RebalancingDetail';

/** The page of a running rebalancing bot. */
export default function RebalancingDetailPage({navigation}: ScreenProps<'RebalancingDetail'>) {
  const detail = useBotDetail(navigation, RebalancingDetail);
  // `robot` carries the running figures, such as the total worth and the creation time, while
  // `strategy` carries the settings, such as the threshold and the limits.
  const {robot, strategy} = detail;
  // Each entry of `rows` is itself a row of parameters. `followSettingsOf` yields a list of rows
  // and is therefore spread, while `limitsOf` yields a single one.
  return (
    <BotPage detail={detail} navigation={navigation} hasClose={false}>
      <Section title="trade_bot_voume_desc" right={detail.isFollow && <FollowLink detail={detail} />}>
        <StatusRow detail={detail} label="trade_bot_voume_desc" />
        <ProfitRows robot={robot} signed={['unrealised']} hasRealised={false} />
        <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={roundedDollars(robot.usdtTotal)} />
      </Section>
      <PositionChanges detail={detail} />
      <ParameterCard
        columns={2}
        rows={[
          [parameter('trade_rebalancing_threshold', detail.ifPublic(`${numberText(strategy.threshold)}%`))],
          ...followSettingsOf(detail),
          limitsOf(strategy),
        ]}
        createTime={robot.createTime}
      />
    </BotPage>
  );
}
