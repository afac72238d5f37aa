import {useEffect} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {useWatched} from '../Watched';
import {Common} from '../../core/helpers/Common';
import {NIM_COMMONMANAGER, NIM_SERVERINTERFACEMANAGER} from '../../core/registry';
import {ENERGY_LOG_Cryto} from '../../core/tables/enums';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Checkbox} from '../kit/Checkbox';
import {Touchable} from '../kit/Touchable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {Rule} from '../kit/Rule';
import {Drawer} from '../overlay/Drawer';
import {Choice, FilterButtons} from './filterParts';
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
  const colours = useColours();
  const days = useWatched(filter, () => filter.selectedDays);
  const markets = useWatched(filter, () => filter.markets);
  const directions = useWatched(filter, () => filter.directions);
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.days}>
          <Text
            style={{
              color: colours.lv1_title,
            }}>{`${LANAGER_STR('timer')}(${NIM_SERVERINTERFACEMANAGER.TimeZone})`}</Text>
          <Touchable
            onPress={() => NIM_COMMONMANAGER.showDaySheet(LOG_DAYS, days, filter.updateSelectedDays)}
            style={[styles.dayButton, {borderColor: colours.input_border}]}>
            <Text style={{color: colours.lv1_title}}>{` ${days}${LANAGER_STR('date_day2')} `}</Text>
            <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
          </Touchable>
        </View>
        <Section title="trades_log_assets">
          {filter.offeredMarkets.map((market) => (
            <Choice
              key={market}
              label={LANAGER_STR(market === ENERGY_LOG_Cryto.Futures ? 'trade_follow_future' : 'trade_follow_spot')}
              isChosen={markets.includes(market)}
              isFixed={filter.hasFixedKind}
              onPress={() => filter.__btntradeClick(market)}
            />
          ))}
        </Section>
        <Section title="trades_log_trades">
          {DIRECTIONS.map((direction) => (
            <Choice
              key={direction}
              label={LANAGER_STR(`tradeing_log_direction${direction}`)}
              isChosen={directions.includes(direction)}
              onPress={() => filter.__btnOrderClick(direction)}
            />
          ))}
        </Section>
        {!filter.hasFixedKind && <Kinds filter={filter} />}
      </ScrollView>
      <FilterButtons onReset={() => onSearch(filter.resetParams())} onSearch={() => onSearch(filter.query)} />
    </>
  );
}

function Kinds({filter}: {filter: OrderFilter<unknown>}) {
  const hidden = useWatched(filter, () => filter.hiddenKinds);
  const isUnknown = useWatched(filter, () => filter.allKinds.length === 0);
  useEffect(() => void filter.loadKinds(), [filter]);
  if (isUnknown) return null;
  const all = (
    <Checkbox
      style={styles.all}
      aria-label={LANAGER_STR('common_all')}
      status={filter.hasAllKinds ? 'checked' : 'unchecked'}
      onPress={() => filter.allCheckox()}
    />
  );
  return (
    <Section title="trades_log_strategies" right={all}>
      {filter.allKinds.map((kind, place) => (
        <Choice
          key={place}
          label={NIM_COMMONMANAGER.getKindName(kind)}
          isChosen={!hidden.includes(kind)}
          onPress={() => filter.__btnTypeClick(kind)}
        />
      ))}
    </Section>
  );
}

function Section({title, right, children}: {title: TextKey; right?: React.ReactNode; children: React.ReactNode}) {
  const colours = useColours();
  return (
    <View>
      <Rule />
      <View style={styles.head}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {LANAGER_STR(title)}
        </Text>
        {right}
      </View>
      <View style={styles.choices}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: {padding: 16, gap: 16},
  days: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8},
  dayButton: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 40,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 6,
  },
  arrow: {width: 14, height: 14},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 48},
  all: {alignItems: 'flex-end'},
  title: {fontWeight: 'bold'},
  choices: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10},
});
