import type {ActionSheetConfig, CheckSelection, SheetResult} from '../ActionSheet';

/** What a tap on a row does: ends the sheet, changes the selection, or nothing. */
export type TapOutcome = {close: SheetResult; selection?: number[]} | {selection: number[]} | undefined;

/** The rules of selecting rows, by the sheet's settings. `cancelIndex` is where the cancel row stands now. */
export function tapRow(
  index: number,
  selected: number[],
  cancelIndex: number | undefined,
  config: ActionSheetConfig,
): TapOutcome {
  if (index === cancelIndex) return {close: index, selection: selected};
  if (!config.selectButtonIndexs) {
    return config.minSelect === 0 && selected[0] === index ? {close: -1} : {close: index};
  }
  if (selected.includes(index)) {
    if (selected.length === (config.minSelect ?? 1)) return undefined;
    const fewer = selected.filter((other) => other !== index);
    return {selection: checked(fewer, selected, config.cancelInvalid)};
  }
  const kept = (config.maxSelect ?? 2) - 1;
  const more = [...(kept > 0 ? selected.slice(-kept) : []), index];
  return {selection: checked(more, selected, config.selectInvalid)};
}

function checked(selection: number[], previous: number[], check: CheckSelection | undefined): number[] {
  const other = check?.(selection, previous);
  return Array.isArray(other) ? other.filter((entry) => Number.isFinite(entry)) : selection;
}

/** The rows shown as selected when the sheet opens. */
export function firstSelection({selectButtonIndexs, selectButtonIndex}: ActionSheetConfig): number[] {
  return selectButtonIndexs ?? (selectButtonIndex === undefined ? [] : [selectButtonIndex]);
}
