/*
 * Shows one running martingale, its state above and its parameters below. `useBotDetail` supplies
 * the `detail` from which the rows and `martingaleParameters` take their figures, so both halves
 * of the page speak of the same robot. Nothing here branches on the market: what differs between
 * spot and futures is left to whatever reads `detail`, and a change for one market alone belongs
 * there.
 */
import type {ScreenProps} from '../../../ui/navigationTypes';
import {BaseBotDetail} from '../../BaseBotDetail';
import {BotPage, useBotDetail} from '../../detail/BotPage';
import {OrderRows} from '../../detail/OrderRows';
import {ParameterCard} from '../../detail/ParameterCard';
import {HoldingRows, PriceRow, ProfitRows, StatusRow} from '../../detail/StateRows';
import {TitleMarks} from '../../detail/TitleMarks';
import {Section} from '../../form/Section';
import {martingaleParameters} from './martingaleParameters';

/** The page of a running martingale, on spot or on futures. */
export default function TradeMartingaleSpotDetailPage({navigation}: ScreenProps<'TradeMartingaleSpotDetail'>) {
  const detail = useBotDetail(navigation, BaseBotDetail);
  const {robot} = detail;
  return (
    <BotPage detail={detail} navigation={navigation}>
      <Section title="trade_bot_voume_desc" right={<TitleMarks detail={detail} />}>
        <PriceRow detail={detail} />
        <StatusRow detail={detail} label="trade_bot_voume_status" />
        <ProfitRows robot={robot} signed={['realised', 'unrealised']} hasPlainRoi />
        <OrderRows robot={robot} status={detail.hintMsg} />
        <HoldingRows detail={detail} />
      </Section>
      <ParameterCard rows={martingaleParameters(detail)} createTime={robot.createTime} />
    </BotPage>
  );
}
