/*
 * Turns the strategy and the parameters of its test into rows of label and value, with a line
 * between them. What the rows are and how they are written is decided in parameterRows; this part
 * only lays them out and holds no state.
 */
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import type {BackTestBody} from '../../model/backTestRecords';
import type {VOStrategy} from '../../model/VOStrategy';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Explained} from '../result/Explained';
import {parameterRows} from './parameterRows';

/** What the shown result was tested with. */
export function Parameters({info, backTestParms}: {info: VOStrategy; backTestParms: BackTestBody}) {
  const colours = useColours();
  // The rule is drawn before each row but the first, so none stands at the top or the bottom.
  return (
    <View>
      {parameterRows(info, backTestParms).map(({label, help, value}, place) => (
        // Two rows may have the same label.
        <Fragment key={place}>
          {place > 0 && <Rule />}
          <View style={styles.row}>
            <Explained
              label={label}
              help={help}
              mark="icon"
              textStyle={[styles.text, {color: colours.lv4_title}]}
              style={styles.name}
            />
            <Text style={[styles.text, styles.value, {color: colours.lv1_title}]}>{value}</Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

/**
 * Name and value may both shrink, so a long one wraps within the row and doesn't push the other
 * out.
 */
const styles = StyleSheet.create({
  row: {minHeight: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  name: {flexShrink: 1},
  text: {fontSize: 13},
  value: {flexShrink: 1, fontWeight: 'bold', textAlign: 'right'},
});
