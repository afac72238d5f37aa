import {changeAccount} from '../core/accountGuard';
import {restartWhenIdle} from '../core/helpers/restartWhenIdle';

/** For a tab in which somebody was signed in who has left in another one: shows whoever is signed in now. */
export async function startAnew(): Promise<void> {
  // From here on no new request goes out.
  changeAccount();
  await restartWhenIdle();
}
