/*
 * Types into one parameter of a new signal's form, and reads the page's running totals before and
 * after each keystroke. The differences, which include the settling after the key, give one median
 * for script and one for the main thread.
 */
import {addFactor, openNewSignal} from '../../conditionSteps';
import {metricsOf} from '../metrics';
import {median, row} from '../row';

const KEYSTROKES = 20;
/** By then the form has mirrored the edit into the store. */
const SETTLED = 700;

export default row({
  edition: 'nimvespra',
  figures: {
    script: {title: 'a keystroke in a parameter, six indicators: script time', unit: 'ms', must: '16 ms'},
    task: {title: 'a keystroke in a parameter, six indicators: main thread', unit: 'ms'},
  },
  async measure(phone) {
    const page = await openNewSignal(phone);
    for (const name of ['Bollinger', 'DMA']) await addFactor(phone, 'Open', name);
    for (const name of ['Stop Loss', 'Keltner']) await addFactor(phone, 'Close', name);
    await page.getByRole('textbox', {name: 'Slow Period'}).focus();
    // Backspace takes away the 0 typed before it only if the caret stands at the end.
    await page.keyboard.press('End');
    const {times} = await metricsOf(page);
    const spans = [];
    for (let stroke = 0; stroke < KEYSTROKES; stroke++) {
      const from = await times();
      // Stroke 0 adds a 0, stroke 1 deletes it, and so on, so the value never grows by more than
      // one digit.
      await page.keyboard.press(stroke % 2 ? 'Backspace' : '0');
      await page.waitForTimeout(SETTLED);
      const to = await times();
      spans.push({script: to.script - from.script, task: to.task - from.task});
    }
    return {script: median(spans.map(({script}) => script)), task: median(spans.map(({task}) => task))};
  },
});
