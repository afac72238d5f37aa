/** Where the charting page begins: with its chart, once that has a size. One that is loaded out of sight has none. */
import {tellApp} from '../../ui/charts/page/appLink';

/** Often enough for the app to know that the page is still there. */
const SIGN_OF_LIFE = 5000;

// The page's own size may be known before its parts are laid out.
const box = document.getElementById('chart')!;

function start(): boolean {
  const hasSize = box.clientWidth > 0 && box.clientHeight > 0;
  if (hasSize) void import('./page');
  return hasSize;
}

if (!start()) {
  const tellWaiting = () => tellApp({type: 'waiting'});
  tellWaiting();
  const timer = setInterval(tellWaiting, SIGN_OF_LIFE);
  const observer = new ResizeObserver(() => {
    if (!start()) return;
    observer.disconnect();
    clearInterval(timer);
  });
  observer.observe(box);
}
