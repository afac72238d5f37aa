/*
 * Drives the real RootNavigator by the calls the app uses, with the routes replaced by small
 * screens. Each screen prints two of its params, notes the navigation events it hears in mockHeard
 * and its lower inset in mockLowerEdges. Before each test the navigator is drawn on Home. Requests
 * go through go(), which waits a moment so that lazily loaded screens can appear before anything
 * is checked.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {Logger} from '../core/helpers/Logger';
import {getCurrentRouteName, getCurrentRoutes, navigationRef, rootNavigate, rootNavigation} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import type {PlainRoute} from '../core/routeParams';
import {SetManager, type RouteName} from '../core/SetManager';
import {SafeAreaProvider, useSafeAreaInsets} from '../platform/safeArea';
import type {ScreenProps} from '../ui/navigationTypes';
import {Text} from '../ui/Text';
import {RootNavigator} from './RootNavigator';

const mockHeard: string[] = [];
const mockLowerEdges: Record<string, number> = {};
/** Ends the loading of the slow screen, by success or failure. */
let mockSlow: {resolve(): void; reject(): void} = {resolve() {}, reject() {}};

/**
 * Jest lifts the mocks below above the rest of the file, and lets their factories name outside
 * variables if these begin with "mock". Renaming this function or mockSlow would break that.
 */
function mockScreen(name: string) {
  return function Screen({navigation}: ScreenProps<'TradeLog'>) {
    mockLowerEdges[name] = useSafeAreaInsets().bottom;
    useEffect(() => {
      const events = ['willFocus', 'focus', 'didFocus', 'willBlur', 'blur', 'didBlur'] as const;
      const subscriptions = events.map((event) =>
        navigation.addListener(event, () => mockHeard.push(`${name} ${event}`)),
      );
      // Without the removal, a screen that has closed could still write into the list.
      return () => subscriptions.forEach((subscription) => subscription.remove());
    }, [navigation]);
    // A missing param prints as "none", which shows whether a new request kept the old params or
    // replaced them.
    return <Text>{`${name} ${navigation.getParam('title', 'none')} ${navigation.getParam('symbol', 'none')}`}</Text>;
  };
}

jest.mock('./AppUpdateView', () => ({AppUpdateView: () => null}));
jest.mock('./routes', () => {
  const at = (name: string) => ({title: name, load: async () => ({default: mockScreen(name)})});
  // Each load makes a new promise and points mockSlow at it. After a failed load and a retry,
  // resolve() thus ends the second attempt.
  const slow = () =>
    new Promise((resolve, reject) => {
      mockSlow = {resolve: () => resolve({default: mockScreen('Slow')}), reject: () => reject(new Error('offline'))};
    });
  return {
    ROUTES: {Login: at('Login'), Robots: at('Robots'), TradeLog: at('TradeLog'), MySet: {title: 'Slow', load: slow}},
    tabNames: () => ['Home', 'Trades'],
    tabOf: (name: string) => ({...at(name), label: name, icon: 'tab_home'}),
  };
});

const manager = {lastRouteName: ''};
const shown = () => getCurrentRouteName(rootNavigation()?.state);
const open = () => getCurrentRoutes(rootNavigation()?.state).map(({name}) => name);
/**
 * Waits 20 ms of real time inside act, so that loads and the renders they cause are finished.
 */
const settle = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 20))));
const go = async (work: () => void) => {
  act(work);
  await settle();
};

async function draw(initialRouteName: RouteName) {
  fillRegistry({NIM_COMMONMANAGER: manager as never});
  jest.spyOn(SetManager.instance, 'initialRouteName', 'get').mockReturnValue(initialRouteName);
  render(
    <SafeAreaProvider
      initialMetrics={{frame: {x: 0, y: 0, width: 390, height: 844}, insets: {top: 0, right: 0, bottom: 48, left: 0}}}>
      <RootNavigator />
    </SafeAreaProvider>,
  );
  await settle();
}

beforeEach(async () => {
  // Emptied in place, because the screens push into this same array.
  mockHeard.length = 0;
  await draw('Home');
  await go(() => rootNavigate('Home'));
});

test('names lead to tabs and screens from anywhere', async () => {
  expect(shown()).toBe('Home');
  await go(() => rootNavigate('Login'));
  await go(() => rootNavigate('TradeLog', {title: '1', symbol: 'BTCUSDT'}));
  // The tabs live together inside DrawerStack, so the outer list shows them as one entry.
  expect(open()).toEqual(['DrawerStack', 'Login', 'TradeLog']);

  await go(() => rootNavigate('Robots'));
  // TradeLog is already open below Robots, so the request returns to it and Robots closes. The
  // params are merged: the title changes from 1 to 2, while BTCUSDT stays from the first request.
  await go(() => rootNavigate('TradeLog', {title: '2'}));
  expect(open()).toEqual(['DrawerStack', 'Login', 'TradeLog']);
  screen.getByText('TradeLog 2 BTCUSDT');

  // A push opens a second copy with params of its own, so this one has no symbol.
  await go(() => rootNavigation()?.push('TradeLog', {title: '3'}));
  expect(open()).toEqual(['DrawerStack', 'Login', 'TradeLog', 'TradeLog']);
  screen.getByText('TradeLog 3 none');

  const warn = jest.spyOn(Logger, 'Warn').mockImplementation();
  await go(() => rootNavigate('Nowhere' as PlainRoute));
  expect([shown(), warn.mock.calls]).toEqual(['TradeLog', [['There is no route "Nowhere"']]]);

  await go(() => rootNavigate('Trades', {title: '4'}));
  // A tab's name closes all the screens above the tabs. lastRouteName then holds Home, the tab
  // that was left, not the TradeLog that lay on top.
  expect([shown(), open(), manager.lastRouteName]).toEqual(['Trades', ['DrawerStack'], 'Home']);
  screen.getByText('Trades 4 none');
});

test('requests that come in a row all count, and can be read back at once', async () => {
  await go(() => {
    rootNavigate('Trades', {title: '1'});
    rootNavigate('Login');
    rootNavigation()?.push('Robots');
    // Read inside the same act, before the navigator has had time to settle: the state must
    // already include all three requests.
    expect(shown()).toBe('Robots');
  });
  expect(open()).toEqual(['DrawerStack', 'Login', 'Robots']);
  await go(() => rootNavigation()?.popToTop());
  // Trades and not Home is at the bottom, so the first of the three requests counted too.
  expect(shown()).toBe('Trades');
});

test('back leads to the screen before, from a tab to the first one, and never to the start-up', async () => {
  await go(() => rootNavigate('Trades'));
  await go(() => rootNavigate('Login'));
  await go(() => rootNavigation()?.goBack());
  expect(shown()).toBe('Trades');
  await go(() => rootNavigation()?.goBack());
  // Home is the last stop. The start-up doesn't remain below it as something to go back to.
  expect([shown(), rootNavigation()?.canGoBack()]).toEqual(['Home', false]);
});

test('a screen that loads late hears its focus, and only then', async () => {
  await go(() => rootNavigate('MySet'));
  // While the load is pending there is no screen to listen, so the focus has to be told later,
  // once it has been mounted.
  expect(mockHeard.filter((event) => event.startsWith('Slow'))).toEqual([]);
  await go(() => mockSlow.reject());
  await go(() => void fireEvent.press(screen.getByText('Try again')));
  await go(() => mockSlow.resolve());
  await settle();
  // The dash parts the events of the first showing from those of leaving and coming back.
  mockHeard.push('-');
  await go(() => rootNavigate('Login'));
  await go(() => rootNavigation()?.goBack());
  expect(mockHeard.filter((event) => /^(Slow|-)/.test(event))).toEqual([
    ...['Slow willFocus', 'Slow focus', 'Slow didFocus', '-'],
    ...['Slow willBlur', 'Slow blur', 'Slow didBlur'],
    ...['Slow willFocus', 'Slow focus', 'Slow didFocus'],
  ]);
});

test('drawn anew after a crash, the screens stand on the start tab without a second start-up', async () => {
  screen.unmount();
  // The first drawing has already gone through the start-up in beforeEach. This one stands for the
  // tree being built again in the same run.
  await draw('Trades');
  expect(shown()).toBe('Trades');
});

test('screens end above the system’s bar, and keep clear of it only once', async () => {
  await go(() => rootNavigate('Login'));
  let frame = screen.getByText('Login none none').parent;
  // Climbs from the text to the nearest ancestor with a lower padding, which must be the 48 of the
  // inset given in draw().
  while (frame && !StyleSheet.flatten(frame.props.style)?.paddingBottom) frame = frame.parent;
  expect(StyleSheet.flatten(frame?.props.style)).toMatchObject({paddingBottom: 48});
  // Inside the frame the inset reads 0. A screen that adds it by itself therefore doesn't leave a
  // gap of 96.
  expect(mockLowerEdges).toMatchObject({Home: 0, Login: 0});
});

test('without the navigators a request is dropped', () => {
  screen.unmount();
  expect(navigationRef.current).toBeNull();
  expect(() => rootNavigate('Login')).not.toThrow();
});
