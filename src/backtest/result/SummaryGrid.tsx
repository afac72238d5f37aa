/*
 * Arranges the main figures of a back-test in two columns, each figure a tappable name with its
 * value beneath. Name, help and title pass through to `Explained`, while the value and its smaller
 * second part are drawn here as its children, so a tap on them opens the help too.
 */
import {StyleSheet, View, type ColorValue} from 'react-native';

import type {TextKey} from '../../i18n/textKey';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Explained} from './Explained';

/**
 * Without a tone the text takes the theme's `lv1_title`.
 */
export interface Written {
  text: string;
  tone?: ColorValue;
}

/**
 * The label doubles as the React key, so it must be unique within the grid.
 */
export interface SummaryFigure {
  label: TextKey;
  help: TextKey;
  helpTitle?: TextKey;
  value: Written;
  /** Stands in smaller type behind the value. */
  second?: Written;
}

/** The summary of a back-test: figures in two columns, each with its help. */
export function SummaryGrid({figures, mark}: {figures: readonly SummaryFigure[]; mark: 'icon' | 'line'}) {
  // Places count from 0, so 0 and 2 stand left, 1 and 3 right. An odd number of figures leaves the
  // last one alone at the left.
  const colours = useColours();
  return (
    <View style={styles.grid}>
      {figures.map(({value, second, ...name}, place) => {
        const isEnd = place % 2 === 1;
        return (
          <Explained
            key={name.label}
            {...name}
            mark={mark}
            textStyle={[
              styles.label,
              isEnd && styles.endText,
              {color: mark === 'icon' ? colours.lv4_title : colours.lv2_title},
            ]}
            style={[styles.figure, isEnd && styles.end]}>
            <Text style={[styles.value, {color: value.tone ?? colours.lv1_title}]}>
              {value.text}
              {second && <Text style={[styles.second, {color: second.tone ?? colours.lv1_title}]}>{second.text}</Text>}
            </Text>
          </Explained>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 14},
  figure: {width: '50%', gap: 4, paddingEnd: 6},
  end: {alignItems: 'flex-end', paddingEnd: 0},
  endText: {textAlign: 'right'},
  label: {fontSize: 14},
  value: {fontSize: 12, fontWeight: 'bold'},
  second: {fontSize: 10},
});
