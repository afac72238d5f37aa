import type {BotShareRoute} from '../../core/routeParams';
import type {ScreenProps} from '../../ui/navigationTypes';
import {BaseBotDetail} from '../BaseBotDetail';
import {useBotDetail} from '../detail/BotPage';
import {TrendBotPage} from '../indicators/detail/TrendBotPage';
import {spotTrendParameters} from './spotTrendParameters';

class SpotTrendDetail extends BaseBotDetail {
  protected get sharePage(): BotShareRoute {
    return 'ShareBot';
  }
}

/** The page of a running spot trend bot. */
export default function TradeSpotCTABotDetailPage({navigation}: ScreenProps<'TradeSpotCTABotDetail'>) {
  const detail = useBotDetail(navigation, SpotTrendDetail);
  return (
    <TrendBotPage
      detail={detail}
      navigation={navigation}
      parameters={spotTrendParameters(detail)}
      costIcon="Description_icon"
    />
  );
}
