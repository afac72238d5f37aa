import {mul} from '../../../core/helpers/decimals';
import {UtilsEx} from '../../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../../i18n/lookup';
import {StrategyManager} from '../../../model/StrategyManager';
import type {VOStrategy} from '../../../model/VOStrategy';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {BaseBotDetail} from '../../BaseBotDetail';
import {BotPage, useBotDetail} from '../../detail/BotPage';
import {DetailHeader} from '../../detail/DetailHeader';
import {dollars, stopLossOf, takeProfitOf} from '../../detail/figures';
import {FigureRow} from '../../detail/FigureRow';
import {OrderRows} from '../../detail/OrderRows';
import {ParameterGrid} from '../../detail/ParameterGrid';
import {Section} from '../../form/Section';
import {useWatched} from '../../Watched';
import {priceDigits} from '../prices';

/** The page of a running classic grid. */
export default function TradeClassicGridBotDetail({navigation}: ScreenProps) {
  const detail = useBotDetail(navigation, BaseBotDetail);
  const robot = useWatched(detail, () => detail.robot);
  const strategy = useWatched(detail, () => detail.strategy);
  const status = useWatched(detail, () => detail.hintMsg);
  return (
    <BotPage detail={detail} navigation={navigation}>
      <DetailHeader detail={detail} />
      <Section title="trade_bot_voume_desc">
        <FigureRow
          label={LANAGER_STR('trade_strategy_partiality_title')}
          value={LANAGER_STR(`trade_bot_partiality${strategy.partiality}`)}
        />
        <OrderRows robot={robot} status={status} />
        <FigureRow
          label={`${LANAGER_STR('trade_bot_voume_title')}(${detail.coin})`}
          value={UtilsEx.converToValidFixed(robot.volume, 2)}
        />
        <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={dollars(robot.usdtTotal)} />
      </Section>
      <Section title="trade_bot_action_desc">
        <ParameterGrid items={parametersOf(strategy, detail.isHideParams)} createTime={robot.createTime} />
      </Section>
    </BotPage>
  );
}

export function parametersOf(strategy: VOStrategy, isHideParams: boolean) {
  const {interval, equidifference, equiratio, orderCount, profit, profitCall, marginCall} = strategy;
  const fraction = StrategyManager.calcpriceRate(interval, equidifference, equiratio, orderCount);
  const decline = mul(fraction.toFixed(3), 100);
  const own = (value: string) => (isHideParams ? LANAGER_STR('follow_param_unpublic') : value);
  const row = (key: string, value: string) => ({label: LANAGER_STR(key), value});
  return [
    row('trade_bot_grid_usdt', dollars(Math.ceil(strategy.usdt), 0)),
    row('trade_plan_expenditure', dollars(strategy.USDTLimit, 0)),
    row('my_set_space_future_smart', LANAGER_STR(strategy.isAI ? 'common_open' : 'common_close')),
    row('trade_bot_risk_rate', `${decline.toFixed(2)}%`),
    row('trade_bot_grid_ordercount', String(orderCount)),
    row('trade_bot_grid_interval', own(`${(Number(profit[0]) || 0).toFixed(2)}%`)),
    row('trade_bot_profitCall', `${profitCall}%`),
    row('trade_bot_marginCall', `${marginCall}%`),
    row('trade_bot_high', own(dollars(strategy.high, priceDigits(strategy.high)))),
    row('trade_bot_low', own(dollars(strategy.low, priceDigits(strategy.low)))),
    takeProfitOf(strategy),
    stopLossOf(strategy),
  ];
}
