/*
 * Shows the rows of one `ChatList` and lets it load and poll while the screen is in front and this
 * page has the focus. Changes in the list reach the screen through `useWatched`; pulling down and
 * scrolling to the end go back to `list.pages`. A pressed row hands its record to `list.open`,
 * which navigates and reports an unread chat as read.
 */
import {memo, useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {Touchable} from '../../ui/kit/Touchable';
import {useInFront} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {InboxList} from '../InboxList';
import {UnreadDot} from '../UnreadDot';
import {ChatAvatar} from './ChatAvatar';
import {ChatList} from './ChatList';
import {isSelfUnRead, otherNickName, otherUserInfo} from './chatPartners';
import type {ChatRecord} from './chatRecords';
import {avatarAddress} from './readChats';

/**
 * Given to the list as well as to the row's style: the two must agree, or the rows won't lie where
 * the list reckons them.
 */
const ROW_HEIGHT = 56;

/** The member's chats, the latest first. */
export function ChatMessagePage({isFocused}: {isFocused: boolean}) {
  // The initialiser runs on the first render alone, so later renders keep the same rows, pages and
  // watchers.
  const [list] = useState(() => new ChatList());
  // The hook stands before `&&`, so it is called on every render whatever `isFocused` says.
  const isShown = useInFront() && isFocused;
  // `show` gives its own stop function, which becomes the effect's cleanup; coming back loads the
  // first page again.
  useEffect(() => (isShown ? list.show() : undefined), [list, isShown]);
  // A stable function, together with `memo` on the row and records that `merge` leaves untouched,
  // spares unchanged rows a render.
  const renderItem = useCallback(
    ({item}: {item: ChatRecord}) => <ChatItem itemInfo={item} onPress={list.open} />,
    [list],
  );
  return (
    <InboxList
      data={useWatched(list, () => list.listData)}
      refreshState={useWatched(list, () => list.refreshState)}
      onHeaderRefresh={list.pages.refresh}
      onFooterRefresh={list.pages.loadMore}
      rowHeight={ROW_HEIGHT}
      renderItem={renderItem}
    />
  );
}

interface ChatItemProps {
  itemInfo: ChatRecord;
  onPress: (chat: ChatRecord) => void;
}

const ChatItem = memo(function ChatItem({itemInfo, onPress}: ChatItemProps) {
  const colours = useColours();
  const partner = otherUserInfo(itemInfo);
  // May be missing; the row then has neither time nor text. `created_at` counts seconds, hence the
  // factor of 1000 below.
  const latest = itemInfo.lastChatDetail;
  return (
    <Touchable onPress={() => onPress(itemInfo)} style={styles.row}>
      <View>
        <ChatAvatar uri={avatarAddress(partner.avatar)} size={42} />
        {isSelfUnRead(itemInfo) && <UnreadDot style={styles.dot} />}
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
            {otherNickName(partner)}
          </Text>
          <Text style={[styles.time, {color: colours.lv4_title}]}>
            {latest && UtilTimeEx.getDateToStringShort(latest.created_at * 1000, '', 'YYYY/MM/DD HH:mm')}
          </Text>
        </View>
        <Text numberOfLines={2} style={[styles.latest, {color: colours.lv3_title}]}>
          {latest?.text}
        </Text>
      </View>
    </Touchable>
  );
});

/**
 * A name line of 20 and two text lines of 15 make 50, which fits into the row's 56.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 15},
  dot: {position: 'absolute', top: -2, end: -2},
  texts: {flex: 1},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flex: 1, fontSize: 15, lineHeight: 20, fontWeight: 'bold'},
  time: {fontSize: 11},
  latest: {minHeight: 15, fontSize: 12, lineHeight: 15},
});
