import {allowRestart, restartApp} from '../../platform/updates';
import {NIM_NETMANAGER} from '../registry';

/** By then every request has ended. */
const LONGEST_WAIT = 16000;

const isRequestOut = () => Object.keys(NIM_NETMANAGER?.ReqActionListCallFun ?? {}).length > 0;

/** A restart would end a write that is out. */
export async function restartWhenIdle(): Promise<void> {
  const limit = Date.now() + LONGEST_WAIT;
  while (isRequestOut() && Date.now() < limit) await new Promise((resolve) => setTimeout(resolve, 100));
  await allowRestart();
  await restartApp();
}
