/*
 * Checks when `Flash` starts its fade and how the fade ends. `openList` draws the box of row b;
 * each test then shows new records and lets fake time pass, while the mocked native start function
 * counts the fades.
 */
import {act, render, screen} from '@testing-library/react-native';
import {NativeModules} from 'react-native';

import {pass} from '../testing';
import {Flash} from './Flash';
import {RowFeed} from './RowFeed';

/** A record is its id and its figure; rows are 10 high. */
class Feed extends RowFeed<string> {
  protected idOf = (record: string) => record[0]!;
  protected hasMoved = () => true;
}

const fade = jest.mocked(NativeModules.NativeAnimatedModule.startAnimatingNode);

/** Draws the box of the second row. */
function openList() {
  const feed = new Feed(10);
  feed.show(['a1', 'b1']);
  render(
    <Flash feed={feed} id="b" read={(record) => record}>
      {null}
    </Flash>,
  );
  return feed;
}

beforeEach(() => {
  jest.useFakeTimers();
  fade.mockClear();
});

// Row b lies from 10 to 20, and touching edges don't count: a sight that ends at 10 shows none of
// it, one that ends at 11 does. In the third case b is judged by its new place at the top, as
// `show` takes the order before it calls the readers.
test.each([
  [{top: 0, height: 11}, ['a1', 'b2'], 1],
  [{top: 19, height: 10}, ['a1', 'b2'], 1],
  [{top: 0, height: 10}, ['b2', 'a1'], 1],
  [{top: 0, height: 20}, ['a2', 'b1'], 0],
  [{top: 0, height: 10}, ['a1', 'b2'], 0],
  [{top: 20, height: 10}, ['a1', 'b2'], 0],
])('with %j in sight the records %j flash it %i times', async (sight, records, times) => {
  const feed = openList();
  feed.see(sight);
  act(() => feed.show(records));
  await pass(1000);
  expect(fade).toHaveBeenCalledTimes(times);
});

test('a figure that flashed is in full sight again when the phone has reported the end of the fade', async () => {
  // Reports the final value 1 after 800 ms, which the box must draw as opacity 1.
  fade.mockImplementationOnce(
    (_id: number, _node: number, {toValue}: {toValue: number}, end: (result: object) => void) =>
      setTimeout(() => end({finished: true, value: toValue}), 800),
  );
  const feed = openList();
  act(() => feed.show(['a1', 'b2']));
  await pass(1000);
  expect(fade).toHaveBeenCalled();
  expect(screen.root).toHaveStyle({opacity: 1});
});
