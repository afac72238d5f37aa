/*
 * Tests the push switches and the exchange fee page as a user meets them: open the page, press,
 * then play the service's answer by hand. Requests stay open until a test answers them or drops
 * their connection, so the state between tap and answer can be checked too.
 */
import {fireEvent, screen} from '@testing-library/react-native';

import {press, sentTo, settled, testPages} from '../../auth/testing';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Alert} from '../../ui/Alert';
import {pass} from '../../ui/testing';
import {answer} from '../testing';
import ExchangeFeePage from './ExchangeFeePage';
import PushMessage from './PushMessage';
import {PUSH_KINDS} from './usePushMessage';

const pages = testPages();

test('the push rows stand in the order of the lengths of their English labels', () => {
  const lengthOf = (kind: (typeof PUSH_KINDS)[number]) => LANAGER_STR(`push_data_${kind}`).length;
  // Labels of equal length go by the smaller number, which leaves just one right order. The copy
  // is needed because sort changes its array in place.
  expect([...PUSH_KINDS].sort((one, other) => lengthOf(one) - lengthOf(other) || one - other)).toEqual(PUSH_KINDS);
});

test('push switches come and move with the list of the service, one tap at a time', async () => {
  await pages.open(PushMessage);
  expect(screen.queryAllByRole('switch')).toEqual([]);
  // 1 means switched off and 0 switched on. Kinds 6 and 77 aren't in PUSH_KINDS, so one switch is
  // left, as getByRole requires.
  await answer('push/subscribelist', {data: {5: 1, 6: 0, 77: 0}});
  const only = () => screen.getByRole('switch');
  fireEvent.press(only());
  await answer('push/subscribe');
  // The service has accepted, yet the switch waits for the new list.
  expect(only()).not.toBeChecked();
  await answer('push/subscribelist', {data: {5: 0}});
  expect(only()).toBeChecked();
  // Falls within the 500 ms rest after the first change and is ignored; the press after the pause
  // counts. Hence a single unsubscribe request below.
  fireEvent.press(only());
  await pass(500);
  fireEvent.press(only());
  await answer('push/unsubscribe', {code: 10001});
  expect(sentTo('push/unsubscribe').map(({json}) => json)).toEqual([{kind: 5}]);
  expect(pages.said).toHaveBeenCalledTimes(1);
});

test('after a failed load no fee rate is shown, and an edit writes its own rate only', async () => {
  // An alert that nobody answers: its promise never settles.
  const alert = jest.spyOn(Alert, 'alert').mockReturnValue(new Promise(() => {}));
  const {CommonState} = NIM_APPMODEL;
  const futures = CommonState.exFuturefee;
  await pages.open(ExchangeFeePage);
  await answer('exFeeRate', {code: 7});
  expect(screen.queryByText(/%/)).toBeNull();

  await press(/Spot Fee Rate/);
  fireEvent.changeText(await screen.findByPlaceholderText('0.01 ~ 0.1'), '0.07');
  await press('Confirm');
  sentTo('setExFeeRate')[0].loseConnection();
  await settled();
  expect(alert).toHaveBeenCalledTimes(1);
  await press('Confirm');
  await answer('setExFeeRate');
  await pass(100);
  // Rates are typed in percent and kept as fractions: 0.07 becomes 0.0007. The futures rate must
  // still be what it was before the page opened.
  expect([CommonState.exSpotfee, CommonState.exFuturefee]).toEqual([0.0007, futures]);
});

test('after a save without an answer the rate is asked for, and the former one can be saved again', async () => {
  jest.spyOn(Alert, 'alert').mockReturnValue(new Promise(() => {}));
  await pages.open(ExchangeFeePage);
  await answer('robot/exFeeRate', {exSpotRate: 0.1, exFutureRate: 0.05});
  await press(/Spot Fee Rate/);
  const save = async (rate: string) => {
    fireEvent.changeText(await screen.findByPlaceholderText('0.01 ~ 0.1'), rate);
    await press('Confirm');
  };
  await save('0.07');
  sentTo('setExFeeRate')[0].loseConnection();
  await settled();
  // The lost save had reached the service after all, so 0.07 is now the rate in force.
  await answer('robot/exFeeRate', {exSpotRate: 0.07, exFutureRate: 0.05});
  expect(NIM_APPMODEL.CommonState.exSpotfee).toBe(0.0007);
  await save('0.1');
  // 0.1 was the rate at the start; it goes out again because it now differs from 0.07.
  expect(sentTo('setExFeeRate').map(({json}) => json.exRate)).toEqual([0.07, 0.1]);
});
