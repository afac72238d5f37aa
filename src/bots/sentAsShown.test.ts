/** A tap right after an edit, on the forms of all families, with the local service's suggestions. */
import {read} from '../ui/tapTesting';
import {FAMILIES, fieldOf, open, running, type Form} from './testing/families';
import type {TradeGridController} from './grid/TradeGridController';
import type {NumberField} from './NumberField';

/** What stands on the screen, with the prices cut to what a small move leaves of them. */
function figures({fields, record}: Form) {
  // Steps of about 4 percent: 100 and 101 both give 115, while 102 gives 116. A price of 0 counts
  // as 1, whose logarithm is 0.
  const rough = (price: number) => Math.round(Math.log(price || 1) * 25);
  const typed = fields.map(({rule, value}) => [rule.keys[0], /^(high|low)$/.test(rule.keys[0]) ? rough(value) : value]);
  // For futures the product stands for the total, for spot the limit in whole USDT, so cents don't
  // count as a difference.
  const total = record.isSpot ? Math.round(record.USDTLimit) : record.qty * record.orderCount;
  return JSON.stringify([typed, total, record.partiality, record.leverage, record.side]);
}

describe.each(Object.entries(FAMILIES))('%s', (_name, family) => {
  test('is launched and changed with a new amount by one tap', async () => {
    // Without a bot the form launches a new one, with a bot it edits that one. Both ways have to
    // pass.
    for (const bot of [undefined, await running(family)]) {
      const {form, desk, tap} = await open(family, bot);
      const field = fieldOf(form, family.amount);
      const amount = Math.round(field.value * 1.4);
      // Typed but not committed: the tap itself has to take the text over.
      field.type(String(amount));
      const before = figures(form);
      // The elements are evaluated in order, so the toasts are looked at once the tap has ended.
      expect([await tap(), desk.toasts]).toEqual([
        [expect.objectContaining({[family.amount]: amount})],
        [bot ? 'trade_bot_edit_succ' : 'launched'],
      ]);
      expect(figures(form)).toBe(before);
    }
  });

  /** All that the form has, and what it has asked for. */
  const stateOf = (form: Form, desk: {asked: object[]}) =>
    JSON.stringify([form.record, form.editParams, form.fields.map(({text}) => text), figures(form), desk.asked]);

  test('is as it was once a text is the old one again', async () => {
    for (const bot of [undefined, await running(family)]) {
      const {form, desk, answer} = await open(family, bot);
      for (const field of form.fields) {
        const {text} = field;
        const before = stateOf(form, desk);
        // Passes through longer, empty and unreadable texts and ends with the old one. As the
        // state holds `desk.asked`, a question sent on the way would show as a difference.
        for (const typed of [`${text}1`, '', '1', 'x', `${text}5`, text]) field.type(typed);
        field.commit();
        await answer();
        // The keys stand on both sides only so that a failure names the field.
        expect([field.rule.keys, stateOf(form, desk)]).toEqual([field.rule.keys, before]);
      }
    }
  });

  test('takes an answer while a text is typed and taken back as if nobody had typed', async () => {
    const bot = await running(family);
    const ends = [];
    // The first run is the yardstick: the same amount and the same answer, with no typing in
    // between.
    for (const isTyped of [false, true]) {
      const {form, desk, answer} = await open(family, bot);
      const amount = fieldOf(form, family.amount);
      amount.commit(String(Math.round(amount.value * 1.4)));
      const field = form.fields.find((other) => other !== amount && other.value > 0)!;
      if (isTyped) field.type(`${field.text}1`);
      await answer();
      // Cuts the added digit from what the field shows now, after the answer: 12 became 121 and is
      // 12 again.
      if (isTyped) field.commit(field.text.slice(0, -1));
      ends.push(stateOf(form, desk));
    }
    expect(ends[1]).toBe(ends[0]);
  });

  test('is the running bot again once an edit has been answered and taken back', async () => {
    const {form, desk, tap, answer} = await open(family, await running(family), 1.3);
    for (const field of form.fields.filter(({rule}) => rule.ask)) {
      const {text} = field;
      // Rounding up makes any value above zero grow: 10 becomes 12, and 0.05 becomes 1.
      field.commit(String(Math.ceil(field.value * 1.2)));
      await answer();
      field.commit(text);
      const sent = await tap();
      // `splice(0)` empties the toasts as it reads them, so the next field starts with none.
      expect([field.rule.keys, sent, desk.toasts.splice(0)]).toEqual([
        field.rule.keys,
        [],
        ['trade_strategy_mutiplie_must_op'],
      ]);
      await answer();
    }
  });

  test('is still loading until its first figures could be read', async () => {
    const {desk, tap} = await open(family);
    // Only 300 ms after they came.
    jest.spyOn(performance, 'now').mockReturnValue(performance.now() - desk.readingTime + 300);
    expect([await tap(), desk.toasts]).toEqual([[], [expect.stringMatching(/^trade_bot_parameters_missing /)]]);
    // 300 and 400 make 700 ms since the figures came, which is enough for the tap to count.
    await read(400);
    expect(await tap()).toHaveLength(1);
  });

  test('takes a size that is typed before the first answer like one that is typed after it', async () => {
    const bot = await running(family);
    const sizes = (await open(family, bot)).form.fields.filter(({rule}) => /^(usdt|qty|USDTLimit)$/.test(rule.keys[0]));
    for (const {rule, value} of sizes) {
      // The number comes from the form opened first, so the early and the late run commit the same
      // text, each in its own form.
      const change = (form: Form) => fieldOf(form, rule.keys[0]).commit(String(Math.round(value * 1.5)));
      const early = await open(family, bot, undefined, undefined, undefined, change);
      // An answer can lead to another question, so one answer may not be enough.
      while (early.form.isSuggesting) await early.answer();
      const end = [await early.tap(), figures(early.form)];
      const late = await open(family, bot);
      change(late.form);
      while (late.form.isSuggesting) await late.answer();
      const sent = await late.tap();
      // Without this, two runs that both sent nothing would pass as equal.
      expect(sent).toHaveLength(1);
      expect(end).toEqual([sent, figures(late.form)]);
    }
  });

  test('isn’t updated by a tap alone', async () => {
    const {desk, tap} = await open(family, await running(family));
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_strategy_mutiplie_must_op']]);
  });

  test('keeps its sizes wherever the price has gone, and a smaller one never enlarges its orders', async () => {
    const bot = await running(family);
    const sizes = ({fields}: Form) => fields.filter(({rule}) => /^(usdt|qty|USDTLimit)$/.test(rule.keys[0]));
    const opened = sizes((await open(family, bot, 1)).form).map(({text}) => text);
    for (const moved of [0.75, 1.4]) {
      // A fresh form for each size, so that one edit can't influence the next.
      for (const place of opened.keys()) {
        const {form, tap} = await open(family, bot, moved);
        expect(sizes(form).map(({text}) => text)).toEqual(opened);
        const field = sizes(form)[place]!;
        field.type(String(Math.floor(field.value * 0.97)));
        // When nothing is sent, the defaults put the bot's own sizes here and the comparison
        // holds: no order has grown then either.
        const [{usdt = bot.usdt, qty = bot.qty} = {}] = await tap();
        expect(bot.isSpot ? usdt <= bot.usdt : qty <= bot.qty).toBe(true);
      }
    }
  });

  test('goes out after any edit only as it stood on the screen at the tap', async () => {
    const bot = await running(family);
    for (const own of [undefined, bot]) {
      const count = (await open(family, own)).form.fields.length;
      for (let place = 0; place < count; place++) {
        const {form, desk, tap} = await open(family, own);
        const field = form.fields[place]!;
        const {max} = field.rule.range?.() ?? {max: Infinity};
        const next = field.value * 1.5;
        // Half as much again, or half where that would pass the maximum: 10 becomes 15, but 5 if
        // the maximum is 12. A field without a range has no limit.
        field.type(String(Math.ceil(next) <= max ? Math.ceil(next) : field.value / 2));
        // The first tap may be held back because other figures have followed the edit. The second
        // has to settle it.
        for (let taps = 0; taps < 2; taps++) {
          const shown = figures(form);
          const sent = await tap();
          if (sent.length > 0) expect([field.rule.keys, figures(form)]).toEqual([field.rule.keys, shown]);
          if (!desk.toasts.at(-1)?.startsWith('trade_bot_parameters_followed')) break;
          // Reached only when the tap was held: that may happen on the first tap alone, and
          // nothing may have gone out with it.
          expect([field.rule.keys, taps, sent]).toEqual([field.rule.keys, 0, []]);
        }
      }
    }
  });
});

test.each([691, 897])('a spot martingale of %d USDT in all shows the first order that it sends', async (total) => {
  const {form, tap} = await open(FAMILIES['a spot martingale']);
  fieldOf(form, 'USDTLimit').type(String(total));
  // Read before the tap, so the order sent is compared with what the screen showed.
  const usdt = fieldOf(form, 'usdt').value;
  expect(await tap()).toMatchObject([{USDTLimit: total, usdt}]);
});

test.each(['an AI grid', 'a spot martingale'] as const)(
  '%s waits for a second tap after another risk level',
  async (name) => {
    const {form, desk, tap} = await open(FAMILIES[name]);
    (form as unknown as TradeGridController).__actionClick(2);
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_parameters_followed trade_bot_start']]);
    // Taken after the tap that was held, as these are the figures that the second tap agrees to.
    const shown = figures(form);
    expect([(await tap()).length, figures(form)]).toEqual([1, shown]);
  },
);

test.each(['an AI grid', 'a spot martingale'] as const)(
  '%s doesn’t send what came while the button was down',
  async (name) => {
    const {form, desk, tap, answer} = await open(FAMILIES[name]);
    // Set after opening, so only the answer to the new risk level gets this short look before the
    // tap.
    desk.readingTime = 300;
    (form as unknown as TradeGridController).__actionClick(2);
    await answer();
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_parameters_followed trade_bot_start']]);
    await read();
    expect(await tap()).toHaveLength(1);
  },
);

test('an edit that is put back by the tap brings back no other one unread', async () => {
  // A copy with its own symbol, which leaves the shared family as it is for the other tests.
  const family = {...FAMILIES['a futures martingale'], symbols: ['ETHUSDT']};
  const bot = await running(family);
  const {form, desk, tap, answer} = await open(family, bot);
  const [first, total] = [fieldOf(form, 'qty'), fieldOf(form, 'USDTLimit')];
  const set = async (field: NumberField, text: string) => {
    field.commit(text);
    while (form.isSuggesting) await answer();
  };
  await set(total, '4.07');
  const followed = first.text;
  await set(first, '0.07');
  // Only typed, so it is the tap that puts the quantity back. The total moves with it, away from
  // the value read just before, and the tap has to stop.
  first.type(followed);
  const read = total.value;
  expect([await tap(), total.value === read, desk.toasts]).toEqual([
    [],
    false,
    ['trade_bot_parameters_followed trade_bot_save_params'],
  ]);
});

test('an edit that is put back on the way to the button holds nobody up where the figures end as he has read them', async () => {
  const family = FAMILIES['an AI grid'];
  const {form, desk, tap, answer} = await open(family, await running(family));
  (form as unknown as TradeGridController).__actionClick(2);
  await answer();
  // `loss` is the live field, but `interval` is the plain number as it stood here, before the edit
  // and its return.
  const [loss, {value: interval}] = [fieldOf(form, 'firstLoss'), fieldOf(form, 'interval')];
  const {text} = loss;
  // No answer is given between the two commits. The figures end as they were read, so the first
  // tap is enough.
  for (const typed of ['5', text]) loss.commit(typed);
  expect([await tap(), desk.toasts]).toEqual([[expect.objectContaining({interval})], ['trade_bot_edit_succ']]);
});

test('a running classic grid keeps its quantity while its amount stays', async () => {
  const family = FAMILIES['a classic grid'];
  const {form, tap} = await open(family, await running(family), 1.3);
  fieldOf(form, 'orderCount').type('30');
  await tap();
  // The first tap's result is left aside. If the second sent nothing, `body` would be undefined
  // and the match below would fail.
  const [body] = await tap();
  expect(body).toMatchObject({orderCount: 30, USDTLimit: 600});
  expect(body).not.toHaveProperty('qty');
});

test.each([1.3, 2.5])(
  'other lines of a running AI grid lie around the price once that is %d times as high',
  async (moved) => {
    const family = FAMILIES['an AI grid'];
    const bot = await running(family);
    const {form, tap} = await open(family, bot, moved);
    fieldOf(form, 'interval').type('3');
    const [{low, high} = {}] = await tap();
    // If nothing was sent, both bounds are undefined, and comparing those with a number gives
    // false, so the test fails.
    expect([low < form.price, high > form.price]).toEqual([true, true]);
  },
);

test.each([
  // The price has left its band upwards.
  ['a classic grid', 'high', 1.05, 'profit'],
  ['an AI grid', 'interval', 0.9, 'low'],
  ['a dual grid', 'interval', 0.9, 'high'],
] as const)(
  'the rest of %s follows a value (%s) that comes nearer to its range',
  async (name, key, change, follower) => {
    const family = FAMILIES[name];
    const bot = await running(family);
    const {form, tap} = await open(family, bot, key === 'high' ? 1.3 : 1, ({rangeParam}) => {
      // Narrows the allowed interval to 0.1 to 1, so that the bot's own interval lies outside it.
      if (key === 'interval') Object.assign(rangeParam, {intervalRange: {min: 0.1, max: 1}});
    });
    const field = fieldOf(form, key);
    field.type((field.value * change).toFixed(4));
    // The edit comes nearer but doesn't arrive: an interval of 2 would become 1.8, still above 1.
    expect(field.isInRange).toBe(false);
    // Joins both taps, as the first may be held back. `sent[0]` is then the first body that went
    // out, whichever tap sent it.
    const sent = [...(await tap()), ...(await tap())];
    expect(sent[0]).toEqual(expect.objectContaining({[key]: field.value, [follower]: expect.anything()}));
  },
);
