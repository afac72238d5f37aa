/*
 * Builds two overlays on the page's body once, then switches them and the chart's visibility by
 * whether there are candles and what trouble is reported. Trouble without candles replaces the
 * spinner with words, while trouble with candles leaves the chart in view and puts the words near
 * its top. Neither overlay takes pointer events, so presses reach the chart beneath.
 */
import type {PageQuery} from '../protocol/query';
import type {Trouble} from './CandleFeed';
import type {Palette} from './styles';

/**
 * What the page shows beside the chart: a spinner until there are candles, and what went wrong in words. Gives the
 * function that sets it.
 */
export function stateView(chartBox: HTMLElement, palette: Palette, query: Partial<PageQuery>) {
  // An empty text in the query falls back to the English one too.
  const texts: Record<Trouble, string> = {
    failed: query.failedText || "The candles couldn't be loaded. Trying again…",
    unknown: query.unknownText || "This market doesn't have this pair.",
    empty: query.emptyText || 'There are no candles of this pair yet.',
  };
  document.documentElement.lang = query.language ?? 'en';
  document.body.style.background = palette.background;

  const add = (role: string, style: string) => {
    const view = document.body.appendChild(document.createElement('div'));
    view.setAttribute('role', role);
    view.style.cssText = `position:absolute;left:50%;pointer-events:none;z-index:9;${style}`;
    return view;
  };
  // With its borders the ring is 28 + 2 × 4 = 36 pixels wide, so a margin of -18 centres it.
  const spinner = add(
    'progressbar',
    `top:50%;width:28px;height:28px;margin:-18px;border-radius:50%;border:4px solid ${palette.line}33;` +
      `border-top-color:${palette.line}`,
  );
  const turning = spinner.animate({transform: ['rotate(0)', 'rotate(1turn)']}, {duration: 750, iterations: Infinity});
  const words = add(
    'alert',
    `transform:translateX(-50%);width:max-content;max-width:75%;padding:8px 14px;border-radius:8px;text-align:center;` +
      `text-wrap:balance;font:14px/20px system-ui,sans-serif;color:${palette.strongText};background:${palette.block}`,
  );

  return (hasCandles: boolean, trouble?: Trouble): void => {
    const isWaiting = !hasCandles && !trouble;
    // An empty chart has an axis from 0 to 10.
    chartBox.style.visibility = hasCandles ? 'visible' : 'hidden';
    spinner.hidden = !isWaiting;
    if (isWaiting) turning.play();
    else turning.pause();
    words.hidden = !trouble;
    words.style.top = hasCandles ? '48px' : '40%';
    const text = trouble ? texts[trouble] : '';
    // Setting an equal text would still replace the text node, and a screen reader could read the
    // alert out again at each report.
    if (words.textContent !== text) words.textContent = text;
  };
}
