/** The rows of parameters that are chosen, not typed. */
import {StyleSheet} from 'react-native';

import {showActionSheet2} from '../../ui/choiceSheets';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ActionSheetConfig} from '../../ui/ActionSheet';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {TRIGGER_KIND} from '../factors';
import {gotoGuide} from '../helpPages';
import {GuideButton} from './GuideButton';
import {ParamRow, ParamSwitch, type RowProps} from './ParamRow';
import {choiceText, triggerKind, triggerText} from './paramTexts';
import {TriggerIcon, ValueBox} from './rowParts';

/**
 * What differs between the sheets that `chooseAmong` opens. The two renderers are handed on to the
 * sheet as they are.
 */
interface Sheet extends Pick<ActionSheetConfig, 'renderExtraContent' | 'renderSelectIcon'> {
  /**
   * Words the rows and the current value alike, as the sheet is given the current choice as a
   * text.
   */
  textOf: (value: unknown) => string;
  onChosen?: () => void;
}

/** The sheet of a parameter's `values`. */
export function chooseAmong({form, param, value}: RowProps, {textOf, onChosen, ...extras}: Sheet): void {
  const {values} = param;
  // A parameter without values opens no sheet, rather than one with nothing but "Cancel".
  if (!values?.length) return;
  showActionSheet2(
    [...values.map(textOf), LANAGER_STR('common_cancel')],
    textOf(value),
    ({index}) => {
      // "Cancel" stands behind the values: with three of them it has index 3, where `values` holds
      // nothing. The comparison is with `undefined`, so that 0 or `false` can still be chosen.
      if (values[index] === undefined) return;
      form.choose(param, values[index]);
      onChosen?.();
    },
    values.length,
    extras.renderExtraContent,
    extras.renderSelectIcon,
  );
}

export function ChoiceRow(row: RowProps) {
  const {form, param, value} = row;
  const textOf = (choice: unknown) => choiceText(form.keyOf(param), choice);
  const guide: Sheet['renderExtraContent'] = (index, close) => (
    <GuideButton
      name={textOf(param.values[index])}
      style={styles.guide}
      onPress={() => {
        // Closes the sheet before leaving for the guide. This tap chooses nothing, as
        // `form.choose` runs only from the sheet's own callback.
        close();
        gotoGuide(String(param.values[index]), param.url);
      }}
    />
  );
  // Only the parameter named `type` gets a guide button beside its choices.
  const open = () => chooseAmong(row, {textOf, renderExtraContent: param.name === 'type' ? guide : undefined});
  // `isShaded` gives the look of a locked form, while `mayEdit` is asked at each tap and decides
  // whether the sheet opens.
  return (
    <ParamRow {...row}>
      <ValueBox
        label={form.labelOf(param)}
        value={textOf(value)}
        isShaded={form.isLocked}
        hasArrow
        onPress={() => form.mayEdit() && open()}
      />
    </ParamRow>
  );
}

export function TriggerRow(row: RowProps) {
  const {form, inputs, param, value} = row;
  const colours = useColours();
  // While the trigger is fixed, the row shows Crossing whatever `value` holds; the value itself
  // isn't changed.
  const isFixed = inputs.triggerStatus === 1;
  const kind = isFixed ? TRIGGER_KIND.Crossing : triggerKind(value);
  const open = () => {
    // Comes before `mayEdit`, so a fixed trigger is explained by this message alone, whether or
    // not the form may be edited.
    if (isFixed) return Toast.show(LANAGER_STR('signal_trigger_no'));
    if (!form.mayEdit()) return;
    // Text and icon both go through `triggerKind`, as the values themselves are not kinds yet.
    chooseAmong(row, {
      textOf: (choice) => triggerText(triggerKind(choice)),
      renderSelectIcon: (index, isMarked) => (
        <TriggerIcon kind={triggerKind(param.values[index])} color={isMarked ? colours.primary : colours.lv1_title} />
      ),
    });
  };
  return (
    <ParamRow {...row}>
      <ValueBox
        label={form.labelOf(param)}
        value={triggerText(kind)}
        icon={<TriggerIcon kind={kind} color={colours.primary} />}
        isShaded={form.isLocked}
        hasArrow
        onPress={open}
      />
    </ParamRow>
  );
}

/**
 * Has no sheet: the new state goes straight to `form.edit` as a boolean. A value that isn't set
 * yet shows as off.
 */
export function SwitchRow(row: RowProps) {
  const {form, param, value} = row;
  return (
    <ParamRow {...row}>
      <ParamSwitch
        form={form}
        label={form.labelOf(param)}
        value={Boolean(value)}
        onChange={(isOn) => form.edit(param, isOn)}
      />
    </ParamRow>
  );
}

/**
 * `end` follows the reading direction, so the button changes sides in a right-to-left layout.
 */
const styles = StyleSheet.create({guide: {position: 'absolute', end: 0}});
