import {setAccountTimeout} from '../../core/accountGuard';
import {rootNavigate} from '../../core/navigation';
import {E_ACTIVATED_STATE} from '../../core/tables/enums';

/** Asks a user without an inviter for a referral ID, once the screen after the sign-in has opened. */
export function askForInviter({activated}: {activated?: number}): void {
  if (activated === E_ACTIVATED_STATE.ACTIVATED_UNBIND) setAccountTimeout(() => rootNavigate('SetRefCode'), 2000);
}
