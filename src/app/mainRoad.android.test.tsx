/** One person's way through the app on Android, by presses. Each step also looks for what a phone would refuse. */
import {act, screen} from '@testing-library/react-native/pure';
import {BackHandler} from 'react-native';

import {rootNavigate} from '../core/navigation';
import {FakeHttp} from '../net/testing/fakeHttp';
import {isDialogOpen} from '../ui/overlay/overlayHost';
import {back, control, fill, hold, openWindow, pass, press, startApp} from './testing/phone';

jest.setTimeout(120000);
// The app starts once for all the tests, and the "pure" entry of the library doesn't unmount it
// between them. Each test goes on from the screen where the last one stopped, so their order
// matters and one can't run alone.
beforeAll(startApp);

/**
 * The bodies of all requests to a path since the start, in the order they were sent.
 */
const sent = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(path)).map(({json}) => json);

/** The back key closes what the press opens, and nothing else. */
async function openAndLeave(target: Parameters<typeof press>[0]) {
  // The element is looked up once, before the press. The last check thus asks whether this very
  // element is still there, not whether a similar one can be found.
  const opener = typeof target === 'string' || target instanceof RegExp ? control(target) : target;
  await press(opener);
  expect(isDialogOpen()).toBe(true);
  await back();
  expect(isDialogOpen()).toBe(false);
  expect(opener).toBeOnTheScreen();
}

test('a newcomer signs in and binds a key', async () => {
  await press(screen.getByText('1.Sign in'));
  await openAndLeave('English');
  await fill(screen.getAllByPlaceholderText('Please enter your e-mail')[0]!, 'new@korvane.test');
  await fill(screen.getByPlaceholderText('Please enter your password'), 'Demo1234!');
  await press('Sign in');
  await press('Later');

  await press(screen.getByText('2.API Binding'));
  await press('Binance');
  await fill(screen.getByLabelText('API Key'), 'public-key');
  await fill(screen.getByLabelText('Secret Key'), 'secret-key');
  // The first press is taken back with the back key, the second goes on to the confirmation.
  await openAndLeave('Bind');
  await press('Bind');
  await press('Confirm');
  // Of "public-key" the first four and the last four characters stay readable. Eight stars stand
  // for the two between, so the stars don't tell the key's length.
  expect(screen.getByText('publ********-key')).toBeOnTheScreen();
  await back();
});

test('chooses a strategy and a coin, and launches a bot', async () => {
  await press(screen.getByText('3.Start Robot'));
  await openAndLeave(screen.getByLabelText('Spot AI Grid'));
  await press(screen.getByLabelText('Spot AI Grid'));
  await fill(screen.getByPlaceholderText('Please enter a crypto'), 'btc');
  await press(control('BTCUSDT', 'checkbox'));
  await press('Launch');
  await press('Advanced');
  // The label goes on with the current value after the colon, so a pattern matches just its
  // beginning.
  await openAndLeave(/^Take.profit: /i);
  await press('Launch');
  expect(screen.getByText('Launch completed')).toBeOnTheScreen();
});

test('finds it in the list, looks at it and stops it', async () => {
  await press(control(/^Robot/, 'tab'));
  // A long press starts the selection, in which the row is a checkbox instead of a link.
  await hold(control('BTC', 'link'));
  await press(control('BTC', 'checkbox'));
  await openAndLeave('Function');
  // openAndLeave has closed the function sheet. This further press ends the selection, so that the
  // row is a link again for the next step.
  await back();

  await press(control('BTC', 'link'));
  await press('Modify');
  await back();
  await openAndLeave('Stop');
  // Opening the question and leaving it by the back key must not have stopped the bot.
  expect(sent('withdraw/stop')).toEqual([]);
  await press('Stop');
  // The first press opens the question, the second one answers it. Together they may send one
  // request, which is counted below.
  await press('Stop');
  expect(screen.getByText('Stop completed')).toBeOnTheScreen();
  expect(sent('withdraw/stop')).toHaveLength(1);
});

test('the back key closes the filter and the menu, and the app only at a second press', async () => {
  const exit = jest.spyOn(BackHandler, 'exitApp');
  await press(control('Record', 'tab'));
  await press('Filter');
  await back();
  expect(screen.queryByText('Reset')).toBeNull();
  await press(control('Home', 'tab'));
  await openAndLeave('Personal info');
  // openAndLeave has already spent one back press on the menu. Of the two that follow on the home
  // tab, the first must leave the app running and the second ends it.
  await back();
  expect(exit).not.toHaveBeenCalled();
  await back();
  expect(exit).toHaveBeenCalledTimes(1);
});

test('the user is still at work after Android has made the window anew', async () => {
  await press('Personal info');
  // The window is made anew while the menu is open. The tabs must answer afterwards, without a new
  // sign-in.
  await openWindow();
  await press(control('Trades', 'tab'));
  await press(control('Strategy', 'tab'));
  await press(screen.getByLabelText('Spot AI Grid'));
  expect(screen.getByPlaceholderText('Please enter a crypto')).toBeOnTheScreen();
  await back();
});

describe('a popup of the kit opens, and the back key closes it', () => {
  // The page is opened once for all the popups. Each case has to close its own, or the next one
  // couldn't start from the page.
  beforeAll(async () => {
    act(() => rootNavigate('KitPage'));
    await pass(1000);
  });
  // Each string is both the name of the test and the label of the control that openAndLeave
  // presses.
  test.each([
    'Alert',
    'Long tip',
    'Update',
    'Fee rate',
    'Code',
    'Notice',
    'Pictures',
    'Poster',
    'Panel',
    'Drawer',
    'Date',
  ])('%s', openAndLeave);
});
