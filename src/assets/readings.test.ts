/*
 * Checks how the sources of the wallet, energy, funds and positions behave when answers come late,
 * empty, refused or not at all. Each test opens readings, which send their requests to `FakeHttp`,
 * and then answers these by their place in the order of sending. The results are read from the
 * reading's state, from the shared `AuthState` and from the texts shown to the user. `startTest`
 * runs before each test.
 */
import {AppModel} from '../core/AppModel';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import {shownTexts, startTest} from '../trades/testing';
import {Reading, type ReadingSource} from '../ui/useReading';
import {energySource, fundsSource, isMissing, positionsSource, walletSource} from './readings';

beforeEach(startTest);

/**
 * Opens a reading as a page would and returns that same object with a `close` added, so a test can
 * reload it, look at its state and close it.
 */
function open<Query, Answer extends {code: number}, Value>(source: ReadingSource<Query, Answer, Value>, query: Query) {
  const reading = new Reading(source, query);
  return Object.assign(reading, {close: reading.open()});
}

/** Answers the request in that place; without a reply its connection is lost. */
async function answer(place: number, reply?: object): Promise<void> {
  // Places count over all readings of a test: the first request sent is 0, and a `reload` takes
  // the next number.
  if (reply) FakeHttp.sent[place]!.reply(reply);
  else FakeHttp.sent[place]!.loseConnection();
  // A timeout of 0 runs after the pending promise callbacks, so the answer has reached the reading
  // before the test goes on.
  await new Promise((resolve) => setTimeout(resolve, 0));
}

test("a closed page drops its own answer in silence, and leaves another page's", async () => {
  const overview = open(walletSource, undefined);
  // This second reading sends request 1 and closes before its answer comes. The refusal below must
  // then show no text, while request 0 still fills the first reading.
  open(walletSource, undefined).close();
  await answer(0, {code: 0, walletBalance: 5});
  await answer(1, {code: 10001});
  expect([overview.state.value?.walletBalance, shownTexts]).toEqual([5, []]);
});

test('an older balance that comes late is not taken', async () => {
  // Opening sends request 0 and reloading sends request 1. They are answered in reverse, so the
  // 100 of the older request comes last and must not replace the 75.
  open(walletSource, undefined).reload();
  await answer(1, {code: 0, walletBalance: 75});
  await answer(0, {code: 0, walletBalance: 100});
  expect(AppModel.instance.AuthState.myWallet.walletBalance).toBe(75);
});

test('an answer without energy is no balance of 0', async () => {
  const energy = open(energySource, undefined);
  // A successful code without `energy` becomes no answer in `energySource`. As nothing was read
  // before, the reading counts as missing.
  await answer(0, {code: 0});
  expect(isMissing(energy.state)).toBe(true);
  energy.reload();
  await answer(1, {code: 0, energy: -3.5});
  energy.reload();
  await answer(2, {code: 0, energy: null});
  // The -3.5 of the second answer outlives the third, whose energy is null, both in the reading
  // and in the user's record.
  expect([energy.state.value, AppModel.instance.AuthState.userInfo.energy]).toEqual([-3.5, -3.5]);
});

// The first answer gives an equity of 100 for spot, and of 50.1 + 0.2 = 50.3 for futures.
test.each([
  [false, 100],
  [true, 50.3],
])('an equity stays when the exchange answers 0 (futures: %s)', async (isFuture, equity) => {
  const funds = open(fundsSource, {isFuture});
  await answer(0, {code: 0, balance: 100, marginBalance: 50.1, totalUnrealized: 0.2, usdt: 1, available: 1});
  funds.reload();
  // Neither balance is in this answer, so the equity is held from before and the unrealized 9 is
  // not added to it. The free amount still moves from 1 to 7.
  await answer(1, {code: 0, totalUnrealized: 9, usdt: 7, available: 7});
  expect(funds.state.value).toEqual({equity, available: 7});
});

test('spot and futures each get their own positions, the largest first', async () => {
  const [spot, futures] = [open(positionsSource, {isFuture: false}), open(positionsSource, {isFuture: true})];
  expect(FakeHttp.sent.map(({json}) => json)).toEqual([false, true].map((future) => ({showAll: true, future})));
  // Futures were opened second, so they are request 1. Their null list must become an empty one,
  // and answering them first shows that each reply finds its own reading.
  await answer(1, {code: 0, Positions: null});
  // One amount is a text on purpose: compared as texts, '9' would rank above '10'. The expected
  // order is 10, then 9, both as numbers.
  await answer(0, {code: 0, Positions: [{amount: 9}, {amount: '10'}]});
  expect([spot.state.value?.map(({amount}) => amount), futures.state.value]).toEqual([[10, 9], []]);
});

test('a refused key brings its dialog and a lost answer is told; the rows stay', async () => {
  // The mock keeps the real dialog from opening and counts the calls.
  const dialog = jest.spyOn(ErrorHandleManager, 'showInvalidAPIBinding').mockResolvedValue();
  const spot = open(positionsSource, {isFuture: false});
  await answer(0, {code: 0, Positions: [{symbol: 'BTC'}]});
  spot.reload();
  await answer(1, {code: 30001});
  spot.reload();
  // Without a reply the connection is lost. This is the one text expected below, since the refusal
  // before it brought the dialog instead.
  await answer(2);
  expect(spot.state).toMatchObject({value: [{symbol: 'BTC'}], isLoading: false});
  expect([dialog.mock.calls.length, shownTexts]).toEqual([1, [expect.stringMatching(/connection lost/)]]);
});
