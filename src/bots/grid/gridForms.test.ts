/** Random edits, late and failed answers and double taps on every grid form, the same in each run. */
import {suggest} from '../../../sandbox/world/suggestions';
import {StrategyGainLostType, StrategyWindowType} from '../../core/tables/enums';
import {VOStrategy} from '../../model/VOStrategy';
import type {BaseController, FormNavigation} from '../BaseController';
import type {NumberField} from '../NumberField';
import {openForm, settled} from '../testing';
import {TradeClassicGridController} from './classic/TradeClassicGridController';
import {TradeFunnelGridController} from './funnel/TradeFunnelGridController';
import {TradeGridController} from './TradeGridController';

type Choose = <T>(...options: T[]) => T;

interface Family<C extends BaseController> {
  kind: number;
  Form: new (navigation: FormNavigation) => C;
  /** The inputs, by the field of the record that each stands for. */
  inputs(form: C): Record<string, NumberField>;
  /** What else the screen shows of the record. */
  figures?(form: C): object;
  /** What else can be tapped. */
  taps?(form: C, pick: Choose): (() => unknown)[];
}

/**
 * One price is well above 1 and one far below it, so a change of symbol moves the form between the
 * two ways of showing prices: priceDigits gives two digits for the first and four for the second.
 */
const PRICES: Record<string, number> = {BTCUSDT: 100.1234, ADAUSDT: 0.000123456};
/**
 * Besides plain numbers these are an empty text, a lone point, two points, a comma and values such
 * as 0 and 500 that can fall outside a range, so edits pass through unreadable and refused states.
 */
const TEXTS = ['', '0', '.', '1.2.3', '1', '1.3', '2,5', '3', '20', '25.5', '40', '500'];

/**
 * Computes the local service's answer to a question that the form has asked. A drift of 1.01 gives
 * the answer for a price one percent higher, as if the market had moved between two questions.
 */
function answerTo(body: Record<string, any>, drift = 1) {
  const {kind, symbols} = body;
  const price = PRICES[symbols[0]]! * drift;
  return suggest(kind, body, {
    exchange: 'binance',
    symbols,
    prices: [price],
    price,
    atr: 2,
    freeSpot: 1000,
    freeMargin: 0,
  });
}

/** A bot as the service suggests it, with prices that the screen shows whole. */
function botOf(kind: number): VOStrategy {
  const bot = new VOStrategy();
  const {defaultParam, swicthParam} = answerTo({kind, symbols: ['BTCUSDT']});
  // The later spreads win: the fixed bounds 74 and 110 replace whatever band the suggestion holds.
  bot.clone({...defaultParam, ...swicthParam, kind, symbols: ['BTCUSDT'], low: 74, high: 110});
  return bot;
}

/**
 * Runs the same walk on a launch and on an edit. Each step makes one random change or answers one
 * question, and about every other step then taps confirm twice and compares the request with the
 * screen.
 */
function walks<C extends BaseController>(name: string, {kind, Form, inputs, figures, taps}: Family<C>) {
  test.each([
    ['launch', {}],
    ['update', {type: StrategyWindowType.EDIT, detailInfo: {id: 7}}],
  ])(`whatever happens before, the %s of ${name} sends what the screen shows, once`, async (_name, params) => {
    let state = 77;
    // A multiplicative generator with a fixed start makes each run repeat the same choices. The
    // first draw is 77 * 48271 = 3716867, which is index 1 of two options. The products stay far
    // below 2^53, so no digits are lost.
    const pick: Choose = (...options) => options[(state = (state * 48271) % 2147483647) % options.length]!;
    const bot = botOf(kind);
    const {form, desk} = openForm(Form, bot, params);
    const fields = Object.entries({...inputs(form), gainLimit: form.gain, lostLimit: form.lost});
    let answered = 0;
    let posted = 0;
    const answer = async () => {
      await settled();
      // Questions are answered one at a time, oldest first. With none open the step does nothing.
      if (answered === desk.asked.length) return;
      const data = answerTo(desk.asked[answered++]!, pick(1, 1.01));
      // One pick in three passes undefined as the first argument, which stands for a failed
      // answer.
      await desk.answer(pick(data.swicthParam, data.swicthParam, undefined), data as never);
    };
    for (let step = 0; step < 600; step++) {
      const [, field] = pick(...fields);
      // What is wrong is soon mended: a form with several mistakes would hardly ever send anything.
      const wrong = fields.map(([, other]) => other).find(({isWrong}) => isWrong);
      // The outer pick chooses one of eight slots and the trailing call runs it. The last three
      // slots lean towards answers, so that questions don't pile up. Picks inside the arrows are
      // drawn when their slot runs, but the sixth slot's pick is drawn on every step, so moving
      // one changes the whole sequence.
      await pick<() => unknown>(
        () => field.type(pick(...TEXTS)),
        () => field.commit(pick(...TEXTS, field.text)),
        () => wrong?.commit(pick('1', '2', '20', '')),
        () => !form.isEdit && pick(0, 0, 0, 1) && form.__onSetParams(form.symbolName === 'BTC' ? 'ADA' : 'BTC'),
        () => form.chooseGainType(StrategyGainLostType.LIMIT),
        pick(answer, ...(taps?.(form, pick) ?? [])),
        answer,
        answer,
      )();
      // A tap ends the edits and waits for their answers: some steps go without, so that answers come late too.
      if (pick(true, false)) continue;
      // Forgets earlier requests, so that what follows is the result of this double tap alone.
      desk.sent.length = 0;
      const doubleTap = Promise.all([form.__confirmBtn(), form.__confirmBtn()]);
      // A confirm may be waiting for answers, so they have to be given while it is loading.
      // Awaiting doubleTap first could hang.
      while (form.confirmLoading) await answer();
      await doubleTap;
      // An empty input reads as 0, which is why a firstLoss left out of the body is compared as 0
      // too.
      const typed = Object.fromEntries(fields.map(([key, {text}]) => [key, Number(text)]));
      const shown = {...typed, ...figures?.(form), symbols: [`${form.symbolName}USDT`]};
      const [body, ...more] = desk.sent.map(([, sent]) => sent);
      // The form has refused to send, which is a valid outcome of a random state.
      if (!body) continue;
      posted += 1;
      // An edit is laid over the record it started from, so fields absent from the body count as
      // unchanged.
      const sent = {...(form.isEdit ? bot : {}), ...body, firstLoss: body.firstLoss ?? 0};
      // The second tap must add no request. JSON writes NaN and Infinity as null, so the search
      // for that word also finds a broken calculation.
      expect([more, JSON.stringify(sent).includes('null')]).toEqual([[], false]);
      expect(asShown(sent)).toMatchObject(shown);
    }
    // Without this floor the test would pass even if the form refused every tap.
    expect(posted).toBeGreaterThan(15);
  });
}

/**
 * Brings a request into the shape of the screen: the first entry of a list stands for its one
 * input, and the sum of the two layout values equals the shown spread as long as the unused one is
 * 0.
 */
const asShown = (sent: Record<string, any>) => ({
  ...sent,
  symbols: sent.assets[0]?.symbols ?? sent.symbols,
  USDTLimit: Math.round(sent.USDTLimit),
  spread: sent.equiratio + sent.equidifference,
  profit: sent.profit[0],
  margin: sent.margin[0],
});

walks('an AI grid', {
  kind: 6,
  Form: TradeGridController,
  inputs: ({usdt, orderCount, interval, spread, firstGrids, firstLoss}) => ({
    usdt,
    orderCount,
    interval,
    spread,
    firstUSDT: firstGrids,
    firstLoss,
  }),
  figures: (form) => ({USDTLimit: form.totalUsdtFutureValue, low: form.lowValue, smart: Number(form.isAI)}),
  taps: (form, pick) => [
    () => form.chooseLayout(pick(0, 1)),
    () => form.setAI(pick(true, false)),
    () => form.__actionClick(pick(0, 2, 4)),
    () => void form.orderCount.addOrderCount(pick(1, -1)),
  ],
});

walks('a classic grid', {
  kind: 2,
  Form: TradeClassicGridController,
  // The interval input is compared with the record's profit here, not with its interval as in the
  // AI grid.
  inputs: ({usdt, orderCount, interval, high, low, profitCall, marginCall}) => ({
    usdt,
    orderCount,
    profit: interval,
    high,
    low,
    profitCall,
    marginCall,
  }),
  figures: (form) => ({USDTLimit: form.totalUsdtFutureValue}),
  taps: (form, pick) => [() => void form.orderCount.addOrderCount(pick(1, -1))],
});

walks('a funnel grid', {
  kind: 5,
  Form: TradeFunnelGridController,
  // With no taps given, the sixth slot of a step is just another answer.
  inputs: ({total, share, interval}) => ({USDTLimit: total, margin: share, threshold: interval}),
});
