/*
 * Checks which typed fee rates are accepted, first in `readFeeRate` itself and then through the
 * panel, from the typed text to the request and the value handed to `onPress`.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';

import {fillAppRegistry} from '../../app/fillAppRegistry';
import {NetManager} from '../../net/NetManager';
import {pass} from '../testing';
import {catchToasts} from '../toastTesting';
import {ExchangeFreeSetPnl} from './ExchangeFreeSetPnl';
import {readFeeRate} from './feeRate';

// Market 1 ends at 0.1, so 0.11 fails there while 0.2 still passes on market 0.
test.each([
  ['0.1', 1, 0.1],
  ['0.11', 1, undefined],
  ['0.2', 0, 0.2],
  ['0.005', 0, undefined],
  ['', 1, undefined],
  ['0.0x5', 1, undefined],
])('reads %j on market %i as %s', (text, spot, rate) => {
  expect(readFeeRate(text, spot)).toBe(rate);
});

// An undefined `sent` means that no request went out: 8e-2 would be in range as a number but isn't
// read, and 0.05 is the value already set.
test.each([
  ['0,08', 0, '{"spot":1,"exRate":0.08}', 0.08],
  ['8e-2', 0, undefined, undefined],
  ['0,08', 7, '{"spot":1,"exRate":0.08}', undefined],
  ['0.05', 0, undefined, undefined],
  ['3', 0, undefined, undefined],
])('confirming %s with the answer %i', async (text, code, sent, result) => {
  jest.useFakeTimers();
  fillAppRegistry();
  catchToasts();
  // The spy outlives a row of the table; clearing it makes `calls[0]` belong to this row.
  const httpService = jest.spyOn(NetManager, 'httpService').mockClear().mockResolvedValue({code});
  const close = jest.fn();
  render(<ExchangeFreeSetPnl spot={1} value={0.05} onPress={close} />);
  fireEvent.changeText(screen.getByDisplayValue('0.05'), text);
  fireEvent.press(screen.getByText('Confirm'));
  await pass(100);
  expect(httpService.mock.calls[0]?.[1]).toBe(sent);
  expect(close.mock.calls[0]?.[0]).toBe(result);
});
