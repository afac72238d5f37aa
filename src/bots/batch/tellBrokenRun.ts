import {setAccountTimeout} from '../../core/accountGuard';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Alert} from '../../ui/Alert';

/**
 * For a run that a change of account broke off: once the sign-out is through, whoever holds the phone reads how far it
 * came. Somebody else who has taken over reads nothing of it.
 */
export function tellBrokenRun(result: 'trade_launch_result' | 'trade_batch_result', done: number, total: number): void {
  setAccountTimeout(() => {
    if (NIM_APPMODEL.isLogin) return;
    void Alert.alert({
      title: LANAGER_STR(result, done, total),
      // Nobody knows of the request that was under way.
      message: LANAGER_STR(result === 'trade_launch_result' ? 'unanswered_launch' : 'unanswered_change'),
      confirmText: LANAGER_STR('common_iknow'),
      cancelShown: false,
    });
  }, 0);
}
