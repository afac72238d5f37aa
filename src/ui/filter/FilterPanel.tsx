/*
 * Draws an OrderFilter as a drawer of chips and hands the resulting query to its owner. A tap
 * writes into the filter object, and the components read the choices back through useWatched, so
 * none of them are kept in component state. The owner hears nothing of single taps; onSearch runs
 * only from the two buttons at the bottom.
 */
import {useEffect} from 'react';
import {ScrollView, StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useWatched} from '../Watched';
import {Common} from '../../core/helpers/Common';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {ENERGY_LOG_Cryto} from '../../core/tables/enums';
import {Checkbox} from '../kit/Checkbox';
import {Drawer} from '../overlay/Drawer';
import {Choice, FilterButtons, FilterDays, FilterSection} from './filterParts';
import {DIRECTIONS, LOG_DAYS, type OrderFilter} from './OrderFilter';

interface FilterPanelProps<Query> {
  filter: OrderFilter<Query>;
  /** Hears "Search" and "Reset". The drawer doesn't close by itself. */
  onSearch: (query: Query) => void;
}

interface FilterDrawerProps<Query> extends FilterPanelProps<Query> {
  isOpen: boolean;
  onClose: () => void;
  backdropColor?: string;
}

/** The filter panel, sliding in over the log that it narrows. */
export function FilterDrawer<Query>({isOpen, onClose, backdropColor, ...panel}: FilterDrawerProps<Query>) {
  // The drawer keeps its own props, and the rest go on to the panel untouched.
  return (
    <Drawer
      visible={isOpen}
      edge="end"
      label={LANAGER_STR('trade_log_filter')}
      swipe
      width={Common.OPEN_MENU_OFFSET_WIDTH()}
      backdropColor={backdropColor}
      onRequestClose={onClose}>
      <FilterPanel {...panel} />
    </Drawer>
  );
}

function FilterPanel<Query>({filter, onSearch}: FilterPanelProps<Query>) {
  // The filter puts a new array in place at each toggle instead of changing the old one, so a
  // changed choice is also a changed value here.
  const days = useWatched(filter, () => filter.selectedDays);
  const markets = useWatched(filter, () => filter.markets);
  const directions = useWatched(filter, () => filter.directions);
  // updateSelectedDays can be passed bare because it is an arrow field that keeps its `this`; the
  // click methods need the call through `filter`. Reset searches at once with the query that
  // resetParams returns. With a fixed kind, Kinds isn't mounted, so this panel doesn't ask for the
  // catalogue either.
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        <FilterDays choices={LOG_DAYS} days={days} onDays={filter.updateSelectedDays} />
        <FilterSection title="trades_log_assets">
          {filter.offeredMarkets.map((market) => (
            <Choice
              key={market}
              label={LANAGER_STR(market === ENERGY_LOG_Cryto.Futures ? 'trade_follow_future' : 'trade_follow_spot')}
              isChosen={markets.includes(market)}
              isFixed={filter.hasFixedKind}
              onPress={() => filter.__btntradeClick(market)}
            />
          ))}
        </FilterSection>
        <FilterSection title="trades_log_trades">
          {DIRECTIONS.map((direction) => (
            <Choice
              key={direction}
              label={LANAGER_STR(`tradeing_log_direction${direction}`)}
              isChosen={directions.includes(direction)}
              onPress={() => filter.__btnOrderClick(direction)}
            />
          ))}
        </FilterSection>
        {!filter.hasFixedKind && <Kinds filter={filter} />}
      </ScrollView>
      <FilterButtons onReset={() => onSearch(filter.resetParams())} onSearch={() => onSearch(filter.query)} />
    </>
  );
}

function Kinds({filter}: {filter: OrderFilter<unknown>}) {
  // A chip is chosen when its kind is missing here: with kinds 1, 2, 3 and hidden [2], chips 1 and
  // 3 are chosen.
  const hidden = useWatched(filter, () => filter.hiddenKinds);
  const isUnknown = useWatched(filter, () => filter.allKinds.length === 0);
  // Stands before the early return, since hooks must run in the same order at each render and an
  // empty catalogue is just when loading is needed. `void` drops the promise, which React would
  // otherwise take for a cleanup.
  useEffect(() => void filter.loadKinds(), [filter]);
  if (isUnknown) return null;
  // With one kind of three hidden the box is unchecked, and a tap brings that kind back; the next
  // tap hides all three.
  const all = (
    <Checkbox
      style={styles.all}
      aria-label={LANAGER_STR('common_all')}
      status={filter.hasAllKinds ? 'checked' : 'unchecked'}
      onPress={() => filter.allCheckox()}
    />
  );
  return (
    <FilterSection title="trades_log_strategies" right={all}>
      {filter.allKinds.map((kind, place) => (
        <Choice
          key={place}
          label={NIM_COMMONMANAGER.getKindName(kind)}
          isChosen={!hidden.includes(kind)}
          onPress={() => filter.__btnTypeClick(kind)}
        />
      ))}
    </FilterSection>
  );
}

const styles = StyleSheet.create({
  content: {padding: 16, gap: 16},
  all: {alignItems: 'flex-end'},
});
