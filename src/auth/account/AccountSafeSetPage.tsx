/*
 * Lists the account settings as rows that each push another page, with a sign-out button below
 * them. The mail row depends on the address in the store, which sets both its text and its
 * destination. The reset row reads the address from the authentication state when it is pressed
 * and hands it on as a route parameter. Signing out is left to `confirmSignOut`, which asks first.
 */
import {ScrollView, StyleSheet, View} from 'react-native';

import {showSafeEmailStr} from '../../core/helpers/utils';
import {NIM_APPMODEL} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getUserInfo} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SvgImg} from '../../ui/images/SvgImg';
import {VectorIcon} from '../../ui/images/VectorIcon';
import {Layout} from '../../ui/kit/Layout';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {confirmSignOut} from './signOut';

/** Password, saved passwords, address and deletion of the account, and the way out. */
export default function AccountSafeSetPage({navigation}: ScreenProps) {
  const colours = useColours();
  // Selected from the store, so the mail row follows a change of the address. With an address the
  // row shows it masked and opens the display page. Without one it shows the unbound text and
  // opens the page that binds one.
  const mail = useAppSelector(getUserInfo)?.mail;

  const resetPassword = () => {
    const userName = NIM_APPMODEL.AuthState.userInfo.mail;
    // Codes go out by mail only: without an address the person types one.
    navigation.push('ResetPwd2', {title: LANAGER_STR('auth_reset_pwd'), unEdit: Boolean(userName), userName});
  };

  return (
    <Layout>
      <ScrollView contentContainerStyle={styles.body}>
        <Entry icon="lock-reset" text="auth_account_pwd" onPress={resetPassword} />
        <Entry
          icon="account-multiple-outline"
          text="auth_manager_password"
          onPress={() => navigation.push('ManagerPassword2')}
        />
        <Entry
          icon="email-outline"
          text="my_contectType_email"
          value={mail ? showSafeEmailStr(mail) : LANAGER_STR('my_unbind')}
          onPress={() => navigation.push(mail ? 'EmailDisplayPage' : 'BindCreateAccount')}
        />
        <Entry
          icon="account-remove-outline"
          text="account_logout_title"
          onPress={() => navigation.push('LogoutAccountPage')}
        />
        <Touchable onPress={() => void confirmSignOut()} style={[styles.signOut, {backgroundColor: colours.block}]}>
          <Text style={[styles.signOutText, {color: colours.lv1_title}]}>{LANAGER_STR('auth_logout')}</Text>
        </Touchable>
      </ScrollView>
    </Layout>
  );
}

interface EntryProps {
  /**
   * Handed to `VectorIcon` as the name of its source.
   */
  icon: string;
  /**
   * A text key, translated when the row renders, so callers must not pass finished text.
   */
  text: TextKey;
  /**
   * Finished text, shown as it is. The caller masks or translates it beforehand.
   */
  value?: string;
  onPress: () => void;
}

/**
 * One row: icon and label on the left, the value and a chevron on the right. Without a value the
 * chevron stands alone.
 */
function Entry({icon, text, value, onPress}: EntryProps) {
  const colours = useColours();
  return (
    <Touchable onPress={onPress} style={[styles.entry, {borderBottomColor: colours.assist_line}]}>
      <VectorIcon iconProp={{source: icon, size: 22, color: colours.lv1_title}} />
      <Text style={[styles.text, {color: colours.lv1_title}]}>{LANAGER_STR(text)}</Text>
      <View style={styles.right}>
        {value && (
          <Text numberOfLines={1} style={[styles.value, {color: colours.lv4_title}]}>
            {value}
          </Text>
        )}
        <SvgImg source="me_icon_right" style={styles.chevron} />
      </View>
    </Touchable>
  );
}

/**
 * `right` takes the width that icon and label leave, and `value` may shrink within it. A long
 * address is therefore cut to its one line, while the chevron keeps its size.
 */
const styles = StyleSheet.create({
  body: {paddingHorizontal: 16, paddingBottom: 24},
  entry: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  text: {fontSize: 15, flexShrink: 1},
  right: {flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6},
  value: {fontSize: 13, flexShrink: 1},
  chevron: {width: 16, height: 16},
  signOut: {height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center', marginTop: 32},
  signOutText: {fontSize: 16},
});
