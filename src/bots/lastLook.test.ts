/** What a bot may hold, whatever total was typed, with the local service's suggestions. */
import type {VOStrategy} from '../model/VOStrategy';
import {refusalOfSize} from './lastLook';
import {costOfOrders} from './orderSize';
import {FAMILIES, fieldOf, open, running} from './testing/families';

const LADDERS = ['a futures martingale', 'a spot martingale'] as const;

/** Types the total, and after a refusal the least one that it names. Gives what was read and what the bot may hold. */
async function heldAfter({form, desk, tap}: Awaited<ReturnType<typeof open>>, usdt: number) {
  const {record, price, steps} = form;
  // A futures total is typed in coins and a spot one in USDT; times this unit, both are in USDT.
  const unit = record.isSpot ? 1 : price;
  const total = fieldOf(form, 'USDTLimit');
  // A coin whose scale is 0 gets a whole number, any other four decimals: 300 USDT at a price of
  // 10000 is typed as 0.0300.
  total.commit(record.isSpot ? String(usdt) : (usdt / price).toFixed(steps!.valScale() && 4));
  let sent = await tap();
  // No toast, or one with another text, leaves least undefined, and the first tap then has to have
  // sent the order.
  const [, least] = /^trade_bot_total_too_small ([\d.]+) /.exec(desk.toasts.at(-1) ?? '') ?? [];
  if (least) {
    total.commit(least);
    sent = await tap();
  }
  expect([desk.toasts.at(-1), sent.length]).toEqual([expect.stringMatching(/^launched|edit_succ$/), 1]);
  // What was sent is laid over a copy of the record, so the cost counts the quantities sent and
  // not those on the form.
  const order = Object.assign(record.cloneTo(), sent[0]) as VOStrategy;
  // Futures may exceed the total by the worth of one step of the coin, which is taken off before
  // the comparison.
  const cut = record.isSpot ? 0 : price * steps!.step;
  return {isLeast: least !== undefined, read: total.value * unit, held: costOfOrders(order, [{coin: '', price}]) - cut};
}

describe.each(LADDERS)('%s', (name) => {
  test.each(['BTCUSDT', 'ETHUSDT', 'DOGEUSDT'])(
    'on %s holds no more than its typed total, nor than the least',
    async (symbol) => {
      const family = {...FAMILIES[name], symbols: [symbol]};
      for (const usdt of [60, 300, 777, 4321, 9999, 54321]) {
        const {read, held, isLeast} = await heldAfter(await open(family), usdt);
        // Once the least total was typed, it is no longer near the first one, so the 99% holds
        // just for totals taken as typed. The amount stands in the array to name the failing case.
        expect([usdt, isLeast || read > 0.99 * usdt, held <= read + 1e-6]).toEqual([usdt, true, true]);
      }
    },
  );

  test('may hold no more with a further order once its old total is typed back', async () => {
    const family = {...FAMILIES[name], symbols: ['BTCUSDT']};
    const bot = await running(family);
    const opened = await open(family, bot, 1);
    // Read before the further order is added, as that counts the total anew. For futures, usdt /
    // qty gives the price of a coin.
    const own = fieldOf(opened.form, 'USDTLimit').value * (bot.isSpot ? 1 : bot.usdt / bot.qty);
    fieldOf(opened.form, 'orderCount').commit(String(bot.orderCount + 1));
    await opened.answer();
    const {read, held, isLeast} = await heldAfter(opened, Math.round(own));
    // The first order is the smallest that there is.
    expect([isLeast, held <= read + 1e-6]).toEqual([true, true]);
  });
});

test('what comes to more than was read isn’t sent, but for one step of the coin', async () => {
  const {form} = await open({...FAMILIES['a futures martingale'], symbols: ['BTCUSDT']});
  // The orders cost 100, 200 and 400, so 700 in all, and a step is worth 0.005 × 10000 = 50. A
  // total of 651 allows up to 701 and passes; 649 allows 699 and is refused.
  const record = Object.assign(form.record.cloneTo(), {qty: 0.01, orderCount: 3, multiply: [2, 2], first: 0});
  const refusals = [700, 651, 650 - 1].map((total) =>
    refusalOfSize(record, total, [{coin: 'BTC', price: 10000, step: 0.005}]),
  );
  expect(refusals).toEqual([undefined, undefined, 'trade_bot_orders_above_total $700 $649']);
});

test('a large pair is launched though its prices have moved a little since they were read', async () => {
  const family = {...FAMILIES['a convergence bot'], symbols: ['BTCUSDT', 'DOGEUSDT']};
  const {form, desk, tap, answer, market} = await open(family);
  fieldOf(form, 'usdt').commit('9000');
  await answer();
  // A pair may exceed its total by 1%, here 90 of 9000. A rise of 0.85% adds about 76 at unchanged
  // quantities, far more than the least allowance of one dollar would let through.
  market.moved *= 1.0085;
  form.focused();
  await answer();
  expect([(await tap()).length, desk.toasts.at(-1)]).toEqual([1, 'launched']);
});
