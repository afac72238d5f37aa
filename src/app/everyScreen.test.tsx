/** Opens every screen as a phone draws it, signed in. */
import {act} from '@testing-library/react-native/pure';

import {rootNavigate, rootNavigation} from '../core/navigation';
import {faults, pass, startApp} from './testing/phone';
import {ROUTES, tabNames} from './routes';

beforeAll(async () => {
  await startApp();
  await act(() => (globalThis as any).__signIn('demo@korvane.test', 'Demo1234!'));
  await pass(3000);
  expect(faults()).toEqual([]);
}, 120000);

const built = Object.keys(ROUTES).filter((name) => ROUTES[name]!.load);

test.each([...tabNames(), ...built])(
  '%s',
  async (name) => {
    act(() => rootNavigate(name));
    await pass(3000);
    expect(faults()).toEqual([]);
    act(() => rootNavigation()?.popToTop());
  },
  60000,
);
