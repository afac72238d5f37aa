import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {AccountsManage} from '../auth/AccountsManage';
import {rootNavigate} from '../core/navigation';
import {LANAGER_STR, NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {KitButton} from '../ui/kit/KitButton';
import {Touchable} from '../ui/kit/Touchable';
import {ListEmptyComponent} from '../ui/lists/ListEmptyComponent';
import {ListUnLoginComponent} from '../ui/lists/ListUnLoginComponent';
import {Text} from '../ui/Text';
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
        <ListEmptyComponent isImage msgTip={LANAGER_STR('common_nodata_more')} fontColor={colours.lv2_title} />
      </Touchable>
    );
  }
  if (state === 'loading')
    return <ActivityIndicator color={colours.primary} aria-label={LANAGER_STR('common_loading')} />;
  return (
    <View style={styles.failure}>
      <Text style={[styles.text, {color: colours.lv2_title}]}>{LANAGER_STR('home_webview_loading_fail')}</Text>
      <KitButton mode="outlined" onPress={onRetry}>
        {LANAGER_STR('common_try_again')}
      </KitButton>
    </View>
  );
}

const styles = StyleSheet.create({
  failure: {alignItems: 'center', gap: 16, paddingHorizontal: 32},
  text: {textAlign: 'center'},
});
