/*
 * Draws a paged list whose rows share one height, so positions are calculated and not measured.
 * The caller's props pass through to `RefreshListView`, but those set here come after the spread
 * and win. While there are no rows, `NoRows` takes the middle of the screen and turns the refresh
 * state into a spinner, a retry or a hint.
 */
import {useCallback} from 'react';
import {StyleSheet, View} from 'react-native';

import {KitActivityIndicator} from '../ui/kit/ActivityIndicator';
import {Touchable} from '../ui/kit/Touchable';
import {NoData} from '../ui/lists/NoData';
import {LoadFailure} from '../ui/lists/LoadFailure';
import {RefreshListView, RefreshState, type RefreshListViewProps} from '../ui/lists/RefreshListView';
import {useColours} from '../ui/theme/useColours';

interface InboxListProps<Row> extends RefreshListViewProps<Row> {
  /**
   * Must match the drawn height, or scrolling lands beside the rows: at 80, row 3 is taken to
   * start at 240.
   */
  rowHeight: number;
  onHeaderRefresh: () => void;
}

const keyOf = ({id}: {id: number}) => String(id);

/** Notices, mails, chats or tickets: rows of one height that come in pages. */
export function InboxList<Row extends {id: number}>({rowHeight, ...list}: InboxListProps<Row>) {
  const getItemLayout = useCallback(
    (_: unknown, index: number) => ({index, length: rowHeight, offset: rowHeight * index}),
    [rowHeight],
  );
  // The first draw covers about 800 points but at least 6 rows: height 80 gives 10, height 200
  // gives 6. With no rows the footer's failure part is null, since `NoRows` already offers the
  // retry.
  return (
    <RefreshListView<Row>
      {...list}
      keyExtractor={keyOf}
      getItemLayout={getItemLayout}
      initialNumToRender={Math.max(6, Math.ceil(800 / rowHeight))}
      ListEmptyComponent={<NoRows state={list.refreshState} onRetry={list.onHeaderRefresh} />}
      footerEmptyDataComponent={null}
      footerFailureComponent={list.data.length === 0 ? null : undefined}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

function NoRows({state, onRetry}: {state: RefreshState; onRetry: () => void}) {
  const colours = useColours();
  return (
    <View style={styles.middle}>
      {state === RefreshState.Idle && <KitActivityIndicator color={colours.primary} />}
      {state === RefreshState.Failure && <LoadFailure onRetry={onRetry} />}
      {state === RefreshState.EmptyData && (
        <Touchable onPress={onRetry}>
          <NoData />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: {flex: 1, marginTop: 4},
  content: {flexGrow: 1},
  middle: {flex: 1, justifyContent: 'center', paddingBottom: 60},
});
