import {StyleSheet, type ColorValue} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {Text} from '../../ui/Text';
import {usePrice, type FeedRow} from './PriceFeed';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

interface LiveTextProps extends FeedRow {
  field: 'c' | 'P' | 'q';
  format: (value: number) => string;
}

/** The bare text of a figure. A delivery changes it without drawing any of the views around it. */
export function LiveText({feed, id, field, format}: LiveTextProps) {
  return format(usePrice(feed, id, (record) => record[field]));
}

/** The colour of a rise or a fall, by the day's change. */
export const trendColour = ({P}: VOMarketPrice): string => NIM_COMMONMANAGER.getUpDownColor(P);

interface FigureProps extends LiveTextProps {
  /** Without it the figure has the colour of the day's change. */
  color?: ColorValue;
  isSmall?: boolean;
}

/** A figure of a price row. */
export function Figure({color, isSmall, ...live}: FigureProps) {
  const shown = usePrice(live.feed, live.id, (record) => color ?? trendColour(record));
  return (
    <Text numberOfLines={1} style={[isSmall ? styles.small : styles.plain, {color: shown}]}>
      <LiveText {...live} />
    </Text>
  );
}

const styles = StyleSheet.create({
  plain: {fontSize: 15, fontWeight: 'bold'},
  small: {fontSize: 11, marginTop: 2},
});
