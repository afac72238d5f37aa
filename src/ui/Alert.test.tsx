/*
 * Opens dialogs, help tips and an update offer through the static calls of Alert and AlertEx, then
 * compares the screen with what each promise gave. The opening helpers run the call inside act and
 * pass its promise to watch, whose value reads "pending" until a result comes. Timers are fake, so
 * pass has to run between a press and the look at its result.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {changeAccount} from '../core/accountGuard';
import {Common} from '../core/helpers/Common';
import {Alert, type AlertOptions} from './Alert';
import {AlertEx} from './AlertEx';
import {addBackListener} from './overlay/backButton';
import {back, pass, renderOverlays, watch} from './testing';

beforeEach(() => {
  jest.useFakeTimers();
  renderOverlays();
});
afterEach(() => {
  Alert.hideAlert();
  AlertEx.hideAlertEx();
  // hideAlert leaves the back answer registered, so it is removed separately; otherwise a later
  // back() could reach a dialog that is gone.
  AlertEx.removeHardwareBackPress();
});

const open = (options?: AlertOptions) => {
  let outcome!: ReturnType<typeof watch<string>>;
  act(() => {
    outcome = watch<string>(Alert.alert(options));
  });
  return outcome;
};
const tap = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await pass(0);
};

// Swapping changes what the buttons report, not where the texts stand: the left one still shows
// cancelText, so "Change" finishes with "confirm".
test.each<[string, AlertOptions, string, string]>([
  ['the left button cancels', {}, 'Cancel', 'cancel'],
  ['the right button confirms', {}, 'Ok', 'confirm'],
  ['swapped, the left button confirms', {isLeftConfirmText: true, cancelText: 'Change'}, 'Change', 'confirm'],
  ['swapped, the right button cancels', {isLeftConfirmText: true, confirmText: 'Back'}, 'Back', 'cancel'],
])('%s', async (_, options, button, result) => {
  const outcome = open({message: 'Sure?', ...options});
  expect(screen.getByText('Hint')).toBeTruthy();
  await tap(button);
  expect(outcome.value).toBe(result);
  expect(screen.queryByText('Sure?')).toBeNull();
});

// The two dialogs share one back answer, and the later replaces the earlier. Finishing the upper
// one removes it without restoring the lower one's, so the second press finds no answer.
test('the back button cancels the upper dialog only, and passes by the lower one', async () => {
  const lower = open({message: 'lower'});
  const upper = open({message: 'upper', cancelShown: false});
  expect(back()).toBe(true);
  await pass(0);
  expect([lower.value, upper.value]).toEqual(['pending', 'cancel']);
  expect(screen.getByText('lower')).toBeTruthy();
  expect(back()).toBe(false);
});

// The first goes because it is personal, the second because it has a cancel button and answers the
// back button. The third is neither, so it is kept without a cancel function.
test('questions and what tells of the account are cancelled together, and what anybody may read stays', async () => {
  const told = open({message: 'Available: $57', cancelShown: false, isPersonal: true});
  const asked = open({message: 'Stop the bot?'});
  open({message: 'It may have been carried out', cancelShown: false});
  act(() => Alert.cancelQuestions());
  await pass(0);
  expect([told.value, asked.value]).toEqual(['cancel', 'cancel']);
  expect([screen.queryByText('Available: $57'), screen.queryByText('Stop the bot?')]).toEqual([null, null]);
  screen.getByText('It may have been carried out');
});

// With autoClose off no press marks the dialog as closed, so the second one reaches the callback
// too, while the promise ignores a second resolve. The first press already removed the back
// answer, hence back() is false with the dialog still shown.
test('a dialog that stays open tells every press, and keeps its first result', async () => {
  const callback = jest.fn();
  const outcome = open({message: 'stays', autoClose: false, callback});
  await tap('Ok');
  await tap('Cancel');
  expect(callback.mock.calls).toEqual([['confirm'], ['cancel']]);
  expect(outcome.value).toBe('confirm');
  expect(back()).toBe(false);
  act(() => Alert.hideAlert());
  expect(screen.queryByText('stays')).toBeNull();
});

test('the guide link closes the dialog without a result', async () => {
  const goToGuideCallback = jest.fn();
  const outcome = open({message: 'Read the guide', docUrl: 'https://example.com', goToGuideCallback});
  await tap('Read the guide');
  expect(goToGuideCallback).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Ok')).toBeNull();
  expect(outcome.value).toBe('pending');
});

describe('help tips', () => {
  const openTip = (...tip: Parameters<typeof AlertEx.ShowHelpTips>) => {
    let outcome!: {value: unknown};
    act(() => {
      outcome = watch<unknown>(AlertEx.ShowHelpTips(...tip));
    });
    return outcome;
  };

  // Tips are launched as popups for anybody, so each one's own watch on the account removes it.
  // The first keeps that watch although the second has replaced it as the latest tip.
  test('they go with the account', () => {
    openTip('Pay $12?', 'Commission', 'Pay', true);
    openTip('You have $3 left');
    act(changeAccount);
    expect([screen.queryByText('Pay $12?'), screen.queryByText('You have $3 left')]).toEqual([null, null]);
  });

  test('one that is still open is not shown twice', () => {
    // Only the text opened last is compared: the third call dismisses the second tip and opens it
    // anew, leaving "help" alone.
    ['help', 'more help', 'more help'].forEach((text) => openTip(text));
    expect([screen.getAllByText('help'), screen.getAllByText('more help')]).toEqual([
      [expect.anything()],
      [expect.anything()],
    ]);
  });

  test('a tap on a button or anywhere but the text gives a result', async () => {
    const first = openTip('help');
    await tap('Got it');
    const second = openTip('help');
    await tap('Tips');
    expect([first.value, second.value]).toEqual(['confirm', 'cancel']);
  });

  test('a tap on the text copies it; this and the back button give no result', async () => {
    const copy = jest.spyOn(Common, 'copyToClipBoard').mockResolvedValue(true);
    const copied = openTip('help');
    await tap('help');
    expect(copy).toHaveBeenCalledWith('help');
    expect(screen.getByText('Copy completed')).toBeTruthy();
    // This older listener also answers true, so the tip, registered later, must still get the
    // press. afterEach doesn't drop it, hence the release at the end.
    const release = addBackListener(() => true);
    const dismissed = openTip('more help');
    back();
    await pass(0);
    expect(screen.queryByText('more help')).toBeNull();
    expect([copied.value, dismissed.value]).toEqual(['pending', 'pending']);
    release();
  });
});

test.each([
  [0, 'a pull or a tap beside it', true],
  [1, 'nothing the user does', false],
])('an update offer of kind %i closes by %s, and then settles', async (code, _, closes) => {
  let offer!: {value: unknown};
  act(() => {
    offer = watch<unknown>(AlertEx.ShowAlertUpdatePnl({code, updatetype: 0, url: '', ver: '9.9.9', descMsg: ''}));
  });
  await pass(400);
  expect(screen.getByText('Update Prompt 9.9.9')).toBeTruthy();
  // Both kinds take the press, even the offer that stays; they differ in whether the offer leaves
  // and its promise settles.
  expect(back()).toBe(true);
  await pass(400);
  expect(screen.queryByText('Update Prompt 9.9.9') === null).toBe(closes);
  expect(offer.value === 'pending').toBe(!closes);
});
