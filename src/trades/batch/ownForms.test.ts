/** What a change of several bots sends, beside what each bot's own form sends for the same wish. */
import {createService, type Service} from '../../../sandbox/server';
import type {BaseController, FormNavigation} from '../../bots/BaseController';
import {TradeConvergenceDCAController} from '../../bots/convergence/TradeConvergenceDCAController';
import {TradeBotCTASpotController} from '../../bots/cta/TradeBotCTASpotController';
import {TradeDualGridController} from '../../bots/dualGrid/TradeDualGridController';
import {TradeClassicGridController} from '../../bots/grid/classic/TradeClassicGridController';
import {TradeFunnelGridController} from '../../bots/grid/funnel/TradeFunnelGridController';
import {TradeGridController} from '../../bots/grid/TradeGridController';
import {TradeBotFutureController} from '../../bots/martingale/TradeBotFutureController';
import {TradeBotSpotController} from '../../bots/martingale/TradeBotSpotController';
import type {NumberField} from '../../bots/NumberField';
import {RebalancingCustomController} from '../../bots/rebalancing/RebalancingCustomController';
import {TradeBotBetaController} from '../../bots/trend/TradeBotBetaController';
import {changeAccount} from '../../core/accountGuard';
import {AppModel} from '../../core/AppModel';
import {StrategyWindowType} from '../../core/tables/enums';
import {numberText} from '../../core/helpers/amounts';
import {LANAGER_STR} from '../../i18n/lookup';
import {ensureSymbols} from '../../market/symbolList';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {NetManager} from '../../net/NetManager';
import {ReqAction} from '../../net/ReqAction';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {answerByService} from '../../net/testing/serviceAnswers';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {AlertEx} from '../../ui/AlertEx';
import {newInSight} from '../../ui/taps';
import {outcomeOf, type ChangeBot} from '../../bots/batch/BatchRun';
import {launchOfItsForm, proposeAsItsForm} from '../../bots/batch/ownForm';
import {costOfChanged} from '../../bots/orderSize';
import {runningBots} from '../../bots/runningBots';
import {shownTexts, startTest} from '../testing';
import {changeOrderCount, changeOrderSize, costOfSize, orderSizeOf} from './botChanges';

/**
 * Seconds, the unit in which the sandbox clock is moved on. `NOW` below is in milliseconds, so the
 * two can't be added as they are.
 */
const DAYS = 86400;
/**
 * Month 0 is January. The service and jest's fake clock both start from this moment.
 */
const NOW = Date.UTC(2026, 0, 5, 12);

let service: Service;
/**
 * What the service is still working on. `finished` waits until it is empty, and each test gets a
 * new set.
 */
let answers: Set<Promise<unknown>>;
/**
 * The bots of the account that `openFor` has logged in last. Tests that need another state mostly
 * alter a clone.
 */
let bots: VORobots[];

/** Lets time pass until the work is done, while the service answers. */
async function finished<T>(work: Promise<T>): Promise<T> {
  let isDone = false;
  void work.finally(() => (isDone = true));
  while (!isDone) {
    // The app's timers run only when the fake clock is moved, so time passes in steps of 250 ms: a
    // pause of 2000 ms takes eight rounds or so.
    await jest.advanceTimersByTimeAsync(250);
    // A loop and not a single wait, because an answer may lead the app to its next request, which
    // adds to the set. Without it the fake clock would run ahead of a service that works in real
    // time, and requests could time out.
    while (answers.size > 0) await Promise.all(answers);
  }
  return work;
}

/**
 * Logs in and loads what both ways of changing a bot build on: the symbols with the steps of their
 * coins, the assets and the bots. The cookie has to be set before anything is loaded, since it
 * tells whose assets and bots are asked for.
 */
async function openFor(mail: string): Promise<void> {
  const login = {mail, password: 'Demo1234!'};
  // Put to the server directly and not through the app's network layer, so the login doesn't
  // appear among the requests in `FakeHttp.sent`.
  const reply = await service.server.inject({method: 'POST', url: '/api/v2/auth/login', payload: login});
  NetManager.setCookie(reply.json().session);
  await finished(ensureSymbols());
  await finished(WebInterfaceManager.getAssets());
  bots = (await finished(WebInterfaceManager.getRobots(0))).tradingPairData;
  // The array is emptied in place, because it is shared with the test helpers: a new one wouldn't
  // receive their texts. What was shown while loading must not be taken for the result of a
  // change.
  shownTexts.length = 0;
}

// The bots have run for two days at other prices. No request changes them here, so that all tests share one service.
beforeAll(async () => {
  service = await createService({now: () => NOW});
  await service.server.inject({method: 'POST', url: '/sandbox/clock', payload: {seconds: 2 * DAYS}});
});

beforeEach(() => {
  // Only the app's timers are faked. Node's own scheduling stays real, or the service that runs in
  // the same process would never come to answer.
  jest.useFakeTimers({
    now: NOW,
    doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask', 'hrtime'],
  });
  startTest();
  // The clock has been set back: what the last test showed would lie in the future.
  newInSight();
  answers = answerByService(service);
  AppModel.instance.setApiUrl('http://service.test/api/');
  // Taken after `answerByService`, so that the handler in place by then is the one wrapped here.
  // Updates are answered with code 0 and never reach the service, which keeps its bots the same
  // for all tests; everything else is passed on.
  const answer = FakeHttp.answer!;
  FakeHttp.answer = (request) => (request.url.endsWith(ReqAction.UpdateStrategy) ? {code: 0} : answer(request));
  // The message is kept instead of shown, and the promise resolves at once, so a form that waits
  // for its dialog goes on. `outcome` reads the message from `shownTexts`.
  jest.spyOn(AlertEx, 'ShowHelpTips').mockImplementation(async (message) => void shownTexts.push(String(message)));
});
afterEach(() => jest.useRealTimers());

/** What has gone out, or why nothing has. */
function outcome(): unknown {
  // The first update counts. Both ways of changing a bot empty `FakeHttp.sent` before they begin,
  // so it can't be one from an earlier step.
  const [update] = FakeHttp.sent.filter(({url}) => url.endsWith(ReqAction.UpdateStrategy));
  const [reason] = shownTexts;
  // A body that was sent wins over any message. Without one the first message is the reason, and
  // it is undefined if nothing was shown either. The message for an unchanged form gets a fixed
  // wording, which `byTheList` uses too, so that the two can be compared.
  return update?.json ?? (reason === LANAGER_STR('trade_strategy_mutiplie_must_op') ? 'nothing to change' : reason);
}

/**
 * Does what a person does in the bot's own form: opens it for editing, types into one field,
 * leaves the field and confirms. It gives the body that went out, or the message that stood in its
 * way, as the measure for `byTheList`.
 */
async function byItsForm<Form extends BaseController>(
  bot: VORobots,
  Controller: new (navigation: FormNavigation) => Form,
  fieldOf: (form: Form) => NumberField,
  text: string,
): Promise<unknown> {
  FakeHttp.sent = [];
  shownTexts.length = 0;
  // The form works on a copy, so that what it changes doesn't reach the bot that the list is then
  // asked to change.
  const robot = bot.cloneTo();
  const params: Record<string, unknown> = {info: robot.strategy, detailInfo: robot, type: StrategyWindowType.EDIT};
  const form = new Controller({
    getParam: (name: string, fallback?: unknown) => (params[name] ?? fallback) as never,
    isFocused: () => true,
    goBack: () => {},
    popToTop: () => {},
  });
  form.initzation();
  // Two seconds on the fake clock, for what the form loads or delays after it has opened and after
  // each input.
  const pause = () => finished(new Promise((resolve) => void setTimeout(resolve, 2000)));
  await pause();
  const field = fieldOf(form);
  field.type(text);
  // Typing alone isn't the end of an input: the field is committed, as when the person leaves it,
  // before the form is confirmed.
  field.commit();
  await pause();
  // What the form says instead of sending when the input has changed other parameters as well. The
  // person has to confirm once more.
  const notice = LANAGER_STR('trade_bot_parameters_followed', LANAGER_STR(form.confirmText));
  // Taps again only for that notice; any other message, or a sent update, ends the loop. The
  // notice is removed before the next tap, since both the check below and `outcome` look at the
  // first text. Three taps are the limit, so a form that keeps repeating it can't hang the test.
  for (let taps = 0; taps < 3; taps += 1) {
    await finished(form.__confirmBtn());
    if (shownTexts[0] !== notice) break;
    shownTexts.length = 0;
    await pause();
  }
  form.dispose();
  return outcome();
}

/**
 * A copy of the limits that open forms share through the app's model, to show that a change from
 * the list leaves them alone. The dual grid's are kept under a key of their own, so that equal
 * names don't overwrite each other. The list of bots is blanked, because a change renews it first.
 */
function sharedLimits(): object {
  const {GridModelState, DualGridModelState, BotModelState} = AppModel.instance;
  return {...GridModelState, dual: {...DualGridModelState}, ...BotModelState, myRobots: []};
}

/**
 * Carries out a change as a run over several bots would, and gives its result in the same terms as
 * `byItsForm`. The second call for `unread` must use the same `change`: what has been read is kept
 * in its closure by the bot's id, and a newly made one would begin unread again.
 */
async function byTheList(bot: VORobots, change: ChangeBot): Promise<unknown> {
  FakeHttp.sent = [];
  shownTexts.length = 0;
  const before = sharedLimits();
  const run = {isOver: false, isStopping: false};
  let result = await finished(change(bot, run));
  // The person has read what follows, and agrees.
  if (result.kind === 'unread') result = await finished(change(bot, run));
  // Nothing appears on the screen for it, nor changes on an open form.
  expect([shownTexts, sharedLimits()]).toEqual([[], before]);
  // Results with a reason are refusals or losses, whose text is compared with the form's message
  // once the leading name and unit are cut off: "Total (USDT): too small" becomes "too small". The
  // others have either sent something or found nothing to change.
  if (!('reason' in result)) return outcome() ?? 'nothing to change';
  // The form's field stands before the person, so that its message needs no name.
  return result.reason.replace(/^[\w ]+ \((USDT|[A-Z]+)\): /, '');
}

/**
 * Changes a bot by a whole set of parameters. It goes straight to the proposal, without renewing
 * the list or asking whether a new total was read. `send` is called even if the proposal has
 * failed, and its result then tells why.
 */
const byPackage =
  (parameters: VOStrategy): ChangeBot =>
  async (bot) =>
    outcomeOf(await (await proposeAsItsForm(bot, {parameters})).send());

/**
 * Checks each row against its own controller, so that `usdt` or `ladder` must exist on that form,
 * and then widens it. The cast is needed because a function that takes one particular form isn't
 * assignable to one that takes any `BaseController`.
 */
const row = <Form extends BaseController>(
  mail: string,
  kind: number,
  Controller: new (navigation: FormNavigation) => Form,
  size: (form: Form) => NumberField,
  count?: (form: Form) => NumberField,
) => ({mail, kind, Controller, size, count}) as unknown as Row;

interface Row {
  mail: string;
  kind: number;
  Controller: new (navigation: FormNavigation) => BaseController;
  /**
   * The field that gets the text. The test of packages uses it for other parameters too, such as
   * an interval or a profit.
   */
  size: (form: BaseController) => NumberField;
  /**
   * Left out where the number of orders isn't compared; the test then skips that part.
   */
  count?: (form: BaseController) => NumberField;
}

test.each([
  row(
    'trader',
    6,
    TradeGridController,
    ({usdt}) => usdt,
    ({orderCount}) => orderCount,
  ),
  row(
    'trader',
    1,
    TradeBotSpotController,
    ({usdt}) => usdt,
    ({ladder}) => ladder.orderCount,
  ),
  row(
    'trader',
    101,
    TradeBotFutureController,
    ({quantity}) => quantity,
    ({ladder}) => ladder.orderCount,
  ),
  row(
    'demo',
    2,
    TradeClassicGridController,
    ({usdt}) => usdt,
    ({orderCount}) => orderCount,
  ),
  row('demo', 5, TradeFunnelGridController, ({total}) => total),
  row('trader', 7, RebalancingCustomController, ({total}) => total),
  row('trader', 106, TradeDualGridController, ({usdt}) => usdt),
  row(
    'trader',
    107,
    TradeConvergenceDCAController,
    ({usdt}) => usdt,
    ({ladder}) => ladder.orderCount,
  ),
  row(
    'trader',
    201,
    TradeBotBetaController,
    ({quantity}) => quantity,
    ({orderCount}) => orderCount,
  ),
  row(
    'trader',
    51,
    TradeBotCTASpotController,
    ({usdt}) => usdt,
    ({orderCount}) => orderCount,
  ),
])(
  'a bot of the kind $kind gets from the list what its own form sends',
  async ({mail, kind, Controller, ...fields}) => {
    await openFor(`${mail}@korvane.test`);
    const bot = bots.find(({strategy}) => strategy.kind === kind)!;
    // Where `leastSizeOf` reckons with `LEAST_ORDER`, 10 is raised to at least 16, and 83.4 is
    // seldom a multiple of a coin's step. Refusals are compared as well, because both sides return
    // their reason.
    for (const usdt of [10, 83.4, 50_000]) {
      const amounts = orderSizeOf(bot, usdt)!;
      // Forms differ in what they ask for: some take dollars, others coins. The field's first rule
      // key picks the matching figure from the same amounts that the list works with.
      const text = (field: NumberField) => numberText(amounts[field.rule.keys[0] as keyof typeof amounts] as number);
      // This form is never opened. It only serves to find out which key the field has, before
      // `byItsForm` builds the one that is used.
      const field = fields.size(
        new Controller({getParam: (name: string) => ({info: bot.strategy, type: 2})[name]} as never),
      );
      const own = await byItsForm(bot, Controller, fields.size, text(field));
      // The size stands in both arrays so that a failure shows which of them it was.
      expect([usdt, await byTheList(bot, changeOrderSize(usdt))]).toEqual([usdt, own]);
    }
    for (const count of fields.count ? [3, 30] : []) {
      const own = await byItsForm(bot, Controller, fields.count!, String(count));
      // Its orders stay as they are.
      expect(own).not.toHaveProperty('usdt');
      expect([count, await byTheList(bot, changeOrderCount(count))]).toEqual([count, own]);
      // The same wish as a package in which only the number differs from the bot's record: it has
      // to send no more than the form does.
      const parameters = Object.assign(bot.strategy.cloneTo(), {orderCount: count});
      expect([count, await byTheList(bot, byPackage(parameters))]).toEqual([count, own]);
    }
  },
);

test('the total that is named before a change is the one that a pair then has', async () => {
  await openFor('trader@korvane.test');
  const bot = bots.find(({strategy}) => strategy.kind === 107)!;
  // First the reckoning is held against the record: the bot's present size must give the total
  // that it already has. Otherwise the figure for 8 orders below would prove little.
  expect(Math.round(costOfSize(bot, bot.strategy.usdt))).toBe(bot.strategy.USDTLimit);
  // Named before anything is sent, as a panel does. It is rounded because the total sent for this
  // kind is compared as a whole number.
  const named = Math.round(costOfChanged(bot, {orderCount: 8}));
  expect(await byTheList(bot, changeOrderCount(8))).toMatchObject({orderCount: 8, USDTLimit: named});
});

test('the total that is named for a futures martingale is cut to the steps of its coin, as its form sends it', async () => {
  await openFor('follower@korvane.test');
  const bot = bots.find(({strategy}) => strategy.kind === 101)!;
  for (const orderCount of [2, 3, 8]) {
    // Not rounded here: the total is made of whole steps, so it has to equal the one sent exactly.
    const named = costOfChanged(bot, {orderCount});
    expect(await byTheList(bot, changeOrderCount(orderCount))).toMatchObject({orderCount, USDTLimit: named});
  }
});

test.each([
  [2, 7, 'unread', /'Update' replaces: Grid Interval 1% → 2.1\d*%$/],
  [6, 7, 'unread', /'Update' replaces: Price Ceiling \$\d+ → \$\d+, Price Floor \$\d+ → \$\d+$/],
  [6, 3, 'refused', /must be less than \d Grids$/],
  [101, 5, 'done', undefined],
])('for a bot of the kind %d and %d orders, what follows is %s before anything goes out', async (...row) => {
  // Unpacked here because the rows have different types; this `row` hides the helper of the same
  // name.
  const [kind, count, end, reason] = row;
  await openFor('demo@korvane.test');
  FakeHttp.sent = [];
  const bot = bots.find(({strategy}) => strategy.kind === kind)!;
  // Called only once, unlike in `byTheList`, so that `unread` is seen as the result and isn't
  // confirmed at once.
  const result = await finished(changeOrderCount(count)(bot, {isOver: false, isStopping: false}));
  expect(result).toEqual({kind: end, ...(reason && {reason: expect.stringMatching(reason)})});
  // Something goes out only for `done`. `outcome` also gives a message that was shown, so
  // undefined means that the screen stayed quiet as well.
  expect(outcome() === undefined).toBe(end !== 'done');
});

test('a grid that has no floor after the change gets it at the second tap', async () => {
  await openFor('twin@korvane.test');
  const bot = bots.find(({strategy}) => strategy.kind === 6)!;
  const own = await byItsForm(bot, TradeGridController, ({orderCount}) => orderCount, '60');
  // Makes sure that the case is really met: the form itself must end at a floor of 0, or the
  // comparison below would test an ordinary grid.
  expect(own).toMatchObject({low: 0});
  expect(await byTheList(bot, changeOrderCount(60))).toEqual(own);
});

/** Another phone has changed the bot: the next list tells it so. */
const tellNewest = (newest: VORobots) =>
  jest.spyOn(runningBots, 'renew').mockImplementation(async () => {
    // The change looks its bot up after the renewal, so the list has to hold the newest state
    // before this resolves. With false the change would be refused as not loaded, and the run
    // would end.
    AppModel.instance.BotModelState.setMyRobots([newest]);
    return true;
  });

test.each([
  ['its number of orders', changeOrderSize(30), {orderCount: 9}, {}],
  ['the size of its orders', changeOrderCount(6), {}, {usdt: 90}],
  ['the same number', changeOrderCount(6), {orderCount: 9}, {}],
])('where another phone has changed %s, the person reads the new total first', async (_what, change, count, size) => {
  await openFor('trader@korvane.test');
  FakeHttp.sent = [];
  const chosen = bots.find(({strategy}) => strategy.kind === 1)!;
  // `chosen` stays as the panel has shown it. The new total is only noticed because the two
  // differ.
  const newest = chosen.cloneTo();
  Object.assign(newest.strategy, count, size);
  const renew = tellNewest(newest);
  const run = {isOver: false, isStopping: false};
  const result = await finished(change(chosen, run));
  // The result and what went out are checked together: the first call must give the new total and
  // send nothing.
  expect([result, outcome()]).toEqual([
    {kind: 'unread', reason: expect.stringMatching(/^Max Positions \$\d+/)},
    undefined,
  ]);
  // The same `change` and the same bot again: the total has been told by now, so this call sends
  // it.
  expect(await finished(change(chosen, run))).toEqual({kind: 'done'});
  renew.mockRestore();
});

test('where a fall of the price adds a step to each order, the person reads that total first', async () => {
  await openFor('demo@korvane.test');
  const chosen = bots.find(({symbol, strategy}) => strategy.kind === 101 && symbol === 'SOLUSDT')!;
  // Worth 0.395 coins at the price the bot was chosen at. After the fall to 0.92 of it the same
  // dollars come to 0.395 / 0.92, about 0.429 coins, which takes the size past 0.4.
  const usdt = 0.395 * chosen.c;
  const results = [];
  // Each price gets a change of its own, so that the second begins with nothing read. The
  // unchanged price comes first to show that the size alone asks for no second tap.
  for (const price of [chosen.c, 0.92 * chosen.c]) {
    const renew = tellNewest(Object.assign(chosen.cloneTo(), {c: price}));
    results.push((await finished(changeOrderSize(usdt)(chosen, {isOver: false, isStopping: false}))).kind);
    renew.mockRestore();
  }
  expect(results).toEqual(['done', 'unread']);
});

test('the new total of a pair is told as its own form then has it', async () => {
  await openFor('trader@korvane.test');
  const chosen = bots.find(({strategy}) => strategy.kind === 107)!;
  const newest = chosen.cloneTo();
  const {usdt, qtys, USDTLimit} = chosen.strategy;
  // The difference is less than a step of both coins for each order.
  const larger = {usdt: 1.25 * usdt, qtys: qtys.map((each) => 1.25 * each), USDTLimit: 1.25 * USDTLimit};
  Object.assign(newest.strategy, larger);
  const renew = tellNewest(newest);
  const run = {isOver: false, isStopping: false};
  // Kept in a variable because both calls need the same one, which remembers what the first has
  // told.
  const count = changeOrderCount(8);
  const result = await finished(count(chosen, run));
  expect(await finished(count(chosen, run))).toEqual({kind: 'done'});
  const {USDTLimit: sent} = outcome() as VOStrategy;
  // The text begins with the total that the other phone has set, not with the one the bot was
  // chosen with, and ends with exactly what the second call sent.
  expect(result).toMatchObject({reason: `Max Positions $${Math.round(larger.USDTLimit)} → $${sent}`});
  renew.mockRestore();
});

test.each([
  [{interval: 1.5}, '1.5', row('trader', 6, TradeGridController, ({interval}) => interval)],
  [{profit: [2.5, 2.5, 2.5, 2.5, 2.5]}, '2.5', row('trader', 1, TradeBotSpotController, ({ladder}) => ladder.profit)],
  [{threshold: 2}, '2', row('demo', 5, TradeFunnelGridController, ({interval}) => interval)],
  // No price limit follows from these.
  [{gainLimit: 300}, '300', row('demo', 5, TradeFunnelGridController, ({gain}) => gain)],
  [{firstLoss: 3}, '3', row('trader', 106, TradeDualGridController, ({firstLoss}) => firstLoss)],
])('a package with %j changes a bot as its own form does', async (change, text, {mail, kind, Controller, size}) => {
  await openFor(`${mail}@korvane.test`);
  const bot = bots.find(({strategy}) => strategy.kind === kind)!;
  const own = await byItsForm(bot, Controller, size, text);
  expect(await byTheList(bot, byPackage(Object.assign(bot.strategy.cloneTo(), change)))).toEqual(own);
  // Without this, two equal refusals would pass as well. It also shows that a single typed value
  // fills a list: 2.5 becomes the profit of all five orders.
  expect(own).toMatchObject(change);
});

test('a package also changes what a form has no input for', async () => {
  await openFor('trader@korvane.test');
  const bot = bots.find(({strategy}) => strategy.kind === 107)!;
  const change = {profitCall: 0.5, marginCall: 0.3, state: 2};
  const {id, strategy} = bot;
  const sent = await byTheList(bot, byPackage(Object.assign(strategy.cloneTo(), change)));
  // Compared in full, not in part: beside the three changed values only what names the bot and its
  // symbols may go out.
  expect(sent).toEqual({...change, id, ids: [id], symbols: strategy.symbols});
});

test("what a bot's record lacks isn't changed by a package", async () => {
  await openFor('trader@korvane.test');
  const bot = bots.find(({strategy}) => strategy.kind === 101)!;
  // Zeros stand for what the record lacks. They are written into the loaded bot itself, so that
  // the form and the package start from the same gaps.
  Object.assign(bot.strategy, {leverage: 0, qty: 0});
  // One renewal is answered without loading anything, so that it can't bring back a record with
  // its values filled in.
  jest.spyOn(runningBots, 'renew').mockResolvedValueOnce(true);
  const own = await byItsForm(bot, TradeBotFutureController, ({ladder}) => ladder.orderCount, '7');
  expect(await byTheList(bot, byPackage(Object.assign(bot.strategy.cloneTo(), {orderCount: 7})))).toEqual(own);
  // The gap must not be sent as a leverage of 0, nor filled with a default by the way.
  expect(own).not.toHaveProperty('leverage');
});

test.each([
  [5, TradeFunnelGridController],
  [6, TradeGridController],
  [106, TradeDualGridController],
])('a shared grid of the kind %d starts around today’s price, however it is launched', async (kind, Controller) => {
  await openFor('leader@korvane.test');
  const {strategy, c: price} = bots.find((bot) => bot.strategy.kind === kind)!;
  // The shared band lies between 10% and 20% of today's price, far below the market, so a grid
  // that merely copied it would be noticed.
  const info = Object.assign(strategy.cloneTo(), {low: price * 0.1, high: price * 0.2});
  // Opens the form with the given parameters and gives the floor and ceiling it would launch with.
  // If the form proposes nothing both are undefined, which fails the comparison with the numbers
  // below.
  const bandOf = async (params: Record<string, unknown>) => {
    const getParam = (name: string, fallback?: unknown) => ({info, ...params})[name] ?? fallback;
    const form: BaseController = new Controller({getParam, isFocused: () => true} as never);
    form.initzation();
    const order = await finished(form.proposeLaunch());
    form.dispose();
    return [order?.low, order?.high];
  };
  const order = await finished(launchOfItsForm(info));
  // The copied ceiling was at 0.2 of the price, so a floor above 0.5 can't come from the shared
  // band.
  expect(order!.low / price).toBeGreaterThan(0.5);
  for (const params of [{isCopyInfo: true}, {type: StrategyWindowType.FOLLOW}, {type: StrategyWindowType.RELEASE}]) {
    expect(await bandOf(params)).toEqual([order!.low, order!.high]);
  }
});

test('a change that gets no answer is told as such, sent once, and never after a stop or for another account', async () => {
  await openFor('demo@korvane.test');
  const bot = bots.find(({strategy}) => strategy.kind === 101)!;
  const answer = FakeHttp.answer!;
  const updates = () => FakeHttp.sent.filter(({url}) => url.endsWith(ReqAction.UpdateStrategy)).length;
  // Replaces the handler from `beforeEach` for updates only. The request is counted as sent and
  // then loses its connection, so nobody knows whether the service has carried it out.
  FakeHttp.answer = (request) => {
    if (!request.url.endsWith(ReqAction.UpdateStrategy)) return answer(request);
    request.loseConnection();
    return undefined;
  };
  const run = {isOver: false, isStopping: false};
  // `endsRun` is false because one bot without an answer doesn't keep the next from its turn. This
  // is the one update counted at the end.
  expect(await finished(changeOrderCount(5)(bot, run))).toMatchObject({kind: 'lost', endsRun: false});
  // The stop is noticed right after the list has been renewed, before a form is prepared.
  expect(await finished(changeOrderCount(5)(bot, {...run, isStopping: true}))).toEqual({kind: 'left'});
  void changeOrderCount(4)(bot, run);
  // Lets the first of the two get under way before the second starts, so that the change of
  // account meets them at different stages.
  await jest.advanceTimersByTimeAsync(0);
  // The form for this one is still being loaded.
  void changeOrderCount(6)(bot, run);
  // `run.isOver` stays false here, so it isn't the run that holds the two changes back.
  changeAccount();
  // Five seconds on the fake clock, so that a late request or message would have had time to
  // appear before the count.
  await finished(new Promise((resolve) => void setTimeout(resolve, 5000)));
  expect([updates(), shownTexts]).toEqual([1, []]);
});
