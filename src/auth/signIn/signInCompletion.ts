import {changeAccount, setAccountTimeout} from '../../core/accountGuard';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {NIM_APPMODEL, store, ZIVERI} from '../../core/registry';
import type {EnterOptions} from '../../core/routeParams';
import {updateUser} from '../../core/store/slices/user';
import {LOGIN_TYPE} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {NetManager} from '../../net/NetManager';
import {showCode} from '../../net/standardCourse';
import {ErrorHandleManager} from '../../ui/managers/ErrorHandleManager';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {newUnderFinger} from '../../ui/taps';
import type {UserReply} from '../requests';
import {offerToSavePassword} from '../passwords/saveHistoryUser';

interface Completion {
  /** Where the person wanted to go. */
  options?: EnterOptions;
  /** Shown once the app has loaded the user's data. */
  message?: string;
  /** As it was typed: the app then offers to save it. */
  password?: string;
  /** The account was chosen among the saved ones. */
  isSwitch?: boolean;
}

/** `handleFinishFun` often opens a panel. The offer to save the password waits for it, so as to lie above it. */
const FINISH_TIME = 750;

/** Where a page's opener wants the person to be after the sign-in. */
export const entryOptions = (navigation: ScreenNavigation): EnterOptions => ({
  nextRouteName: navigation.getParam('nextRouteName'),
  handleFinishFun: navigation.getParam('handleFinishFun'),
});

/** What follows every accepted sign-in and sign-up. */
export function completeSignIn(reply: UserReply, {options, message, password, isSwitch}: Completion = {}): void {
  // The form is still in sight for a moment. A second tap on its button would send the used code again.
  newUnderFinger();
  const isAnother = NIM_APPMODEL.AuthState.userInfo.id !== reply.id;
  // Someone who adds an account is still signed in with another.
  const leavesAnother = NIM_APPMODEL.isLogin && isAnother;
  // After a failed start the same person comes back to this tab, and goes on in the others.
  const isBack = ExStorage.instance.signedIn.isLeftBy(reply.id);
  // Whatever is asked from here on goes out under the new session.
  if (reply.session) NetManager.setCookie(reply.session);
  if (isAnother) {
    if (!isBack) ExStorage.instance.signedIn.beginSignIn();
    changeAccount();
  }
  if (isSwitch || leavesAnother) ExEventEmitter.emit(LOGIN_TYPE.SWITCH_ACCOUNT, {});
  store.dispatch(updateUser({userInfo: reply}));
  ZIVERI.AUTH_SUCCESS(reply, message, options);
  if (password === undefined) return;
  if (options?.handleFinishFun) setAccountTimeout(() => offerToSavePassword(reply, password), FINISH_TIME);
  else offerToSavePassword(reply, password);
}

/** Tells why the service refused. */
export function showRefusal(code: number): void {
  if (code === ErrorCode.UNABLE_TO_REGISTER) ErrorHandleManager.instance.__UNABLE_TO_REGISTER();
  else showCode(code);
}
