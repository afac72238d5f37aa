/*
 * Draws a dividing rule and, beneath it, a bold heading translated from the text key it is given.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** Stands above the conditions on a robot's page. */
export function ConditionTitle({title}: {title: TextKey}) {
  // The fragment adds no view of its own, so the rule and the heading become direct children of
  // the caller's layout.
  const colours = useColours();
  return (
    <>
      <Rule />
      <Text style={[styles.title, {color: colours.lv1_title}]}>{LANAGER_STR(title)}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  title: {fontSize: 14, fontWeight: 'bold', paddingTop: 12},
});
