import {metricsOf} from '../metrics';
import {median, row} from '../row';

const KEYSTROKES = 30;
/** The first ones run code that isn't compiled yet. */
const WARM_UP = 6;

/** Typing the first order of a futures martingale, which its worth, the total and the slider follow. */
export default row({
  figures: {
    script: {title: 'a keystroke in the futures martingale form: script time', unit: 'ms', must: '8 ms'},
    task: {title: 'a keystroke in the futures martingale form: main thread', unit: 'ms'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn();
    await page
      .getByText(/^[+-]\d+\.\d+%$/)
      .first()
      .click();
    await page.getByRole('dialog').getByRole('button', {name: 'Futures AI DCA', exact: true}).last().click();
    await page.getByText(/^Available: [\d.]+ BTC$/).waitFor();
    await phone.type('Initial Positions', '0.01');
    const {times} = await metricsOf(page);
    const strokes: {script: number; task: number}[] = [];
    for (let stroke = 0; stroke < WARM_UP + KEYSTROKES; stroke++) {
      const before = await times();
      await page.keyboard.press(stroke % 2 === 0 ? '5' : 'Backspace');
      await page.waitForTimeout(150);
      const after = await times();
      if (stroke >= WARM_UP) strokes.push({script: after.script - before.script, task: after.task - before.task});
    }
    return {script: median(strokes.map(({script}) => script)), task: median(strokes.map(({task}) => task))};
  },
});
