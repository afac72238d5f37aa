/*
 * Checks which page and coins a strategy opens with, against a mocked navigation and a small table
 * of futures. The first table covers single launches and the life of the preset coins, the next
 * test covers launches for many coins, and the last covers kinds that can't be created. The
 * registry is filled anew before each test, but BotModelState is one shared object, so a test that
 * relies on presets sets them itself.
 */
import {navigationRef} from '../../core/navigation';
import {fillRegistry} from '../../core/registry';
import {catalogueEntry, getBotLaunchParam} from '../../market/botLauncher';
import {Toast} from '../../ui/Toast';
import {_handleLaucher, launchForCoins} from './launchEntry';

const navigate = jest.fn();
const toast = jest.spyOn(Toast, 'show').mockImplementation(() => {});
const BotModelState = {initSymbols: [] as string[]};
/**
 * A coin missing here yields -1, which is how XYZ comes to have no future and to raise the toast.
 */
const futures: Record<string, number> = {SOL: 0, BTC: 0, PEPE: 1000};

beforeEach(() => {
  jest.clearAllMocks();
  navigationRef.current = {navigate} as never;
  fillRegistry({
    LANAGER_STR: (key: string) => key,
    NIM_APPMODEL: {
      BotModelState,
      AuthState: {userInfo: {api: 'okx'}},
      CommonState: {getIsFutureSymbol: (coin: string) => futures[coin] ?? -1, getIsSpotSymbol: () => false},
    } as never,
  });
});

const entryOf = (kind: number) => getBotLaunchParam(catalogueEntry({id: 9, kind, smart: 1}));

test.each([
  ['rebalancing', 7, ['SOLUSDT'], []],
  ['a futures trend', 205, ['SOLUSDT'], ['BTCUSDT']],
  ['a spot trend', 51, ['1000PEPEUSDT'], ['PEPEUSDT']],
  ['a spot trend', 51, [], ['BTCUSDT']],
  ['a pair', 107, ['SOLUSDT', 'ETHUSDT'], ['SOLUSDT', 'BTCUSDT']],
  ['a pair of one coin', 107, ['BTCUSDT', 'ETHUSDT'], ['ETHUSDT', 'BTCUSDT']],
  ['a pair without futures', 107, ['XYZUSDT', 'ETHUSDT'], ['ETHUSDT', 'BTCUSDT']],
])('%s (kind %i) with the preset %j opens with %j', (_name, kind, preset, symbols) => {
  // Opening must leave the preset as it is; it is emptied only when the creation page calls the
  // setParams it was given.
  BotModelState.initSymbols = preset;
  const setParams = jest.fn();
  _handleLaucher(entryOf(kind), setParams);
  expect(navigate.mock.lastCall).toMatchObject([entryOf(kind).pageName, {type: 1, info: {kind, symbols}}]);
  expect(toast).toHaveBeenCalledTimes(preset[0] === 'XYZUSDT' ? 1 : 0);
  expect(BotModelState.initSymbols).toBe(preset);
  navigate.mock.lastCall[1].setParams({initialRouteName: 'strategy_robot'});
  expect([setParams.mock.lastCall, BotModelState.initSymbols]).toEqual([[{initialRouteName: 'strategy_robot'}], []]);
});

test('a launch for many coins names each alike and once, and leaves the panel first', () => {
  // The expectation inside runs at the moment of leaving, which proves the order and not just that
  // both happened.
  const leave = jest.fn(() => expect(navigate).not.toHaveBeenCalled());
  expect(launchForCoins(entryOf(6), ['btcusdt', 'ETHUSDT', 'sol', 'BTCUSDT'], leave)).toBe(true);
  expect(leave).toHaveBeenCalled();
  expect(navigate.mock.lastCall).toMatchObject([
    'TradeGridBot',
    {title: 'BTC/ETH/SOL', isBatch: true, info: {symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT']}},
  ]);
});

test.each([3, 52, 103])('kind %i, which nobody can create, only says so', (kind) => {
  // The service may name a page that the app lacks.
  _handleLaucher(Object.assign(entryOf(kind), {pageName: 'TradeShockBot'}), jest.fn());
  expect(launchForCoins(entryOf(kind), ['BTCUSDT'], jest.fn())).toBe(false);
  // One toast comes from each of the two calls, and neither navigates.
  expect([navigate.mock.calls.length, toast.mock.calls.length]).toEqual([0, 2]);
});
