/*
 * Lists the accounts saved on the device with their passwords, and lets people reveal or delete
 * them and switch the saving on or off. Entries and the setting come from the store, so a
 * dispatched change redraws the page. Which entries are revealed, and whether a proof was given,
 * is local state that ends with the page. The switch asks for its own proof and doesn't use the
 * one that opens the list.
 */
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {store} from '../core/registry';
import {showSafeEmailStr} from '../core/helpers/utils';
import {useAppSelector} from '../core/store/hooks';
import {delHistoryUser, setAuthSet, type HistoryUser} from '../core/store/slices/user';
import {LANAGER_STR} from '../i18n/lookup';
import {IconButton} from '../ui/kit/IconButton';
import {Layout} from '../ui/kit/Layout';
import {Switch} from '../ui/kit/Switch';
import {Touchable} from '../ui/kit/Touchable';
import {ListEmptyComponent} from '../ui/lists/ListEmptyComponent';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {Toast} from '../ui/Toast';
import {BIOMETRICS_RESP_STATUS, passesBiometrics, showAuthBiometricsPanel} from './biometricCheck';

/**
 * The store holds the opposite of the switch: turning it on (true) writes isNotSavePassword:
 * false.
 */
const keepPasswords = (isOn: boolean) => store.dispatch(setAuthSet({authSet: {isNotSavePassword: !isOn}}));

/** Switching on needs no proof. Switching off does, where the device can ask for one. */
async function changeKeeping(isOn: boolean): Promise<void> {
  // A failed check returns early and leaves the setting alone. A passed one shows a notice and
  // goes on, and any other status goes on without a notice.
  if (!isOn) {
    const {status, err} = await showAuthBiometricsPanel();
    if (status === BIOMETRICS_RESP_STATUS.FAIL) {
      if (err?.message) Toast.show(err.message);
      return;
    }
    if (status === BIOMETRICS_RESP_STATUS.SUCCES) Toast.show(LANAGER_STR('auth_set_close_biometrytype'));
  }
  // The switch draws its position from the store, so it moves only once this dispatch has run, not
  // at the press.
  keepPasswords(isOn);
}

/** The saved passwords. One proof opens them for as long as the page stays. */
export default function ManagerPasswordPage() {
  const colours = useColours();
  const {historyUserInfos, authSet} = useAppSelector(({user}) => user);
  const [shown, setShown] = useState<HistoryUser['id'][]>([]);
  const [isOpen, setOpen] = useState(false);
  // Compared with true, so a setting that was never written counts as keeping passwords.
  const isKeeping = authSet.isNotSavePassword !== true;

  // Runs the action only after a passed check, and remembers the pass. Revealing and deleting
  // share it: whoever proved themselves to delete one entry can reveal another without being asked
  // again. A failed check leaves isOpen false, so the next try asks anew.
  const guarded = async (action: () => void) => {
    if (!isOpen && !(await passesBiometrics())) return;
    setOpen(true);
    action();
  };
  // Hiding needs no proof, so it skips guarded. Revealing may wait for the check, and the updater
  // form then adds the id to the list as it is by that time, not as it was at the press.
  const toggle = ({id}: HistoryUser) => {
    if (shown.includes(id)) setShown(shown.filter((other) => other !== id));
    else void guarded(() => setShown((others) => [...others, id]));
  };

  // The whole line acts as the switch. The drawn Switch inside takes no touches or focus and is
  // hidden from screen readers, so a press counts once and one control is announced.
  return (
    <Layout>
      <ScrollView contentContainerStyle={styles.body}>
        <Touchable
          role="switch"
          aria-checked={isKeeping}
          aria-label={LANAGER_STR('auth_save_password')}
          onPress={() => void changeKeeping(!isKeeping)}
          style={[styles.line, {borderBottomColor: colours.assist_line}]}>
          <Text style={[styles.label, {color: colours.lv1_title}]}>{LANAGER_STR('auth_save_password')}</Text>
          <View aria-hidden style={styles.untouchable}>
            <Switch value={isKeeping} focusable={false} />
          </View>
        </Touchable>
        <Text role="heading" style={[styles.heading, {color: colours.lv2_title}]}>
          {LANAGER_STR('auth_password_list')}
        </Text>
        {!historyUserInfos?.length && (
          <ListEmptyComponent msgTip={LANAGER_STR('common_nodata_more')} fontColor={colours.lv4_title} />
        )}
        {historyUserInfos?.map((entry) => (
          <SavedPassword
            key={entry.id}
            entry={entry}
            isShown={shown.includes(entry.id)}
            onToggle={() => toggle(entry)}
            onDelete={() => void guarded(() => store.dispatch(delHistoryUser({userInfo: entry})))}
          />
        ))}
      </ScrollView>
    </Layout>
  );
}

interface SavedPasswordProps {
  entry: HistoryUser;
  isShown: boolean;
  onToggle: () => void;
  onDelete: () => void;
}

/**
 * While hidden, the name is masked too, and the password appears as six asterisks whatever its
 * length, so the row doesn't tell how long it is. The text can be selected only while it is
 * revealed.
 */
function SavedPassword({entry: {username, password}, isShown, onToggle, onDelete}: SavedPasswordProps) {
  const colours = useColours();
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <View style={styles.texts}>
        <Text style={[styles.label, {color: colours.lv1_title}]}>{isShown ? username : showSafeEmailStr(username)}</Text>
        <Text selectable={isShown} style={[styles.password, {color: colours.lv2_title}]}>
          {isShown ? password : '******'}
        </Text>
      </View>
      <IconButton
        icon={isShown ? 'eye-outline' : 'eye-off-outline'}
        size={22}
        aria-label={LANAGER_STR('auth_account_pwd')}
        aria-pressed={isShown}
        onPress={onToggle}
      />
      <IconButton icon="delete" size={22} aria-label={LANAGER_STR('trade_strategy_mutiplie_del')} onPress={onDelete} />
    </View>
  );
}

const styles = StyleSheet.create({
  body: {paddingHorizontal: 20, paddingBottom: 24},
  line: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  untouchable: {pointerEvents: 'none'},
  heading: {fontSize: 13, paddingTop: 20, paddingBottom: 8},
  card: {flexDirection: 'row', alignItems: 'center', borderRadius: 8, paddingStart: 16, paddingVertical: 10, marginBottom: 8},
  texts: {flex: 1, gap: 4},
  label: {fontSize: 15},
  password: {fontSize: 14},
});
