/*
 * Lets a developer type a server address or tick one of two presets, and applies the choice on
 * Save. A new address is first tried with a sign-in request; only a recognised answer stores it
 * and leads to the sign-in page. The switch for hot updates is separate and takes effect through a
 * restart.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_CFG} from '../core/config';
import {ExStorage} from '../core/ExStorage';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {restartApp} from '../platform/updates';
import {Checkbox} from '../ui/kit/Checkbox';
import {Switch} from '../ui/kit/Switch';
import {TextButton} from '../ui/kit/TextButton';
import {Text} from '../ui/Text';
import {TextInput} from '../ui/TextInput';
import {NimbraColors, NimQColors} from '../ui/theme/NimQColors';

/** Refusals that only a working sign-in server gives: the account tried doesn't exist. */
const ANSWERS_OF_A_SERVER = [0, 20006, 20008, 20013];

/** The next sign-in happens at the chosen server; the session here belongs to the old one. */
function leave(): void {
  NIM_APPMODEL.setApiUrl('');
  NIM_COMMONMANAGER.exitLoginSceen(NIM_COMMONMANAGER.getAuthInitRouteName());
}

/**
 * Tries the address before committing to it. A reply of 20006 stores it and leaves the session; a
 * reply of 500 returns early, so the current server and session stay as they were.
 */
async function choose(address: string): Promise<void> {
  const reply = await WebInterfaceManager.loginByName({mail: '1', password: '1'}, address);
  if (!ANSWERS_OF_A_SERVER.includes(reply.code)) return;
  // Stored before leaving, so the sign-in page opens with the new choice in place.
  NIM_APPMODEL.setDebugSetCfg(address, 0);
  leave();
}

/** For developers: points the app at another server, or back at its own. */
export default function DebugSetSrvUrlPage() {
  const [address, setAddress] = useState('');
  // One value stands for both boxes, so they can't be ticked together. Pressing the ticked box
  // returns it to null.
  const [choice, setChoice] = useState<'release' | 'restore' | null>(null);
  const [noHotUpdate, setNoHotUpdate] = useState(Boolean(ExStorage.instance.getSSDValue('noHotUpdate')));
  // Records that the switch was touched, not that its value differs: turning it on and off again
  // still leads to a restart on Save.
  const [isEdited, setEdited] = useState(false);
  const box = (which: 'release' | 'restore', label: string) => (
    <>
      <Checkbox
        status={choice === which ? 'checked' : 'unchecked'}
        color={NimbraColors.MAIN_RED}
        uncheckedColor={NimQColors.MAIN_BLACK9}
        onPress={() => setChoice(choice === which ? null : which)}
        aria-label={label}
      />
      <Text style={styles.label}>{label}</Text>
    </>
  );

  const save = async () => {
    if (choice === 'restore') {
      NIM_APPMODEL.setDebugSetCfg('', 1);
      leave();
    }
    // The release preset wins over typed text. Spaces around an address are dropped, and a field
    // of spaces alone counts as empty, so no request is sent.
    const candidate = choice === 'release' ? NIM_CFG.pro.httpUrl : address.trim();
    if (candidate) await choose(candidate);
    // Runs after the server step has been awaited, so the restart, a second later, can't cut off
    // the sign-in attempt. An untouched switch causes neither a write nor a restart.
    if (isEdited) {
      ExStorage.instance.setSSDValue('noHotUpdate', noHotUpdate);
      setTimeout(() => void restartApp(), 1000);
    }
  };

  return (
    <View style={styles.page}>
      <TextInput
        style={styles.input}
        value={address}
        onChangeText={setAddress}
        maxLength={38}
        placeholder="API add:"
        placeholderTextColor={NimbraColors.PLACEHOLDERTEXT_COLOR}
        aria-label="API address"
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="done"
      />
      <View style={styles.choices}>
        {box('release', 'Use realse Add.')}
        {box('restore', 'Restore config add.')}
      </View>
      <View style={styles.choices}>
        <Text style={styles.label}>No hot updates</Text>
        <Switch
          value={noHotUpdate}
          onValueChange={(value: boolean) => {
            setNoHotUpdate(value);
            setEdited(true);
          }}
        />
      </View>
      <TextButton
        selector
        btnStyle={styles.save}
        backgroundPressColor={NimbraColors.MAIN_RED}
        textPressColor="#FFFFFF"
        textName="Save"
        onPress={() => void save()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#FFFFFF', alignItems: 'center', gap: 12, paddingTop: 16},
  input: {
    width: '93%',
    height: 40,
    fontSize: 14,
    borderWidth: 1,
    borderColor: '#ddd',
    borderRadius: 4,
    paddingHorizontal: 8,
    color: NimbraColors.TEXTINPUT_INPUT_COLOR,
  },
  choices: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 6, paddingRight: 16},
  label: {fontSize: 12, color: '#757575'},
  save: {width: '93%', height: 44, borderRadius: 4, marginTop: 12},
});
