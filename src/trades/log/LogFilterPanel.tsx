/*
 * Draws the choices of the trade log's filter and hands a finished query to the screen around it.
 * The filter object holds the choices: taps call its methods, and the watched values bring the
 * panel up to date, so no choice is copied into local state. Both buttons end in `onSearch`, one
 * with the query of a reset and the other with a query built from the present choices; until then
 * a tap on a choice sends no query. The strategy kinds are a component of their own, because their
 * list may first have to be fetched.
 */
import {useEffect, useReducer} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {useWatched} from '../../ui/Watched';
import {NIM_COMMONMANAGER, NIM_SERVERINTERFACEMANAGER} from '../../core/registry';
import {ENERGY_LOG_Cryto} from '../../core/tables/enums';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Checkbox} from '../../ui/kit/Checkbox';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {TextButton} from '../../ui/kit/TextButton';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Rule} from '../../ui/kit/Rule';
import {DIRECTIONS, LOG_DAYS, type LogFilter, type LogQuery} from './LogFilter';

interface FilterPanelProps {
  filter: LogFilter;
  /**
   * The days are no part of the query. Whoever takes it has to read them from the same filter, as
   * `TradeLog.search` does with `selectedDays`.
   */
  onSearch: (query: LogQuery) => void;
}

/** The choices that narrow the trade log down. */
export function NoticePopupPnl({filter, onSearch}: FilterPanelProps) {
  const colours = useColours();
  // Watched and not just read, because the filter is changed in place: the prop stays the same
  // object after a tap, so by itself it gives React no reason to draw again.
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
              isChosen={markets.has(market)}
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
              isChosen={directions.has(direction)}
              onPress={() => filter.__btnOrderClick(direction)}
            />
          ))}
        </Section>
        {!filter.hasFixedKind && <Kinds filter={filter} />}
      </ScrollView>
      <View style={[styles.buttons, {borderTopColor: colours.assist_line}]}>
        <KitButton
          onPress={() => onSearch(filter.resetParams())}
          labelStyle={{color: colours.lv1_title}}
          style={[styles.button, {backgroundColor: colours.block}]}>
          {LANAGER_STR('trade_rebalancing_reset')}
        </KitButton>
        <MainButton onPress={() => onSearch(filter.query)} style={styles.button}>
          {LANAGER_STR('common_searching')}
        </MainButton>
      </View>
    </>
  );
}

/**
 * Lists the kinds once they are known. It is mounted only for a log without a fixed kind, so a
 * bot's own log neither shows this section nor fetches the list for it.
 */
function Kinds({filter}: {filter: LogFilter}) {
  // These are the kinds taken out, not the chosen ones, so a kind that nobody has touched counts
  // as chosen. With the kinds 4 and 61 and only 61 hidden, 4 is lit and 61 is not.
  const hidden = useWatched(filter, () => filter.hiddenKinds);
  // The arriving list is not among the watched values, so a count that nobody reads forces the
  // redraw in which `allKinds` is read again. The reducer ignores what the promise passes to it.
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const {allKinds} = filter;
  const isUnknown = allKinds.length === 0;
  // Depends on the flag and not on the list, since `allKinds` is a new array at each reading and
  // would run the effect after each draw. If the answer leaves the list empty, the flag stays true
  // and no second request follows.
  useEffect(() => {
    if (isUnknown) void WebInterfaceManager.getStrategies().then(drawAgain);
  }, [isUnknown]);
  // Has to stay below the hooks, which must run in the same order whether or not the kinds are
  // known.
  if (isUnknown) return null;
  const all = (
    <Checkbox
      style={styles.all}
      aria-label={LANAGER_STR('common_all')}
      status={filter.hasAllKinds ? 'checked' : 'unchecked'}
      onPress={filter.allCheckox}
    />
  );
  return (
    <Section title="trades_log_strategies" right={all}>
      {allKinds.map((kind) => (
        <Choice
          key={kind}
          label={NIM_COMMONMANAGER.getKindName(kind)}
          isChosen={!hidden.has(kind)}
          onPress={() => filter.__btnTypeClick(kind)}
        />
      ))}
    </Section>
  );
}

/**
 * `right` shares the line of the title and may be left out; the kinds put their checkbox for all
 * there.
 */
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

interface ChoiceProps {
  label: string;
  isChosen: boolean;
  /**
   * Set for the markets of a bot with a fixed kind: the choice still shows its state but takes no
   * taps. Left out, as for the directions, the choice stays free.
   */
  isFixed?: boolean;
  onPress: () => void;
}

function Choice({label, isChosen, isFixed, onPress}: ChoiceProps) {
  const {secondary} = useColours();
  return (
    <TextButton
      textName={label}
      selector={isChosen}
      disable={isFixed}
      size={13}
      textPressColor={secondary}
      onPress={onPress}
      btnStyle={styles.choice}
    />
  );
}

/**
 * Two choices of 48% fill a line and leave 4% between them; a third wraps to the next line. Wider
 * choices would soon stand one to a line.
 */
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
  choice: {width: '48%', minHeight: 40, borderRadius: 6, paddingHorizontal: 4},
  buttons: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: {flex: 1, minHeight: 44},
});
