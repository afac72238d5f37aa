/*
 * Lays a filter drawer over any content and reports the filter's answer to the owner. The owner
 * supplies the filter and acts on the query; this component holds only whether the drawer is open
 * and the timer that delays the answer.
 */
import {useEffect, useRef, useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {FilterDrawer} from '../../ui/filter/FilterPanel';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {DRAWER_TIMES, useSwipeToOpen} from '../../ui/overlay/Drawer';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {useFocused} from '../../ui/screenState';
import {useHeaderIcon} from '../useHeaderIcon';
import type {EnergyQuery, EngryLogFilter} from './EngryLogFilter';

interface FilteredPageProps {
  navigation: ScreenNavigation;
  filter: EngryLogFilter;
  /** Hears the filter's answer once the drawer has closed. */
  onItemSelected: (query: EnergyQuery) => void;
  children: ReactNode;
}

/** A page under the energy logs' filter, which opens by the header's button or by a swipe from the edge. */
export function FilteredPage({navigation, filter, onItemSelected, children}: FilteredPageProps) {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  useHeaderIcon(navigation, 'filter_icon', 'trade_log_filter', () => setOpen(!isOpen));
  // Back closes the drawer only while it is open on the focused page.
  useBackPress(close, useFocused(navigation) && isOpen);
  const swipe = useSwipeToOpen(() => setOpen(true));
  useEffect(() => void filter.loadKinds(), [filter]);

  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Leaving the page within the delay drops the answer, so no search starts for a page that is
  // gone.
  useEffect(() => () => clearTimeout(closing.current), []);
  const search = (query: EnergyQuery) => {
    close();
    // A second answer within the delay replaces the first, so only one search follows.
    clearTimeout(closing.current);
    // The wait lets the drawer slide out before the search clears and reloads the list.
    closing.current = setTimeout(() => onItemSelected(query), DRAWER_TIMES.leave);
  };
  return (
    <View style={styles.page}>
      <View {...swipe} style={styles.page}>
        {children}
      </View>
      <FilterDrawer isOpen={isOpen} onClose={close} filter={filter} onSearch={search} />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1}});
