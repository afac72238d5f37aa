/*
 * Lays out the detail page of one running dual grid. A single detail object from the hook feeds
 * the frame, the state rows and the parameter card, so they all describe the same bot. The state
 * section comes first, and the parameters follow together with the creation time.
 */
import {UNIT} from '../../core/tables/enums';
import type {ScreenProps} from '../../ui/navigationTypes';
import {BaseBotDetail} from '../BaseBotDetail';
import {BotPage, useBotDetail} from '../detail/BotPage';
import {OrderRows} from '../detail/OrderRows';
import {ParameterCard} from '../detail/ParameterCard';
import {HoldingRows, PriceRow, ProfitRows, StatusRow} from '../detail/StateRows';
import {TitleMarks} from '../detail/TitleMarks';
import {Section} from '../form/Section';
import {dualGridParameters} from './dualGridParameters';

/** The page of a running dual grid. */
export default function TradeDualGridBotDetailPage({navigation}: ScreenProps<'TradeDualGridBotDetail'>) {
  // The shared base class is enough here: what is specific to a dual grid comes from
  // dualGridParameters, which reads this same object.
  const detail = useBotDetail(navigation, BaseBotDetail);
  const {robot} = detail;
  return (
    <BotPage detail={detail} navigation={navigation}>
      <Section title="trade_bot_voume_desc" right={<TitleMarks detail={detail} />}>
        <PriceRow detail={detail} unit={UNIT.USDT} />
        <StatusRow detail={detail} label="trade_bot_voume_status" />
        <ProfitRows robot={robot} signed={['realised']} />
        <OrderRows robot={robot} status={detail.hintMsg} />
        <HoldingRows detail={detail} />
      </Section>
      <ParameterCard rows={dualGridParameters(detail)} createTime={robot.createTime} />
    </BotPage>
  );
}
