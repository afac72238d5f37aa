/*
 * Checks that ServicePicture still tells the user about a slow download once its mask has gone.
 * The download is a promise that the test settles by hand, and fake timers pass the waiting time
 * at once.
 */
import {act, render, screen} from '@testing-library/react-native';

import {NetManager} from '../../net/NetManager';
import {startTest} from '../../trades/testing';
import {ServicePicture} from './ServicePicture';

jest.mock('../../platform/safeArea', () => ({useSafeAreaInsets: () => ({bottom: 0})}));

beforeEach(() => {
  jest.useFakeTimers();
  startTest();
});
afterEach(() => jest.useRealTimers());

test('a picture that takes longer than its mask is still seen to be on its way', async () => {
  let answer!: (address: string) => void;
  const drawing = new Promise<string>((resolve) => (answer = resolve));
  jest.spyOn(NetManager, 'downloadImageWithPost').mockReturnValue(drawing);
  render(<ServicePicture path="v2/robot/shared" body={{id: 1}} goBack={jest.fn()} />);
  expect(screen.queryByText('Generating...')).toBeNull();
  // The text is absent before these 15 seconds and present after them, with the download still
  // open.
  act(() => void jest.advanceTimersByTime(15000));
  screen.getByText('Generating...');
  // The async act lets the promise's followers run before the next checks.
  await act(async () => answer('file://picture'));
  expect(screen.queryByText('Generating...')).toBeNull();
  screen.getByText('Save image');
});
