/** The tab and its pages in the whole app, as a phone draws them. */
import {act, screen} from '@testing-library/react-native/pure';

import {control, faults, pass, press, startApp} from '../../app/testing/phone';
import {takeExchange} from '../../apikeys/boundExchange';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import type {PayChannel} from '../../model/payChannel';
import {routes} from '../../net/routes';
import {FakeHttp} from '../../net/testing/fakeHttp';

// Raises Jest's limit of five seconds to two minutes, for each test and for the hook that starts
// the app.
jest.setTimeout(120000);

/**
 * Counts over the whole list of sent requests, so the tests compare running totals, not the
 * requests of one step.
 */
const asked = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(path)).length;
const shows = (label: string) => screen.queryAllByLabelText(label).length > 0;

/**
 * The event's promise is not awaited; the 3000 that pass give it time to settle. Every step also
 * fails on any fault the app has gathered by then.
 */
async function happen(event: () => unknown): Promise<void> {
  await act(async () => void event());
  await pass(3000);
  expect(faults()).toEqual([]);
}

const signIn = (name: string) => happen(() => (globalThis as any).__signIn(`${name}@korvane.test`, 'Demo1234!'));
const open = (page: 'Overview' | 'Spot' | 'Fueture') => happen(() => rootNavigate('Assets', {initialRouteName: page}));
const paused = (channel: PayChannel) => ({...channel, status: 2});
/** The service has these networks from now on. */
const serve = (...payChannelList: PayChannel[]) => {
  // Taken before the replacement, so that other requests still reach the former answer. Repeated
  // calls wrap one another, and the outermost, latest list wins.
  const service = FakeHttp.answer!;
  FakeHttp.answer = (request) =>
    request.url.endsWith(routes.v2_nas_auth_common_cfg) ? {code: 0, payChannelList} : service(request);
};
/** The same, and the app asks for them. */
const configure = (...channels: PayChannel[]) => {
  serve(...channels);
  return happen(() => NIM_APPMODEL.loadConfiguration());
};

// The tests share one running app and its account, so their order matters: request counts and the
// chosen network carry over.
beforeAll(async () => {
  await startApp();
  await signIn('wallet');
});

test('a warning turns a living pager to Futures, which like the Overview loads at each return and each warning', async () => {
  await open('Overview');
  await open('Fueture');
  expect(screen.getAllByText('BTC/USDT')).toHaveLength(2);
  await happen(() => rootNavigate('Home'));
  await open('Overview');
  await open('Fueture');
  // The first visit and the return from Home make two requests each. Asking for Futures once more
  // without leaving it makes the third request for positions.
  expect([asked('v1/wallet'), asked('v1/getPositions')]).toEqual([2, 2]);
  await open('Fueture');
  expect(asked('v1/getPositions')).toBe(3);
});

test('an address stands under its own chain, and no new list changes the chosen network', async () => {
  const [tron, polygon] = NIM_APPMODEL.CommonState.withdrawList as [PayChannel, PayChannel];
  await open('Overview');
  const {tron_addr, polygon_addr} = NIM_APPMODEL.AuthState.myWallet;
  // With Polygon moved to the front, the name and the address must change together.
  await configure(polygon, tron);
  expect(screen.getByText('USDT(Polygon)')).toBeTruthy();
  expect([shows(polygon_addr), shows(tron_addr)]).toEqual([true, false]);

  await press('Deposit');
  await configure(tron, polygon);
  expect(control('Chain Network Polygon')).toBeTruthy();
  // The chosen network is paused, gets status -1 or vanishes from the list. In each case it stays
  // chosen and reads as paused, neither address shows, and the full list brings its own address
  // back.
  for (const others of [[paused(polygon)], [{...polygon, status: -1}], []]) {
    await configure(tron, ...others);
    expect(control('Chain Network Polygon (Pause)')).toBeTruthy();
    expect([shows(polygon_addr), shows(tron_addr)]).toEqual([false, false]);
    await configure(tron, polygon);
    expect([control('Chain Network Polygon'), shows(polygon_addr)]).toEqual([expect.anything(), true]);
  }
  for (const [reason, ...channels] of [
    ['Choose a chain network first', tron],
    ['No chain network is available at the moment. Please try again later.', ...[tron, polygon].map(paused)],
  ] as const) {
    // Just changes what the service answers. The app has to ask for the list by itself on the way
    // back.
    serve(...channels);
    await press('Back');
    expect([screen.getByText(reason), shows(tron_addr)]).toEqual([expect.anything(), false]);
    await press('Deposit');
    expect([control('Chain Network'), shows(tron_addr)]).toEqual([expect.anything(), false]);
    expect(screen.getAllByText(reason).length).toBeGreaterThan(0);
  }
  await press('Back');
  // Gives the next test both networks again.
  await configure(tron, polygon);
});

test("another account never sees the former one's address, nor another exchange its money", async () => {
  await open('Spot');
  await open('Overview');
  const {tron_addr} = NIM_APPMODEL.AuthState.myWallet;
  const service = FakeHttp.answer!;
  // The next account gets no wallet from the service, so an address or balance in sight could only
  // be the former one's.
  FakeHttp.answer = (request) => (request.url.endsWith('v1/wallet') ? undefined : service(request));
  await signIn('demo');
  await open('Overview');
  expect([shows(tron_addr), screen.queryByText('$1234.56')]).toEqual([false, null]);

  await open('Spot');
  expect(screen.getAllByText(/= \$/)).not.toHaveLength(0);
  await happen(() => takeExchange('', () => {}));
  // Unbinding must remove the worth of each holding, written as "= $…", and leave the two sums of
  // the head at zero.
  expect([screen.queryByText(/= \$/), screen.getAllByText('$0.00').length]).toEqual([null, 2]);
  expect(control('Bind API')).toBeTruthy();
});
