/*
 * Shows the risk level as a row that opens a sheet of levels when pressed. The chosen level isn't
 * written to the record here: it goes to `onChosen`, and the row shows the new one once the
 * watched record has it.
 */
import {LANAGER_STR} from '../../i18n/lookup';
import {riskPreferenceName} from '../../i18n/names';
import {riskPreferenceItems} from '../../model/riskPreferences';
import {ActionSheet} from '../../ui/ActionSheet';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import type {BotForm} from '../BotForm';
import {ChoiceRow} from './ChoiceRow';
import {Place} from './Place';

interface RiskRowProps {
  form: BotForm;
  /** Gets the `PARTIALITY` that was chosen in the sheet. */
  onChosen: (partiality: number) => void;
}

/** The risk level, for which the service suggests the parameters. A followed bot keeps its leader's. */
export function RiskRow({form, onChosen}: RiskRowProps) {
  const level = useWatched(form, () => form.record.partiality);
  // The symbol is looked up at the press, not at the render; without a first one a toast appears
  // in place of the sheet.
  const __resetSet = () => {
    if (form.record.symbols[0]) showActionSheet(level, onChosen);
    else Toast.show(LANAGER_STR('trade_bot_pls_choose_symbols'));
  };
  return (
    <Place shows="partiality">
      <ChoiceRow
        label="trade_strategy_partiality_title"
        help="trade_strategy_partiality_desc"
        value={form.cover ?? riskPreferenceName(level)}
        lock={form.isFollow ? form.lock : undefined}
        onPress={__resetSet}
      />
    </Place>
  );
}

function showActionSheet(present: number, onChosen: RiskRowProps['onChosen']): void {
  const {name, value} = riskPreferenceItems();
  // The cancel button comes right after the last level: with three levels its index is 3,
  // `value[3]` is undefined and `onChosen` isn't called.
  ActionSheet.showActionSheetWithOptions(
    {options: name, cancelButtonIndex: value.length, selectButtonIndex: value.indexOf(present)},
    (index: unknown) => {
      const level = value[index as number];
      if (level !== undefined) onChosen(level);
    },
  );
}
