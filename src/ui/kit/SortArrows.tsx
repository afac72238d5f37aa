import {StyleSheet, View} from 'react-native';

import {SvgImg} from '../images/SvgImg';
import {useColours} from '../theme/useColours';

interface SortArrowsProps {
  isUp: boolean;
  isDown: boolean;
  /** The size of each arrow. */
  width?: number;
  height?: number;
}

/** The pair of arrows after a column's title; the one of its order stands out. */
export function SortArrows({isUp, isDown, width = 6, height = 4}: SortArrowsProps) {
  const colours = useColours();
  const up = isUp ? colours.up_arrow_active_color : colours.up_arrow_no_active_color;
  const down = isDown ? colours.down_arrow_active_color : colours.down_arrow_no_active_color;
  return (
    <View style={styles.pair}>
      <SvgImg source="up_false2" style={{width, height}} svgStyle={{fill: up}} />
      <SvgImg source="down_false2" style={{width, height}} svgStyle={{fill: down}} />
    </View>
  );
}

const styles = StyleSheet.create({pair: {gap: 1}});
