/*
 * Builds a folding card with two limit inputs, one for gain and one for loss, drawn by the same
 * component. The form holds the types and values; the card watches them, and a type picked in the
 * picker goes back through `onChosen` to the form's `chooseGainType` or `chooseLostType`. When the
 * form holds a limit under another type than the chosen one, the input shows that limit as its
 * placeholder.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {numberText} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyGainLostType} from '../../core/tables/enums';
import type {TextKey} from '../../i18n/textKey';
import type {BaseController} from '../BaseController';
import {useWatched} from '../../ui/Watched';
import type {NumberField} from '../NumberField';
import {FoldingSection} from './Section';
import type {FoldingProps} from './Section';
import {TypedLimit} from './TypedLimit';

interface LimitsSectionProps extends FoldingProps {
  form: BaseController;
  /** The types that are offered, as `StrategyGainLostType`, in their order. */
  gainTypes: readonly number[];
  lostTypes: readonly number[];
}

/** "Advanced": the take-profit and the stop-loss of the whole bot. Those that come with a copy are in sight. */
export function LimitsSection({form, gainTypes, lostTypes, ...folding}: LimitsSectionProps) {
  const {record, isEdit} = form;
  // Worked out once, at mount, so a limit typed later doesn't alter it. A new form with a gain
  // limit of 5 and a loss limit of 0 starts open; with both at 0, or in an edit, `startsOpen`
  // alone decides.
  const [isOpen] = useState(() => {
    const limits = [record.getGainValueType(record.gainLimitType), record.getLostValueType(record.lostLimitType)];
    return folding.startsOpen || (!isEdit && limits.some((limit) => limit > 0));
  });
  const gainType = useWatched(form, () => form.gainType);
  const lostType = useWatched(form, () => form.lostType);
  return (
    <FoldingSection title="trade_bot_set_other" {...folding} startsOpen={isOpen}>
      <View style={styles.limits}>
        <Limit
          form={form}
          field={form.gain}
          label="trade_bot_profit"
          type={gainType}
          types={gainTypes}
          help={NIM_COMMONMANAGER.getGainDescMsg(gainType)}
          held={() => [form.heldGainType, form.record.getGainValueType(form.heldGainType)]}
          onChosen={(type) => form.chooseGainType(type)}
        />
        <Limit
          form={form}
          field={form.lost}
          label="trade_bot_lost"
          type={lostType}
          types={lostTypes}
          help={NIM_COMMONMANAGER.getLostDescMsg(lostType)}
          held={() => [form.heldLossType, form.record.getLostValueType(form.heldLossType)]}
          onChosen={(type) => form.chooseLostType(type)}
        />
      </View>
    </FoldingSection>
  );
}

/**
 * The space before the currency keeps it off the number, as in `5 X` against `5%`; the box's own
 * unit is trimmed.
 */
const unitOf = (type: number): string =>
  type === StrategyGainLostType.PRICE ? '%' : ` ${store.getState().common.symbolUnit}`;

interface LimitProps {
  form: BaseController;
  field: NumberField;
  label: TextKey;
  type: number;
  types: readonly number[];
  help: string;
  /** The limit that holds, in another type than the chosen one as long as that has no value. */
  held: () => [type: number, value: number];
  onChosen: (type: number) => void;
}

function Limit({type, types, help, held, onChosen, ...limit}: LimitProps) {
  const nameOf = (each: number) => NIM_COMMONMANAGER.getGainLostLimitMsg(each);
  const name = nameOf(type);
  // Empty when the held type is the chosen one. Otherwise name, value and unit are joined into one
  // string for the placeholder, and the box drops its own unit, since that one belongs to the
  // chosen type and the text already ends with the held type's.
  const other = useWatched(limit.form, () => {
    const [heldType, value] = held();
    return heldType === type ? '' : `${nameOf(heldType)} ${numberText(value)}${unitOf(heldType)}`;
  });
  return (
    <TypedLimit
      {...limit}
      type={name}
      onChooseType={() => NIM_COMMONMANAGER.showGainLostTypePicker(types, [name], onChosen)}
      help={() => void NIM_COMMONMANAGER.__help(help, `${LANAGER_STR(limit.label)}(${name})`)}
      placeholder={other || LANAGER_STR('common_optional')}
      unit={other ? '' : unitOf(type).trim()}
    />
  );
}

const styles = StyleSheet.create({
  limits: {paddingTop: 4, gap: 16},
});
