/*
 * Shows a running bot on a pair of coins: the pair's price, its state and profits, its orders and
 * the parameters it was started with. One detail object, made by the hook for this page, feeds all
 * the parts, which only read from it and format what they get. The two small components below the
 * page put together the texts that need both coins at once, the price line and the split of the
 * unrealised gains.
 */
import {StyleSheet, View} from 'react-native';

import {dollars, signedDollars} from '../../core/helpers/amounts';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilsManager} from '../../core/UtilsManager';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {CoinLogos} from '../../market/list/CoinLogos';
import {dollarPrice, pairPrice} from '../../market/list/priceTexts';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {BotPage, useBotDetail} from '../detail/BotPage';
import {FigureRow} from '../detail/FigureRow';
import {FoldedOrders} from '../detail/OrderRows';
import {ParameterCard} from '../detail/ParameterCard';
import {DayChange, ProfitRows, StatusRow} from '../detail/StateRows';
import {TitleMarks} from '../detail/TitleMarks';
import {Section} from '../form/Section';
import {ConvergenceDetail} from './ConvergenceDetail';
import {convergenceParameters} from './convergenceParameters';

interface PartProps {
  detail: ConvergenceDetail;
}

/**
 * Turns the value into a number before it is cut to a fixed count of decimals. The order rows use
 * 4 decimals in their first column and 2 in their second.
 */
const cut = (value: number, decimals: number) => UtilsEx.converToValidFixed(UtilsEx.transferToNumber(value), decimals);

/** The page of a running bot on a pair of coins. */
export default function TradeConvergenceDCADetailPage({navigation}: ScreenProps<'TradeConvergenceDCADetail'>) {
  const detail = useBotDetail(navigation, ConvergenceDetail);
  const {robot, firstSymbolName, secSymbolName} = detail;
  // The heads and the cells of the folded orders are matched by place, so a new column has to be
  // added to both, in the same order.
  return (
    <BotPage detail={detail} navigation={navigation}>
      <Section title="trade_bot_voume_desc" right={<TitleMarks detail={detail} />}>
        <PairPrice detail={detail} />
        <StatusRow detail={detail} label="trade_bot_voume_desc" />
        <ProfitRows robot={robot} signed={['realised']} hasPlainRoi unrealised={<LegGains detail={detail} />} />
        <FoldedOrders
          label="trade_latest_price"
          value={pairPrice(`${firstSymbolName}/${secSymbolName}`, robot.c)}
          status={detail.hintMsg}
          heads={[LANAGER_STR('trade_final_price'), `${LANAGER_STR('my_energy_bill_amount')}($)`]}
          orders={robot.pcs.map(({p, q}) => [cut(p, 4), cut(q, 2)])}
        />
        <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={dollars(robot.usdtTotal)} />
      </Section>
      <ParameterCard rows={convergenceParameters(detail)} createTime={robot.createTime} />
    </BotPage>
  );
}

/** "BTC/ETH = 23.067 ETH" with its change, and under it the price of each coin. */
function PairPrice({detail}: PartProps) {
  const {robot, firstSymbolName, secSymbolName, change24h} = detail;
  const colours = useColours();
  // Serves both as the caption and as the argument by which the price is formatted, so the two
  // name the same pair.
  const pair = `${firstSymbolName}/${secSymbolName}`;
  return (
    <View style={styles.price}>
      <CoinLogos symbol={detail.coinNames} />
      <View style={styles.lines}>
        <Text style={[styles.pair, {color: colours.lv1_title}]}>{`${pair} = ${pairPrice(pair, robot.c)}`}</Text>
        <DayChange percent={change24h} />
        <Text style={[styles.small, {color: colours.lv2_title}]}>
          {`${firstSymbolName} = ${dollarPrice(robot.hc)}  ${secSymbolName} = ${dollarPrice(robot.tc)}`}
        </Text>
      </View>
    </View>
  );
}

/** "BTC(+1.20) + ETH(-0.40) = +$0.80", each figure in the colour of its sign. */
function LegGains({detail}: PartProps) {
  const {robot, firstSymbolName, secSymbolName} = detail;
  const colours = useColours();
  // Takes the number and its text apart: the number's sign picks the colour, while the coins'
  // gains and their sum are each formatted in their own way.
  const figure = (value: number, text: string) => (
    <Text style={[styles.gain, {color: NIM_COMMONMANAGER.getUpDownColor(value)}]}>{text}</Text>
  );
  const ofLeg = (value: number) => figure(value, UtilsManager.addTokenBeforeNumber(value, ''));
  // The fixed spaces keep the plus sign with the second coin's name when the line wraps. The one
  // after the equals sign is also needed because JSX drops a plain space at the end of a line, and
  // the sum would stick to the sign.
  return (
    <Text style={[styles.small, {color: colours.lv1_title}]}>
      {firstSymbolName}({ofLeg(robot.hg)}) +&nbsp;{secSymbolName}({ofLeg(robot.tg)}) =&nbsp;
      {figure(robot.gains, signedDollars(robot.gains))}
    </Text>
  );
}

/**
 * The column of texts takes the width that the logos leave, so long pair names wrap there instead
 * of pushing past the edge. Colours are missing here because they depend on the theme or on a
 * figure's sign, and are added where the text is drawn.
 */
const styles = StyleSheet.create({
  price: {flexDirection: 'row', alignItems: 'center', gap: 10, paddingBottom: 6},
  lines: {flex: 1, gap: 2},
  pair: {fontSize: 14, fontWeight: '600'},
  small: {fontSize: 12},
  gain: {fontWeight: 'bold'},
});
