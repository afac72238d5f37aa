import {LANAGER_STR, unknownWord} from '../../i18n/lookup';
import {OpenCloseType, RuleSideLabel, RuleSideType, ValueConst, type ConditionRowValues} from '../conditionTree';
import {getIndicatorNameStr, isNoIndicatorid, isShapeIndicaotr} from '../indicatorNames';

const isAuto = ({rightValue: {type, value}}: ConditionRowValues) =>
  type === ValueConst.FUTURESIDE_TYPE && Number(value) === RuleSideType.NOT_EQ_UPDOWN;

function partOf({rightValue, op}: ConditionRowValues): {sign: string; text: string} {
  if (rightValue.type === ValueConst.FUTURESIDE_TYPE) {
    const side = RuleSideLabel[Number(rightValue.value)];
    return {sign: '=', text: side ? LANAGER_STR(side) : unknownWord()};
  }
  return {sign: op === '!=' ? '≠' : '=', text: getIndicatorNameStr(rightValue.value)};
}

/**
 * What a row compares with, in words. Patterns and pure exit rules compare with nothing. `all` is there when the row has
 * `further` comparisons, such as the one side of an indicator's signals that it heeds.
 */
export function comparisonOf(
  row: ConditionRowValues,
  scene: OpenCloseType,
  isHidden = false,
  further: readonly ConditionRowValues[] = [],
): {sign: string; text: string; all?: string} | undefined {
  const {leftValue, rightValue} = row;
  const isRule = scene === OpenCloseType.CLOSE && isNoIndicatorid(leftValue.value);
  if (!rightValue || isRule || isShapeIndicaotr(leftValue.value)) return undefined;
  if (isHidden) return {sign: '=', text: LANAGER_STR('follow_param_unpublic')};
  const parts = [row, ...further.filter((other) => !isAuto(other))].map(partOf);
  const all = parts.length > 1 ? parts.map(({sign, text}) => `${sign} ${text}`).join(', ') : undefined;
  return {...parts[0]!, all};
}
