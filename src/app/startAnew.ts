import {changeAccount} from '../core/accountGuard';
import {NIM_NETMANAGER} from '../core/registry';
import {allowRestart, restartApp} from '../platform/updates';

/** By then every request has ended. */
const LONGEST_WAIT = 16000;

const isRequestOut = () => Object.keys(NIM_NETMANAGER?.ReqActionListCallFun ?? {}).length > 0;

/** For a tab in which somebody was signed in who has left in another one: shows whoever is signed in now. */
export async function startAnew(): Promise<void> {
  changeAccount();
  // A restart would end a write that is out. No new one goes out any more.
  const limit = Date.now() + LONGEST_WAIT;
  while (isRequestOut() && Date.now() < limit) await new Promise((resolve) => setTimeout(resolve, 100));
  await allowRestart();
  await restartApp();
}
