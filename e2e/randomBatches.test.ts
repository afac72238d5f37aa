/*
 * Changes one or two running bots at a time from the list, with numbers drawn from a seed, and
 * then compares each bot's page and form with what was typed. Every strategy gets its own `Trader`
 * and its own random sequence, while the strategies are shared out among three visitors who work
 * at once. A round starts and ends on the list of bots, which lets rounds follow each other.
 * Faults are gathered as sentences and checked at the very end, so one wrong bot doesn't hide the
 * others.
 */
import {typeInto} from './keys';
import {testPhone, type Phone} from './phone';
import {randomFrom, type Random} from './random';

const phone = testPhone();

/** For another or a longer run by hand; ONLY names strategies, and LOUD tells each change. */
const {SEED = '1', ROUNDS = '1', ONLY = '', LOUD} = process.env;

/** Each family with what its page and its form call an order, or the total. */
const STRATEGIES: [owner: string, order: string, strategies: string[]][] = [
  ['trader', 'Positions/Grid', ['Futures AI Grid', 'Spot AI Grid']],
  ['demo', 'Positions/Grid', ['Spot Classic Grid']],
  ['demo', 'Max Positions', ['Spot Funnel Grid']],
  ['trader', 'Max Positions', ['Spot Rebalancing']],
  [
    'trader',
    'Initial Positions',
    ['Futures AI DCA', 'Spot AI DCA', 'Futures Relative Value', 'Futures CTA', 'Spot CTA'],
  ],
  ['trader', 'Initial Positions', ['Futures Supertrend', 'Futures DMA', 'Futures AI Beta', 'Futures Momentum']],
  ['trader', 'Initial Positions', ['Spot Supertrend', 'Spot DMA', 'Spot AI Beta', 'Spot Momentum']],
];
/** Nobody sets the number of their orders. */
const FIXED_COUNT = /DMA|Futures AI Grid|Funnel|Rebalancing/;

/** Why a bot's own form refuses a number, or its page an addition without a side. */
const IN_WORDS = /Please enter a value|Min increase of|must be less than|can be at most|holds no position\. Open one/;

const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));
/**
 * Reads the pattern's first group without its commas, "1,234.5" as 1234.5. Without a match it
 * gives NaN, which fails every later comparison.
 */
const numberIn = (text: string, pattern: RegExp) => Number(pattern.exec(text)?.[1]?.replace(/,/g, '') ?? Number.NaN);
/**
 * An amount in thousands is written out: "$1.2k" gives 1200.
 */
const dollarsIn = (text: string) => numberIn(text, /\$\s?([\d.,]+)/) * (/\$\s?[\d.,]+k/.test(text) ? 1000 : 1);

const coinIn = (text: string) => /[A-Z\d]+/.exec(text)?.[0] ?? text;

/** What one step of the coin costs: the exchange trades dear coins in small steps. */
function stepCost(price: number, isFuture: boolean): number {
  // At a price of 60,000 there are 5 digits. A spot step is then 0.00001 coins and costs 0.6, a
  // futures step is 0.001 coins and costs 60. Below a price of 1 the step is one whole coin.
  const digits = Math.max(0, Math.ceil(Math.log10(price)));
  return price * 10 ** -Math.max(0, isFuture ? digits - 2 : digits);
}

/** One person among the running bots. */
class Trader {
  constructor(
    private readonly visitor: Phone,
    private readonly random: Random,
  ) {}

  private get page() {
    return this.visitor.page;
  }

  private text = (words: string | RegExp) => this.page.getByText(words, {exact: true}).filter({visible: true}).first();
  /**
   * The last bot of the strategy is the one measured and opened. `change` ticks the last checkbox
   * too, so both have to mean the same bot.
   */
  private row = (strategy: string) => this.page.getByRole('link', {name: new RegExp(strategy)}).last();

  /** Changes one or two bots, and gives what was typed, and what the panel said. */
  private async change(strategy: string, action: string, typed: number) {
    const {page, visitor} = this;
    await this.row(strategy).hover();
    // A long press opens the selection, so the button is let go only after the checkboxes have
    // appeared.
    await page.mouse.down();
    await page.getByRole('checkbox', {name: /^Select all/}).waitFor();
    await page.mouse.up();
    const rows = page.getByRole('checkbox', {name: new RegExp(strategy)});
    await rows.last().click();
    // A single bot draws no random number here, so the rest of the sequence depends on how many
    // bots there are.
    const isAlone = (await rows.count()) === 1 || this.random.next() < 0.5;
    if (!isAlone) await rows.first().click();
    await visitor.press('Function');
    await page.getByRole('dialog').getByText(action, {exact: true}).click();
    await this.text('Package').waitFor({state: 'hidden'});
    await typeInto(page.getByRole('textbox'), String(typed));
    // Drawn even when no side is asked for, which keeps the later draws the same in both cases.
    const side = this.random.pick(['Long', 'Short']);
    const isAsked = action === 'Positions' && (await visitor.button(side).count()) > 0;
    if (isAsked) await visitor.press(side);
    const panel = await page.getByRole('dialog').last().innerText();
    await visitor.press('Confirm');
    const result = this.text(/^Operation completed$|robots changed$|^Please check what changes|^Nothing changes/);
    await result.waitFor();
    // An unchanged bot isn't a refusal: the round goes on and checks that its pages already say
    // the typed number.
    if ((await result.innerText()).startsWith('Nothing changes')) {
      await visitor.press('Cancel');
      await visitor.press('Quit');
      return {panel, isAlone, side: '', refusal: ''};
    }
    // What else follows from the change is read first.
    if ((await visitor.button('Update').count()) > 0) {
      await visitor.read();
      await visitor.press('Update');
      await result.waitFor();
    }
    // The locator is read afresh, so after an update this is the new result. A text ending in
    // "changed" comes with a dialog that gives the reasons, and "Operation completed" gives an
    // empty refusal.
    const refusal = (await result.innerText()).endsWith('changed') ? await page.getByRole('dialog').innerText() : '';
    if (refusal) await visitor.press('Got it');
    return {panel, isAlone, side: isAsked ? side : '', refusal};
  }

  /** The text beside a name among the parameters, which may take a second line. */
  private async parameter(name: string): Promise<string> {
    const lines = (await this.page.locator('body').innerText()).split('\n').map((line) => line.trim());
    // The name may also stand further up the page, so only a place after the last "Parameters"
    // counts. The value "$60 (0.001" with "BTC)" on the next line is joined into one text.
    const place = lines.lastIndexOf(name);
    return place < lines.lastIndexOf('Parameters') ? '' : lines.slice(place + 1, place + 3).join(' ');
  }

  async round(strategy: string, order: string): Promise<string[]> {
    const {page, visitor, random} = this;
    const isSignalBot = /CTA/.test(strategy);
    // Listed twice, the order size is drawn in two of three rounds, or in half of them for a
    // signal bot. With a fixed count it is the only choice.
    const actions = ['Order Size', 'Order Size', ...(FIXED_COUNT.test(strategy) ? [] : ['Max Orders'])];
    const action = random.pick(isSignalBot ? [...actions, 'Positions'] : actions);
    const limits = {'Order Size': 400, 'Max Orders': isSignalBot ? 6 : 20, Positions: 90}[action]!;
    // A grid has at least the lines that it began with.
    const least = action === 'Max Orders' ? 4 : 0;
    const cents = action === 'Order Size' && random.next() < 0.3 ? 0.25 : 0;
    // For a grid's count a draw of 0.5 gives 4 + 10 = 14, and the range is 5 to 24. Only order
    // sizes can get the extra 0.25.
    const typed = least + Math.ceil(random.next() * limits) + cents;
    const before = dollarsIn(await this.row(strategy).innerText());
    const {panel, isAlone, side, refusal} = await this.change(strategy, action, typed);
    // A refusal in known words is a correct answer. Returning here is possible because the list is
    // still on show.
    if (refusal) return this.told(strategy, `${action} ${typed}`, IN_WORDS.test(refusal) ? [] : [refusal]);
    const faults: string[] = [];
    const expect = (what: string, shown: number, least: number, most = least) => {
      // The condition is written as a negation so that NaN, a number that wasn't found, counts as
      // a fault.
      if (!(shown >= least - 0.001 && shown <= most + 0.001)) faults.push(`${what} ${shown}, not ${least}~${most}`);
    };
    if (action === 'Positions') {
      // The panel tells whole dollars.
      const wanted = isAlone ? (before + dollarsIn(panel) - 0.5) * 0.99 : before * 1.001;
      // It may also have traded meanwhile, which only adds to what it holds.
      for (let tries = 0; tries < 30 && dollarsIn(await this.row(strategy).innerText()) < wanted; tries++)
        await pause(200);
      const row = await this.row(strategy).innerText();
      expect('it holds', dollarsIn(row), wanted, Infinity);
      if (!row.includes(side)) faults.push(`${row} isn't ${side}`);
      return this.told(strategy, `${action} ${typed}`, faults);
    }

    // Read before the list is left, because the coin's name is needed below to find its smallest
    // order.
    const name = await this.row(strategy).innerText();
    await this.row(strategy).click();
    await visitor.button('Modify').waitFor();
    const shown = await this.parameter(order);
    const most = dollarsIn(await this.parameter('Max Positions'));
    // Of a count such as "3/12" the second number is taken.
    const counted = numberIn(
      await this.parameter(/Grid/.test(order) ? 'Grid Count' : 'Max Orders'),
      /^(?:\d+\/)?(\d+)/,
    );
    await visitor.press('Modify');
    await visitor.button('Update').waitFor();
    await visitor.loaded();
    const input = Number(await page.getByRole('textbox', {name: order, exact: true}).inputValue());
    // "$60 (0.001 BTC)" gives 0.001, so the form holds a quantity. A plain "$60" gives NaN, and
    // the form's number is taken as dollars.
    const coins = numberIn(shown, /^(?:\$[\d.,]+ \()?([\d.]+) [A-Z]/);
    const isQuantity = coins > 0;
    if (isQuantity) expect('the form says', input, coins);
    if (action === 'Order Size') {
      // "BTC $60, DOGE $16": the other bot may trade another coin.
      const raised = (panel.split('smallest order')[1] ?? '').split(',').find((each) => name.includes(coinIn(each)));
      // The coin's smallest order wins over a lower number: with 20 typed and "BTC $60" on the
      // panel, 60 is expected.
      const wanted = Math.max(typed, raised ? dollarsIn(raised) : 0);
      const step = isQuantity ? stepCost(dollarsIn(shown) / coins, /Futures/.test(strategy)) : 1;
      const amount = isQuantity ? dollarsIn(shown) : input;
      // Rounding to whole steps can take away up to one step. For 80 typed and a step worth 0.6,
      // anything from 78.4 to 81 passes.
      expect('an order is', amount, wanted - step - 1, wanted + 1);
      const told = dollarsIn(panel.split('Max Positions')[1]!);
      // Of a pair the panel tells what the coins cost in whole steps, and the page the amounts that they stand for.
      const lowest = /Relative/.test(strategy) ? 0 : told * 0.97 - 1;
      // The total is compared only for a single bot whose page shows one. A panel with $1000
      // allows $969 to $1031.
      if (isAlone && most > 0) expect('it may hold', most, lowest, told * 1.03 + 1);
    } else {
      expect('the page counts', counted, typed);
      const count = page.getByRole('textbox', {name: /^(Max Orders|Grid Count)$/});
      // The count may be folded away in the form, and is then opened first.
      if (!(await count.count())) await visitor.press('Parameters');
      expect('the form counts', Number(await count.inputValue()), typed);
    }
    // Two steps back, from the form to the bot's page and on to the list where the next round
    // begins.
    await page.goBack();
    await visitor.button('Modify').waitFor();
    await page.goBack();
    await this.row(strategy).waitFor();
    return this.told(strategy, `${action} ${typed}`, faults);
  }

  private told(strategy: string, change: string, faults: string[]): string[] {
    if (LOUD) console.log(strategy, change, faults);
    return faults.map((fault) => `${strategy}, ${change}: ${fault}`);
  }
}

test('after a change of several bots their pages and forms say what was typed', async () => {
  const queue = STRATEGIES.flatMap(([owner, order, names]) => names.map((name) => ({owner, order, name})));
  const faults: string[] = [];
  const work = async (owner: string, place: number) => {
    const visitor = phone.another();
    await visitor.openSignedIn(`${owner}@korvane.test`);
    await visitor.tab('Trades').click();
    await visitor.tab(/^Robot\([1-9]/).click();
    // The trader's strategies are split by even and odd place in the whole queue, so his two
    // visitors never change the same strategy. The demo account has a single visitor, who takes
    // all of its own.
    const own = queue.filter((each, at) => each.owner === owner && (owner === 'demo' || at % 2 === place));
    for (const {name, order} of own.filter((each) => each.name.includes(ONLY))) {
      // The name is part of the seed, so a strategy gets the same numbers whichever others run
      // beside it. One sequence serves all its rounds, so a later round differs from the first.
      const person = new Trader(visitor, randomFrom(`${SEED}${name}`));
      for (let round = 0; round < Number(ROUNDS); round++) faults.push(...(await person.round(name, order)));
    }
    await visitor.close();
  };
  await Promise.all([work('trader', 0), work('trader', 1), work('demo', 0)]);
  expect(faults).toEqual([]);
}, 900_000);
