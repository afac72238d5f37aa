/** The types of take-profit and stop-loss on the forms of all strategies. */
import {NIM_APPMODEL} from '../core/registry';
import {StrategyGainLostType} from '../core/tables/enums';
import type {VOStrategy} from '../model/VOStrategy';
import type {LayoutGridController} from './grid/LayoutGridController';
import type {TradeBotSpotController} from './martingale/TradeBotSpotController';
import {TrendController} from './indicators/TrendController';
import {FAMILIES, fieldOf, open, RELATIVES, running} from './testing/families';
import type {TradeBotBetaController} from './trend/TradeBotBetaController';

/**
 * The three ways to set a limit that these tests switch between. Each has its own pair of fields
 * on the record, such as `gainLimit`, `gainPrice` and `gainPrice2`.
 */
const {PRICE, LIMIT, PRICE2} = StrategyGainLostType;
/**
 * Pairs of a name and its family, so a strategy that joins either map runs through these tests as
 * well.
 */
const STRATEGIES = Object.entries({...FAMILIES, ...RELATIVES});

test.each(STRATEGIES)('on %s, a chosen type stays, and without a value the old limit does', async (_name, family) => {
  const bot = Object.assign(await running(family), {gainLimit: 80, lostLimit: 50});
  // The running bot brings a profit limit of 80 and a loss limit of 50. `undefined` opens the form
  // of a new bot, which has no older limit to fall back on.
  for (const own of [bot, undefined]) {
    const {form, answer, tap} = await open(family, own);
    // Raises the amount by a fifth, which makes the form ask, then answers until no suggestion is
    // pending. An answer that put the types back would break the expectations below.
    const editAnother = async () => {
      const [amount] = form.fields.filter(({rule}) => rule.keys.some((key) => key === family.amount));
      amount!.commit(String(Math.round(amount!.value * 1.2)));
      while (form.isSuggesting) await answer();
    };
    form.chooseGainType(PRICE);
    form.chooseLostType(PRICE);
    // Empty, the inputs name the limit that holds.
    expect([form.gain.text, form.lost.text]).toEqual(['', '']);
    // This round comes before any value is typed, so the bare choice has to survive an answer. The
    // next one does the same for the typed 60.
    await editAnother();
    form.lost.commit('60');
    await editAnother();
    form.gain.commit('70');
    // The 70 is taken back, so the take-profit by PRICE is without a value although it was typed
    // once.
    form.gain.commit('');
    const held = [form.gainType, form.lostType, form.heldGainType, form.heldLossType];
    // The chosen types are PRICE on both sides. What holds differs: the running bot falls back on
    // LIMIT with its 80, while on a new bot the chosen type counts.
    expect(held).toEqual([PRICE, PRICE, own ? LIMIT : PRICE, PRICE]);
    const [body] = await tap();
    // The typed stop of 60 sets the stop of the other type to 0. A new bot sends zeros for the
    // take-profit that it doesn't have.
    expect(body).toMatchObject({lostPrice: 60, lostLimit: 0, ...(own ? {} : {gainPrice: 0, gainLimit: 0})});
    // An update carries changes, and the 80 hasn't changed. A `gainLimit` of 0 here would end a
    // limit that the person never emptied.
    if (own) expect(body).not.toHaveProperty('gainLimit');
  }
});

test('a limit that was typed holds while another type is looked at', async () => {
  const family = FAMILIES['a spot martingale'];
  const {form, tap} = await open(family, Object.assign(await running(family), {gainLimit: 80, lostLimit: 50}));
  form.chooseLostType(PRICE);
  form.lost.commit('60');
  // PRICE2 shows an input without a value, so the 60 typed under PRICE remains the stop. The
  // take-profit goes the same way with its 70, and both old limits are sent as 0.
  form.chooseLostType(PRICE2);
  form.chooseGainType(PRICE);
  form.gain.commit('70');
  form.chooseGainType(PRICE2);
  expect(await tap()).toMatchObject([{gainLimit: 0, gainPrice: 70, lostLimit: 0, lostPrice: 60}]);
});

test('an emptied take-profit by price ends, and a new bot has none', async () => {
  const family = FAMILIES['a spot martingale'];
  const edit = await open(family, Object.assign(await running(family), {gainPrice2: 0.5}));
  // The form opens on the type that the bot has, so this empties `gainPrice2` itself and the
  // update has to send 0 for it.
  edit.form.gain.commit('');
  expect(await edit.tap()).toMatchObject([{id: 7, gainPrice2: 0}]);
  const {form, tap} = await open(family);
  // Choosing a type without typing a value is no error on a new bot: the order goes out with a
  // take-profit of 0.
  form.chooseGainType(PRICE2);
  expect(await tap()).toMatchObject([{gainPrice2: 0}]);
});

test('a limit ends where it is emptied itself, and a price goes with its coin, which is told', async () => {
  const family = FAMILIES['a spot martingale'];
  const limits = {lostLimit: 50, gainPrice2: 0.5, low: 0.05};
  const {form, tap, desk} = await open(family, Object.assign(await running(family), limits));
  // The walk ends on LIMIT, where the 50 stands. Emptying the input of another type would leave
  // that limit in force.
  for (const type of [PRICE, PRICE2, LIMIT]) form.chooseLostType(type);
  form.lost.commit('');
  form.chooseLostType(PRICE);
  form.chooseGainType(LIMIT);
  // With its limit emptied, the stop-loss has nothing older to hold, so the chosen PRICE counts.
  // The take-profit still holds its 0.5 under PRICE2, since LIMIT was merely looked at.
  expect([form.heldLossType, form.heldGainType]).toEqual([PRICE, PRICE2]);
  // An exact match: neither the look at LIMIT nor the untouched floor may add a key to the update.
  expect(await tap()).toEqual([{id: 7, ids: [7], symbols: ['DOGEUSDT'], lostLimit: 0}]);
  form.__onSetParams('ETH');
  form.chooseGainType(PRICE);
  // A price in dollars means nothing on another coin, so `gainPrice2` is back at 0 and no longer
  // outranks the type being chosen.
  expect([form.heldGainType, form.record.gainPrice2]).toEqual([PRICE, 0]);
  form.__onSetParams('BTC');
  // The first toast belongs to the update above. Two changes of coin then give one message,
  // because the second finds no price left to drop.
  expect(desk.toasts.slice(1)).toEqual(['trade_bot_limit_price_gone trade_bot_low, trade_bot_profit ETH']);
});

test('the coin that a form already has changes nothing, another one begins anew', async () => {
  // The opening answer suggests a floor of 0.05, which the person hasn't typed.
  const {form, answer, desk} = await open(FAMILIES['a spot martingale'], undefined, 1, ({swicthParam}) => {
    Object.assign(swicthParam, {low: 0.05});
  });
  const amount = fieldOf(form, 'usdt');
  amount.commit('25');
  await answer();
  // Choosing the same coin again must neither reset the 25 nor start another question.
  form.__onSetParams(form.symbolName);
  expect([amount.text, form.isSuggesting]).toEqual(['25', false]);
  form.__onSetParams('ETH');
  expect(form.isSuggesting).toBe(true);
  // Nobody has set the floor that the service had suggested.
  expect([form.isAI, desk.toasts]).toEqual([false, []]);
});

test.each([
  ['an AI grid', {firstLoss: 9}],
  ['a dual grid', {firstLoss: 9}],
  ['a spot martingale', {high: 0.2, low: 0.05}],
  ['a futures martingale', {high: 0.2, low: 0.05}],
] as const)('on %s, another risk leaves the limits that the person has set', async (name, limits) => {
  const family = FAMILIES[name];
  const bot = Object.assign(await running(family), limits);
  for (const own of [bot, undefined]) {
    const {form, answer, tap} = await open(family, own);
    // The running bot has the limits on its record already. On a new one they are typed, so that
    // they count as set by the person.
    if (!own) for (const [key, value] of Object.entries(limits)) fieldOf(form, key).commit(String(value));
    (form as unknown as Pick<LayoutGridController, '__actionClick'>).__actionClick(2);
    await answer();
    expect(form.record).toMatchObject(limits);
    const [body] = await tap();
    expect(body).toMatchObject({partiality: 2, ...(own ? {} : limits)});
    // The update names the new risk level but not the limits, which are the same as before. A new
    // bot has to send them.
    if (own) expect(Object.keys(limits).filter((key) => key in body!)).toEqual([]);
  }
});

test('back in AI mode, a running bot has no ceiling that was typed without it: nobody could correct that', async () => {
  const family = FAMILIES['a spot martingale'];
  const {form, answer, tap} = await open(family, Object.assign(await running(family), {smart: 1}));
  // Taken off the form and called bare, so it has to work without `this`. The section of
  // parameters passes it on in the same way.
  const {setAI} = form as unknown as TradeBotSpotController;
  setAI(false);
  await answer();
  fieldOf(form, 'high').commit('0.2');
  setAI(true);
  // The ceiling of 0.2 is dropped and the mode is what it was at the start, so no request is left
  // to send.
  expect(await tap()).toEqual([]);
});

test('the stop of a trend bot holds until one of the chosen type is typed, or it is emptied', async () => {
  const family = FAMILIES['a futures trend bot'];
  const bot = await running(family);
  Object.assign(bot.trend, {lossType: 2, atrMult: 3});
  for (const own of [bot, undefined]) {
    // Opens a fresh form, looks at stop type 1, types the given texts in turn and returns what the
    // request says about the stop.
    const stopAfter = async (...texts: string[]) => {
      const {form, tap} = await open(family, own);
      (form as unknown as TradeBotBetaController).chooseStopType(1);
      // Another change gives the update something to send even when the stop is untouched. Without
      // a request, the destructuring below would throw.
      fieldOf(form, 'orderCount').commit('2');
      for (const text of texts) fieldOf(form, 'margin').commit(text);
      const [{trend, margin}] = (await tap()) as [VOStrategy];
      return own ? trend : {lossType: trend.lossType, atrMult: trend.atrMult, margin};
    };
    const isOwn = own !== undefined;
    // With no text typed, the update leaves `trend` out and so doesn't touch the bot's stop of
    // type 2. A new bot falls back on type 2 as well.
    expect(await stopAfter()).toEqual(isOwn ? undefined : expect.objectContaining({lossType: 2}));
    expect(await stopAfter('4')).toMatchObject({lossType: 1, atrMult: 0});
    // Typing 4 has ended the old stop, and emptying the input doesn't bring it back: type 1 stays,
    // with `atrMult` at 0.
    expect(await stopAfter('4', '')).toMatchObject({lossType: 1, atrMult: 0});
  }
});

test.each(['a spot trend bot', 'a futures trend bot'] as const)(
  'on %s, a stop that was typed holds through a look at the other type and a return to the app',
  async (name) => {
    for (const own of [await running(FAMILIES[name]), undefined]) {
      const {form, tap} = await open(FAMILIES[name], own);
      const {stop, chooseStopType} = form as unknown as TrendController;
      // The 2.5 belongs to type 2. Neither the look at type 1 nor the refresh on returning may
      // replace it in the request.
      stop.commit('2.5');
      chooseStopType(1);
      form.focused();
      expect(await tap()).toMatchObject([{trend: {lossType: 2, atrMult: 2.5}}]);
    }
  },
);

/**
 * Picks the families by inheritance, not by name. The test is on the prototype, so it finds
 * subclasses of TrendController.
 */
const TREND_BOTS = STRATEGIES.filter(([, {Form}]) => Form.prototype instanceof TrendController);

test.each(TREND_BOTS)('%s keeps its stop-loss, its timeframe and its indicators on another coin', async (_, family) => {
  const {form, answer, desk, tap} = await open(family);
  const trendForm = form as unknown as TrendController;
  const choose = async (coin: string) => {
    form.__onSetParams(coin);
    await answer();
  };
  trendForm.chooseStopType(1);
  form.change({'trend.interval': '4h'});
  // A type that was only looked at has no value to keep.
  await choose('ETH');
  expect(form.record.trend).toMatchObject({interval: '4h', lossType: 2});
  // This time a value follows the choice, so type 1 has to survive the next two coins. Before, on
  // ETH, the form had gone back to type 2.
  trendForm.chooseStopType(1);
  trendForm.stop.commit('5');
  const [indicator] = trendForm.indicators;
  indicator?.field.commit('100');
  await choose('BTC');
  await choose('DOGE');
  // The question for a new coin leaves `trend` out, so the choices have to be kept by the form
  // itself.
  expect(desk.asked.at(-1)).not.toHaveProperty('trend');
  // A family without indicators has no text to compare, and the fallback lets it pass.
  expect([trendForm.stop.text, indicator?.field.text ?? '100']).toEqual(['5', '100']);
  const [order] = await tap();
  // A stop of type 1 travels in `margin`, while `atrMult` is cleared so that the two types don't
  // both apply.
  expect(order).toMatchObject({margin: [5], trend: {interval: '4h', lossType: 1, atrMult: 0}});
});

test.each(['an AI grid', 'a dual grid'] as const)('%s keeps its grid stop-loss on another coin', async (name) => {
  const {form, answer, tap} = await open(FAMILIES[name]);
  fieldOf(form, 'firstLoss').commit('9');
  form.__onSetParams('ETH');
  await answer();
  expect(await tap()).toMatchObject([{firstLoss: 9}]);
});

describe('a running bot', () => {
  /** Its form was opened before it lost that much. */
  const openLosing = async (name: keyof typeof FAMILIES, own: Partial<VOStrategy> = {}) => {
    const opened = await open(FAMILIES[name], Object.assign(await running(FAMILIES[name]), own));
    const loss = {c: 0.1, i: 2, gains: -80, gains_percent: -0.2, usdtTotal: 2000};
    // Changes the bot in the app's list after the form has opened. The checks therefore have to
    // read the current bot, not the record that the form began with.
    Object.assign(NIM_APPMODEL.BotModelState.myRobots[0]!, loss);
    return opened;
  };

  test.each(Object.keys(FAMILIES).filter((name) => !name.includes('trend')) as (keyof typeof FAMILIES)[])(
    'takes no limit that it has reached already, as %s',
    async (name) => {
      const {form, tap, desk} = await openLosing(name);
      const types = [
        [LIMIT, '78', '$78.00', '78.5'],
        [PRICE, '20', '20%', '21'],
      ] as const;
      // For each type, one value that the loss has reached and one just beyond it. A
      // `gains_percent` of -0.2 is a loss of 20%, so 20 is refused and 21 passes.
      for (const [type, reached, told, further] of types) {
        form.chooseLostType(type);
        form.lost.commit(reached);
        // `splice(0)` returns the toasts and empties the list, so the next round sees its own
        // messages alone.
        expect([await tap(), desk.toasts.splice(0)]).toEqual([[], [`trade_bot_lost_reached ${told}`]]);
        form.lost.commit(further);
        expect(await tap()).toHaveLength(1);
        desk.toasts.length = 0;
      }
      form.chooseGainType(LIMIT);
      form.gain.commit('30');
      // The bot moves into profit while the form is open, past the 30 that was typed. The message
      // rounds to cents.
      Object.assign(NIM_APPMODEL.BotModelState.myRobots[0]!, {gains: 30.129});
      expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_profit_reached $32.13']]);
    },
  );

  test('keeps one that nobody has touched', async () => {
    // The loss of 80 is already past this limit of 50, but the edit concerns another field, so
    // nothing about the limit is checked or sent.
    const {form, tap} = await openLosing('a spot martingale', {lostLimit: 50, gainPrice: 1});
    fieldOf(form, 'marginCall').commit('0.3');
    expect(await tap()).toMatchObject([{marginCall: 0.3}]);
  });

  test.each(['a spot trend bot', 'a futures trend bot'] as const)(
    'leaves no position at once as %s: its limits are those of the price',
    async (name) => {
      const {form, tap, desk} = await openLosing(name);
      (form as unknown as TrendController).chooseStopType(1);
      // A loss of 80 on 2000 is 4%, so a stop at 3.9 would close the position at once, while 4.1
      // leaves it room.
      fieldOf(form, 'margin').commit('3.9');
      expect([await tap(), desk.toasts.splice(0)]).toEqual([[], ['trade_bot_lost_reached 4%']]);
      fieldOf(form, 'margin').commit('4.1');
      expect(await tap()).toMatchObject([{margin: [4.1]}]);
      // Now a profit of 60 on 2000, which is 3%: a take-profit of 3 is reached already.
      Object.assign(NIM_APPMODEL.BotModelState.myRobots[0]!, {gains: 60});
      fieldOf(form, 'profit').commit('3');
      desk.toasts.length = 0;
      expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_profit_reached 3%']]);
    },
  );

  test('takes a take-profit that it has passed while a trailing profit follows the price, and not without one', async () => {
    const {form, tap, desk} = await openLosing('a spot trend bot', {profit: [9], profitCall: 1});
    Object.assign(NIM_APPMODEL.BotModelState.myRobots[0]!, {gains: 80});
    fieldOf(form, 'profit').commit('3');
    expect(await tap()).toMatchObject([{profit: [3]}]);
    desk.toasts.length = 0;
    // The same 3% against a profit of 4% is refused once the trailing value is 0, as the bot would
    // then sell at once.
    fieldOf(form, 'profitCall').commit('0');
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_profit_reached 4%']]);
  });

  test.each(['a spot trend bot', 'a spot martingale'] as const)(
    'takes any limit as %s while the price of its coin is missing: nobody knows its profit',
    async (name) => {
      const {form, tap} = await openLosing(name);
      // Without a price the figures say that all 2000 is lost. Taken at face value, they would
      // refuse the 9 typed below.
      Object.assign(NIM_APPMODEL.BotModelState.myRobots[0]!, {c: 0, gains: -2000});
      if (form instanceof TrendController) form.chooseStopType(1);
      (form instanceof TrendController ? form.stop : form.lost).commit('9');
      expect(await tap()).toHaveLength(1);
    },
  );
});
