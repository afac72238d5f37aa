import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {KitButton} from '../kit/KitButton';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

interface LoadFailureProps {
  /** Key of the text. */
  text?: TextKey;
  /** Not given where another try makes no sense. */
  onRetry?: () => void;
}

/** Stands in place of what couldn't be loaded, and offers another try. */
export function LoadFailure({text = 'home_webview_loading_fail', onRetry}: LoadFailureProps) {
  const colours = useColours();
  return (
    <View style={styles.box}>
      <Text role="alert" style={[styles.text, {color: colours.lv2_title}]}>
        {LANAGER_STR(text)}
      </Text>
      {onRetry && (
        <KitButton mode="outlined" onPress={onRetry} style={[styles.button, {borderColor: colours.primary}]}>
          {LANAGER_STR('common_try_again')}
        </KitButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {alignItems: 'center', gap: 16, paddingHorizontal: 32, pointerEvents: 'box-none'},
  text: {fontSize: 14, lineHeight: 20, textAlign: 'center'},
  button: {paddingHorizontal: 12},
});
