/** What the editors do to a condition. Each change gives a new condition and leaves the old one as it is. */
import {cloneDataParams} from '../../model/cloneDataParams';
import {addCondition, deleteConditionData, delIndicatoContition, findRelationNode} from '../conditionEdits';
import {
  getChildId,
  INIT_VALUE,
  MAX_LEVEL_FILTER,
  newNodeKey,
  parseIndicatorArr,
  RuleSideType,
  stringSignalID,
  VALUE_RIGHT,
  ValueConst,
  type ConditionRow,
  type ConditionRowValues,
  type ConditionTree,
  type ConditionValue,
  type ROW_PERMISSION_RELATION,
  type SignalValueId,
} from '../conditionTree';
import type {DetailMap} from '../conditionWriter';
import type {Factor} from '../factors';
import {delIndDetailContition} from '../indicatorParams';
import type {RightValueChoice} from '../rightValueChoosers';

export interface Condition {
  /** A record without fields while there are no rows. */
  tree: NonNullable<ConditionTree>;
  details: DetailMap;
}

const rowNamed = (tree: ConditionTree, id: SignalValueId) =>
  parseIndicatorArr(tree).find(({leftValue}) => leftValue.id === id);

function rightValueOf(
  {type, value, id}: Pick<RightValueChoice, 'type' | 'value' | 'id'>,
  rows: readonly ConditionRow[],
): ConditionValue {
  const own = stringSignalID({id: value, includeList: rows, valueType: type, valueSide: VALUE_RIGHT});
  return {...INIT_VALUE, type, value, parentId: id, id: own};
}

/** A row for the factor that compares it with the side "Auto". */
export function newRow({signal_id, des}: Pick<Factor, 'signal_id' | 'des'>, rows: ConditionRow[]): ConditionRowValues {
  const childId = getChildId(signal_id, rows);
  const id = stringSignalID({id: signal_id, includeList: rows, childId, des});
  const auto = {type: ValueConst.FUTURESIDE_TYPE, value: String(RuleSideType.NOT_EQ_UPDOWN), id: ''};
  return {
    leftValue: {...INIT_VALUE, value: String(signal_id), id, childId},
    rightValue: rightValueOf(auto, rows),
    op: '!=',
  };
}

/** A second row is joined by `joiner`; a third one joins the top relation. */
export function withRow(
  {tree, details}: Condition,
  row: ConditionRowValues,
  joiner: ROW_PERMISSION_RELATION,
): Condition {
  const count = parseIndicatorArr(tree).length;
  if (count === 0) return {tree: {key: newNodeKey(), level: 0, disabled: false, rowValues: row}, details};
  const copy = cloneDataParams(tree);
  addCondition(findRelationNode(copy, copy.key), {key: copy.key, isOut: count > 1}, row, MAX_LEVEL_FILTER, joiner);
  return {tree: copy, details};
}

/** Rows that compared with the deleted one keep the side that they had beside it, or else get "Auto". */
export function withoutRow(condition: Condition, id: SignalValueId): Condition {
  const gone = rowNamed(condition.tree, id);
  if (!gone) return condition;
  const tree = deleteConditionData(gone.key, condition.tree) ?? {};
  const details = delIndDetailContition(id, {...condition.details});
  const orphans = parseIndicatorArr(tree).filter(({rightValue}) => rightValue.parentId === id);
  delIndicatoContition(tree, orphans);
  for (const {key, leftValue} of orphans) {
    const side = details[leftValue.id]?.find(({rightValue}) => rightValue.type === ValueConst.FUTURESIDE_TYPE);
    if (!side) continue;
    findRelationNode(tree, key)!.rowValues = {leftValue, rightValue: side.rightValue, op: side.op};
    delete details[leftValue.id];
  }
  return {tree, details};
}

/** An indicator among the choices becomes the row's right value, and the side its detail. */
export function withComparison(condition: Condition, id: SignalValueId, choices: RightValueChoice[]): Condition {
  const row = rowNamed(condition.tree, id);
  const rows = parseIndicatorArr(condition.tree);
  // A delisted row may have gone while the sheet was open.
  const [main, ...others] = choices
    .filter((choice) => choice.type === ValueConst.FUTURESIDE_TYPE || rowNamed(condition.tree, choice.id))
    .sort((one, other) => other.type - one.type)
    .map((choice) => ({rightValue: rightValueOf(choice, rows), op: choice.op}));
  if (!row || !main) return condition;
  const tree = cloneDataParams(condition.tree);
  findRelationNode(tree, row.key)!.rowValues = {leftValue: row.leftValue, ...main};
  const detailRows = others.map((other) => ({leftValue: row.leftValue, ...other}));
  return {tree, details: {...condition.details, [id]: detailRows}};
}

export function withJoiner({tree, details}: Condition, relationKey: string, type: ROW_PERMISSION_RELATION): Condition {
  const copy = cloneDataParams(tree);
  const relation = findRelationNode(copy, relationKey);
  if (relation?.children) relation.type = type;
  return {tree: copy, details};
}
