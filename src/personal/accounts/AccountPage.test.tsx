/*
 * Checks the account page against the real account list and store, with a fake navigation. Two
 * accounts are saved before each test, and the page is then driven by its visible texts and button
 * labels.
 */
import {fireEvent, screen} from '@testing-library/react-native';
import {Provider} from 'react-redux';

import {AccountsManage} from '../../core/AccountsManage';
import {ExStorage} from '../../core/ExStorage';
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {navigationRef, type RootNavigation} from '../../core/navigation';
import {store} from '../../core/registry';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {pass, renderScreen} from '../../ui/testing';
import AccountPage from './AccountPage';

const navigate = jest.fn();
const listed = () => AccountsManage.getAccounts().map(({ID}) => ID);

/**
 * Only getParam is faked, so the page can read its parameters in no other way here.
 */
const open = (params: Record<string, unknown> = {}) =>
  renderScreen(
    <Provider store={store}>
      <AccountPage navigation={{getParam: (name: string) => params[name]} as unknown as ScreenNavigation} />
    </Provider>,
  );

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  // The page navigates through this shared reference and not through its own prop, so the spy has
  // to sit here.
  navigationRef.current = {navigate} as unknown as RootNavigation;
  ExStorage.instance.setSSDValue('AccountsData', '');
  for (const ownInvite of ['ANN', 'BOB']) AccountsManage.setUserItem({ownInvite, nickname: ownInvite});
});

afterEach(() => {
  navigationRef.current = null;
  jest.useRealTimers();
});

test('removes the account that was pressed, also when the list has changed since it was read', async () => {
  open();
  // Saved after the page has read its list: BOB moves from place 0 to place 1, and deleting by the
  // old place would remove EVE.
  AccountsManage.setUserItem({ownInvite: 'EVE'});
  fireEvent.press(screen.getByRole('button', {name: 'Delete BOB'}));
  // The press alone deletes nothing; the dialog must be answered first.
  expect(listed()).toEqual(['EVE', 'BOB', 'ANN']);
  fireEvent.press(screen.getByText('Ok'));
  await pass(500);
  expect(listed()).toEqual(['EVE', 'ANN']);
});

test('a new account leads on to where the person wanted to go', () => {
  const wish = {nextRouteName: 'Trades', handleFinishFun: () => {}};
  open(wish);
  fireEvent.press(screen.getByText('Add account'));
  expect(navigate).toHaveBeenCalledWith('Login', wish);
});
