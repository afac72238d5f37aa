/*
 * Checks with fake timers that the page loads and polls between focus and blur, and stops for good
 * once it is unmounted.
 */
import {act, render, screen} from '@testing-library/react-native';

import {fillRegistry} from '../../core/registry';
import type {ScreenEvent} from '../../ui/navigationTypes';
import {pass} from '../../ui/testing';
import BoardPricePage from './BoardPricePage';
import {MarketController} from '../prices/MarketController';

test('a band of the day’s change is only loaded while its page is in front', async () => {
  jest.useFakeTimers();
  fillRegistry({NIM_APPMODEL: {} as never});
  // Resolves without calling the callback that hands over prices, so the page counts every load as
  // failed.
  const load = jest.spyOn(MarketController, 'getPricesUpDownService').mockResolvedValue(true);
  const handlers: Partial<Record<ScreenEvent, () => void>> = {};
  const navigation = {
    // With no pageType the page takes the band branch and passes on 5.
    getParam: (name: string) => (name === 'rangeIndex' ? 5 : undefined),
    addListener: (event: ScreenEvent, handler: () => void) => {
      handlers[event] = handler;
      return {remove() {}};
    },
  };
  const {unmount} = render(<BoardPricePage navigation={navigation as never} />);
  const asked = async (event: ScreenEvent) => {
    load.mockClear();
    act(() => handlers[event]!());
    await pass(12000);
    return load.mock.calls.map(([, band]) => band);
  };
  // One load comes from the focus handler itself, the other two from the poll within 12 seconds.
  expect(await asked('focus')).toEqual([5, 5, 5]);
  // None of the answers brought any prices.
  screen.getByText('Try again');
  expect(await asked('blur')).toEqual([]);
  expect(await asked('focus')).toEqual([5, 5, 5]);
  unmount();
  load.mockClear();
  await pass(12000);
  expect(load).not.toHaveBeenCalled();
});
