/** What the three layouts of the trade log share. */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR, NIM_COMMONMANAGER} from '../../core/registry';
import type {VVUziriraLog} from '../../inbox/infoRecords';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {directionText, gainsText, isClosing, isLong, quantityText} from './orderTexts';

export interface LayoutProps {
  entry: VVUziriraLog;
  /** The zone of the times, such as "UTC+8". */
  timeZone: string;
  /** Orders of several bots: each says which strategy placed it. */
  isAllSymbol: boolean;
}

export const shareOrder = (info: VVUziriraLog): void => rootNavigate('OrderSharePanel', {info});

/** Only orders that close something can be shared. */
export const ShareButton = ({entry}: {entry: VVUziriraLog}) =>
  isClosing(entry) ? (
    <Touchable aria-label={LANAGER_STR('trade_bot_share')} hitSlop={14} onPress={() => shareOrder(entry)}>
      <SvgImg source="notice_icon_share" style={parts.share} />
    </Touchable>
  ) : null;

export function StrategyTag({kind}: {kind: number}) {
  const colours = useColours();
  return (
    <Text numberOfLines={1} style={[parts.tag, {color: colours.lv2_title, backgroundColor: colours.block}]}>
      {NIM_COMMONMANAGER.getKindName(kind)}
    </Text>
  );
}

export function StrategyIcon({id}: {id: number | undefined}) {
  return <SvgImg source={`strategy_icon_${id}`} distinguishMode={false} style={parts.icon} />;
}

export function CoinTitle({children}: {children: string}) {
  const colours = useColours();
  return (
    <Text numberOfLines={1} style={[parts.coin, {color: colours.lv1_title}]}>
      {children}
    </Text>
  );
}

export function Time({children}: {children: string}) {
  const colours = useColours();
  return <Text style={[parts.time, {color: colours.lv2_title}]}>{children}</Text>;
}

/** "Long" or "Short", for positions with a leverage. */
export function DirectionBadge({entry}: {entry: VVUziriraLog}) {
  if (!(entry.leverage > 0)) return null;
  const side = isLong(entry) ? 1 : -1;
  return (
    <Text
      style={[
        parts.badge,
        {
          color: NIM_COMMONMANAGER.getUpDownColor(side),
          backgroundColor: NIM_COMMONMANAGER.getUpDownBackgroundColor(side),
        },
      ]}>
      {directionText(entry)}
    </Text>
  );
}

/** One figure with its label, at the left or at the right end of a line. */
export function Figure({label, children, isRight = false}: {label: string; children: ReactNode; isRight?: boolean}) {
  const colours = useColours();
  return (
    <View style={[parts.figure, isRight && parts.right]}>
      <Text style={[parts.text, {color: colours.lv2_title}]}>{`${label}: `}</Text>
      {typeof children === 'string' ? <Value>{children}</Value> : children}
    </View>
  );
}

/** How much was traded, and what it earned. */
export const GainsLine = ({entry}: {entry: VVUziriraLog}) => (
  <View style={parts.line}>
    <Figure label={LANAGER_STR('trade_log_quantity')}>{quantityText(entry)}</Figure>
    <Figure isRight label={LANAGER_STR('trade_profit_loss')}>
      <Value isBold color={NIM_COMMONMANAGER.getUpDownColor(entry.gains)}>
        {gainsText(entry)}
      </Value>
    </Figure>
  </View>
);

export function Value({children, color, isBold = false}: {children: string; color?: string; isBold?: boolean}) {
  const colours = useColours();
  return (
    <Text numberOfLines={1} style={[parts.text, parts.value, {color: color ?? colours.lv1_title}, isBold && parts.bold]}>
      {children}
    </Text>
  );
}

/** The price, and in small type the one beside it. */
export function Price({price, second, color}: {price: string; second: string; color?: string}) {
  const colours = useColours();
  return (
    <Text numberOfLines={1} style={[parts.text, parts.value, {color: color ?? colours.lv1_title}]}>
      {price}
      <Text style={[parts.second, {color: colours.lv2_title}]}>{` ${second}`}</Text>
    </Text>
  );
}

export const parts = StyleSheet.create({
  row: {paddingHorizontal: 14, paddingVertical: 12, gap: 8},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10},
  head: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  figure: {flexShrink: 1, flexDirection: 'row', alignItems: 'center'},
  right: {justifyContent: 'flex-end'},
  icon: {width: 20, height: 20},
  share: {width: 16, height: 16},
  arrow: {width: 14, height: 14},
  follow: {width: 13, height: 13, marginEnd: 4},
  coin: {flexShrink: 1, fontSize: 15, fontWeight: 'bold'},
  tag: {flexShrink: 1, fontSize: 10, lineHeight: 16, paddingHorizontal: 5, borderRadius: 3, overflow: 'hidden'},
  badge: {flexShrink: 0, fontSize: 10, lineHeight: 15, paddingHorizontal: 4, marginStart: 4, borderRadius: 3, overflow: 'hidden'},
  time: {fontSize: 12},
  text: {fontSize: 12, lineHeight: 17},
  value: {flexShrink: 1},
  second: {fontSize: 9, lineHeight: 12},
  bold: {fontWeight: 'bold'},
});
