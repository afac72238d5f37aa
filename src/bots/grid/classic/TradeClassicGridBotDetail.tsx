/*
 * Shows a running classic grid: one section with its state, orders and holdings, and a card with
 * its parameters. The hook creates the detail object from the class below, and the rows read
 * either that object or its `robot`. After an edit, the class brings the strategy it holds in line
 * with the form, so that figures based on the interval do not stay on the old value.
 */
import type {BotShareRoute} from '../../../core/routeParams';
import type {VOStrategy} from '../../../model/VOStrategy';
import type {ScreenProps} from '../../../ui/navigationTypes';
import {BaseBotDetail} from '../../BaseBotDetail';
import {BotPage, useBotDetail} from '../../detail/BotPage';
import {FigureRow} from '../../detail/FigureRow';
import {riskOf} from '../../detail/figures';
import {OrderRows} from '../../detail/OrderRows';
import {ParameterCard} from '../../detail/ParameterCard';
import {HoldingRows, PriceRow, ProfitRows, StatusRow} from '../../detail/StateRows';
import {Section} from '../../form/Section';
import {classicGridParameters} from '../gridParameters';

class ClassicGridDetail extends BaseBotDetail {
  protected get sharePage(): BotShareRoute {
    return 'ShareBot';
  }

  /** The form changes the interval in `profit`. The list tells it as `interval` too, from which Max Decline follows. */
  protected takeEdit(info: VOStrategy): void {
    // The base class takes the edit first, so the interval written below is the last word on that
    // field.
    super.takeEdit(info);
    // An edit with `profit: [0.8]` gives an interval of 0.8, and an empty list gives 0. The list
    // itself must be present, since only its first entry has a fallback.
    this.strategy.interval = info.profit[0] ?? 0;
  }
}

/** The page of a running classic grid. */
export default function TradeClassicGridBotDetailPage({navigation}: ScreenProps<'TradeClassicGridBotDetail'>) {
  const detail = useBotDetail(navigation, ClassicGridDetail);
  const {robot} = detail;
  return (
    <BotPage detail={detail} navigation={navigation}>
      <Section title="trade_bot_voume_desc">
        <PriceRow detail={detail} />
        <StatusRow detail={detail} label="trade_bot_voume_desc" tone="warm_prompt" />
        <FigureRow {...riskOf(detail)} />
        <ProfitRows robot={robot} signed={['realised']} />
        <OrderRows robot={robot} status={detail.hintMsg} icon="Description_icon" />
        <HoldingRows detail={detail} />
      </Section>
      <ParameterCard rows={classicGridParameters(detail)} createTime={robot.createTime} />
    </BotPage>
  );
}
