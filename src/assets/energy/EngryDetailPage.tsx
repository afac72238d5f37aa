import {useState} from 'react';
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {NimQColors} from '../../ui/theme/NimQColors';
import {EnergyRecordList} from './EnergyRecordList';
import {EnergyRecords} from './EnergyRecords';
import {EngryLogFilter, type EnergyQuery} from './EngryLogFilter';
import {FilteredPage} from './FilteredPage';

const TABS = [
  {key: 'ConsumeEngryLog', label: 'assets_energy_record'},
  {key: 'PrestoreEngryLog', label: 'assets_consume_record'},
] as const;

/** Two tabs under one filter. The first has no page: the log of fees is a screen with a filter of its own. */
export default function EngryDetailPage({navigation}: ScreenProps<'EngryDetail'>) {
  const [filter] = useState(() => new EngryLogFilter());
  const [records] = useState(() => new EnergyRecords());
  const [index, setIndex] = useState(0);
  const search = ({startTime, endTime}: EnergyQuery) => {
    if (TABS[index]?.key === 'PrestoreEngryLog') records.searchByTime(startTime, endTime);
  };
  return (
    <FilteredPage navigation={navigation} filter={filter} onItemSelected={search}>
      <TabPage
        lazy
        // A swipe belongs to the filter.
        swipeEnabled={false}
        navigationState={{index, routes: TABS.map(({key, label}) => ({key, title: LANAGER_STR(label)}))}}
        onIndexChange={setIndex}
        tabBarProp={{activeColor: NimQColors.MAIN_RED, inactiveColor: '#666666', indicatorStyle: styles.mark}}
        renderScene={({route}) => route.key === 'PrestoreEngryLog' && <EnergyRecordList records={records} />}
      />
    </FilteredPage>
  );
}

const styles = StyleSheet.create({
  mark: {width: 40, height: 4, marginLeft: 12, borderRadius: 2, backgroundColor: NimQColors.MAIN_RED},
});
