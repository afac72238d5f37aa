/** What a form for several coins names is what the local service starts. */
import {familyOf} from '../../../sandbox/families/families';
import {suggest} from '../../../sandbox/world/suggestions';
import type {Strategy} from '../../../sandbox/world/strategy';
import {ExStorage} from '../../core/ExStorage';
import {StrategyID} from '../../core/tables/enums';
import {catalogueEntry, getInitDefaultStrategyInfo} from '../../market/botLauncher';
import {read} from '../../ui/tapTesting';
import type {BaseController, FormNavigation} from '../BaseController';
import {TradeDualGridController} from '../dualGrid/TradeDualGridController';
import {TradeGridController} from '../grid/TradeGridController';
import {TradeBotBatchController} from '../martingale/TradeBotBatchController';
import {TradeBotFutureController} from '../martingale/TradeBotFutureController';
import {TradeBotSpotController} from '../martingale/TradeBotSpotController';
import type {NumberField} from '../NumberField';
import {openForm, settled, type FormDesk} from '../testing';

type Form = BaseController & {readonly usdt: NumberField};
type FormClass = new (navigation: FormNavigation) => Form;

const COINS = ['BTCUSDT', 'DOGEUSDT', '1000PEPEUSDT', 'BNBUSDT'];
const SPOT_COINS = ['BTCUSDT', 'DOGEUSDT', 'BNBUSDT'];
const CREATE = 'v1/createRobotBatch';
const PLENTY = 1_000_000;

beforeAll(() => ExStorage.instance.setSSDValue('AlertTradeDualGrid', true));

/**
 * Opens a form for several coins on the catalogue's default record. The balance's reply has to be
 * in place before `load` asks for it, and `read` is awaited so that a test's first tap isn't held
 * back by unread figures.
 */
async function open(Form: FormClass, kind: number, id: number, {symbols = COINS, leverage = 5, free = PLENTY} = {}) {
  const record = Object.assign(getInitDefaultStrategyInfo(catalogueEntry({id, kind})), {symbols, leverage});
  const {form, desk} = openForm(Form, record, {isBatch: true});
  desk.replies['v1/assets'] = {code: 0, usdt: free, available: free};
  form.balance.load();
  await read();
  return {form, desk};
}

/** What the service lets the bots of a launch hold together. */
function startedBy(desk: FormDesk): number {
  // Needs a launch that went out: without a create request `find` gives nothing, and this line
  // throws.
  const [, body] = desk.sent.find(([path]) => path === CREATE)!;
  return body.assets.reduce((sum: number, {symbols}: Strategy) => {
    // The request holds the common parameters once and the coins by bot, so a bot's strategy is
    // the body with its own coins in place.
    const strategy = {...body, symbols} as Strategy;
    const {c: price} = desk.tickers.find(({s}) => s === symbols[0])!;
    // Where the family has no `completed`, `own` is undefined and the limit sent in the body
    // counts; otherwise the completed one replaces it.
    const own = familyOf(body.kind).completed?.(strategy, price, undefined as never, 0);
    return sum + Number({...body, ...own}.USDTLimit);
  }, 0);
}

const FUTURES: [string, FormClass, number, number][] = [
  ['AI DCA', TradeBotBatchController, 101, StrategyID.MartinFutrueAI],
  ['AI Grid', TradeDualGridController, 106, StrategyID.DualGridAI],
];

describe.each(FUTURES)('Futures %s', (_name, Form, kind, id) => {
  // A coin is named once its order exceeds the typed amount by a dollar or more. At 58.5, BTC's 60
  // is 1.5 above and is named, while BNB's 56 is covered; at 100 neither is. Leverage doesn't
  // change the names.
  test.each([
    [1, '16', 'BTC $60, BNB $56'],
    [10, '16', 'BTC $60, BNB $56'],
    [10, '58.5', 'BTC $60'],
    [1, '100', ''],
  ])('at %iX names what %s USDT start, and the coins that take more', async (leverage, typed, raised) => {
    const {form, desk} = await open(Form, kind, id, {leverage});
    form.usdt.commit(typed);
    const {needOfAll} = form;
    expect(form.raised).toBe(raised);
    await form.__confirmBtn();
    // The sum shown may differ from the started one by less than 1 USDT a coin, so by less than 4
    // here.
    expect(Math.abs(needOfAll - startedBy(desk))).toBeLessThan(COINS.length);
    // `needOfAll` counts positions, but the balance only has to cover their margin: 1,005 USDT at
    // 10x would take 100, as the fraction is dropped. The two forms below pin that limit from both
    // sides, with exactly this balance and with 1 USDT less.
    const margin = Math.floor(needOfAll / leverage);

    const covered = await open(Form, kind, id, {leverage, free: margin});
    covered.form.usdt.commit(typed);
    await covered.form.__confirmBtn();
    expect(covered.desk.toasts).toEqual(['launched']);

    const short = await open(Form, kind, id, {leverage, free: margin - 1});
    short.form.usdt.commit(typed);
    await short.form.__confirmBtn();
    expect(short.desk.toasts).toEqual([`not covered ${margin}/${margin - 1}`]);
  });

  test('a missing price isn’t taken for 0: it is told, and asked for again, and the sum is read before the launch', async () => {
    const {form, desk} = await open(Form, kind, id);
    const {tickers} = desk;
    desk.tickers = tickers.filter(({s}) => s !== 'DOGEUSDT');
    // Sums are kept until the form changes. Without this call, one worked out with DOGE's price
    // could still stand.
    form.changed();
    expect(form.needOfAll).toBe(0);
    await form.__confirmBtn();
    desk.tickers = tickers;
    // The prices are back, yet this tap launches nothing: the sum has only now come up, and it
    // must be read first. The `read` after it lets the third tap through.
    await form.__confirmBtn();
    await read();
    await form.__confirmBtn();
    expect(desk.toasts).toEqual([
      'trade_batch_prices_missing DOGE',
      expect.stringMatching(/^trade_bot_parameters_missing /),
      'launched',
    ]);
  });
});

test.each<[string, FormClass, number, number]>([
  ['AI DCA', TradeBotBatchController, 1, StrategyID.MartinAI],
  ['AI Grid', TradeGridController, 6, StrategyID.GridAI],
])(
  'Spot %s names the typed amount for each coin, and refuses less than a coin’s smallest order',
  async (...[, Form, kind, id]) => {
    const {form, desk} = await open(Form, kind, id, {symbols: SPOT_COINS});
    // Taken before BNB's price changes, for the amount the form opens with.
    const {needOfAll} = form;
    // One step of it costs 30 USDT.
    desk.tickers = desk.tickers.map(({s, c}) => (s === 'BNBUSDT' ? {s, c: 30_000} : {s, c}));
    // At 30,000 a step of 0.001 BNB costs 30 USDT, more than the amount the form opened with.
    // Unlike a futures order, a spot one isn't raised to the step: the tap is refused, and no
    // create request goes out.
    await form.__confirmBtn();
    expect([desk.toasts, desk.sent.filter(([path]) => path === CREATE)]).toEqual([[expect.stringContaining('30')], []]);
    form.usdt.commit('30');
    await form.__confirmBtn();
    // 30 / 16 is 1.875: the sum follows the typed amount alone, so BNB's new price leaves no trace
    // in it.
    expect(form.needOfAll / needOfAll).toBeCloseTo(30 / 16, 1);
    expect(startedBy(desk)).toBeCloseTo(form.needOfAll);
  },
);

test.each<[string, FormClass, FormClass, number, number]>([
  ['Spot AI DCA', TradeBotBatchController, TradeBotSpotController, 1, StrategyID.MartinAI],
  ['Futures AI DCA', TradeBotBatchController, TradeBotFutureController as never, 101, StrategyID.MartinFutrueAI],
  ['Spot AI Grid', TradeGridController, TradeGridController, 6, StrategyID.GridAI],
  ['Futures AI Grid', TradeDualGridController, TradeDualGridController, 106, StrategyID.DualGridAI],
])(
  '%s starts for several coins as it opens, after the page of a coin that allows less',
  async (...[, Form, Own, kind, id]) => {
    const {form, desk} = await open(Form, kind, id, {symbols: SPOT_COINS});
    // A copy, so that the page for one coin gets other symbols without changing the record of the
    // form under test.
    const info = Object.assign(form.record.cloneTo(), {symbols: ['ZRXUSDT']});
    // Only the parameter `info` is answered; other names give undefined.
    const other = new Own({getParam: (name: string) => ({info})[name], isFocused: () => true} as never);
    other.initzation();
    await settled();
    const facts = {exchange: 'binance', symbols: info.symbols, prices: [0.32], price: 0.32, atr: 2};
    // The latest question is the one-coin page's own, which is why `settled` is awaited before it
    // is looked up.
    const data = suggest(kind, desk.asked.at(-1)!, {...facts, freeSpot: 1000, freeMargin: 1000});
    await desk.answer(data.swicthParam, data as never);
    const {fields} = other as unknown as {fields: NumberField[]};
    // A range such as "2~12" shows that the answer has reached the page's limits. Without this
    // check the launch below could pass merely because no narrower limit was ever set.
    expect(fields.find(({rule}) => rule.keys[0] === 'orderCount')!.hint).toMatch(/^[12]~\d\d$/);
    // The first form is confirmed as it opened, with nothing typed: limits that the other page
    // took over must not make it refuse its own defaults.
    await form.__confirmBtn();
    expect(desk.toasts).toEqual(['launched']);
  },
);
