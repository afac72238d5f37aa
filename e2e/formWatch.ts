import {setTimeout as pause} from 'node:timers/promises';

import type {Page} from 'playwright-core';

/** What stands on a form: a text, or an input or a choice with its name and what it shows. */
export interface Line {
  name?: string;
  text: string;
}

/** A control of the form that a person could use. */
export interface Control {
  role: 'textbox' | 'button' | 'radio' | 'checkbox' | 'switch' | 'slider';
  name: string;
  value: string;
}

/** A launch or an update: what went out, and what the form had shown when the person tapped. */
export interface Order {
  body: Record<string, unknown>;
  shown: Line[];
  /** What he had had the time to read, and what his own edits had changed since. */
  read: Line[];
}

/** Runs in the page. Notes what stands on the form at each tap on its confirm button, and what could be read. */
function watch() {
  const READING_TIME = 600;
  const page = window as any;
  const isSeen = (element: Element) => element.getClientRects().length > 0;
  const confirm = () =>
    [...document.querySelectorAll<HTMLElement>('[role=button]')]
      .filter((button) => isSeen(button) && /^(Launch|Update)$/.test(button.innerText.trim()))
      .pop();
  const form = () => {
    let element: Element | null | undefined = confirm();
    while (element && !element.querySelector('input')) element = element.parentElement;
    return element;
  };
  page.formLines = () => {
    const lines: Line[] = [];
    const read = (node: Node) => {
      if (node.nodeType === Node.TEXT_NODE && node.textContent!.trim()) lines.push({text: node.textContent!.trim()});
      if (!(node instanceof HTMLElement) || !isSeen(node)) return;
      const name = node.getAttribute('aria-label') ?? '';
      if (node instanceof HTMLInputElement) {
        lines.push({name, text: node.type === 'checkbox' ? '' : node.value});
        // An empty limit names the one of another type that holds meanwhile: "Price 6.3 USDT".
        if (!node.value && /^[a-z]+ \d/i.test(node.placeholder)) lines.push({text: node.placeholder});
      } else node.childNodes.forEach(read);
    };
    const shown = form();
    if (shown) read(shown);
    return lines;
  };
  page.formControls = () => {
    const controls: Control[] = [];
    for (const element of form()?.querySelectorAll<HTMLElement>('input, [role]') ?? []) {
      const input = element instanceof HTMLInputElement ? element : undefined;
      if (!isSeen(element) || element.ariaDisabled === 'true' || input?.readOnly) continue;
      const role = element.getAttribute('role') ?? (input?.type === 'checkbox' ? 'checkbox' : 'textbox');
      const name = element.getAttribute('aria-label') ?? element.innerText.trim();
      controls.push({role: role as Control['role'], name, value: input?.value ?? ''});
    }
    return controls;
  };
  /** What stood on the form before each answer, and what the person's own edits have changed since. */
  let answers: {time: number; read: Line[]}[] = [];
  page.answerComes = () => answers.push({time: performance.now(), read: page.formLines()});
  const noteEdit = ({target}: Event) => {
    // An input has its new text already.
    const typed = (target as Element).getAttribute('aria-label');
    const before = new Set(page.formLines().map(({text}: Line) => text));
    setTimeout(() => {
      const own = page.formLines().filter(({name, text}: Line) => !before.has(text) || (name && name === typed));
      for (const {read} of answers) read.push(...own);
    });
  };
  const note = (event: Event) => {
    const button = (event.target as Element).closest('[role=button]');
    if (!button || button !== confirm()) return noteEdit(event);
    answers = answers.filter(({time}) => time > performance.now() - READING_TIME);
    const shown = page.formLines();
    page.atTap = {shown, read: answers[0]?.read ?? shown};
  };
  document.addEventListener('click', note, true);
  document.addEventListener('input', noteEdit, true);
  document.addEventListener('keydown', noteEdit, true);
}

const WRITES = /\/(createRobot(Batch)?|updateStrategy|robot\/(create|modify))$/;
/** The service's answer to an amount that is too small: the form stays open. */
const REFUSED = {code: 540004};

/** What goes between the page's forms and the service. */
export interface Wire {
  orders: Order[];
  /** How long a suggestion takes, in milliseconds. */
  delay: number;
}

/** Notes the orders that the page's forms send from now on. Each is refused, so that the form stays. */
export async function watchForms(page: Page): Promise<Wire> {
  const wire: Wire = {orders: [], delay: 0};
  await page.addInitScript(watch);
  await page.route(/ai\/strategy$/, async (route) => {
    await pause(wire.delay);
    const response = await route.fetch();
    await page.evaluate('answerComes()');
    await route.fulfill({response});
  });
  await page.route(WRITES, async (route) => {
    const atTap: Pick<Order, 'shown' | 'read'> = await page.evaluate('atTap');
    wire.orders.push({body: route.request().postDataJSON(), ...atTap});
    await route.fulfill({json: REFUSED});
  });
  return wire;
}

export const formLines = (page: Page): Promise<Line[]> => page.evaluate('formLines()');
export const formControls = (page: Page): Promise<Control[]> => page.evaluate('formControls()');

const numbersIn = (text: string) => text.replace(/(?<=\d),(?=\d{3})/g, '').match(/\d+(\.\d+)?/g) ?? [];

const numbersOf = (value: unknown): number[] => {
  if (typeof value === 'number') return [Math.abs(value)];
  return value && typeof value === 'object' ? Object.values(value).flatMap(numbersOf) : [];
};

/** Whether the text on the screen stands for the number: in all digits that it shows, cut or rounded. */
function standsFor(text: string, number: number, isPrice: boolean): boolean {
  const digits = text.split('.')[1]?.length ?? 0;
  const difference = Math.abs(Number(text) - number);
  // A price limit follows the market.
  return difference < 1.0001 * 10 ** -digits || (isPrice && difference < number / 100);
}

const FIGURES = ['usdt', 'USDTLimit', 'orderCount', 'leverage', 'qty', 'profit', 'margin', 'threshold', 'interval'];
const PRICES = ['high', 'low', 'gainPrice2', 'lostPrice2'];

/** The figures of an order that nobody can have read on its form, by their keys. */
export function unseenFigures({body, read}: Order, isFutures: boolean): string[] {
  const texts = read.flatMap(({text}) => numbersIn(text));
  // A total in coins is worth a little more or less at each moment.
  const moving = isFutures ? [...PRICES, 'USDTLimit'] : PRICES;
  // A loss in percent means nothing beside a trailing stop.
  const {lossType} = (body.trend ?? {}) as {lossType?: number};
  const figures = [...FIGURES, ...PRICES].filter((key) => key !== 'margin' || lossType !== 2);
  return figures.filter((key) => {
    const [number = 0] = numbersOf(body[key]);
    return number > 0 && !texts.some((text) => standsFor(text, number, moving.includes(key)));
  });
}

/** The inputs whose number was changed since `before`, and isn't in the order. */
export function unsentInputs({body, shown}: Order, before: Line[]): string[] {
  const firstUSDT = Number(body.firstUSDT) || 0;
  // A dual grid sends the first orders of both sides as halves of one number.
  const numbers = [...numbersOf(body), firstUSDT % 65536, Math.floor(firstUSDT / 65536)];
  const old = new Map(before.map(({name, text}) => [name, text]));
  return shown.flatMap(({name, text}) => {
    // A total in coins is sent in dollars, which stand beside it.
    if (!name || name === 'Max Positions' || !Number(text) || old.get(name) === text) return [];
    const isSent = numbers.some((number) => standsFor(text, number, /Price (Ceiling|Floor)/.test(name)));
    return isSent ? [] : [`${name} ${text}`];
  });
}
