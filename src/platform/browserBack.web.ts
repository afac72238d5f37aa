/**
 * Lets the browser's own way back work as the back button. Numbered history entries of ours lie ahead of the page's,
 * and each step down is a press.
 */
const currentStep = (): number => Number((window.history.state as {step?: number} | null)?.step) || 0;

let step = currentStep();

function reserve(count: number): void {
  while (step < count) window.history.pushState({step: ++step}, '');
}

/**
 * Keeps so many steps ready. They are made as screens open: browsers skip an entry that a page adds after a way
 * back without being touched, so the second press in a row would leave the app. An entry takes its time, so
 * the screen is drawn first.
 */
export function reserveBrowserSteps(count: number): void {
  setTimeout(() => reserve(count));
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
    isPassedOn = false;
    if (press() && !isPassedOn) reserve(1);
    else window.history.go(-step - 1);
  };
  reserve(1);
  window.addEventListener('popstate', onMove);
  return () => window.removeEventListener('popstate', onMove);
}
