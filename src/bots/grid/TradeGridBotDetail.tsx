import {mul, round} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyManager} from '../../model/StrategyManager';
import type {VORobots} from '../../model/VORobots';
import type {ScreenProps} from '../../ui/navigationTypes';
import {BaseBotDetail} from '../BaseBotDetail';
import {BotPage, useBotDetail} from '../detail/BotPage';
import {DetailHeader} from '../detail/DetailHeader';
import {dollars, onOff, stopLossOf, takeProfitOf} from '../detail/figures';
import {FigureRow} from '../detail/FigureRow';
import {FollowLink} from '../detail/FollowLink';
import {OrderRows} from '../detail/OrderRows';
import {ParameterGrid} from '../detail/ParameterGrid';
import {Section} from '../form/Section';
import {useWatched} from '../Watched';

/** The page of a running AI grid. */
export default function TradeGridBotDetail({navigation}: ScreenProps) {
  const detail = useBotDetail(navigation, BaseBotDetail);
  const robot = useWatched(detail, () => detail.robot);
  const status = useWatched(detail, () => detail.hintMsg);
  useWatched(detail, () => detail.strategy);
  return (
    <BotPage detail={detail} navigation={navigation}>
      <DetailHeader detail={detail} />
      <Section title="trade_bot_voume_desc" right={detail.isFollow && <FollowLink detail={detail} />}>
        <FigureRow
          label={`${LANAGER_STR('trade_bot_voume_title')}(${detail.coin})`}
          value={UtilsEx.converToValidFixed(robot.volume, 2)}
        />
        <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={dollars(robot.usdtTotal)} />
        <OrderRows robot={robot} status={status} />
      </Section>
      <Section title="trade_bot_action_desc">
        <ParameterGrid items={parametersOf(robot, detail)} createTime={robot.createTime} />
      </Section>
    </BotPage>
  );
}

function parametersOf({strategy, count}: VORobots, {isFollow, isHideParams}: BaseBotDetail) {
  const {interval, equidifference, equiratio, orderCount, firstLoss} = strategy;
  const decline = mul(round(StrategyManager.calcpriceRate(interval, equidifference, equiratio, orderCount), 3), 100);
  const layout =
    equiratio > 0
      ? `${equiratio}X(${LANAGER_STR('trade_bot_equiratio')})`
      : `${equidifference}%(${LANAGER_STR('trade_bot_equidifference')})`;
  const own = (value: string) => (isHideParams ? LANAGER_STR('follow_param_unpublic') : value);
  const row = (key: string, value: string) => ({label: LANAGER_STR(key), value});
  return [
    row('trade_bot_grid_usdt', dollars(Math.ceil(strategy.usdt), 0)),
    row('trade_plan_expenditure', dollars(strategy.USDTLimit, 0)),
    row('my_set_space_future_smart', own(LANAGER_STR(strategy.isAI ? 'common_open' : 'common_close'))),
    row('trade_strategy_partiality_title', own(LANAGER_STR(`trade_bot_partiality${strategy.partiality}`))),
    row('trade_bot_grid_ordercount', `${count}/${orderCount}`),
    row('trade_bot_grid_interval', own(`${Number(interval).toFixed(2)}%`)),
    row('trade_bot_risk_rate', `${decline.toFixed(2)}%`),
    row('trade_bot_grid_model', own(layout)),
    row('grid_stop_loss', firstLoss > 0 ? `${firstLoss}%` : LANAGER_STR('common_unset')),
    row('trade_bot_firstusdt', `${strategy.firstUSDT}${LANAGER_STR('common_grid_unit')}`),
    row('trade_bot_support', dollars(strategy.low)),
    isFollow && row('follow_update', onOff(strategy.followUpdate)),
    isFollow && row('follow_close', onOff(strategy.followClose)),
    takeProfitOf(strategy),
    stopLossOf(strategy),
  ];
}
