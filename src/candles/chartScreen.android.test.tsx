/** The chart screen in the whole app, as Android runs it. The tests play the web view. */
import {act, screen} from '@testing-library/react-native/pure';
import {StatusBar} from 'react-native';

import {back, fill, pass, press, startApp} from '../app/testing/phone';
import {rootNavigate} from '../core/navigation';
import {isDialogOpen} from '../ui/overlay/overlayHost';

/**
 * The last lock asked of the orientation library. Jest moves the mock factories above the imports
 * and lets them use outer variables only if their names begin with "mock".
 */
let mockLock = '';

const FILE = 'file:///cache/candles.html';

jest.mock('expo-screen-orientation', () => ({
  OrientationLock: {PORTRAIT_UP: 'upright', LANDSCAPE_LEFT: 'left'},
  lockAsync: async (lock: string) => void (mockLock = lock),
}));
// The address is written out again because this factory may not use FILE, whose name lacks that
// prefix.
jest.mock('expo-asset', () => ({
  Asset: {fromModule: () => ({localUri: 'file:///cache/candles.html', downloadAsync: async () => {}})},
}));

jest.setTimeout(120000);
// The app starts once for all the tests, so their order counts: the sign-in test begins on the
// chart that the first test opened.
beforeAll(startApp);

/**
 * The search throws unless exactly one element matches, so it also proves that there is a single
 * web view.
 */
const webView = () => screen.UNSAFE_root.find(({type}) => String(type) === 'WebView');
const isBarHidden = () => screen.UNSAFE_getAllByType(StatusBar).some(({props}) => props.hidden);

async function openChart(symbol: string) {
  act(() => rootNavigate('Candlestick', {symbol, price: 2600}));
  await pass(1000);
  await pass(500);
}

test('the web view gets the query, and goes nowhere but to its page', async () => {
  await openChart('ETHUSDT');
  const {source, onShouldStartLoadWithRequest} = webView().props;
  expect(source.uri).toMatch(`${FILE}?&exchange=binance&isFrozen=false&language=en&minmov=1&pricescale=100&`);
  // The page's own address, another local file and a foreign site: only the first may load.
  const addresses = [source.uri, 'file:///data/settings.db', 'https://other.test/'];
  expect(addresses.map((url) => onShouldStartLoadWithRequest({url}))).toEqual([true, false, false]);
});

test('a visitor signs in and comes back to the open launcher', async () => {
  await press('Sign in/Sign up');
  await fill(screen.getAllByPlaceholderText('Please enter your e-mail')[0]!, 'demo@korvane.test');
  await fill(screen.getByPlaceholderText('Please enter your password'), 'Demo1234!');
  await press('Sign in');
  await pass(1000);
  await press('Later');
  // The launcher is open without another press, so the callback handed to the sign-in has run.
  expect(screen.getByText('Spot AI Grid')).toBeOnTheScreen();
  // One step back closes the launcher only; the chart stays.
  await back();
  expect(isDialogOpen()).toBe(false);
  expect(screen.getByText('ETH/USDT')).toBeOnTheScreen();
  expect(screen.getByRole('button', {name: 'Start robot'})).toBeOnTheScreen();
});

test('a push for another pair changes the open chart', async () => {
  await openChart('SOLUSDT');
  expect(webView().props.source.uri).toContain('&symbol=SOL&');
});

test.each([
  ['the back key', back],
  ['another screen', () => act(() => rootNavigate('MySet'))],
  ['the closing of the screen', () => act(() => rootNavigate('Home'))],
])('the phone is upright again, with its status bar, after %s', async (_, leave) => {
  await openChart('ETHUSDT');
  const upright = webView();
  await press('Landscape');
  expect([mockLock, isBarHidden()]).toEqual(['left', true]);
  // The same element before and after the turn means that the web view was not mounted anew, which
  // would load the page again.
  expect(webView() === upright).toBe(true);
  await leave();
  await pass(500);
  expect([mockLock, isBarHidden()]).toEqual(['upright', false]);
});
