/*
 * Lists the saved accounts as cards and lets the person change to one, remove one or add another.
 * The list is a copy held in state, while the current account comes from the store, so a card's
 * mark follows a sign-in by itself but the list changes only when it is read again. Changing
 * accounts is left to switchAccount; removal asks first, works on the stored list and then
 * refreshes the copy. Both ways of signing in get the options that entryOptions takes from the
 * navigation.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {AccountsManage, type SavedAccountEntry} from '../../core/AccountsManage';
import {entryOptions} from '../../auth/signIn/signInCompletion';
import {Common} from '../../core/helpers/Common';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {SetManager} from '../../core/SetManager';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Layout} from '../../ui/kit/Layout';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {Avatar} from '../Avatar';
import {switchAccount} from './switchAccount';

/** The accounts that signed in on this device: one tap changes to another. */
export default function Account({navigation}: ScreenProps) {
  const colours = useColours();
  // Undefined while the store holds no user.
  const current = useAppSelector(({user}) => user.userInfo?.ownInvite);
  // The function itself is passed, so React calls it once, at the first render, and without a
  // receiver: getAccounts must work without 'this'.
  const [accounts, setAccounts] = useState(AccountsManage.getAccounts);

  // Without the Boolean test, a missing current ID could match an entry that has no ID either.
  // With nobody signed in, no card is marked and each one can be removed.
  const isCurrent = ({ID}: SavedAccountEntry) => Boolean(current) && ID === current;

  // A tap on the current account needs no new session and just goes to the initial route. The
  // other branch isn't awaited; a second tap during a switch is harmless, because switchAccount
  // returns at once while one is running.
  const choose = (account: SavedAccountEntry) => {
    if (isCurrent(account)) rootNavigate(SetManager.instance.initialRouteName);
    else void switchAccount(account, entryOptions(navigation));
  };

  const remove = async (removed: SavedAccountEntry) => {
    const answer = await Alert.alert({message: LANAGER_STR('delete_account', removed.nickname)});
    // Any answer but OK, such as a cancelled dialog, leaves the list untouched.
    if (answer !== ALERT_BTN_TYPE.OK) return;
    // The stored list may have changed since this one was read.
    const place = AccountsManage.getAccounts().findIndex(({ID}) => ID === removed.ID);
    // deleteAccount goes by position, so nothing may be awaited between finding the place and this
    // call. A rejection counts as "not removed" and skips the toast.
    const isRemoved = await AccountsManage.deleteAccount(place).catch(() => false);
    if (isRemoved) Toast.show(LANAGER_STR('delete_account_successed'));
    // Runs after a failure too, so the page shows what is really stored.
    setAccounts(AccountsManage.getAccounts());
  };

  return (
    <Layout>
      <ScrollView contentContainerStyle={styles.page}>
        <Text style={[styles.intro, {color: colours.lv2_title}]}>{LANAGER_STR('auth_accounts_text')}</Text>
        {accounts.map((account) => (
          <AccountCard
            key={account.ID}
            account={account}
            isCurrent={isCurrent(account)}
            onPress={() => choose(account)}
            onRemove={() => void remove(account)}
          />
        ))}
        <Touchable
          onPress={() => rootNavigate(NIM_COMMONMANAGER.getAuthInitRouteName(), entryOptions(navigation))}
          style={[styles.card, {borderColor: colours.assist_line}]}>
          <View style={[styles.plus, {backgroundColor: colours.block}]}>
            <Picture source={getImgByName('auth_account_add')} style={styles.plusIcon} />
          </View>
          <Text style={[styles.name, {color: colours.lv1_title}]}>{LANAGER_STR('add_new_account')}</Text>
        </Touchable>
      </ScrollView>
    </Layout>
  );
}

/**
 * isCurrent decides more than the look: a current account gets a mark where the others have the
 * delete button, so its onRemove can't be reached.
 */
interface AccountCardProps {
  account: SavedAccountEntry;
  isCurrent: boolean;
  onPress: () => void;
  onRemove: () => void;
}

/**
 * The delete button is a sibling laid over the card's corner and not a child of the card, so the
 * two keep separate press areas and labels. It comes later in the tree and therefore lies on top.
 */
function AccountCard({account, isCurrent, onPress, onRemove}: AccountCardProps) {
  const colours = useColours();
  const {photo, nickname, email, ID} = account;
  const isAddress = /^https?:/i.test(photo);
  return (
    <View>
      <Touchable
        aria-selected={isCurrent}
        onPress={onPress}
        style={[styles.card, {borderColor: isCurrent ? colours.primary : colours.assist_line}]}>
        <Avatar source={Common.getAvatar(photo, isAddress)} size={50} />
        <View style={styles.lines}>
          <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
            {nickname}
          </Text>
          <View style={styles.details}>
            {email !== '' && (
              <Text numberOfLines={1} style={[styles.small, styles.mail, {color: colours.lv2_title}]}>
                {email}
              </Text>
            )}
            <View style={[styles.chip, {backgroundColor: colours.block}]}>
              <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>{`ID: ${ID}`}</Text>
            </View>
          </View>
        </View>
      </Touchable>
      {isCurrent ? (
        <View style={[styles.mark, {backgroundColor: colours.primary}]}>
          <Picture source={getImgByName('my_account_selected')} tintColor="#FFFFFF" style={styles.markIcon} />
        </View>
      ) : (
        <Touchable
          aria-label={`${LANAGER_STR('trade_strategy_mutiplie_del')} ${nickname}`}
          onPress={onRemove}
          style={styles.remove}>
          <Picture source={getImgByName('auth_account_delete')} style={styles.removeIcon} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The card's padding of 16 and the 28 to the right of the lines make 44, the width of the delete
 * button, so a long nickname ends before it. Change these together. The mark's outer corner
 * repeats the card's radius of 8.
 */
const styles = StyleSheet.create({
  page: {paddingHorizontal: 16, paddingTop: 4, paddingBottom: 24, gap: 12},
  intro: {fontSize: 13, lineHeight: 19, marginBottom: 4},
  card: {
    height: 90,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 8,
  },
  lines: {flex: 1, gap: 6, paddingRight: 28},
  name: {fontSize: 16, fontWeight: 'bold'},
  details: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2},
  small: {fontSize: 12},
  mail: {flexShrink: 1},
  chip: {borderRadius: 10, paddingHorizontal: 8, paddingVertical: 3},
  mark: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 28,
    height: 22,
    borderTopRightRadius: 8,
    borderBottomLeftRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  markIcon: {width: 14, height: 14},
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  removeIcon: {width: 18, height: 18},
  plus: {width: 50, height: 50, borderRadius: 25, alignItems: 'center', justifyContent: 'center'},
  plusIcon: {width: 22, height: 22},
});
