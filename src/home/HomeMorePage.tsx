/*
 * Draws titled groups of buttons from the table `GROUPS` and sends each tap to `__topMenuClick`.
 * An entry joins what the button shows with where it leads; drawing takes the two apart and passes
 * on the second half as a `Shortcut`. Parameters are made at the tap, not when the table is built.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {ScrollView} from '../ui/kit/ScrollView';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {__topMenuClick, type Shortcut} from './openShortcut';
import {ShortcutButton} from './ShortcutButton';

/**
 * `param` is taken out of `Shortcut` first, because here it is a function that returns the
 * parameters and not the parameters themselves.
 */
interface Entry extends Omit<Shortcut, 'param'> {
  /**
   * A name that `ShortcutButton` turns into the picture.
   */
  icon: string;
  /** Key of the text. */
  text: TextKey;
  /** The parameters at the time of the tap. */
  param?: () => Shortcut['param'];
}

/**
 * Titles and texts are stored as keys and translated while drawing, so the table holds no
 * language. They also serve as React keys: a title must be unique on the page, and a text within
 * its group. `questionsPage` can be named here before its declaration, as function declarations
 * are hoisted.
 */
const GROUPS: {title: TextKey; entries: Entry[]}[] = [
  {
    title: 'my_serve_commonly',
    entries: [
      {clickName: 'APIManagered', isMustLogin: true, icon: 'Home_icon_API', text: 'my_api_manager'},
      {clickName: 'Globalagent', isMustLogin: true, icon: 'partner_icon_team_top', text: 'my_partner'},
      {clickName: 'MyAccountSet', isMustLogin: true, icon: 'account_security', text: 'auth_account_safe'},
      {clickName: 'Agency', isMustLogin: true, icon: 'copartnership', text: 'my_agent_rewards_list'},
      {clickName: 'HomeNotice', icon: 'message_more', text: 'home_notice'},
    ],
  },
  {
    title: 'my_serve_help',
    entries: [
      {clickName: 'WebView', icon: 'header_zhubo', text: 'home_beginners', param: questionsPage},
      {clickName: 'HomeGuideVideos', icon: 'video', text: 'home_guide_videos'},
      {clickName: 'FeedBack', icon: 'custom_service', text: 'my_customer'},
    ],
  },
  {
    title: 'my_serve_other',
    entries: [
      {clickName: 'MySet', icon: 'setting', text: 'common_set'},
      {clickName: 'MyAbout', icon: 'about_us', text: 'my_about_us'},
    ],
  },
];

/** Always the newest version of the page. */
function questionsPage() {
  // The time makes the address a new one at each tap, so a cached copy of an earlier visit doesn't
  // match it.
  const url = `${NIM_COMMONMANAGER.guideDocs('frequently')}?time=${Date.now()}`;
  return {title: LANAGER_STR('home_beginners'), url};
}

/** Shortcuts to the screens that have no place on the Home tab. */
export default function HomeMorePage() {
  const colours = useColours();
  // An entry without `param` sends an empty object, so `__topMenuClick` gets parameters from each
  // button.
  return (
    <ScrollView style={{backgroundColor: colours.background}} contentContainerStyle={styles.page}>
      {GROUPS.map(({title, entries}) => (
        <View key={title}>
          <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
            {LANAGER_STR(title)}
          </Text>
          <View style={styles.entries}>
            {entries.map(({icon, text, param, ...shortcut}) => (
              <ShortcutButton
                key={text}
                icon={icon}
                text={LANAGER_STR(text)}
                onPress={() => __topMenuClick({...shortcut, param: param?.() ?? {}})}
                style={styles.entry}
              />
            ))}
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * A quarter of the width gives four buttons in a row; the fifth of the first group wraps onto a
 * second one.
 */
const styles = StyleSheet.create({
  page: {paddingBottom: 24},
  title: {fontSize: 15, fontWeight: 'bold', paddingHorizontal: 16, paddingTop: 20, paddingBottom: 4},
  entries: {flexDirection: 'row', flexWrap: 'wrap'},
  entry: {width: '25%', paddingVertical: 12, paddingHorizontal: 4},
});
