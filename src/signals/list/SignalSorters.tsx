/*
 * Makes one sort button for each entry of SORT_COLUMNS. It keeps no state: a tap passes the
 * current kind and the column to randmSort and hands the result to the parent, which has to give
 * it back as `sortKind`.
 */
import {StyleSheet, View} from 'react-native';

import {SortButton} from '../../market/list/SortButton';
import type {SIGNAL_SORT_TYPE} from '../../model/signals/indicatorTables';
import {useColours} from '../../ui/theme/useColours';
import {randmSort, SORT_COLUMNS} from './signalOrder';

interface SignalSortersProps {
  sortKind: SIGNAL_SORT_TYPE;
  onSort: (kind: SIGNAL_SORT_TYPE) => void;
}

/** The head of a list of signals, by whose figures it is sorted. */
export function SignalSorters({sortKind, onSort}: SignalSortersProps) {
  const colours = useColours();
  return (
    <View style={styles.sorters}>
      {SORT_COLUMNS.map((column, place) => (
        <SortButton
          key={column.title}
          title={column.title}
          keys={column.kinds}
          sortType={sortKind}
          colours={colours}
          style={place === 2 && styles.secondGroup}
          onPress={() => onSort(randmSort(sortKind, column))}
        />
      ))}
    </View>
  );
}

/**
 * The automatic margin before the third button takes up the free width, which leaves two columns
 * at the start and two at the end.
 */
const styles = StyleSheet.create({
  sorters: {flexDirection: 'row', paddingHorizontal: 11},
  secondGroup: {marginStart: 'auto'},
});
