/*
 * Hands one detail object from the hook both to the page shared by trend bots and to the function
 * that turns the bot into rows, worked out anew on each render.
 */
import type {ScreenProps} from '../../ui/navigationTypes';
import {BaseBotDetail} from '../BaseBotDetail';
import {useBotDetail} from '../detail/BotPage';
import {TrendBotPage} from '../indicators/detail/TrendBotPage';
import {futuresTrendParameters} from './futuresTrendParameters';

/** The page of a running futures trend bot. */
export default function TradeBetaBotDetailPage({navigation}: ScreenProps<'TradeBetaBotDetail'>) {
  const detail = useBotDetail(navigation, BaseBotDetail);
  return <TrendBotPage detail={detail} navigation={navigation} parameters={futuresTrendParameters(detail)} />;
}
