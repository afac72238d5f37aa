/**
 * People type amounts into the forms of all families, tap, and after each refusal type the number that it names. No bot
 * may hold more than the form said before the tap, and the tap itself changes nothing there.
 */
import {randomFrom, type Random} from '../../e2e/random';
import {coinOf, symbolRecord} from '../../sandbox/world/coins';
import type {VOStrategy} from '../model/VOStrategy';
import type {TradeBotFutureController} from './martingale/TradeBotFutureController';
import {NumberField} from './NumberField';
import {FAMILIES, open, priceOf, RELATIVES, running, type Family, type Form} from './testing/families';

/** For a longer run by hand; ONLY names families, and LOUD tells each step. */
const {SEED = '4', ROUNDS, ONLY = '', LOUD} = process.env;

const COINS = ['DOGEUSDT', 'SOLUSDT', 'BTCUSDT', 'ETHUSDT', 'BNBUSDT', 'YFIUSDT', 'VETUSDT'];
const PAIRS = [
  ['ETHUSDT', 'BTCUSDT'],
  ['SOLUSDT', 'BNBUSDT'],
  ['BTCUSDT', 'DOGEUSDT'],
];
const PAIR = 107;
const LADDERS = [1, 101, PAIR];
const TOTALS = [4, 5];

/** "Max Positions" as the screen says it: in coins where an order is a quantity of them, else in dollars. */
function readTotal(form: Form): number {
  const {total, totalUsdtFutureValue} = form as {total?: NumberField | number; totalUsdtFutureValue?: number};
  if (total instanceof NumberField) return total.value;
  return total ?? totalUsdtFutureValue ?? Math.round(form.record.USDTLimit);
}

/** How many times its first order a bot may hold. */
function ordersOf({kind, orderCount, multiply, first}: VOStrategy): number {
  if (!LADDERS.includes(kind)) return orderCount;
  let order = 1;
  let sum = first === 1 && kind !== PAIR ? 2 : 1;
  for (let place = 0; place < orderCount - 1; place++) {
    order *= multiply[Math.min(place, multiply.length - 1)] ?? 1;
    sum += order;
  }
  return sum;
}

/** All that the bot may hold, in the unit of `readTotal`, and what a step of its coin is worth there. */
function heldBy(bot: VOStrategy, prices: number[]): {most: number; step: number} {
  const {kind, isSpot, symbols, usdt, qty, qtys, USDTLimit} = bot;
  const steps = symbols.map((symbol) => symbolRecord('binance', coinOf(symbol)!)[isSpot ? 'valSpot' : 'val']);
  const worth = (quantities: number[]) => quantities.reduce((sum, each, place) => sum + each * prices[place]!, 0);
  // The screen has whole dollars.
  if (TOTALS.includes(kind)) return {most: USDTLimit, step: 1};
  if (kind === PAIR) {
    // Whole steps of both coins may cost more than the amount. They are kept while the prices move by less than 1 %.
    return {most: Math.max(usdt, worth(qtys) / 1.01) * ordersOf(bot), step: 1};
  }
  return isSpot
    ? {most: usdt * ordersOf(bot), step: Math.max(1, worth(steps))}
    : {most: qty * ordersOf(bot), step: steps[0]!};
}

const AMOUNTS = ['usdt', 'qty', 'USDTLimit'];

/** Types an amount, or more rarely a number of orders, a multiplier, or what stood there when the form was opened. */
function edit(form: Form, {pick, next}: Random, growth: number, opened: Map<NumberField, string>): string {
  const fieldOfAny = (keys: string[]) => form.fields.filter(({rule}) => keys.includes(rule.keys[0]!));
  const field = pick(fieldOfAny(next() < 0.7 ? AMOUNTS : [...AMOUNTS, 'orderCount', 'multiply']));
  const [key] = field.rule.keys;
  let text = String(Number(((field.value || 1) * growth).toPrecision(pick([1, 2, 3, 5]))));
  if (key === 'orderCount') text = String(Math.ceil(next() * 15));
  if (key === 'multiply') text = (1 + next() * 2).toFixed(1);
  type(form, field, next() < 0.2 ? opened.get(field)! : text);
  if (next() < 0.5) field.commit();
  return `${key} ${field.text}`;
}

/** Whoever goes to another input has left the one before. Then each letter joins what stands there by now. */
function type({fields}: Form, field: NumberField, text: string): void {
  for (const other of fields) if (other !== field && other.isPending) other.commit();
  [...text].forEach((letter, at) => field.type(at === 0 ? letter : field.text + letter));
  expect(text).toContain(field.text);
}

/** What changes the orders without a typed number. */
function choose(form: Form, {pick}: Random): string {
  const {toggleFirst, setAI, __actionClick: setRisk, terms} = form as Partial<TradeBotFutureController>;
  const [name, choice] = pick(
    Object.entries({
      first: toggleFirst,
      AI: setAI && (() => setAI(!form.isAI)),
      risk: setRisk && (() => setRisk(pick([0, 1, 2]))),
      leverage: terms?.offersLeverage && (() => terms._handelLeverage(pick(['1', '3', '20']))),
      coin: !form.isEdit && form.record.kind !== PAIR && (() => form.__onSetParams(pick(COINS).replace('USDT', ''))),
      return: () => form.focused(),
    }).filter((entry): entry is [string, () => void] => Boolean(entry[1])),
  );
  choice();
  return name;
}

/** Gives what went wrong, an empty text for an order that was as read, and nothing where none went out. */
async function tryForm(family: Family, bot: VOStrategy | undefined, random: Random): Promise<string | undefined> {
  const {next, pick} = random;
  const free = pick([1000, 9000, 1e6]);
  const {form, desk, tap, answer, market} = await open(family, bot, 0.8 + next() * 0.5, ({systemParam}) =>
    Object.assign(systemParam.asset, {freeSpot: free, freeFutures: free * 5}),
  );
  const story = [`${bot ? 'running' : 'new'} ${form.record.symbols.join()} with ${free}`];
  const opened = new Map(form.fields.map((field) => [field, field.text]));
  const change = (growth: number) => story.push(edit(form, random, growth, opened));
  change(10 ** (next() * 4 - 2));
  for (let taps = 0; taps < 8; taps++) {
    if (next() < 0.2) change(10 ** (next() * 4 - 2));
    if (next() < 0.2) story.push(choose(form, random));
    // People look away for minutes, or for a night.
    if (next() < 0.1) market.moved *= 0.9 + next() * 0.2;
    if (next() < 0.5) while (form.isSuggesting) await answer();
    const read = readTotal(form);
    const told = desk.toasts.length;
    const sent = (await tap()).find((body) => 'symbols' in body);
    if (sent) {
      const {symbols} = form.record;
      const prices = symbols.map((symbol) => priceOf(symbol) * market.seen);
      // A launch names its coins elsewhere. A running pair with its own orders keeps its total, wherever its prices are.
      const hasOtherOrders = 'orderCount' in sent || 'multiply' in sent;
      const own = {symbols, qtys: sent.qtys ?? (hasOtherOrders ? form.record.qtys : [])};
      const {most, step} = heldBy(Object.assign(form.record.cloneTo(), bot, sent, own), prices);
      const now = readTotal(form);
      story.push(`${read} read, then ${now}, ${most} held`);
      if (LOUD) console.log(story.join('; '));
      return most > read + step || Math.abs(now - read) > step ? story.join('; ') : '';
    }
    const refusal = desk.toasts.slice(told).join();
    const [named] = /(?<= )[\d.]+/.exec(refusal) ?? [];
    story.push(refusal);
    if (refusal.startsWith('not covered')) change(10 ** (next() * -2));
    else if (named && form.faulty) {
      type(form, form.faulty, named);
      story.push(`${form.faulty.rule.keys[0]} ${named}`);
    } else if (!refusal.startsWith('trade_bot_parameters_followed')) change(1.5);
  }
  if (LOUD) console.log(story.join('; '));
  return undefined;
}

beforeAll(() => {
  // Some questions wait until people have stopped tapping.
  const {setTimeout: wait} = globalThis;
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(((run: () => void) => wait(run)) as never);
});

test.each(Object.entries<Family>({...FAMILIES, ...RELATIVES}).filter(([name]) => name.includes(ONLY)))(
  '%s holds no more than its form said',
  async (name, family) => {
    const random = randomFrom(`${SEED}${name}`);
    const outcomes: (string | undefined)[] = [];
    // Where the total can be typed, the orders follow from it: most can go wrong there.
    const rounds = Number(ROUNDS ?? (LADDERS.includes(family.kind) ? 15 : 5));
    for (let round = 0; round < rounds; round++) {
      const own = {...family, symbols: family.kind === PAIR ? random.pick(PAIRS) : [random.pick(COINS)]};
      const bot = round % 2 ? await running(own) : undefined;
      outcomes.push(await tryForm(own, bot, random));
    }
    expect(outcomes.filter(Boolean)).toEqual([]);
    expect(outcomes.filter((outcome) => outcome !== undefined).length).toBeGreaterThan(rounds / 2);
  },
);
