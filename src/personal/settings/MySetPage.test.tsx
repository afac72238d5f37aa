/*
 * Chooses the same time zone twice on the settings page, first with a lost connection and then
 * with an answer, and watches the TimeZone_Change event. The event must follow the service's
 * answer, not the press.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {press, sentTo, testPages} from '../../auth/testing';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {NIM_APPMODEL} from '../../core/registry';
import {TimeZone_Change} from '../../core/tables/eventNames';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {pass} from '../../ui/testing';
import MySetPage from './MySetPage';

const {open, said} = testPages();

test('a time zone that the service did not take is told, and can be chosen again', async () => {
  const changed = jest.fn();
  ExEventEmitter.addListener(TimeZone_Change, changed);
  NIM_APPMODEL.AuthState.parseLoginInfo({id: 1});
  await open(MySetPage);
  const choose = async () => {
    await press('Time Zone');
    await pass(500);
    fireEvent.press(screen.getByText('UTC-11, 00:00'));
    await pass(500);
  };
  await choose();
  await act(async () => FakeHttp.last.loseConnection());
  // One message, and no event for a choice that never reached the service.
  expect([said.mock.calls.length, changed.mock.calls]).toEqual([1, []]);

  await choose();
  await act(async () => FakeHttp.last.reply({code: 0, zone_name: 'UTC-11'}));
  // Two requests for the same zone: the failed choice was not remembered as made, which would have
  // kept the second press from sending.
  expect(sentTo('v1/t/a/timezone/set')).toHaveLength(2);
  expect(changed.mock.calls).toEqual([['UTC-11']]);

  // The next account brings its own.
  const loading = ServerInterfaceManager.ins.timezoneGet();
  // Answered before the await, since the promise can't settle without a reply.
  FakeHttp.last.reply({code: 0, zone_name: 'UTC+8'});
  await loading;
  expect(changed).toHaveBeenLastCalledWith('UTC+8');
});
