/*
 * Draws the form rows of a Ladder: a stepper for the number of orders, and for each list an input
 * with a "Custom" button beside it. The rows keep no values of their own: inputs work on the
 * ladder's fields, the button hands over to the ladder's sheet, and whether a fold is open is up
 * to the caller.
 */
import {Keyboard, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {ParamsType} from '../custom/CustomParams';
import {AmountInput} from '../form/AmountField';
import {FormRow} from '../form/FormRow';
import {StepperField} from '../form/StepperField';
import type {Ladder} from './Ladder';

export function MaxOrdersRow({ladder}: {ladder: Ladder}) {
  return (
    <StepperField
      form={ladder.form}
      field={ladder.orderCount}
      label="trade_bot_maxordercount"
      help="trade_strategy_count_desc"
    />
  );
}

/** A further row that an arrow in this one opens and closes. */
interface Fold {
  /** The key of its name. */
  label: TextKey;
  isOpen: boolean;
  toggle: () => void;
}

interface ListRowProps {
  ladder: Ladder;
  /**
   * Picks the ladder's field, its lock and the key of the label alike, so the three can't drift
   * apart.
   */
  list: ParamsType;
  help: TextKey;
  fold?: Fold;
}

/** The multiplier, the price interval or the take-profit, with "Custom" to set it for each order. */
export function ListRow({ladder, list, help, fold}: ListRowProps) {
  const {form} = ladder;
  const colours = useColours();
  // Read anew as the form changes, since the lock is worked out by the family's terms at each
  // call.
  const lock = useWatched(form, () => ladder.terms.lock(list));
  // For 'margin' this is 'trade_bot_margin_title'. The literal type lets the compiler check that
  // such a text exists.
  const label = `trade_bot_${list}_title` as const;
  const custom = LANAGER_STR('common_custom');
  // The button works on a locked list, too: the ladder then shows a toast for a followed bot, or
  // else opens the sheet for reading only. With a single order it does nothing.
  const openCustom = () => {
    Keyboard.dismiss();
    void ladder.__custom(list);
  };
  // A multiplier is a plain factor and has no unit, while the interval and the take-profit are in
  // percent.
  return (
    <FormRow label={label} help={help} isWide>
      <View style={styles.controls}>
        <View style={styles.input}>
          <AmountInput
            form={form}
            field={ladder[list]}
            label={label}
            unit={list === 'multiply' ? undefined : '%'}
            lock={lock}
            // A publisher's take-profit is never private.
            cover={list === 'profit' ? undefined : form.cover}
          />
        </View>
        {fold && <FoldArrow {...fold} />}
        <Touchable
          aria-label={`${LANAGER_STR(label)}: ${custom}`}
          onPress={openCustom}
          style={[styles.button, styles.custom, {backgroundColor: colours.block}]}>
          <Text numberOfLines={1} style={[styles.customText, {color: colours.searchfor}]}>
            {custom}
          </Text>
        </Touchable>
      </View>
    </FormRow>
  );
}

/**
 * It only shows the state that it is given; toggle has to change it at the caller, or the arrow
 * stays as it is.
 */
function FoldArrow({label, isOpen, toggle}: Fold) {
  return (
    <Touchable
      aria-label={LANAGER_STR(label)}
      aria-expanded={isOpen}
      onPress={toggle}
      style={[styles.button, styles.fold]}>
      <Picture source={getImgByName(isOpen ? 'icon_message_up' : 'icon_message_down')} style={styles.arrow} />
    </Touchable>
  );
}

/**
 * The input takes the width that the buttons leave. "Custom" is held to 40% and one line, so a
 * long translation is cut short instead of squeezing the input away.
 */
const styles = StyleSheet.create({
  controls: {flexDirection: 'row', gap: 4},
  input: {flex: 1},
  button: {height: 44, alignItems: 'center', justifyContent: 'center'},
  custom: {minWidth: 54, maxWidth: '40%', paddingHorizontal: 4, borderRadius: 8},
  customText: {fontSize: 12, fontWeight: '600'},
  fold: {width: 24},
  arrow: {width: 16, height: 16},
});
