/*
 * Lays out the row at the top of the home screen and marks the buttons behind which something is
 * unread. Chats are counted from the store, while mails and support answers are read from
 * NIM_APPMODEL through a watch on the scene. These become plain booleans, which the row hands to
 * its icon buttons. The menu and the scanner are left to the owner through callbacks; the other
 * buttons navigate by themselves.
 */
import {StyleSheet, View} from 'react-native';

import {isVESPRA, NIM_GLOBAL_CFG} from '../core/config';
import {Common} from '../core/helpers/Common';
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL} from '../core/registry';
import {useAppSelector} from '../core/store/hooks';
import {getUnReadids} from '../core/store/slices/chat';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {Avatar} from '../personal/Avatar';
import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {useWatched} from '../ui/Watched';
import type {HomeScene} from './HomeScene';

interface TopBarProps {
  scene: HomeScene;
  onOpenMenu: () => void;
  onScan: () => void;
}

/** The personal menu, the search, the scanner, and the buttons for support, messages and chats. */
export function TopBar({scene, onOpenMenu, onScan}: TopBarProps) {
  const colours = useColours();
  // This marks the message button and also chooses the page it opens. With both a chat and a mail
  // unread, the chat wins and the button opens on Chat; with mails alone, or nothing unread, it
  // opens on Notice.
  const hasChats = useAppSelector(getUnReadids).length > 0;
  // The count isn't part of the scene, although the scene is what is watched: the function reads
  // it afresh from NIM_APPMODEL. The same goes for the support answers.
  const hasMails = useWatched(scene, () => NIM_APPMODEL.InfoModelState.sumUnRead > 0);
  const hasAnswers = useWatched(scene, () => NIM_APPMODEL.MyFeedBackModelState.sumUnRead > 0);
  return (
    <View style={[styles.bar, {marginTop: NIM_GLOBAL_CFG.OFFSET_TOP}]}>
      <Touchable aria-label={LANAGER_STR('my_info_title')} onPress={onOpenMenu} style={styles.avatar}>
        <Avatar source={Common.updateAvatar()} size={30} />
      </Touchable>
      <Touchable
        aria-label={LANAGER_STR('common_searching')}
        onPress={() => rootNavigate('HomeSearch')}
        style={styles.search}>
        <View style={[styles.field, {backgroundColor: colours.block}]}>
          <SvgImg source="search" svgStyle={{stroke: colours.lv4_title}} style={styles.searchIcon} />
          <Text numberOfLines={1} style={[styles.searchText, {color: colours.lv4_title}]}>
            {LANAGER_STR('common_searching')}
          </Text>
        </View>
      </Touchable>
      {!isVESPRA() && <BarButton icon="withdraw_scan_share" label="my_scan_name" onPress={onScan} />}
      <BarButton
        icon="custom_service"
        label="my_customer"
        isMarked={hasAnswers}
        onPress={() => rootNavigate('FeedBack')}
      />
      <BarButton
        icon="message_normal"
        label="home_notice"
        isMarked={hasMails || hasChats}
        onPress={() => rootNavigate('HomeNotice', {initialRouteName: hasChats ? 'Chat' : 'Notice'})}
      />
      <BarButton icon="social" label="my_feedback_type7" onPress={() => rootNavigate('MySocialService')} />
    </View>
  );
}

interface BarButtonProps {
  icon: string;
  /** Key of what a screen reader says. */
  label: TextKey;
  /** Shows a dot: something is unread. */
  isMarked?: boolean;
  onPress: () => void;
}

/**
 * The button shows no text, so the label is the only name a screen reader gets. It is a text key
 * and is looked up here, which means callers must not pass translated text.
 */
function BarButton({icon, label, isMarked = false, onPress}: BarButtonProps) {
  const colours = useColours();
  return (
    <Touchable aria-label={LANAGER_STR(label)} onPress={onPress} style={styles.button}>
      <SvgImg source={icon} style={styles.icon} />
      {isMarked && (
        <View style={[styles.mark, {backgroundColor: colours.mode2_bgcolor, borderColor: colours.background}]} />
      )}
    </Touchable>
  );
}

/**
 * The touchables fill the bar's height of 44 points although the drawings in them are smaller, so
 * a tap beside an icon still counts. The mark is placed absolutely and doesn't shift its icon when
 * it appears. Its border has the colour of the background and takes 1.5 points on each side, which
 * leaves a dot 7 points across.
 */
const styles = StyleSheet.create({
  bar: {height: 44, flexDirection: 'row', alignItems: 'center', paddingStart: 10, paddingEnd: 7},
  avatar: {width: 40, height: 44, alignItems: 'center', justifyContent: 'center'},
  search: {flex: 1, height: 44, justifyContent: 'center', paddingHorizontal: 6},
  field: {height: 30, borderRadius: 15, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12},
  searchIcon: {width: 16, height: 16},
  searchText: {flexShrink: 1, fontSize: 13},
  button: {width: 40, height: 44, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 25, height: 25},
  mark: {position: 'absolute', top: 9, end: 6, width: 10, height: 10, borderRadius: 5, borderWidth: 1.5},
});
