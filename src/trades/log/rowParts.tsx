/** What the three layouts of the trade log share. */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VVUziriraLog} from '../../model/infoRecords';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {SideBadge} from '../../ui/kit/SideBadge';
import {directionText, getgainsMsg, isClosing, isLong, quantityText} from './orderTexts';

/**
 * What a layout needs besides its own state. The zone is handed down as a prop, so a change of it
 * reaches the times through a normal render.
 */
export interface LayoutProps {
  entry: VVUziriraLog;
  /** The zone of the times, such as "UTC+8". */
  timeZone: string;
  /** Orders of several bots: each says which strategy placed it. */
  isAllSymbol: boolean;
}

/**
 * Passes the whole order on as the route's info. The test that it closes something is made in
 * ShareButton, not here, so any other caller has to make it first.
 */
export const __share = (info: VVUziriraLog): void => rootNavigate('OrderSharePanel', {info});

/** Only orders that close something can be shared. */
export const ShareButton = ({entry}: {entry: VVUziriraLog}) =>
  isClosing(entry) ? (
    <Touchable aria-label={LANAGER_STR('trade_bot_share')} hitSlop={14} onPress={() => __share(entry)}>
      <SvgImg source="notice_icon_share" style={parts.share} />
    </Touchable>
  ) : null;

/**
 * The tag may shrink while CoinTitle may not, so in a narrow row the strategy's name is cut and
 * the coin stays whole. The hidden overflow keeps the background inside the rounded corners.
 */
export function StrategyTag({kind}: {kind: number}) {
  const colours = useColours();
  return (
    <Text numberOfLines={1} style={[parts.tag, {color: colours.lv2_title, backgroundColor: colours.block}]}>
      {NIM_COMMONMANAGER.getKindName(kind)}
    </Text>
  );
}

/**
 * The id becomes part of the picture's name: 6 asks for "strategy_icon_6".
 */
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

/** When the order was placed, by the clock of the zone. */
export function Time({order: {time}, timeZone}: {order: VVUziriraLog; timeZone: string}) {
  // The order's time is formatted for the zone passed in. The pattern has no year, so orders a
  // year apart can read the same.
  const colours = useColours();
  return (
    <Text style={[parts.time, {color: colours.lv2_title}]}>
      {UtilTimeEx.showUTCTimeStr(time, timeZone, 'MMM D HH:mm:ss')}
    </Text>
  );
}

/** What the order did; before it the mark of a copied order, after it the side of a position with a leverage. */
export const Operation = ({entry, text, color}: {entry: VVUziriraLog; text: string; color?: string}) => (
  <Figure label={LANAGER_STR('common_op')}>
    <FollowMark entry={entry} />
    <Value color={color}>{text}</Value>
    {entry.leverage > 0 && (
      <SideBadge isLong={isLong(entry)} style={parts.badge}>
        {directionText(entry)}
      </SideBadge>
    )}
  </Figure>
);

/**
 * Goes by the kind of the order itself, not by strategy_kind_id. For other kinds it renders
 * nothing, so the margin after the icon goes as well.
 */
export const FollowMark = ({entry}: {entry: VVUziriraLog}) =>
  UtilsManager.ins.isFollowKind(entry.kind) ? (
    <SvgImg source="follow_icon" distinguishMode={false} style={parts.follow} />
  ) : null;

/**
 * The arrow points up while open, towards closing.
 */
export const OpenArrow = ({isOpen}: {isOpen: boolean}) => (
  <Picture source={getImgByName(isOpen ? 'icon_message_up' : 'icon_message_down')} style={parts.arrow} />
);

/** One figure with its label, at the left or at the right end of a line. */
export function Figure({label, children, isRight = false}: {label: string; children: ReactNode; isRight?: boolean}) {
  // A text has to stand inside a Text in React Native, so a plain string is wrapped in Value here;
  // other children must bring their own. The label never shrinks, so a long figure loses its end
  // and not its name. At the right the whole figure keeps its width, because parts.whole comes
  // after parts.figure and the later style wins.
  const colours = useColours();
  return (
    <View style={[parts.figure, isRight && [parts.right, parts.whole]]}>
      <Text style={[parts.text, parts.whole, {color: colours.lv2_title}]}>{`${label}: `}</Text>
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
        {getgainsMsg(entry)}
      </Value>
    </Figure>
  </View>
);

/**
 * Takes a finished string, so numbers are formatted before they get here. Without a colour it uses
 * that of main titles. It stays on one line and may shrink, which cuts a long figure short.
 */
export function Value({children, color, isBold = false}: {children: string; color?: string; isBold?: boolean}) {
  const colours = useColours();
  return (
    <Text
      numberOfLines={1}
      style={[parts.text, parts.value, {color: color ?? colours.lv1_title}, isBold && parts.bold]}>
      {children}
    </Text>
  );
}

/** The price, and in small type the one beside it. */
export function Price({price, second}: {price: string; second: string}) {
  // The second text is nested in the first, so both flow as one line and are shortened together.
  // As the small one stands last, it is cut before the price is. The space in its template is all
  // that parts the two.
  const colours = useColours();
  return (
    <Text numberOfLines={1} style={[parts.text, parts.value, {color: colours.lv1_title}]}>
      {price}
      <Text style={[parts.second, {color: colours.lv2_title}]}>{` ${second}`}</Text>
    </Text>
  );
}

/**
 * Declared below the components that use it, which works because they read it only when they
 * render, after the module has run. Margins use start and end instead of left and right, so they
 * change sides in right-to-left layouts.
 */
export const parts = StyleSheet.create({
  row: {paddingHorizontal: 14, paddingVertical: 12, gap: 8},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10},
  head: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  figure: {flexShrink: 1, flexDirection: 'row', alignItems: 'center'},
  right: {justifyContent: 'flex-end'},
  whole: {flexShrink: 0},
  icon: {width: 20, height: 20},
  share: {width: 16, height: 16},
  arrow: {width: 14, height: 14},
  follow: {width: 13, height: 13, marginEnd: 4},
  coin: {flexShrink: 0, fontSize: 15, fontWeight: 'bold'},
  tag: {flexShrink: 1, fontSize: 10, lineHeight: 16, paddingHorizontal: 5, borderRadius: 3, overflow: 'hidden'},
  badge: {marginStart: 4},
  time: {fontSize: 12},
  text: {fontSize: 12, lineHeight: 17},
  value: {flexShrink: 1},
  second: {fontSize: 9, lineHeight: 12},
  bold: {fontWeight: 'bold'},
});
