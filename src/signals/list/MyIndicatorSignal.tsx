/*
 * Loads the user's signals into the store, sorts them for display and chooses what stands in place
 * of an empty list. Coming into view, a raised refresh flag and a pull each send the same request,
 * and all of them end in `loaded`, which settles the local state and lowers the flag. The rows
 * themselves are read from the store, never from the reply. Visitors get the sign-in component
 * instead of the list.
 */
import {useCallback, useEffect, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {AccountsManage} from '../../core/AccountsManage';
import {isVESPRA} from '../../core/config';
import {store} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {setIndicatorSignalListRefreshing} from '../../core/store/slices/signal';
import {getUserInfo} from '../../core/store/slices/user';
import {ErrorCode} from '../../core/tables/errorCodes';
import {SIGNAL_SORT_TYPE} from '../../model/signals/indicatorTables';
import {ListUnLoginComponent} from '../../ui/lists/ListUnLoginComponent';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';
import {FACTOR_KIND} from '../factors';
import {
  get_v2_as_auth_factor_list,
  get_v2_as_signal_robot_list,
  INDICATOR_SIGNALS,
  type SignalRecord,
} from '../signalLoaders';
import {getIndicatorSignalList, getIndicatorSignalListRefreshing} from '../signalSelectors';
import {GotoCreateBtn} from './GotoCreateBtn';
import {ListSeparator} from './ListSeparator';
import {sortMarketPriceList} from './signalOrder';
import {SignalRow} from './SignalRow';
import {SignalSorters} from './SignalSorters';

const askForSignals = () => get_v2_as_signal_robot_list(INDICATOR_SIGNALS);
const renderItem = ({item}: {item: SignalRecord}) => <SignalRow signal={item} />;
/**
 * The index keeps keys unique even when two rows share both ids. In return, a signal that sorting
 * moves to another place gets another key.
 */
const keyOf = ({id, factorID}: SignalRecord, index: number) => `${id}-${factorID}-${index}`;

/** The user's signals with their statistics. They load whenever people come to see them, or the store's flag is raised. */
export function MyIndicatorSignal({isShown}: {isShown: boolean}) {
  // A visitor counts as 0. As the id is also the list's key, a change of user mounts a new
  // SignalList, so the sort order and load result of the previous user don't carry over.
  const userId = useAppSelector((state) => getUserInfo(state)?.id ?? 0);
  // `void` makes the effect return undefined, as React would otherwise take the promise for a
  // clean-up function.
  useEffect(() => void get_v2_as_auth_factor_list({pageNum: 0, kind: FACTOR_KIND.INDICATOR}), []);
  return <SignalList key={userId} isShown={isShown} isMember={userId !== 0} />;
}

function SignalList({isShown, isMember}: {isShown: boolean; isMember: boolean}) {
  const signals = useAppSelector(getIndicatorSignalList);
  const isRefreshing = useAppSelector(getIndicatorSignalListRefreshing);
  const [lastLoad, setLastLoad] = useState<'succeeded' | 'failed'>();
  const [isPulled, setPulled] = useState(false);
  const [sortKind, setSortKind] = useState(SIGNAL_SORT_TYPE.InitValue);
  const shown = useMemo(() => sortMarketPriceList(signals, sortKind), [signals, sortKind]);

  // A missing reply counts as failed, like one with another code. Lowering the flag matters after
  // every load: if it stayed raised, raising it again would change nothing and the effect below
  // wouldn't run. The callback must keep its identity, since both effects depend on it and would
  // otherwise send a request after each render.
  const loaded = useCallback((reply: {code: number} | undefined) => {
    setLastLoad(reply?.code === ErrorCode.OK ? 'succeeded' : 'failed');
    setPulled(false);
    store.dispatch(setIndicatorSignalListRefreshing(false));
  }, []);
  useEffect(() => {
    if (isShown) void askForSignals().then(loaded);
  }, [isShown, loaded]);
  // This one doesn't look at `isShown`, so a raised flag loads the list in the background too.
  useEffect(() => {
    if (isRefreshing) void askForSignals().then(loaded);
  }, [isRefreshing, loaded]);
  // A pull also drops the chosen column, so the reloaded list appears in the order of the store.
  // The retry button takes the same path.
  const pull = () => {
    setPulled(true);
    setSortKind(SIGNAL_SORT_TYPE.InitValue);
    void askForSignals().then(loaded);
  };

  // This return has to stay below the hooks, because React needs the same hooks in each render,
  // whether or not a user is signed in.
  if (!isMember) {
    return (
      <ListUnLoginComponent
        marginTop={200}
        nextRouteName={isVESPRA() ? 'Signal' : 'MySignal'}
        accountLength={AccountsManage.getAccounts().length}
      />
    );
  }
  // Without a pull, the spinner shows only until the first load ends, and only if the store has no
  // signals. With 3 stored signals the rows stay and are replaced quietly; with none, the spinner
  // also holds back the offer to create one.
  const isWaiting = isPulled || (!lastLoad && signals.length === 0);
  const failure = (
    <View style={styles.failure}>
      <LoadFailure onRetry={pull} />
    </View>
  );
  return (
    <>
      <SignalSorters sortKind={sortKind} onSort={setSortKind} />
      <RefreshListView<SignalRecord>
        data={shown}
        refreshState={isWaiting ? RefreshState.HeaderRefreshing : RefreshState.Idle}
        onHeaderRefresh={pull}
        renderItem={renderItem}
        keyExtractor={keyOf}
        initialNumToRender={10}
        ItemSeparatorComponent={ListSeparator}
        ListEmptyComponent={isWaiting ? null : lastLoad === 'failed' ? failure : <GotoCreateBtn />}
        style={styles.list}
      />
    </>
  );
}

const styles = StyleSheet.create({
  list: {flex: 1},
  failure: {marginTop: 200},
});
