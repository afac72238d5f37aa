/** The quick launcher in its back-test mode, in the whole app and against the local service. */
import {act, screen} from '@testing-library/react-native/pure';

import {pass, press, startApp} from '../app/testing/phone';
import {rootNavigate} from '../core/navigation';
import {FakeHttp} from '../net/testing/fakeHttp';

jest.setTimeout(120000);
beforeAll(async () => {
  await startApp();
  await act(() => (globalThis as any).__signIn('demo@korvane.test', 'Demo1234!'));
  await pass(3000);
});

test.each([
  ['Futures Supertrend', 'simulate/supertrend', 'futures'],
  ['Spot DMA', 'simulate/dkama/spot', 'spot'],
])('%s is tried with its first parameters, and its result opens', async (name, path, kind) => {
  act(() => rootNavigate('BackTestLauncher'));
  await pass(2000);
  await press(screen.getByLabelText(name));
  await pass(2000);
  const sent = FakeHttp.sent.filter(({url}) => url.endsWith(path)).at(-1)?.json;
  expect(sent).toMatchObject({optimize: true, simulate: {kline: {interval: '30m', kind, symbol: 'BTCUSDT'}}});
  screen.getByText('Net Profit');
});
