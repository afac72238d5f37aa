/*
 * Drives a TradeGridController without a screen, through edits, questions to the service, launches
 * and updates. `openForm` gives the form together with a desk that stands for the outside: `asked`
 * holds the questions, `answer` replies to them, `sent` holds the write requests, and `toasts`
 * what the user was told. `settled` lets waiting work run, so that a question is out before a test
 * looks at it. Order matters throughout: an answer belongs to the question that is open, not to
 * the latest edit.
 */
import {sleep} from '../../core/helpers/utils';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyGainLostType, StrategyWindowType} from '../../core/tables/enums';
import {runningBots} from '../runningBots';
import {openForm, settled, type FormDesk} from '../testing';
import {TradeGridController} from './TradeGridController';

/**
 * The figures agree with one another at a price of 100: 5 of the 20 grids lie above it and 15
 * below, 2% apart, which gives 110 and 70. The total is 20 × 20 = 400.
 */
const SUGGESTED = {
  usdt: 20,
  orderCount: 20,
  interval: 2,
  firstUSDT: 5,
  low: 70,
  high: 110,
  USDTLimit: 400,
  firstLoss: 0,
};
/**
 * The service allows up to 20 initial grids, but the form also leaves one line to trade on: with
 * 20 grids, 19 is the most.
 */
const RANGES = {rangeParam: {firstGrids: {min: 1, max: 20}}};
/**
 * The amount differs from the suggested 20, so a test can tell whether an answer was taken.
 * Untouched, the total is 16 × 20 = 320.
 */
const record = {kind: 6, symbols: ['BTCUSDT'], equiratio: 1, orderCount: 20, usdt: 16, interval: 2};

/**
 * `fields` change the record that the form opens with, `params` the way it is opened: as a batch,
 * a copy or an edit.
 */
const openGrid = (params = {}, fields = {}) => openForm(TradeGridController, {...record, ...fields}, params);
/**
 * The first question goes out on opening. Here it is answered already, so `asked[0]` is that one
 * and a test's own questions start at index 1.
 */
async function openAnswered(params = {}, fields = {}) {
  const {form, desk} = openGrid(params, fields);
  await desk.answer(SUGGESTED, RANGES);
  return {form, desk};
}
/**
 * Launches of one coin and of several take the same path. Back-tests and updates are filtered out.
 */
const launches = (desk: {sent: [string, any][]}) => desk.sent.filter(([path]) => path === 'v1/createRobotBatch');

describe('suggestions', () => {
  test('go out one at a time in the order of the edits, each with its own copy of them', async () => {
    const {form, desk} = await openAnswered();
    form.usdt.commit('30');
    form.interval.commit('3');
    await settled();
    // The interval was edited before this look, yet the open question doesn't name it: it holds
    // the edits as they were when it went out.
    expect(desk.asked.slice(1)).toEqual([{kind: 6, symbols: ['BTCUSDT'], exchange: 'binance', usdt: 30}]);
    await desk.answer({...SUGGESTED, usdt: 30});
    // The answer to the first question lets the second one go, and that one carries both edits.
    expect(desk.asked[2]).toMatchObject({usdt: 30, interval: 3});
  });

  test('an answer leaves alone what was edited after its question, and a text that was refused', async () => {
    const {form, desk} = await openAnswered();
    form.usdt.commit('30');
    await settled();
    // Both inputs change while the question about the amount is open. The 4 is a valid edit and
    // reaches the record at once; 1.2.3 is no number, and only its text stays.
    form.interval.type('4');
    form.spread.type('1.2.3');
    await desk.answer({...SUGGESTED, usdt: 30, USDTLimit: 600, equiratio: 1.5});
    expect([form.usdt.text, form.interval.text, form.spread.text, form.record.interval]).toEqual([
      '30',
      '4',
      '1.2.3',
      4,
    ]);
    // The total still follows the answer: 30 × 20 = 600.
    expect(form.totalUsdtFutureValue).toBe(600);
  });

  test('what is still being typed is newer than any question', async () => {
    const {form, desk} = await openAnswered();
    // Typed, not committed: the amount alone asks for nothing yet.
    form.usdt.type('30');
    form.setAI(true);
    await desk.answer({...SUGGESTED, smart: 1});
    // The answer brings 20 and a total of 400. The typed 30 stays, and the total is counted from
    // it: 30 × 20 = 600.
    expect([form.usdt.text, form.totalUsdtFutureValue]).toEqual(['30', 600]);
    // Without a text, `commit` takes what was typed.
    form.usdt.commit();
    await settled();
    expect(desk.asked.at(-1)).toMatchObject({usdt: 30, smart: 1});
  });

  test("another coin's answer is dropped, and nothing is launched before the coin's own", async () => {
    const {form, desk} = openGrid();
    await settled();
    form.firstLoss.commit('5');
    form.__onSetParams('ETH');
    // This answers the question about BTC, which was open when the coin changed. Its 999 doesn't
    // reach the record, which keeps the 16 it opened with.
    await desk.answer({...SUGGESTED, usdt: 999});
    expect([form.record.usdt, form.firstLoss.text]).toEqual([16, '5']);
    await form.__confirmBtn();
    // ETH has no answer of its own yet, so there are no prices to launch with.
    expect(desk.toasts).toEqual(['trade_bot_parameters_missing ETH']);
    await desk.answer(SUGGESTED, RANGES);
    expect(desk.asked).toHaveLength(2);
    await form.__confirmBtn();
    // The grid stop-loss was typed for the old coin, but it is a percentage and goes along to the
    // new one.
    expect(launches(desk)[0]![1]).toMatchObject({assets: [{symbols: ['ETHUSDT']}], firstLoss: 5});
  });

  test('a failed one leaves the form as it was, says so, and can be asked again', async () => {
    const {form, desk} = await openAnswered();
    form.usdt.commit('30');
    await settled();
    // An answer without values stands for a request that has failed.
    await desk.answer();
    expect([form.usdt.text, form.suggestionFailed, form.isSuggesting]).toEqual(['30', true, false]);
    form.askAgain();
    await settled();
    // The edit wasn't lost with the request: `askAgain` sends the same 30.
    expect([desk.asked.at(-1)!.usdt, form.suggestionFailed]).toEqual([30, false]);
  });

  test('a first answer without a price has failed', async () => {
    const {form, desk} = openGrid();
    // The suggested values are all there, but without `systemParam` the price is missing, and the
    // form can't get ready.
    await desk.answer(SUGGESTED, {systemParam: undefined});
    expect([form.isReady, form.suggestionFailed]).toEqual([false, true]);
  });

  test('an answer that lacks keys leaves the old values', async () => {
    const {form, desk} = await openAnswered();
    form.usdt.commit('30');
    await settled();
    // A text that is no number, a null and a missing interval: none of the three replaces what the
    // record holds.
    await desk.answer({usdt: 'much', orderCount: null});
    expect(form.record).toMatchObject({usdt: 30, orderCount: 20, interval: 2});
  });

  test('a copied record goes along whole; a new one only with its kind and coin', async () => {
    const fresh = openGrid();
    await settled();
    // The record also holds an amount, a count and an interval, but for a new bot these are
    // defaults that nobody chose, so the service isn't asked to keep them.
    expect(fresh.desk.asked[0]).toEqual({kind: 6, symbols: ['BTCUSDT'], exchange: 'binance'});
    const copied = openGrid({isCopyInfo: true}, {interval: 4, firstLoss: 7});
    await settled();
    expect(copied.desk.asked[0]).toMatchObject({interval: 4, firstLoss: 7});
    await copied.desk.answer({...SUGGESTED, interval: 4, firstLoss: 7}, RANGES);
    await copied.form.__confirmBtn();
    expect(launches(copied.desk)[0]![1]).toMatchObject({interval: 4, firstLoss: 7});
  });
});

test('the range stands over an input while it is typed in, and stays while the value is wrong', async () => {
  const {form} = await openAnswered();
  const {interval} = form;
  const edits = [
    () => {},
    () => interval.type('3'),
    () => interval.commit(),
    () => interval.commit('7'),
    () => interval.type(''),
  ];
  // The comma runs the edit first and then reads the message, so the looks are a sequence on one
  // input, not five separate cases.
  const looks = edits.map((edit) => (edit(), [interval.message, interval.isWrong]));
  // The range is 0.2 to 5. A good value hides it on commit, while the refused 7 keeps it in view
  // until the next typing.
  expect(looks).toEqual([
    ['', false],
    ['0.2~5', false],
    ['', false],
    ['0.2~5', true],
    ['', false],
  ]);
});

test('a step asks at once and holds the buttons until its request has ended; at a bound it only tells the range', async () => {
  const {form, desk} = openGrid();
  await desk.answer({...SUGGESTED, orderCount: 99, firstLoss: 6}, RANGES);
  form.gain.commit('50');
  const {orderCount} = form;
  // Neither step is awaited: the first one ends with the answer below. The second comes while the
  // first still holds the buttons, and is dropped, so one question goes out, with 99 + 1 = 100.
  void orderCount.addOrderCount(1);
  void orderCount.addOrderCount(-1);
  await desk.answer();
  // The suggested stop-loss of 6 goes along, because the count's `ask` keeps it as an edit. The
  // take-profit of 50 is not part of the question.
  expect(desk.asked.slice(1)).toEqual([
    {kind: 6, symbols: ['BTCUSDT'], exchange: 'binance', orderCount: 100, firstLoss: 6},
  ]);
  // 100 is the highest count. The value stays, the range is told, and no third question goes out.
  await orderCount.addOrderCount(1);
  expect(orderCount).toMatchObject({text: '100', message: '2~100', isWrong: false, addOrderLoading: false});
  expect(desk.asked).toHaveLength(2);
});

// These values come with the record and pass no input, so the check at the launch has to catch
// them. 70 and 110 are the floor and the ceiling of SUGGESTED.
test.each([
  [{price: 69}, 'trade_bot_grid_price_morethan 70'],
  [{price: 111}, 'trade_bot_grid_price_lessthan 110'],
  [{profitCall: 21}, 'trade_bot_profitcall_lessthan 20'],
  [{marginCall: -1}, 'trade_bot_margincall_morethan 0'],
])('refuses a record that came with %j', async (fields, message) => {
  const {form, desk} = await openAnswered({}, fields);
  await form.__confirmBtn();
  expect(desk.toasts).toEqual([message]);
});

test("another coin starts without the old one's prices, and a floor at the ceiling lifts the ceiling", async () => {
  const {form, desk} = await openAnswered({}, {price: 100, gainPrice2: 120});
  form.__onSetParams('ADA');
  await desk.answer({...SUGGESTED, low: 0.14, high: 0.14}, RANGES);
  expect(desk.toasts).toEqual(['trade_bot_limit_price_gone trade_bot_profit ADA']);
  await form.__confirmBtn();
  // The trigger price and the take-profit price belonged to BTC and are back at 0. Floor and
  // ceiling are both 0.14, so `ceiling` adds 1 and gives 1.14.
  expect(launches(desk)[0]![1]).toMatchObject({price: 0, gainPrice2: 0, low: 0.14, high: 1.14});
});

test('a back-test tapped straight after an edit waits for its answer, and shows its result', async () => {
  const {form, desk} = await openAnswered();
  desk.replies['v1/simulate'] = {code: 0, profit: 1.5};
  form.usdt.commit('30');
  // Not awaited here: the back-test waits for the answer that the next line gives.
  const tested = form.__backTestAIClick();
  await desk.answer({...SUGGESTED, usdt: 30, low: 71});
  await tested;
  // The floor of 71 comes from that answer; the earlier one said 70.
  expect([desk.sent[0]![1], form.backTestName]).toMatchObject([{low: 71, firstLoss: 0}, 'trade_bot_roi_month 1.5%']);
});

test('a form that was left to bind a key learns the balance of that account', async () => {
  const {form, desk} = await openAnswered();
  // The account lies in the shared app model. On focus the form finds another one there and asks
  // again under its name.
  NIM_APPMODEL.AuthState.userInfo.api = 'ok';
  form.focused();
  await desk.answer(SUGGESTED, {systemParam: {lastPrice: 100, asset: {freeSpot: 5000}} as never});
  expect([desk.asked.map(({exchange}) => exchange), form.userBalance]).toEqual([['binance', 'ok'], 5000]);
});

test('typing moves the figures that follow from it', async () => {
  const {form} = await openAnswered();
  form.orderCount.type('10');
  // 10 grids of 20 make 200 and reach 10 × 2 = 20%. With 5 of them bought at the start, 5 lie
  // under the price: 100 less 5 × 2% is 90.
  expect([form.totalUsdtFutureValue, form.riskRateValue, form.lowValue]).toEqual([200, 20, 90]);
  form.chooseLayout(1);
  form.spread.type('0.1');
  form.orderCount.type('20');
  // In the arithmetic layout each gap is 0.1 wider than the one before: 20 × 2 = 40, plus 0.1 × (0
  // + 1 + … + 19) = 19, makes 59.
  expect(form.riskRateValue).toBe(59);
});

// Each case has the edit and the one message that it must lead to. A text that can't be read is
// told the lower bound, as 1.2.3 is told 16. With 5 grids and 5 initial ones, the most that may be
// initial is 5 - 1 = 4. The balance is 1000, and 60 × 20 = 1200 goes over it.
test.each<[string, (form: TradeGridController) => void, string]>([
  ['an unreadable amount', ({usdt}) => usdt.commit('1.2.3'), 'trade_bot_grid_usdt_morethan 16'],
  ['a count out of range', ({orderCount}) => orderCount.commit('500'), 'trade_bot_grid_count_lessthan 100'],
  ['no count', ({orderCount}) => orderCount.commit(''), 'trade_bot_grid_count_morethan 2'],
  ['a large interval', ({interval}) => interval.commit('7'), 'trade_bot_grid_profit_lessthan 5'],
  ['a ratio below 1', ({spread}) => spread.commit('0.5'), 'trade_bot_grid_equiratio_morethan 1'],
  ['no initial position', ({firstGrids}) => firstGrids.commit('0'), 'trade_bot_grid_firstusdt_morethan 1'],
  ['no line left after it', ({orderCount}) => orderCount.commit('5'), 'trade_bot_grid_firstusdt_lessthan 4'],
  ['an unreadable grid stop-loss', ({firstLoss}) => firstLoss.commit('5.5.5'), 'trade_bot_value_number'],
  [
    'a stop-loss within one interval',
    (form) => {
      // The suggested interval is 2%, so a stop-loss of 1% would lie within the first gap.
      form.chooseLostType(StrategyGainLostType.PRICE);
      form.lost.commit('1');
    },
    'trade_lost_greater_funnel_grid 2',
  ],
  [
    'a take-profit at the price',
    (form) => {
      // The price is 100, and a take-profit must lie over it, not at it.
      form.chooseGainType(StrategyGainLostType.PRICE2);
      form.gain.type('100');
    },
    'trade_bot_profit_price_morethan 100 USDT',
  ],
  ['more than the balance', ({usdt}) => usdt.commit('60'), 'not covered 1200/1000'],
  ['an amount over the highest', ({usdt}) => usdt.commit('30000'), 'not covered 600000/1000'],
])('refuses to launch with %s', async (_name, edit, message) => {
  const {form, desk} = await openAnswered();
  edit(form);
  await desk.answering(form.__confirmBtn());
  expect(desk.toasts).toEqual([message]);
  expect(launches(desk)).toEqual([]);
  // The button must be free again, or the user couldn't retry after correcting the value.
  expect(form.confirmLoading).toBe(false);
});

test('launches what the screen shows, and goes back to the list', async () => {
  const setParams = jest.fn();
  const {form, desk} = await openAnswered({setParams});
  // A comma counts as the decimal sign: 5,5 is sent as 5.5.
  form.firstLoss.commit('5,5');
  // The amount is still being typed at the tap, and is launched all the same, with a total of 25 ×
  // 20 = 500.
  form.usdt.type('25');
  await desk.answering(form.__confirmBtn());
  expect(launches(desk)).toHaveLength(1);
  expect(launches(desk)[0]![1]).toMatchObject({
    usdt: 25,
    USDTLimit: 500,
    firstLoss: 5.5,
    low: 70,
    skipRisk: false,
    symbols: [],
  });
  expect(desk.routeCalls.mock.calls).toEqual([['goBack']]);
  expect(setParams).toHaveBeenCalledWith({initialRouteName: 'strategy_robot'});
  expect(desk.toasts).toEqual(['launched']);
});

test('a form for one coin launches one bot, whatever else its record names', async () => {
  const {form, desk} = await openAnswered({}, {symbols: ['BTCUSDT', 'ETHUSDT']});
  await form.__confirmBtn();
  // The constructor cuts the record to its first coin unless it is a batch. Otherwise ETH would
  // get a bot that the form never showed.
  expect(launches(desk)[0]![1].assets).toEqual([{exName: 'bns', symbols: ['BTCUSDT']}]);
});

test.each<[string, (form: TradeGridController, desk: FormDesk) => void, string[]]>([
  ['opens another page', (_form, desk) => (desk.isFocused = false), ['launched']],
  ['goes back', (form) => form.dispose(), ['trade_launch_goes_on', 'launched']],
])(
  'whoever %s during a launch stays where he is and hears of it; no later tap launches again',
  async (_name, leave, told) => {
    const setParams = jest.fn();
    const {form, desk} = await openAnswered({setParams});
    const launched = form.__confirmBtn();
    // Gives way until the request is out. Leaving sooner would be another case: a launch that
    // hasn't been sent yet can still be dropped.
    while (launches(desk).length === 0) await Promise.resolve();
    leave(form, desk);
    await launched;
    await form.__confirmBtn();
    expect([launches(desk).length, desk.toasts]).toEqual([1, told]);
    // The launch ends after the user has left, so it must not move him away from the page he is on
    // now.
    expect([desk.routeCalls.mock.calls, setParams.mock.calls]).toEqual([[], []]);
  },
);

test('a batch that is left while it waits for the balance launches nothing', async () => {
  const {form, desk} = openGrid({isBatch: true});
  // `dispose` follows in the same turn, while the launch is still waiting for the balance.
  const launched = form.__confirmBtn();
  form.dispose();
  await launched;
  expect([launches(desk), desk.toasts]).toEqual([[], []]);
});

test('the floor follows from the form’s own coin, whichever form was answered last', async () => {
  const {form} = await openAnswered();
  // The shared model now holds another form's price. The floor still counts from this form's 100:
  // 5 lines of 2% give 90, as in the test above.
  NIM_APPMODEL.GridModelState.currNewPrice = 3;
  form.orderCount.type('10');
  expect(form.lowValue).toBe(90);
});

test('a layout that is still being typed goes with the question for AI Mode', async () => {
  const {form, desk} = await openAnswered();
  // The new layout starts with a growth of 0, so the 0.1 below is an edit that no question has
  // carried yet.
  form.chooseLayout(1);
  await desk.answer(SUGGESTED, RANGES);
  // On a phone the switch takes the tap while the input keeps the focus.
  form.spread.type('0.1');
  // `setAI` keeps the pending layout as an edit before it resets the input; in the other order the
  // 0.1 would be gone.
  form.setAI(true);
  // 59.5 is the floor of these lines: 15 of them reach 15 × 2 + 0.1 × (0 + 1 + … + 14) = 40.5%
  // under 100.
  await desk.answer({...SUGGESTED, smart: 1, low: 59.5}, RANGES);
  expect(desk.asked.at(-1)).toMatchObject({smart: 1, equidifference: 0.1, equiratio: 0});
  await form.__confirmBtn();
  expect(launches(desk)[0]![1]).toMatchObject({equidifference: 0.1, low: 59.5});
});

// 25 initial grids are too many for 20 but right for 40. Typed first, they are taken up again by
// the count's `ask`; typed second, they wait for the answer that raises their limit.
test.each([
  ['before their count', ['firstGrids', 'orderCount']],
  ['before the answer that allows them', ['orderCount', 'firstGrids']],
] as const)(
  'initial grids that were typed %s are asked for, with a floor and a ceiling of their own',
  async (_, order) => {
    const {form, desk} = await openAnswered();
    for (const field of order) form[field].commit(field === 'orderCount' ? '40' : '25');
    await settled();
    // The service gives back what it is sent.
    await desk.answer({...SUGGESTED, ...desk.asked.at(-1)}, {rangeParam: {firstGrids: {min: 1, max: 39}}});
    await desk.answering(form.__confirmBtn());
    expect(desk.asked.at(-1)).toMatchObject({orderCount: 40, firstUSDT: 25});
    expect(launches(desk)[0]![1]).toMatchObject({orderCount: 40, firstUSDT: 25});
  },
);

test('a running bot gets the floor and the ceiling of its new lines though the question about them has failed', async () => {
  const bot = {...SUGGESTED, interval: 2};
  const {form, desk} = await openAnswered({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  form.interval.commit('3');
  // The lines changed to 3%, but no floor and ceiling came for them, so `lacksBand` stays true.
  await desk.answer();
  form.usdt.commit('30');
  await settled();
  expect(desk.asked.at(-1)).toMatchObject({interval: 3, usdt: 30});
  // The question about the amount makes up for it: it leaves the floor out, so that the service
  // works out a new one instead of giving the old one back.
  expect(desk.asked.at(-1)).not.toHaveProperty('low');
});

test('an amount that comes back after the input was emptied still agrees with the total', async () => {
  const {form, desk} = await openAnswered();
  form.usdt.commit('25.5');
  form.usdt.commit('');
  form.interval.commit('3');
  // Questions go out one at a time, so the edits take two answers. The amount comes back as 25.5,
  // and 25.5 × 20 = 510 must stand beside it, not the total of an empty input.
  for (const USDTLimit of [510, 510]) await desk.answer({...SUGGESTED, usdt: 25.5, USDTLimit}, RANGES);
  expect([form.usdt.text, form.totalUsdtFutureValue]).toEqual(['25.5', 510]);
});

test('a back-test tells nothing of what was edited meanwhile', async () => {
  const {form, desk} = await openAnswered();
  desk.replies['v1/simulate'] = {code: 0, profit: 1.5};
  // A first test runs to its end, so that there is a result on the button which the second one
  // could wrongly leave there.
  await form.__backTestAIClick();
  expect(form.backTestName).toBe('trade_bot_roi_month 1.5%');
  const tested = form.__backTestAIClick();
  form.interval.type('3');
  await tested;
  // The result belongs to an interval of 2. With 3 in the input, the button shows its plain name
  // again.
  expect([form.backTestName, form.backTestLoading]).toEqual(['trade_bot_ai_test', false]);
});

test('several coins need no suggestions; untouched, their total is that of the default record', async () => {
  const {form, desk} = openGrid({isBatch: true}, {symbols: ['BTCUSDT', 'ETHUSDT']});
  // Nothing has been asked, so the total comes from the record: 16 × 20.
  expect(form.totalUsdtFutureValue).toBe(320);
  await form.__confirmBtn();
  expect(desk.asked).toEqual([]);
  expect(launches(desk)[0]![1]).toMatchObject({
    USDTLimit: 320,
    assets: [{symbols: ['BTCUSDT']}, {symbols: ['ETHUSDT']}],
  });
  form.orderCount.commit('500');
  await form.__confirmBtn();
  form.orderCount.commit('10');
  form.interval.commit('1.2.3');
  await form.__confirmBtn();
  // The first toast is the successful launch and is cut off here. The two refusals after it send
  // nothing.
  expect(desk.toasts.slice(1)).toEqual(['trade_bot_grid_count_lessthan 100', 'trade_bot_grid_profit_morethan 0.2']);
  expect(launches(desk)).toHaveLength(1);
});

test.each([
  ['interval', '', 'trade_bot_grid_profit_morethan 0'],
  ['interval', '0', 'trade_bot_grid_profit_morethan 0'],
  ['interval', '25', 'trade_bot_grid_profit_lessthan 5'],
  ['usdt', '', 'trade_bot_usdt_spot_morethan 16'],
  ['orderCount', '1', 'trade_bot_grid_count_morethan 2'],
  ['firstGrids', '20', 'trade_bot_grid_firstusdt_lessthan 19'],
] as const)('several coins are not launched with the %s %j', async (field, text, message) => {
  // No answer comes in this test: the bounds hold without one. With 20 grids the initial ones end
  // at 19.
  const {form, desk} = openGrid({isBatch: true}, {symbols: ['BTCUSDT', 'ETHUSDT']});
  form[field].commit(text);
  await form.__confirmBtn();
  expect([desk.toasts, launches(desk)]).toEqual([[message], []]);
});

// `count` says how many bots have started. A reply without it counts as a full success; with 2 of
// 3 the form still goes back to the list, and with 0 it stays open.
test.each([
  [{count: 3}, 'launched', true],
  [{}, 'launched', true],
  [{count: 2}, 'dialog trade_launch_result 2 3: trade_launch_partly', true],
  [{count: 0}, 'dialog trade_launch_result 0 3: trade_launch_none', false],
])('three coins answered with %j: %s', async (reply, told, hasStarted) => {
  const {form, desk} = openGrid({isBatch: true}, {symbols: ['BTCUSDT', 'ETHUSDT', 'ADAUSDT']});
  desk.replies['v1/createRobotBatch'] = {code: 0, ...reply};
  await form.__confirmBtn();
  const hasBots = NIM_APPMODEL.AuthState.userInfo.robots > 0;
  // `hasStarted` is expected twice: for the way back to the list, and for the number of bots that
  // the user has.
  expect([desk.toasts, desk.routeCalls.mock.calls.length > 0, hasBots]).toEqual([[told], hasStarted, hasStarted]);
});

test('of three coins the one without a new bot is named, as soon as the list tells the others', async () => {
  const {form, desk} = openGrid({isBatch: true}, {symbols: ['BTCUSDT', 'ETHUSDT', 'ADAUSDT']});
  const bots = ['ADAUSDT', 'BTCUSDT', 'ETHUSDT'].map((symbol, id) => ({id, symbol, strategy: {kind: 6}}));
  const list = jest.replaceProperty(runningBots, 'isLoaded', true);
  // ADA has a bot before the launch, with the id 0. After it the list holds all three coins, so a
  // look at the coins alone wouldn't tell which one was left out.
  NIM_APPMODEL.BotModelState.setMyRobots(bots.slice(0, 1) as never);
  jest.spyOn(runningBots, 'renew').mockImplementation(async () => {
    NIM_APPMODEL.BotModelState.setMyRobots(bots as never);
    return true;
  });
  desk.replies['v1/createRobotBatch'] = {code: 0, count: 2};
  await form.__confirmBtn();
  list.restore();
  // Just BTC and ETH have bots that weren't in the list before, which leaves ADA.
  expect(desk.toasts).toEqual(['dialog trade_launch_result 2 3: trade_launch_left ADA']);
});

test('a list that doesn’t come holds up no outcome', async () => {
  const {form, desk} = openGrid({isBatch: true}, {symbols: ['BTCUSDT', 'ETHUSDT', 'ADAUSDT']});
  const list = jest.replaceProperty(runningBots, 'isLoaded', true);
  // A promise that never settles: the form has to stop waiting by itself.
  jest.spyOn(runningBots, 'renew').mockReturnValue(new Promise(() => {}));
  desk.replies['v1/createRobotBatch'] = {code: 0, count: 2};
  await form.__confirmBtn();
  list.restore();
  await sleep(3.1);
  // Without the list the message can tell how many have started, but not which coin is missing.
  expect(desk.toasts).toEqual(['dialog trade_launch_result 2 3: trade_launch_partly']);
});

test('a refusal is no success, though it counts all the coins', async () => {
  const {form, desk} = openGrid({isBatch: true}, {symbols: ['BTCUSDT', 'ETHUSDT']});
  // The code decides before the count is looked at: 2 of 2 would otherwise pass for a full
  // success.
  desk.replies['v1/createRobotBatch'] = {code: 540004, count: 2};
  await form.__confirmBtn();
  expect([desk.toasts, desk.routeCalls.mock.calls]).toEqual([[expect.stringMatching(/minimum amount/)], []]);
});

test('a launch without an answer says that the bots may have started, and asks for the list', async () => {
  const {form, desk} = await openAnswered();
  desk.replies['v1/createRobotBatch'] = {};
  // The mock is shared with other tests, so its earlier calls are cleared before they are counted.
  jest.mocked(runningBots.renew).mockClear();
  await form.__confirmBtn();
  expect([desk.toasts, desk.routeCalls.mock.calls]).toEqual([['dialog unanswered_title: unanswered_launch'], []]);
  // One request and no second try: a repeat could start a second bot. The fresh list shows whether
  // the first has started.
  expect([desk.sent.length, jest.mocked(runningBots.renew).mock.calls.length]).toEqual([1, 1]);
});

test('a running grid whose risk level is put back tells the decline of its own lines, not of the suggested ones', async () => {
  const bot = {...record, interval: 0.8, usdt: 20, low: 84, high: 110, firstUSDT: 5, USDTLimit: 400};
  const {form, desk} = openGrid({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  const declines = [];
  // The first round only takes the opening answer. The other two change the risk level and then
  // put it back.
  for (const choose of [() => {}, () => form.__actionClick(2), () => form.__actionClick(0)]) {
    choose();
    await desk.answer(SUGGESTED, {...RANGES, dynamicParam: {riskRate: 0.4}});
    declines.push([form.interval.value, form.riskRateValue]);
  }
  // The answer's risk rate is 0.4, which is 40%, in all three rounds. The bot's own lines reach 20
  // × 0.8 = 16%, and that is shown while its interval is 0.8; the suggested lines give 20 × 2 =
  // 40%.
  expect(declines).toEqual([
    [0.8, 16],
    [2, 40],
    [0.8, 16],
  ]);
});

test('an edit sends what differs from the bot as it was opened, and no stop-loss that nobody saw', async () => {
  const callback = jest.fn();
  const bot = {...record, usdt: 20, low: 70, high: 110, firstUSDT: 5, USDTLimit: 400};
  const {form, desk} = openGrid({type: StrategyWindowType.EDIT, detailInfo: {id: 7}, callback}, bot);
  await settled();
  await desk.answer({...SUGGESTED, firstLoss: 9}, RANGES);
  await form.__confirmBtn();
  // The suggested stop-loss of 9 doesn't count as a change, so there is nothing to send yet.
  expect(desk.toasts).toEqual(['trade_strategy_mutiplie_must_op']);
  form.gain.commit('50');
  await form.__confirmBtn();
  // Beside the ids and the coin, the one edited value is sent.
  expect(desk.sent).toEqual([['v1/updateStrategy', {gainLimit: 50, id: 7, symbols: ['BTCUSDT'], ids: [7]}]]);
  // The opener gets the whole bot with the edit in it, and the stop-loss is still the 0 it had.
  expect(callback.mock.calls[0]![0].info).toMatchObject({gainLimit: 50, firstLoss: 0});
  form.usdt.commit('');
  await form.__confirmBtn();
  expect([desk.toasts.at(-1), desk.sent.length]).toEqual(['trade_bot_grid_usdt_morethan 16', 1]);
});

// Both answers suggest 170 to 260, far from the bot's 70 to 110. Another count makes other lines,
// and these take the new prices. Another amount leaves the lines alone, so the bot keeps its own
// prices and they aren't sent.
test.each<[string, (form: TradeGridController) => void, object]>([
  [
    'follows the price with its floor and its ceiling',
    ({orderCount}) => orderCount.commit('21'),
    {low: 170, high: 260},
  ],
  ['stays where it is', ({usdt}) => usdt.commit('30'), {usdt: 30}],
])('a running grid that the price has left %s', async (_name, edit, sent) => {
  const bot = {...record, usdt: 20, low: 70, high: 110, firstUSDT: 5, USDTLimit: 400};
  const {form, desk} = openGrid({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  const answer = () => desk.answer({...desk.asked.at(-1), low: 170, high: 260}, RANGES);
  await answer();
  edit(form);
  await settled();
  await answer();
  await form.__confirmBtn();
  await form.__confirmBtn();
  // The total and the count are taken out, so that the comparison is about the prices and the
  // amount.
  const [[, {USDTLimit: _total, orderCount: _count, ...body}]] = desk.sent as [[string, Record<string, unknown>]];
  expect(body).toEqual({...sent, id: 7, ids: [7], symbols: ['BTCUSDT']});
});

// Without an initial position is a state that a bot may already have. An edit and a copy carry it
// on, while a new bot needs at least one initial grid and is refused.
test.each([
  ['edited', {type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, ['v1/updateStrategy']],
  ['launched again', {isCopyInfo: true}, ['v1/createRobotBatch']],
  ['no new bot', {}, []],
])('a bot that started without an initial position can be %s as it is', async (_case, params, paths) => {
  const {form, desk} = openGrid(params, {low: 70, firstUSDT: 0});
  await desk.answer({...SUGGESTED, firstUSDT: 0}, RANGES);
  form.gain.commit('50');
  await form.__confirmBtn();
  expect(desk.sent.map(([path]) => path)).toEqual(paths);
});

test('another risk level asks without the values that it changes', async () => {
  const {form, desk} = await openAnswered();
  form.interval.commit('3');
  await desk.answer({...SUGGESTED, interval: 3});
  form.__actionClick(2);
  await settled();
  // The interval of 3 was an edit, yet it is missing here: `byRisk` takes it out, so the service
  // is free to suggest another.
  expect(desk.asked.at(-1)).toEqual({partiality: 2, kind: 6, symbols: ['BTCUSDT'], exchange: 'binance'});
  await desk.answer({...SUGGESTED, interval: 1, partiality: 2});
  expect(form.interval.text).toBe('1');
  form.usdt.commit('30');
  await settled();
  // The 1 that came with the new risk level has replaced the typed 3 for later questions too.
  expect(desk.asked.at(-1)).toMatchObject({usdt: 30, interval: 1});
});
