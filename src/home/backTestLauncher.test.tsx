/** The quick launcher in its back-test mode, in the whole app and against the local service. */
import {act, screen} from '@testing-library/react-native/pure';

import {back, pass, press, startApp} from '../app/testing/phone';
import {rootNavigate} from '../core/navigation';
import {FakeHttp} from '../net/testing/fakeHttp';

// Signs in once, then runs each strategy from the launcher and checks both the request it sent and
// the result page. The cases share one running app, so each goes back from its result before the
// next one starts.
jest.setTimeout(120000);
beforeAll(async () => {
  await startApp();
  await act(() => (globalThis as any).__signIn('demo@korvane.test', 'Demo1234!'));
  await pass(3000);
});

test.each([
  ['Futures Supertrend', 'simulate/supertrend', 'futures'],
  ['Futures DMA', 'simulate/dkama', 'futures'],
  ['Futures AI Beta', 'simulate/aibeta', 'futures'],
  ['Futures Momentum', 'simulate/momentum', 'futures'],
  ['Spot Supertrend', 'simulate/supertrend/spot', 'spot'],
  ['Spot DMA', 'simulate/dkama/spot', 'spot'],
  ['Spot AI Beta', 'simulate/aibeta/spot', 'spot'],
  ['Spot Momentum', 'simulate/momentum/spot', 'spot'],
  ['Futures CTA', 'v2/as/signal/backtesting', 'spot'],
])('%s is tried with its first parameters, and its result opens', async (name, path, kind) => {
  act(() => rootNavigate('BackTestLauncher'));
  await pass(2000);
  await press(screen.getByLabelText(name));
  await pass(2000);
  // Earlier cases leave their requests in the same list, so the last match is taken. Matching the
  // end of the address keeps simulate/supertrend apart from simulate/supertrend/spot. If nothing
  // was sent, this is undefined and the expectation fails.
  const sent = FakeHttp.sent.filter(({url}) => url.endsWith(path)).at(-1)?.json;
  expect(sent).toMatchObject({optimize: true, simulate: {kline: {interval: '30m', kind}}});
  screen.getByText('Net Profit');
  await back();
});
