/**
 * Condition trees as the expression text that the service stores, such as
 * `open(L_8_2_FALSE_0_0_SuperTrend) == "Long" && open(L_14_2_FALSE_0_0_MACD) != ""`.
 */
import {
  filterDataEmpty,
  isRelation,
  ROW_PERMISSION_RELATION_LOGIC,
  RuleSideValue,
  ValueConst,
  type ConditionNode,
  type ConditionRowValues,
  type ConditionTree,
  type ConditionValue,
  type SignalValueId,
} from './conditionTree';

/** Further comparisons of a row's indicator, by the left identifier of that row. */
export type DetailMap = Record<SignalValueId, ConditionRowValues[]>;

const call = (id: SignalValueId, open: boolean) => `${open ? 'open' : 'close'}(${id})`;
const sideWord = ({value}: ConditionValue) => `"${RuleSideValue[Number(value)] ?? ''}"`;

const leftText = ({leftValue}: ConditionRowValues, open: boolean) =>
  leftValue.type === ValueConst.INDICATORID_TYPE ? call(leftValue.id, open) : sideWord(leftValue);

function rowText(row: ConditionRowValues, open: boolean): string {
  const {rightValue, op} = row;
  // An indicator on the right is named by the row in which it stands, never by its own identifier.
  const right =
    rightValue.type === ValueConst.INDICATORID_TYPE ? call(rightValue.parentId, open) : sideWord(rightValue);
  return `${leftText(row, open)} ${op} ${right}`;
}

/** The rows, joiners and brackets of a tree as texts. */
export function parseLogicCondition(tree: ConditionTree, open = true): string[] {
  return filterDataEmpty(tree) ? [] : nodeTokens(tree as ConditionNode, open);
}

function nodeTokens(node: ConditionNode, open: boolean): string[] {
  if (!isRelation(node)) return node.rowValues ? [rowText(node.rowValues, open)] : [];
  const tokens: string[] = [];
  for (const child of node.children) {
    const inner = nodeTokens(child, open);
    if (!inner.length) continue;
    if (tokens.length) tokens.push(ROW_PERMISSION_RELATION_LOGIC[node.type]);
    const bracketed = isRelation(child) && child.extra?.parenthesized;
    tokens.push(...(bracketed ? ['(', ...inner, ')'] : inner));
  }
  return tokens;
}

/** The text of the last detail row of each left operand, by that operand's text. */
export function parseLogicDetailConditionNEW(details: DetailMap, open = true): Record<string, string> {
  const rows = Object.values(details).flatMap((list) => list ?? []);
  return Object.fromEntries(rows.map((row) => [leftText(row, open), rowText(row, open)]));
}

/** The expression text of a tree and its details; empty for an empty tree. */
export function parseLogicConditionEx(tree: ConditionTree, details?: DetailMap | null, open = true): string {
  const detailTexts = Object.entries(details ? parseLogicDetailConditionNEW(details, open) : {});
  return parseLogicCondition(tree, open)
    .map((token) => {
      const detail = detailTexts.find(([left]) => token.startsWith(left));
      return detail ? `[ ${token} && ${detail[1]} ]` : token;
    })
    .join(' ');
}
