import {setTimeout as pause} from 'node:timers/promises';

import type {Page} from 'playwright-core';

import {formLines, unseenFigures, unsentInputs, watchForms, type Wire} from './formWatch';
import {Hasty, lostTexts} from './hastyPerson';
import {testPhone} from './phone';
import {randomFrom} from './random';

const phone = testPhone();

/** For another or a longer run by hand; ONLY names forms, and LOUD tells each step. */
const {SEED = '1', ROUNDS = '2', ONLY = '', LOUD} = process.env;

const STRATEGIES = [
  ...['Futures AI DCA', 'Futures CTA', 'Futures Relative Value', 'Futures AI Grid', 'Futures AI Beta'],
  ...['Futures Supertrend', 'Futures DMA', 'Futures Momentum', 'Spot AI Grid', 'Spot CTA', 'Spot AI DCA'],
  ...['Spot Funnel Grid', 'Spot Classic Grid', 'Spot Rebalancing', 'Spot Infinity Grid', 'Spot Supertrend'],
  ...['Spot DMA', 'Spot AI Beta', 'Spot Momentum'],
];
/** What a strategy's form doesn't show, as it is the service's own or never changes. */
const HIDDEN: Record<string, string[] | undefined> = {
  'Spot AI Grid': ['high'],
  // With one side, only that side's last price is shown.
  'Futures AI Grid': ['high', 'low'],
  'Spot Classic Grid': ['interval', 'qty'],
  'Spot Funnel Grid': ['orderCount'],
  'Spot Infinity Grid': ['orderCount'],
  'Spot DMA': ['orderCount'],
  'Futures DMA': ['orderCount'],
};
/** A running robot keeps its leverage. */
const hiddenFigures = (strategy: string, isNew: boolean) =>
  !isNew && strategy === 'Futures CTA' ? ['leverage'] : (HIDDEN[strategy] ?? []);

/** Who runs a bot of each. */
const owner = (strategy: string) => (/Funnel|Classic|Spot AI Grid/.test(strategy) ? 'demo' : 'trader');

/** Someone who goes from form to form. */
class Visitor {
  private readonly phone = phone.another();
  private wire!: Wire;

  constructor(readonly mail: string) {}

  async signIn() {
    const prepare = async (page: Page) => void (this.wire = await watchForms(page));
    await this.phone.openSignedIn(this.mail, {prepare});
    return this;
  }

  async close() {
    // The last edit's question may still be on its way.
    await this.phone.page.unrouteAll({behavior: 'ignoreErrors'});
    await this.phone.close();
  }

  private async openForm(strategy: string, isNew: boolean) {
    const {page, press, tab} = this.phone;
    if (isNew) {
      // The figures of a price row lead to the strategies for its coin; the first row is Bitcoin's.
      await page
        .getByText(/^[+-]\d+\.\d+%$/)
        .first()
        .click();
      await page.getByRole('dialog').getByRole('button', {name: strategy, exact: true}).last().click();
      for (const coin of strategy === 'Spot Rebalancing' ? ['BTC', 'ETH'] : []) {
        await press('Add cryptos');
        await page
          .getByRole('dialog')
          .getByText(new RegExp(`^${coin}/`))
          .first()
          .click();
      }
    } else {
      await tab('Trades').click();
      await tab(/^Robot/).click();
      await page
        .getByRole('link', {name: new RegExp(strategy)})
        .first()
        .click();
      await press('Modify');
    }
    await page
      .getByRole('button', {name: /^(Launch|Update)$/})
      .filter({visible: true})
      .last()
      .waitFor();
    await pause(400);
  }

  private async leaveForm(isNew: boolean) {
    const {page, button, tab} = this.phone;
    await page.goBack();
    if (!isNew) {
      await button('Modify').waitFor();
      await page.goBack();
    }
    await tab('Trades').waitFor();
  }

  /** Gives what was wrong, and how many orders went out. */
  async tryForm(strategy: string, isNew: boolean) {
    const random = randomFrom(`${SEED}${isNew}${strategy}`);
    const {phone, wire} = this;
    const faults: string[] = [];
    let sent = 0;
    wire.delay = 0;
    await this.openForm(strategy, isNew);
    const person = new Hasty(phone.page, random);
    await person.settled();
    // A launch sends everything, an update what differs from the running bot.
    const before = isNew ? [] : await formLines(phone.page);
    const ai = phone.page.getByRole('switch', {name: 'AI Mode', checked: true}).filter({visible: true});
    // The service sets much of what people could type.
    if (random.next() < 0.5 && (await ai.count())) {
      await ai.click();
      await person.settled();
    }
    const hidden = hiddenFigures(strategy, isNew);
    // What an earlier round has left, such as a further order, may be too much for the balance.
    let isSound = isNew;
    const send = async () => {
      await person.tap();
      if (!wire.orders.length) {
        // What has changed unread holds up the first tap.
        await pause(600);
        await person.tap();
      }
      return wire.orders.splice(0);
    };
    for (let round = 0; round < Number(ROUNDS); round++) {
      wire.delay = random.pick([0, 300, 900]);
      const edits = [await person.edit()];
      if (random.next() < 0.3 || edits[0]!.isRefused) edits.push(await person.edit());
      // Some fill in one number after the other.
      if (random.next() < 0.3) for (let count = 0; count < 3; count++) edits.push(await person.edit(/textbox/));
      await pause(random.pick([0, 350, 550, 750]));
      const found = await send();
      sent += found.length;
      const wrong = found.flatMap((order) => [
        ...unseenFigures(order, strategy.startsWith('Futures')).filter((key) => !hidden.includes(key)),
        ...unsentInputs(order, before),
      ]);
      wrong.push(...lostTexts(edits, await formLines(phone.page)));
      if (!found.length) {
        for (const {undo} of edits.toReversed()) await undo?.();
        isSound &&= edits.every(({undo}) => undo);
        if (isSound && !(await send()).length) wrong.push('refused though all was put right');
      }
      const story = `${strategy}: ${edits.map(({step}) => step).join(', ')}`;
      if (LOUD) console.log(isNew ? 'new' : 'running', story, found.length, wrong);
      if (wrong.length) faults.push(`${story}: ${wrong.join(', ')}`);
    }
    await this.leaveForm(isNew);
    return {faults, sent};
  }
}

test.each([
  ['new', true],
  ['running', false],
])(
  'what is typed for a %s bot stays, and what is sent stood on its form at the tap, whatever was edited just before',
  async (_, isNew) => {
    const queue = STRATEGIES.filter(
      (strategy) => strategy.includes(ONLY) && (isNew || strategy !== 'Spot Infinity Grid'),
    ).sort((one, other) => owner(one).localeCompare(owner(other)));
    expect(queue).not.toEqual([]);
    // About half of what is tried makes sense. A few tries may all be refused.
    const least = (queue.length * Number(ROUNDS)) / 2 - 5;
    const results: Awaited<ReturnType<Visitor['tryForm']>>[] = [];
    const person = async () => {
      let visitor: Visitor | undefined;
      for (let next = queue.shift(); next; next = queue.shift()) {
        const mail = `${isNew ? 'demo' : owner(next)}@korvane.test`;
        if (visitor?.mail !== mail) {
          await visitor?.close();
          visitor = await new Visitor(mail).signIn();
        }
        results.push(await visitor.tryForm(next, isNew));
      }
      await visitor?.close();
    };
    await Promise.all([person(), person(), person()]);
    expect(results.flatMap(({faults}) => faults)).toEqual([]);
    expect(results.reduce((sum, {sent}) => sum + sent, 0)).toBeGreaterThan(least);
  },
  900_000,
);
