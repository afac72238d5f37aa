import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {E_ACTIVATED_STATE} from '../../core/tables/enums';

/** People whom nobody has invited are asked for a referral ID, once the next screen stands. */
export function askForInviter({activated}: {activated?: number}): void {
  if (activated !== E_ACTIVATED_STATE.ACTIVATED_UNBIND) return;
  setTimeout(() => {
    // The page has no way out but a bound code, which whoever has signed out since can't bind.
    if (NIM_APPMODEL.isLogin) rootNavigate('SetRefCode');
  }, 2000);
}
