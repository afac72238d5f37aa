/** The edits by which the condition editors change a tree. */
import {cloneDataParams} from '../model/cloneDataParams';
import {
  filterDataEmpty,
  isRelation,
  newNodeKey,
  REVER_ROW_PERMISSION_RELATION_TEXT,
  ROW_PERMISSION_RELATION,
  RuleSideType,
  ValueConst,
  type ConditionNode,
  type ConditionRowValues,
  type ConditionTree,
  type TokenRow,
} from './conditionTree';

/** The node with the key, or with `self` false the relation that holds it; the top node for its own key. */
export function findRelationNode(tree: ConditionTree, key: string, self = true): ConditionNode | undefined {
  const node = tree as ConditionNode | null | undefined;
  if (!node || node.key === key) return node ?? undefined;
  for (const child of node.children ?? []) {
    const found = child.key === key ? (self ? child : node) : findRelationNode(child, key, self);
    if (found) return found;
  }
  return undefined;
}

interface AddRequest {
  key: string;
  /** The key names a relation, which gets the row; else a row, which is split. */
  isOut: boolean;
}

/** Adds a row to the node that `findRelationNode` gave for the request; changes it in place. */
export function addCondition(
  node: ConditionNode | undefined,
  {key, isOut}: AddRequest,
  rowValues: ConditionRowValues,
  maxLevel: number,
  type: ROW_PERMISSION_RELATION = ROW_PERMISSION_RELATION.AND,
  disabled?: boolean,
): void {
  if (!node) return;
  const flag = disabled === undefined ? {} : {disabled};
  // A row that was taken for a relation is split, or it would vanish behind its new child.
  if (isOut && node.children) {
    node.children.push({rowValues, key: newNodeKey(), level: node.level});
    return;
  }
  const level = node.level + 1;
  const added: ConditionNode = {key: newNodeKey(), rowValues, level, ...flag};
  if (node.children?.length) {
    const place = node.children.findIndex((child) => child.key === key);
    if (place < 0 || node.level > maxLevel) return;
    const row = {...node.children[place]!, key: newNodeKey(), level, ...flag};
    node.children[place] = {key, type, level, children: [row, added]};
    return;
  }
  const row: ConditionNode = {rowValues: node.rowValues, key: newNodeKey(), level, ...flag};
  delete node.rowValues;
  Object.assign(node, {level, type, children: [row, added]});
}

/** Removes a child in place. A relation with one child left takes that child's place, under its own key. */
export function deleteCondition(relation: ConditionNode, key: string): void {
  relation.children = (relation.children ?? []).filter((child) => child.key !== key);
  collapse(relation);
}

function collapse(relation: ConditionNode): void {
  if (relation.children?.length !== 1) return;
  const child = lowered(relation.children[0]!);
  delete relation.children;
  delete relation.type;
  Object.assign(relation, child, {key: relation.key});
}

const lowered = (node: ConditionNode): ConditionNode => ({
  ...node,
  level: node.level - 1,
  ...(node.children && {children: node.children.map(lowered)}),
});

/** A copy of the tree without the row; nothing when it was the only one. */
export function deleteConditionData(key: string, tree: ConditionTree): ConditionNode | undefined {
  const copy = cloneDataParams(tree) as ConditionNode | undefined;
  const relation = findRelationNode(copy, key, false);
  // The row may be gone already, after a double tap.
  if (!relation) return copy;
  if (!relation.children) return undefined;
  deleteCondition(relation, key);
  if (relation.children?.length !== 0) return copy;
  // The row stood alone in its relation, which goes with it.
  return relation === copy ? undefined : deleteConditionData(relation.key, copy);
}

/** The joiner between two rows of a tree, with the rows around it. */
export interface JoinerDescription {
  left?: TokenRow;
  right?: TokenRow;
  /** The two rows stand in brackets together, or brackets stand elsewhere. */
  priority: boolean;
  otherPriority: boolean;
  /** The position among all joiners, and their types. */
  logicOrder: number;
  logincValues: ROW_PERMISSION_RELATION[];
}

const isIndicator = ({leftValue}: TokenRow) => leftValue.type === ValueConst.INDICATORID_TYPE;
const isJoiner = ({leftValue}: TokenRow) => leftValue.type === ValueConst.OPLOGIC_TYPE;
const isBracket = (row: TokenRow | undefined, bracket: string) =>
  row?.leftValue.type === ValueConst.DISPLAY_TYPE && row.leftValue.value === bracket;

/** Describes the joiner at an index of the token rows of `parseCondition2`. */
export function getLogicSymbolLeftRightValue(index: number, rows: readonly TokenRow[]): JoinerDescription {
  const leftAt = rows.findLastIndex((row, at) => at < index && isIndicator(row));
  const rightAt = rows.findIndex((row, at) => at >= index && isIndicator(row));
  const priority = isBracket(rows[leftAt - 1], '(') && isBracket(rows[rightAt + 1], ')');
  const joiners = rows.filter(isJoiner);
  return {
    left: rows[leftAt],
    right: rows[rightAt],
    priority,
    otherPriority: !priority && rows.some((row) => isBracket(row, ')')),
    logicOrder: joiners.indexOf(rows[index]!),
    logincValues: joiners.map(({leftValue}) => REVER_ROW_PERMISSION_RELATION_TEXT[leftValue.value]!),
  };
}

export interface JoinerChoice {
  /** The new relation; -1 keeps the present one. */
  op: ROW_PERMISSION_RELATION | -1;
  /** Puts the two rows around the joiner in brackets. */
  priority: boolean;
}

const relation = (type: ROW_PERMISSION_RELATION, children: ConditionNode[], parenthesized = false): ConditionNode => ({
  key: newNodeKey(),
  level: 0,
  type,
  children,
  ...(parenthesized && {extra: {parenthesized}}),
});

/** The row nodes of a tree in reading order, as copies. */
function rowNodes(node: ConditionNode): ConditionNode[] {
  if (isRelation(node)) return node.children.flatMap(rowNodes);
  const {key, disabled, level, rowValues} = node;
  return rowValues ? [{key, disabled, level, rowValues: cloneDataParams(rowValues)}] : [];
}

/** A new tree of the three rows in which the described joiner takes the choice. */
export function updateIndicatoContition(
  tree: ConditionTree,
  {otherPriority, logicOrder, logincValues}: JoinerDescription,
  {op, priority}: JoinerChoice,
): ConditionNode | undefined {
  if (filterDataEmpty(tree)) return undefined;
  const top = tree as ConditionNode;
  const rows = rowNodes(top);
  // The joiners stand between the rows, so a joiner's position names its pair.
  const pair = rows.slice(logicOrder, logicOrder + 2);
  if (logicOrder < 0 || pair.length < 2) return cloneDataParams(top);

  const isFirst = logicOrder === 0;
  const own = op === -1 ? (logincValues[logicOrder] ?? ROW_PERMISSION_RELATION.AND) : op;
  const other = logincValues[isFirst ? 1 : 0] ?? ROW_PERMISSION_RELATION.AND;
  const result = (type: ROW_PERMISSION_RELATION, children: ConditionNode[]): ConditionNode => ({
    key: top.key,
    level: top.level,
    type,
    children,
  });

  if (rows.length === 2) return result(own, pair);
  if (otherPriority && !priority) {
    // Brackets stand around the other pair and stay there.
    return isFirst
      ? result(own, [rows[0]!, relation(other, rows.slice(1), true)])
      : result(own, [relation(other, rows.slice(0, -1), true), rows.at(-1)!]);
  }
  const group = relation(own, pair, priority);
  return result(other, [...rows.slice(0, logicOrder), group, ...rows.slice(logicOrder + 2)]);
}

/** Rows that compared with a deleted indicator fall back to the side "Auto"; true when there were any. */
export function delIndicatoContition(tree: ConditionTree, rows: readonly ConditionRowValues[]): boolean {
  const ids = rows.map(({leftValue}) => leftValue.id);
  const all = filterDataEmpty(tree) ? [] : rowValuesOf(tree as ConditionNode);
  const affected = all.filter(({leftValue}) => ids.includes(leftValue.id));
  for (const row of affected) {
    row.rightValue = {
      ...row.rightValue,
      type: ValueConst.FUTURESIDE_TYPE,
      value: String(RuleSideType.NOT_EQ_UPDOWN),
      parentId: '',
    };
    row.op = '!=';
  }
  return affected.length > 0;
}

const rowValuesOf = (node: ConditionNode): ConditionRowValues[] =>
  isRelation(node) ? node.children.flatMap(rowValuesOf) : node.rowValues ? [node.rowValues] : [];
