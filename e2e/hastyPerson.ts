import {setTimeout as pause} from 'node:timers/promises';

import type {Locator, Page} from 'playwright-core';

import {fingerOn} from './finger';
import {formControls, type Line} from './formWatch';
import {typeInto} from './keys';
import type {Random} from './random';

const WAIT = {timeout: 5000};

export interface Edit {
  step: string;
  /** What it changes, and what was typed there. */
  name: string;
  text?: string;
  /** It makes no sense, and is left so while something else is edited. */
  isRefused?: boolean;
  /** Puts it right again. */
  undo?: () => Promise<void>;
}

/** One person at a form, who changes something and taps soon after. */
export class Hasty {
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

  /** Types a number as it comes to people: at once, with a slip, or after they have left the input empty. */
  private async type(input: Locator, text: string): Promise<string> {
    const {next, pick} = this.random;
    const typing = {...WAIT, isRubbedOut: pick([true, false])};
    const way = pick(['at once', 'with a slip', 'emptied first']);
    if (way === 'with a slip') {
      const place = Math.floor(next() * text.length);
      await typeInto(input, text.slice(0, place) + pick(['1', '4', '9']), typing);
      // A decimal too many isn't taken.
      if ((await input.inputValue()).length > place) await input.press('Backspace', WAIT);
      await input.pressSequentially(text.slice(place), WAIT);
      return way;
    }
    if (way === 'emptied first') {
      await typeInto(input, '', typing);
      await input.blur(WAIT);
    }
    await typeInto(input, text, typing);
    return way;
  }

  /** Changes whatever is there, or one of these controls. */
  async edit(roles = /./): Promise<Edit> {
    const {pick, next} = this.random;
    const controls = (await formControls(this.page)).filter(({role, name}) =>
      // The other buttons open helps and pages, or take conditions away.
      role === 'button'
        ? /^(?!Chg|Remove|Add|Equi|Open D).+(: |[+−-][\d.]+$)/.test(name) && !/Custom/.test(name)
        : name && /^(textbox|radio|checkbox|switch|slider)$/.test(role),
    );
    // People choose and step as often as they type, though there are more inputs.
    const ways = [/textbox|slider/, /radio|checkbox|switch/, /button/].map((way) =>
      controls.filter((control) => way.test(control.role) && roles.test(control.role)),
    );
    const {role, name, value} = pick(pick(ways.filter(({length}) => length > 0)));
    const control = this.page.getByRole(role, {name, exact: true}).filter({visible: true}).last();
    if (role === 'textbox') {
      const isRefused = next() < 0.25;
      const factor = pick(isRefused ? [0, 0.01, 1e5] : [0.5, 0.8, 1.3, 1.7, 2.5]);
      const text = factor ? String(Number(((Number(value) || 12.5) * factor).toPrecision(2))) : '';
      const way = await this.type(control, text);
      const undo = () => typeInto(control, value, {...WAIT, isRubbedOut: pick([true, false])});
      return {step: `${name} = ${text} ${way}`, name, text, isRefused, undo};
    }
    if (role === 'slider') {
      const [key, back] = pick([
        ['ArrowRight', 'ArrowLeft'],
        ['ArrowLeft', 'ArrowRight'],
        ['PageUp', 'PageDown'],
      ]);
      await control.press(key!, WAIT);
      return {step: `${name} moved`, name, undo: () => control.press(back!, WAIT)};
    }
    await control.click(WAIT);
    // "Stop Loss: Price" and "Max Orders +1" replace what was typed in the input beside them.
    const changed = name.replace(/(:| [+−-]).*/, '');
    if (role !== 'button' || !name.includes(': ')) return {step: name, name: changed};
    // A setting that can't be changed says so in place of a sheet.
    const isOpen = await this.dialog()
      .waitFor({timeout: 1500})
      .then(
        () => true,
        () => false,
      );
    if (!isOpen) return {step: `${name} stays`, name};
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
    return {step: `${name}, now ${chosen}`, name: changed};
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

/** AI Mode and the modes of a basket bring their own numbers, and of two coins the other one gets the rest. */
const SETS_OTHERS = /^(AI Mode|Average|Market Cap|Volatility|[A-Z]+)$/;

/** A first order and its total follow each other. */
const FOLLOWED: Record<string, RegExp | undefined> = {
  'Initial Positions': /^Max Positions$/,
  'Max Positions': /^Initial Positions$/,
};
/** Between its floor and its ceiling, which no other form lets people type, a classic grid fits its lines to newer edits. */
const FOLLOWED_IN_BAND: typeof FOLLOWED = {
  'Grid Interval': /^(Grid Count|Price Floor|Price Ceiling)$/,
  'Grid Count': /^Grid Interval$/,
};

/** The latest text of each input stands there, if need be cut to the coin's steps. Gives those that don't. */
export function lostTexts(edits: Edit[], lines: Line[]): string[] {
  const now = new Map(lines.map(({name, text}) => [name, text]));
  const own = edits.slice(
    Math.max(
      0,
      edits.findLastIndex(({name}) => SETS_OTHERS.test(name)),
    ),
  );
  const followed = now.has('Price Floor') ? {...FOLLOWED, ...FOLLOWED_IN_BAND} : FOLLOWED;
  const lasting = own.filter(({name}, at) => !own.slice(at + 1).some((later) => followed[name]?.test(later.name)));
  const typed = new Map(lasting.map(({name, text}) => [name, text]));
  return [...typed].flatMap(([name, text]) => {
    const left = now.get(name);
    // An emptied input may get what the service suggests, and another choice may take an input away.
    const isLeft = !text || left === undefined || Number(text) === Number(left) || (left && text.startsWith(left));
    return isLeft ? [] : [`${name} ${text} became ${left}`];
  });
}
