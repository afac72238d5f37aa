import {LANAGER_STR, textOr} from '../i18n/lookup';
import {ToastTip} from '../ui/Toast';
import {parseRulerRegStr} from './conditionReader';
import type {DefaultParamsMap} from './factors';

interface ChosenIndicator {
  indicatorLongId: string | number;
  indicatorName: string;
}

type Comparison = (left: number, right: number) => boolean;

const equal: Comparison = (left, right) => left === right;
const unequal: Comparison = (left, right) => left !== right;
const COMPARISONS: Readonly<Record<string, Comparison | undefined>> = {
  '<': (left, right) => left < right,
  '<=': (left, right) => left <= right,
  '>': (left, right) => left > right,
  '>=': (left, right) => left >= right,
  '==': equal,
  '===': equal,
  '!=': unequal,
  '!==': unequal,
};

/**
 * Whether each indicator keeps its rule, such as a slow period above the fast one. Every broken rule is told to the
 * user and to `onFail`. A rule whose values are still missing or 0 holds nobody up.
 */
export function checkIndicatorRuler(
  items: readonly ChosenIndicator[],
  values: Readonly<Record<string, Readonly<Record<string, unknown>> | undefined>>,
  definitions: DefaultParamsMap,
  onFail?: (failure: {index: number; rightKey: string}) => void,
): boolean {
  let isKept = true;
  items.forEach(({indicatorLongId, indicatorName}, index) => {
    const rule = definitions[indicatorName]?.parameters.ruler as string | undefined;
    const {leftVal, rightVal, operator} = parseRulerRegStr(rule);
    const left = Number(values[indicatorLongId]?.[leftVal]);
    const right = Number(values[indicatorLongId]?.[rightVal]);
    if (!left || !right || (COMPARISONS[operator]?.(left, right) ?? true)) return;
    isKept = false;
    const nameOf = (parameter: string) => textOr(`${indicatorName}_${parameter}`, parameter);
    // The text says which one must be greater.
    const [greater, lesser] = operator.startsWith('<') ? [rightVal, leftVal] : [leftVal, rightVal];
    onFail?.({index, rightKey: `${indicatorName}_${rightVal}`});
    ToastTip.show(LANAGER_STR('left_greater_than_right', nameOf(greater), nameOf(lesser)));
  });
  return isKept;
}
