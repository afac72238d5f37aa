import {useCallback, useEffect, useMemo, useRef, useState} from 'react';
import {StyleSheet, View, type FlatList, type ListRenderItemInfo} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {KitActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {IconButton} from '../../ui/kit/IconButton';
import {GestureListView} from '../../ui/lists/GestureListView';
import {ListFooter} from '../../ui/lists/ListFooter';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {RefreshState} from '../../ui/lists/RefreshState';
import {useColours} from '../../ui/theme/useColours';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import {useWatched} from '../../ui/Watched';
import type {ChatMessageRecord} from './chatRecords';
import type {Conversation} from './Conversation';
import {MessageRow} from './MessageRow';

/** So far from the newest message, a button leads back to it. */
const FAR_BACK = 200;
const DAY = 86400;

const keyOf = ({_id}: ChatMessageRecord) => _id;
const dayNumber = (message?: ChatMessageRecord) => message && Math.floor(message.created_at / DAY);

/** The messages from the bottom up. Scrolling to the oldest asks for earlier ones. */
export function MessageList({conversation}: {conversation: Conversation}) {
  const colours = useColours();
  const messages = useWatched(conversation, () => conversation.messages);
  const isLost = useWatched(conversation, () => conversation.history === 'failed' && messages.length === 0);
  const isKeyboardShown = useKeyboardShown();
  const [isFarBack, setFarBack] = useState(false);
  const list = useRef<FlatList<ChatMessageRecord>>(null);

  const showNewest = useCallback(() => list.current?.scrollToOffset({offset: 0, animated: false}), []);
  const newest = messages[0]?._id;
  useEffect(() => void showNewest(), [showNewest, newest]);
  useEffect(() => void (isKeyboardShown && showNewest()), [showNewest, isKeyboardShown]);

  const renderItem = useCallback(
    ({item, index}: ListRenderItemInfo<ChatMessageRecord>) => (
      <MessageRow
        message={item}
        beginsDay={dayNumber(item) !== dayNumber(messages[index + 1])}
        conversation={conversation}
      />
    ),
    [conversation, messages],
  );
  const earlier = useMemo(() => <Earlier conversation={conversation} />, [conversation]);

  if (isLost) {
    return (
      <View style={styles.failure}>
        <LoadFailure onRetry={conversation.retry} />
      </View>
    );
  }
  return (
    <View style={styles.fill}>
      <GestureListView<ChatMessageRecord>
        ref={list}
        inverted
        role="list"
        data={messages}
        renderItem={renderItem}
        keyExtractor={keyOf}
        initialNumToRender={16}
        onEndReached={conversation.loadEarlier}
        onEndReachedThreshold={0.5}
        onScroll={({nativeEvent}) => setFarBack(nativeEvent.contentOffset.y > FAR_BACK)}
        scrollEventThrottle={50}
        keyboardShouldPersistTaps="handled"
        ListFooterComponent={earlier}
        style={styles.fill}
        contentContainerStyle={[styles.content, !isKeyboardShown && styles.atTop]}
      />
      {isFarBack && (
        <IconButton
          icon="chevron-down"
          aria-label={LANAGER_STR('chat_newest')}
          onPress={showNewest}
          style={[styles.newest, {backgroundColor: colours.background, borderColor: colours.assist_line}]}
        />
      )}
    </View>
  );
}

/** Above the oldest message. It keeps its height, so that the messages don't jump when a page is asked for. */
function Earlier({conversation}: {conversation: Conversation}) {
  const {primary} = useColours();
  const history = useWatched(conversation, () => conversation.history);
  const hasMessages = useWatched(conversation, () => conversation.messages.length > 0);
  if (history === 'failed') return <ListFooter state={RefreshState.Failure} onPress={conversation.retry} />;
  return (
    <View style={styles.earlier}>
      {history === 'loading' && hasMessages && <KitActivityIndicator size={18} color={primary} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  failure: {flex: 1, justifyContent: 'center'},
  content: {flexGrow: 1, paddingTop: 6},
  // The list is upside down: its end is at the top.
  atTop: {justifyContent: 'flex-end'},
  earlier: {height: 24, alignItems: 'center', justifyContent: 'center'},
  newest: {position: 'absolute', end: 12, bottom: 12, borderRadius: 22, borderWidth: 1},
});
