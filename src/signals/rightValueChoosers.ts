/** The sheets in which a condition row gets its right value: a side, or another indicator of the tree. */
import {SetManager} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {ActionSheet} from '../ui/ActionSheet';
import {coloursOf} from '../ui/theme/colours';
import {
  getColorIndex,
  OpenCloseType,
  RuleSideLabel,
  RuleSideType,
  ValueConst,
  type ConditionRowValues,
  type ConditionValue,
} from './conditionTree';
import {getIndicatorNameStr, getIndiTextColors, isNoIndicatorid, isShapeIndicaotr} from './indicatorNames';

/** A right value that the user chose. */
export interface RightValueChoice extends Pick<ConditionValue, 'type' | 'value' | 'id' | 'childId'> {
  /** "==" or "!=". */
  op: string;
}

interface Option {
  choice: RightValueChoice;
  label: string;
  colour: string;
}

/** The selection moved while the sheet is open; any other report comes as it closes. */
const CHANGE = 'change';

function sideOption(side: RuleSideType): Option {
  const isAuto = side === RuleSideType.NOT_EQ_UPDOWN;
  return {
    choice: {
      type: ValueConst.FUTURESIDE_TYPE,
      value: String(side),
      id: '-1',
      childId: -1,
      op: isAuto ? '!=' : '==',
    },
    label: LANAGER_STR('signal_equal', LANAGER_STR(RuleSideLabel[side]!)),
    colour: coloursOf(SetManager.instance.currentTheme).lv1_title,
  };
}

const allSides = () => [RuleSideType.EQ_UP, RuleSideType.EQ_DOWN, RuleSideType.NOT_EQ_UPDOWN].map(sideOption);
const autoSide = () => sideOption(RuleSideType.NOT_EQ_UPDOWN);
const isSide = ({choice}: Option) => choice.type === ValueConst.FUTURESIDE_TYPE;

function rowOptions({leftValue: {type, value, id, childId}}: ConditionRowValues): Option[] {
  const label = getIndicatorNameStr(value);
  const colour = getIndiTextColors().normal[getColorIndex(childId)]!;
  return [
    {choice: {type, value, id, childId, op: '=='}, label: LANAGER_STR('signal_equal', label), colour},
    {choice: {type, value, id, childId, op: '!='}, label: LANAGER_STR('signal_not_equal', label), colour},
  ];
}

const otherRows = (edited: ConditionRowValues, rows: readonly ConditionRowValues[]) =>
  rows.filter(({leftValue}) => leftValue.id !== edited.leftValue.id);

/** The other rows that stand for a direction of their own: patterns don't, nor do rules without an indicator. */
const comparableRows = (edited: ConditionRowValues, rows: readonly ConditionRowValues[], scene: OpenCloseType) =>
  otherRows(edited, rows).filter(
    ({leftValue: {value}}) => !isShapeIndicaotr(value) && (scene === OpenCloseType.OPEN || !isNoIndicatorid(value)),
  );

/**
 * The option that a row's right value stands for, or -1. Sides and patterns share numbers, so the types are
 * compared as well. An indicator may stand in two rows, so it is told by its row.
 */
const optionOf = ({rightValue, op}: ConditionRowValues, options: Option[]): number =>
  options.findIndex(({choice}) => {
    if (choice.type !== Number(rightValue.type)) return false;
    if (choice.type === ValueConst.FUTURESIDE_TYPE) return String(choice.value) === String(rightValue.value);
    return choice.id === rightValue.parentId && choice.op === op;
  });

const sheetOf = (options: Option[]) => ({
  options: [...options.map(({label}) => label), LANAGER_STR('common_cancel')],
  colorsValues: options.map(({colour}) => colour),
  cancelButtonIndex: options.length,
});

/** One choice among the other rows and the three sides. */
export function showIndicatorRightValue(
  edited: ConditionRowValues,
  rows: readonly ConditionRowValues[],
  onChoose: (choice: RightValueChoice) => void,
): void {
  const options = [...otherRows(edited, rows).flatMap(rowOptions), ...allSides()];
  const current = optionOf(edited, options);
  ActionSheet.showActionSheetWithOptions({...sheetOf(options), selectButtonIndex: current}, (index: number) => {
    const option = options[index];
    if (option && index !== current) onChoose(option.choice);
  });
}

/** One other indicator, together with the automatic side; clearing the choice leaves that side alone. */
export function showIndicatorRightValueEx(
  edited: ConditionRowValues,
  rows: readonly ConditionRowValues[],
  scene: OpenCloseType,
  onChoose: (choices: RightValueChoice[]) => void,
): void {
  const options = comparableRows(edited, rows, scene).flatMap(rowOptions);
  const current = optionOf(edited, options);
  ActionSheet.showActionSheetWithOptions(
    {...sheetOf(options), selectButtonIndex: current, minSelect: 0},
    (index: number) => {
      const option = options[index];
      if (index === -1) onChoose([autoSide().choice]);
      else if (option && index !== current) onChoose([option.choice, autoSide().choice]);
    },
  );
}

/**
 * Exactly one side and at most one other indicator. Reports "change" with the choices while the sheet is open, and
 * the index of its cancel row as text when it closes.
 */
export function showIndicatorMultiRightValue(
  edited: ConditionRowValues,
  rows: readonly ConditionRowValues[],
  details: readonly ConditionRowValues[] | undefined,
  scene: OpenCloseType,
  onChoose: (kind: string, choices: RightValueChoice[]) => void,
): void {
  const sides = scene === OpenCloseType.OPEN ? allSides() : [autoSide()];
  const options = [...comparableRows(edited, rows, scene).flatMap(rowOptions), ...sides];
  const selected = [optionOf(edited, options), ...(details ?? []).map((row) => optionOf(row, options))].filter(
    (index, place, all) => index >= 0 && all.indexOf(index) === place,
  );

  const isSideIndex = (index: number) => !!options[index] && isSide(options[index]);
  const hasOneSide = (selection: number[]) => selection.filter(isSideIndex).length === 1;
  const report = (kind: string, selection: number[] = []) => {
    const choices = selection.flatMap((index) => options[index]?.choice ?? []);
    if (choices.length) onChoose(kind, choices);
  };
  let reported = selected.join();

  ActionSheet.showActionSheetWithOptions(
    {
      ...sheetOf(options),
      selectButtonIndexs: selected,
      minSelect: 1,
      maxSelect: 2,
      cancelInvalid: (selection, previous) => (hasOneSide(selection) ? undefined : previous),
      selectInvalid: (selection, previous) => {
        if (hasOneSide(selection)) return undefined;
        const chosen = selection.at(-1)!;
        // A second side takes the place of the first, a second indicator that of the other.
        const kept = previous.find((index) => isSideIndex(index) !== isSideIndex(chosen));
        if (kept !== undefined) return [kept, chosen];
        // A row that was stored without a side gets the automatic one, which is the last option.
        return isSideIndex(chosen) ? [chosen] : [options.length - 1, chosen];
      },
      changeData: (selection) => {
        if (selection.join() === reported) return;
        reported = selection.join();
        report(CHANGE, selection);
      },
    },
    (kind: number | string, selection?: number[]) => report(String(kind), selection),
  );
}
