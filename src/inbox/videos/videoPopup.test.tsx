/*
 * Checks the popup's time limit, its full-screen turns and the portrait case without a real
 * player. The frame is replaced by a mock that draws nothing but records its props, so a test
 * plays the web player's part by calling the latest `onMessage` or `onFullScreenChange`. Fake
 * timers let half a minute pass at once.
 */
import {act, screen} from '@testing-library/react-native';

import {showTextKeys} from '../../i18n/testing';
import {VOVideo} from '../../model/infoRecords';
import {lockToLandscape, lockToPortrait} from '../../platform/orientation';
import {PlayerFrame} from '../../platform/playerFrame';
import {back, pass, renderScreen} from '../../ui/testing';
import YoutubeVideoPopupPnl from './YoutubeVideoPopupPnl';

jest.mock('../../platform/orientation', () => ({
  lockToLandscape: jest.fn(async () => {}),
  lockToPortrait: jest.fn(async () => {}),
}));
jest.mock('../../platform/playerFrame', () => ({PlayerFrame: jest.fn(() => null)}));

/**
 * Call it anew for each use, since the callbacks of an earlier render hold that render's state.
 */
const frame = () => jest.mocked(PlayerFrame).mock.lastCall![0];
const close = jest.fn();

function open(portrait = 0) {
  const itemInfo = Object.assign(new VOVideo(), {videoUrl: 'https://videos.test/watch?v=abc', portrait});
  return renderScreen(<YoutubeVideoPopupPnl itemInfo={itemInfo} setModal={close} />);
}

beforeEach(() => {
  jest.useFakeTimers();
  // `close` and the orientation mocks are shared by all tests, so their recorded calls must go.
  jest.clearAllMocks();
  showTextKeys((key) => key);
});

test('a player that never starts closes the popup after half a minute, in words', async () => {
  open();
  await pass(29000);
  expect(close).not.toHaveBeenCalled();
  // 29000 and 1100 make 30100 ms, just past the limit.
  await pass(1100);
  expect(close).toHaveBeenCalledTimes(1);
  expect(screen.getByText('common_timeout', {includeHiddenElements: true})).toBeTruthy();
});

test('once it plays, no time limit is left', async () => {
  open();
  act(() => frame().onMessage('{"event":"onStateChange","info":1}'));
  await pass(31000);
  expect(close).not.toHaveBeenCalled();
});

test('the full screen turns the phone, and closing in it turns it back', () => {
  const {unmount} = open();
  frame().onFullScreenChange(true);
  expect(lockToLandscape).toHaveBeenCalledWith('right');
  back();
  expect(close).toHaveBeenCalled();
  // `close` is a mock and doesn't remove the popup, so the test unmounts it to run the cleanup
  // that turns the phone back.
  unmount();
  expect(lockToPortrait).toHaveBeenCalled();
});

test('a portrait video has no full screen and never turns the phone', () => {
  open(1);
  expect(frame().uri).toMatch(/\/abc\?.*&fs=0$/);
  frame().onFullScreenChange(true);
  expect(lockToLandscape).not.toHaveBeenCalled();
});
