import {LANAGER_STR, unknownWord} from '../../i18n/lookup';
import {OpenCloseType, RuleSideLabel, ValueConst, type ConditionRowValues} from '../conditionTree';
import {getIndicatorNameStr, isNoIndicatorid, isShapeIndicaotr} from '../indicatorNames';

/** What a row compares with, in words. Patterns and pure exit rules compare with nothing. */
export function comparisonOf(
  {leftValue, rightValue, op}: ConditionRowValues,
  scene: OpenCloseType,
  isHidden = false,
): {sign: string; text: string} | undefined {
  const isRule = scene === OpenCloseType.CLOSE && isNoIndicatorid(leftValue.value);
  if (!rightValue || isRule || isShapeIndicaotr(leftValue.value)) return undefined;
  if (isHidden) return {sign: '=', text: LANAGER_STR('follow_param_unpublic')};
  if (rightValue.type === ValueConst.FUTURESIDE_TYPE) {
    const side = RuleSideLabel[Number(rightValue.value)];
    return {sign: '=', text: side ? LANAGER_STR(side) : unknownWord()};
  }
  return {sign: op === '!=' ? '≠' : '=', text: getIndicatorNameStr(rightValue.value)};
}
