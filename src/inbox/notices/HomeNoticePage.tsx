/*
 * Puts up to three tab pages side by side and decides which one is in front. A tab asked for by
 * the navigation replaces the current choice; without a request the first render starts with the
 * mails if some are unread. The unread count also puts a dot on the mail tab. A page is told that
 * it is focused only while both the screen and its own tab are.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {ExEventEmitter} from '../../core/ExEventEmitter';
import {viewportWidth} from '../../core/helpers/screen';
import {NIM_APPMODEL} from '../../core/registry';
import {InfoType} from '../../core/tables/enums';
import {EVENT_CHANGE_EMAIL} from '../../core/tables/eventNames';
import {LANAGER_STR} from '../../i18n/lookup';
import {IconButton} from '../../ui/kit/IconButton';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useFocused} from '../../ui/screenState';
import {useColours} from '../../ui/theme/useColours';
import {ChatMessagePage} from '../chat/ChatMessagePage';
import {openCoachChat} from '../chat/chatPartners';
import {MessagePage} from '../mails/MessagePage';
import {UnreadDot} from '../UnreadDot';
import {NoticePage} from './NoticePage';

/**
 * Notices must stay first: without a login the slice below keeps the first entry alone.
 */
const TABS = [
  {key: InfoType.Notice, label: 'info_notice', Page: NoticePage},
  {key: InfoType.Message, label: 'info_email', Page: MessagePage},
  {key: InfoType.Chat, label: 'my_chat', Page: ChatMessagePage},
] as const;

const FIRST_LAYOUT = {width: viewportWidth};
const MAILS_UNREAD = {[InfoType.Message]: {badge: () => <UnreadDot style={styles.dot} />}};

function useUnreadMails(): number {
  // The event reports later changes only, so the starting count is read from the model.
  const [sumUnRead, setSumUnRead] = useState(NIM_APPMODEL.InfoModelState.sumUnRead);
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(EVENT_CHANGE_EMAIL, setSumUnRead);
    return () => subscription.remove();
  }, []);
  return sumUnRead;
}

/** Notices, and for a member mails and chats, side by side. */
export default function HomeNoticePage({navigation}: ScreenProps<'HomeNotice'>) {
  const colours = useColours();
  const isFocused = useFocused(navigation);
  const hasUnread = useUnreadMails() > 0;
  const asked = navigation.getParam('initialRouteName');
  const [chosen, choose] = useState<string>(asked ?? (hasUnread ? InfoType.Message : InfoType.Notice));
  // Set while rendering, so React starts over with the new tab before it draws the old one. Once
  // chosen equals asked, the condition ends the repetition.
  if (asked && asked !== chosen) choose(asked);
  useEffect(() => {
    // Cleared after use: otherwise a return would switch tabs again, and the same tab couldn't be asked for twice.
    if (asked) navigation.setParams({initialRouteName: undefined});
  }, [asked, navigation]);

  const routes = TABS.slice(0, NIM_APPMODEL.isLogin ? undefined : 1).map((tab) => ({
    ...tab,
    title: LANAGER_STR(tab.label),
  }));
  // After a logout the chosen tab may be missing from routes. The notices then stand in, and
  // indexOf below can't give -1.
  const current = routes.find(({key}) => key === chosen) ?? routes[0];
  return (
    <View style={styles.page}>
      <TabPage
        lazy
        initialLayout={FIRST_LAYOUT}
        navigationState={{index: routes.indexOf(current), routes}}
        onIndexChange={(index) => choose(routes[index].key)}
        options={hasUnread ? MAILS_UNREAD : undefined}
        renderScene={({route: {key, Page}}) => <Page isFocused={isFocused && key === current.key} />}
      />
      {current.key === InfoType.Chat && (
        <IconButton
          icon="chat-processing"
          size={25}
          iconColor={colours.primary}
          aria-label={LANAGER_STR('my_coaches')}
          onPress={openCoachChat}
          style={styles.coach}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1},
  dot: {marginTop: 8, marginEnd: 4},
  coach: {position: 'absolute', top: 0, end: 6, zIndex: 2},
});
