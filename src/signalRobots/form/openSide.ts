/** The open directions of a robot: rows of its entry condition, with "!" before one that is reversed. */
import {LANAGER_STR} from '../../i18n/lookup';
import {getColorIndex, parseIndicatorArr, uniqueSignalChildID, type ConditionTree} from '../../signals/conditionTree';
import {getIndicatorNameStr, getIndiTextColors} from '../../signals/indicatorNames';
import {DelaySlot} from '../../signals/useSignalTools';
import {ActionSheet} from '../../ui/ActionSheet';

const MOST = 3;
const MARKS_DELAY = 1500;

/** Drops directions whose row is gone. Gives the same list when none is. */
export function keptSides(openSide: string[], tree: ConditionTree): string[] {
  const ids = parseIndicatorArr(tree).map(({leftValue}) => leftValue.id);
  const kept = openSide.filter((side) => ids.includes(side.replace('!', '')));
  return kept.length === openSide.length ? openSide : kept;
}

interface Option {
  side: string;
  indicator: string;
  label: string;
  colour: string | undefined;
}

const optionsOf = (tree: ConditionTree): Option[] =>
  uniqueSignalChildID(parseIndicatorArr(tree)).flatMap(({leftValue: {id, value, childId}}) => {
    const name = getIndicatorNameStr(value);
    const shared = {indicator: String(value), colour: getIndiTextColors().normal[getColorIndex(childId)]};
    return [
      {...shared, side: id, label: LANAGER_STR('signal_equal', name)},
      {...shared, side: `!${id}`, label: LANAGER_STR('signal_not_equal', name)},
    ];
  });

/** Lets the person mark up to three. `apply` gets them in the order of marking, shortly after the last mark. */
export function chooseOpenSide(tree: ConditionTree, current: string[], apply: (openSide: string[]) => void): void {
  const options = optionsOf(tree);
  if (options.length === 0) return;
  const delay = new DelaySlot();
  let marked = current.map((side) => options.findIndex((option) => option.side === side)).filter((index) => index >= 0);
  const applyMarks = () => apply(marked.flatMap((index) => options[index]?.side ?? []));
  ActionSheet.showActionSheetWithOptions(
    {
      options: [...options.map(({label}) => label), LANAGER_STR('common_cancel')],
      colorsValues: options.map(({colour}) => colour),
      cancelButtonIndex: options.length,
      selectButtonIndexs: marked,
      minSelect: 0,
      maxSelect: MOST,
      // A second mark on an indicator replaces the first.
      selectInvalid: (selection) => {
        const added = selection.at(-1)!;
        const others = selection.filter((index) => options[index]?.indicator !== options[added]?.indicator);
        return others.length < selection.length - 1 && [added, ...others];
      },
      changeData: (selection) => {
        marked = selection;
        delay.run(applyMarks, MARKS_DELAY);
      },
    },
    () => {
      delay.clear();
      applyMarks();
    },
  );
}
