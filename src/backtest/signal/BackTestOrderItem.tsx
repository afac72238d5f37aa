/*
 * Draws one simulated order as a card of short lines, and tells the list how high that card is.
 * Whether the order closes a position decides the height, the number's colour, the price label and
 * two extra lines. The card holds no state: folding and marking come in as props, and a tap goes
 * back to the list with the card's place. The figures are built from `Named`, which opens a help
 * text, and `Earned`, which adds a percentage and colours by sign.
 */
import {memo, type ReactNode} from 'react';
import {StyleSheet, View, type ColorValue} from 'react-native';

import {mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {RedGreen} from '../../core/SetManager';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {sellKind} from '../../model/signals/indicatorTables';
import type {BackTestOrder} from '../../signals/backTestResult';
import {getIndicatorNameStr} from '../../signals/indicatorNames';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {DashedLine, Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {cutPercent, money, negated, toneOf, type Figure} from '../result/figures';

/**
 * The kinds listed in `sellKind` close a position; any other kind is treated as an opening one.
 */
const isClosing = ({o}: BackTestOrder) => sellKind.includes(o);

/** The list finds its way by these heights, so a card never measures anything else. */
const HEIGHTS = {closing: {folded: 144, unfolded: 164}, opening: {folded: 102, unfolded: 123}};

/**
 * Both the list's offsets and the card's own style use this, so they cannot drift apart. A folded
 * opening card has 10 of padding, four lines of 17 and three gaps of 4, which is 90 of its 102.
 * Another line needs about 21 more in the heights, or the card's end is cut off.
 */
export function heightOf(order: BackTestOrder, isUnfolded: boolean): number {
  const {folded, unfolded} = isClosing(order) ? HEIGHTS.closing : HEIGHTS.opening;
  return isUnfolded ? unfolded : folded;
}

interface OrderItemProps {
  item: BackTestOrder;
  /** Its place in the list. */
  index: number;
  coin: string;
  isHighLit: boolean;
  showDetail: boolean;
  /** What set it off is the publisher's secret. */
  isHideParams: boolean;
  /** What set it off cuts losses. */
  isCutLoss: boolean;
  timeZone: string;
  /** A change of it draws the card anew. */
  colourRule: RedGreen;
  onPress: (index: number) => void;
}

/** One simulated order. Every figure explains itself, and a tap shows more of them. */
export const BackTestOrderItem = memo(function BackTestOrderItem(props: OrderItemProps) {
  // `colourRule` is left out on purpose of this list: the rise and fall colours are fetched
  // outside the props, so `memo` would not notice their change without it.
  const {item, index, coin, isHighLit, showDetail, isHideParams, isCutLoss, timeZone, onPress} = props;
  const colours = useColours();
  const closes = isClosing(item);
  // The volume loses its trailing zeros, and the dot with them if nothing is left behind it:
  // 0.50000000 becomes 0.5 and 2.00000000 becomes 2. This counts on decimals being written, as the
  // pattern would also shorten a bare 100. The turnover is `q` times `p`, so 0.5 at 20000 makes
  // 10000; a value that is no number counts as 0.
  const {p, q} = item;
  // The innermost touchable takes the tap. The arrow therefore toggles once and not twice, and a
  // tap on a figure opens its help without folding the card. The arrow repeats the card's action
  // to give screen readers a button with its state.
  return (
    <Touchable
      role="article"
      activeOpacity={isHighLit ? 1 : 0.8}
      onPress={() => onPress(index)}
      style={[styles.card, {height: heightOf(item, showDetail)}, isHighLit && {backgroundColor: colours.block}]}>
      <View style={styles.line}>
        <Text style={[styles.number, {color: closes ? colours.primary : colours.lv1_title}]}>{`#${item.index}`}</Text>
        <View style={styles.time}>
          <Text style={[styles.text, {color: colours.lv1_title}]}>{`${timeOf(item.t, timeZone)}(${timeZone})`}</Text>
          <Touchable
            aria-label={LANAGER_STR('home_menu_more')}
            aria-expanded={showDetail}
            onPress={() => onPress(index)}>
            <Picture source={getImgByName(showDetail ? 'icon_message_up' : 'icon_message_down')} style={styles.arrow} />
          </Touchable>
        </View>
      </View>
      <View style={styles.line}>
        <Earned label="backtest_profit_loss" amount={item.g} percent={item.G} isMain />
        <Kind item={item} isHideParams={isHideParams} isCutLoss={closes && isCutLoss} />
      </View>
      {closes && (
        <>
          <View style={styles.line}>
            <Earned label="most_gain" amount={item.r} percent={item.R} />
            <Named label="kline_highest_price" help="position_highest_price_desc">
              {money(item.h, 8)}
            </Named>
          </View>
          <View style={styles.line}>
            <Earned label="backtes_trading_loss" amount={item.L} percent={item.D} />
            <Named label="kline_lowest_price" help="position_lowest_price_desc">
              {money(item.l, 8)}
            </Named>
          </View>
        </>
      )}
      <View style={styles.line}>
        <Earned label="backtest_total_profit_loss" amount={item.c} percent={item.C} isMain />
        <Named label={closes ? 'close_price' : 'open_price'} help={closes ? 'close_price_desc' : 'open_price_desc'}>
          {money(p, 8)}
        </Named>
      </View>
      <View style={styles.line}>
        <Named
          label="backtes_maximum_trading_loss_percent"
          help="backtes_maximum_trading_loss_percent_desc"
          tone={toneOf(-1)}>
          {money(negated(item.d), 8)}
        </Named>
        <Named label="backtes_trading_volume" help="backtes_trading_volume_desc">
          {`${UtilsEx.converToFixed(q, 8).replace(/\.?0+$/, '')} ${coin}`}
        </Named>
      </View>
      {showDetail && (
        <View style={styles.line}>
          <Named label="exchange_fees" help="exchange_fees_desc">
            {money(item.e, 3)}
          </Named>
          <Named label="backtest_turn_over" help="backtest_turn_over_desc">
            {money(mul(Number(q) || 0, Number(p) || 0), 3)}
          </Named>
        </View>
      )}
      <Rule style={styles.rule} />
    </Touchable>
  );
});

/**
 * The order's time is in seconds and the helper is given milliseconds, hence the factor of 1000.
 */
const timeOf = (seconds: number, timeZone: string) =>
  UtilTimeEx.getTimeFullStrByTimeNum(seconds * 1000, UtilTimeEx.converTimeZoneUtc(timeZone), 'YYYY MMM D HH:mm:ss');

interface NamedProps {
  label: TextKey;
  help: TextKey;
  /** Written in place of the label's text. */
  name?: string;
  /**
   * Gives the label the stronger `lv2_title` colour in place of `lv4_title`; the value's colour is
   * not affected.
   */
  isMain?: boolean;
  tone?: ColorValue;
  children: ReactNode;
}

/**
 * The text lines are low, so the area that takes a tap reaches 5 beyond each edge.
 */
const SLOP = {top: 5, bottom: 5, left: 5, right: 5};

/**
 * The help is titled with `label` even where `name` replaces it on the card. Name and value share
 * one outer text, so a long pair is cut at its end and stays on one line.
 */
function Named({label, help, name = LANAGER_STR(label), isMain, tone, children}: NamedProps) {
  const colours = useColours();
  return (
    <Touchable hitSlop={SLOP} onPress={() => void NIM_COMMONMANAGER.__helpStr(help, label)} style={styles.named}>
      <Text numberOfLines={1} style={[styles.text, {color: tone ?? colours.lv1_title}]}>
        <Text style={[styles.label, {color: isMain ? colours.lv2_title : colours.lv4_title}]}>{`${name}: `}</Text>
        {children}
      </Text>
      <DashedLine />
    </Touchable>
  );
}

interface EarnedProps {
  /**
   * The help's key is the label with `_desc` added, so `most_gain` is explained by
   * `most_gain_desc`. A label added here needs such a text as well.
   */
  label: 'backtest_profit_loss' | 'most_gain' | 'backtes_trading_loss' | 'backtest_total_profit_loss';
  amount: Figure;
  percent: Figure;
  isMain?: boolean;
}

/**
 * Amount and percentage are each coloured by their own sign. A missing amount has no tone, and
 * `Named` then falls back to `lv1_title`.
 */
const Earned = ({label, amount, percent, isMain}: EarnedProps) => (
  <Named label={label} help={`${label}_desc`} isMain={isMain} tone={toneOf(amount)}>
    {money(amount, 3)}
    <Text style={{color: toneOf(percent)}}>{` (${cutPercent(percent, 3)})`}</Text>
  </Named>
);

/** What the order did, and what set it off. */
function Kind({item, isHideParams, isCutLoss}: Pick<OrderItemProps, 'item' | 'isHideParams' | 'isCutLoss'>) {
  // The text key is built from the order's kind, with the unknown word handed over as the
  // fallback. With hidden parameters a general notice stands in place of the indicator's name. The
  // list also clears `isCutLoss` in that case, since the icon would hint at what set the order
  // off.
  return (
    <View style={styles.kind}>
      <Named
        label="trades_log_trades"
        help="trades_log_trades_desc"
        name={textOr(`tradeing_log_kind${item.o}`, unknownWord())}
        isMain>
        {isHideParams ? LANAGER_STR('follow_param_unpublic') : getIndicatorNameStr(item.S)}
      </Named>
      {isCutLoss && (
        <Touchable
          hitSlop={SLOP}
          aria-label={LANAGER_STR('cut_loss')}
          onPress={() => void NIM_COMMONMANAGER.__helpStr('cut_loss_desc', 'cut_loss')}>
          <SvgImg source="cut_loss" style={styles.cutLoss} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The card's padding and gap and the line's height are part of the sums behind `HEIGHTS`, so a
 * change here calls for new heights there. The rule is placed absolutely and takes up no height of
 * its own.
 */
const styles = StyleSheet.create({
  card: {paddingHorizontal: 15, paddingTop: 10, gap: 4, overflow: 'hidden'},
  line: {height: 17, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8},
  number: {fontSize: 14, lineHeight: 17},
  time: {flexDirection: 'row', alignItems: 'center', gap: 4},
  text: {fontSize: 11, lineHeight: 15},
  label: {fontWeight: 'bold'},
  arrow: {width: 13, height: 10},
  named: {flexShrink: 1},
  kind: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4},
  cutLoss: {width: 18, height: 18},
  rule: {position: 'absolute', left: 15, right: 15, bottom: 0, opacity: 0.6},
});
