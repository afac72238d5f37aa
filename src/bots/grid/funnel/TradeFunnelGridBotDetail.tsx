/*
 * Shows a running funnel or infinite grid: its price, status, profit and holdings, then the
 * parameters it was set up with. A small detail class supplies what differs for this kind of bot,
 * and the page hands the resulting detail to the shared rows.
 */
import {roundedDollars} from '../../../core/helpers/amounts';
import type {BotShareRoute} from '../../../core/routeParams';
import {LANAGER_STR} from '../../../i18n/lookup';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {BaseBotDetail} from '../../BaseBotDetail';
import {BotPage, useBotDetail} from '../../detail/BotPage';
import {FigureRow} from '../../detail/FigureRow';
import {averageCost} from '../../detail/figures';
import {ParameterCard} from '../../detail/ParameterCard';
import {HoldingRows, PriceRow, ProfitRows, StatusRow} from '../../detail/StateRows';
import {Section} from '../../form/Section';
import {funnelGridParameters} from '../gridParameters';

class FunnelGridDetail extends BaseBotDetail {
  /**
   * A text key, not the text itself.
   */
  protected readonly stopLabel = 'common_ok';

  /**
   * The return type admits only the names of share pages, so a mistyped route fails to compile.
   */
  protected get sharePage(): BotShareRoute {
    return 'ShareBot';
  }
}

/** The page of a running funnel or infinite grid. It has no position of its own to close: the split stays. */
export default function TradeFunnelGridBotDetailPage({navigation}: ScreenProps<'TradeFunnelGridBotDetail'>) {
  const detail = useBotDetail(navigation, FunnelGridDetail);
  // Taken from the detail at each render, so rows given the robot and rows given the whole detail
  // draw on the same source.
  const {robot} = detail;
  return (
    <BotPage detail={detail} navigation={navigation} hasClose={false}>
      <Section title="trade_bot_voume_desc">
        <PriceRow detail={detail} />
        <StatusRow detail={detail} label="trade_bot_voume_desc" />
        <ProfitRows robot={robot} />
        <FigureRow label={LANAGER_STR('trade_bot_usdtTotal/voume')} value={averageCost(robot)} />
        <HoldingRows detail={detail} cost={roundedDollars(robot.usdtTotal)} />
      </Section>
      <ParameterCard columns={2} rows={funnelGridParameters(detail)} createTime={robot.createTime} />
    </BotPage>
  );
}
