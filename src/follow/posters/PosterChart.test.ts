/*
 * Checks how useChartPoster takes a picture from chart to saved image, without a real chart. The
 * helper openPoster puts a stub in the chart's ref, and the tests decide when it answers and when
 * the image counts as loaded.
 */
import {act, renderHook} from '@testing-library/react-native';

import {fillRegistry} from '../../core/registry';
import {Toast} from '../../ui/Toast';
import {useChartPoster} from './PosterChart';

// An empty module stands in, so that importing the chart doesn't load the native web view.
jest.mock('../../platform/webview', () => ({}));

const savePic = jest.fn();
beforeEach(() => {
  jest.spyOn(Toast, 'show').mockReturnValue(undefined as never);
  // Answers after one microtask, success first and the end after it, so that a capture is
  // asynchronous here too.
  const screenShot = async (_: unknown, onSuccess: (picture: string) => void, _fail: unknown, end: () => void) => {
    await Promise.resolve();
    onSuccess('png');
    end();
  };
  fillRegistry({LANAGER_STR: String as never, NIM_COMMONMANAGER: {savePic, screenShot} as never});
});

/** A poster whose chart answers when told to. */
function openPoster() {
  // Open questions to the chart, oldest first. Answering with no argument resolves to undefined,
  // which is a chart without a picture.
  const answers: ((picture?: string) => void)[] = [];
  const {result, unmount} = renderHook(() => useChartPoster());
  const getInstance = () => new Promise((resolve) => answers.push(resolve));
  result.current.drawing.chart.current = {getInstance} as never;
  const press = () => act(() => result.current.make('save'));
  const answer = (picture?: string) => act(async () => answers.shift()?.(picture));
  const drawn = () => act(async () => result.current.drawing.onDrawn());
  return {result, unmount, press, answer, drawn};
}

test('a second press makes no second picture, and the next one works', async () => {
  const {result, press, answer, drawn} = openPoster();
  for (const count of [1, 2]) {
    press();
    press();
    await answer('data:chart');
    expect(result.current.drawing.picture).toBe('data:chart');
    await drawn();
    // Would answer a second question if the second press had asked one; otherwise the queue is
    // empty and nothing happens.
    await answer('data:chart');
    expect(savePic).toHaveBeenCalledTimes(count);
    expect(result.current.isMaking).toBe(false);
  }
});

test('a chart without a picture is told, unless its page was left meanwhile', async () => {
  const {result, unmount, press, answer} = openPoster();
  press();
  await answer();
  expect([result.current.isMaking, jest.mocked(Toast.show).mock.calls.length]).toEqual([false, 1]);
  press();
  // Unmounting runs the effect's cleanup before the answer comes, so the count of messages has to
  // stay at 1.
  unmount();
  await answer();
  expect(Toast.show).toHaveBeenCalledTimes(1);
});
