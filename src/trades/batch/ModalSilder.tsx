/*
 * Holds two panels that ask for an amount for several bots: an order size in USDT, and a
 * percentage by which positions grow or shrink. In both, the typed text is the state, and the
 * number, the totals and the warnings are worked out from it at each render. Both drop bots that
 * ended while the panel was open. On confirmation the value is checked and handed to `close`;
 * cancelling calls `close` without one, and sending the change is left to the caller.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {namesOfOrders, namesOfRaised} from '../../bots/batch/raisedOrders';
import {RaisedOrders} from '../../bots/form/RaisedOrders';
import {isTotal} from '../../bots/orderSize';
import {mul} from '../../core/helpers/decimals';
import {symbolName} from '../../core/helpers/utils';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VORobots} from '../../model/VORobots';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Slider} from '../../ui/kit/Slider';
import {TextButton} from '../../ui/kit/TextButton';
import {useStyle} from '../../ui/kit/useStyle';
import type {ClosePopup} from '../../ui/overlay/launchPopup';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {commaTip} from '../../ui/typedComma';
import {useWatched} from '../../ui/Watched';
import type {TradeSpotController} from '../TradeSpotController';
import {amountText, isPercent, PERCENT, readAmount} from './amountInput';
import {
  costOfSize,
  hasSize,
  isOpenSided,
  leastSizeOf,
  positionWorth,
  stepsWorthOf,
  type PositionChange,
} from './botChanges';
import {MostLine, sumOf, thousands, useMost} from './most';
import {PanelBox} from './PanelBox';

/**
 * Both panels start with it, as 10 USDT in one and as 10 percent in the other.
 */
const FIRST_VALUE = '10';

interface AmountLineProps {
  text: string;
  onChange: (text: string) => void;
  /**
   * Worked out by the panel, in dollars even when the input is a percentage.
   */
  total: number;
  label: string;
  /**
   * Swaps the dollar sign for a range hint and limits the input to the highest percentage.
   */
  isPercentage?: boolean;
}

/** The input, and what its value comes to for all bots together. */
function AmountLine({text, onChange, total, label, isPercentage = false}: AmountLineProps) {
  const colours = useColours();
  const looks = useStyle();
  const problem = commaTip(text);
  // An empty field isn't marked as wrong, so clearing it to type anew shows no error. Dollar
  // amounts are never marked here; the panel judges them on confirmation.
  const isWrong = isPercentage && text !== '' && !isPercent(readAmount(text));
  return (
    <View style={styles.line}>
      {!isPercentage && <Text style={[styles.sign, {color: colours.lv1_title}]}>$</Text>}
      <View style={styles.field}>
        {(isPercentage || problem) && (
          <Text style={[looks.getErrorTextStyle(isWrong || problem !== ''), styles.hint]}>
            {problem || `${PERCENT.min} ~ ${PERCENT.max}%`}
          </Text>
        )}
        <TextInput
          aria-label={label}
          inputMode="decimal"
          returnKeyType="done"
          value={text}
          // Nobody types thousandths of a dollar.
          most={isPercentage ? PERCENT.max : Infinity}
          onChangeText={(typed) => onChange(amountText(typed))}
          style={[looks.getTextInputStyleII(isWrong), styles.input]}
        />
      </View>
      <Text
        style={[
          styles.total,
          {color: colours.lv2_title},
        ]}>{`${LANAGER_STR('common_total')} $ ${thousands(total)}`}</Text>
    </View>
  );
}

/**
 * `close` takes the result on confirmation and nothing on cancel, so the opener can tell the two
 * apart.
 */
interface PanelProps<Result> {
  title: string;
  close: ClosePopup<Result>;
}

/** An order size, and the bots as the panel knew them when it was confirmed. */
export interface OrderSize {
  /**
   * For each bot, not for all together: with 3 bots and 20 the panel shows a total of 60.
   */
  usdt: number;
  bots: readonly VORobots[];
}

/** The bots whose smallest order is more than the amount. */
function raisedBy(bots: readonly VORobots[], usdt: number): string {
  // Each name is paired with that bot's smallest order, so the filter can compare amounts and
  // still pass the names on.
  const leasts = bots.map((bot): [string, number] => [symbolName(bot.symbol, bot.strategy.kind, 12), leastSizeOf(bot)]);
  // An equal amount is enough: with 10 typed and smallest orders of 5, 10 and 12, only the bot
  // with 12 is named.
  return namesOfRaised(leasts.filter(([, least]) => least > usdt));
}

/** What each order comes to where it is a quantity of a coin. */
function Sizes({bots, usdt}: {bots: readonly VORobots[]; usdt: number}) {
  const colours = useColours();
  // Bots without such a worth give an empty list, which `flatMap` drops, so they leave no gap in
  // the text.
  const orders = bots.flatMap((bot): [string, number][] => {
    const worth = stepsWorthOf(bot, usdt);
    return worth === undefined ? [] : [[symbolName(bot.symbol, bot.strategy.kind, 12), worth]];
  });
  // Without this a label with nothing behind it would appear.
  if (orders.length === 0) return null;
  return (
    <ScrollView style={styles.sizes}>
      <Text style={[styles.note, {color: colours.lv2_title}]}>
        {`${LANAGER_STR('muti_first_amount')}: ${namesOfOrders(orders).join(', ')}`}
      </Text>
    </ScrollView>
  );
}

/** Asks for the amount of each order, in USDT for each bot, and tells what the bots may hold then. */
export function OrderSizePanel({title, list, close}: PanelProps<OrderSize> & {list: TradeSpotController}) {
  const colours = useColours();
  // Runs at the first render only, so later changes to the list don't overwrite what the user has
  // typed. It needs at least one selected bot, and takes the first one's kind for all.
  const [text, setText] = useState(() => {
    const bots = list.selectRobotInfo;
    if (!isTotal(bots[0]!.strategy.kind)) return FIRST_VALUE;
    // A small total would sell nearly all that the bot holds, and one bot's total is no proposal for the others.
    const totals = new Set(bots.map(({strategy}) => Math.floor(strategy.USDTLimit)));
    // Cents are cut off before comparing: 100.4 and 100.9 both give 100, which is proposed. With
    // 100 and 200 the field starts empty.
    return totals.size === 1 ? String([...totals][0]) : '';
  });
  const value = readAmount(text);
  // These bots, not those in `list`, feed every figure below and go back with the result, so what
  // is shown and what is changed agree. Without a positive amount the cost is 0.
  const {bots, most, isRead} = useMost(list, (bot) => (value > 0 ? costOfSize(bot, value) : 0));
  const raised = value > 0 ? raisedBy(bots, value) : '';
  // One bot with another size is enough to make the change worthwhile. The check for a positive
  // value also keeps an empty field from showing the warning.
  const isSame = value > 0 && bots.every((bot) => hasSize(bot, value));
  // The checks run in this order and stop at the first that fails, so one message at most comes
  // from here. The panel closes only when all have passed.
  const confirm = () => {
    if (value === 0) Toast.show(LANAGER_STR('trade_bot_value_number'));
    else if (isSame) Toast.show(LANAGER_STR('trade_batch_no_change'));
    else if (isRead()) close({usdt: value, bots});
  };
  return (
    <PanelBox title={title} onCancel={() => close()} onConfirm={confirm}>
      <AmountLine text={text} onChange={setText} total={mul(bots.length, value)} label={title} />
      <View style={styles.figures}>
        <MostLine most={most} />
        {value > 0 && <Sizes bots={bots} usdt={value} />}
        <RaisedOrders coins={raised} />
        {isSame && (
          <Text role="alert" style={[styles.note, {color: colours.warm_prompt}]}>
            {LANAGER_STR('trade_batch_no_change')}
          </Text>
        )}
      </View>
    </PanelBox>
  );
}

/**
 * Adds the fixed records to the live list: `chosen` gives the figures, `list` tells which bots are
 * still there.
 */
interface PositionPanelProps extends PanelProps<PositionChange> {
  list: TradeSpotController;
  /** As they were when the panel opened: their parts are reckoned from that. */
  chosen: readonly VORobots[];
}

/** Asks by how much the positions of signal bots are to grow or shrink. */
export function PositionPanel({title, list, chosen, close}: PositionPanelProps) {
  const colours = useColours();
  // Renders again when the selection changes, so a bot that ends leaves the total at once.
  const running = useWatched(list.selected, ({keys}) => keys);
  // Filters the old records instead of fetching new ones, which keeps the amounts steady while the
  // user decides.
  const bots = chosen.filter(({id}) => running.has(id));
  // The slider writes its place here as text and reads its value back from it, so the field and
  // the slider can't drift apart.
  const [text, setText] = useState(FIRST_VALUE);
  const value = readAmount(text);
  const [isReduction, setReduction] = useState(false);
  /** For bots that hold nothing: 1 long, 2 short, 0 while nobody has chosen. */
  const [side, setSide] = useState(0);
  // Those that hold a position. With one such bot among three, no side is asked for, and the total
  // counts that one alone.
  const standing = bots.filter((bot) => !isOpenSided(bot));
  // A side that is asked for while one of the bots holds a position would read as if it were meant for that one, too.
  const choosesSide = !isReduction && standing.length === 0;
  // When a side is to be chosen no bot holds anything, so all count. In the other cases bots
  // without a position are left out of the sum.
  const total = sumOf(choosesSide ? bots : standing, (bot) => positionWorth(bot, {percent: value, isReduction}));

  // The side is demanded only when its buttons are shown. They count from 1, the result from 0:
  // long goes from 1 to 0, short from 2 to 1. When no side was asked for, it is undefined instead
  // of 0, which would mean long.
  const confirm = () => {
    if (!isPercent(value)) Toast.show(LANAGER_STR('trade_bot_value_range', `${PERCENT.min} ~ ${PERCENT.max}%`));
    else if (choosesSide && side === 0) Toast.show(LANAGER_STR('trade_bot_side_needed'));
    else close({percent: value, isReduction, side: choosesSide ? side - 1 : undefined});
  };
  // Both buttons share one flag, so exactly one of them looks selected.
  const choice = (label: TextKey, reduces: boolean) => (
    <TextButton
      textName={LANAGER_STR(label)}
      selector={isReduction === reduces}
      textPressColor={colours.secondary}
      onPress={() => {
        // A side picked earlier would otherwise still count, unseen, after switching to a
        // reduction and back. This way it has to be picked again.
        if (reduces) setSide(0);
        setReduction(reduces);
      }}
      btnStyle={styles.choice}
    />
  );
  return (
    <PanelBox title={title} onCancel={() => close()} onConfirm={confirm}>
      <View style={styles.choices}>
        {choice('increase_position', false)}
        {choice('decrease_position', true)}
      </View>
      <AmountLine isPercentage text={text} onChange={setText} total={total} label={title} />
      <Slider
        {...PERCENT}
        value={value}
        label={title}
        onChange={(place) => setText(String(place))}
        style={styles.slider}
      />
      {choosesSide && <SideChoice side={side} onChange={setSide} />}
    </PanelBox>
  );
}

/**
 * Keeps no state of its own: the panel holds the side, and 0 leaves both buttons unselected.
 */
function SideChoice({side, onChange}: {side: number; onChange: (side: number) => void}) {
  const colours = useColours();
  // The number serves as the value reported, as the mark of the selected button and as the end of
  // the text key, so the three must stay in step.
  const button = (value: 1 | 2, background: string) => (
    <TextButton
      textName={LANAGER_STR(`strategy_trend_dir_${value}`)}
      selector={side === value}
      onPress={() => onChange(value)}
      backgroundPressColor={background}
      backgroundNormalColor="transparent"
      textNormalColor={colours.lv3_title}
      btnStyle={[styles.side, {borderColor: colours.assist_line}]}
    />
  );
  return (
    <View style={styles.choices}>
      {button(1, colours.mode_bgcolor)}
      {button(2, colours.mode2_bgcolor)}
    </View>
  );
}

/**
 * The hint lies above the input, and without `pointerEvents: 'none'` it would catch taps meant for
 * the field. The list of order sizes doesn't grow beyond 120 and scrolls from there, so many bots
 * can't push the panel's buttons away.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', alignSelf: 'center', width: '80%', gap: 8, marginVertical: 8},
  sign: {fontSize: 16, fontWeight: 'bold'},
  hint: {zIndex: 1, pointerEvents: 'none'},
  field: {flex: 1},
  input: {width: '100%', height: 44, paddingHorizontal: 8, outlineColor: 'transparent'},
  total: {minWidth: '38%', maxWidth: '50%', textAlign: 'right', fontWeight: 'bold'},
  figures: {alignSelf: 'center', width: '80%', gap: 6, marginBottom: 14},
  sizes: {flexGrow: 0, maxHeight: 120},
  note: {fontSize: 13, lineHeight: 19, textAlign: 'right'},
  choices: {flexDirection: 'row', justifyContent: 'center', gap: 12, marginHorizontal: 24, marginBottom: 12},
  choice: {flex: 1, maxWidth: 140, minHeight: 44, borderRadius: 8},
  side: {width: 80, height: 40, borderRadius: 8, borderWidth: StyleSheet.hairlineWidth},
  slider: {marginHorizontal: 24, marginBottom: 12},
});
