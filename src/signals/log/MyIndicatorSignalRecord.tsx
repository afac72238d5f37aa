/*
 * Shows log entries page by page, with a filter in a drawer. One SignalLog lives as long as the
 * screen and holds the pages and the filter; the route's parameters tell it what to load, and
 * usePagedList turns its pages into props for the list. The screen itself keeps what concerns only
 * the display: the open drawer, the unfolded rows and the factor names. A new search closes the
 * drawer and returns to the top before the log is asked again.
 */
import {useCallback, useEffect, useMemo, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {store} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getIndicatorFactors} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR} from '../../i18n/lookup';
import type {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {FilterButton} from '../../ui/kit/CornerButton';
import {NoData} from '../../ui/lists/NoData';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {usePagedList} from '../../ui/lists/PagedList';
import {RefreshListView, RefreshState, type RefreshListHandle} from '../../ui/lists/RefreshListView';
import {useKeptPlace} from '../../ui/lists/useKeptPlace';
import type {ScreenProps} from '../../ui/navigationTypes';
import {addBackListener} from '../../ui/overlay/backButton';
import {Drawer} from '../../ui/overlay/Drawer';
import {useShown} from '../../ui/screenState';
import {loadMissingCatalogue} from '../factorCatalogue';
import {FACTOR_KIND} from '../factors';
import {ListSeparator} from '../list/ListSeparator';
import {get_v2_as_auth_factor_list} from '../signalLoaders';
import {getIndicatorFactorList} from '../signalSelectors';
import {factorName} from './entryTexts';
import {MyIndicatorSignalRecordFilter} from './MyIndicatorSignalRecordFilter';
import {SignalLog} from './SignalLog';
import {SignalLogRow} from './SignalLogRow';

/** The catalogue id of a factor that the filter doesn't offer when it loads the factors itself. */
const UNOFFERED_FACTOR = 36;

/** The log of what the user's signals fired: of all of them, or of one. */
export default function MyIndicatorSignalRecord({navigation}: ScreenProps<'MyIndicatorSignalRecord'>) {
  // The initializer runs once per mount. A log made anew on each render would lose its pages and
  // the filter's settings.
  const [log] = useState(() => new SignalLog(navigation.isFocused));
  const [timeZone] = useState(() => ServerInterfaceManager.ins.TimeZone);
  const [isFilterOpen, setFilterOpen] = useState(false);
  // Kept here by entry id and not in the rows, so that a row which the list unmounts while
  // scrolling is still unfolded when it comes back.
  const [unfolded, setUnfolded] = useState<readonly number[]>([]);
  const names = useFactorNames();
  const list = useRef<RefreshListHandle>(null);
  const showFirstRow = useCallback(() => list.current?.scrollToOffset({offset: 0, animated: false}), []);

  // A notification can open the log while it is open already, and may be about any signal.
  const info = navigation.getParam('info');
  // A notification takes precedence: with `info` set, the signal's id is ignored and the log isn't
  // narrowed to one signal.
  const robotID = info ? undefined : navigation.getParam('signalRobotId');
  // The old scroll position belonged to other entries, so a change of subject starts at the first
  // row.
  useEffect(showFirstRow, [info, robotID, showFirstRow]);
  const load = useCallback(() => log.show(robotID, info), [log, info, robotID]);
  const paging = usePagedList(log.pages, useShown(navigation), load);
  const place = useKeptPlace(paging.data);

  useEffect(() => {
    // Toggling through the previous value lets the button be set once and still work, without the
    // effect depending on `isFilterOpen`.
    navigation.setOptions({headerRight: <FilterButton onPress={() => setFilterOpen((isOpen) => !isOpen)} />});
  }, [navigation]);
  // Stays registered while the search screen covers the log, so that the chooser, registered later, is asked first.
  useEffect(() => {
    if (!isFilterOpen) return undefined;
    // Returning true keeps the back press from going further, so it closes only the drawer. While
    // another screen is in front, the drawer stays open and the press is left to others.
    return addBackListener(() => {
      if (navigation.isFocused()) setFilterOpen(false);
      return navigation.isFocused();
    });
  }, [isFilterOpen, navigation]);

  // With 4 and 7 unfolded, a tap on 4 leaves 7, and a tap on 9 then gives 7 and 9. A new array is
  // made each time because React compares state by identity, and the callback itself never
  // changes.
  const onOpenDetail = useCallback(
    (id: number) => setUnfolded((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id])),
    [],
  );
  // Made anew on each render, since it reads `names`, `unfolded` and `info`; a kept function would
  // draw rows with old values.
  const renderItem = ({item}: {item: SignalLogEntry}) => (
    <SignalLogRow
      entry={item}
      factor={names.get(item.factorID) ?? ''}
      timeZone={timeZone}
      isMarked={item.id === info?.id}
      detailVisible={unfolded.includes(item.id)}
      onOpenDetail={onOpenDetail}
      onPress={log.onItemPress}
    />
  );
  // The drawer's content edits under `log.filter`, which belongs to the log, so onSearch needs no
  // arguments.
  const search = () => {
    setFilterOpen(false);
    showFirstRow();
    log.onSearch();
  };
  // With no rows, a failure is shown in the middle of the list, so the footer is set to null to
  // avoid a second message. With rows, undefined leaves the footer to the list's default.
  return (
    <View style={styles.fill}>
      <RefreshListView<SignalLogEntry>
        ref={list}
        {...paging}
        {...place}
        renderItem={renderItem}
        initialNumToRender={10}
        ItemSeparatorComponent={ListSeparator}
        ListEmptyComponent={
          <View style={styles.noRows}>
            {paging.refreshState === RefreshState.Failure && <LoadFailure onRetry={log.pages.refresh} />}
            {paging.refreshState === RefreshState.EmptyData && <NoData />}
          </View>
        }
        footerEmptyDataComponent={null}
        footerFailureComponent={paging.data.length === 0 ? null : undefined}
        style={styles.fill}
      />
      <Drawer
        visible={isFilterOpen}
        edge="end"
        swipe
        width={wp(80)}
        label={LANAGER_STR('trade_log_filter')}
        onRequestClose={() => setFilterOpen(false)}>
        <MyIndicatorSignalRecordFilter filter={log.filter} navigation={navigation} onSearch={search} />
      </Drawer>
    </View>
  );
}

/** The factors' names by catalogue id. The filter's list lacks the patterns, so the whole catalogue is loaded too. */
function useFactorNames(): Map<number, string> {
  const indicators = useAppSelector(getIndicatorFactorList);
  const catalogue = useAppSelector(getIndicatorFactors);
  // The store is read directly so that the effect can run once per mount without depending on the
  // list. Factors that are already there aren't asked for again, but the catalogue is checked in
  // either case.
  useEffect(() => {
    if (getIndicatorFactorList(store.getState()).length === 0) {
      void get_v2_as_auth_factor_list({pageNum: 0, kind: FACTOR_KIND.INDICATOR}, [UNOFFERED_FACTOR]);
    }
    loadMissingCatalogue();
  }, []);
  // Later entries of a Map replace earlier ones, so where both lists know an id, the catalogue's
  // name counts. Until a name has loaded, its row gets an empty text.
  return useMemo(
    () => new Map([...indicators, ...catalogue].map((factor) => [factor.id, factorName(factor)])),
    [indicators, catalogue],
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  noRows: {marginTop: 100},
});
