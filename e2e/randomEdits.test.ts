import type {Page} from 'playwright-core';

import {fingerOn} from './finger';
import {formControls, formLines, unseenFigures, unsentInputs, watchForms, type Wire} from './formWatch';
import {testPhone} from './phone';
import {randomFrom, type Random} from './random';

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

const WAIT = {timeout: 5000};
const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/** One person at a form, who changes something and taps soon after. */
class Hasty {
  readonly confirm;
  constructor(
    private readonly page: Page,
    private readonly random: Random,
  ) {
    this.confirm = page
      .getByRole('button', {name: /^(Launch|Update)$/})
      .filter({visible: true})
      .last();
  }

  private dialog = () => this.page.getByRole('dialog').filter({visible: true}).last();

  /** Answers whatever lies over the form. */
  async closeDialogs() {
    const button = this.dialog().getByRole('button', {name: /^(Got it|Continue|Cancel|Close)$/});
    for (let tries = 0; tries < 5 && (await this.dialog().count()); tries++) {
      if (await button.count()) await button.first().click(WAIT);
      else await this.page.keyboard.press('Escape');
      await pause(300);
    }
  }

  /** Gives what was done, and how an input is put right again. */
  async edit(): Promise<{step: string; undo?: () => Promise<void>}> {
    const {pick} = this.random;
    const controls = (await formControls(this.page)).filter(({role, name}) =>
      // The other buttons open helps and pages, or take conditions away.
      role === 'button'
        ? /^(?!Chg|Remove|Add|Equi|Open D).+(: |[+−-][\d.]+$)/.test(name) && !/Custom/.test(name)
        : name && /^(textbox|radio|checkbox|switch|slider)$/.test(role),
    );
    // People choose and step as often as they type, though there are more inputs.
    const ways = [/textbox|slider/, /radio|checkbox|switch/, /button/].map((roles) =>
      controls.filter((control) => roles.test(control.role)),
    );
    const {role, name, value} = pick(pick(ways.filter(({length}) => length > 0)));
    const control = this.page.getByRole(role, {name, exact: true}).filter({visible: true}).last();
    if (role === 'textbox') {
      const text = value ? String(Number((Number(value) * pick([0.5, 0.8, 1.3, 1.7, 2.5])).toPrecision(2))) : '12.5';
      await control.fill(text, WAIT);
      return {step: `${name} = ${text}`, undo: () => control.fill(value, WAIT)};
    }
    if (role === 'slider') {
      const [key, back] = pick([
        ['ArrowRight', 'ArrowLeft'],
        ['ArrowLeft', 'ArrowRight'],
        ['PageUp', 'PageDown'],
      ]);
      await control.press(key!, WAIT);
      return {step: `${name} moved`, undo: () => control.press(back!, WAIT)};
    }
    await control.click(WAIT);
    if (role !== 'button' || !name.includes(': ')) return {step: name};
    // A setting that can't be changed says so in place of a sheet.
    const isOpen = await this.dialog()
      .waitFor({timeout: 1500})
      .then(
        () => true,
        () => false,
      );
    if (!isOpen) return {step: `${name} stays`};
    await pause(300);
    const wheel = this.dialog().getByRole('slider');
    if (await wheel.count()) await wheel.first().press(pick(['ArrowDown', 'ArrowUp']), WAIT);
    const choices = this.dialog()
      .getByRole('button', {name: /^(?!Cancel$|Ok$|Got it$)./})
      .or(this.dialog().getByRole('menuitem'));
    const count = (await wheel.count()) ? 0 : await choices.count();
    const choice = count ? choices.nth(pick([...Array(count).keys()])) : undefined;
    const chosen = await choice?.innerText();
    await choice?.click(WAIT);
    await pause(300);
    const ok = this.dialog().getByRole('button', {name: 'Ok', exact: true});
    if (await ok.count()) await ok.click(WAIT);
    await pause(200);
    await this.closeDialogs();
    return {step: `${name}, now ${chosen}`};
  }

  /** Taps as long as people do, with a finger or a mouse. */
  async tap() {
    const {pick} = this.random;
    await this.closeDialogs();
    const delay = pick([50, 120, 300]);
    const box = pick([true, false]) && (await this.confirm.boundingBox());
    if (box) {
      const finger = await fingerOn(this.page);
      await finger.hold([box.x + box.width / 2, box.y + box.height / 2], () => pause(delay));
    } else await this.confirm.click({...WAIT, delay});
    await this.settled();
  }

  /** Nothing lies over the form, and nothing is loading. */
  async settled() {
    const spinner = this.page
      .getByRole('progressbar')
      .or(this.page.locator('[aria-busy=true]'))
      .filter({visible: true});
    for (let calm = 0; calm < 3; calm++) {
      await pause(100);
      if (await this.dialog().count()) await this.closeDialogs();
      else if (!(await spinner.count())) continue;
      calm = -1;
    }
  }
}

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

  close = () => this.phone.close();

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
    const hidden = hiddenFigures(strategy, isNew);
    // A launch sends everything, an update what differs from the running bot.
    const before = isNew ? [] : await formLines(phone.page);
    for (let round = 0; round < Number(ROUNDS); round++) {
      wire.delay = random.pick([0, 300, 900]);
      const edits = [await person.edit()];
      if (random.next() < 0.3) edits.push(await person.edit());
      await pause(random.pick([0, 350, 550, 750]));
      await person.tap();
      const isHeld = !wire.orders.length;
      if (isHeld) {
        await pause(600);
        await person.tap();
      }
      const found = wire.orders.splice(0);
      sent += found.length;
      if (!found.length) {
        for (const {undo} of edits.reverse()) await undo?.();
      }
      const wrong = found.flatMap((order) => [
        ...unseenFigures(order, strategy.startsWith('Futures')).filter((key) => !hidden.includes(key)),
        ...unsentInputs(order, before),
      ]);
      const story = `${strategy}: ${edits.map(({step}) => step).join(', ')}${isHeld ? ', tapped twice' : ''}`;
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
  'what is sent for a %s bot stood on its form at the tap, whatever was edited just before',
  async (_, isNew) => {
    const queue = STRATEGIES.filter(
      (strategy) => strategy.includes(ONLY) && (isNew || strategy !== 'Spot Infinity Grid'),
    ).sort((one, other) => owner(one).localeCompare(owner(other)));
    const least = queue.length;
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
