/*
 * Lets a visitor sign in through a provider or with one of two forms that lie side by side in a
 * pager. The page holds the selected tab, the loading mark and the measured heights, while the
 * typed text stays in the panels. It reaches the selected panel through a ref: the submit button
 * asks for its agreement check and then its submission. The provider buttons borrow the same check
 * and the panel's invitation code. Both panels report their progress through setLoading, which
 * drives the one submit button.
 */
import {useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet, View, type LayoutChangeEvent} from 'react-native';

import {LOGIN_TYPE} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {showTestChannelName} from '../../ui/buildFacts';
import {Pager} from '../../platform/pager';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useChangLang} from '../../ui/useChangLang';
import {FormPage, SubmitButton} from '../form/FormPage';
import {LoginAuthCodePanel} from './LoginAuthCodePanel';
import {LoginPasswordPanel} from './LoginPasswordPanel';
import {OtherFormButton} from './OtherFormButton';
import {ProviderButtons} from './ProviderButtons';
import type {SignInPanelHandle} from './signInPanel';

/**
 * A kind is more than a name: the same number selects the tab, is the pager's page and is the key
 * under which a height is kept.
 */
const TABS = [
  {kind: LOGIN_TYPE.LOGIN as number, title: 'auth_login_option_pwd'},
  {kind: LOGIN_TYPE.FAST as number, title: 'auth_login_option_fast'},
] as const;
/**
 * The floor holds before anything is measured, when heights is empty. Measured pages of 240 and
 * 310 give 310, so both fit.
 */
const LEAST_HEIGHT = 270;

/** The page where a visitor signs in: through a provider, by password, or by a code sent by mail. */
export default function LoginPage({navigation}: ScreenProps<'Login'>) {
  // The value serves only as a dependency of the effect below, which has to rebuild the header in
  // the new language.
  const language = useChangLang();
  const [tab, setTab] = useState<number>(LOGIN_TYPE.LOGIN);
  const [isLoading, setLoading] = useState(false);
  const [heights, setHeights] = useState<Record<number, number>>({});
  const passwordPanel = useRef<SignInPanelHandle>(null);
  const codePanel = useRef<SignInPanelHandle>(null);
  // A function, since the refs are null until the panels are mounted and the tab may change
  // between presses. The callers treat null as no agreement and as an empty invitation.
  const panel = () => (tab === LOGIN_TYPE.LOGIN ? passwordPanel : codePanel).current;

  // The header is drawn from the navigation options and not from this page's output, so a new
  // element has to be set when the language changes.
  useEffect(() => {
    const register = <OtherFormButton navigation={navigation} route="Register" onLongPress={showTestChannelName} />;
    navigation.setOptions({title: '', headerRight: register});
  }, [navigation, language]);

  const submit = () => {
    // The check comes first and may itself show a message, so it's called once for each press. A
    // refusal sends nothing.
    if (panel()?.loginCheck()) panel()?.__handleSubmit();
  };
  // A press on a tab and a page change reported by the pager both end here. The keyboard goes
  // first, or it could stay up for a field on the page that was left.
  const select = (next: number) => {
    Keyboard.dismiss();
    setTab(next);
  };
  // A pager doesn't grow with its pages, so their height is measured. Messages and large letters change it.
  const measure = (page: number) => (event: LayoutChangeEvent) => {
    const {height} = event.nativeEvent.layout;
    // Both pages may report before the next render. Building on the known value keeps both
    // heights, where a spread of the rendered one could lose the first.
    setHeights((known) => ({...known, [page]: height}));
  };

  return (
    <FormPage
      title={LANAGER_STR('auth_login')}
      givesWay
      footer={<SubmitButton label={LANAGER_STR('auth_login')} loading={isLoading} onPress={submit} />}>
      <ProviderButtons
        navigation={navigation}
        mayStart={() => panel()?.loginCheck() ?? false}
        invitation={() => panel()?.invite() ?? ''}
      />
      <TabBar selected={tab} onSelect={select} />
      <Pager
        page={tab}
        onPageSelected={select}
        style={[styles.pages, {height: Math.max(LEAST_HEIGHT, ...Object.values(heights))}]}>
        <View style={styles.page} onLayout={measure(LOGIN_TYPE.LOGIN)}>
          <LoginPasswordPanel ref={passwordPanel} navigation={navigation} updateLoginLoading={setLoading} />
        </View>
        <View style={styles.page} onLayout={measure(LOGIN_TYPE.FAST)}>
          <LoginAuthCodePanel ref={codePanel} navigation={navigation} updateLoginLoading={setLoading} />
        </View>
      </Pager>
    </FormPage>
  );
}

/**
 * Keeps no selection itself: it draws what it's given and reports presses, so a swipe and a press
 * can't disagree.
 */
function TabBar({selected, onSelect}: {selected: number; onSelect: (tab: number) => void}) {
  const colours = useColours();
  return (
    <View role="tablist" style={[styles.tabs, {borderBottomColor: colours.assist_line}]}>
      {TABS.map(({kind, title}) => {
        const isSelected = kind === selected;
        return (
          <Touchable
            key={kind}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(kind)}
            style={[styles.tab, isSelected && {borderBottomColor: colours.primary}]}>
            <Text style={[styles.tabText, {color: isSelected ? colours.lv1_title : colours.lv4_title}]}>
              {LANAGER_STR(title)}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * Each tab has a transparent border of 2 that is merely coloured when selected, so the text
 * doesn't move. The margin of -20 and the padding of 20 cancel out, which keeps the fields in line
 * with the rest of the form.
 */
const styles = StyleSheet.create({
  tabs: {flexDirection: 'row', gap: 24, borderBottomWidth: StyleSheet.hairlineWidth},
  tab: {
    minHeight: 44,
    minWidth: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  tabText: {fontSize: 16},
  // Pages as wide as the screen, so that the other one can't be seen beside the margin.
  pages: {marginHorizontal: -20},
  page: {paddingHorizontal: 20, paddingTop: 2},
});
