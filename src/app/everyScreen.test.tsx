/** Opens every screen as a phone draws it, signed in. */
import {act} from '@testing-library/react-native/pure';

import {rootNavigate, rootNavigation} from '../core/navigation';
import type {PlainRoute} from '../core/routeParams';
import {faults, pass, startApp} from './testing/phone';
import {ROUTES, tabNames} from './routes';

beforeAll(async () => {
  await startApp();
  await act(() => (globalThis as any).__signIn('demo@korvane.test', 'Demo1234!'));
  await pass(3000);
  expect(faults()).toEqual([]);
}, 120000);

// The tab beneath the last screen loads at the return to it.
afterAll(() => pass(1000));

/** Without these a screen rightly logs a failed load. */
const PARAMS: Record<string, object> = {MarkdownViewerPanel: {key: 'signal_global_guide'}};

test.each([...tabNames(), ...Object.keys(ROUTES)])(
  '%s',
  async (name) => {
    // Also a screen that lacks its parameters must not crash.
    act(() => rootNavigate(name as PlainRoute, PARAMS[name]));
    await pass(3000);
    expect(faults()).toEqual([]);
    act(() => rootNavigation()?.popToTop());
  },
  60000,
);
