/*
 * Shows the signed-in user's avatar, nickname and contact in rows that can be pressed. All three
 * are read from NIM_APPMODEL.AuthState.userInfo through the `profile` watcher, which the saves in
 * profileChanges notify, so an answer that arrives late still reaches the page. The avatar is
 * replaced here; the nickname and the contact are edited on pages of their own.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {closeWith} from '../../auth/form/FormPage';
import {Common} from '../../core/helpers/Common';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Layout} from '../../ui/kit/Layout';
import type {ScreenProps} from '../../ui/navigationTypes';
import {offerChoice} from '../../ui/offerChoice';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {Avatar} from '../Avatar';
import {InfoRow, RowRule} from '../InfoRow';
import {contactName} from './contactName';
import {pickAvatar} from './pickAvatar';
import {profile, saveAvatar} from './profileChanges';

const user = () => NIM_APPMODEL.AuthState.userInfo;

/** The own avatar, nickname and contact. */
export default function MyInfoPage({navigation}: ScreenProps<'MyInfo'>) {
  const {primary} = useColours();
  const [isUploading, setUploading] = useState(false);
  // The value is dropped on purpose: the call makes a changed photo render the page again, because
  // the avatar's source is read from Common during the render.
  useWatched(profile, () => user().photo);
  const nickname = useWatched(profile, () => user().nickname);
  const contact = useWatched(profile, () => `${contactName(user().defaultContectType)}: ${user().defaultContect}`);

  const replaceAvatar = async (withCamera: boolean) => {
    const photo = await pickAvatar(withCamera);
    // Null means a cancelled or failed pick, so the page stays as it is and no spinner appears.
    if (!photo) return;
    setUploading(true);
    // Closes only when the record has changed. After a failure, which saveAvatar has told already,
    // the page stays open for another try.
    if (await saveAvatar(photo)) closeWith(navigation, 'common_upload_succ');
    setUploading(false);
  };
  const offerSources = () =>
    offerChoice({
      choices: ['my_info_take', 'my_info_picture'] as const,
      textOf: (source) => LANAGER_STR(source),
      onChoose: (source) => void replaceAvatar(source === 'my_info_take'),
    });

  const avatar = (
    <View>
      <Avatar source={Common.updateAvatar()} size={60} />
      {isUploading && <ActivityIndicator color={primary} style={StyleSheet.absoluteFill} />}
    </View>
  );
  return (
    <Layout>
      <InfoRow label={LANAGER_STR('my_info_avatar')} value={avatar} onPress={offerSources} style={styles.avatar} />
      <RowRule />
      <InfoRow
        label={LANAGER_STR('common_nickname')}
        value={nickname}
        onPress={() => navigation.navigate('EditNickName')}
      />
      <RowRule />
      <InfoRow label={LANAGER_STR('my_connact')} value={contact} onPress={() => navigation.navigate('EditConnec')} />
      <RowRule />
    </Layout>
  );
}

const styles = StyleSheet.create({avatar: {minHeight: 90}});
