/*
 * Shows the state and the parameters of a running grid. One BaseBotDetail feeds the whole page:
 * the rows get either the detail or the robot it holds, and `aiGridParameters` turns the detail
 * into the rows of the card.
 */
import type {ScreenProps} from '../../ui/navigationTypes';
import {BaseBotDetail} from '../BaseBotDetail';
import {BotPage, useBotDetail} from '../detail/BotPage';
import {FollowLink} from '../detail/FollowLink';
import {OrderRows} from '../detail/OrderRows';
import {ParameterCard} from '../detail/ParameterCard';
import {HoldingRows, PriceRow, ProfitRows, StatusRow} from '../detail/StateRows';
import {Section} from '../form/Section';
import {aiGridParameters} from './gridParameters';

/** The page of a running AI grid. */
export default function TradeGridBotDetailPage({navigation}: ScreenProps<'TradeGridBotDetail'>) {
  // BaseBotDetail serves as it is: what is special to this kind of bot lies in the rows of its
  // parameters.
  const detail = useBotDetail(navigation, BaseBotDetail);
  const {robot} = detail;
  // The link in the header appears just for a bot whose detail says `isFollow`.
  return (
    <BotPage detail={detail} navigation={navigation}>
      <Section title="trade_bot_voume_desc" right={detail.isFollow && <FollowLink detail={detail} />}>
        <PriceRow detail={detail} />
        <StatusRow detail={detail} label="trade_bot_voume_status" />
        <ProfitRows robot={robot} signed={['realised', 'unrealised']} />
        <OrderRows robot={robot} status={detail.hintMsg} />
        <HoldingRows detail={detail} />
      </Section>
      <ParameterCard rows={aiGridParameters(detail)} createTime={robot.createTime} />
    </BotPage>
  );
}
