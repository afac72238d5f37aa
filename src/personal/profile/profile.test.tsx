/*
 * Runs the profile pages against a faked photo platform and answers given by hand. Between them
 * the cases cover the size limit of an avatar, a nickname that the service alters, and answers
 * that come after the user has moved on.
 */
import {screen} from '@testing-library/react-native';

import {press, sentTo, testPages, type} from '../../auth/testing';
import {NIM_APPMODEL} from '../../core/registry';
import {NetManager} from '../../net/NetManager';
import * as photos from '../../platform/photos';
import {pass} from '../../ui/testing';
import {answer, chooseRow} from '../testing';
import EditNickNamePage from './EditNickNamePage';
import MyInfoPage from './MyInfoPage';
import {saveContact, saveNickname} from './profileChanges';

// Both the picker and the resizing are faked, so each case decides the size that saveAvatar
// compares with its limit.
jest.mock('../../platform/photos', () => ({pickPhoto: jest.fn(), resizePhoto: jest.fn()}));

const pages = testPages();
const user = () => NIM_APPMODEL.AuthState.userInfo;

// The limit itself still passes: 534773 bytes upload, while 534774 only bring the message. An
// undefined size stands for a cancelled picker, which says nothing and sends nothing.
test.each([
  ['the largest photo', 534773, ['Upload completed'], 'new.jpg'],
  ['one byte more', 534774, [expect.stringContaining('exceeds the limit')], ''],
  ['a cancelled picker', undefined, [], ''],
])('the avatar after %s', async (_, size, said, photo) => {
  const picked = {uri: 'small', width: 150, height: 150, size: size ?? 0};
  jest.mocked(photos.pickPhoto).mockResolvedValue(size ? {...picked, uri: 'large'} : null);
  jest.mocked(photos.resizePhoto).mockResolvedValue(picked);
  const upload = jest.spyOn(NetManager, 'uploadImage').mockResolvedValue({code: 0, url: 'new.jpg'});
  // Starts from 0 so that the 2 expected after a success can only come from saveAvatar, and a
  // refused photo must leave the 0.
  user().updateImg = 0;
  await pages.open(MyInfoPage);
  await press('Avatar');
  await chooseRow('Select from photo album');
  // Covers the 600 ms that pickAvatar waits on an iPhone before it opens the picker.
  await pass(600);
  expect(pages.said.mock.calls.flat()).toEqual(said);
  expect(upload.mock.calls).toEqual(photo ? [['v1/upload', 'small']] : []);
  expect(user()).toMatchObject({photo, updateImg: photo ? 2 : 0});
});

test("takes the service's nickname, and closes no other page when the answer is late", async () => {
  await pages.open(EditNickNamePage);
  // Saving before anything is typed sends nothing, as the single request expected below shows.
  await press('Save');
  type('Nickname', ' Ann ');
  await press('Save');
  pages.isFocused.mockReturnValue(false);
  await answer('v1/setNick', {nick: 'Ann'});
  // The blanks go out as typed; the record then takes the service's 'Ann' and not the text sent.
  expect(sentTo('v1/setNick').map(({json}) => json)).toEqual([{nick: ' Ann '}]);
  expect(user().nickname).toBe('Ann');
  expect(pages.goBack).not.toHaveBeenCalled();
});

test('the profile shows a change whose answer comes after the way back', async () => {
  // Both saves start before the page opens, so its first render has the old record and only the
  // watcher can bring the new one.
  const saves = [saveNickname('Zed'), saveContact('@zed', 'telegram')];
  await pages.open(MyInfoPage);
  await answer('v1/setNick', {nick: 'Zed'});
  await answer('v1/setContect');
  expect(await Promise.all(saves)).toEqual([true, true]);
  expect(screen.getAllByText(/^(Zed|Telegram: @zed)$/)).toHaveLength(2);
});
