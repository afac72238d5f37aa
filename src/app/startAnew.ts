import {changeAccount} from '../core/accountGuard';
import {NIM_NETMANAGER} from '../core/registry';
import {allowRestart, restartApp} from '../platform/updates';

/** For a tab in which somebody was signed in who has left in another one: shows whoever is signed in now. */
export async function startAnew(): Promise<void> {
  changeAccount();
  // A restart would end a write that is out. Nothing new goes out any more.
  while (Object.keys(NIM_NETMANAGER?.ReqActionListCallFun ?? {}).length > 0) {
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  await allowRestart();
  await restartApp();
}
