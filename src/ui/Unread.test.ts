import {Unread} from './Unread';

type Figures = Record<string, number>;

const differences = (before: Figures, now: Figures) => Object.keys(now).filter((key) => before[key] !== now[key]);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Answers that leave these figures, each at its time, and what a tap at 1000 can't have meant. */
test.each<[string, [time: number, figures: Figures][], string[]]>([
  ['was read', [[300, {count: 9}]], []],
  ['came during the press', [[700, {count: 9}]], ['count']],
  ['came while the tap waited', [[1900, {count: 9}]], ['count']],
  ['was read before another figure came', [[300, {count: 9}], [900, {total: 90}]], ['total']], // prettier-ignore
  ['went there and back', [[700, {count: 9}], [900, {count: 8}]], []], // prettier-ignore
  ['went back after it was read', [[300, {count: 9}], [900, {count: 8}]], ['count']], // prettier-ignore
])('a figure that %s', (_, answers, unread) => {
  const form = new Unread(differences);
  let shown: Figures = {count: 8, total: 80};
  setTimeout(() => form.tapped(), 1000);
  for (const [time, figures] of answers) {
    setTimeout(() => {
      const before = shown;
      shown = {...shown, ...figures};
      form.note(before, shown);
    }, time);
  }
  jest.advanceTimersByTime(2000);
  expect(form.keys(shown)).toEqual(unread);
  form.tapped();
  jest.advanceTimersByTime(600);
  form.tapped();
  expect(form.keys(shown)).toEqual([]);
});
