/*
 * Shows the picture of an empty list above a button whose press only emits ON_ADD_SIGNAL. The
 * listener in SignalButtons answers it while its own screen is focused, and chooses between the
 * form and the sign-in panel. The button therefore needs neither the navigation nor the user, and
 * a screen that shows it must also mount SignalButtons for the press to lead there.
 */
import {StyleSheet, View} from 'react-native';

import {ExEventEmitter} from '../../core/ExEventEmitter';
import {LANAGER_STR} from '../../i18n/lookup';
import {EVENTNAME} from '../../model/signals/indicatorTables';
import {SvgImg} from '../../ui/images/SvgImg';
import {MainButton} from '../../ui/kit/MainButton';
import {ListEmptyComponent} from '../../ui/lists/ListEmptyComponent';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** Stands in place of an empty list, and offers the first signal. */
export function GotoCreateBtn() {
  const {secondary} = useColours();
  return (
    <View style={styles.box}>
      <ListEmptyComponent isImage marginTop={180} />
      <MainButton onPress={() => ExEventEmitter.emit(EVENTNAME.ON_ADD_SIGNAL)} style={styles.button}>
        <>
          <SvgImg source="plus_white" style={styles.plus} />
          <Text style={[styles.text, {color: secondary}]}>{LANAGER_STR('create_alert')}</Text>
        </>
      </MainButton>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {alignItems: 'center'},
  button: {paddingHorizontal: 16},
  plus: {width: 18, height: 18},
  text: {fontSize: 16, fontWeight: 'bold'},
});
