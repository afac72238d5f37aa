/*
 * Drives the member page through its buttons with staged answers, and checks both what it shows
 * and what it posts. The agent's rights and own rate go into the store before the page mounts, and
 * the first details request then has to be answered before there is anything to press.
 */
import {fireEvent, screen} from '@testing-library/react-native';

import {press, sentTo, settled, testPages} from '../../auth/testing';
import {store} from '../../core/registry';
import {updateUser} from '../../core/store/slices/user';
import {answer, chooseRow} from '../../personal/testing';
import type {ScreenProps} from '../../ui/navigationTypes';
import {UserDetailInfoPage} from './UserDetailInfoPage';

const pages = testPages();
const INFO = 'v2/agent/playerInfo';
const SET = 'v2/agent/setCommision';
const MEMBER = {userInfo: {id: 7, commision: 0.35, device: '12345678'}, consumption4gas: 9};

function open(agent: object = {}) {
  // The spread comes last, so a test can replace the right or the own rate and keep the other
  // default.
  store.dispatch(updateUser({userInfo: {superAgency: 3, commision: 0.29, ...agent}}));
  return pages.open(({navigation}: ScreenProps) => <UserDetailInfoPage playerId={7} navigation={navigation} isShown />);
}
const controls = () =>
  [
    screen.queryByRole('button', {name: 'Chat'}),
    screen.queryByRole('button', {name: 'Set commission'}),
    screen.queryByRole('switch', {name: 'Auto upgrade'}),
  ].map(Boolean);

test.each([
  [0, [true, false, false]],
  [1, [true, true, false]],
  [2, [true, false, true]],
  [3, [true, true, true]],
])('the right %i offers its controls, and none before the member is known', async (superAgency, offered) => {
  await open({superAgency});
  await answer(INFO, {code: 7});
  expect(controls()).toEqual([false, false, false]);
  await press('Try again');
  await answer(INFO, MEMBER);
  expect(controls()).toEqual(offered);
});

test('a period that fails to load gives way to the one whose figures stand', async () => {
  await open();
  await answer(INFO, MEMBER);
  await press(/30days/);
  await chooseRow('7 days');
  // Each request carries a start time of now less 86400 seconds a day. Going from 30 to 7 days
  // therefore moves the start forward by 23 days; the closeness allows for a clock that runs on
  // between the two requests.
  const [month, week] = sentTo(INFO).map(({json}) => json.from_time);
  expect((week - month) / 86400).toBeCloseTo(23, 3);
  screen.getByText('(7days)');
  await answer(INFO, {code: 7});
  screen.getByText('(30days)');
  screen.getByText('1234****5678');
});

test('the switch moves only with the answer', async () => {
  await open();
  await answer(INFO, MEMBER);
  const upgrade = () => screen.getByRole('switch', {name: 'Auto upgrade'});
  // The refused code comes first and has to leave the switch on, so the second round starts from
  // the same state and posts the same body. Only code 0 turns it off.
  for (const code of [7, 0]) {
    fireEvent.press(upgrade());
    await settled();
    expect(upgrade()).toBeChecked();
    await answer('v2/agent/upgradeStatus', {code});
  }
  expect(upgrade()).not.toBeChecked();
  expect(sentTo('v2/agent/upgradeStatus')[1].json).toEqual({playerId: 7, upgradeStatus: 1});
});

test.each([
  [0.29, '29', 29],
  [0.29, undefined, 35],
  [0.29, '30', 'This value must be between 0 and 29.'],
  [0.29, '', 'This value must be between 0 and 29.'],
  [0.29, '-5', 'This value must be between 0 and 29.'],
  [0.29, '1,5', 'Please enter a whole number (0 ~ 29)'],
  [0, '101', 'This value must be between 0 and 100.'],
])('with an own rate of %d the commission %j gives %j', async (commision, typed, outcome) => {
  await open({commision});
  await answer(INFO, MEMBER);
  await press('Set commission');
  // Without typing, the field keeps the member's present rate, 0.35 shown as 35, and that goes out
  // even though the own rate is 29.
  if (typed !== undefined) fireEvent.changeText(screen.getByDisplayValue('35'), typed);
  await press('Update');
  const isSent = typeof outcome === 'number';
  expect(sentTo(SET).map(({json}) => json)).toEqual(isSent ? [{playerId: 7, commision: outcome}] : []);
  expect(pages.said.mock.calls).toEqual(isSent ? [] : [[outcome]]);
  if (isSent) await answer(SET);
  else await press('Cancel');
  // A commission that was set makes the page ask for the details again, hence two requests; a
  // refused entry followed by Cancel leaves the first one alone.
  expect(sentTo(INFO)).toHaveLength(isSent ? 2 : 1);
});
