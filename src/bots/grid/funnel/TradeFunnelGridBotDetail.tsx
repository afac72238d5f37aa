import {add, minus} from '../../../core/helpers/decimals';
import {UtilsEx} from '../../../core/helpers/UtilsEx';
import {UtilsManager} from '../../../core/helpers/UtilsManager';
import {LANAGER_STR} from '../../../i18n/lookup';
import type {VORobots} from '../../../model/VORobots';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {BaseBotDetail} from '../../BaseBotDetail';
import {BotPage, useBotDetail} from '../../detail/BotPage';
import {DetailHeader} from '../../detail/DetailHeader';
import {dollars, ratio, stopLossOf, takeProfitOf} from '../../detail/figures';
import {FigureRow} from '../../detail/FigureRow';
import {ParameterGrid} from '../../detail/ParameterGrid';
import {Section} from '../../form/Section';
import {useWatched} from '../../Watched';
import {percentOf, priceDigits} from '../prices';

/** The texts that other grids have for their states name settings that this one lacks. */
class FunnelGridDetail extends BaseBotDetail {
  protected stateKey(key: string): string {
    return key === 'trade_strategy_hint_help_16' ? 'trade_strategy_hint_help_grid_16' : key;
  }
}

/** The page of a running funnel or infinite grid. It has no position of its own to close: the split stays. */
export default function TradeFunnelGridBotDetail({navigation}: ScreenProps) {
  const detail = useBotDetail(navigation, FunnelGridDetail);
  const robot = useWatched(detail, () => detail.robot);
  useWatched(detail, () => detail.strategy);
  return (
    <BotPage detail={detail} navigation={navigation} hasClose={false}>
      <DetailHeader detail={detail} />
      <Section title="trade_bot_voume_desc">
        <FigureRow
          label={LANAGER_STR('trade_bot_usdtTotal/voume')}
          value={dollars(ratio(robot.usdtTotal, robot.volume), 3)}
        />
        <FigureRow
          label={`${LANAGER_STR('trade_bot_voume_title')}(${detail.coin})`}
          value={UtilsEx.converToValidFixed(robot.volume, 2)}
        />
        <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={rounded(robot.usdtTotal)} />
      </Section>
      <Section title="trade_bot_action_desc">
        <ParameterGrid columns={2} items={parametersOf(robot, detail)} createTime={robot.createTime} />
      </Section>
    </BotPage>
  );
}

/** This page rounds its amounts where the others cut them. */
const rounded = (value: number): string => UtilsManager.addTokenBeforeNumber(value, '$', 2, true, false, true);

/** Two decimals of a cheap coin's price would be zeros. */
const priceOf = (price: number): string => (price < 1 ? dollars(price, priceDigits(price)) : rounded(price));

export function parametersOf({strategy, c: price}: VORobots, {coin, isHideParams}: Pick<BaseBotDetail, 'coin' | 'isHideParams'>) {
  const {USDTLimit, threshold, margin, low} = strategy;
  const own = (value: string) => (isHideParams ? LANAGER_STR('follow_param_unpublic') : value);
  const row = (key: string, value: string) => ({label: LANAGER_STR(key), value});
  const part = (share: number) => `${share.toFixed(2)}%(${rounded(percentOf(USDTLimit, share))})`;
  const share = Number(margin[0]) || 0;
  const step = percentOf(price, threshold);
  return [
    row('funnel_grid_total', dollars(Math.ceil(USDTLimit), 0)),
    row('funnel_grid_interval', own(`${Number(threshold).toFixed(2)}%`)),
    {label: coin, value: part(share)},
    {label: 'USDT', value: part(minus(100, share))},
    row('funnel_grid_profit', own(priceOf(add(price, step)))),
    row('funnel_grid_margin_price', own(priceOf(minus(price, step)))),
    row('trade_bot_low', priceOf(low)),
    takeProfitOf(strategy),
    stopLossOf(strategy),
  ];
}
