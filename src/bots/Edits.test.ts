/** What a person changes on the form of a running bot, for each strategy. */
import type {FuturesTerms} from './futures/FuturesTerms';
import {GridLayout} from './grid/GridModelState';
import type {TradeGridController} from './grid/TradeGridController';
import {trendStrategyOf} from './indicators/trendStrategies';
import {FAMILIES, fieldOf, open, RELATIVES, running, type Family, type Form} from './testing/families';
import type {NumberField} from './NumberField';
import {settled} from './testing';
import type {TradeBotBetaController} from './trend/TradeBotBetaController';

/**
 * Each entry is a [name, family] pair, which test.each spreads into the title and the two
 * arguments. Where both objects have the same name, the entry of RELATIVES wins.
 */
const STRATEGIES = Object.entries({...FAMILIES, ...RELATIVES});

/** Another number that the field takes. */
function otherNumber({value, isWhole, rule}: NumberField): string {
  // A field without a range gets max Infinity, so for it the larger number is taken.
  const {min, max} = rule.range?.() ?? {min: 0, max: Infinity};
  // The added 1 or 0.25 makes even a 0 change. A fractional 10 gives 12.75; with a max of 12 that
  // is too much, so the field gets 8, or min if that is higher. A whole 10 gives 13.5, which is
  // rounded to 14.
  const more = value * 1.25 + (isWhole ? 1 : 0.25);
  const number = more <= max ? more : Math.max(min, value * 0.8);
  // toFixed keeps the decimals that the field takes, and the way through Number drops trailing
  // zeros, so "12.50" becomes "12.5", as a person would type it.
  return String(Number(number.toFixed(isWhole ? 0 : (rule.decimals?.() ?? 2))));
}

// A form may let people tap on before it asks.
const {setTimeout: wait} = globalThis;
// The delay that the form asks for is dropped, but the work still runs in a later task, never at
// once. `wait` was taken before the spy is set; calling globalThis.setTimeout in here would call
// the mock again without end.
beforeEach(() => void jest.spyOn(globalThis, 'setTimeout').mockImplementation((work) => wait(work, 0)));

/**
 * A step and its reverse. Both are bound to the form they were made from, so a freshly opened form
 * needs changes of its own.
 */
interface Change {
  there(): void;
  back(): void;
}

/**
 * The members are optional because a family has only some of these choices. Tests cast a form to
 * this type and call them with `?.`, which skips a choice that the family lacks.
 */
interface Choices extends Form {
  setAI?(isAI: boolean): void;
  __actionClick?(partiality: number): void;
  chooseLayout?(layout: GridLayout): void;
  gridModeType?: GridLayout;
  chooseStopType?(type: number): void;
  freeChange?(free: number): void;
  terms?: FuturesTerms;
}

/** All inputs, and the choices after which the service suggests the other parameters anew. */
function changesOf(form: Choices): Change[] {
  // The present state is read here, at the call, and not when a step runs. `back` therefore
  // returns to what stood when changesOf was called, and the call has to come before the step.
  const {isAI, fields} = form;
  const {partiality} = form.record;
  return [
    ...fields.map((field) => {
      // Fields come first in the result and in the order of `form.fields`, so a field's index is
      // also the index of its change. Several tests rely on this and count only the fields.
      const [text, other] = [field.text, otherNumber(field)];
      return {there: () => field.commit(other), back: () => field.commit(text)};
    }),
    ...(form.setAI ? [{there: () => form.setAI!(!isAI), back: () => form.setAI!(isAI)}] : []),
    ...(form.__actionClick ? [{there: () => form.__actionClick!(2), back: () => form.__actionClick!(partiality)}] : []),
  ];
}

/**
 * The number is compared, not the text, so "1.50" and "1.5" count as equal. The first key stands
 * beside it so that a failed comparison names the field.
 */
const readings = ({fields}: Form) => fields.map(({rule, value}) => `${rule.keys[0]} ${value}`);

// One form makes a single change and gives the expected request. A second form makes the same
// change, then makes and takes back every other one. Its readings must stay the same after each
// detour, and its request must equal the first in the end.
test.each(STRATEGIES)('on %s, a change stays while each other one is made and put back', async (_name, family) => {
  // In AI mode nobody could type some of them.
  const bot = Object.assign(await running(family), {smart: 0});
  if (bot.profit.length === 1) Object.assign(bot, {profit: [3], profitCall: 0.5});
  const openBot = async () => {
    const desk = await open(family, bot);
    // A band that follows from an edit lies around the price of now.
    desk.market.drift = 1;
    // A loop and not a single answer, since the form may still be asking once one answer has
    // arrived.
    const answerAll = async () => {
      while (desk.form.isSuggesting) await desk.answer();
    };
    return {...desk, answerAll};
  };
  // What only states the worth of an order, or its quantity, moves with the price.
  const sent = ([body = {}]: object[]) => ({...body, ...(bot.isSpot ? {qty: 0} : {usdt: 0, USDTLimit: 0})});

  // This form is opened only to count the changes. Each round opens new ones, so nothing is left
  // over from the round before.
  const {length} = changesOf((await openBot()).form);
  for (let place = 0; place < length; place++) {
    const alone = await openBot();
    changesOf(alone.form)[place]!.there();
    await alone.answerAll();
    const expected = sent(await alone.tap());

    // The names hide those of no outer form: `alone` keeps its own helpers, and from here
    // `answerAll` and `tap` belong to the second form.
    const {form, answerAll, tap} = await openBot();
    changesOf(form)[place]!.there();
    await answerAll();
    const before = readings(form);
    // The detours add up on one form, so a trace left by an early one would also show in the later
    // comparisons and in the request at the end.
    for (let other = 0; other < length; other++) {
      if (other === place) continue;
      const {there, back} = changesOf(form)[other]!;
      there();
      // Some are in haste.
      if ((place + other) % 2) await answerAll();
      back();
      await answerAll();
      // Both indices stand on either side of the comparison, so that a failure tells which pair of
      // changes broke it.
      expect([place, other, readings(form)]).toEqual([place, other, before]);
    }
    // Equal readings aren't enough: the form could show the right numbers and still send a
    // parameter that was put back.
    expect(sent(await tap())).toEqual(expected);
  }
});

// Neighbouring fields are changed in pairs and put back in the order in which they were changed,
// not in reverse. For place 1 the steps are: 1 there, 0 there, 1 back, 0 back. The request must
// then be empty.
test.each(STRATEGIES)('on %s, whoever puts all back has changed nothing, in whatever order', async (_name, family) => {
  const bot = await running(family);
  if (bot.profit.length === 1) Object.assign(bot, {profit: [3], profitCall: 0.5});
  const {length} = (await open(family, bot)).form.fields;
  for (let place = 1; place < length; place++) {
    const {form, answer, tap} = await open(family, bot);
    const before = readings(form);
    // Both changes are made before the first step runs, so both `back` steps hold the texts that
    // the bot was opened with.
    const changes = [place, place - 1].map((at) => changesOf(form)[at]!);
    for (const step of [...changes.map(({there}) => there), ...changes.map(({back}) => back)]) {
      step();
      while (form.isSuggesting) await answer();
    }
    // The elements are evaluated from left to right, so the fields are read before the tap can
    // change anything.
    expect([place, readings(form), await tap()]).toEqual([place, before, []]);
  }
});

// A first change makes other fields follow it. Each follower is typed back to the bot's own value,
// which must count as something that was set, although it equals what the bot has. Later slips in
// other fields must not let it follow again.
test.each(STRATEGIES)(
  'on %s, what was set after a choice stays through a slip elsewhere, also the bot’s own value',
  async (_name, family) => {
    const bot = Object.assign(await running(family), {smart: 0});
    if (bot.profit.length === 1) Object.assign(bot, {profit: [3], profitCall: 0.5});
    const {length} = (await open(family, bot)).form.fields;
    // The loop runs one past the last field: `first === length` stands for the choice of a risk in
    // place of a typed number.
    for (let first = 0; first <= length; first++) {
      const {form, answer} = await open(family, bot);
      const answerAll = async () => {
        while (form.isSuggesting) await answer();
      };
      const own = form.fields.map(({text}) => text);
      const there = first < length ? changesOf(form)[first]!.there : () => (form as Choices).__actionClick?.(2);
      there();
      await answerAll();
      // The fields that the first change has moved, without the one that was typed itself.
      const followed = form.fields.filter(({text}, place) => place !== first && text !== own[place]);
      for (const field of followed) {
        field.commit(own[form.fields.indexOf(field)]);
        await answerAll();
      }
      const before = readings(form);
      if (first === length) {
        // Goes to another risk and ends at 2 again, where the form stood before, so the readings
        // have to match in spite of two further questions.
        for (const partiality of [1, 2]) {
          (form as Choices).__actionClick?.(partiality);
          await answerAll();
        }
        expect(readings(form)).toEqual(before);
      }
      for (let other = 0; other < length; other++) {
        if (other === first || followed.includes(form.fields[other]!)) continue;
        // The changes are made anew in each round, so `back` types what stands in the field now
        // and not what the bot was opened with.
        const change = changesOf(form)[other]!;
        change.there();
        // Odd places get their answer between the two steps; at even places the number is put back
        // while a question may still be open.
        if (other % 2) await answerAll();
        change.back();
        await answerAll();
        expect([first, other, readings(form)]).toEqual([first, other, before]);
      }
    }
  },
);

// Without `isOwn` a number is typed, replaced and typed again. With it, a risk is chosen first and
// the bot's own number is typed at the end. Either way the last text typed must stand.
test.each(STRATEGIES)('on %s, what is typed again after a late answer is what stands there', async (_name, family) => {
  const bot = Object.assign(await running(family), {smart: 0});
  const {length} = (await open(family, bot)).form.fields;
  for (let place = 0; place < length; place++) {
    for (const isOwn of [false, true]) {
      const {form, answer} = await open(family, bot);
      const field = form.fields[place]!;
      const [own, other] = [field.text, otherNumber(field)];
      if (isOwn) (form as Choices).__actionClick?.(2);
      else field.commit(other);
      await settled();
      // Without `isOwn` this types a third number, as otherNumber starts from what stands there
      // now: 10 became 12.75 and now becomes 16.19. With `isOwn` it is needed only if the choice
      // has left the field alone, so that the last commit has something to correct.
      if (field.text === own || !isOwn) field.commit(isOwn ? other : otherNumber(field));
      while (form.isSuggesting) await answer();
      field.commit(isOwn ? own : other);
      while (form.isSuggesting) await answer();
      expect([place, isOwn, field.value]).toEqual([place, isOwn, Number(isOwn ? own : other)]);
    }
  }
});

// The slip of 30 comes once before and once after the choice of the risk, and is corrected before
// any answer arrives. The corrected number equals the bot's own, yet must not be taken for
// untouched.
test.each(['a spot martingale', 'a futures martingale', 'a convergence bot'] as const)(
  'on %s, a slip that is corrected to the bot’s own value stays so when another risk is answered late',
  async (name) => {
    const bot = Object.assign(await running(FAMILIES[name]), {smart: 0});
    for (const isSlipFirst of [false, true]) {
      const {form, answer} = await open(FAMILIES[name], bot);
      const [profit, amount] = [fieldOf(form, 'profit'), fieldOf(form, FAMILIES[name].amount)];
      const own = profit.text;
      if (isSlipFirst) profit.commit('30');
      (form as Choices).__actionClick!(2);
      if (!isSlipFirst) profit.commit('30');
      profit.commit(own);
      while (form.isSuggesting) await answer();
      // A detour through another amount brings further questions, whose answers must leave both
      // the chosen risk and the corrected profit alone.
      for (const text of [otherNumber(amount), amount.text]) amount.commit(text);
      while (form.isSuggesting) await answer();
      expect([isSlipFirst, form.record.partiality, profit.text]).toEqual([isSlipFirst, 2, own]);
    }
  },
);

// The risk is chosen while the bot has its old number of orders, and the order count changes
// before the answer is in. Lists that fit the old count must not end up in the request.
test.each(['a spot martingale', 'a futures martingale', 'a convergence bot'] as const)(
  'on %s, further orders are sent with their entries, though another risk was answered late for fewer',
  async (name) => {
    const bot = Object.assign(await running(FAMILIES[name]), {smart: 0});
    const {form, answer, tap} = await open(FAMILIES[name], bot);
    const amount = fieldOf(form, FAMILIES[name].amount);
    (form as Choices).__actionClick!(2);
    fieldOf(form, 'orderCount').commit('10');
    amount.commit(otherNumber(amount));
    while (form.isSuggesting) await answer();
    const [{multiply, margin, profit}] = (await tap()) as [typeof bot];
    // Ten orders need ten profits, but only nine entries in `multiply` and `margin`.
    expect([multiply, margin, profit].map((list) => list?.length)).toEqual([9, 9, 10]);
  },
);

/**
 * `multiply` and `margin` have one entry fewer than there are orders, while `profit` has one for
 * each.
 */
const LADDER = {orderCount: 5, multiply: [1.5, 1.5, 1.5, 1.5], margin: [1.5, 2, 2, 2], profit: [1, 1, 1, 1, 1]};
const LINES = {orderCount: 12, interval: 1.3};

/** Where the first and the second edit, and a look at another choice, can stand: "<" goes there, ">" comes back. */
const ORDERS = ['<12>', '1<2>', '<1>2', '12<>', '1<>2', '<21>', '2<1>'];

// Two edits are made with a look at another choice before, between, around or after them. Each
// order of steps must end with the readings and the request of the two edits alone, for a bot that
// starts with AI and for one without.
test.each([
  ['a spot martingale', LADDER],
  ['a futures martingale', LADDER],
  ['a convergence bot', LADDER],
  ['an AI grid', LINES],
  ['a dual grid', LINES],
] as const)('%s is the same after a look at AI mode or a risk, with all that was set', async (name, own) => {
  const family = FAMILIES[name];
  const launched = await running(family);
  for (const smart of [0, 1]) {
    const bot = Object.assign(launched.cloneTo(), own, {smart});
    const after = async (steps: string, choice: 'AI' | 'risk') => {
      const {form, tap, answer, market} = await open(family, bot);
      market.drift = 1;
      const choices = form as Choices;
      // Worked out before the first step, so each order of steps types the same amount, whatever a
      // look has changed in the field by then.
      const amount = Math.round(fieldOf(form, family.amount).value * 1.5);
      // Going there turns the AI mode to the opposite of the bot's own and coming back restores
      // it: with smart 1, "<" calls setAI(false) and ">" calls setAI(true). For a risk it is 2 and
      // then 0.
      const look = (isOther: boolean) =>
        choice === 'AI' ? choices.setAI!((smart === 1) !== isOther) : choices.__actionClick!(isOther ? 2 : 0);
      const edits: Record<string, () => void> = {
        '<': () => look(true),
        '>': () => look(false),
        1: () => {
          form.lost.commit('100');
          fieldOf(form, family.amount).commit(String(amount));
        },
        2: () => fieldOf(form, 'orderCount').commit('4'),
      };
      // A string is walked letter by letter, and each letter is a key of `edits`; the numeric keys
      // 1 and 2 are strings too.
      for (const step of steps) {
        edits[step]!();
        while (form.isSuggesting) await answer();
      }
      return [readings(form), await tap()];
    };
    // These steps hold no "<" or ">", so the choice named here plays no part and the result serves
    // for both.
    const alone = await after('12', 'AI');
    for (const choice of ['AI', 'risk'] as const) {
      for (const steps of ORDERS) {
        expect([smart, choice, steps, await after(steps, choice)]).toEqual([smart, choice, steps, alone]);
      }
    }
  }
});

test.each(['a spot martingale', 'a futures martingale', 'a convergence bot'] as const)(
  'on %s, an order that was set apart stays so, whatever is typed for the others and put back elsewhere',
  async (name) => {
    const family = FAMILIES[name];
    const bot = Object.assign(await running(family), LADDER, {smart: 0});
    for (const list of ['multiply', 'margin', 'profit'] as const) {
      const {form, answer, tap} = await open(family, bot);
      const field = fieldOf(form, list);
      // What "Custom" does when it closes.
      form.beforeEdit();
      // Only the third order changes: `multiply` becomes [1.5, 1.5, 4, 1.5]. The record is written
      // directly, so beforeEdit has to come first and commitRecord afterwards.
      form.record[list] = bot[list].map((value, order) => (order === 2 ? 4 : value));
      field.commitRecord();
      // Further orders take after the last one.
      fieldOf(form, 'orderCount').commit('7');
      field.commit('1.7');
      while (form.isSuggesting) await answer();
      // A copy, because later answers may change the list in the record.
      const expected = [...form.record[list]];
      const amount = fieldOf(form, family.amount);
      for (const text of [otherNumber(amount), amount.text]) {
        amount.commit(text);
        while (form.isSuggesting) await answer();
      }
      // Makes sure that the expectation itself still holds the 4; otherwise the next line would
      // also pass if the order had been lost before the detour.
      expect(expected[2]).toBe(4);
      expect(await tap()).toEqual([expect.objectContaining({[list]: expected})]);
    }
  },
);

/** What only "Custom" shows. */
const laterOrders = ({record}: Form) =>
  [record.multiply, record.margin, record.profit].map((list) =>
    Array.from({length: record.orderCount}, (_, order) => list[order] ?? list.at(-1)),
  );

// The same steps run twice, once with each question answered before the next step and once with
// the answers only at the end. Both must leave the same values, including those of the later
// orders that no input shows.
test.each(STRATEGIES)('on %s, edits and a return in haste leave what they leave one by one', async (_name, family) => {
  const bot = await running(family);
  if (bot.profit.length === 1) Object.assign(bot, {profit: [3], profitCall: 0.5});
  const endOf = async (own: typeof bot | undefined, place: number, isHasty: boolean) => {
    const {form, answer} = await open(family, own);
    const answerAll = async () => {
      while (form.isSuggesting) await answer();
    };
    // The last change is a choice after which the service suggests the other parameters anew, if there is one.
    const changes = changesOf(form);
    // The places wrap around: with 5 changes and place 3 they are 3, 4 and 1.
    const [first, next, last] = [place, place + 1, place + 3].map((at) => changes[at % changes.length]!.there);
    const {there, back} = changes.at(-1)!;
    // A new bot's form has no values of its own to go back to.
    const leaveAndReturn = () => form.focused();
    for (const step of [...(own ? [first!, there, back] : [there, first!]), next!, last!, leaveAndReturn]) {
      step();
      if (!isHasty) await answerAll();
    }
    await answerAll();
    return [...readings(form), ...laterOrders(form)];
  };
  const {length} = changesOf((await open(family, bot)).form);
  for (const own of [bot, undefined]) {
    for (let place = 0; place < length; place++) {
      expect([place, await endOf(own, place, true)]).toEqual([place, await endOf(own, place, false)]);
    }
  }
});

// Each loop ends with the type that the form opened with. In between, a type without a value makes
// the field write the limit kept in `oldGain` or `oldLoss`, so the record goes on holding 300 and
// 0.2.
test('whoever only looks at another type of take-profit or stop-loss changes nothing', async () => {
  const family = FAMILIES['a spot martingale'];
  const limits = {gainLimit: 300, lostPrice: 0.2};
  const {form, tap} = await open(family, Object.assign(await running(family), limits));
  const {gainType, lostType} = form;
  for (const type of [2, 3, gainType]) form.chooseGainType(type);
  for (const type of [1, 3, lostType]) form.chooseLostType(type);
  expect([form.gain.value, form.lost.value, await tap()]).toEqual([300, 0.2, []]);
});

test.each(STRATEGIES)('on %s, a text that is refused stays in sight, whatever is put back', async (_name, family) => {
  const bot = Object.assign(await running(family), {smart: 0});
  const {length} = (await open(family, bot)).form.fields;
  for (let place = 0; place < length; place++) {
    const {form, answer, tap} = await open(family, bot);
    const field = form.fields[place]!;
    const own = field.text;
    // A whole-number field refuses a fraction such as "5.5"; the others get a text that is no
    // number.
    const wrong = field.isWhole ? `${field.value}.5` : 'x';
    const next = (place + 1) % length;
    // A typed total replaces what stands in the other sizes.
    if (form.fields[next]!.rule.keys[0] === 'USDTLimit') continue;
    const {there, back} = changesOf(form)[next]!;
    for (const step of [() => field.commit(wrong), there, back]) {
      step();
      while (form.isSuggesting) await answer();
      expect([place, field.text]).toEqual([place, wrong]);
    }
    // A refused text holds up the whole request until it is corrected.
    expect(await tap()).toEqual([]);
    field.commit(own);
    while (form.isSuggesting) await answer();
    expect([place, field.text, await tap()]).toEqual([place, own, []]);
  }
});

// Every choice is made once more with the value it has. That must ask nothing, change nothing and
// leave a half-typed text alone.
test.each(STRATEGIES)('on %s, whoever taps what is chosen already has only closed the list', async (_name, family) => {
  for (const own of [undefined, Object.assign(await running(family), {smart: 0})]) {
    const desk = await open(family, own);
    const form = desk.form as Choices;
    const {partiality, state, free, side, leverage, trend} = form.record;
    for (const field of form.fields) field.commit(otherNumber(field));
    while (form.isSuggesting) await desk.answer();
    // Typed but not committed, so the edit is still in progress when the choices are tapped.
    form.lost.type('12');
    const before = [readings(form), form.record.cloneTo()];
    const asked = desk.desk.asked.length;
    form.__actionClick?.(partiality);
    form.chooseLayout?.(form.gridModeType!);
    form.chooseStopType?.(trend.lossType);
    form.freeChange?.(free);
    form.terms?.updateFutureSide(side);
    await form.terms?._handelLeverage(String(leverage));
    form.change({state});
    form.chooseGainType(form.gainType);
    form.chooseLostType(form.lostType);
    expect([form.isSuggesting, desk.desk.asked.length]).toEqual([false, asked]);
    expect([readings(form), form.record.cloneTo()]).toEqual(before);
  }
});

test('a choice whose question has failed is asked about again when it is tapped once more', async () => {
  const {form, desk, answer} = await open(FAMILIES['a spot martingale'], await running(FAMILIES['a spot martingale']));
  // Called without its form from here on, so it must not depend on the object before the dot.
  const {__actionClick: choose} = form as Choices;
  choose!(2);
  // This leaves the question failed, as the next check shows, while `answer` further down lets one
  // succeed.
  await desk.answer();
  expect([form.suggestionFailed, form.isSuggesting]).toEqual([true, false]);
  // The record has risk 2 already, which would normally count as no change; after a failure the
  // tap must ask all the same. The third tap, after a success, asks nothing.
  choose!(2);
  expect(form.isSuggesting).toBe(true);
  await answer();
  expect(form.suggestionFailed).toBe(false);
  choose!(2);
  expect(form.isSuggesting).toBe(false);
});

test('a number that was typed for another unit goes when the unit is put back', async () => {
  const trend = await open(FAMILIES['a futures trend bot'], await running(FAMILIES['a futures trend bot']));
  const {chooseStopType, record, stop} = trend.form as unknown as TradeBotBetaController;
  const {lossType} = record.trend;
  chooseStopType(lossType === 1 ? 2 : 1);
  stop.commit('15');
  chooseStopType(lossType);
  const grid = await open(FAMILIES['an AI grid'], await running(FAMILIES['an AI grid']));
  const {chooseLayout, spread} = grid.form as unknown as TradeGridController;
  chooseLayout(GridLayout.Arithmetic);
  spread.commit('0.3');
  chooseLayout(GridLayout.Geometric);
  // The 15 and the 0.3 belonged to the other unit. Neither may reach a request, and the spread
  // shows its own number again.
  expect([await trend.tap(), await grid.tap(), spread.text]).toEqual([[], [], '1']);
});

// The bot has only a difference, so its ratio is 0. Typing that 0 must be marked as wrong, and
// must not throw the form back to the layout that has a value.
test('the 0 of a layout that a running grid lacks is refused like any other, and changes no layout', async () => {
  const family = FAMILIES['an AI grid'];
  const own = Object.assign(await running(family), {equiratio: 0, equidifference: 0.3});
  const {form, tap} = await open(family, own);
  const grid = form as unknown as TradeGridController;
  grid.chooseLayout(GridLayout.Geometric);
  grid.spread.commit('0');
  expect([await tap(), grid.spread.isWrong, grid.gridModeType]).toEqual([[], true, GridLayout.Geometric]);
});

/** The service allows hardly anything any more. */
function narrow({rangeParam, defaultConfig}: Parameters<NonNullable<Parameters<typeof open>[3]>>[0]): void {
  // The entries are replaced in place, and only those that have a `max`; plain values stay.
  for (const section of [rangeParam, defaultConfig] as Record<string, unknown>[]) {
    for (const [key, entry] of Object.entries(section)) {
      if (entry && typeof entry === 'object' && 'max' in entry) section[key] = {min: 0.01, max: 0.02};
    }
  }
}

const hasFixedOrders = (family: Family) => trendStrategyOf(family.kindId ?? 0).hasFixedOrders === true;

// Values that a running bot already has outside the new limits don't stop an unrelated edit. A new
// number outside them does, and so does the launch of a new bot.
test.each(STRATEGIES)('%s keeps what lies out of range, but gets no such value', async (_name, family) => {
  const bot = await running(family);
  // In AI mode nobody could correct it.
  for (const smart of [0, 1]) {
    const {form, tap} = await open(family, Object.assign(bot.cloneTo(), {smart}), 1.1, narrow);
    form.gain.type('300');
    expect(await tap()).toEqual([{gainLimit: 300, symbols: bot.symbols, id: 7, ids: [7]}]);
  }
  if (hasFixedOrders(family)) return;
  const outside = ({fields}: Form) => fields.filter(({isInRange}) => !isInRange);
  const {length} = outside((await open(family, bot, 1.1, narrow)).form);
  for (let place = 0; place < length; place++) {
    const {form, desk, tap} = await open(family, bot, 1.1, narrow);
    const field = outside(form)[place]!;
    // About 5 percent more, so the field really changes and stays above the narrow limits: a whole
    // 5 gives 6, a fractional 1.5 gives 1.575.
    field.type(String(Number((field.value * 1.05 + (field.isWhole ? 1 : 0)).toFixed(field.isWhole ? 0 : 4))));
    expect([await tap(), form.faulty, desk.toasts]).toEqual([
      [],
      field,
      [expect.stringMatching(/_lessthan|_range|_too_large/)],
    ]);
  }
  const {tap} = await open(family, undefined, 1, narrow);
  // `length > 0` shows that the loop above has tested something, as it would also pass with no
  // field out of range.
  expect([length > 0, await tap()]).toEqual([true, []]);
});
