import {navigationRef} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {showTextKeys} from '../i18n/testing';
import {catchToasts} from '../ui/toastTesting';
import {catalogueEntry, getBotLaunchParam, gotoBotPage, gotoConvergencePage} from './botLauncher';

const navigate = jest.fn();
const toast = jest.fn();
const BotModelState = {initSymbols: [] as string[]};
const futures: Record<string, number> = {BTC: 0, ETH: 0, PEPE: 1000};
const getSymbols = jest.fn(async () => {});
const CommonState = {
  allSymbols: [] as object[],
  // 0 means listed under its plain name, 1000 listed with the prefix, and -1 not listed. The ??
  // keeps the 0 of BTC.
  getIsFutureSymbol: (coin: string) => futures[coin] ?? -1,
  getIsSpotSymbol: (coin: string) => ['PEPE', '1000SATS'].includes(coin),
};
let hasNoKey = false;

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so getSymbols still resolves without
  // adding symbols.
  jest.clearAllMocks();
  hasNoKey = false;
  CommonState.allSymbols = [{}];
  navigationRef.current = {navigate} as never;
  showTextKeys();
  catchToasts(toast);
  fillRegistry({
    NIM_APPMODEL: {BotModelState, CommonState, getSymbols} as never,
    NIM_COMMONMANAGER: {account_not_set_yet: () => hasNoKey} as never,
  });
});

const launch = (kind: number, symbols: string[]) => {
  BotModelState.initSymbols = symbols;
  gotoBotPage(getBotLaunchParam(catalogueEntry({id: 1, kind})));
  return navigate.mock.lastCall?.[1].info;
};

// PEPE is listed with 1000 as a future, so the prefix is added. On the spot side 1000PEPE is
// unknown and loses it, while 1000SATS is a spot coin of that name and keeps it. A single preset
// is too few for kind 107, which falls back to its own pair.
test.each([
  [101, [], ['BTCUSDT']],
  [101, ['PEPEUSDT'], ['1000PEPEUSDT']],
  [1, ['1000PEPEUSDT'], ['PEPEUSDT']],
  [1, ['1000SATSUSDT'], ['1000SATSUSDT']],
  [7, ['BTCUSDT'], []],
  [107, ['ETHUSDT'], ['ETHUSDT', 'BTCUSDT']],
])('kind %i with the preset %j opens with %j', (kind, preset, expected) => {
  expect(launch(kind, preset).symbols).toEqual(expected);
  expect(BotModelState.initSymbols).toEqual([]);
});

test('a refused launch leaves no symbols for the next one', () => {
  // XYZ has no entry in futures, so the lookup gives -1 and the launch ends in a toast.
  launch(101, ['XYZUSDT']);
  expect(toast).toHaveBeenCalledWith('trade_symbol_no_future XYZUSDT');
  hasNoKey = true;
  gotoConvergencePage('BTC/ETH');
  expect([navigate.mock.calls, BotModelState.initSymbols]).toEqual([[], []]);
  hasNoKey = false;
  gotoConvergencePage('BTC/ETH');
  expect(navigate.mock.lastCall).toMatchObject([
    'TradeConvergenceDCA',
    {info: {symbols: ['BTCUSDT', 'ETHUSDT'], leverage: 5}},
  ]);
});

test('a pair waits for a symbol list that is missing, and a failed one is told as that', async () => {
  // A timer fires after the pending promise callbacks, so the wait for the symbol list is over by
  // then.
  const settle = () => new Promise((resolve) => setTimeout(resolve));
  CommonState.allSymbols = [];
  gotoConvergencePage('BTC/ETH');
  await settle();
  expect([toast.mock.calls, navigate.mock.calls]).toEqual([[['common_symbols_not_loaded']], []]);

  // For this one call the request does add a symbol, so the waiting launch goes on.
  getSymbols.mockImplementationOnce(async () => void CommonState.allSymbols.push({}));
  gotoConvergencePage('BTC/ETH');
  await settle();
  expect(navigate.mock.lastCall[1].info.symbols).toEqual(['BTCUSDT', 'ETHUSDT']);
});
