/**
 * People press one key after the other, correct themselves, and leave a number that is refused. The form is then as if
 * each number had been put in at once, and so is what it sends.
 */
import {randomFrom, type Random} from '../../e2e/random';
import type {VOStrategy} from '../model/VOStrategy';
import {ReqAction} from '../net/ReqAction';
import type {TradeBotFutureController} from './martingale/TradeBotFutureController';
import type {NumberField} from './NumberField';
import {RebalancingCustomController} from './rebalancing/RebalancingCustomController';
import {settled} from './testing';
import {FAMILIES, open, RELATIVES, running, type Family, type Form} from './testing/families';

/** For a longer run by hand; ONLY names families. */
const {SEED = '1', ROUNDS = '4', ONLY = ''} = process.env;

const BASKET: Family = {
  Form: RebalancingCustomController,
  kind: 7,
  symbols: ['BTCUSDT', 'ETHUSDT'],
  amount: 'USDTLimit',
};
const EDITS = 5;

/** What stands in the input after each key, until the number is complete. */
function keysTo(text: string, {text: old}: NumberField, {pick}: Random): string[] {
  const letters = text ? [...text].map((_, at) => text.slice(0, at + 1)) : [text];
  const erased = [...old].map((_, at) => old.slice(0, -at - 1));
  const slip = `${text}${pick(['0', '7', '.'])}`;
  return pick([letters, [...erased, ...letters], [...letters, slip, text], [...letters, `${text}5`, '', ...letters]]);
}

/** Another number, from far too small to far too large, or none. */
function otherText(value: number, {pick}: Random): string {
  const growth = pick([0, 0.1, 0.5, 0.8, 1.2, 1.7, 3, 40]);
  return growth ? String(Number(((value || 1) * growth).toPrecision(pick([1, 2, 3])))) : '';
}

/** What changes the form in between, without a typed number. */
function choose(form: Form, {pick}: Random): string {
  const {toggleFirst, setAI, __actionClick: setRisk} = form as Partial<TradeBotFutureController>;
  const {rows, addSymbol, removeSymbol} = form as unknown as Partial<RebalancingCustomController>;
  const [name, choice] = pick(
    Object.entries({
      first: toggleFirst,
      AI: setAI && (() => setAI(!form.isAI)),
      risk: setRisk && (() => setRisk(pick([0, 1, 2]))),
      add: addSymbol && (() => addSymbol.call(form, pick(['SOL', 'LTC', 'XRP']))),
      remove: removeSymbol && (() => removeSymbol.call(form, rows!.at(-1)!)),
      return: () => form.focused(),
    }).filter((entry): entry is [string, () => void] => Boolean(entry[1])),
  );
  choice();
  return name;
}

async function openForm(family: Family, bot?: VOStrategy) {
  const opened = await open(family, bot);
  // Both ways are compared on the same market.
  opened.market.drift = 1;
  if (family === BASKET) {
    // Each coin moves by 4 % a day, and the account can pay for twice the running basket.
    Object.assign(opened.desk.replies, {
      [ReqAction.Assets]: {code: 0, usdt: 3000, available: 0},
      'v1/support': {code: 0, atr: 4, price: 50},
      'v1/supports': {code: 0, data: []},
      'v1/symbolDetail': {code: 0, data: []},
    });
    const {form} = opened as unknown as {form: RebalancingCustomController};
    if (!bot) for (const coin of ['BTC', 'ETH', 'ADA']) await form.addSymbol(coin);
  }
  return opened;
}

/** The service rounds what it suggests, an order to whole dollars, and the form's own formulas don't. */
function rounded(key: string, value: unknown): unknown {
  if (typeof value !== 'number') return value;
  return key === 'usdt' ? Math.round(value) : Number(value.toPrecision(5));
}

/** Gives the edits, what stands on the form after them, and what is sent. */
async function dayAt(family: Family, bot: VOStrategy | undefined, seed: string, isKeyed: boolean) {
  const {next, pick} = randomFrom(seed);
  const {form, answer, tap} = await openForm(family, bot);
  const answerAll = async () => {
    while (form.isSuggesting) await answer();
  };
  const story: string[] = [];
  const opened = new Map(form.fields.map((field) => [field, field.value]));
  for (let edit = 0; edit < EDITS; edit++) {
    const isChoice = next() < 0.25;
    // Both ways draw the same numbers, though one takes more.
    const [ofEdit, ofKeys] = ['edit', 'keys'].map((name) => randomFrom(`${name}${next()}`)) as [Random, Random];
    if (isChoice) story.push(choose(form, ofEdit));
    else {
      const field = pick(form.fields);
      const text = otherText(opened.get(field) ?? 30, ofEdit);
      for (const typed of isKeyed ? keysTo(text, field, ofKeys) : [text]) {
        field.type(typed);
        // The answer to the edit before comes in between.
        if (ofKeys.next() < 0.3) await answerAll();
      }
      field.commit();
      story.push(`${field.rule.keys[0]} = ${text}`);
    }
    await settled();
    if (!isKeyed || ofKeys.next() < 0.5) await answerAll();
  }
  await answerAll();
  const fields = form.fields.map(({rule, value, isWrong}) => `${rule.keys[0]} ${value}${isWrong ? ' in red' : ''}`);
  const first = await tap();
  // Whoever is held up, as a figure has followed only now, taps again.
  const bodies = first.length ? first : await tap();
  return [...story, fields, JSON.parse(JSON.stringify(bodies, rounded))];
}

beforeAll(() => {
  // Some questions wait until people have stopped tapping.
  const {setTimeout: wait} = globalThis;
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(((run: () => void) => wait(run)) as never);
});

test.each(
  Object.entries<Family>({...FAMILIES, ...RELATIVES, 'a basket': BASKET}).filter(([name]) => name.includes(ONLY)),
)('on %s, a number that is typed key by key does what it does at once', async (name, family) => {
  const bot =
    family === BASKET
      ? Object.assign((await openForm(family)).form.record.cloneTo(), {USDTLimit: 1500})
      : await running(family);
  for (let round = 0; round < Number(ROUNDS); round++) {
    for (const own of [undefined, bot]) {
      const seed = `${SEED}${name}${round}`;
      const atOnce = await dayAt(family, own?.cloneTo(), seed, false);
      expect([seed, ...(await dayAt(family, own?.cloneTo(), seed, true))]).toEqual([seed, ...atOnce]);
    }
  }
});
