/*
 * Shows at the form's head what the robot trades: a row with the pair and its price, or a chip
 * with a name for a robot over several pairs.
 */
import {StyleSheet, View} from 'react-native';

import {Text} from '../../ui/Text';
import {chipGround} from '../../ui/theme/colours';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {PairRow} from '../PairRow';
import type {RobotForm} from './RobotForm';

/** The robot's pair, which opens the drawer, and its price. */
export function SymbolRow({form, choose}: {form: RobotForm; choose: () => void}) {
  // A running or followed robot keeps its pair, so the row then gets neither the mark of a choice
  // nor a press handler.
  const {isBound, symbolKind} = form.task;
  const coin = useWatched(form, () => form.coin);
  const ticker = useWatched(form, () => form.ticker);
  const price = useWatched(form, () => form.price);
  return <PairRow {...{coin, ticker, price, symbolKind}} canChoose={!isBound} onPress={isBound ? undefined : choose} />;
}

/** What stands in place of the pair for a robot over several. */
export function StrategyChip({name}: {name: string}) {
  const colours = useColours();
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={[styles.chip, {color: colours.lv1_title, backgroundColor: chipGround(colours)}]}>
        {name}
      </Text>
    </View>
  );
}

/**
 * The chip's `overflow: 'hidden'` makes the rounded corners cut its background, which iOS doesn't
 * do for a text by `borderRadius` alone.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', paddingHorizontal: 16, paddingVertical: 8},
  chip: {borderRadius: 14, overflow: 'hidden', paddingHorizontal: 14, paddingVertical: 6, fontSize: 13},
});
