/*
 * Checks the update panel with a download that the test steers by hand. The mocked downloadFile
 * returns a promise whose two ends open() hands to the test, together with the callbacks that the
 * panel registered. Each test renders a fresh panel through open() and then plays the download's
 * events in order.
 */
import {act, render, screen} from '@testing-library/react-native';

import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {downloadFile, installApp} from '../platform/packageInstall';
import UpdateDialogPnl from './UpdateDialogPnl';

jest.mock('../platform/packageInstall', () => ({downloadFile: jest.fn(), installApp: jest.fn(async () => {})}));

const url = 'https://files.test/app.apk';
/**
 * 43.56 tells cutting from rounding: the panel must show 43.5, where rounding would give 43.6.
 */
const SIZE = 43.56 * 1024 * 1024;

function open() {
  const download = {finish(_file: string) {}, fail(_error: Error) {}, stop: jest.fn(), failure: jest.fn()};
  // The promise runs its function at once, so the two empty methods are already replaced when
  // open() copies them into its result.
  const finished = new Promise<string>((finish, fail) => Object.assign(download, {finish, fail}));
  jest.mocked(installApp).mockClear();
  jest.mocked(downloadFile).mockReturnValue({finished, stop: download.stop});
  jest.spyOn(ErrorHandleManager.instance, '__SHOW_UPDATE_FAIL').mockImplementation(download.failure);
  render(<UpdateDialogPnl info={{url, descMsg: ''}} currentTheme="dark" onPress={() => {}} />);
  // The panel calls downloadFile in an effect that render has run by now, so the second argument
  // of the last call holds this panel's callbacks.
  return {...download, ...jest.mocked(downloadFile).mock.lastCall![1]};
}

test('shows what has arrived, cut to a decimal, and hands the package to the installer', async () => {
  const {onBegin, onProgress, finish} = open();
  act(() => {
    onBegin(SIZE);
    onProgress(SIZE * 0.6, SIZE);
  });
  screen.getByText('60.00%');
  screen.getByText('26.1/43.5MB');
  expect(screen.queryByText('Browser Download')).toBeNull();
  await act(async () => finish('file:///package'));
  screen.getByText('43.5/43.5MB');
  screen.getByText('Browser Download');
  expect(installApp).toHaveBeenCalledWith('file:///package');
});

test('a failed download says why and offers the address', async () => {
  const {fail, failure} = open();
  await act(async () => fail(new Error('HTTP 404')));
  expect(failure).toHaveBeenCalledWith(expect.stringMatching(/^HTTP 404,Please download/), url);
});

test('closing stops the download, and its late end installs nothing', async () => {
  const {stop, finish} = open();
  screen.unmount();
  await act(async () => finish('file:///package'));
  // Stopped exactly once, and the installer has had no call since open() cleared its mock.
  expect([stop.mock.calls.length, jest.mocked(installApp).mock.calls]).toEqual([1, []]);
});
