/*
 * Lists the saved accounts with their passwords, masked until one is asked for, below the switch
 * for saving them. All state and actions come from useAccountSafeSet, and the page only draws
 * them. A tap on a row's eye calls viewPassword for that entry, and isViewCan decides at the next
 * render whether the row is shown open. The rows themselves keep no state.
 */
import {ScrollView, StyleSheet, View} from 'react-native';

import {showSafeEmailStr} from '../../core/helpers/utils';
import type {HistoryUser} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import {IconButton} from '../../ui/kit/IconButton';
import {Layout} from '../../ui/kit/Layout';
import {SwitchSign} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {NoData} from '../../ui/lists/NoData';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useAccountSafeSet} from '../account/useAccountSafeSet';

/** The saved passwords, and the switch that lets the sign-in offer to save one. */
export default function ManagerPasswordPage() {
  const colours = useColours();
  const {historyUserInfos, checked, onValueChange, isViewCan, viewPassword, delPassword} = useAccountSafeSet();
  // The whole line is the switch: the Touchable carries role, state and label, while SwitchSign
  // only gets the value to draw. A press asks for the opposite of `checked`, and the sign moves
  // only when the hook gives a new value. Rows are keyed by `id`, so ids must differ within the
  // list.
  return (
    <Layout>
      <ScrollView contentContainerStyle={styles.body}>
        <Touchable
          role="switch"
          aria-checked={checked}
          aria-label={LANAGER_STR('auth_save_password')}
          onPress={() => void onValueChange(!checked)}
          style={[styles.line, {borderBottomColor: colours.assist_line}]}>
          <Text style={[styles.label, {color: colours.lv1_title}]}>{LANAGER_STR('auth_save_password')}</Text>
          <SwitchSign value={checked} />
        </Touchable>
        <Text role="heading" style={[styles.heading, {color: colours.lv2_title}]}>
          {LANAGER_STR('auth_password_list')}
        </Text>
        {historyUserInfos.length === 0 && <NoData />}
        {historyUserInfos.map((entry) => (
          <SavedPassword
            key={entry.id}
            entry={entry}
            isShown={isViewCan(entry)}
            onToggle={() => viewPassword(entry)}
            onDelete={() => delPassword(entry)}
          />
        ))}
      </ScrollView>
    </Layout>
  );
}

interface SavedPasswordProps {
  entry: HistoryUser;
  /**
   * Comes from the page and covers name and password together, so one can't be uncovered without
   * the other.
   */
  isShown: boolean;
  /**
   * Passes no value: the row only reports the tap, and whoever holds the state decides what
   * follows.
   */
  onToggle: () => void;
  onDelete: () => void;
}

/**
 * The mask is six asterisks whatever the length, so a password of 8 characters and one of 20 look
 * alike. The text can be selected only while it is shown, so the mask isn't copied by mistake.
 */
function SavedPassword({entry: {username, password}, isShown, onToggle, onDelete}: SavedPasswordProps) {
  const colours = useColours();
  // The eye shows the present state, open while the texts are readable. Its spoken label stays the
  // same, and `aria-pressed` tells the two states apart.
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <View style={styles.texts}>
        <Text style={[styles.label, {color: colours.lv1_title}]}>
          {isShown ? username : showSafeEmailStr(username)}
        </Text>
        <Text selectable={isShown} style={[styles.password, {color: colours.lv2_title}]}>
          {isShown ? password : '******'}
        </Text>
      </View>
      <IconButton
        icon={isShown ? 'eye-outline' : 'eye-off-outline'}
        size={22}
        aria-label={LANAGER_STR('my_api_show_secret', LANAGER_STR('auth_account_pwd'))}
        aria-pressed={isShown}
        onPress={onToggle}
      />
      <IconButton icon="delete" size={22} aria-label={LANAGER_STR('trade_strategy_mutiplie_del')} onPress={onDelete} />
    </View>
  );
}

/**
 * `label` serves both the switch line and the names in the cards, so a change to it shows in both.
 */
const styles = StyleSheet.create({
  body: {paddingHorizontal: 16, paddingBottom: 24},
  line: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  heading: {fontSize: 13, paddingTop: 20, paddingBottom: 8},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    paddingStart: 16,
    paddingVertical: 10,
    marginBottom: 8,
  },
  texts: {flex: 1, gap: 4},
  label: {fontSize: 15},
  password: {fontSize: 14},
});
