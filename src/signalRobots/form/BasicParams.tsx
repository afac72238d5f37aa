/*
 * Draws the amount field of the robot form with its slider and the figures derived from it. The
 * amount itself lives in form.amount, an InitialPosition; this component keeps no state of its own
 * and reads everything through watches on the form. Typing and sliding both end in the amount's
 * type method, which calls form.changed, and the new text, bounds and worth come back through the
 * watches. A batch task counts in USDT for each pair, any other task in coins, and the helper
 * functions above the component choose their texts by that.
 */
import {StyleSheet, View} from 'react-native';

import {MESSAGE_HEIGHT, NumberBox} from '../../bots/form/NumberBox';
import {numberText} from '../../core/helpers/amounts';
import {mul, NO_FIGURE} from '../../core/helpers/decimals';
import {valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../i18n/lookup';
import {LabelledRow} from '../../signals/params/rowParts';
import {AskAgain} from '../../ui/kit/AskAgain';
import {Slider} from '../../ui/kit/Slider';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {mostBeside} from '../../ui/typedComma';
import {useWatched} from '../../ui/Watched';
import type {RobotForm} from './RobotForm';

/**
 * Counted in characters without the two dots: a name of 7 stays whole, while 1000SHIB with 8
 * becomes "1000SHI..".
 */
const LONGEST_NAME = 7;

const shortName = (coin: string) => (coin.length > LONGEST_NAME ? `${coin.slice(0, LONGEST_NAME)}..` : coin);

/** What the account can open, in coins; for several pairs its free money, which the launch compares with their need. */
function availableText({amount, task, coin}: RobotForm): string {
  const unit = task.isBatch ? 'USDT' : shortName(coin);
  // The two figures differ in kind. For a batch it is the plain free balance; for one pair
  // amount.available has already been multiplied by the leverage, except on spot, and divided by
  // the price.
  const figure = task.isBatch ? UtilsEx.converToValidFixed(amount.balance.available, 2) : String(amount.available);
  return `${LANAGER_STR('common_can_use')} ${amount.isKnown ? figure : NO_FIGURE} ${unit}`;
}

/** The amount in the other unit: dollars for a quantity, and for dollars what the first coin's robot buys. */
function otherUnit({amount, task, price, firstOrders}: RobotForm): string {
  const {value} = amount;
  // A batch has no single price to convert with, so the text comes from the first coin's order and
  // shows no figure until there is one.
  if (task.isBatch) {
    const order = firstOrders.ofFirst;
    return `= ${order ? `${numberText(order.quantity)} ${shortName(order.coin)}` : NO_FIGURE}`;
  }
  // Both checks are needed: without a price the worth would come out as 0, and an unreadable text
  // gives NaN. A quantity of 0 passes and is shown as worth nothing.
  return `= ${price > 0 && !Number.isNaN(value) ? `$${UtilsEx.converToFixed(mul(value, price), 2)}` : NO_FIGURE}`;
}

/** What all orders together may come to. */
function totalText({amount, coin, price, settings}: RobotForm): string {
  const label = LANAGER_STR('trade_bot_investment_assets');
  if (Number.isNaN(amount.value)) return `${label}: ${NO_FIGURE}`;
  // The amount is for one order, so 0.002 with an order count of 5 makes 0.01.
  const total = mul(amount.value, settings.orderCount);
  const worth = price > 0 ? `$${UtilsEx.converToFixed(mul(total, price), 2)}` : NO_FIGURE;
  // A running robot's quantity is shown as it is and may be finer than the pair's step. With 3
  // decimals for the amount, 0.0015 times 3 is 0.0045, and taking the larger count keeps its
  // fourth decimal.
  const quantity = UtilsEx.converToFixed(total, Math.max(amount.decimals, valStep(total)));
  return `${label}: ${quantity} ${shortName(coin)} = ${worth}`;
}

/** The amount of an order, typed or slid within what the balance allows. */
export function BasicParams({form}: {form: RobotForm}) {
  const colours = useColours();
  const {amount, task} = form;
  // The amount's getters compute on reading, so a plain read would not tell React of a change.
  // Whatever is drawn has to be watched here, and whatever alters the amount has to call
  // form.changed.
  const text = useWatched(form, () => amount.text);
  const isWrong = useWatched(form, () => amount.isOutOfRange);
  const isKnown = useWatched(form, () => amount.isKnown);
  const isMissing = useWatched(form, () => amount.balance.isMissing);
  // Its ends are the pair's smallest order and the balance.
  const range = useWatched(form, () => (amount.isKnown && form.defaults ? amount.range : ''));
  const available = useWatched(form, () => availableText(form));
  // Before the price is known amount.available is 0, so without the isKnown check the line would
  // turn red while the page is still loading.
  const isShort = useWatched(form, () => amount.isKnown && amount.isShort);
  const worth = useWatched(form, () => otherUnit(form));
  const total = useWatched(form, () => totalText(form));
  // Never below the smallest order or a running robot's present quantity, so the slider keeps a
  // length even when the balance is empty.
  const max = useWatched(form, () => amount.max);
  const step = useWatched(form, () => amount.step);
  const coin = useWatched(form, () => form.coin);
  const label = LANAGER_STR(task.isBatch ? 'trade_bot_usdt' : 'trade_bot_usdt_count');
  const line = [styles.line, {color: colours.lv2_title}];
  // An unreadable text makes amount.value NaN, which the slider gets as 0. Letting go of the
  // slider and leaving the field both call endEditing, which tidies only an amount that is in
  // range and above 0. The total is left out for a batch, because it is reckoned with one pair's
  // price.
  return (
    <View style={styles.panel}>
      <View style={styles.available}>
        {isMissing && <AskAgain onPress={amount.balance.askAgain} />}
        <Text style={[line, isShort && {color: colours.textinput_error_color}]}>{available}</Text>
      </View>
      <LabelledRow label={label} help={LANAGER_STR('trade_strategy_usdt_desc')}>
        <View style={styles.box}>
          <NumberBox
            ref={amount.input}
            aria-label={label}
            value={text}
            isWrong={isWrong}
            range={range}
            most={mostBeside(amount.decimals, max)}
            unit={task.isBatch ? 'USDT' : shortName(coin)}
            onChangeText={amount.type}
            onBlur={amount.endEditing}
          />
        </View>
      </LabelledRow>
      <Text style={line}>{worth}</Text>
      <Slider
        min={0}
        max={max}
        step={step}
        value={amount.value || 0}
        label={label}
        disabled={!isKnown}
        onChange={amount.slide}
        onComplete={amount.endEditing}
      />
      {!task.isBatch && <Text style={[line, {color: colours.primary}]}>{total}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {paddingHorizontal: 16, paddingVertical: 10},
  available: {flexDirection: 'row', justifyContent: 'flex-end', columnGap: 12},
  line: {fontSize: 12, lineHeight: 20, textAlign: 'right'},
  box: {width: '48%', paddingTop: MESSAGE_HEIGHT, paddingBottom: 8},
});
