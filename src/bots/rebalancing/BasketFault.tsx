/*
 * Shows the form's basket fault as an alert, and renders nothing while the basket has none. The
 * fault comes as a text key with its values and is looked up inside the watched function, so what
 * arrives here is finished text.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {RebalancingController} from './RebalancingController';

/** Says under the coins why they can't be launched like this. */
export function BasketFault({form}: {form: RebalancingController}) {
  const colours = useColours();
  const fault = useWatched(form, () => form.basketFault && LANAGER_STR(...form.basketFault));
  if (!fault) return null;
  return (
    <Text role="alert" style={[styles.fault, {color: colours.textinput_error_color}]}>
      {fault}
    </Text>
  );
}

const styles = StyleSheet.create({fault: {fontSize: 12, lineHeight: 18, paddingTop: 8}});
