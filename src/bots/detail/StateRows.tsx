/** The rows of the "Details" card, from which each family of bots takes its own. */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type TextStyle} from 'react-native';

import {dollars, numberText, signedDollars} from '../../core/helpers/amounts';
import {mul, NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {dollarPrice} from '../../market/list/priceTexts';
import type {VORobots} from '../../model/VORobots';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {SvgImg} from '../../ui/images/SvgImg';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {BaseBotDetail} from '../BaseBotDetail';
import {FigureRow} from './FigureRow';
import {percentText, totalRate} from './figures';

interface DetailProps {
  detail: BaseBotDetail;
}

interface PriceRowProps extends DetailProps {
  /** In which the pair is quoted; the account's unless given. */
  unit?: string;
}

/** The pair with its price, and its change in the last 24 hours. */
export function PriceRow({detail, unit = store.getState().common.symbolUnit}: PriceRowProps) {
  const {symbolName, robot, change24h} = detail;
  const colours = useColours();
  return (
    <View style={styles.price}>
      <View style={styles.coin}>
        <CoinLogo coin={symbolName} size={24} />
        <Text style={[styles.pair, {color: colours.lv1_title}]}>
          {`${symbolName}/${unit} = ${dollarPrice(robot.c)}`}
        </Text>
      </View>
      <DayChange percent={change24h} style={styles.change} />
    </View>
  );
}

/** "+2.94%(24h Chg%)" in the colour of its sign, and "--" until it is known. */
export function DayChange({percent, style}: {percent: number | undefined; style?: StyleProp<TextStyle>}) {
  const figure =
    percent === undefined ? NO_FIGURE : `${percent > 0 ? '+' : ''}${UtilsEx.converToValidFixed(percent, 2)}%`;
  return (
    <Text style={[styles.dayChange, {color: NIM_COMMONMANAGER.getUpDownColor(percent ?? 0)}, style]}>
      {`${figure}(${LANAGER_STR('home_marke_24h_updown')})`}
    </Text>
  );
}

interface StatusRowProps extends DetailProps {
  /** The key of the row's name. */
  label: TextKey;
  tone?: 'primary' | 'warm_prompt';
}

/** The bot's state; a tap explains it. */
export function StatusRow({detail, label, tone = 'primary'}: StatusRowProps) {
  const color = useColours()[tone];
  return (
    <FigureRow
      label={LANAGER_STR(label)}
      value={detail.hintMsg}
      color={color}
      icon={<SvgImg source="description" svgStyle={{fill: color}} style={styles.sign} />}
      onPress={() => detail.showHelpMsg()}
    />
  );
}

interface ProfitRowsProps {
  robot: VORobots;
  /** The profits that carry a plus when they are gains. */
  signed?: ('realised' | 'unrealised')[];
  /** The ROI has two decimals and no colour. */
  hasPlainRoi?: boolean;
  hasRealised?: boolean;
  /** Stands in place of the unrealised profit, such as with those of several coins. */
  unrealised?: ReactNode;
}

/** What the bot has earned, coloured by the sign. */
export function ProfitRows({robot, signed = [], hasPlainRoi, hasRealised = true, unrealised}: ProfitRowsProps) {
  const {i, gains, gains_percent} = robot;
  const roi = totalRate(robot);
  const rows: [label: TextKey, value: ReactNode, sign?: number][] = [
    ['trade_achieve_profitability', (signed.includes('realised') ? signedDollars : dollars)(i, 3), i],
    ['trade_floating_gains', unrealised ?? (signed.includes('unrealised') ? signedDollars : dollars)(gains), gains],
    ['trade_floating_gains_percent', percentText(mul(gains_percent, 100)), gains_percent],
    hasPlainRoi ? ['trade_ROI', percentText(roi)] : ['trade_ROI', `${roi}%`, roi],
  ];
  return rows
    .slice(hasRealised ? 0 : 1)
    .map(([label, value, sign]) => (
      <FigureRow
        key={label}
        label={LANAGER_STR(label)}
        value={value}
        color={sign === undefined ? undefined : NIM_COMMONMANAGER.getUpDownColor(sign)}
      />
    ));
}

/** What the bot holds, in the coin and by its `cost`. */
export function HoldingRows({
  detail: {symbolName, robot},
  cost = dollars(robot.usdtTotal),
}: DetailProps & {cost?: string}) {
  return (
    <>
      <FigureRow
        label={`${LANAGER_STR('trade_bot_voume_title')}(${symbolName})`}
        value={robot.strategy.isSpot ? UtilsEx.converToValidFixed(robot.volume, 2) : numberText(robot.volume)}
      />
      <FigureRow label={LANAGER_STR('trade_bot_voume_usdttotal')} value={cost} />
    </>
  );
}

const styles = StyleSheet.create({
  price: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, paddingBottom: 6},
  coin: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 32, maxWidth: '100%'},
  pair: {flexShrink: 1, fontSize: 14, fontWeight: '600'},
  dayChange: {fontSize: 12},
  change: {flexGrow: 1, textAlign: 'right'},
  sign: {width: 14, height: 14},
});
