import {dropNextClick} from '../browserInput';

interface UserScroll {
  horizontal: boolean;
  /** The content begins at the lower edge, and can't be pulled. */
  inverted?: boolean;
  /** The user began to scroll: by wheel, finger, mouse or key. */
  onScroll?: () => void;
  /** The user pulls at the beginning of the content, so many points by now. */
  onPull?: (distance: number) => void;
  onPullEnd?: (distance: number) => void;
}

/** A pull is heavier than a scroll: the content follows by half. */
const RESISTANCE = 0.5;
const DRAG_START = 6;
const WHEEL_PAUSE = 250;

/**
 * Watches how the user scrolls a browser's element, and lets a mouse drag it as a finger would, with a short run
 * after the release. Gives the function that ends it.
 */
export function followUserScroll(node: HTMLElement, options: UserScroll): () => void {
  const watch = new AbortController();
  const {signal} = watch;
  followed.set(node, options);
  if (options.horizontal) keepSwipes(node, signal);
  else node.dataset.scrollsUpright = '';
  followTouch(node, options, signal);
  followWheel(node, options, signal);
  const stopDrag = followMouse(node, options, signal);
  return () => {
    watch.abort();
    stopDrag();
  };
}

const followed = new WeakMap<Element, UserScroll>();

/** How far the keys scroll, in heights of what is in sight. The tab key leaves that to the browser. */
const KEY_STEPS: Record<string, number> = {
  Tab: 0,
  ArrowUp: -0.1,
  ArrowDown: 0.1,
  PageUp: -0.9,
  PageDown: 0.9,
  Home: -1e5,
  End: 1e5,
};

/** A browser's keys scroll what is around the focus, or else the whole page, which never scrolls here. */
function scrollByKey(event: KeyboardEvent) {
  const step = KEY_STEPS[event.key];
  if (step === undefined || event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
  if (step !== 0 && isEditable(event)) return;
  const around = scrollerAround(event.target as Element);
  const view = around ?? (step === 0 ? undefined : scrollerInFront());
  if (!view) return;
  const {inverted = false, onScroll} = followed.get(view) ?? {};
  onScroll?.();
  if (step === 0 || (around && !inverted)) return;
  event.preventDefault();
  view.scrollBy(0, (inverted ? -step : step) * view.clientHeight);
}

/** The nearest view around an element that has more to show above or below. */
function scrollerAround(element: Element | null): Element | undefined {
  for (let view = element; view; view = view.parentElement) {
    if (view.scrollHeight > view.clientHeight && /auto|scroll/.test(getComputedStyle(view).overflowY)) return view;
  }
  return undefined;
}

/** A sheet can leave the middle of the window free. */
const scrollerInFront = () =>
  [0.5, 0.75, 0.25]
    .map((height) => scrollerAround(document.elementFromPoint(innerWidth / 2, innerHeight * height)))
    .find(Boolean);

document.addEventListener('keydown', scrollByKey);

/**
 * Where a sideways list has nothing more to show, the browser would take a swipe for its own way back. So it may only
 * scroll the list to where there is more; upright it moves the page.
 */
function keepSwipes(node: HTMLElement, signal: AbortSignal) {
  const update = () => {
    const most = node.scrollWidth - node.clientWidth;
    const passed = node.scrollLeft + (getComputedStyle(node).direction === 'rtl' ? most : 0);
    const sides = [passed > 1 && 'pan-left', passed < most - 1 && 'pan-right'].filter(Boolean);
    node.style.touchAction = [...sides, 'pan-y', 'pinch-zoom'].join(' ');
  };
  const sizes = new ResizeObserver(update);
  for (const box of [node, ...node.children]) sizes.observe(box);
  node.addEventListener('scroll', update, {passive: true, signal});
  signal.addEventListener('abort', () => sizes.disconnect());
}

const isAtStart = (node: HTMLElement, {horizontal, inverted}: UserScroll) =>
  !horizontal && !inverted && node.scrollTop <= 0;

function followTouch(node: HTMLElement, options: UserScroll, signal: AbortSignal) {
  let startY: number | undefined;
  let pulled = 0;
  const end = () => {
    if (pulled > 0) options.onPullEnd?.(pulled);
    pulled = 0;
    startY = undefined;
  };
  const passive = {passive: true, signal};
  node.addEventListener(
    'touchstart',
    ({touches}) => {
      startY = touches.length === 1 && isAtStart(node, options) ? touches[0].clientY : undefined;
    },
    passive,
  );
  node.addEventListener(
    'touchmove',
    ({touches}) => {
      options.onScroll?.();
      if (startY === undefined) return;
      const distance = isAtStart(node, options) ? (touches[0].clientY - startY) * RESISTANCE : 0;
      if (distance <= 0 && pulled === 0) return;
      pulled = Math.max(0, distance);
      options.onPull?.(pulled);
    },
    passive,
  );
  node.addEventListener('touchend', end, passive);
  node.addEventListener('touchcancel', end, passive);
}

function followWheel(node: HTMLElement, options: UserScroll, signal: AbortSignal) {
  let pulled = 0;
  /** Whether this turn of the wheel began at the top: one that only runs out there is no pull. */
  let pulls = false;
  let pause: ReturnType<typeof setTimeout> | undefined;
  node.addEventListener(
    'wheel',
    ({deltaY}) => {
      options.onScroll?.();
      if (pause === undefined) pulls = isAtStart(node, options) && deltaY < 0;
      clearTimeout(pause);
      pause = setTimeout(() => {
        pause = undefined;
        if (pulled > 0) options.onPullEnd?.(pulled);
        pulled = 0;
      }, WHEEL_PAUSE);
      if (!pulls) return;
      pulled = Math.max(0, pulled - deltaY * RESISTANCE * RESISTANCE);
      options.onPull?.(pulled);
    },
    {passive: true, signal},
  );
}

/** Mouse presses that an inner element of the same direction already follows. */
const taken = {horizontal: new WeakSet<Event>(), vertical: new WeakSet<Event>()};

function followMouse(node: HTMLElement, options: UserScroll, signal: AbortSignal): () => void {
  const {horizontal} = options;
  const direction = horizontal ? 'horizontal' : 'vertical';
  const along = (event: PointerEvent) => (horizontal ? event.clientX : event.clientY);
  const across = (event: PointerEvent) => (horizontal ? event.clientY : event.clientX);
  const scrollBy = (distance: number) => {
    if (horizontal) node.scrollLeft += distance;
    else node.scrollTop += options.inverted ? -distance : distance;
  };
  let run = 0;
  let drag: AbortController | undefined;
  const stop = () => {
    cancelAnimationFrame(run);
    drag?.abort();
    drag = undefined;
  };

  node.addEventListener(
    'pointerdown',
    (press) => {
      stop();
      if (press.pointerType !== 'mouse' || press.button !== 0 || taken[direction].has(press) || isEditable(press))
        return;
      taken[direction].add(press);
      drag = new AbortController();
      let last = press;
      let dragging = false;
      let pulled = 0;
      let speed = 0;

      const move = (event: PointerEvent) => {
        const total = along(event) - along(press);
        if (!dragging) {
          const aside = Math.abs(across(event) - across(press));
          if (Math.max(Math.abs(total), aside) < DRAG_START) return;
          if (aside > Math.abs(total)) {
            stop();
            return;
          }
          dragging = true;
          getSelection()?.removeAllRanges();
          node.style.userSelect = 'none';
          options.onScroll?.();
        }
        const step = along(event) - along(last);
        speed = speed * 0.4 + (step / Math.max(1, event.timeStamp - last.timeStamp)) * 0.6;
        last = event;
        if (isAtStart(node, options) && (pulled > 0 || step > 0)) {
          pulled = Math.max(0, pulled + step * RESISTANCE);
          options.onPull?.(pulled);
        } else {
          scrollBy(-step);
        }
      };

      const release = (event: PointerEvent) => {
        stop();
        if (!dragging) return;
        node.style.userSelect = '';
        dropNextClick();
        if (pulled > 0) options.onPullEnd?.(pulled);
        else if (event.timeStamp - last.timeStamp < 60) runOut(speed);
      };
      addEventListener('pointermove', move, {signal: drag.signal});
      addEventListener('pointerup', release, {signal: drag.signal});
      addEventListener('pointercancel', release, {signal: drag.signal});
    },
    {signal},
  );

  /** The content runs on for a moment, slower and slower. */
  function runOut(speed: number) {
    let before = performance.now();
    const step = (now: number) => {
      const time = now - before;
      before = now;
      scrollBy(-speed * time);
      speed *= Math.exp(-time / 220);
      if (Math.abs(speed) > 0.03) run = requestAnimationFrame(step);
    };
    run = requestAnimationFrame(step);
  }
  return stop;
}

const isEditable = ({target}: Event) =>
  target instanceof HTMLElement && (target.isContentEditable || /^(INPUT|TEXTAREA|SELECT)$/.test(target.tagName));
