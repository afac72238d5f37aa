/**
 * Condition trees: when a signal opens or closes a position. A node is either a row, which compares an
 * indicator with a side or with another indicator, or a relation, which joins its children by AND or OR.
 */

import type {TextKey} from '../i18n/textKey';

/** What an operand or a display token stands for. */
export enum ValueConst {
  INIT_TYPE = -1,
  FUTURESIDE_TYPE = 1,
  INDICATORID_TYPE = 2,
  OPLOGIC_TYPE = 3,
  DISPLAY_TYPE = 4,
  OTHER_TYPE = 5,
}

export enum OpenCloseType {
  OPEN = 1,
  CLOSE = 2,
  GLOBAL = 3,
}

/** The sides that a row may compare with. The numbers also name patterns: only a value's type tells. */
export enum RuleSideType {
  EQ_UP = 1000,
  EQ_DOWN = 1001,
  NOT_EQ_UPDOWN = 1002,
}

/** The texts that name the sides. */
export const RuleSideLabel: Readonly<Record<number, TextKey | undefined>> = {
  [RuleSideType.EQ_UP]: 'strategy_trend_dir_1',
  [RuleSideType.EQ_DOWN]: 'strategy_trend_dir_2',
  [RuleSideType.NOT_EQ_UPDOWN]: 'strategy_trend_dir_0',
};

/** The side words of the expression text, and back. */
export const RuleSideValue: Readonly<Record<number, string | undefined>> = {
  [RuleSideType.EQ_UP]: 'Long',
  [RuleSideType.EQ_DOWN]: 'Short',
  [RuleSideType.NOT_EQ_UPDOWN]: '',
};
export const RuleSideReverValue: Readonly<Record<string, number | undefined>> = {
  Long: RuleSideType.EQ_UP,
  Short: RuleSideType.EQ_DOWN,
  '': RuleSideType.NOT_EQ_UPDOWN,
};

export const VALUE_LEFT = 'L';
export const VALUE_RIGHT = 'R';

export enum ROW_PERMISSION_RELATION {
  AND = 1,
  OR = 2,
}
export const ROW_PERMISSION_RELATION_TEXT: Readonly<Record<number, string>> = {1: 'AND', 2: 'OR'};
export const REVER_ROW_PERMISSION_RELATION_TEXT: Readonly<Record<string, ROW_PERMISSION_RELATION | undefined>> = {
  AND: ROW_PERMISSION_RELATION.AND,
  OR: ROW_PERMISSION_RELATION.OR,
};
export const ROW_PERMISSION_RELATION_LOGIC: Readonly<Record<number, string>> = {1: '&&', 2: '||'};

/** Rows that an entry or exit tree may hold. */
export const MAX_COUNT_INDICATORID = 3;
/** The deepest relation whose rows may still be split. */
export const MAX_LEVEL_FILTER = 3;

/**
 * Names an operand: side, number, type, disabled flag, occurrence, colour slot and name joined by "_",
 * such as "L_8_2_FALSE_0_0_SuperTrend".
 */
export type SignalValueId = string;

export interface ConditionValue {
  type: ValueConst;
  /** An indicator, pattern or side number; stored trees hold it as a text or as a number. */
  value: string | number;
  /** Which of three colours the chip takes when an indicator stands in more than one row. */
  childId: number;
  id: SignalValueId;
  /** On a right value that names an indicator: the left identifier of that indicator's row. */
  parentId: string;
  color: string;
}

export interface ConditionRowValues {
  leftValue: ConditionValue;
  rightValue: ConditionValue;
  /** "==" or "!=". */
  op: string;
}

/** A row with the key of its node. */
export interface ConditionRow extends ConditionRowValues {
  key: string;
}

export interface ConditionNode {
  key: string;
  level: number;
  disabled?: boolean;
  rowValues?: ConditionRowValues;
  type?: ROW_PERMISSION_RELATION;
  children?: ConditionNode[];
  /** `parenthesized`: the relation is written in brackets inside its parent. */
  extra?: {parenthesized?: boolean; [detail: string]: unknown};
}

export type Relation = ConditionNode & {type: ROW_PERMISSION_RELATION; children: ConditionNode[]};

/** A tree as an editor holds it: a record without fields stands for no conditions. */
export type ConditionTree = ConditionNode | Record<string, never> | null | undefined;

let keyCount = 0;

/** A short text that no other node of this device has. */
export function newNodeKey(): string {
  keyCount += 1;
  return Date.now().toString(36) + keyCount.toString(36) + Math.random().toString(36).slice(2, 6);
}

export const INIT_VALUE: ConditionValue = {
  type: ValueConst.INDICATORID_TYPE,
  value: '8',
  childId: 0,
  id: 'L_8_2_FALSE_0_0_SuperTrend',
  parentId: '',
  color: '',
};

/** A row that compares the indicator with the side "Auto". */
const initialRow = (value: string | number, id: SignalValueId): ConditionRowValues => ({
  op: '!=',
  leftValue: {...INIT_VALUE, value, id},
  rightValue: {
    ...INIT_VALUE,
    type: ValueConst.FUTURESIDE_TYPE,
    value: String(RuleSideType.NOT_EQ_UPDOWN),
    id: 'R_1002_1_FALSE_0_0',
  },
});

export const INIT_ROW_VALUES = initialRow(INIT_VALUE.value, INIT_VALUE.id);
export const INIT_ROW_VALUES_EXIT = initialRow(13, 'L_13_2_FALSE_0_0_StopAndReverse');
export const INIT_ROW_VALUES_GLOBAL = initialRow(11, 'L_11_2_FALSE_0_0_Keltner');

const initialTree = ({op, leftValue, rightValue}: ConditionRowValues): ConditionNode => ({
  key: newNodeKey(),
  level: 0,
  disabled: false,
  rowValues: {op, leftValue: {...leftValue}, rightValue: {...rightValue}},
});

/** The first entry, exit and global trees. Shared: copy before changing. */
export const INIT_DATA = initialTree(INIT_ROW_VALUES);
export const INIT_DATA_EXIT = initialTree(INIT_ROW_VALUES_EXIT);
export const INIT_DATA_GLOBAL = initialTree(INIT_ROW_VALUES_GLOBAL);

/** True when a value is missing, false, empty or an object without fields. */
export function filterDataEmpty(value: unknown): boolean {
  if (!value) return true;
  return typeof value === 'object' && Object.keys(value).length === 0;
}

export const isRelation = (node: ConditionNode): node is Relation =>
  (node.type === ROW_PERMISSION_RELATION.AND || node.type === ROW_PERMISSION_RELATION.OR) && !!node.children?.length;

/** The field of an identifier, or nothing when the identifier is too short to carry it. */
const idField = (id: SignalValueId | undefined, index: number): string | undefined =>
  typeof id === 'string' ? id.split('_')[index] : undefined;

function numberField(id: SignalValueId | undefined, index: number, fallback: number): number {
  const field = idField(id, index);
  const number = Number(field);
  return field === undefined || field === '' || Number.isNaN(number) ? fallback : number;
}

/** The indicator, pattern or side number that an identifier names, with or without a leading "!". */
export const parseSignalID = (id?: SignalValueId): number =>
  idField(id, 2) === undefined ? -1 : numberField(id, 1, -1);
export const parseValueType = (id?: SignalValueId): ValueConst => numberField(id, 2, ValueConst.INDICATORID_TYPE);
export const parseValueCount = (id?: SignalValueId): number => numberField(id, 4, 0);
export const parseValueChildId = (id?: SignalValueId): number => numberField(id, 5, 0);

/** A factor's name as identifiers carry it: the expression text holds them as bare words. */
const factorWord = (des: string): string => des.replace(/\W/g, '');

interface SignalIdParts {
  id: number | string;
  /** The rows of the tree, which decide the occurrence count. */
  includeList?: readonly ConditionRowValues[] | null;
  valueType?: ValueConst;
  disabled?: boolean;
  valueSide?: string;
  childId?: number | string;
  des?: string;
}

export function stringSignalID({
  id,
  includeList,
  valueType = ValueConst.INDICATORID_TYPE,
  disabled = false,
  valueSide = VALUE_LEFT,
  childId = '0',
  des = '',
}: SignalIdParts): SignalValueId {
  const counts = (includeList ?? [])
    .filter((row) => String((valueSide === VALUE_RIGHT ? row.rightValue : row.leftValue).value) === String(id))
    .map((row) => parseValueCount(row.leftValue.id));
  const count = counts.length ? Math.max(...counts) + 1 : 0;
  return [valueSide, id, valueType, disabled ? 'TRUE' : 'FALSE', count, childId, factorWord(des)].join('_');
}

/** The first colour slot that no row of the indicator uses; 0 when all are taken. */
export function getChildId(indicatorId: number | string, rows?: readonly ConditionRowValues[] | null): number {
  const taken = (rows ?? [])
    .filter(({leftValue}) => String(leftValue.value) === String(indicatorId))
    .map(({leftValue}) => String(leftValue.childId));
  return [0, 1, 2].find((slot) => !taken.includes(String(slot))) ?? 0;
}

export const getColorIndex = (childId: number | string): number => Number(childId) % 3;

/** The rows of a tree in reading order. */
export function parseIndicatorArr(tree: ConditionTree): ConditionRow[] {
  return parseCondition2(tree).filter(({leftValue}) => isOperand(leftValue)) as ConditionRow[];
}

/** True for an operand, false for the bracket and joiner tokens of the flattenings. */
export const isOperand = ({type}: ConditionValue): boolean =>
  type !== ValueConst.DISPLAY_TYPE && type !== ValueConst.OPLOGIC_TYPE;

/** An entry of a flattened tree: a row, or a bracket or joiner as its left value. */
export type TokenRow = Pick<ConditionRow, 'key' | 'leftValue'> & Partial<ConditionRowValues>;

/** The indicators, joiners and brackets of a tree in reading order. */
export const parseCondition = (tree: ConditionTree): ConditionValue[] =>
  parseCondition2(tree).map(({leftValue}) => leftValue);

/** The same sequence as rows. */
export function parseCondition2(tree: ConditionTree): TokenRow[] {
  return filterDataEmpty(tree) ? [] : tokenRows(tree as ConditionNode);
}

const bracket = (value: '(' | ')', key: string): TokenRow => ({
  key,
  leftValue: {...INIT_VALUE, type: ValueConst.DISPLAY_TYPE, value},
});

function tokenRows(node: ConditionNode): TokenRow[] {
  if (!isRelation(node)) return node.rowValues ? [{...node.rowValues, key: node.key}] : [];
  const tokens: TokenRow[] = [];
  let previous: ConditionNode | undefined;
  for (const child of node.children) {
    const inner = tokenRows(child);
    if (!inner.length) continue;
    if (previous) tokens.push(joiner(node, previous.key));
    if (isRelation(child) && child.extra?.parenthesized) {
      tokens.push(bracket('(', child.key), ...inner, bracket(')', child.key));
    } else {
      tokens.push(...inner);
    }
    previous = child;
  }
  return tokens;
}

const joiner = (relation: Relation, key: string): TokenRow => ({
  key,
  leftValue: {
    ...INIT_VALUE,
    type: ValueConst.OPLOGIC_TYPE,
    value: ROW_PERMISSION_RELATION_TEXT[relation.type],
    id: relation.key,
  },
});

/** The first row of each pair of indicator and colour slot. */
export function uniqueSignalChildID<Row extends ConditionRowValues>(rows: readonly Row[]): Row[] {
  const seen = new Set<string>();
  return rows.filter(({leftValue}) => {
    const pair = `${leftValue.value}_${leftValue.childId}`;
    return !seen.has(pair) && !!seen.add(pair);
  });
}
