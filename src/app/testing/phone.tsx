/** For tests: the whole app as a phone runs it, with the real models and the local service's answers. */
import * as matchers from '@testing-library/react-native/matchers';
import {act, render, screen, userEvent} from '@testing-library/react-native/pure';
import type {ReactTestRendererJSON} from 'react-test-renderer';
import {DeviceEventEmitter, Image, View} from 'react-native';

import {createService} from '../../../sandbox/server';
import {Logger} from '../../core/helpers/Logger';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {answerByService} from '../../net/testing/serviceAnswers';
import {nativeFaults} from './nativeFaults';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
jest.mock('react-native-webview', () => ({WebView: 'WebView'}));
jest.mock('expo-intent-launcher', () => ({}));
jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => ({isConnected: true}),
  addNetworkStateListener: () => ({remove() {}}),
}));
jest.mock('expo-notifications', () => ({
  AndroidImportance: {},
  setNotificationChannelAsync: async () => null,
  requestPermissionsAsync: async () => ({status: 'granted'}),
  getDevicePushTokenAsync: async () => ({data: 'token'}),
  setNotificationHandler: () => {},
  addNotificationReceivedListener: () => ({remove() {}}),
  addNotificationResponseReceivedListener: (listener: () => void) =>
    require('react-native').DeviceEventEmitter.addListener('notificationOpened', listener),
  getLastNotificationResponse: () => null,
}));
jest.mock('expo-file-system', () => ({
  Paths: {},
  File: class {
    uri = 'file:///picture.jpg';
    create() {}
    write() {}
  },
}));
jest.mock('expo-camera', () => ({
  CameraView: 'CameraView',
  Camera: {requestCameraPermissionsAsync: async () => ({granted: true})},
}));

expect.extend(matchers);

type Element = ReturnType<typeof screen.getByText>;
type Drawn = ReactTestRendererJSON | string;

const STEP = 250;
const complaints: string[] = [];
let answers = new Set<Promise<unknown>>();
const laidOut = new WeakSet<HostView>();

/** Starts the app, and returns once it shows its first tab to a visitor. */
export async function startApp(): Promise<void> {
  jest.useFakeTimers({
    doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask', 'performance', 'hrtime'],
  });
  // How long something has been on the screen is counted in the app's time, too.
  jest.spyOn(performance, 'now').mockImplementation(() => Date.now());
  const service = await createService();
  await service.server.inject({method: 'POST', url: '/sandbox/quiet'});
  FakeHttp.install();
  answers = answerByService(service);
  jest.spyOn(console, 'error').mockImplementation((...values) => void complaints.push(values.map(String).join(' ')));
  // A screen that fails to load or to draw is caught by the app, and only logged.
  jest.spyOn(Logger, 'Error').mockImplementation((message) => void complaints.push(String(message)));
  jest.spyOn(Image, 'getSize').mockImplementation(async (_uri, tell) => tell(320, 240));
  render(<View />);
  await openWindow();
}

/** Draws the app anew. Android does so, with all modules alive, when the system's letter or display size changes. */
export async function openWindow(): Promise<void> {
  const {default: Root} = require('../Root');
  screen.rerender(<View />);
  screen.rerender(
    <View>
      <Root />
    </View>,
  );
  await pass(6000);
}

/** Lets the app's time run. It stands still while the service answers, so a slow machine changes nothing. */
export async function pass(milliseconds: number): Promise<void> {
  for (let time = 0; time < milliseconds; time += STEP) {
    await act(async () => {
      await jest.advanceTimersByTimeAsync(STEP);
      while (answers.size > 0) await Promise.all(answers);
      layOut();
    });
  }
}

/** What the test renderer keeps for a native view, or for a text where there is no `children`. */
interface HostView {
  props: {onLayout?: (event: object) => void};
  children?: HostView[];
}

/** The views at the top. A search by `findAll` would look up each view's place again, which takes most of a test. */
function hostViews(): HostView[] {
  let {_fiber: fiber} = screen.UNSAFE_root as any;
  while (fiber.return) fiber = fiber.return;
  return fiber.stateNode.containerInfo.children;
}

/** Nothing is measured here, and some views wait for their size: each gets one. */
function layOut(views = hostViews()): void {
  for (const view of views) {
    if (!view.children) continue;
    if (view.props.onLayout && !laidOut.has(view)) {
      view.props.onLayout({persist() {}, nativeEvent: {layout: {x: 0, y: 0, width: 360, height: 640}}});
      laidOut.add(view);
    }
    layOut(view.children);
  }
}

/** What React and the app have complained of since the last call, and what a phone would refuse to draw now. */
export const faults = (): string[] => [...complaints.splice(0), ...nativeFaults(screen.toJSON() as never)];

/** The texts of the screen on top and of what lies over it, a line each, with those that stand in its inputs. */
export function drawnTexts(): string {
  let texts: string[] = [];
  const textOf = (node: Drawn): string =>
    typeof node === 'string' ? node : (node.children ?? []).map(textOf).join('');
  const look = (node: Drawn) => {
    if (typeof node === 'string') return;
    // The screens below come first.
    if (node.type === 'RNSScreen') texts = [];
    if (node.type === 'TextInput') texts.push(String(node.props.value ?? ''));
    if (node.type === 'Text') texts.push(textOf(node));
    else node.children?.forEach(look);
  };
  [screen.toJSON()].flat().forEach((node) => node && look(node));
  return texts.join('\n');
}

const finger = userEvent.setup({advanceTimers: jest.advanceTimersByTime});

async function settle(): Promise<void> {
  await pass(1000);
  expect(faults()).toEqual([]);
}

/** Of several that can be reached, the last lies on top. */
export const control = (name: string | RegExp, role = 'button'): Element => screen.getAllByRole(role, {name}).at(-1)!;

export async function press(target: Element | string | RegExp): Promise<void> {
  await finger.press(typeof target === 'string' || target instanceof RegExp ? control(target) : target);
  await settle();
}

export async function hold(target: Element): Promise<void> {
  await finger.longPress(target);
  await settle();
}

export async function fill(input: Element, text: string): Promise<void> {
  await finger.paste(input, text);
  await settle();
}

/** Android's back key, as the system reports it. */
export async function back(): Promise<void> {
  act(() => DeviceEventEmitter.emit('hardwareBackPress'));
  await settle();
}

/** A tap on a notification that carries these data. */
export async function openNotification(data: Record<string, string>): Promise<void> {
  const request = {identifier: 'pushed', content: {title: '', body: '', data}, trigger: null};
  act(() => void DeviceEventEmitter.emit('notificationOpened', {notification: {request}}));
  await settle();
}
