import {setAccountTimeout} from '../../core/accountGuard';
import {rootNavigate} from '../../core/navigation';
import {E_ACTIVATED_STATE} from '../../core/tables/enums';

/** People whom nobody has invited are asked for a referral ID, once the next screen stands. */
export function askForInviter({activated}: {activated?: number}): void {
  if (activated === E_ACTIVATED_STATE.ACTIVATED_UNBIND) setAccountTimeout(() => rootNavigate('SetRefCode'), 2000);
}
