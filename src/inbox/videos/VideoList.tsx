/*
 * Shows stored videos at once and fetches when there are none or when the user pulls. `stage`
 * drives it all: `load` only sets it to loading, the effect sees that and calls `fetch`, and the
 * answer moves it to shown or failed. A failure without rows gives the retry view, while one with
 * rows leaves them in place and shows a toast.
 */
import {useCallback, useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {VOVideo} from '../../model/infoRecords';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {RefreshListView, RefreshState, type RefreshListHandle} from '../../ui/lists/RefreshListView';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {VideosItem} from './VideosItem';

interface VideoListProps {
  /** The list as it was last fetched. Only an empty one is fetched at the opening. */
  stored: VOVideo[];
  /** Fetches and stores the list; gives nothing when it can't be had. */
  fetch(): Promise<VOVideo[] | undefined>;
  /** A pull takes the rows away before it fetches. */
  emptiesOnPull?: boolean;
  separatorColour?: string;
}

const renderItem = ({item}: {item: VOVideo}) => <VideosItem itemInfo={item} />;
/**
 * The same address under two `sort` values still gives two different keys.
 */
const keyOf = ({sort, videoUrl}: VOVideo) => `${sort} ${videoUrl}`;

/** A column of videos that a pull fetches anew. */
export function VideoList({stored, fetch, emptiesOnPull, separatorColour}: VideoListProps) {
  const colours = useColours();
  const list = useRef<RefreshListHandle>(null);
  // `stored` only gives the first state. A later change of the prop doesn't reach the rows.
  const [listData, setListData] = useState(stored);
  const [stage, setStage] = useState<'loading' | 'shown' | 'failed'>(stored.length ? 'shown' : 'loading');
  const isEmpty = listData.length === 0;

  useEffect(() => {
    if (stage !== 'loading') return undefined;
    let isOpen = true;
    void fetch().then((videos) => {
      // The cleanup has run by then if the page was closed or the effect started anew, and such a
      // late answer is dropped.
      if (!isOpen) return;
      // An empty array is truthy and so counts as a success. Only a missing list is a failure.
      setStage(videos ? 'shown' : 'failed');
      if (videos) {
        setListData(videos);
        list.current?.scrollToOffset({offset: 0, animated: false});
      } else if (!isEmpty) {
        Toast.show(LANAGER_STR('home_webview_loading_fail'));
      }
    });
    return () => {
      isOpen = false;
    };
  }, [stage, fetch, isEmpty]);

  const load = () => {
    // Emptying makes `isEmpty` true, so a failed pull then ends in the retry view instead of the
    // toast.
    if (emptiesOnPull) setListData([]);
    setStage('loading');
  };
  // The list takes this as a component type. A new function at each render would make React
  // remount every separator.
  const Separator = useCallback(
    () => <View style={[styles.separator, {backgroundColor: separatorColour}]} />,
    [separatorColour],
  );

  return (
    <View style={[styles.page, {backgroundColor: colours.block}]}>
      {stage === 'failed' && isEmpty ? (
        <LoadFailure onRetry={load} />
      ) : (
        <RefreshListView
          ref={list}
          data={listData}
          renderItem={renderItem}
          keyExtractor={keyOf}
          ItemSeparatorComponent={Separator}
          refreshState={stage === 'loading' ? RefreshState.HeaderRefreshing : RefreshState.Idle}
          onHeaderRefresh={load}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, justifyContent: 'center'},
  separator: {height: StyleSheet.hairlineWidth, marginHorizontal: 15, marginTop: 8},
});
