import {StyleSheet, type ColorValue} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LiveText} from '../../ui/live/LiveText';
import {useRow, type FeedRow} from '../../ui/live/RowFeed';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** The colour of a rise or a fall, by the day's change. */
export const trendColour = ({P}: VOMarketPrice): string => NIM_COMMONMANAGER.getUpDownColor(P);

interface FigureProps extends FeedRow<VOMarketPrice> {
  field: 'c' | 'P' | 'q';
  format: (value: number) => string;
  /** Without it the figure has the colour of the day's change. */
  color?: ColorValue;
  isSmall?: boolean;
}

/** A figure of a price row. */
export function Figure({feed, id, field, format, color, isSmall}: FigureProps) {
  const shown = useRow(feed, id, (record) => color ?? trendColour(record));
  const style = [isSmall ? styles.small : styles.plain, {color: shown}];
  return <LiveText feed={feed} id={id} read={(record) => format(record[field])} style={style} />;
}

const styles = StyleSheet.create({
  plain: {fontSize: 15, fontWeight: 'bold'},
  small: {fontSize: 11, marginTop: 2},
});
