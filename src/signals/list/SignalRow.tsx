/*
 * Draws one signal as a card: coin and price, the entry indicators with tags for side and state,
 * then the statistics. A button fills the card behind the content, and the content lets touches
 * through to it except at the help labels. The caller may replace the names and the press; its own
 * press handler also removes the tag about the robot.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import {dollarPrice, symbolName} from '../../market/list/priceTexts';
import {SIGNAL_DELISTED} from '../../model/signals/indicatorTables';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {Tag} from '../../ui/kit/Tag';
import {Touchable} from '../../ui/kit/Touchable';
import {useColourRule} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {signalDirectionColours} from '../../ui/theme/colours';
import {useColours} from '../../ui/theme/useColours';
import {onEditPattern} from '../form/openSignal';
import {getIndicatorNameStr} from '../indicatorNames';
import type {SignalRecord} from '../signalLoaders';
import {MyIndicatorParams} from './MyIndicatorParams';

/**
 * This side has its text under a key of its own, so sideText tests for it before it builds a key
 * from the number.
 */
const AUTO = 2;

/**
 * A side of 1 looks up "trade_future_side_1". A number without a text gives the unknown word, so
 * the tag isn't left blank.
 */
const sideText = (side: number) =>
  side === AUTO ? LANAGER_STR('strategy_trend_dir_0') : textOr(`trade_future_side_${side}`, unknownWord());

/**
 * A delisted signal borrows its text from the trade history. Other kinds build their key from the
 * number, so 3 looks up "signal_stop_kind_3".
 */
const stateText = (stopKind: number) =>
  stopKind === SIGNAL_DELISTED
    ? LANAGER_STR('trade_stop_history_kind_109')
    : textOr(`signal_stop_kind_${stopKind}`, unknownWord());

/**
 * Entries without parameters or without a name are skipped. Sorting comes before translating, so
 * the order is the same in every language. Two indicators read "A | B", and an empty condition
 * gives an empty text.
 */
const entryNames = ({factorConf}: SignalRecord) =>
  Object.values(factorConf.enterParams)
    .flatMap((params) => (params?.des ? [String(params.des)] : []))
    .sort()
    .map(getIndicatorNameStr)
    .join(' | ');

interface SignalRowProps {
  signal: SignalRecord;
  /** Stands in place of the names of its entry condition. */
  name?: string;
  /** Without it a tap opens the signal in the form, and the row tells whether a robot trades on it. */
  onPress?: (signal: SignalRecord) => void;
}

/** One signal of a list. */
export const SignalRow = memo(function SignalRow({signal, name, onPress}: SignalRowProps) {
  const colours = useColours();
  // Called for its effect alone, as the result is dropped. The up and down colours further down
  // come from plain calls, which by themselves can't make this memoized row render again.
  useColourRule();
  const {c, chg24H, stopKind, hasBot, factorConf} = signal;
  const coin = symbolName(signal.symbol);
  // Only a missing name falls back to the indicators; an empty text that was passed in stays
  // empty.
  const names = name ?? entryNames(signal);
  const neutral = {color: colours.lv2_title, backgroundColor: colours.block};
  // A side for which no colour comes back gets the neutral tag, so the text is shown in any case.
  const side = signalDirectionColours(colours, factorConf.side);
  const stopped = {color: colours.signal_stop_kind_color, backgroundColor: colours.signal_stop_kind_bg};
  return (
    <View style={styles.row}>
      {/* The button lies behind the row, because a button can't hold those of the help texts. */}
      <Touchable
        aria-label={`${coin} ${names}`}
        onPress={() => (onPress ?? onEditPattern)(signal)}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.line}>
        <CoinLogo coin={coin} size={25} />
        <Text numberOfLines={1} style={[styles.coin, {color: colours.lv1_title}]}>
          {coin}
        </Text>
        <Tag
          color={NIM_COMMONMANAGER.getUpDownColor(chg24H)}
          backgroundColor={NIM_COMMONMANAGER.getUpDownBackgroundColor(chg24H)}
          text={dollarPrice(c)}
        />
      </View>
      <View style={[styles.line, styles.tags]}>
        <Text numberOfLines={1} style={[styles.names, {color: colours.lv1_title}]}>
          {names}
        </Text>
        <Tag {...(side.color ? side : neutral)} text={sideText(factorConf.side)} />
        <Tag {...(stopKind === 0 ? neutral : stopped)} text={stateText(stopKind)} />
        {!onPress && <BotTag hasBot={hasBot} />}
      </View>
      <MyIndicatorParams signalItem={signal} />
    </View>
  );
});

/**
 * A bound signal gets the filled tag in the primary colour, an unbound one the same neutral
 * colours as the row's other tags.
 */
function BotTag({hasBot}: {hasBot: boolean}) {
  const {primary, secondary, lv2_title, block} = useColours();
  return hasBot ? (
    <Tag color={secondary} backgroundColor={primary} text={LANAGER_STR('auth_Bound')} />
  ) : (
    <Tag color={lv2_title} backgroundColor={block} text={LANAGER_STR('my_unbind')} />
  );
}

/**
 * The lines are drawn over the button that fills the row. Without `pointerEvents: 'none'` they
 * would take the taps on coin, price and tags, and the signal wouldn't open there.
 */
const styles = StyleSheet.create({
  row: {paddingHorizontal: 16, paddingVertical: 14},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8, pointerEvents: 'none'},
  tags: {marginTop: 10, gap: 4},
  coin: {flexShrink: 1, fontSize: 16, fontWeight: 'bold'},
  names: {flex: 1, fontSize: 13},
});
