/** Classic and funnel grids for several coins, against the suggestions of the local service. */
import {suggest} from '../../../sandbox/world/suggestions';
import {changeAccount} from '../../core/accountGuard';
import * as overlays from '../../ui/overlay/overlayHost';
import type {BatchRun} from '../batch/BatchRun';
import {openForm, settled, type FormDesk} from '../testing';
import {TradeClassicGridController} from './classic/TradeClassicGridController';
import {TradeFunnelGridController} from './funnel/TradeFunnelGridController';
import type {GuidedGridController} from './GuidedGridController';

const PRICES: Record<string, number> = {BTCUSDT: 60000, ETHUSDT: 2000, ADAUSDT: 0.4};
/**
 * The order matters: the coins are launched in it, and the tests compare the requests with this
 * list as it stands.
 */
const symbols = Object.keys(PRICES);
/** It is traded little, and allows fewer grids. */
const SMALL = 'ZRXUSDT';
/**
 * Serves both as the start of the request path and as the key under which a test sets the reply.
 */
const CREATE = 'v1/createRobot';

type Suggestion = ReturnType<typeof suggest>;
/** Changes the answer about one coin; false lets its question fail. */
type Damage = (data: Suggestion) => unknown;

/**
 * The run of the latest launch, taken from the panel that shows it, since the form doesn't hand it
 * to the test.
 */
let run: BatchRun<string>;
/**
 * Counts the questions already answered, across all calls of serve in a test. It belongs to one
 * desk, so a test that opens a second form has to set it back to 0.
 */
let answered: number;
beforeEach(() => {
  answered = 0;
  jest.spyOn(overlays, 'showOverlay').mockImplementation((panel: any) => {
    // An overlay without a run leaves the last one in place.
    run = panel.props.run ?? run;
    return {remove() {}} as never;
  });
});

/** Answers every question that is open or follows. */
async function serve(desk: FormDesk, damages: Record<string, Damage> = {}) {
  // The length is read again on each pass, so questions that an answer brings about are served as
  // well. The index moves on before the await, so two calls running at once don't answer the same
  // question.
  for (await settled(); answered < desk.asked.length;) {
    const body = desk.asked[answered++]!;
    const price = PRICES[body.symbols[0]] ?? 0.32;
    const facts = {...body, price, prices: [price], atr: 2, freeSpot: 1000, freeMargin: 0};
    const data = suggest(body.kind, body, facts as never);
    // A damage changes the data in place. Only a returned false makes the question fail; undefined
    // or an object lets the changed answer through.
    const fails = damages[body.symbols.join()]?.(data) === false;
    await desk.answer(fails ? undefined : data.swicthParam, data as never);
  }
}

async function openClassic() {
  // The band from 1 to 3 fits none of the three coins, so a correct band in a request must come
  // from that coin's own answer.
  const {form, desk} = openForm(TradeClassicGridController, {kind: 2, symbols, high: 3, low: 1}, {isBatch: true});
  await serve(desk);
  for (const [field, text] of [
    [form.orderCount, '10'],
    [form.interval, '1.5'],
    [form.usdt, '30.5'],
    [form.lost, '50'],
  ] as const) {
    // Each edit may ask anew, and its answer is given before the next edit.
    field.commit(text);
    await serve(desk);
  }
  return {form, desk};
}

async function openFunnel() {
  const {form, desk} = openForm(TradeFunnelGridController, {kind: 5, symbols}, {isBatch: true});
  await serve(desk);
  form.total.commit('300');
  return {form, desk};
}

/**
 * Taps twice and serves at the same time, because each coin's launch waits for its answer before
 * it can go on.
 */
const launch = (form: GuidedGridController, desk: FormDesk, damages?: Record<string, Damage>) =>
  Promise.all([form.__confirmBtn(), form.__confirmBtn(), serve(desk, damages)]);
const launched = ({sent}: FormDesk) => sent.filter(([path]) => path.startsWith(CREATE)).map(([, body]) => body);
const coins = (desk: FormDesk) => launched(desk).map((body) => body.symbols.join());
const failures = () => run.failures.map(({bot, reason}) => `${bot} ${reason}`);

test('each classic grid gets what was typed, in a band around its own price', async () => {
  const {form, desk} = await openClassic();
  await launch(form, desk);
  // In spite of the double tap there is one request per coin, one toast and one step back.
  expect([coins(desk), desk.toasts, desk.routeCalls.mock.calls]).toEqual([symbols, ['launched'], [['goBack']]]);
  expect(desk.asked.filter((question) => question.symbols.length !== 1)).toEqual([]);
  for (const body of launched(desk)) {
    const price = PRICES[body.symbols[0]]!;
    expect(body).toMatchObject({usdt: 30.5, orderCount: 10, profit: [1.5], USDTLimit: 305, lostLimit: 50});
    // Ten grids of 1.5% span 15% of the price, here from 0.89 to 1.04 of it, whatever the coin
    // costs.
    expect([body.low / price, body.high / price]).toEqual([expect.closeTo(0.89), expect.closeTo(1.04)]);
    // The quantity must be worth the typed 30.5 at the coin's own price. One digit of precision
    // allows for the rounding of quantities.
    expect((body.qty * price) / 30.5).toBeCloseTo(1, 1);
  }
});

test('each funnel grid gets the typed total over its own floor', async () => {
  const {form, desk} = await openFunnel();
  await launch(form, desk);
  // Each floor is 60% of its coin's price, such as 36000 of 60000, and usdt is half of the total
  // of 300.
  expect(launched(desk)).toMatchObject([36000, 1200, 0.24].map((low) => ({low, USDTLimit: 300, usdt: 150})));
});

test('the balance must cover the bots of all coins together', async () => {
  const classic = await openClassic();
  classic.form.usdt.commit('40');
  await launch(classic.form, classic.desk);
  // Three coins with ten grids of 40 need 1200, while the balance is 1000. The usual 30.5 needs
  // 915 and fits.
  expect([classic.desk.toasts, launched(classic.desk)]).toEqual([['not covered 1200/1000'], []]);

  answered = 0;
  const {form, desk} = await openFunnel();
  // Three times 334 is 1002, just over the balance of 1000; 333 would still fit.
  form.total.commit('334');
  // No answers are served here: the refusal must come without waiting for a coin's suggestion.
  await form.__confirmBtn();
  expect([desk.toasts, launched(desk)]).toEqual([['help trade_bot_totalusdt_spot_notenough'], []]);
});

test('a funnel grid names the least total of its kind, and launches with it', async () => {
  const {form, desk} = await openFunnel();
  form.total.commit('99');
  await launch(form, desk);
  expect([desk.toasts[0], form.total.message]).toEqual(['trade_bot_total_usdt_morethan 100', '100~100000']);
  form.total.commit('100');
  await launch(form, desk);
  expect(coins(desk)).toEqual(symbols);
});

test('while the total of one funnel grid is unreadable, all together have none either', async () => {
  const {form} = await openFunnel();
  // Three coins at 300 each.
  expect(form.needOfAll).toBe(900);
  form.total.type('205.5');
  // The sum must not keep the 900 of the last readable total.
  expect(form.needOfAll).toBe(0);
});

const withValues = (values: object) => (data: Suggestion) => Object.assign(data.swicthParam, values);
const withRange = (key: string, min: number) => (data: Suggestion) => (data.rangeParam[key] = {min, max: 1000});

// In each row the damaged answer contradicts what the form shows: a quantity for 50 instead of
// 30.5, a band for 30 grids instead of 10, or a minimum of 40 or 400 above the typed 30.5 or 300.
// The damage reaches ETHUSDT at launch only, after the form has been filled in.
test.each<[string, typeof openClassic | typeof openFunnel, Damage, string]>([
  ['no suggestion', openClassic, () => false, 'trade_launch_no_suggestion'],
  ['no band', openClassic, withValues({low: 0}), 'trade_launch_no_fit'],
  ['the quantity of another amount', openClassic, withValues({usdt: 50}), 'trade_launch_no_fit'],
  ['the band of another count', openClassic, withValues({orderCount: 30}), 'trade_launch_no_fit'],
  ['a higher minimum', openClassic, withRange('usdtRange', 40), 'trade_bot_grid_usdt_morethan 40'],
  ['no floor', openFunnel, withValues({low: 0}), 'trade_launch_no_fit'],
  ['a higher least total', openFunnel, withRange('USDTLimitRange', 400), 'trade_bot_total_usdt_morethan 400'],
])('a coin with %s is left out and named; a second tap launches it alone', async (_name, open, damage, reason) => {
  const {form, desk} = await open();
  await launch(form, desk, {ETHUSDT: damage});
  // The failure in the middle doesn't stop the run: ADAUSDT, which comes later, still starts.
  expect([coins(desk), failures()]).toEqual([['BTCUSDT', 'ADAUSDT'], [`ETHUSDT ${reason}`]]);
  expect([desk.toasts, desk.routeCalls.mock.calls]).toEqual([[], []]);
  await launch(form, desk);
  // The desk keeps the requests of both taps, so ETHUSDT at the end shows that the other two were
  // not sent again. The toast appears once all have started.
  expect([coins(desk), desk.toasts]).toEqual([['BTCUSDT', 'ADAUSDT', 'ETHUSDT'], ['launched']]);
});

test('what the first coin allows holds for it alone', async () => {
  // The small coin comes first, so the form opens with its answer. Its limit of 20 grids must
  // refuse 24 for itself but not for ETHUSDT.
  const {form, desk} = openForm(TradeClassicGridController, {kind: 2, symbols: [SMALL, 'ETHUSDT']}, {isBatch: true});
  await serve(desk);
  form.orderCount.commit('24');
  form.usdt.commit('20');
  await serve(desk);
  await launch(form, desk);
  expect([coins(desk), failures()]).toEqual([['ETHUSDT'], [`${SMALL} trade_bot_grid_count_lessthan 20`]]);
});

test('a launch without an answer ends the run, and its coin is never sent again', async () => {
  const {form, desk} = await openClassic();
  // A reply without a code leaves open whether the bot has started. The coin therefore counts as
  // sent, since a second request could launch it twice, and the two coins after it are left over.
  desk.replies[CREATE] = {};
  await launch(form, desk);
  expect([failures(), run.left]).toEqual([['BTCUSDT unanswered_launch'], 2]);
  desk.replies[CREATE] = {code: 0};
  await launch(form, desk);
  // BTCUSDT is listed from the first tap alone; the second tap adds the remaining two.
  expect(coins(desk)).toEqual(symbols);
});

test.each([
  ['its user stops it', () => run.stop()],
  ['the account changes', changeAccount],
])('nothing more is launched when %s', async (_name, interrupt) => {
  const {form, desk} = await openClassic();
  void form.__confirmBtn();
  // The interruption falls while the suggestion for ETHUSDT is on its way. The void keeps the
  // damage from returning false, so a good answer still arrives, and the launch must be called off
  // after it.
  await serve(desk, {ETHUSDT: () => void interrupt()});
  expect([coins(desk), desk.toasts]).toEqual([['BTCUSDT'], []]);
});
