/*
 * Lists the signed-in user's signals that have no robot and hands the tapped one to the caller.
 * Without a user it shows ListUnLoginComponent instead. The loaded rows and the sort order are
 * kept apart, and the list on screen is derived from both. Names come from the indicator
 * catalogue, which loads separately from the rows.
 */
import {useCallback, useEffect, useMemo, useState} from 'react';
import {StyleSheet} from 'react-native';

import {AccountsManage} from '../../core/AccountsManage';
import {store} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getIndicatorFactors} from '../../core/store/slices/indicatorFactor';
import {getUserInfo} from '../../core/store/slices/user';
import {ErrorCode} from '../../core/tables/errorCodes';
import {SIGNAL_SORT_TYPE} from '../../model/signals/indicatorTables';
import {loadMissingCatalogue} from '../../signals/factorCatalogue';
import {factorNameKey} from '../../signals/factors';
import {getIndicatorNameStr} from '../../signals/indicatorNames';
import {ListSeparator} from '../../signals/list/ListSeparator';
import {sortMarketPriceList} from '../../signals/list/signalOrder';
import {SignalRow} from '../../signals/list/SignalRow';
import {SignalSorters} from '../../signals/list/SignalSorters';
import {factorName} from '../../signals/log/entryTexts';
import {get_v2_as_signal_robot_list, INDICATOR_SIGNALS, type SignalRecord} from '../../signals/signalLoaders';
import {ListUnLoginComponent} from '../../ui/lists/ListUnLoginComponent';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';

interface SignalChooseProps {
  onSignalSelected: (choice: {info: SignalRecord}) => void;
}

/** The name of the signal's indicator, which the signal holds as its number in the catalogue. */
function nameOf({factorID, factorDes}: SignalRecord): string {
  // Looked up at each drawing of a row. While the catalogue lacks this factorID, the name is made
  // from factorDes instead.
  const factor = getIndicatorFactors(store.getState()).find(({id}) => id === factorID);
  return factor ? factorName(factor) : getIndicatorNameStr(factorNameKey(factorDes));
}

/**
 * The index keeps keys unique even where two rows share both numbers. It is the place in the
 * sorted list, so a row that sorting moves gets a new key.
 */
const keyOf = ({id, factorID}: SignalRecord, index: number) => `${id}-${factorID}-${index}`;

/** The user's signals on which no robot trades yet, to choose one. */
export function SignalChoose(props: SignalChooseProps) {
  const userId = useAppSelector((state) => getUserInfo(state)?.id ?? 0);
  // The key ties the list's state to the user: another account mounts a new list, which starts
  // empty and loads its own signals.
  if (userId) return <FreeSignals key={userId} {...props} />;
  return (
    <ListUnLoginComponent marginTop={200} nextRouteName="Signal" accountLength={AccountsManage.getAccounts().length} />
  );
}

function FreeSignals({onSignalSelected}: SignalChooseProps) {
  const [signals, setSignals] = useState<SignalRecord[]>([]);
  const [isRefreshing, setRefreshing] = useState(true);
  const [sortKind, setSortKind] = useState(SIGNAL_SORT_TYPE.InitValue);
  const shown = useMemo(() => sortMarketPriceList(signals, sortKind), [signals, sortKind]);
  useEffect(loadMissingCatalogue, []);
  // The flag is the request as well as the spinner. It starts as true, which makes the first load,
  // and a pull on the list sets it again. A pull during a load changes nothing, so no second
  // request runs beside the first.
  useEffect(() => {
    if (!isRefreshing) return;
    void get_v2_as_signal_robot_list(INDICATOR_SIGNALS).then((reply) => {
      // The loader has told a failure, and the rows stay as they were.
      if (reply?.code === ErrorCode.OK) setSignals(reply.data.filter(({hasBot}) => !hasBot));
      // Each reply, a failed one too, puts the list back into its initial order, and the sorters
      // show that as well.
      setSortKind(SIGNAL_SORT_TYPE.InitValue);
      setRefreshing(false);
    });
  }, [isRefreshing]);
  const choose = useCallback((info: SignalRecord) => onSignalSelected({info}), [onSignalSelected]);
  return (
    <>
      <SignalSorters sortKind={sortKind} onSort={setSortKind} />
      <RefreshListView<SignalRecord>
        data={shown}
        refreshState={isRefreshing ? RefreshState.HeaderRefreshing : RefreshState.Idle}
        onHeaderRefresh={() => setRefreshing(true)}
        renderItem={({item}) => <SignalRow signal={item} name={nameOf(item)} onPress={choose} />}
        keyExtractor={keyOf}
        initialNumToRender={10}
        ItemSeparatorComponent={ListSeparator}
        ListEmptyComponent={null}
        style={styles.list}
      />
    </>
  );
}

/**
 * The list takes the height that the sorters above it leave.
 */
const styles = StyleSheet.create({list: {flex: 1}});
