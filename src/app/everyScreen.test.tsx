/** Opens every screen as a phone draws it: signed in, with the real models and the local service's answers. */
import 'react-native-gesture-handler/jestSetup';
import {act, render, screen} from '@testing-library/react-native/pure';

import {createService, type Service} from '../../sandbox/server';
import {rootNavigate, rootNavigation} from '../core/navigation';
import {FakeHttp} from '../net/testing/fakeHttp';
import {nativeFaults} from './testing/nativeFaults';
import {ROUTES, tabNames} from './routes';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
jest.mock('expo-camera', () => ({
  CameraView: 'CameraView',
  Camera: {requestCameraPermissionsAsync: async () => ({granted: true})},
}));

let service: Service;
const complaints: string[] = [];

/** Lets timers, requests and promises run for a while of the app's time. */
async function pass(milliseconds: number) {
  for (let time = 0; time < milliseconds; time += 250) {
    await act(async () => {
      await jest.advanceTimersByTimeAsync(250);
      for (let turn = 0; turn < 3; turn++) await new Promise((resolve) => setImmediate(resolve));
    });
  }
}

beforeAll(async () => {
  jest.useFakeTimers({
    doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask', 'performance', 'hrtime'],
  });
  service = await createService();
  FakeHttp.install();
  FakeHttp.answer = (request) => {
    const {method, url, headers, body} = request;
    void service.server
      .inject({method: method as 'POST', url: url.replace(/^https?:\/\/[^/]+/, ''), headers, payload: body})
      .then(({payload, statusCode}) => request.isAborted || request.reply(payload, statusCode));
    return undefined;
  };
  jest.spyOn(console, 'error').mockImplementation((...values) => void complaints.push(values.map(String).join(' ')));
  const {default: Root} = require('./Root');
  render(<Root />);
  await pass(6000);
  await act(() => (globalThis as any).__signIn('demo@korvane.test', 'Demo1234!'));
  await pass(3000);
}, 60000);

const built = Object.keys(ROUTES).filter((name) => ROUTES[name]!.load);

test.each([...tabNames(), ...built])('%s', async (name) => {
  complaints.length = 0;
  act(() => rootNavigate(name));
  await pass(3000);
  expect([...complaints, ...nativeFaults(screen.toJSON() as never)]).toEqual([]);
  act(() => rootNavigation()?.popToTop());
});
