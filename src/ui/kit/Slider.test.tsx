/*
 * Tests the slider by calling the responder handlers of its rendered views in the order a gesture
 * would. The helper plays one touch from grant to release and returns what both callbacks
 * received, along with whether the last grant asked to block native scrolling.
 */
import {act, render, screen} from '@testing-library/react-native';
import {I18nManager, StyleSheet} from 'react-native';

import {Slider} from './Slider';

/** A finger that starts in the middle of the track, moves by each of the steps and lets go. */
async function touch(...steps: [dx: number, dy: number][]) {
  const changes: number[] = [];
  const completed = jest.fn();
  await render(
    <Slider min={0} max={100} value={20} onChange={(value) => changes.push(value)} onComplete={completed} />,
  );
  const slider = screen.getByRole('slider');
  // The thumb can travel 222 - 22 = 200 points for the values 0 to 100, so two points make one
  // unit. The touch at 111 gives (111 - 11) / 200, which is 50.
  await act(async () => slider.props.onLayout({nativeEvent: {layout: {width: 222}}}));
  let last: [number, number] = [0, 0];
  const event = ([x, y]: [number, number], time: number) => {
    const bank = {
      touchActive: true,
      startPageX: 0,
      startPageY: 0,
      startTimeStamp: 0,
      previousPageX: last[0],
      previousPageY: last[1],
      previousTimeStamp: time - 1,
      currentPageX: x,
      currentPageY: y,
      currentTimeStamp: time,
    };
    last = [x, y];
    return {
      nativeEvent: {locationX: 111, touches: [{}]},
      touchHistory: {numberActiveTouches: 1, indexOfSingleActiveTouch: 0, mostRecentTimeStamp: time, touchBank: [bank]},
    };
  };
  // As the system does it: the innermost view gets the touch, and the one around it is asked at each move.
  let holder = slider.findByProps({style: StyleSheet.absoluteFill}).props;
  let holdsPage = false;
  // A PanResponder's grant returns true to block native responders, while that of the tap layer
  // returns nothing. So this turns true only once a drag has taken over.
  const grant = (at: object) => act(async () => void (holdsPage = holder.onResponderGrant(at) === true));
  await grant(event([0, 0], 1));
  for (const [index, step] of steps.entries()) {
    const moved = event(step, index + 2);
    // PanResponder updates dx and dy in its capture handler, so this must run before the next line
    // asks for the touch, or the slider would see no movement.
    if (!holder.onResponderMove) slider.props.onMoveShouldSetResponderCapture(moved);
    if (!holder.onResponderMove && slider.props.onMoveShouldSetResponder(moved)) {
      holder = slider.props;
      await grant(moved);
    }
    await act(async () => holder.onResponderMove?.(moved));
  }
  await act(async () => holder.onResponderRelease(event(last, steps.length + 2)));
  return {changes, completed: completed.mock.calls.flat(), holdsPage};
}

// In the drag, the first step takes x from 111 to 121, which is 55. The second counts from that
// takeover, so it adds 10 more for 131, which is 60.
test.each<[string, [number, number][], number[], number[], boolean]>([
  ['a tap', [], [50], [50], false],
  [
    'a drag',
    [
      [10, 1],
      [20, 30],
    ],
    [55, 60],
    [60],
    true,
  ],
  [
    'a scroll of the page that begins on the track',
    [
      [1, 10],
      [40, 60],
    ],
    [],
    [],
    false,
  ],
])('%s', async (_name, steps, changes, completed, holdsPage) => {
  expect(await touch(...steps)).toEqual({changes, completed, holdsPage});
});

test('the end is in reach where it is no whole number of steps away', async () => {
  const onChange = jest.fn();
  await render(<Slider min={0.001} max={1.55208} step={0.001} value={1.552} onChange={onChange} />);
  // One step up would be 1.553, past the maximum, so the value becomes the maximum itself.
  screen.getByRole('slider').props.onAccessibilityAction({nativeEvent: {actionName: 'increment'}});
  expect(onChange).toHaveBeenCalledWith(1.55208);
});

test('right to left, its values grow to the left', async () => {
  const flag = jest.replaceProperty(I18nManager, 'isRTL', true);
  // The same finger path now lowers x from 111 to 101 and then 91, which gives 45 and 40.
  expect((await touch([10, 1], [20, 30])).changes).toEqual([45, 40]);
  flag.restore();
});
