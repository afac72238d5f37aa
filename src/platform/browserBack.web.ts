/**
 * Lets the browser's own way back work as the back button. Numbered history entries of ours lie ahead of the page's,
 * and each step down is a press.
 *
 * Browsers skip entries that were made while nobody touched the page, and leave the app with them. So they are made at
 * taps and keys, as many as the next presses may need.
 */
const currentStep = (): number => Number((window.history.state as {step?: number} | null)?.step) || 0;

/** Safari lets a tap count for ten seconds. */
const TOUCH_COUNTS = 9000;

let step = currentStep();
let wanted = 1;
/** When the person last touched the page. A way back ends it: Chrome wants a new touch after it. */
let touched = -Infinity;

function reserve(count: number): void {
  while (step < count) window.history.pushState({step: ++step}, '');
}

/** An entry takes its time, so the screen is drawn first. */
const reserveSoon = () =>
  setTimeout(() => {
    if (Date.now() - touched < TOUCH_COUNTS) reserve(wanted);
  });

/** Keeps so many steps ready, from the next touch on at the latest. */
export function reserveBrowserSteps(count: number): void {
  wanted = count;
  reserveSoon();
}

function onTouch(): void {
  touched = Date.now();
  reserveSoon();
}

let isPassedOn = false;

/** For whoever has taken the press and finds no way back: when it is the browser's own, the browser goes on. */
export function passOnBrowserBack(): void {
  isPassedOn = true;
}

/** A press that nobody takes leaves the page, as the user expects. */
export function watchBrowserBack(press: () => boolean): () => void {
  const onMove = () => {
    const from = step;
    step = currentStep();
    if (step >= from) return;
    touched = -Infinity;
    isPassedOn = false;
    // Firefox goes down to the entry that was touched last. Those above it are made anew for the next presses.
    if (press() && !isPassedOn) reserve(Math.max(from - 1, 1));
    else window.history.go(-step - 1);
  };
  window.addEventListener('popstate', onMove);
  window.addEventListener('click', onTouch, true);
  window.addEventListener('keydown', onTouch, true);
  return () => {
    window.removeEventListener('popstate', onMove);
    window.removeEventListener('click', onTouch, true);
    window.removeEventListener('keydown', onTouch, true);
  };
}
