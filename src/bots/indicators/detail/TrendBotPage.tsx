import {dollars} from '../../../core/helpers/amounts';
import type {ScreenNavigation} from '../../../ui/navigationTypes';
import {UNIT} from '../../../core/tables/enums';
import type {BotDetailRoute} from '../../../core/routeParams';
import type {BaseBotDetail} from '../../BaseBotDetail';
import {BotPage} from '../../detail/BotPage';
import type {BotButton} from '../../detail/BotPage';
import type {Parameter} from '../../detail/figures';
import {OrderRows} from '../../detail/OrderRows';
import {ParameterCard} from '../../detail/ParameterCard';
import {HoldingRows, PriceRow, ProfitRows, StatusRow} from '../../detail/StateRows';
import {TitleMarks} from '../../detail/TitleMarks';
import {Section} from '../../form/Section';

/** Leads to the panel that changes a bot's position by hand. */
export const positionButton = (detail: BaseBotDetail): BotButton => ({
  icon: 'adjust_postion',
  label: 'trade_over_under_weight_manual',
  onPress: detail.changePosition,
});

interface TrendBotPageProps {
  detail: BaseBotDetail;
  navigation: ScreenNavigation<BotDetailRoute>;
  parameters: Parameter[][];
  /** The picture after the average cost; without it an arrow that turns. */
  costIcon?: string;
}

/** The page of a running bot that follows a trend indicator, on spot or on futures. */
export function TrendBotPage({detail, navigation, parameters, costIcon}: TrendBotPageProps) {
  const {robot} = detail;
  return (
    <BotPage detail={detail} navigation={navigation} buttons={[positionButton(detail)]}>
      <Section title="trade_bot_voume_desc" right={<TitleMarks detail={detail} />}>
        <PriceRow detail={detail} unit={UNIT.USDT} />
        <StatusRow detail={detail} label="trade_bot_voume_status" />
        <ProfitRows robot={robot} signed={['unrealised']} hasPlainRoi />
        <OrderRows robot={robot} status={detail.hintMsg} icon={costIcon} />
        <HoldingRows detail={detail} cost={dollars(robot.usdtTotal, 0)} />
      </Section>
      <ParameterCard rows={parameters} createTime={robot.createTime} />
    </BotPage>
  );
}
