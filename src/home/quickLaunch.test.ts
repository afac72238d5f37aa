/*
 * Checks which strategies a symbol is offered, which parameters a bot starts with, and what a
 * launch or a back-test does to the screen. The registry is filled with a small made-up market,
 * and navigation and toasts are caught, so no screen is drawn. Every test gets cleared mocks and a
 * fresh toast catcher, so the call counts in a test begin at zero.
 */
import {navigationRef} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {showTextKeys} from '../i18n/testing';
import {catalogueEntry, getBotLaunchParam} from '../market/botLauncher';
import {HomeModeState} from '../market/prices/HomeModeState';
import {catchToasts} from '../ui/toastTesting';
import {__backTestClick, firstParameters, __laucherClick, strategiesFor, type BackTester} from './quickLaunch';

const navigate = jest.fn();
let Toast: ReturnType<typeof catchToasts>;
const HomeState = new HomeModeState();
/**
 * A coin that is absent here gets -1 from the lookup below, which means it has no futures. Zero is
 * a valid answer, so the code must compare with -1 and not test for truth.
 */
const futures: Record<string, number> = {BTC: 0, '1000PEPE': 0, PEPE: 1000, ONLYFUT: 0};
const askForKey = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  navigationRef.current = {navigate} as never;
  showTextKeys((key) => key);
  Toast = catchToasts();
  fillRegistry({
    NIM_APPMODEL: {
      HomeState,
      AuthState: {userInfo: {api: 'okx'}},
      BotModelState: {initSymbols: ['XRPUSDT']},
      CommonState: {
        getIsFutureSymbol: (coin: string) => futures[coin] ?? -1,
        getIsSpotSymbol: (coin: string) => ['BTC', 'PEPE', '1000SATS'].includes(coin),
      },
    } as never,
    NIM_COMMONMANAGER: {account_not_set_yet: askForKey} as never,
  });
  // The sort number rises with the place in this list, and the expected lists run the other way:
  // the highest sort comes first within the futures and within the spot kinds.
  HomeState.parseStrategyList({
    data: [1, 7, 51, 56, 101, 107, 205, 219].map((kind, place) => ({id: kind, kind, sort: place})),
  });
});

// 1000PEPEUSDT gets spot kinds because its spot coin is looked up as PEPE. 1000SATS is itself a
// spot coin without futures, so its back-test offers only 56 and 51.
test.each([
  ['BTCUSDT', false, [219, 205, 107, 101, 56, 51, 7, 1]],
  ['BTCUSDT', true, [219, 205, 56, 51]],
  ['ONLYFUTUSDT', false, [219, 205, 107, 101]],
  ['1000SATSUSDT', true, [56, 51]],
  ['1000PEPEUSDT', false, [219, 205, 107, 101, 56, 51, 7, 1]],
  ['NOWHEREUSDT', false, []],
])('offers for %s (back-test %s) the kinds %j', (symbol, isBackTest, kinds) => {
  expect(strategiesFor(symbol, isBackTest).map(({kind}) => kind)).toEqual(kinds);
});

const entryOf = (kind: number) => getBotLaunchParam(catalogueEntry({id: kind, kind, smart: 1}));

// The last three rows don't start on the tapped symbol: without futures for the coin the bot falls
// back to BTCUSDT, a pair has two fixed symbols, and a rebalancing starts with none.
test.each([
  ['futures of a coin with the prefix', 101, 'PEPEUSDT', ['1000PEPEUSDT']],
  ['futures of the prefixed coin', 219, '1000PEPEUSDT', ['1000PEPEUSDT']],
  ['spot of the prefixed coin', 1, '1000PEPEUSDT', ['PEPEUSDT']],
  ['spot of a coin whose own name begins so', 1, '1000SATSUSDT', ['1000SATSUSDT']],
  ['futures of a spot coin', 101, '1000SATSUSDT', ['BTCUSDT']],
  ['a pair', 107, 'PEPEUSDT', ['ETHUSDT', 'BTCUSDT']],
  ['a rebalancing', 7, 'BTCUSDT', []],
])('%s (kind %i on %s) starts with %j', (_name, kind, symbol, symbols) => {
  expect(firstParameters(entryOf(kind), symbol)).toMatchObject({kind, symbols, smart: 1, filter: 1, first: 1});
});

test('a pair keeps the leverage of its kind', () => {
  expect(firstParameters(entryOf(107), 'BTCUSDT').leverage).toBe(10);
});

test('a launch opens the creation page and closes the popup; a kind without one says so', () => {
  const close = jest.fn();
  __laucherClick('BTCUSDT', entryOf(101), close);
  expect(askForKey).toHaveBeenCalledWith(true, close);
  expect(navigate.mock.lastCall).toEqual([
    entryOf(101).pageName,
    expect.objectContaining({type: 1, symbol: 'BTCUSDT'}),
  ]);
  // The mocked key check never calls close, so this one call comes from the launch itself.
  expect(close).toHaveBeenCalledTimes(1);
  __laucherClick('BTCUSDT', entryOf(52), close);
  expect([navigate.mock.calls.length, close.mock.calls.length]).toEqual([1, 1]);
});

/**
 * Only the run differs between the cases. The start and interval are fixed, so they can be
 * recognised in the parameters that reach the result page.
 */
const testerOf = (backTestSelectTime: BackTester['backTestSelectTime']): BackTester => ({
  getBackTestActionStartTime: () => 1000,
  getInterval: () => '30m',
  backTestSelectTime,
});

test('a back-test opens its result, and uncovers the screen also when it is refused or fails', async () => {
  const entry = entryOf(205);
  await __backTestClick(
    'BTCUSDT',
    entry,
    testerOf(async (start, _end, _info, _before, done, interval) => done({code: 0}, {start, interval} as never)),
  );
  expect(navigate.mock.lastCall).toMatchObject([
    'TrandingViewBackTest',
    {backTestParms: {start: 1000, interval: '30m'}},
  ]);
  await __backTestClick(
    'BTCUSDT',
    entry,
    testerOf(async (...[, , , , done]) => done({code: 20210}, {} as never)),
  );
  // The count runs over the whole test: one for the success and one for this refusal.
  expect(Toast.hidden).toHaveBeenCalledTimes(2);
  await __backTestClick(
    'BTCUSDT',
    entry,
    testerOf(() => Promise.reject(new Error('No connection'))),
  );
  expect(Toast.hidden).toHaveBeenCalledTimes(3);
  expect(Toast.show.mock.calls).toEqual([['No connection']]);
  // Still the one call from the successful run: neither the refusal nor the failure opened a
  // result.
  expect(navigate).toHaveBeenCalledTimes(1);
});
