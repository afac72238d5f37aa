/*
 * Drives both condition editors through their rendered buttons and inputs, and checks the outcome
 * mainly through `getInfo()`, which gives the condition as text together with the parameter sets.
 * A text is read into a tree with details, handed to the editor, edited, and compared with the
 * text that comes out. The entry editor sits in a holder with state, so that what it reports
 * returns to it as input, while the exit editor gets an `info` that stays the same. Toasts add up
 * within a test, so later checks list the earlier ones too. Suggestions arrive when a test answers
 * the recorded request, which lets it put edits before, between and after the answers.
 */
import {act, screen} from '@testing-library/react-native';
import {createRef, useState} from 'react';

import {rootNavigate} from '../../core/navigation';
import {StrategyWindowType, TRADE_TYPE} from '../../core/tables/enums';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {pass} from '../../ui/testing';
import {parseEnterExitExpressionEx} from '../conditionReader';
import {parseIndicatorArrMap} from '../indicatorParams';
import type {Suggestions} from './editorInputs';
import {EntryIndicator, type EntryIndicatorHandle, type EntryIndicatorProps} from './EntryIndicator';
import {ExitIndicator, type ExitIndicatorHandle, type ExitIndicatorProps} from './ExitIndicator';
import {CATALOGUE, draw, finish, input, press, setCatalogue, toasts, type} from './testing';

// The list of indicators doesn't open here: `add` takes the `setParams` callback out of the
// recorded call and plays the list's part.
jest.mock('../../core/navigation');

/**
 * `TREND` and `TREND2` are two rows of the same indicator. They differ in the two numbers before
 * the name, which gives each its own key in the parameter sets.
 */
const TREND = 'L_8_2_FALSE_0_0_SuperTrend';
const TREND2 = 'L_8_2_FALSE_1_1_SuperTrend';
const RSI = 'L_16_2_FALSE_0_0_RSI';
const MACD = 'L_14_2_FALSE_0_0_MACD';
const PVT = 'L_33_2_FALSE_0_0_PVT';
const PRICE = 'L_35_2_FALSE_0_0_Price';
const PROFIT = 'L_4_2_FALSE_0_0_Profit';
/**
 * The text of a row whose equivalence stands at Auto. Exit rows pass `close` for the call.
 */
const auto = (id: string, call = 'open') => `${call}(${id}) != ""`;
/**
 * A length of 10 gives the usual values, which the tests for adding and resetting count on.
 */
const trend = (length: number) => ({length, mult: 3, des: 'SuperTrend'});
const FOLLOWING = 'The following parameters are set, no need to modify.';

/**
 * The keys have the names of the entry editor; `openExit` passes the tree on under its own.
 */
function conditionOf(text: string) {
  const {master, detail} = parseEnterExitExpressionEx(text);
  return {entryFactorIds: master, entryFactorIdsDetail: parseIndicatorArrMap(detail)};
}

type Info = Partial<EntryIndicatorProps['info']>;

/** Like a robot's screen, it keeps a copy of the sets and hands it back. */
async function openEntry(text: string, props: Partial<Omit<EntryIndicatorProps, 'info'>> = {}, first: Info = {}) {
  const ref = createRef<EntryIndicatorHandle>();
  // Gives the test a way into the holder's state, which otherwise lives inside the component.
  const holder = createRef<(change: Info) => void>();
  function Holder({onReady}: {onReady: (hand: (change: Info) => void) => void}) {
    const [info, setInfo] = useState({...conditionOf(text), ...first});
    // Merges, so that a test that hands in new pairs keeps the sets and the tree from before.
    const hand = (change: Info) => setInfo((old) => ({...old, ...change}));
    onReady(hand);
    // Runs when the editor calls back, and reads the handle at that moment, so sets and tree are
    // the current ones.
    const echo = () =>
      hand({currIndicatorSignal: ref.current!.getInfo().enterParams, entryFactorIds: ref.current!.entryFactorIds});
    // `props` comes last, so a test can replace the kind of pair, as the one for spot pairs does.
    return <EntryIndicator ref={ref} info={info} symbolKind={TRADE_TYPE.FUTURES} callFunction={echo} {...props} />;
  }
  draw(<Holder onReady={(hand) => (holder.current = hand)} />);
  await pass(1);
  return {editor: ref.current!, hand: (change: Info) => act(() => holder.current!(change))};
}

function openExit(text: string, props: Partial<Omit<ExitIndicatorProps, 'info'>> = {}) {
  const ref = createRef<ExitIndicatorHandle>();
  // Nothing is echoed here: the sets that the editor reports don't come back to it.
  draw(<ExitIndicator ref={ref} info={{exitFactorIds: conditionOf(text).entryFactorIds}} {...props} />);
  return ref.current!;
}

async function add(des: string) {
  await press(/^Add: (Open|Close)$/, 0);
  // The newest call counts. A press that opens no list would leave an older callback here, so a
  // refused addition is tested with `press` alone.
  const {setParams} = jest.mocked(rootNavigate).mock.lastCall![1] as {setParams: (factor: unknown) => void};
  act(() => setParams(CATALOGUE.find((factor) => factor.des === des)));
  await pass(1);
}

async function refuses(editor: EntryIndicatorHandle) {
  let isRefused = false;
  // The check also selects the wrong row and shows a toast, so it has to run inside `act`. `void`
  // keeps its result from being returned to `act`.
  act(() => void (isRefused = editor.inValid()));
  await pass(1);
  return isRefused;
}

/** A screen whose requests for suggestions the test answers. */
function suggester() {
  // One entry for each request, in the order of asking, so that an older request can be answered
  // after a newer one.
  const replies: ((data: Suggestions) => void)[] = [];
  // The promise stays pending until the test answers; then `onData` runs first and its result
  // settles the promise.
  const aiParameters = jest.fn(
    (onData?: (data: Suggestions) => void) =>
      new Promise<void>((resolve) => void replies.push((data) => resolve(onData?.(data)))),
  );
  const answer = async (data: Suggestions, request = replies.length - 1) => {
    act(() => replies[request]!(data));
    await pass(1);
  };
  return {aiParameters, answer};
}

describe('building a condition', () => {
  test('rows join up to three, each with its own parameters; none at all is refused', async () => {
    // The remembered set holds the length alone. The usual values fill in the rest, which gives 7,
    // 30 and 70 below.
    const {editor} = await openEntry('', {}, {saveEntryParams: {RSI: {length: 7}}});
    expect([editor.inValid(), editor.getInfo()]).toEqual([true, {enterParams: {}, enterExpr: ''}]);
    for (const des of ['SuperTrend', 'RSI', 'SuperTrend']) await add(des);
    // A new row is selected at once, so this text goes to the second SuperTrend row, and the first
    // keeps its 10.
    await type('ATR Period', '21');
    await press('Add: Open');
    expect(toasts).toEqual([
      'Please add at least one open indicators.',
      'Please choose no more than three indicators.',
    ]);
    // Compared as JSON, because `toEqual` ignores the order of keys, and the sets have to come in
    // the order of the rows.
    expect(JSON.stringify(editor.getInfo())).toBe(
      JSON.stringify({
        enterParams: {[TREND]: trend(10), [RSI]: {length: 7, long: 30, short: 70, des: 'RSI'}, [TREND2]: trend(21)},
        enterExpr: `${auto(TREND)} && ${auto(RSI)} && ${auto(TREND2)}`,
      }),
    );
    act(() => editor.SetSelectedIndex(0));
    expect(input('ATR Period').props.value).toBe('10');

    // `press` takes the last button of a name, here the joiner between the second and third rows.
    // "Prior" adds the brackets; without them "&&" would bind first and join rows one and two
    // instead.
    for (const name of ['AND', 'OR', 'Prior', 'Ok']) await press(name);
    expect(editor.getInfo().enterExpr).toBe(`${auto(TREND)} && ( ${auto(RSI)} || ${auto(TREND2)} )`);
  });

  test('a saved condition comes back as it was, also when the catalogue is late or a sheet was only looked at', async () => {
    const text = `( [ open(${RSI}) != open(${TREND2}) && open(${RSI}) == "Long" ] || ${auto(TREND)} ) && ${auto(TREND2)}`;
    const sets = {[RSI]: {length: 9, long: 20, short: 80, des: 'RSI'}, [TREND]: trend(5), [TREND2]: trend(6)};
    // The editor is drawn with an empty catalogue, and the real one arrives afterwards. The saved
    // sets must survive the time in which no indicator is known.
    setCatalogue([]);
    const {editor} = await openEntry(text, {windowType: StrategyWindowType.EDIT}, {currIndicatorSignal: sets});
    setCatalogue(CATALOGUE);
    expect(input('RSI Period').props.value).toBe('9');
    screen.getByText('≠ Super Trend, = Long');
    // Opening the sheet and cancelling it must not rewrite the comparisons, their order or the
    // brackets.
    await press('Equivalence: Super Trend');
    await press('Cancel');
    expect(editor.getInfo()).toEqual({enterExpr: text, enterParams: sets});
  });

  test('marks apply once they have rested, and a row keeps its side when the compared one is deleted', async () => {
    const {editor} = await openEntry(`${auto(TREND)} && ${auto(RSI)}`);
    // The wait starts again with each mark. 2000 ms after "Equal RSI" and 1000 ms after "Equal
    // Long" nothing is applied yet; 500 ms later both are, together.
    for (const name of ['Equivalence: Auto', 'Equal RSI', 'Equal Long']) await press(name, 1000);
    expect(editor.getInfo().enterExpr).toBe(`${auto(TREND)} && ${auto(RSI)}`);
    await pass(500);
    expect(editor.getInfo().enterExpr).toBe(
      `[ open(${TREND}) == open(${RSI}) && open(${TREND}) == "Long" ] && ${auto(RSI)}`,
    );
    await press('Cancel');
    act(() => editor.SetSelectedIndex(1));
    // The comparison with the deleted row goes, while `== "Long"` stays. With one comparison and
    // one row left, the square brackets go as well.
    await press('Remove: RSI');
    expect(editor.getInfo()).toEqual({enterExpr: `open(${TREND}) == "Long"`, enterParams: {[TREND]: trend(10)}});
    screen.getByRole('button', {name: 'Equivalence: Long'});
    await press('Remove: Super Trend');
    expect([editor.selectedIndex, editor.entryFactorIds]).toEqual([-1, {}]);
  });

  test('on a spot pair a row compares only with another indicator', async () => {
    // With a single row there is nothing to compare with, and a spot pair offers no sides, so the
    // button is missing until a second row comes.
    const {editor} = await openEntry(auto(TREND), {symbolKind: TRADE_TYPE.SPOT});
    expect(screen.queryByRole('button', {name: 'Equivalence: Auto'})).toBeNull();
    await add('RSI');
    await press('Equivalence: Auto');
    expect(screen.queryByText('Equal Long')).toBeNull();
    // Without sides to choose, the mark is applied within the 600 ms that `press` waits.
    await press('Not Equal Super Trend');
    expect(editor.getInfo().enterExpr).toBe(`${auto(TREND)} && [ open(${RSI}) != open(${TREND}) && ${auto(RSI)} ]`);
  });

  test('exits join with OR, and the rules for leaving are compared with nothing', async () => {
    const editor = openExit('');
    expect([editor.inValid(), ...toasts]).toEqual([true, 'Please add at least one close indicators.']);
    await add('Profit');
    expect(screen.queryByText('Equivalence')).toBeNull();
    // Take profit is the only other row and can't be compared with, so RSI gets no button.
    // SuperTrend, added next, has RSI as its counterpart.
    await add('RSI');
    expect(screen.queryByRole('button', {name: 'Equivalence: Auto'})).toBeNull();
    await add('SuperTrend');
    await press('Equivalence: Auto');
    expect(screen.queryByText('Equal Take Profit')).toBeNull();
    await press('Equal RSI');
    expect(editor.getInfo().exitExpr).toBe(
      `${auto(PROFIT, 'close')} || ${auto(RSI, 'close')} || [ close(${TREND}) == close(${RSI}) && ${auto(TREND, 'close')} ]`,
    );
  });
});

describe('a wrong value in a row that is not selected', () => {
  test('an empty fixed price is brought forward and named', async () => {
    // The price handed in sets the upper bound to its double: 300 allows up to 600.
    const {editor} = await openEntry('', {}, {selectedSymbolInfo: {c: 300}});
    // RSI is added last and therefore selected, so the empty price is out of sight when the check
    // runs.
    for (const des of ['Price', 'RSI']) await add(des);
    expect(await refuses(editor)).toBe(true);
    expect([editor.selectedIndex, ...toasts]).toEqual([0, "'Trigger Price' must be between 0~600"]);
    await type('Trigger Price', '310');
    // Selects the other row again, to show that the corrected price also passes when it isn't on
    // screen.
    await press('RSI');
    expect(await refuses(editor)).toBe(false);
  });

  test('a price is for one pair: it is emptied for another, and refused for several', async () => {
    const price = (value: number) => ({[PRICE]: {price: value, trigger_enter: 10, trigger_exit: 10, des: 'Price'}});
    // The saved price was made for another pair than the one in `symbols`, and a price is
    // remembered as well. Neither may end up in the condition.
    const saved = {currIndicatorSignal: price(2800), pricedFor: 'ETHUSDT', saveEntryParams: {Price: price(9)[PRICE]!}};
    setCatalogue([]);
    const {editor, hand} = await openEntry(auto(PRICE), {}, {...saved, symbols: ['BTCUSDT']});
    setCatalogue(CATALOGUE);
    await pass(1);
    // An emptied price is 0 in the set and blank in the input. The triggers beside it keep their
    // values.
    expect(editor.getInfo().enterParams).toEqual(price(0));
    await type('Trigger Price', '60000');
    // A new array with the same pair is no change, so the typed 60000 stays.
    hand({symbols: ['BTCUSDT']});
    expect([editor.getInfo().enterParams, await refuses(editor)]).toEqual([price(60000), false]);
    hand({symbols: ['SOLUSDT']});
    expect([input('Trigger Price').props.value, await refuses(editor)]).toEqual(['', true]);
    await press('Remove: Fixed Price');
    await add('Price');
    // The indicator returns with its remembered set but without a price.
    expect(editor.getInfo().enterParams).toEqual(price(0));

    // With two pairs the input still takes a price, and the check refuses it. Once removed, the
    // indicator can't be added again, which leaves the text empty.
    hand({symbols: ['SOLUSDT', 'ETHUSDT']});
    await type('Trigger Price', '140');
    expect([await refuses(editor), toasts.at(-1)]).toEqual([true, expect.stringContaining('one pair only')]);
    await press('Remove: Fixed Price');
    await add('Price');
    expect(editor.getInfo().enterExpr).toBe('');
  });

  test('a refused text stays with its own row, until it is corrected or the row gets another set', async () => {
    const {editor, hand} = await openEntry(`${auto(TREND)} && ${auto(TREND2)}`);
    const select = (index: number) => act(() => editor.SetSelectedIndex(index));
    // 50 is valid and 501 isn't. The refused text is kept for this row alone: the other row of the
    // same indicator shows its own 10.
    for (const text of ['50', '501']) await type('ATR Period', text);
    select(1);
    expect(input('ATR Period').props.value).toBe('10');
    // The check goes back to the first row and shows the refused text again, so that the toast and
    // the input agree.
    expect(await refuses(editor)).toBe(true);
    expect([input('ATR Period').props.value, ...toasts]).toEqual(['501', "'ATR Period' must be between 1~500"]);

    await type('ATR Period', '50');
    select(1);
    expect(await refuses(editor)).toBe(false);

    await type('ATR Period', '0');
    select(0);
    // A new set for a row that isn't selected also discards that row's refused text.
    hand({currIndicatorSignal: {[TREND2]: trend(12)}});
    expect(await refuses(editor)).toBe(false);
  });
});

describe('what the screen hands in', () => {
  test('an echo leaves typed text alone; other sets replace it, unless they were asked for before an edit', async () => {
    const {editor, hand} = await openEntry(auto(TREND));
    // The holder hands the reported set straight back. If that counted as a new set, the text
    // would be rewritten and the point lost while somebody is typing a decimal.
    await type('ATR Bandwidth', '2.');
    expect(input('ATR Bandwidth').props.value).toBe('2.');
    await type('ATR Period', '0');
    hand({currIndicatorSignal: {[TREND]: trend(12)}});
    expect([input('ATR Period').props.value, editor.inValid()]).toEqual(['12', false]);

    // `guardEdits` marks the moment of asking. The function it gives is applied to the answer: the
    // length was edited to 30 in between, so the 14 is dropped.
    const unedited = editor.guardEdits();
    await type('ATR Period', '30');
    hand({currIndicatorSignal: unedited({[TREND]: trend(14)})});
    expect([input('ATR Period').props.value, editor.getInfo().enterParams]).toEqual(['30', {[TREND]: trend(30)}]);
  });

  test('delisted rows go one after the other, and nothing names them afterwards', async () => {
    const text = `[ open(${TREND}) == open(${PVT}) && open(${TREND}) == "Short" ] && ${auto(PVT)} && ${auto(RSI)}`;
    const {editor} = await openEntry(text, {}, {delistedIndIds: [PVT, RSI], selectedEntryTabIndex: 2});
    // PVT is already gone, and RSI waits for its turn. Removing both at once would skip this
    // state.
    expect(Object.keys(editor.getInfo().enterParams)).toEqual([TREND, RSI]);
    await pass(200);
    // Row 2 was selected and no longer exists, so the selection falls back to 0. The comparison
    // with PVT has gone with its row.
    expect([editor.getInfo().enterExpr, editor.selectedIndex]).toEqual([`open(${TREND}) == "Short"`, 0]);
  });

  test('a new tree is taken only when announced, with its details, and a waiting notice does not undo it', async () => {
    const text = `[ open(${RSI}) == open(${TREND}) && open(${RSI}) == "Long" ] || ${auto(TREND)}`;
    const {editor, hand} = await openEntry(auto(TREND));
    hand(conditionOf(text));
    // Without `resetEntryFactorIds` a different tree is ignored, as it may be an outdated echo.
    expect(editor.getInfo().enterExpr).toBe(auto(TREND));
    editor.resetEntryFactorIds();
    // The editor's own tree comes back between the announcement and the new tree. It must not use
    // up the announcement, or the next tree would be ignored.
    hand({entryFactorIds: editor.entryFactorIds});
    hand(conditionOf(text));
    await pass(1);
    expect(editor.getInfo().enterExpr).toBe(text);
    expect(input('RSI Period').props.value).toBe('14');
  });
});

describe('suggestions and resets', () => {
  test('a finished edit asks; only the newest answer counts, and never over a later edit', async () => {
    const {aiParameters, answer} = suggester();
    const {editor} = await openEntry(`${auto(TREND)} && ${auto(RSI)}`, {aiParameters});
    // Two edits finished shortly after each other lead to one request.
    for (const text of ['11', '12']) await finish('ATR Period', text);
    await pass(20);
    expect(aiParameters).toHaveBeenCalledTimes(1);
    screen.getByLabelText(/^Loading/);
    await answer({enterParams: {[TREND]: {length: 12, mult: 4}}});
    expect(input('ATR Bandwidth').props.value).toBe('4');
    expect(screen.queryByLabelText(/^Loading/)).toBeNull();

    // The pause after each edit makes two requests here, numbers 1 and 2 in `replies`.
    for (const text of ['13', '14']) {
      await finish('ATR Period', text);
      await pass(20);
    }
    // Request 1 is outdated by request 2, so its 99 is dropped.
    await answer({enterParams: {[RSI]: {length: 99}}}, 1);
    // Typed without leaving the input: it asks for nothing, but it makes the pending answer too
    // old for this row.
    await type('ATR Bandwidth', '5');
    await answer({enterParams: {[TREND]: {length: 15, mult: 9}, [RSI]: {long: 25}}});
    // Nor does it reach an indicator that nobody has changed.
    const own = {[TREND]: {length: 14, mult: 5}, [RSI]: {length: 14, long: 30}};
    expect(editor.getInfo().enterParams).toMatchObject(own);

    await add('MACD');
    await pass(100);
    // The answer covers three rows, and the added one alone takes its part.
    await answer({enterParams: {[TREND]: {length: 99}, [RSI]: {long: 25}, [MACD]: {inFastPeriod: 5}}});
    expect(editor.getInfo().enterParams).toMatchObject({...own, [MACD]: {inFastPeriod: 5}});
  });

  test('an indicator that is added just before the answer for another one gets its own suggestion', async () => {
    const {aiParameters, answer} = suggester();
    const {editor} = await openEntry(auto(TREND), {aiParameters});
    await finish('ATR Period', '12');
    await pass(20);
    await add('MACD');
    // `add` lets 1 ms pass, too little for the new row's own request, so the newest request is
    // still the one for SuperTrend.
    await answer({enterParams: {[TREND]: {length: 12, mult: 4}}});
    // Still open after the answer, because the request for the added row is yet to come. It closes
    // when that one is answered.
    expect(editor.endEdit().isOpen).toBe(true);
    await pass(100);
    await answer({enterParams: {[MACD]: {inFastPeriod: 5}}});
    expect(editor.getInfo().enterParams).toMatchObject({[TREND]: {mult: 4}, [MACD]: {inFastPeriod: 5}});
    expect(editor.endEdit().isOpen).toBe(false);
  });

  test.each([
    ['picks another indicator from it', () => add('StopLoss'), [PROFIT]],
    ['goes back at once', () => {}, [PROFIT]],
    ['goes back and reads it', () => pass(1000), []],
  ])('a take-profit that changes under the list of indicators: whoever %s', async (_what, leave, unseen) => {
    const {aiParameters, answer} = suggester();
    const editor = openExit(auto(PROFIT, 'close'), {aiParameters});
    await finish('ATR Period', '20');
    await pass(20);
    editor.unread.setCovered(true);
    await answer({exitParams: {[PROFIT]: {percentage: 4.5, length: 20, mult: 3}}});
    // Time under the cover doesn't count as reading, however long it is.
    await pass(1000);
    editor.unread.setCovered(false);
    await leave();
    // The tap comes after `leave`. The change counts as seen if it was uncovered for a second
    // before, as in the third case.
    editor.unread.tapped();
    expect(editor.unseen).toEqual(unseen);
  });

  test('what people have set outlasts the suggestions that the screen hands in, until they reset it', async () => {
    const sets = {[TREND]: trend(10), [TREND2]: trend(10)};
    const text = `${auto(TREND)} && ${auto(TREND2)}`;
    const {editor, hand} = await openEntry(text, {}, {own: {[TREND2]: ['mult']}, currIndicatorSignal: sets});
    const suggest = (resets: string[] = []) => {
      const suggested = {[TREND]: {...trend(40), mult: 4}, [TREND2]: {...trend(40), mult: 4}};
      // The guard is made at the moment of handing in, so no edit is later than it. What holds its
      // value here does so because of `own`.
      hand({currIndicatorSignal: editor.guardEdits(resets)(suggested)});
      return editor.getInfo().enterParams;
    };
    await type('ATR Period', '30');
    // Protection goes by parameter: the first row keeps its length and takes the new bandwidth,
    // the second the other way round.
    expect(suggest()).toMatchObject({[TREND]: {length: 30, mult: 4}, [TREND2]: {length: 40, mult: 3}});
    expect(editor.own).toEqual({[TREND]: ['length'], [TREND2]: ['mult']});
    // A refused text isn't replaced either, or the person would never know.
    await type('ATR Bandwidth', '0');
    suggest();
    expect([input('ATR Bandwidth').props.value, await refuses(editor)]).toEqual(['0', true]);

    // Naming a row lifts its protection: its length becomes 40, its refused text goes, and it
    // leaves `own`. The other row stays protected.
    expect(suggest([TREND])).toMatchObject({[TREND]: {length: 40}, [TREND2]: {mult: 3}});
    expect([editor.own, await refuses(editor)]).toEqual([{[TREND2]: ['mult']}, false]);
  });

  test.each([
    [StrategyWindowType.NEW, {percentage: 4.5}],
    [StrategyWindowType.EDIT, {percentage: 3, percentage2: 4.5}],
  ])('window %s takes a suggestion for a fixed exit as %j', async (windowType, expected) => {
    const {aiParameters, answer} = suggester();
    const editor = openExit(auto(PROFIT, 'close'), {aiParameters, windowType});
    await finish('ATR Period', '20');
    await pass(20);
    await answer({exitParams: {[PROFIT]: {percentage: 4.5, length: 20, mult: 3}}});
    // While editing, the suggested exit waits in `percentage2` beside the old 3, until the button
    // moves it to `percentage`. Length and multiplier are taken at once in both windows.
    expect(editor.getInfo().exitParams[PROFIT]).toEqual({...expected, length: 20, mult: 3, des: 'Profit'});
    if (windowType === StrategyWindowType.EDIT) await press('Use the suggestion');
    expect(editor.getInfo().exitParams[PROFIT]!.percentage).toBe(4.5);
    expect(screen.queryByText('new')).toBeNull();
    // The next edit brings the next suggestion.
    await finish('ATR Period', '30');
    await pass(20);
    await answer({exitParams: {[PROFIT]: {percentage: 6, length: 30, mult: 3}}});
    screen.getByText('6 %');
  });

  test("a reset asks with the selected row's usual values, and takes no edit meanwhile", async () => {
    // The mock doesn't call `done`, so the reset stays under way until the new sets are handed in.
    const resetParameters = jest.fn<void, [string, ParamsMap, () => void]>();
    const sets = {[TREND]: trend(5), [TREND2]: trend(6)};
    const text = `${auto(TREND)} && ${auto(TREND2)}`;
    const {editor, hand} = await openEntry(text, {resetParameters}, {currIndicatorSignal: sets});
    await type('ATR Period', '0');
    await press('Reset parameters', 1);
    expect(resetParameters.mock.lastCall!.slice(0, 2)).toEqual(['enterParams', {[TREND]: trend(10)}]);
    // Ignored during the reset. The input shows the 5 of the set again, so the refused 0 from
    // before is gone too.
    await type('ATR Period', '77');
    await pass(500);
    expect([input('ATR Period').props.value, editor.getInfo().enterParams]).toEqual(['5', sets]);
    hand({currIndicatorSignal: resetParameters.mock.lastCall![1]});
    expect(input('ATR Period').props.value).toBe('10');
  });
});

test('a follower selects rows and changes nothing, and sees no private value', async () => {
  const text = `open(${TREND}) == "Long" && ${auto(RSI)}`;
  const resetParameters = jest.fn();
  const {editor} = await openEntry(text, {isFollow: true, isHideParams: true, resetParameters});
  expect(screen.queryByText('Long')).toBeNull();
  const buttons = ['Add: Open', 'Remove: RSI', 'AND', 'Equivalence: Non public', 'Reset parameters'];
  // The first press selects a row and is allowed without a toast. Each of the others gives the
  // same toast.
  for (const name of ['RSI', ...buttons]) await press(name);
  expect(toasts).toEqual(buttons.map(() => FOLLOWING));
  expect([editor.selectedIndex, editor.getInfo().enterExpr, resetParameters.mock.calls]).toEqual([1, text, []]);
});
