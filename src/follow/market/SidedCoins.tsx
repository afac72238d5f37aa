import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import type {VOStrategy} from '../../model/VOStrategy';
import type {Res_Data_V1_Follow} from './records';
import {SideTag} from './SideTag';

interface SidedCoinsProps {
  strategy: VOStrategy;
  side: Res_Data_V1_Follow['side'];
  children: ReactNode;
}

/** The coins of a shared bot, and its side. One that would cut off their names stands below them. */
export const SidedCoins = ({strategy, side, children}: SidedCoinsProps) => (
  <View style={[styles.line, styles.title]}>
    <View style={[styles.line, styles.coins]}>{children}</View>
    <SideTag side={side} strategy={strategy} />
  </View>
);

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  title: {flexWrap: 'wrap', rowGap: 2},
  coins: {maxWidth: '100%'},
});
