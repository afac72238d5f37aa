/** Money that comes or goes, hours that pass, and changes from another phone, while a form is open. */
import {NIM_APPMODEL} from '../core/registry';
import {StrategyWindowType} from '../core/tables/enums';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {StrategyManager} from '../model/StrategyManager';
import {VOStrategy} from '../model/VOStrategy';
import {NetManager} from '../net/NetManager';
import {read} from '../ui/tapTesting';
import {Toast} from '../ui/Toast';
import {FAMILIES, fieldOf, open, running} from './testing/families';
import type {TradeConvergenceDCAController} from './convergence/TradeConvergenceDCAController';
import type {TradeDualGridController} from './dualGrid/TradeDualGridController';
import {TradeClassicGridController} from './grid/classic/TradeClassicGridController';
import type {TrendController} from './indicators/TrendController';
import type {LayoutGridController} from './grid/LayoutGridController';
import {RebalancingCustomController} from './rebalancing/RebalancingCustomController';
import {openForm, settled} from './testing';

const ASSETS = 'v1/assets';
/**
 * The whole sum is also available, so a test sets a balance with one number.
 */
const money = (usdt: number) => ({code: 0, usdt, available: usdt});

describe.each(Object.entries(FAMILIES))('%s', (_name, family) => {
  // The balance changes between the taps without a new answer for the form, so the launch can
  // succeed only if the tap itself asks for the money. 3 USDT don't cover the order, a failed
  // request doesn't count as covered, and 1e6 does. After the failure `confirmLoading` must be
  // down again.
  test('is launched if the money is there at the tap', async () => {
    const {form, desk, tap} = await open(family);
    desk.replies[ASSETS] = money(3);
    expect([await tap(), desk.toasts]).toEqual([[], [expect.stringMatching(/^not covered|notenough/)]]);
    desk.replies[ASSETS] = {code: 500};
    expect([await tap(), desk.toasts[1], form.confirmLoading]).toEqual([[], expect.stringContaining('500'), false]);
    desk.replies[ASSETS] = money(1e6);
    expect([(await tap()).length, desk.toasts[2]]).toEqual([1, 'launched']);
  });

  test('asks anew at each return, and keeps what people have set', async () => {
    // The rule holds for a new bot and for a running one, so the same steps run for both.
    for (const bot of [undefined, await running(family)]) {
      const {form, desk, answer} = await open(family, bot);
      const amount = fieldOf(form, family.amount);
      // Both texts start from the same suggested amount: 100 would give a committed 140 and a
      // later draft of 150.
      const [typed, draft] = [String(Math.round(amount.value * 1.4)), String(Math.round(amount.value * 1.5))];
      amount.commit(typed);
      form.gain.commit('7');
      await answer();
      // Fields whose first key is `high` or `low` are left out of the comparison, so this test
      // claims nothing about the price range.
      const texts = () => form.fields.filter(({rule}) => !/^(high|low)$/.test(rule.keys[0]!)).map(({text}) => text);
      const before = texts();
      const asked = desk.asked.length;
      form.focused();
      await answer();
      // One return asks exactly one question, and its answer must leave the compared texts alone.
      expect([texts(), desk.asked.length]).toEqual([before, asked + 1]);
      // Unlike `commit`, `type` leaves a draft. The answer that comes in meanwhile may neither
      // replace nor settle it, hence the check of `isPending`.
      amount.type(draft);
      form.focused();
      await answer();
      expect([amount.text, amount.isPending]).toEqual([draft, true]);
      // Typing the committed text again must leave no trace of the draft, in this field or in
      // those that follow it.
      amount.type(typed);
      expect(texts()).toEqual(before);
    }
  });
});

test.each([
  ['a classic grid', 'high'],
  ['a classic grid', 'low'],
  ['a spot martingale', 'USDTLimit'],
  ['a futures martingale', 'USDTLimit'],
] as const)('%s whose "%s" was typed is the same after nights and other edits', async (name, key) => {
  const family = FAMILIES[name];
  for (const bot of [undefined, await running(family)]) {
    const {form, answer, market} = await open(family, bot);
    // The form has stood there for hours.
    market.moved *= 0.92;
    const field = fieldOf(form, key);
    // Three significant digits make a number that a person might type: 95.3 × 1.07 = 101.971
    // becomes 102.
    field.commit(String(Number((field.value * 1.07).toPrecision(3))));
    await answer();
    const texts = () => form.fields.map(({text}) => text);
    const before = texts();
    // The factors add up on each other: with the 0.92 from above, the market stands at 0.92, 0.874
    // and about 0.891 of where it began. The first round is a return without any move.
    for (const moved of [1, 0.95, 1.02]) {
      market.moved *= moved;
      form.focused();
      await answer();
      expect(texts()).toEqual(before);
    }
    const amount = fieldOf(form, family.amount);
    // In a martingale the first order and the total follow each other, so a new first order would
    // rightly replace the typed total. Where the total was typed, another parameter is edited
    // instead.
    if (key !== 'USDTLimit') amount.commit(String(amount.value * 2));
    else fieldOf(form, 'margin').commit('6');
    await answer();
    // Other fields may follow this last edit, so only the typed field and the take-profit are held
    // to their earlier texts.
    expect([field.text, fieldOf(form, 'profit').text]).toEqual([
      before[form.fields.indexOf(field)],
      before[form.fields.indexOf(fieldOf(form, 'profit'))],
    ]);
  }
});

test('after a night, a pair buys for its amount what that buys now', async () => {
  const family = FAMILIES['a convergence bot'];
  for (const bot of [undefined, await running(family)]) {
    const {form, answer, market} = await open(family, bot);
    fieldOf(form, 'usdt').commit('20000');
    await answer();
    market.moved *= 1.2;
    form.focused();
    await answer();
    const {legs} = form as unknown as TradeConvergenceDCAController;
    // The 20000 are split into two legs of 10000. Quantities kept from before the move would be
    // worth about 12000 each, far beyond the 100 allowed here.
    for (const {worth} of legs) expect(Math.abs(worth - 10000)).toBeLessThan(100);
  }
});

test('after a night, the changed lines of a running dual grid lie around the price of now', async () => {
  const family = FAMILIES['a dual grid'];
  const {form, answer, market} = await open(family, await running(family));
  market.drift = 1;
  for (const [key, text] of [
    ['orderCount', '25'],
    ['qty', '203'],
  ] as const) {
    fieldOf(form, key).commit(text);
    await answer();
  }
  // Destructuring copies the two numbers before the market moves. Read from the form later, they
  // would already be the new ones and the ratio below would say nothing.
  const {lowValue, highValue} = form as unknown as TradeDualGridController;
  market.moved *= 1.2;
  form.focused();
  await answer();
  fieldOf(form, 'qty').commit('210');
  await answer();
  const now = form as unknown as TradeDualGridController;
  // Both ends have to move by the market's own factor of 1.2, so the range keeps its proportions
  // around the new price.
  expect([now.lowValue / lowValue, now.highValue / highValue]).toEqual([expect.closeTo(1.2), expect.closeTo(1.2)]);
});

test.each([
  ['a convergence bot', {profitCall: 0.5, marginCall: 0.4}],
  ['a classic grid', {partiality: 2}],
  ['an AI grid', {profitCall: 0.5, marginCall: 0.4}],
  ['a spot martingale', {filter: 1, direction: 1}],
] as const)('more money for %s changes nothing that its form doesn’t show', async (name, unseen) => {
  const family = FAMILIES[name];
  // The answer carries 0 for each of these keys while the bot has values of its own. A form that
  // took the zeros over without showing them would send them as changes, which the last check
  // would find.
  const others = Object.fromEntries(Object.keys(unseen).map((key) => [key, 0]));
  const own = Object.assign(await running(family), unseen);
  const {form, tap, answer} = await open(family, own, 1, ({swicthParam}) => void Object.assign(swicthParam, others));
  const amount = fieldOf(form, family.amount);
  amount.commit(String(Math.round(amount.value * 1.5)));
  await answer();
  const [sent] = await tap();
  // Without this check, an update that lacks the new amount would pass the one below.
  expect(sent).toHaveProperty(family.amount);
  expect(Object.keys(unseen).filter((key) => key in sent!)).toEqual([]);
});

test('a wrong number is refused at once, also while the balance takes its time', async () => {
  const {form, desk, tap} = await open(FAMILIES['an AI grid']);
  // The balance can't be had at all here, yet the toast is about the interval: the typed numbers
  // are checked without waiting for the money.
  desk.replies[ASSETS] = {code: 500};
  fieldOf(form, 'interval').commit('99');
  expect([await tap(), desk.toasts]).toEqual([[], [expect.stringMatching(/^trade_bot_grid_profit_lessthan/)]]);
});

// The last column is the number of updates that go out although the request for the balance fails.
test.each([
  ['a stop-loss needs no balance', ({lost}: TradeClassicGridController) => lost.commit('5'), 1],
  ['more money needs it', ({usdt}: TradeClassicGridController) => usdt.commit('30'), 0],
])('an update with %s', async (_name, edit, sent) => {
  const {form, desk, tap} = await open(FAMILIES['a classic grid'], await running(FAMILIES['a classic grid']));
  desk.replies[ASSETS] = {code: 500};
  edit(form as never);
  expect([(await tap()).length, form.confirmLoading]).toEqual([sent, false]);
});

test('whoever leaves while the balance is on its way has called the launch off', async () => {
  const {form, desk, tap} = await open(FAMILIES['an AI grid']);
  // The tap isn't awaited yet, so the page loses its focus while the launch is still under way.
  // After that neither an order nor a toast may follow.
  const tapped = tap();
  desk.isFocused = false;
  expect([await tapped, desk.toasts, form.confirmLoading]).toEqual([[], [], false]);
});

test('a running basket takes the money that has come since it was opened', async () => {
  // Going from 400 to 600 takes 200 more. A balance of 100 is refused, and 200 is exactly enough,
  // so the limit itself is tested too.
  const basket = {kind: 3, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [50, 50], USDTLimit: 400};
  const {form, desk} = openForm(RebalancingCustomController, basket, {
    type: StrategyWindowType.EDIT,
    detailInfo: {id: 7},
  });
  await settled();
  // Whatever was sent during opening is dropped, so that `desk.sent` tells only of the taps.
  desk.sent.length = 0;
  desk.replies[ASSETS] = money(100);
  form.total.commit('600');
  await form.__confirmBtn();
  expect([desk.toasts.length, desk.sent]).toEqual([1, []]);
  await read();
  desk.replies[ASSETS] = money(200);
  await form.__confirmBtn();
  expect(desk.toasts[1]).toBe('trade_bot_edit_succ');
});

test('whoever comes and goes on a slow line waits for one answer more, not for one a return', async () => {
  const {form, desk, tap} = await open(FAMILIES['an AI grid']);
  const asked = desk.asked.length;
  for (let times = 0; times < 5; times++) form.focused();
  // Five returns cost two questions: one that is already on its way, and one more that stands for
  // the other returns. The tap still launches once they are answered.
  expect([(await tap()).length, desk.asked.length - asked]).toEqual([1, 2]);
  // The mask says that the time is up only once both answers have had theirs.
  const limits = jest.mocked(Toast.showLoading).mock.calls.map(([, limit = 0]) => limit);
  // Two answers in a row may each use up their full time. A mask with a shorter limit would give
  // up while the second could still come.
  expect(Math.max(...limits)).toBeGreaterThan(2 * NetManager.TIME_OUT);
});

test('a trailing profit stays beside its take-profit', async () => {
  const {form, answer} = await open(FAMILIES['a spot trend bot']);
  const [profit, trailing] = [fieldOf(form, 'profit'), fieldOf(form, 'profitCall')];
  profit.commit('5');
  trailing.commit('1');
  form.focused();
  await answer();
  // The record is checked besides the fields, as a field could still show 1 after the record has
  // lost it.
  expect([profit.value, trailing.value, form.record.profitCall]).toEqual([5, 1, 1]);
});

const GRID = {kind: 2, symbols: ['BTCUSDT'], usdt: 20, qty: 0.2, orderCount: 4, profit: [0.8], high: 110, low: 70};

test('what a return changes has to be read before it is launched, but not another balance', async () => {
  const {form, desk} = openForm(TradeClassicGridController, GRID);
  await desk.answer(GRID);
  // No time for reading passes between an answer and the tap, so a tap right after a visible
  // change counts as one made unread.
  desk.readingTime = 0;
  form.focused();
  // Only the balance differs in this answer, so the launch goes ahead at once. The next answer
  // moves the range from 70–110 to 90–140, and the tap after it merely tells of the change, with
  // `high` among the fields that followed.
  await desk.answer(GRID, {systemParam: {lastPrice: 100, asset: {freeSpot: 700}} as never});
  await form.__confirmBtn();
  expect([desk.toasts, form.userBalance]).toEqual([['launched'], 700]);
  form.focused();
  await desk.answer({...GRID, high: 140, low: 90}, {systemParam: {lastPrice: 125} as never});
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['launched', 'trade_bot_parameters_followed trade_bot_start']);
  expect(form.followed).toContain('high');
});

test('a renewal takes nobody the result of a back-test, and its refusal is told to whoever asks again', async () => {
  const {form, desk} = openForm(TradeClassicGridController, GRID);
  await desk.answer(GRID);
  // `end` receives the promise's own resolver, which keeps the back-test running until the test
  // lets it finish.
  let end = (_result: object) => {};
  desk.replies['v1/simulate'] = new Promise<object>((resolve) => (end = resolve));
  const tested = form.__backTestAIClick();
  // One renewal with another `high` arrives during the back-test and one after it. The result of
  // 2.5% has to outlast both.
  form.focused();
  await desk.answer({...GRID, high: 111});
  end({code: 0, profit: 2.5});
  await tested;
  form.focused();
  await desk.answer({...GRID, high: 111});
  expect(form.backTestName).toBe('trade_bot_roi_month 2.5%');
  const refuse = async () => {
    await settled();
    // The third argument of the latest `AIStrategy` call is its callback for a failure; calling it
    // by hand makes that question fail.
    jest.mocked(StrategyManager.ins.AIStrategy).mock.lastCall![2]!(30004);
    await desk.answer();
  };
  form.focused();
  await refuse();
  // A refused renewal that nobody asked for sets `suggestionFailed` in silence. The same refusal
  // after `askAgain` gives a toast.
  expect([form.suggestionFailed, desk.toasts]).toEqual([true, []]);
  form.askAgain();
  await refuse();
  expect(desk.toasts).toHaveLength(1);
});

test('a take-profit that the price has passed meanwhile is refused', async () => {
  const {form, desk} = openForm(TradeClassicGridController, GRID);
  await desk.answer(GRID);
  form.chooseGainType(2);
  form.gain.commit('104');
  form.focused();
  // The target of 104 was set before this answer puts the price at 106. The target now lies below
  // the price, so nothing is sent, and the toast names the 106 that it has to exceed.
  await desk.answer(GRID, {systemParam: {lastPrice: 106, asset: {freeSpot: 1000}} as never});
  await form.__confirmBtn();
  expect([desk.sent, desk.toasts]).toEqual([[], ['trade_bot_profit_price_morethan 106 USDT']]);
});

test.each(Object.entries(FAMILIES))(
  'what another phone has changed of %s stays, or gives way to the form after a question',
  async (_name, family) => {
    const bot = await running(family);
    const {form, desk, tap} = await open(family, bot);
    // The other phone's state is built on a clone, so `bot` stays what the form was opened with
    // while the shared model holds something newer.
    const changeElsewhere = (fields: object) =>
      NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: Object.assign(bot.cloneTo(), fields)} as never]);
    changeElsewhere({lostLimit: 9, side: 1 - bot.side});
    form.gain.commit('7');
    // Only the form's own change is sent, with what identifies the bot. The other phone's
    // stop-loss and side are left out, so they stay.
    const update = {gainLimit: 7, symbols: bot.symbols, id: 7, ids: [7]};
    expect(await tap()).toEqual([update]);
    // Now both sides have set the take-profit, 7 here and 5 there. That is a conflict, and without
    // an OK nothing is sent.
    changeElsewhere({lostLimit: 9, gainLimit: 5});
    desk.toasts.length = 0;
    expect([await tap(), desk.toasts]).toEqual([[], ['dialog undefined: trade_bot_changed_since']]);
    jest.mocked(Alert.alert).mockResolvedValueOnce(ALERT_BTN_TYPE.OK);
    // After the OK the form wins as a whole: its empty stop-loss goes along as 0 and replaces the
    // 9.
    expect(await tap()).toEqual([{...update, lostLimit: 0}]);
  },
);

test.each([
  ['a spot martingale', {smart: 1}, {margin: [9], profit: [4], high: 1, AIProfit: 4}],
  ['an AI grid', {smart: 1}, {interval: 2.2, equiratio: 1.01, low: 0.1}],
  ['a futures martingale', {smart: 0}, {usdt: 90, USDTLimit: 9000, side: 1, lostLimit: 9}],
  ['a futures trend bot', {smart: 0}, {usdt: 90, USDTLimit: 900, AIMargin: 3}],
] as const)('what changes by itself on %s holds up no update', async (name, own, moved) => {
  const family = FAMILIES[name];
  const bot = Object.assign(await running(family), own);
  const {form, desk, tap, answer} = await open(family, bot);
  const size = fieldOf(form, family.amount);
  size.commit(String(Math.round(size.value * 1.5)));
  // Another risk brings other parameters.
  if (own.smart) (form as unknown as LayoutGridController).__actionClick(2);
  // One answer can lead to another question, so answers are given until the form has stopped
  // asking.
  while (form.isSuggesting) await answer();
  NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: Object.assign(bot.cloneTo(), moved)} as never]);
  // The moved values differ from those the form was opened with, yet the first tap must get
  // through without a question.
  expect([(await tap()).length, desk.toasts]).toEqual([1, ['trade_bot_edit_succ']]);
});

test.each([
  ['a spot martingale', {margin: [5, 6], profit: [2]}],
  ['a convergence bot', {margin: [5], profit: [2]}],
  ['an AI grid', {interval: 1.5}],
  ['a dual grid', {interval: 1.5}],
] as const)(
  'more orders for %s leave it what AI Mode has fitted meanwhile, as its form shows first',
  async (name, fitted) => {
    const family = FAMILIES[name];
    const bot = Object.assign(await running(family), {smart: 1});
    const {form, desk, tap, answer} = await open(family, bot);
    const now = Object.assign(bot.cloneTo(), fitted);
    NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: now} as never]);
    const orderCount = bot.orderCount + 1;
    fieldOf(form, 'orderCount').commit(String(orderCount));
    // The first tap sends nothing. It has the form take up the fitted values and tells the user to
    // look at them; the second tap below sends them.
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_changed_check trade_bot_save_params']]);
    while (form.isSuggesting) await answer();
    const [sent] = await tap();
    for (const [key, value] of Object.entries({...fitted, orderCount})) {
      // `flat` treats single numbers and lists alike, and `slice` compares just the fitted
      // entries, as another order can make the list longer. A key that wasn't sent is read from
      // `now`, since the bot keeps its value.
      const entries = [value].flat() as number[];
      expect([sent![key] ?? now[key as 'margin']].flat().slice(0, entries.length)).toEqual(entries);
    }
    // A new interval must also give a new floor, here one above the floor with which the form was
    // opened.
    if ('interval' in fitted) expect(sent!.low).toBeGreaterThan(bot.low);
  },
);

test.each(['an AI grid', 'a dual grid'] as const)(
  'whoever ends the AI Mode of %s reads first with which interval it goes on',
  async (name) => {
    const bot = Object.assign(await running(FAMILIES[name]), {smart: 1});
    const {form, desk, tap, answer} = await open(FAMILIES[name], bot);
    const now = Object.assign(bot.cloneTo(), {interval: 1.5});
    NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: now} as never]);
    (form as unknown as LayoutGridController).setAI(false);
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_changed_check trade_bot_save_params']]);
    while (form.isSuggesting) await answer();
    // The array is filled from left to right, so the text is read before the tap: 1.5 stands on
    // the form before `smart: 0` goes out.
    expect([fieldOf(form, 'interval').text, await tap()]).toEqual(['1.5', [expect.objectContaining({smart: 0})]]);
  },
);

test('new weights don’t bring back a coin that another phone has replaced', async () => {
  const basket = Object.assign(new VOStrategy(), {kind: 3, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [50, 50]});
  const {form, desk} = openForm(RebalancingCustomController, basket, {
    type: StrategyWindowType.EDIT,
    detailInfo: {id: 7, strategy: basket.cloneTo()},
  });
  await settled();
  desk.sent.length = 0;
  const now = Object.assign(basket.cloneTo(), {symbols: ['BTCUSDT', 'ADAUSDT']});
  NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: now} as never]);
  // Weights belong to coins by their position. The 40 was meant for ETHUSDT but would now fall to
  // ADAUSDT, so the form has to ask before it sends anything.
  form.change({margin: [60, 40]});
  await form.__confirmBtn();
  expect([desk.toasts.at(-1), desk.sent]).toEqual(['dialog undefined: trade_bot_changed_since', []]);
});

test('after an update whose answer was lost, its form makes the change or takes it back', async () => {
  const family = FAMILIES['an AI grid'];
  const bot = await running(family);
  const {form, desk, tap} = await open(family, bot);
  // The model already holds the 5, as after an update that got through although its answer didn't.
  // Committing the same 5 then ends in success with nothing sent.
  NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: Object.assign(bot.cloneTo(), {gainLimit: 5})} as never]);
  form.gain.commit('5');
  jest.mocked(Alert.alert).mockResolvedValueOnce(ALERT_BTN_TYPE.OK);
  expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_edit_succ']]);
  form.gain.commit('');
  // The form was opened without a take-profit, yet clearing the field is a change against the 5
  // that the bot has now, so a 0 has to be sent.
  expect(await tap()).toMatchObject([{gainLimit: 0}]);
  // With no robot left in the model there is nothing to update, which is told in place of sending.
  NIM_APPMODEL.BotModelState.setMyRobots([]);
  expect([await tap(), desk.toasts.at(-1)]).toEqual([[], 'trade_bot_gone']);
});

test('an update whose answer was lost is taken back by what the bot had before', async () => {
  const family = FAMILIES['an AI grid'];
  const bot = await running(family);
  const {form, desk, tap, answer} = await open(family, bot);
  const count = fieldOf(form, 'orderCount');
  const change = async (orderCount: number) => {
    count.commit(String(orderCount));
    while (form.isSuggesting) await answer();
    return tap();
  };
  const orderCount = bot.orderCount + 1;
  desk.replies['v1/updateStrategy'] = {code: 500};
  expect(await change(orderCount)).toMatchObject([{orderCount}]);
  NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: Object.assign(bot.cloneTo(), {orderCount})} as never]);
  jest.mocked(Alert.alert).mockResolvedValueOnce(ALERT_BTN_TYPE.OK);
  // The form goes back to the number it was opened with. Measured against that alone nothing has
  // changed, but the bot has one order more by now, so the old number must be sent.
  expect(await change(bot.orderCount)).toMatchObject([{orderCount: bot.orderCount}]);
});

describe.each(['a futures martingale', 'a spot martingale', 'an AI grid', 'a dual grid', 'a convergence bot'] as const)(
  '%s in AI Mode',
  (name) => {
    const openOwn = async (own: VOStrategy) => {
      const bot = await open(FAMILIES[name], own);
      const edit = async (change: (form: LayoutGridController) => void) => {
        change(bot.form as unknown as LayoutGridController);
        while (bot.form.isSuggesting) await bot.answer();
      };
      return {...bot, edit};
    };
    // The model gets a clone, so later changes to `strategy` can't reach it unnoticed.
    const keep = (strategy: VOStrategy) =>
      NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: strategy.cloneTo()} as never]);

    test('is again all that its form shows, after a risk whose answer was lost', async () => {
      const own = Object.assign(await running(FAMILIES[name]), {smart: 1});
      const {desk, tap, edit} = await openOwn(own);
      desk.replies['v1/updateStrategy'] = {code: 500};
      await edit((form) => form.__actionClick(2));
      // The ids are split off so that `riskier` holds parameters alone. The `{}` keeps this line
      // from throwing if nothing was sent; the count below then fails instead.
      const [{id, ids, ...riskier} = {}] = await tap();
      keep(Object.assign(own.cloneTo(), riskier));
      await edit((form) => form.__actionClick(own.partiality));
      jest.mocked(Alert.alert).mockResolvedValueOnce(ALERT_BTN_TYPE.OK);
      const asBefore = Object.keys(riskier).map((key) => [key, own[key as 'margin']]);
      // A riskier choice has to have sent several parameters, or the comparison below would prove
      // little.
      expect(asBefore.length).toBeGreaterThan(2);
      // Each parameter that the lost update carried must go back to its former value, not just the
      // risk itself.
      expect(await tap()).toEqual([{...Object.fromEntries(asBefore), id, ids}]);
    });

    test('asks before it takes another number of orders with a risk that another phone has chosen', async () => {
      const own = Object.assign(await running(FAMILIES[name]), {smart: 1});
      const {desk, tap, edit} = await openOwn(own);
      await edit((form) => fieldOf(form as never, 'orderCount').commit(String(own.orderCount + 1)));
      // The new number of orders was fitted to the form's own risk, while the bot now runs with
      // another. The two don't belong together, so the form asks.
      keep(Object.assign(own.cloneTo(), {partiality: 2}));
      expect([await tap(), desk.toasts]).toEqual([[], ['dialog undefined: trade_bot_changed_since']]);
    });
  },
);

test.each([
  ['lines', {orderCount: 26}, 'firstUSDT'],
  ['first grids', {firstUSDT: 7}, 'orderCount'],
])(
  'a floor that was worked out for the %s of an AI grid isn’t given to those of another phone',
  async (_, elsewhere, edited) => {
    const family = FAMILIES['an AI grid'];
    const own = Object.assign(await running(family), {smart: 1});
    const {form, desk, tap, answer} = await open(family, own);
    // The other phone has changed one of the two figures, and the bot's floor has moved down by a
    // tenth with it. The form then edits the other figure, so its own floor was worked out for a
    // pair that no longer exists.
    const now = Object.assign(own.cloneTo(), elsewhere, {low: own.low * 0.9});
    NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: now} as never]);
    const field = fieldOf(form, edited);
    field.commit(String(field.value + 2));
    while (form.isSuggesting) await answer();
    expect([await tap(), desk.toasts]).toEqual([[], ['dialog undefined: trade_bot_changed_since']]);
  },
);

test('whoever agrees to what the form of a copy shows leaves its leader what he has changed', async () => {
  const family = FAMILIES['a futures martingale'];
  const own = Object.assign(await running(family), {followId: 3});
  const {form, tap} = await open(family, own);
  // Risk, margin and `free` are the leader's to change; the take-profit of 9 clashes with the
  // follower's own 7 and brings up the question. The OK settles that clash alone: the update holds
  // the two limits and none of the leader's three.
  const elsewhere = {partiality: 2, margin: [4], free: 1, gainLimit: 9};
  NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: Object.assign(own.cloneTo(), elsewhere)} as never]);
  form.lost.commit('8');
  form.gain.commit('7');
  jest.mocked(Alert.alert).mockResolvedValueOnce(ALERT_BTN_TYPE.OK);
  expect(await tap()).toEqual([{gainLimit: 7, lostLimit: 8, symbols: own.symbols, id: 7, ids: [7]}]);
});

test.each([
  ['indicators', {fastPeriod: 33, slowPeriod: 99, interval: '4h'}, {}],
  ['indicators and the stop-loss', {fastPeriod: 33, lossType: 1, atrMult: 0}, {margin: [7]}],
])(
  'a follower’s own stop-loss leaves a trend bot what its leader has changed meanwhile: %s',
  async (_, trend, others) => {
    const family = FAMILIES['a futures trend bot'];
    const own = Object.assign(await running(family), {followId: 3, display: 2});
    const {form, tap} = await open(family, own);
    const now = Object.assign(own.cloneTo(), others);
    Object.assign(now.trend, trend);
    NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: now} as never]);
    (form as unknown as TrendController).stop.commit('4.5');
    // `trend` is sent as one object, so it must carry the leader's new values, such as the
    // `fastPeriod` of 33, with just the stop-loss of the follower put in. In the second row the
    // changed `margin` goes to `[0]` with it.
    const stop = {trend: {...now.trend, lossType: 2, atrMult: 4.5}, ...('margin' in others && {margin: [0]})};
    expect(await tap()).toEqual([{...stop, symbols: own.symbols, id: 7, ids: [7]}]);
  },
);

test.each(['a classic grid', 'an AI grid', 'a dual grid', 'a spot martingale', 'a futures martingale'] as const)(
  'whoever gives %s more money sees first what its leader has changed meanwhile, and doesn’t undo it',
  async (name) => {
    const family = FAMILIES[name];
    const own = Object.assign(await running(family), {followId: 3});
    const {form, desk, tap, answer} = await open(family, own);
    // The leader adds two orders and raises each factor by 0.2, which changes what the follower's
    // money is spread over.
    const leaders = {orderCount: own.orderCount + 2, multiply: own.multiply.map((factor) => factor + 0.2)};
    NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, strategy: Object.assign(own.cloneTo(), leaders)} as never]);
    const amount = fieldOf(form, family.amount);
    form.lost.commit('8');
    // The second one puts the first back.
    for (const text of ['1.5', '1', '1.5'].map((times) => String(Math.round(amount.value * Number(times))))) {
      // The three texts are worked out before the first commit, so they refer to the same start:
      // from 100 they are 150, 100 and 150.
      amount.commit(text);
    }
    while (form.isSuggesting) await answer();
    const {value} = amount;
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_changed_check trade_bot_save_params']]);
    while (form.isSuggesting) await answer();
    // Taking up the leader's values may not cost the follower his own amount and stop-loss.
    expect([amount.value, form.lost.value]).toEqual([value, 8]);
    expect(form.record).toMatchObject(leaders);
    const [sent] = await tap();
    expect(sent).toMatchObject({[family.amount]: value, lostLimit: 8});
    // The form shows the leader's values but doesn't send them, as they are no change of the
    // follower's.
    expect(Object.keys(leaders).filter((key) => key in sent!)).toEqual([]);
  },
);
