/*
 * Checks that expression text and condition trees convert into each other without loss, and that
 * edits on the trees keep their rows, order and brackets. Nearly all cases use three fixed rows:
 * texts are read into trees, changed or flattened, then written back and compared as text. Long
 * rows are shortened to the letters A, B and C, so an expected result such as "( A || B ) && C"
 * shows only the structure. Node keys are new on each read, so rows are looked up in the tree at
 * hand.
 */
import {
  addCondition,
  deleteConditionData,
  delIndicatoContition,
  findRelationNode,
  getLogicSymbolLeftRightValue,
  updateIndicatoContition,
  type JoinerChoice,
} from './conditionEdits';
import {parseEnterExitExpression, parseEnterExitExpressionEx, parseRulerRegStr} from './conditionReader';
import {
  getChildId,
  INIT_DATA,
  INIT_DATA_EXIT,
  INIT_VALUE,
  parseCondition,
  parseCondition2,
  parseIndicatorArr,
  parseSignalID,
  stringSignalID,
  ValueConst,
  type ConditionNode,
} from './conditionTree';
import {parseLogicConditionEx} from './conditionWriter';
import {parseIndicatorArrMap} from './indicatorParams';

beforeAll(() => jest.spyOn(console, 'log').mockImplementation(() => {}));

/**
 * Split at "_", each identifier has its number at index 1, its type at 2, its occurrence at 4 and
 * its colour slot at 5, so A names indicator 8 in slot 0.
 */
const id = {A: 'L_8_2_FALSE_0_0_SuperTrend', B: 'L_14_2_FALSE_0_0_MACD', C: 'L_16_2_FALSE_0_0_RSI'};
const A = `open(${id.A}) == "Long"`;
/**
 * B has A's identifier on its right side, so removing A also concerns B.
 */
const B = `open(${id.B}) == open(${id.A})`;
const C = `open(${id.C}) != ""`;

/**
 * The "!" only quiets the type checker: an unreadable text still gives undefined here, and the
 * failure cases rely on that.
 */
const read = (text: string) => parseEnterExitExpression(text)!;
const write = (tree: ConditionNode | undefined, details = {}) => parseLogicConditionEx(tree, details);
/** A written text with the letters of its rows. */
const letters = (tree: ConditionNode | undefined) =>
  write(tree).replace(A, 'A').replace(B, 'B').replace(C, 'C').replace(`open(${id.B}) != ""`, 'B');
/**
 * One pass with a callback, so the capitals inside an inserted text, such as the A in "FALSE", are
 * not replaced in turn.
 */
const fromLetters = (text: string) => read(text.replace(/[ABC]/g, (letter) => ({A, B, C})[letter]!));

test.each([
  A,
  `${A} && ${B}`,
  `${A} || ${B} && ${C}`,
  `${A} && ${B} && ${C}`,
  `( ${A} || ${B} ) && ${C}`,
  `${A} && ( ${B} || ${C} )`,
  `[ ${B} && open(${id.B}) == "Short" ]`,
  `[ ${B} && open(${id.B}) == "Long" ] || [ ${C} && open(${id.C}) == open(${id.A}) ]`,
  `( ${A} || [ ${B} && open(${id.B}) == "Long" ] ) && ${C}`,
])('reads and writes %s unchanged', (text) => {
  // For a group "[ B && detail ]" the reader leaves B in master and moves the further comparison
  // to detail. The writer finds that detail again by B's left text and puts the group back
  // together.
  const {master, detail} = parseEnterExitExpressionEx(text);
  expect(write(master, parseIndicatorArrMap(detail))).toBe(text);
});

// A blank inside the quotes fails the operand check, a third "AND" part ends the reading early,
// and a group with two joiners stays in the text as it is. Each case must end in undefined, not in
// an exception.
test.each([
  ['empty', ''],
  ['a missing operand', `${A} &&`],
  ['an open bracket', `( ${A} && ${B}`],
  ['a bare name', `${id.A} == "Long"`],
  ['a text without a comparison', `open(${id.A})`],
  ['a text that is no side', `${A} && open(${id.B}) == "no side"`],
  ['code', 'process.exit(1)'],
  ['a comparison in a row', `${A} == "Long"`],
  ['two details in a group', `[ ${A} && ${B} && ${C} ] && [ ${A} && ${B} ]`],
  ['two detail parts', `${A}AND${B}AND${C}`],
  ['brackets without end', '('.repeat(100000)],
])('gives no conditions for %s', (_what, text) => {
  expect(read(text)).toBeUndefined();
});

test('reads the form of the service: a main and a detail text', () => {
  const {master, detail} = parseEnterExitExpressionEx(`${A} AND ${B}`);
  expect([write(master), write(detail)]).toEqual([A, B]);
});

test('reads the operands of a row', () => {
  expect(read(B).rowValues).toEqual({
    op: '==',
    leftValue: {...INIT_VALUE, value: '14', id: id.B},
    rightValue: {...INIT_VALUE, value: '8', id: id.A, parentId: id.A},
  });
  // The empty text is a side of its own, 1002, and not a missing operand.
  expect(read(C).rowValues!.rightValue).toEqual({
    ...INIT_VALUE,
    type: ValueConst.FUTURESIDE_TYPE,
    value: '1002',
    id: '1002',
  });
});

test('writes the first trees and the last of several details', () => {
  expect(parseLogicConditionEx(INIT_DATA)).toBe(`open(${id.A}) != ""`);
  expect(parseLogicConditionEx(INIT_DATA_EXIT, null, false)).toBe('close(L_13_2_FALSE_0_0_StopAndReverse) != ""');
  const details = [read(`open(${id.A}) == "Short"`), read(`open(${id.A}) != ""`)].map((row) => row.rowValues!);
  // Both details share one left text, which is the key of the written map, so the later one
  // replaces "Short".
  expect(write(read(A), {[id.A]: details})).toBe(`[ ${A} && open(${id.A}) != "" ]`);
});

test('names a pattern with blanks so that it can be read back', () => {
  const left = stringSignalID({id: 1003, des: 'Three Stars In South'});
  expect(left).toBe('L_1003_2_FALSE_0_0_ThreeStarsInSouth');
  expect(read(`open(${left}) == "Long"`).rowValues!.leftValue.value).toBe('1003');
});

test('keeps identifiers and colour slots of a tree apart', () => {
  const rows = parseIndicatorArr(INIT_DATA);
  // The one row of indicator 8 has occurrence 0, so the next identifier gets 0 + 1.
  expect(stringSignalID({id: 8, includeList: rows, des: 'SuperTrend'})).toBe('L_8_2_FALSE_1_0_SuperTrend');
  expect(getChildId('8', rows)).toBe(1);
  expect(getChildId(14, rows)).toBe(0);
  // A bare "1002" has no type field and gives -1; a leading "!" sits in the side field and leaves
  // the number 14 intact.
  expect([parseSignalID('1002'), parseSignalID('!L_14_2_FALSE_0_1_MACD')]).toEqual([-1, 14]);
});

test('flattens a tree with its brackets and joiners', () => {
  const tokens = parseCondition(fromLetters('A && ( B || C )')).map(({value}) => value);
  expect(tokens).toEqual(['8', 'AND', '(', '14', 'OR', '16', ')']);
});

const choose = (tree: ConditionNode, joiner: 0 | 1, choice: JoinerChoice) => {
  // Turns "first or second joiner" into an index among all tokens: "( A && B ) || C" flattens to
  // seven tokens with joiners at 2 and 5.
  const rows = parseCondition2(tree);
  const index = rows
    .map(({leftValue}, at) => (leftValue.type === ValueConst.OPLOGIC_TYPE ? at : -1))
    .filter((at) => at >= 0)[joiner]!;
  return updateIndicatoContition(tree, getLogicSymbolLeftRightValue(index, rows), choice)!;
};

// The numbers are 1 for AND and 2 for OR; -1 keeps the relation and changes only the brackets, as
// the last case shows.
test.each([
  ['A && B && C', 0, 2, true, '( A || B ) && C'],
  ['A && B && C', 0, 2, false, 'A || B && C'],
  ['A && B && C', 1, 2, true, 'A && ( B || C )'],
  ['A && ( B || C )', 0, 2, false, 'A || ( B || C )'],
  ['( A && B ) || C', 0, 2, false, 'A || B || C'],
  ['( A && B ) || C', 1, 1, false, '( A && B ) && C'],
  ['A || B && C', 0, -1, true, '( A || B ) && C'],
] as const)('%s, joiner %i to %i with brackets %s, becomes %s', (text, joiner, op, priority, expected) => {
  expect(letters(choose(fromLetters(text), joiner, {op, priority}))).toBe(expected);
});

test('rows can be deleted in any order after any regrouping, and none other is lost', () => {
  const choices: JoinerChoice[] = [1, 2].flatMap((op) => [true, false].map((priority) => ({op, priority})));
  for (const text of ['A && B && C', 'A && ( B || C )', '( A || B ) && C']) {
    for (const joiner of [0, 1] as const) {
      for (const choice of choices) {
        const tree = choose(fromLetters(text), joiner, choice);
        for (const order of ['ABC', 'ACB', 'BAC', 'BCA', 'CAB', 'CBA']) {
          // Six orders start from the same tree, so a delete must leave its argument unchanged.
          let rest: ConditionNode | undefined = tree;
          const left = new Set('ABC');
          for (const letter of order) {
            const row = parseIndicatorArr(rest).find(({leftValue}) => leftValue.id === id[letter as 'A'])!;
            rest = deleteConditionData(row.key, rest!);
            left.delete(letter);
            // The set keeps the order A, B, C, so this also fails when rows change places. A B
            // that has fallen back to "Auto" still counts as B.
            expect(letters(rest).replace(/\W/g, '')).toBe([...left].join(''));
            // The remaining tree must also survive writing and reading; after the last delete both
            // sides are empty.
            expect(letters(read(write(rest)))).toBe(letters(rest));
          }
          expect(rest).toBeUndefined();
        }
      }
    }
  }
});

test('a relation goes with its only row', () => {
  const [a, b] = parseIndicatorArr(fromLetters('A && B'));
  // Built by hand, because the reader gives each relation two children.
  const alone = (row: typeof a) => ({
    key: `of ${row!.key}`,
    level: 1,
    type: 2,
    children: [{key: row!.key, level: 1, rowValues: row}],
  });
  const tree: ConditionNode = {key: 'top', level: 1, type: 1, children: [alone(a), alone(b)]};
  const rest = deleteConditionData(a!.key, tree);
  expect(letters(rest)).toBe('B');
  expect(deleteConditionData(b!.key, rest)).toBeUndefined();
});

test('a second delete of the same row costs nothing', () => {
  const tree = fromLetters('A && B');
  const key = parseIndicatorArr(tree)[0]!.key;
  const rest = deleteConditionData(key, tree);
  expect(letters(tree)).toBe('A && B');
  expect(letters(deleteConditionData(key, rest))).toBe('B');
});

test('adds rows: a lone row is split, a relation takes one more', () => {
  // The first trees are shared and adding changes the tree in place, hence the copy.
  const tree = structuredClone(INIT_DATA);
  const add = (isOut: boolean, row: string) =>
    addCondition(findRelationNode(tree, tree.key, isOut), {key: tree.key, isOut}, read(row).rowValues!, 3);
  add(false, B);
  add(true, C);
  expect(write(tree)).toBe(`open(${id.A}) != "" && ${B} && ${C}`);
  expect([tree.level, ...tree.children!.map(({level}) => level)]).toEqual([1, 1, 1, 1]);

  const inner = tree.children![1]!.key;
  // Sets the level of the top relation by hand: at 3 the inner row is still split, giving four
  // rows, while at 4 the tree keeps its three.
  const split = (level: number) => {
    const copy = {...structuredClone(tree), level};
    addCondition(findRelationNode(copy, inner, false), {key: inner, isOut: false}, read(A).rowValues!, 3, 2);
    return parseIndicatorArr(copy).length;
  };
  expect([split(3), split(4)]).toEqual([4, 3]);
});

test('rows that compared with a deleted indicator fall back to "Auto"', () => {
  const tree = fromLetters('( B || A ) && C');
  // No row here involves DMA, so the answer is false; the next call answers true and changes the
  // tree itself, turning B's comparison with A into != "".
  expect(delIndicatoContition(tree, parseIndicatorArr(read(`open(L_1_2_FALSE_0_0_DMA) != ""`)))).toBe(false);
  expect(delIndicatoContition(tree, parseIndicatorArr(read(B)))).toBe(true);
  expect(write(tree)).toBe(`( open(${id.B}) != "" || ${A} ) && ${C}`);
});

test('reads a rule over two parameters and nothing else', () => {
  expect(parseRulerRegStr('fastLength < slowLength')).toEqual({
    leftVal: 'fastLength',
    rightVal: 'slowLength',
    operator: '<',
  });
  // The top of this rule is a joiner and not a comparison, so even the readable first half gives
  // no name.
  expect(parseRulerRegStr('fastLength < 5 && slowLength > 1').leftVal).toBe('');
});
