/*
 * Chooses what to show where a list has no rows. The checks run from the most basic need onwards:
 * a known user, then that user's api, and only then the state of the load, so a signed-out person
 * is asked to sign in rather than told that loading failed.
 */
import {AccountsManage} from '../core/AccountsManage';
import {knownUser} from '../core/helpers/userExchange';
import {rootNavigate} from '../core/navigation';
import {RouteName} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {Touchable} from '../ui/kit/Touchable';
import {NoData} from '../ui/lists/NoData';
import {ListUnLoginComponent} from '../ui/lists/ListUnLoginComponent';
import {NotYetLoaded} from '../ui/lists/NotYetLoaded';

interface NoRowsProps {
  /**
   * Matters only once there is a user with an api. Both 'loading' and 'failed' end in
   * NotYetLoaded, told apart by hasFailed.
   */
  state: 'loading' | 'failed' | 'empty';
  onRetry: () => void;
}

/** Stands in place of the rows, and says what is missing: an account, an exchange key, an answer, or just rows. */
export function NoRows({state, onRetry}: NoRowsProps) {
  const user = knownUser();
  if (!user) {
    return (
      <ListUnLoginComponent nextRouteName={RouteName.Trades} accountLength={AccountsManage.getAccounts().length} />
    );
  }
  if (!user.api) {
    return (
      <ListUnLoginComponent btnName={LANAGER_STR('my_api_manager')} onPress={() => rootNavigate('APIManagered')} />
    );
  }
  if (state === 'empty') {
    return (
      <Touchable onPress={onRetry}>
        <NoData />
      </Touchable>
    );
  }
  return <NotYetLoaded hasFailed={state === 'failed'} reload={onRetry} />;
}
