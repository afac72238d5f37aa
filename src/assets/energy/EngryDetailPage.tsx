/*
 * Keeps two record lists side by side and passes the filter's answer to the one whose tab is open.
 * The other list keeps its own rows and period until it is searched itself. Both tabs share the
 * filter that belongs to the `FeeLog`, and `FilteredPage` decides when its answer arrives.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';

import {lastDays} from '../../core/helpers/serviceTime';
import {LANAGER_STR} from '../../i18n/lookup';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {NimQColors} from '../../ui/theme/NimQColors';
import {EnergyRecordList} from './EnergyRecordList';
import {EnergyRecords} from './EnergyRecords';
import type {EnergyQuery} from './EngryLogFilter';
import {FeeLog} from './FeeLog';
import {FilteredPage} from './FilteredPage';
import {FeeLogTable} from './HomeConsumeEngryLog';

/**
 * `index` counts in this order, and the keys decide both which list is drawn and which one is
 * searched.
 */
const TABS = [
  {key: 'ConsumeEngryLog', label: 'assets_energy_record'},
  {key: 'PrestoreEngryLog', label: 'assets_consume_record'},
] as const;

/** The fees of the bots and the purchases of energy, as two tabs under one filter. */
export default function EngryDetailPage({navigation}: ScreenProps<'EngryDetail'>) {
  // The initialiser runs once, so rows and choices outlive every redraw of the page.
  const [fees] = useState(() => new FeeLog());
  const [records] = useState(() => new EnergyRecords());
  const [index, setIndex] = useState(0);
  const isShown = useShown(navigation);
  const search = (query: EnergyQuery) => {
    // This list takes only the days; market, direction and strategy don't apply to it. `lastDays`
    // is called inside the function, so a later reload reckons the period afresh.
    if (TABS[index]?.key === 'PrestoreEngryLog') records.searchByTime(() => lastDays(query.selectedDays));
    else fees.search(query);
  };
  return (
    <FilteredPage navigation={navigation} filter={fees.filter} onItemSelected={search}>
      <TabPage
        lazy
        // A swipe belongs to the filter.
        swipeEnabled={false}
        navigationState={{index, routes: TABS.map(({key, label}) => ({key, title: LANAGER_STR(label)}))}}
        onIndexChange={setIndex}
        tabBarProp={{activeColor: NimQColors.MAIN_RED, inactiveColor: '#666666', indicatorStyle: styles.mark}}
        renderScene={({route: {key}}) => {
          // At most one of the two lists is told that it is in sight, and none while the page
          // itself is hidden.
          const isInSight = isShown && TABS[index]?.key === key;
          if (key === 'PrestoreEngryLog') return <EnergyRecordList records={records} isShown={isInSight} />;
          return <FeeLogTable log={fees} isShown={isInSight} />;
        }}
      />
    </FilteredPage>
  );
}

const styles = StyleSheet.create({
  mark: {width: 40, height: 4, marginLeft: 12, borderRadius: 2, backgroundColor: NimQColors.MAIN_RED},
});
