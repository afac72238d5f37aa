/*
 * Draws the log entries of an `EnergyRecords` as a table of four columns. The records object owns
 * the pages and their period; the list here only receives them, with the word on whether it is in
 * sight. Head and rows share the same widths and the same time zone, so the zone named above the
 * times is the one they are written in.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {plainDecimal} from '../../core/helpers/decimals';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {LANAGER_STR, textOr} from '../../i18n/lookup';
import {ShopPropType} from '../../model/infoRecords';
import type {VOEnergyLog} from '../../model/VOEnergyLog';
import {SvgImg} from '../../ui/images/SvgImg';
import {Rule} from '../../ui/kit/Rule';
import {useColours} from '../../ui/theme/useColours';
import {Cell, Columns, RecordList} from '../records/RecordList';
import {cents, useOpeningZone} from '../records/recordTexts';
import type {EnergyRecords} from './EnergyRecords';

/**
 * Shares of the width, one for each of the four cells. The head and the rows both use them, so a
 * new column needs its share here and a cell in both.
 */
const WIDTHS = [1.55, 1.3, 0.95, 1.4];

/**
 * The colour is a key of the theme, looked up when a row is drawn, so the icons follow a change of
 * theme.
 */
const ICONS: Record<number, {source: string; colour: 'primary' | 'lv1_title'} | undefined> = {
  [ShopPropType.ENERGY]: {source: 'wallets_icon_energy', colour: 'primary'},
  [ShopPropType.STRATEGIES]: {source: 'trade_bots', colour: 'lv1_title'},
};

/** Purchases, grants and deductions of energy. */
export function EnergyRecordList({records, isShown}: {records: EnergyRecords; isShown: boolean}) {
  const timeZone = useOpeningZone();
  return (
    <RecordList
      list={records.pages}
      isShown={isShown}
      startsQuietly
      ItemSeparatorComponent={Rule}
      head={
        <Columns widths={WIDTHS}>
          <Cell isWeak>{LANAGER_STR('common_type')}</Cell>
          <Cell isWeak>{LANAGER_STR('shop_record')}</Cell>
          <Cell isWeak>{LANAGER_STR('record_pay')}</Cell>
          <Cell isWeak isLast>{`${LANAGER_STR('timer')}(${timeZone})`}</Cell>
        </Columns>
      }
      renderRow={(entry) => <EnergyLogItem itemInfo={entry} timeZone={timeZone} />}
    />
  );
}

/**
 * An amount of 30 gives the `buy_shop` text followed by 30. Without a positive amount the entry
 * shows `prop_name` if it has `strategies`, and otherwise nothing.
 */
function getType({amount, strategies, prop_name}: VOEnergyLog): string {
  if (amount > 0) return LANAGER_STR('buy_shop') + plainDecimal(amount);
  return strategies ? prop_name : '';
}

interface RowProps {
  itemInfo: VOEnergyLog;
  timeZone: string;
}

/**
 * `memo` compares the two props by identity: an entry changed in place wouldn't redraw its row, a
 * new object does.
 */
export const EnergyLogItem = memo(function EnergyLogItem({itemInfo, timeZone}: RowProps) {
  const colours = useColours();
  const {kind, prop_kind, money, time} = itemInfo;
  // A kind without an icon gives undefined. Its box is still drawn at full size, so the texts of
  // all rows start at the same place.
  const icon = ICONS[prop_kind];
  return (
    <Columns widths={WIDTHS} style={styles.row}>
      <View style={styles.kind}>
        <View style={styles.icon}>
          {icon && (
            <SvgImg
              source={icon.source}
              distinguishMode={false}
              svgStyle={{fill: colours[icon.colour]}}
              style={styles.icon}
            />
          )}
        </View>
        <Cell>{textOr(`home_energyLog_kind${kind}`, String(kind))}</Cell>
      </View>
      <Cell>{getType(itemInfo)}</Cell>
      <Cell>{money > 0 ? `$${cents(money)}` : ''}</Cell>
      <Cell isWeak isLast>
        {UtilTimeEx.showUTCTimeStr(time, timeZone)}
      </Cell>
    </Columns>
  );
});

const styles = StyleSheet.create({
  row: {minHeight: 49},
  kind: {flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%'},
  icon: {width: 20, height: 20},
});
