/** For tests of the signal rules without a screen: the real store, and a service that the test plays. */
import {fillRegistry} from '../core/registry';
import {accountChanged} from '../core/store/accountChanged';
import {store} from '../core/store/store';
import {showTextKeys} from '../i18n/testing';
import {NetManager} from '../net/NetManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import {catchToasts} from '../ui/toastTesting';

/** Gives the list in which the shown messages gather, as their keys. */
export function openSignalDesk(): string[] {
  const toasts: string[] = [];
  const model = {apiUrl: 'https://service.test/', AuthState: {userInfo: {}}};
  fillRegistry({store, NIM_APPMODEL: model as never, NIM_NETMANAGER: NetManager});
  store.dispatch(accountChanged());
  showTextKeys();
  catchToasts((text) => toasts.push(text));
  FakeHttp.install();
  return toasts;
}
