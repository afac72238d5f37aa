import type {SavedAccountEntry} from '../../core/AccountsManage';
import {BIOMETRICS_RESP_STATUS, showAuthBiometricsPanel} from '../../auth/passwords/biometricCheck';
import {deviceFields, type UserReply} from '../../auth/requests';
import {completeSignIn, showRefusal} from '../../auth/signIn/signInCompletion';
import {sleep} from '../../core/helpers/utils';
import {shownScreen} from '../../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import type {EnterOptions} from '../../core/routeParams';
import {SetManager} from '../../core/SetManager';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {AESTool} from '../../net/AESTool';
import {NetManager} from '../../net/NetManager';
import {routes} from '../../net/routes';
import {showFailure} from '../../net/standardCourse';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';

const MOST_REFUSALS = 3;
const PAUSE_SECONDS = 0.5;

let isSwitching = false;

/** Signs in as a saved account, once the person has proved to be the owner of the device. */
export async function switchAccount(account: SavedAccountEntry, options: EnterOptions): Promise<void> {
  if (isSwitching) return;
  isSwitching = true;
  try {
    const {status, err} = await showAuthBiometricsPanel();
    if (status !== BIOMETRICS_RESP_STATUS.FAIL) await enter(account, options);
    else if (err?.message) Toast.show(err.message);
  } finally {
    isSwitching = false;
  }
}

/**
 * The saved session takes the place of the current one only when the service has accepted it: a lost connection
 * or an expired session leaves the person where they are. An account that is refused again and again signs out.
 */
async function enter(account: SavedAccountEntry, options: EnterOptions): Promise<void> {
  const session = account.cookie && AESTool.decrypt(account.cookie);
  if (!session) {
    if (NIM_APPMODEL.isLogin) signOut();
    Toast.show(LANAGER_STR('auth_session_expired'));
    return;
  }
  const tappedOn = shownScreen();
  for (let refusals = 0; refusals < MOST_REFUSALS; refusals++) {
    const reply = await askForUser(session);
    // Whoever went back meanwhile stays who they are.
    if (!reply || shownScreen() !== tappedOn) return;
    if (reply.code === ErrorCode.OK) {
      NetManager.setCookie(session);
      completeSignIn(reply, {options, isSwitch: true});
      return;
    }
    // This refusal opens a dialog, which is shown once and not at each try.
    if (reply.code !== ErrorCode.UNABLE_TO_REGISTER || refusals === 0) showRefusal(reply.code);
    await sleep(PAUSE_SECONDS);
  }
  signOut();
}

async function askForUser(session: string): Promise<UserReply | undefined> {
  try {
    const body = JSON.stringify(deviceFields());
    return await underMask(NetManager.open<UserReply>(routes.v1_user, body, undefined, session).answer);
  } catch (error) {
    showFailure(error);
    return undefined;
  }
}

const signOut = (): void => NIM_COMMONMANAGER.exitLoginSceen(SetManager.instance.initialRouteName);
