import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {ActivityIndicator} from '../kit/ActivityIndicator';
import {useColours} from '../theme/useColours';
import {LoadFailure} from './LoadFailure';

interface NotYetLoadedProps {
  hasFailed: boolean;
  reload?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Stands in place of what a page still waits for: a spinner, or the failure with another try. */
export function NotYetLoaded({hasFailed, reload, style}: NotYetLoadedProps) {
  const {primary} = useColours();
  return (
    <View style={[styles.box, style]}>
      {hasFailed ? <LoadFailure onRetry={reload} /> : <ActivityIndicator color={primary} />}
    </View>
  );
}

// In the middle of the page where it stands alone.
const styles = StyleSheet.create({box: {flexGrow: 1, justifyContent: 'center', paddingVertical: 80}});
