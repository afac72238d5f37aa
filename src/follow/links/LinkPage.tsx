/*
 * Frames a poster page around one `BotLink` and supplies parts for the poster itself. `LinkPage`
 * starts the link's loading when it is mounted and redraws as the link reports changes: first a
 * loading state, then the poster with its settings and buttons. An error stands above either of
 * them. The page that uses it owns the link and the poster's ref, and is told through `onMake`
 * which button was pressed.
 */
import {useEffect, useState, type ReactNode, type RefObject} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {ExKeyboardAvoidingView} from '../../ui/kit/KeyboardAvoidingView';
import {KitButton} from '../../ui/kit/KitButton';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {openGuidePage} from '../../ui/openGuidePage';
import {QrCode} from '../../ui/share/QrCode';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {buttonBar} from '../market/buttonBar';
import {FreeTag} from '../market/FreeTag';
import type {PosterUse} from '../posters/usePoster';
import type {BotLink} from './BotLink';

/** Puts the guide of the page into its header. */
export function useGuideButton(navigation: ScreenNavigation, key: string): void {
  // Setting the header changes the navigator, so it is done after rendering, and again only when
  // the page or the guide's key changes.
  useEffect(() => {
    const open = () => openGuidePage('trade_bot_tutorials', NIM_COMMONMANAGER.guideDocs(key));
    navigation.setOptions({headerRight: <KitButton onPress={open}>{LANAGER_STR('my_api_op_help')}</KitButton>});
  }, [navigation, key]);
}

interface LinkPageProps {
  link: BotLink;
  /**
   * Attached to the view around `children` alone, so the settings and buttons are not part of it.
   * That view is marked `collapsable={false}`, because Android may otherwise drop a plain layout
   * view and leave the ref without a native one.
   */
  poster: RefObject<View | null>;
  /** The settings below the poster. */
  settings: ReactNode;
  /** A button before "Save" and "Share". */
  action?: ReactNode;
  /**
   * While true the whole button bar is gone, `action` included, so no second poster can be started
   * from it.
   */
  isMaking: boolean;
  onMake: (use: PosterUse) => void;
  children: ReactNode;
}

/** A poster with a link to the owner's bots, and below it the link's terms. */
export function LinkPage({link, poster, settings, action, isMaking, onMake, children}: LinkPageProps) {
  const colours = useColours();
  // Independent of `hasLink`: when a change of the terms fails, the link remains and the message
  // appears above the poster.
  const errMsg = useWatched(link, () => link.errMsg);
  // `init` doesn't empty `followLink`, so loading again after a success keeps the poster on the
  // screen.
  const hasLink = useWatched(link, () => link.followLink !== '');
  // True from the link's construction on, so no failure is shown before the effect below has run.
  // Without a link, the end of loading means that it failed, and `reload` may try again.
  const isLoading = useWatched(link, () => link.isLoading);
  // `void` makes the effect return nothing, since React would take a returned promise for a
  // cleanup function. The caller must keep the same `BotLink` between renders, as a new one would
  // be loaded anew.
  useEffect(() => void link.init(), [link]);
  return (
    <Layout>
      <ExKeyboardAvoidingView>
        {errMsg !== '' && (
          <Text role="alert" style={[styles.error, {color: colours.warm_prompt}]}>
            {errMsg}
          </Text>
        )}
        {hasLink ? (
          <ScrollView style={styles.fill} contentContainerStyle={styles.content}>
            <View ref={poster} collapsable={false} style={[styles.poster, {backgroundColor: colours.block}]}>
              {children}
            </View>
            <View style={styles.settings}>{settings}</View>
          </ScrollView>
        ) : (
          <NotYetLoaded hasFailed={!isLoading} reload={() => void link.init()} style={styles.fill} />
        )}
        {hasLink && !isMaking && (
          <View style={buttonBar.bar}>
            {action}
            <KitButton mode="outlined" style={buttonBar.button} onPress={() => onMake('save')}>
              {LANAGER_STR('common_save')}
            </KitButton>
            <MainButton style={buttonBar.button} onPress={() => onMake('share')}>
              {LANAGER_STR('trade_bot_share')}
            </MainButton>
          </View>
        )}
      </ExKeyboardAvoidingView>
    </Layout>
  );
}

/** The app, what is offered, and whether it costs anything. */
export function PosterHead({title, isFree, children}: {title: string; isFree: boolean; children?: ReactNode}) {
  const colours = useColours();
  return (
    <View style={styles.head}>
      <Picture source={getImgByName('icon')} style={styles.icon} />
      <View style={styles.offer}>
        <Text style={[styles.title, {color: colours.lv1_title}]}>{title}</Text>
        {isFree && <FreeTag />}
      </View>
      {children}
    </View>
  );
}

/** When the poster was made. */
export function PosterTime() {
  // The initialiser runs once, so the time stays the same when the poster is redrawn, for example
  // for another period. Milliseconds become seconds: 1700000000000 gives 1700000000.
  const [now] = useState(() => Date.now() / 1000);
  return (
    <Text style={[styles.time, {color: useColours().lv2_title}]}>
      {UtilsManager.ins.showBotCreatTimeStr2(now, 'YYYY/MM/DD HH:mm')}
    </Text>
  );
}

/**
 * As a child of `LinkPage` it is mounted only once there is a link, so the code isn't drawn for an
 * empty text.
 */
export const LinkCode = ({link}: {link: BotLink}) => (
  <View style={styles.code}>
    <QrCode value={useWatched(link, () => link.followLink)} size={90} />
  </View>
);

const styles = StyleSheet.create({
  fill: {flex: 1},
  error: {padding: 12, fontWeight: 'bold', textAlign: 'center'},
  content: {alignItems: 'center', paddingVertical: 12, gap: 12},
  poster: {borderRadius: 12, overflow: 'hidden'},
  settings: {alignSelf: 'stretch', paddingHorizontal: 16},
  head: {flexDirection: 'row', gap: 10, padding: 14},
  icon: {width: 36, height: 36},
  offer: {flex: 1, gap: 4},
  title: {fontSize: 15, fontWeight: 'bold'},
  time: {fontSize: 10},
  // A code is read only on white.
  code: {padding: 7, borderRadius: 6, backgroundColor: '#FFFFFF'},
});
