import type {Chart, Crosshair, Point} from 'klinecharts';

import type {FromPage} from '../protocol/messages';

/** A mouse that moves less than this while its button is down has only clicked. */
const CLICK_REACH = 4;

/**
 * Reports presses, and the candle under the crosshair while one lasts. The app shows that candle until a press ends
 * that reported none, so a mere hover must report nothing. Gives the function that takes the crosshair away.
 */
export function watchCrosshair(chart: Chart, box: HTMLElement, post: (message: FromPage) => void): () => void {
  let press: {clickX?: number; isDrag?: boolean; hasReported: boolean} | undefined;
  let isShown = false;

  function report(x: number) {
    const [{dataIndex = -1, timestamp}] = chart.convertFromPixel([{x}]) as Partial<Point>[];
    const candles = chart.getDataList();
    if (!press || timestamp === undefined) return;
    press.hasReported = true;
    // Beside the candles the nearest one counts, as it does for the legends of the studies.
    const nearest = candles[Math.max(0, Math.min(candles.length - 1, dataIndex))];
    const {timestamp: time, open, high, low, close, volume = 0} = nearest;
    post({type: 'crossHairMoved', params: {time: time / 1000, bar: {open, high, low, close, volume, time}}});
  }

  function begin(clickX?: number) {
    if (press) return;
    press = {clickX, hasReported: false};
    post({type: 'mouse_down'});
  }

  function end() {
    if (!press) return;
    // A click shows a candle and the next one hides it, as a tap does.
    if (press.clickX !== undefined && !isShown) report(press.clickX);
    isShown = press.hasReported;
    press = undefined;
    post({type: 'mouse_up'});
  }

  chart.subscribeAction('onCrosshairChange', (crosshair) => {
    const {x} = crosshair as Crosshair;
    if (!press || x === undefined || press.isDrag) return;
    if (press.clickX === undefined) {
      report(x);
    } else if (Math.abs(x - press.clickX) >= CLICK_REACH) {
      // A mouse takes the candles along, so there is no other one to read.
      press.isDrag = true;
      press.clickX = undefined;
    }
  });

  const isMouse = (event: PointerEvent) => event.pointerType === 'mouse' && event.button === 0;
  // The library sets the crosshair of a tap when the finger lifts: that still belongs to the press.
  const lift = ({touches}: TouchEvent) => touches.length === 0 && setTimeout(end);
  box.addEventListener('pointerdown', (event) => isMouse(event) && begin(event.clientX), true);
  window.addEventListener('pointerup', (event) => isMouse(event) && end(), true);
  box.addEventListener('touchstart', () => begin(), {capture: true, passive: true});
  window.addEventListener('touchend', lift, true);
  window.addEventListener('touchcancel', lift, true);

  return () => {
    isShown = false;
    // Without a point the library takes the crosshair away, though its types don't say so.
    chart.executeAction('onCrosshairChange', undefined as unknown as Crosshair);
  };
}
