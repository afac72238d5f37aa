import {Platform, type ViewStyle} from 'react-native';

const isWeb = Platform.OS === 'web';

/** Properties that run an action for each named key. Phones get none. */
export function onKeys(actions: Record<string, (() => void) | undefined>): object {
  if (!isWeb) return {};
  return {
    onKeyDown(event: KeyboardEvent) {
      const action = actions[event.key];
      if (!action) return;
      event.preventDefault();
      action();
    },
  };
}

/** For a view that follows drags: the browser keeps only the scrolling named, and a mouse marks no text. */
export const dragArea = (browserScrolls: 'none' | 'pan-y'): ViewStyle =>
  isWeb ? ({touchAction: browserScrolls, userSelect: 'none'} as ViewStyle) : {};

/** Properties of a page that a sideways swipe turns: public/index.html keeps the browser from taking such a swipe. */
export const turnsBySwipe: object = isWeb ? {dataSet: {turnsBySwipe: ''}} : {};

/** Properties by which a mouse press leaves the focus alone: a popup that loses it ends the drags inside it. */
export const keepsFocus: object = isWeb ? {onMouseDown: (event: MouseEvent) => event.preventDefault()} : {};

/**
 * Properties of a control that a mouse drags by something inside it. The browser gives it the focus only once the press
 * has begun, and a popup that loses it then would end the drag.
 */
export const takesFocusFirst: object = isWeb
  ? {
      onMouseDown({currentTarget: control}: {currentTarget: HTMLElement}) {
        const {activeElement, body} = document;
        // On a page without a focus there is nothing to lose, and this would draw a ring as for the tab key.
        if (activeElement !== body && activeElement?.contains(control)) control.focus({preventScroll: true});
      },
    }
  : {};

/** A browser reports a click at the end of a drag by mouse; whatever lies beneath would take it for a tap. */
export function dropNextClick() {
  if (!isWeb) return;
  const drop = (click: Event) => click.stopPropagation();
  addEventListener('click', drop, {capture: true, once: true});
  setTimeout(() => removeEventListener('click', drop, {capture: true}), 0);
}

/** Properties that put a view beyond the keyboard's reach. On phones the navigators do that themselves. */
export const inertWhen = (isInert: boolean): object => (isWeb && isInert ? {inert: true} : {});

/** Properties of a button that stays chosen. A browser knows "selected" only of tabs and options. */
export const chosenState = (isChosen: boolean | undefined): object =>
  isWeb ? {'aria-pressed': isChosen} : {'aria-selected': isChosen};

/**
 * Properties of a button that dims as soon as a finger comes down, as on phones. A browser waits 50 ms otherwise, which
 * suits the rows of a list: there the finger may have come to scroll.
 */
export const dimsAtOnce: object = isWeb ? {delayPressIn: 0} : {};

/** Cuts off what lies outside a view. With "hidden" a browser would scroll there to show a control that got the focus. */
export const clipped = {overflow: isWeb ? 'clip' : 'hidden'} as ViewStyle;

/** For a text field of several lines: it is as high as its text, as on a phone. */
export const growsWithText = (isWeb ? {fieldSizing: 'content'} : {}) as ViewStyle;

/** Properties that report a turn of the mouse wheel, with the place of the pointer in the window. */
export const onWheel = (turn: (event: WheelEvent) => void): object => (isWeb ? {onWheel: turn} : {});

let isTabbing = false;
if (isWeb) {
  addEventListener('keydown', ({key}) => (isTabbing ||= key === 'Tab'), true);
  addEventListener('pointerdown', () => (isTabbing = false), true);
  // A loading mask holds the keys at the window, ahead of these.
  document.addEventListener('keydown', passSideButtons, true);
  document.addEventListener('keydown', pressByKey, true);
  document.addEventListener('copy', copyAsSeen);
  document.addEventListener('selectionchange', noteMarked);
  document.addEventListener('input', () => (begunAnew = undefined), true);
}

/** Whether the person moves from control to control by the tab key, and so must see where the focus is. */
export const isUsingTabKey = (): boolean => isTabbing;

/**
 * A browser takes the focus from what another screen covers. The properties of a screen's view note its last control,
 * and `restore` gives it the focus again: the tab key then goes on where it was.
 */
export function focusPlace(): {noted: object; restore: () => void} {
  let control: HTMLElement | undefined;
  return {
    noted: isWeb ? {onFocus: ({target}: FocusEvent) => (control = target as HTMLElement)} : {},
    restore() {
      if (isTabbing && document.activeElement === document.body) control?.focus({preventScroll: true});
    },
  };
}

/**
 * Call it when a text was typed. Where its owner rewrites it, such as a comma into a point, a browser puts the cursor
 * behind all of it, and what is typed next into the wrong place. Phones leave the cursor alone.
 */
export function keepCursor(input: HTMLInputElement): void {
  if (!isWeb) return;
  const {value: typed, selectionStart: place} = input;
  queueMicrotask(() => {
    const {value} = input;
    if (value === typed || place === null || document.activeElement !== input) return;
    const rest = typed.slice(place);
    const next = value.endsWith(rest) ? value.length - rest.length : place;
    input.setSelectionRange(next, next);
  });
}

/** The input that has the focus, while all of its text is marked or it is empty: the next key begins it anew. */
let begunAnew: HTMLInputElement | undefined;

function noteMarked() {
  const input = document.activeElement;
  const isMarked = input instanceof HTMLInputElement && input.selectionStart === 0;
  begunAnew = isMarked && input.selectionEnd === input.value.length ? input : undefined;
}

/**
 * Call it when a number was drawn. Where an answer has replaced one that somebody was about to type over, a browser would
 * put his digits behind the new one: 20 would become 3020.
 */
export function keepMarked(): void {
  if (begunAnew?.selectionStart && begunAnew === document.activeElement) begunAnew.select();
}

/**
 * Properties of a view that holds an input and the little buttons that belong to it. The tab key goes from one input on
 * to the next, and stops at the buttons on its way back.
 */
export const holdsInput: object = isWeb ? {dataSet: {holdsInput: ''}} : {};

/** They are out of the tab key's way until the browser has moved the focus. */
let passed: readonly HTMLElement[] = [];

function returnPassed() {
  for (const button of passed) button.tabIndex = 0;
  passed = [];
}

function passSideButtons({key, shiftKey}: KeyboardEvent) {
  if (key !== 'Tab') return;
  // The next press can come before the timer.
  returnPassed();
  if (shiftKey) return;
  passed = [...document.querySelectorAll<HTMLElement>('[data-holds-input] [role=button][tabindex="0"]:not(:focus)')];
  for (const button of passed) button.tabIndex = -1;
  setTimeout(returnPassed, 0);
}

/** Roles of our own, which no browser presses by itself. */
const OWN_ROLES = '[role=checkbox], [role=radio], [role=switch], [role=tab], [role=menuitem]';

/** What the keys press, beside buttons. Links without an address need our help, too. */
const PRESSED_BY: Record<string, string> = {Enter: `${OWN_ROLES}, [role=link]:not([href])`, ' ': OWN_ROLES};

function pressByKey(event: KeyboardEvent) {
  const control = event.target as HTMLElement;
  if (!(event.key in PRESSED_BY) || control.matches('input, textarea, body')) return;
  const isOurs = control.matches(PRESSED_BY[event.key]!);
  if (!isOurs && !event.repeat) return;
  event.preventDefault();
  // The control itself would take Enter for a press as the key comes up, and without the event of one.
  event.stopPropagation();
  // A key that is held presses once, and nothing that has come under it meanwhile.
  if (!event.repeat) control.click();
}

/** Properties by which the menu key, or Shift and F10, does what a long press does. */
export const holdByKey = <Event>(action: ((event: Event) => void) | null | undefined): object =>
  isWeb && action
    ? {
        onContextMenu(event: Event & UIEvent) {
          // A mouse asks for the browser's own menu.
          if (!isTabbing) return;
          event.preventDefault();
          event.stopPropagation();
          action(event);
        },
      }
    : {};

/** Properties of a view whose texts are pieces of one: whoever marks and copies it gets no line breaks between them. */
export const isOneText: object = isWeb ? {dataSet: {isOneText: ''}} : {};

/** What the app adds to texts so that they break and run as they should. */
const LAYOUT_MARKS = /[\u200b\u200e\u2066\u2068\u2069]/g;

/** Whoever marks a text and copies it gets what stands there, and nothing that only serves the layout. */
function copyAsSeen(event: ClipboardEvent) {
  if ((event.target as Element).closest?.('input, textarea')) return;
  const marked = String(getSelection());
  const pieces = document.querySelectorAll<HTMLElement>('[data-is-one-text], [data-is-one-text] > *');
  pieces.forEach(({style}) => (style.display = 'inline'));
  const text = String(getSelection()).replace(LAYOUT_MARKS, '');
  pieces.forEach(({style}) => (style.display = ''));
  if (text === marked) return;
  event.clipboardData?.setData('text/plain', text);
  event.preventDefault();
}
