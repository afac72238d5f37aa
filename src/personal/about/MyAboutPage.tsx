/*
 * Shows the app's mark, name and full version above a list of links. Each link is a pair of a text
 * key and a function, and the page turns the pairs into rows with a thin line between them. What a
 * link opens is looked up when its row is pressed, because the addresses are read inside the
 * functions. A long press on the version starts a separate, delayed action.
 */
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import {EDITION_CFG, isVESPRA, NIM_GLOBAL_CFG} from '../../core/config';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {isAndroid} from '../../platform/appInfo';
import {showTestChannelName} from '../../ui/buildFacts';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Layout} from '../../ui/kit/Layout';
import {Pressable} from '../../ui/kit/Pressable';
import {ScrollView} from '../../ui/kit/ScrollView';
import {openGuidePage} from '../../ui/openGuidePage';
import {openInApp, openLink, openOutside} from '../../ui/panels/openOutside';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {InfoRow, RowRule} from '../InfoRow';

/**
 * The label is both the key of the translated text and the React key of the row, so it must be
 * unique in the joined list. The page ignores whatever open returns, a promise included.
 */
type Link = [label: TextKey, open: () => unknown];

const tellUnavailable = () => Toast.show(LANAGER_STR('common_noopen'));

/**
 * These rows appear in every edition. The first one leads to the store on Android only; on other
 * platforms it answers with a toast.
 */
const OWN_LINKS: Link[] = [
  ['my_about_appscoring_title', () => (isAndroid ? openOutside(NIM_GLOBAL_CFG.GOOGLEPLAY_URL) : tellUnavailable())],
  ['my_about_us', () => openGuidePage('my_about_us', NIM_COMMONMANAGER.guideDocs('about'))],
  ['my_about_private', () => openGuidePage('my_about_private', NIM_COMMONMANAGER.guideDocs('privacyAgreement'))],
];

/**
 * Joined after the own links, except where isVESPRA() is true.
 */
const SOCIAL_LINKS: Link[] = [
  ['Twitter', () => openInApp('twitter', NIM_GLOBAL_CFG.TWITTER)],
  ['Youtube', () => openLink(NIM_GLOBAL_CFG.YOUTUBE)],
  ['my_contectType_telegram', () => openLink(NIM_GLOBAL_CFG.TELEGRAM)],
];

/**
 * Waits half a second after the long press; void drops the timer's handle, so the call can't be
 * cancelled.
 */
const devoplerDebug = () => void setTimeout(showTestChannelName, 500);

/** The app's name and version, its documents, and where its maker can be found. */
export default function MyAboutPage() {
  const colours = useColours();
  // Spreading makes a new array and leaves the shared constants as they are. The page has three
  // rows or six, and as the first row gets no line above it, six rows have five lines.
  const links = isVESPRA() ? OWN_LINKS : [...OWN_LINKS, ...SOCIAL_LINKS];
  return (
    <Layout style={{backgroundColor: colours.block}}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <Picture source={getImgByName('icon')} style={styles.mark} />
        <Text style={[styles.name, {color: colours.lv1_title}]}>{EDITION_CFG.DISPLAY_NAME}</Text>
        <Pressable focusable={false} onLongPress={devoplerDebug}>
          <Text selectable={false} style={[styles.version, {color: colours.lv2_title}]}>
            {`${LANAGER_STR('my_ver_no')} ${NIM_COMMONMANAGER.getFullVersion()}`}
          </Text>
        </Pressable>
        <View style={[styles.links, {backgroundColor: colours.background}]}>
          {links.map(([label, open], place) => (
            <Fragment key={label}>
              {place > 0 && <RowRule />}
              <InfoRow label={LANAGER_STR(label)} onPress={() => void open()} />
            </Fragment>
          ))}
        </View>
      </ScrollView>
    </Layout>
  );
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', padding: 15, paddingTop: 36},
  mark: {width: 120, height: 120, borderRadius: 26},
  name: {marginTop: 16, fontSize: 22, fontWeight: 'bold'},
  version: {padding: 8, fontSize: 16},
  links: {alignSelf: 'stretch', marginTop: 24, borderRadius: 10},
});
