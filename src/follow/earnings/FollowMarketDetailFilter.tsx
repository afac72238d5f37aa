/*
 * Renders the body of the filter drawer: choices of days, markets, run states and bot kinds above
 * the reset and search buttons. A press goes straight to the shared EarningsFilter, and useWatched
 * reads the new value back for the next render, so no choice is kept in this component. When the
 * choices are applied is left to the two callbacks of the parent.
 */
import {useEffect} from 'react';
import {ScrollView, StyleSheet} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Choice, FilterButtons, FilterDays, FilterSection} from '../../ui/filter/filterParts';
import {Checkbox} from '../../ui/kit/Checkbox';
import {useWatched} from '../../ui/Watched';
import {filterSearchDaysArr} from '../market/tables';
import {MARKETS, RUN_STATES, type EarningsFilter} from './EarningsFilter';

/**
 * The callbacks carry no values, because by the time they run the choices are already in the
 * filter. The filter belongs to the page's Earnings, so what was chosen doesn't depend on this
 * component staying mounted.
 */
interface FilterProps {
  filter: EarningsFilter;
  onSearch: () => void;
  onReset: () => void;
}

/** Narrows the earnings by time, market, state and kind of bot. */
export function FollowMarketDetailFilter({filter, onSearch, onReset}: FilterProps) {
  // filter.setDays is handed on below as a bare reference, so it has to work without its receiver;
  // the other handlers are called on the filter.
  const days = useWatched(filter, () => filter.selectedDays);
  const trade = useWatched(filter, () => filter.trade);
  // Holds several states at once. The state 1 is labelled as stopped, any other one as running.
  const runKind = useWatched(filter, () => filter.runKind);
  const kinds = useWatched(filter, () => filter.allKinds);
  // The checkbox for all kinds reads filter.hasAllKinds directly, so it relies on the renders that
  // a change of the kinds or of this list causes.
  const chosenKinds = useWatched(filter, () => filter.strategyKindlDs);
  // An effect may return nothing but a cleanup function, so void drops what loadKinds returns. It
  // runs again only for another filter object.
  useEffect(() => void filter.loadKinds(), [filter]);
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        <FilterDays choices={filterSearchDaysArr} days={days} onDays={filter.setDays} />
        <FilterSection title="trades_log_assets">
          {[...MARKETS].reverse().map((market) => (
            <Choice
              key={market}
              label={LANAGER_STR(market === 'spot' ? 'trade_follow_spot' : 'trade_follow_future')}
              isChosen={trade.includes(market)}
              onPress={() => filter.__btntradeClick(market)}
            />
          ))}
        </FilterSection>
        <FilterSection title="common_status">
          {RUN_STATES.map((state) => (
            <Choice
              key={state}
              label={LANAGER_STR(state === 1 ? 'follow_state_stopped' : 'home_strategy_run')}
              isChosen={runKind.includes(state)}
              onPress={() => filter.onRunKind(state)}
            />
          ))}
        </FilterSection>
        <FilterSection
          title="trades_log_strategies"
          right={
            <Checkbox
              style={styles.all}
              aria-label={LANAGER_STR('common_all')}
              status={filter.hasAllKinds ? 'checked' : 'unchecked'}
              onPress={() => filter.allCheckox()}
            />
          }>
          {kinds.map((kind) => (
            <Choice
              key={kind}
              label={NIM_COMMONMANAGER.getKindName(kind)}
              isChosen={chosenKinds.includes(kind)}
              onPress={() => filter.__btnTypeClick(kind)}
            />
          ))}
        </FilterSection>
      </ScrollView>
      <FilterButtons onReset={onReset} onSearch={onSearch} />
    </>
  );
}

const styles = StyleSheet.create({
  content: {padding: 16, gap: 16},
  all: {alignItems: 'flex-end'},
});
