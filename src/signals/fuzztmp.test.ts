/*
 * Makes random edits to a condition tree and checks after them that its rows, its text and the
 * tree read back from that text agree. `run` holds the tree, the details by row identifier, and
 * `ids`, the row order that the test works out for itself; a step changes them together and then
 * calls `check`, which throws at a difference. The last test repeats this for many seeds and two
 * row limits. A seed fixes the random numbers, so a reported one can be run again.
 */
import * as E from './conditionEdits';
import * as T from './conditionTree';
import {parseEnterExitExpressionEx} from './conditionReader';
import {parseLogicConditionEx} from './conditionWriter';
import {parseIndicatorArrMap, delIndDetailContition} from './indicatorParams';

/**
 * Mulberry32. `>>> 0` keeps the state an unsigned 32-bit number, and dividing by 2^32 gives at
 * least 0 and less than 1, so `int(n)` stays within 0 to n - 1.
 */
function rng(seed: number) { let s = seed >>> 0; return () => { s = (s + 0x6d2b79f5) >>> 0; let t = Math.imul(s ^ (s >>> 15), 1 | s); t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t; return ((t ^ (t >>> 14)) >>> 0) / 4294967296; }; }
const NAMES: Record<number, string> = {8: 'SuperTrend', 14: 'MACD', 16: 'RSI', 1003: 'Three Stars In South', 1002: 'StickSandwich', 5: 'StopLoss'};

jest.spyOn(console, 'log').mockImplementation(() => {});

function run(seed: number, maxRows: number, log: string[]) {
  const random = rng(seed);
  const int = (n: number) => Math.floor(random() * n);
  const pick = <X,>(list: readonly X[]): X => list[int(list.length)]!;
  let tree: any = {};
  let details: any = {};
  const open = random() < 0.5;
  let ids: string[] = [];
  const rows = () => T.parseIndicatorArr(tree);
  const clone = (x: any) => x === undefined ? undefined : structuredClone(x);
  // The text is read into a second tree and written again, and both texts must be equal. The shown
  // forms may differ only where the tree's own starts with ( and ends with ). The JSON line throws
  // if the tree is cyclic.
  const check = (what: string) => {
    log.push(`${what} -> ${parseLogicConditionEx(tree, details, open)}`);
    const got = rows().map((r) => r.leftValue.id);
    if (got.join() !== ids.join()) throw new Error(`rows ${got} expected ${ids}`);
    const text = parseLogicConditionEx(tree, details, open);
    const {master, detail} = parseEnterExitExpressionEx(text);
    const again = parseLogicConditionEx(master, parseIndicatorArrMap(detail), open);
    if (again !== text) throw new Error(`text ${text}\n became ${again}`);
    if (ids.length !== T.parseIndicatorArr(master).length) throw new Error('read back rows');
    const shown = (t: any) => T.parseCondition(t).map((v) => v.type === 2 ? v.id : v.value).join(' ');
    if (shown(tree) !== shown(master) && !/^\(.*\)$/.test(shown(tree))) throw new Error(`shown ${shown(tree)} | ${shown(master)}`);
    JSON.parse(JSON.stringify(tree ?? {}));
  };
  // A step whose conditions don't hold changes nothing, such as a delete without rows.
  for (let step = 0; step < 40; step++) {
    const kind = int(9);
    const all = rows();
    if (kind <= 2 && all.length < maxRows) {
      const id = Number(pick(Object.keys(NAMES)));
      const childId = T.getChildId(id, all);
      const left = T.stringSignalID({id, includeList: all, childId, des: NAMES[id]});
      const row = {op: '!=', leftValue: {...T.INIT_VALUE, value: String(id), childId, id: left}, rightValue: {...T.INIT_ROW_VALUES.rightValue}};
      if (!all.length) tree = {key: T.newNodeKey(), level: 0, disabled: false, rowValues: row}, ids = [left];
      else {
        // `addCondition` changes the tree that it is given, so it gets a copy.
        tree = clone(tree);
        const type = pick([1, 2]);
        // With one row, or when added outside the root, the new row comes last. Otherwise it goes
        // right after the chosen row: b in [a, b, c] gives [a, b, new, c]. The call may add
        // nothing, so `ids` grows only if the row count did.
        if (all.length === 1) { E.addCondition(E.findRelationNode(tree, tree.key, false), {key: tree.key, isOut: false}, row, 3, type); ids.push(left); }
        else if (all.length === 2 || random() < 0.5) { E.addCondition(E.findRelationNode(tree, tree.key, true), {key: tree.key, isOut: true}, row, 3, type); ids.push(left); }
        else { const at = int(all.length); const key = all[at]!.key; const before = all.length; E.addCondition(E.findRelationNode(tree, key, false), {key, isOut: false}, row, 3, type); if (rows().length > before) ids.splice(at + 1, 0, left); }
      }
      check(`add ${left}`);
    } else if (kind === 3 && all.length) {
      tree = clone(tree);
      const row = pick(rows());
      const node = E.findRelationNode(tree, row.key, true)!;
      const other = pick(rows());
      // A right value is either a fixed side or, below, another row, whose identifier goes into
      // `parentId`. The delete step finds dependent rows by that field.
      if (other.key === row.key || random() < 0.4) { const side = pick([1000, 1001, 1002]); node.rowValues!.rightValue = {...T.INIT_VALUE, type: 1, value: String(side), id: '-1', parentId: '-1'}; node.rowValues!.op = side === 1002 ? '!=' : '=='; }
      else { node.rowValues!.rightValue = {...other.leftValue, id: T.stringSignalID({id: other.leftValue.value, includeList: rows(), valueSide: 'R'}), parentId: other.leftValue.id}; node.rowValues!.op = pick(['==', '!=']);
        if (random() < 0.5) details[row.leftValue.id] = [{op: '==', leftValue: {...row.leftValue}, rightValue: {...T.INIT_VALUE, type: 1, value: '1000', id: '-1'}}]; }
      check('right');
    } else if (kind <= 5 && all.length > 1) {
      // Kinds 4 and 5 come here, and 0 to 2 as well once the tree is full. `which` counts joiners,
      // while `at` is a place in the flat list, brackets included: in x.(x.x) the second joiner
      // has `which` 1 and `at` 4.
      const flat = T.parseCondition2(tree);
      const joiners = flat.map((r, i) => r.leftValue.type === 3 ? i : -1).filter((i) => i >= 0);
      const which = int(joiners.length); const at = joiners[which]!;
      if (all.length === 2) { tree = clone(tree); E.findRelationNode(tree, flat[at]!.leftValue.id, true)!.type = pick([1, 2]); check('op2'); }
      else {
        const before = JSON.stringify(tree);
        const d = E.getLogicSymbolLeftRightValue(at, flat);
        const choice = {op: pick([1, 2, -1]) as any, priority: random() < 0.5};
        // The new tree is returned and the old one must stay as it was, hence the comparison of
        // JSON texts.
        const next = E.updateIndicatoContition(tree, d, choice);
        if (JSON.stringify(tree) !== before) throw new Error('changed input');
        tree = next;
        // Three rows are few enough to work out the whole result: an `op` of -1 keeps the old
        // joiner, and the other joiner stays.
        if (all.length === 3) {
          const f = T.parseCondition2(tree); const j = f.filter((r) => r.leftValue.type === 3).map((r) => r.leftValue.value);
          const want = d.logincValues.map((v) => v === 1 ? 'AND' : 'OR'); if (choice.op !== -1) want[which] = choice.op === 1 ? 'AND' : 'OR';
          if (j.join() !== want.join()) throw new Error(`joiners ${j} want ${want}`);
          const br = f.map((r) => r.leftValue.type === 4 ? r.leftValue.value : r.leftValue.type === 3 ? '.' : 'x').join('');
          // `priority` brackets the two rows around the chosen joiner, so the first gives (x.x).x.
          // Without it, brackets around the other joiner stay if there were any.
          const wantBr = choice.priority ? (which ? 'x.(x.x)' : '(x.x).x') : d.otherPriority ? (which ? '(x.x).x' : 'x.(x.x)') : 'x.x.x';
          if (br !== wantBr) throw new Error(`brackets ${br} want ${wantBr}`);
        }
        check(`regroup ${which} ${JSON.stringify(choice)}`);
      }
    } else if (kind === 6 && all.length) {
      const at = int(all.length); const row = all[at]!;
      const before = JSON.stringify(tree);
      const next = E.deleteConditionData(row.key, tree);
      if (JSON.stringify(tree) !== before) throw new Error('changed input');
      tree = next; ids.splice(at, 1);
      delete details[row.leftValue.id];
      delIndDetailContition(row.leftValue.id, details);
      // Collected after the row is gone: the rows left that still compare with it. They must be
      // repaired, or the `dangling` check below throws.
      const hurt = rows().filter((r) => r.rightValue.parentId === row.leftValue.id);
      tree = clone(tree); E.delIndicatoContition(tree, hurt);
      if (!all.length) tree = {};
      check(`delete ${at}`);
      if (rows().some((r) => r.rightValue.parentId === row.leftValue.id)) throw new Error('dangling');
    } else if (kind === 7) {
      // Later steps then work on what the reader made, not on what the edits built.
      const parsed = parseEnterExitExpressionEx(parseLogicConditionEx(tree, details, open));
      tree = parsed.master; details = parseIndicatorArrMap(parsed.detail) ?? {};
      check('reload');
    } else if (kind === 8) {
      tree = tree && JSON.parse(JSON.stringify(tree)); check('json');
    }
  }
}

test.each([3, 6])('fuzz %i rows', (max) => {
  const seen = new Map<string, string>();
  for (let seed = 1; seed <= 30000; seed++) {
    const log: string[] = [];
    try { run(seed, max, log); } catch (e) {
      // Fourteen characters are `Error: ` and seven of the message, so failures of one kind share
      // a key, and only the first is kept, with its last four log entries.
      const k = String(e).slice(0, 14);
      if (!seen.has(k)) seen.set(k, `seed ${seed}: ${e}\n${log.slice(-4).join('\n')}`);
    }
  }
  // Comparing texts instead of a count makes a failing run print the seeds and logs.
  expect([...seen.values()].join('\n\n')).toBe('');
}, 300000);
