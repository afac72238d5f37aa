/*
 * Runs long random series of edits on a condition tree and checks after each that nothing was
 * lost. `Editor` applies an edit through the real functions and also updates a simple model, `ids`
 * and `joiners`, that the tree must match. The tree is then written to text, parsed and written
 * again, and both the rows and the text must come back the same. The randomness comes from a seed,
 * so a failing run can be repeated.
 */
import {
  addCondition,
  deleteConditionData,
  delIndicatoContition,
  findRelationNode,
  getLogicSymbolLeftRightValue,
  updateIndicatoContition,
} from './conditionEdits';
import {parseEnterExitExpressionEx} from './conditionReader';
import {
  getChildId,
  INIT_ROW_VALUES,
  MAX_COUNT_INDICATORID,
  MAX_LEVEL_FILTER,
  newNodeKey,
  parseCondition2,
  parseIndicatorArr,
  stringSignalID,
  ValueConst,
  type ConditionNode,
  type ConditionRowValues,
} from './conditionTree';
import {parseLogicConditionEx, type DetailMap} from './conditionWriter';
import {delIndDetailContition, parseIndicatorArrMap} from './indicatorParams';

/** Edits a tree as the editors do, and keeps beside it what the person expects: a plain line of rows and joiners. */
class Editor {
  tree: ConditionNode | undefined = undefined;
  /**
   * Holds, by row id, the plain version of rows that compare with another row as well.
   */
  details: DetailMap = {};
  ids: string[] = [];
  /**
   * 1 stands for AND and 2 for OR; entry n joins rows n and n + 1.
   */
  joiners: number[] = [];

  constructor(private seed: number) {}

  /**
   * Multiplies the seed and keeps the remainder, so it must not start at 0, where it would stay.
   * From seed 7 the first step gives 337897, and `roll(5)` returns 2. Products stay far below
   * 2^53, so they are exact. An added or moved call changes the rest of the series.
   */
  roll(sides: number): number {
    this.seed = (this.seed * 48271) % 2147483647;
    return this.seed % sides;
  }

  /**
   * Read from the tree at each access, so it reflects an edit at once.
   */
  get rows() {
    return parseIndicatorArr(this.tree);
  }

  /** The joiners as the line of chips shows them, with their places in it. */
  get shownJoiners() {
    // The place is noted before the filter, because `getLogicSymbolLeftRightValue` needs the
    // position in the whole line, not among the joiners.
    return parseCondition2(this.tree)
      .map(({leftValue}, place) => ({...leftValue, place}))
      .filter(({type}) => type === ValueConst.OPLOGIC_TYPE)
      .map(({id, value, place}) => ({key: id, type: value === 'AND' ? 1 : 2, place}));
  }

  add() {
    const {rows, tree} = this;
    if (rows.length === MAX_COUNT_INDICATORID) return;
    const rowValues = this.newRow();
    const type = 1 + this.roll(2);
    this.ids.push(rowValues.leftValue.id);
    if (!tree) {
      this.tree = {key: newNodeKey(), level: 0, rowValues};
      return;
    }
    // The root's key is the target; `isOut` is true from the third row on, when the root already
    // joins others.
    const request = {key: tree.key, isOut: rows.length > 1};
    addCondition(findRelationNode(tree, tree.key, request.isOut), request, rowValues, MAX_LEVEL_FILTER, type);
    // The rolled type counts only for the first joiner. Later ones are expected to take the type
    // of the first: after [1, 2] comes [1, 2, 1].
    this.joiners.push(this.joiners[0] ?? type);
  }

  changeJoiner() {
    if (this.joiners.length === 0) return;
    const order = this.roll(this.joiners.length);
    const {key, place} = this.shownJoiners[order];
    const type = 1 + this.roll(2);
    if (this.joiners.length === 1) {
      findRelationNode(this.tree, key)!.type = this.joiners[0] = type;
      return;
    }
    const joiner = getLogicSymbolLeftRightValue(place, parseCondition2(this.tree));
    // One time in four `op` is -1 and the expected types stay as they were; otherwise the model
    // takes the new type in the same step.
    const op = this.roll(4) ? (this.joiners[order] = type) : -1;
    this.tree = updateIndicatoContition(this.tree, joiner, {op, priority: this.roll(2) === 1});
  }

  remove() {
    if (!this.tree) return;
    const {key, leftValue} = this.rows[this.roll(this.rows.length)];
    // The row leaves the tree first, so the next call reads only the remaining rows and picks
    // those that compared with it. These keep their place, since only the deleted id leaves `ids`.
    this.tree = deleteConditionData(key, this.tree);
    delIndicatoContition(
      this.tree,
      this.rows.filter(({rightValue}) => rightValue.parentId === leftValue.id),
    );
    delIndDetailContition(leftValue.id, this.details);
    this.ids = this.ids.filter((id) => id !== leftValue.id);
    // Which of two joiners goes with a row depends on the grouping.
    this.joiners = this.shownJoiners.map(({type}) => type);
  }

  /** A pattern or an indicator, compared with a side, or with another row and a side. */
  private newRow(): ConditionRowValues {
    const {rows} = this;
    const value = [8, 14, 1002][this.roll(3)];
    const childId = getChildId(value, rows);
    const id = stringSignalID({id: value, includeList: rows, childId, des: 'Any Name'});
    const side = {...INIT_ROW_VALUES.rightValue, value: String(1000 + this.roll(3))};
    const row = {
      op: ['==', '!='][this.roll(2)],
      leftValue: {...INIT_ROW_VALUES.leftValue, value, childId, id},
      rightValue: side,
    };
    // With fewer than four rows the roll may miss, and then the plain row is used.
    const other = rows[this.roll(4)]?.leftValue;
    if (!other) return row;
    this.details[id] = [row];
    // The right side has the same fixed id whichever row it names; `parentId` is the link that
    // counts.
    return {...row, rightValue: {...other, id: 'R_8_2_FALSE_0_0_', parentId: other.id}};
  }
}

/**
 * Leaves out the node's key and the right side's id. `join` writes undefined, null and an empty
 * text alike, so a missing `parentId` equals an empty one.
 */
const meaningOf = ({leftValue, op, rightValue}: ConditionRowValues) =>
  [leftValue.id, leftValue.value, leftValue.childId, op, rightValue.type, rightValue.value, rightValue.parentId].join();

test.each([7, 1234, 99991])(
  'edits in any order lose nothing, and each tree reads back as written (seed %i)',
  (seed) => {
    const editor = new Editor(seed);
    for (let edit = 0; edit < 600; edit += 1) {
      // Adding and changing a joiner each have two chances in five and removing has one, so trees
      // tend to grow.
      editor[(['add', 'add', 'changeJoiner', 'changeJoiner', 'remove'] as const)[editor.roll(5)]]();
      const {rows, ids} = editor;
      expect(rows.map(({leftValue}) => leftValue.id)).toEqual(ids);
      expect(editor.shownJoiners.map(({type}) => type)).toEqual(editor.joiners);
      // No row may still point at one that was removed.
      expect(rows.filter(({rightValue}) => rightValue.parentId && !ids.includes(rightValue.parentId))).toEqual([]);

      const text = parseLogicConditionEx(editor.tree, editor.details);
      const {master, detail} = parseEnterExitExpressionEx(text);
      const details = parseIndicatorArrMap(detail) ?? {};
      expect(parseIndicatorArr(master).map(meaningOf)).toEqual(rows.map(meaningOf));
      expect(parseLogicConditionEx(master, details)).toBe(text);
      // Now and then the robot is saved and opened again.
      if (editor.roll(5) === 0) Object.assign(editor, {tree: master, details});
    }
  },
);
