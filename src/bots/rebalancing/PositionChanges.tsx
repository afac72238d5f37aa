/*
 * Draws a bot's holdings as two columns, the start on the left and now on the right, under a total
 * for each side. Rows are paired by their place in the two lists, so both must name their coins in
 * the same order. A row that only one list reaches leaves its other side blank. Delisted coins are
 * picked out by a colour that overrides the usual ones.
 */
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {minus, round} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilsManager} from '../../core/UtilsManager';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {Holding} from '../../model/VORobots';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {SvgImg} from '../../ui/images/SvgImg';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Section} from '../form/Section';
import type {RebalancingDetail} from './RebalancingDetail';
import {sumOf} from './weights';

const DELISTED = '#E2A240';

/** "12.3", "1k" */
const quantity = (value: number) => UtilsManager.ins.getUnitThound(UtilsEx.converToValidFixed(value, 2), 1, true);

/** "+2k", "-0.2": how much more or less of a coin is held than at the start. */
export function changeText(change: number): string {
  // The sign comes from the change itself and the figure from its absolute value, so a minus can't
  // appear twice. A change of 0 gets a plus.
  const magnitude = UtilsEx.converToValidFixed(Math.abs(change), 2);
  return `${change < 0 ? '-' : '+'}${UtilsManager.ins.getUnitThound(magnitude, 0, true)}`;
}

/** What the basket held at the start, coin by coin beside what it holds now. */
export function PositionChanges({detail}: {detail: RebalancingDetail}) {
  const colours = useColours();
  const {positions, firstPositions} = detail.robot;
  const delisted = new Set(detail.unLineSymbols);
  // The longer list sets the number of rows: three coins at the start and two now make three rows,
  // the last without an arrow or a right side.
  const count = Math.max(positions.length, firstPositions.length);
  return (
    <Section title="trade_rebalancing_position_title">
      <View style={styles.row}>
        <Total list={firstPositions} label="trade_rebalancing_position_first" />
        <Total list={positions} label="trade_rebalancing_position" isAtEnd />
      </View>
      {Array.from({length: count}, (_, place) => {
        const [first, now] = [firstPositions[place], positions[place]];
        // With 1.5 at the start and 1.3 now this is -0.2; four decimals cut off what the
        // subtraction may leave behind. If either side is absent there is nothing to compare, and
        // 0 stands in.
        const change = first && now ? round(minus(now.v, first.v), 4) : 0;
        // Compares the full symbol, USDT included, because the ending is cut off just for display.
        // Undefined lets each text fall back to its own colour; a delisted coin's colour also
        // replaces that of the change in brackets.
        const colourOf = (position: Holding) => (delisted.has(position.s) ? DELISTED : undefined);
        return (
          <View key={place} style={styles.row}>
            <View style={styles.side}>
              {first && (
                <>
                  <CoinLogo coin={first.s.replace('USDT', '')} size={22} />
                  <View style={styles.figures}>
                    <Text style={[styles.held, {color: colourOf(first) ?? colours.lv1_title}]}>
                      {`${quantity(first.v)} ${first.s.replace('USDT', '')}`}
                    </Text>
                    <Worth position={first} color={colourOf(first)} />
                  </View>
                </>
              )}
            </View>
            {now && <SvgImg source="double_arrow" style={styles.arrow} />}
            <View style={[styles.side, styles.atEnd]}>
              {now && (
                <View style={styles.figures}>
                  <Text style={[styles.held, styles.end, {color: colourOf(now) ?? colours.lv1_title}]}>
                    {quantity(now.v)}
                    <Text style={{color: colourOf(now) ?? NIM_COMMONMANAGER.getUpDownColor(change)}}>
                      {`(${changeText(change)})`}
                    </Text>
                    {` ${now.s.replace('USDT', '')}`}
                  </Text>
                  <Worth position={now} color={colourOf(now)} isAtEnd />
                </View>
              )}
            </View>
          </View>
        );
      })}
    </Section>
  );
}

/** "= $500.12(33.3%)" */
function Worth({position, color, isAtEnd}: {position: Holding; color?: string; isAtEnd?: boolean}) {
  const colours = useColours();
  return (
    <Text style={[styles.worth, isAtEnd && styles.end, {color: color ?? colours.lv2_title}]}>
      {`= $${UtilsEx.converToValidFixed(position.q, 2)}(${round(position.r, 2)}%)`}
    </Text>
  );
}

/**
 * Adds first and rounds once: three amounts of 0.004 come to 0.01, whereas rounding each
 * beforehand would give 0.
 */
function Total({list, label, isAtEnd}: {list: Holding[]; label: TextKey; isAtEnd?: boolean}) {
  const colours = useColours();
  return (
    <View style={styles.total}>
      <Text style={[styles.sum, isAtEnd && styles.end, {color: colours.lv1_title}]}>
        {dollars(round(sumOf(list.map(({q}) => q)), 2))}
      </Text>
      <Text style={[styles.worth, isAtEnd && styles.end, {color: colours.lv2_title}]}>{LANAGER_STR(label)}</Text>
    </View>
  );
}

/**
 * Both halves of a row have flex 1, which keeps the totals above their columns whatever the length
 * of the figures.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 6},
  total: {flex: 1},
  side: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  atEnd: {justifyContent: 'flex-end'},
  figures: {flexShrink: 1},
  sum: {fontSize: 16, fontWeight: '600'},
  held: {fontSize: 13, fontWeight: '500'},
  worth: {fontSize: 11},
  end: {textAlign: 'right'},
  arrow: {width: 14, height: 14},
});
