import {ActivityIndicator} from 'react-native';

import {AccountsManage} from '../core/AccountsManage';
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {Touchable} from '../ui/kit/Touchable';
import {NoData} from '../ui/lists/NoData';
import {ListUnLoginComponent} from '../ui/lists/ListUnLoginComponent';
import {LoadFailure} from '../ui/lists/LoadFailure';
import {useColours} from '../ui/theme/useColours';

interface NoRowsProps {
  state: 'loading' | 'failed' | 'empty';
  onRetry: () => void;
}

/** Stands in place of the rows, and says what is missing: an account, an exchange key, an answer, or just rows. */
export function NoRows({state, onRetry}: NoRowsProps) {
  const colours = useColours();
  if (!NIM_APPMODEL.isLogin) {
    return (
      <ListUnLoginComponent nextRouteName={RouteName.Trades} accountLength={AccountsManage.getAccounts().length} />
    );
  }
  if (NIM_COMMONMANAGER.is_account_not_set_yet) {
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
  if (state === 'loading')
    return <ActivityIndicator color={colours.primary} aria-label={LANAGER_STR('common_loading')} />;
  return <LoadFailure onRetry={onRetry} />;
}
