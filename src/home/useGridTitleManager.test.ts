/*
 * Runs the tab editor's hook against the real store with fake timers, so that the delay before
 * saving can be stepped through. The store begins with two chosen and two other tabs, and the test
 * compares what the hook holds with what has been saved.
 */
import {act, renderHook} from '@testing-library/react-native';

import {fillAppRegistry} from '../app/fillAppRegistry';
import {store} from '../core/registry';
import {setSelectGridTitleList, setUnSelectGridTitleList, type MarketTab} from '../core/store/slices/home';
import {Toast} from '../ui/Toast';
import {useGridTitleManager} from './useGridTitleManager';

/**
 * The editor tells tabs apart by key alone, so they can all share one name.
 */
const tabsOf = (...keys: string[]): MarketTab[] => keys.map((key) => ({key, name: 'Markets'}));
const keysOf = (tabs: MarketTab[] = []) => tabs.map(({key}) => key);
const saved = () => keysOf(store.getState().home.selectGridTitleList);

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  act(() => {
    store.dispatch(setSelectGridTitleList({selectGridTitleList: tabsOf('UsdtMarket', 'Gainer')}));
    store.dispatch(setUnSelectGridTitleList({unSelectGridTitleList: tabsOf('MyMarket', 'Loser')}));
  });
});
afterEach(() => jest.useRealTimers());

test('a tap moves a tab to the end of the other group, which is saved a moment later', async () => {
  const onRefresh = jest.fn();
  const {result, unmount} = await renderHook(() => useGridTitleManager({onRefresh}));
  // Types that are newer than the saved choice.
  expect(keysOf(result.current.undata).slice(0, 3)).toEqual(['MyMarket', 'Loser', 'Index']);
  // No tab has moved yet, so the owner is given undefined instead of an unchanged list.
  result.current.__cancel();
  expect(onRefresh).toHaveBeenLastCalledWith(undefined);

  await act(() => result.current.onUnItemPress(tabsOf('Loser')[0]!));
  await act(() => result.current.onItemPress(tabsOf('UsdtMarket')[0]!));
  // The hook has already moved both tabs, but the store keeps the old choice until 200
  // milliseconds pass without another change.
  expect(saved()).toEqual(['UsdtMarket', 'Gainer']);
  await act(() => jest.advanceTimersByTime(200));
  expect([saved(), keysOf(store.getState().home.unSelectGridTitleList).at(-1)]).toEqual([
    ['Gainer', 'Loser'],
    'UsdtMarket',
  ]);
  result.current.__cancel();
  expect(keysOf(onRefresh.mock.lastCall[0])).toEqual(['Gainer', 'Loser']);

  const toast = jest.spyOn(Toast, 'show').mockImplementation(() => {});
  // Gainer may leave because Loser remains. Loser is then the last chosen tab, so its tap only
  // shows the toast.
  await act(() => result.current.onItemPress(tabsOf('Gainer')[0]!));
  await act(() => result.current.onItemPress(tabsOf('Loser')[0]!));
  expect([keysOf(result.current.data), toast.mock.calls]).toEqual([
    ['Loser'],
    [['The selected Tabs cannot be less than 1.']],
  ]);
  // Closing the editor clears the pending timer, so the removal of Gainer is never saved.
  await unmount();
  jest.advanceTimersByTime(200);
  expect(saved()).toEqual(['Gainer', 'Loser']);
});
