import {
  ActivityIndicator as NativeIndicator,
  Platform,
  StyleSheet,
  View,
  type ActivityIndicatorProps,
  type ColorValue,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {NimbraColors} from '../theme/NimQColors';

interface SpinnerProps {
  size?: number;
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
}

/** iPhones know only two sizes; all others take points. */
const spinnerSize = (size: ActivityIndicatorProps['size']) =>
  Platform.OS === 'ios' && typeof size === 'number' ? (size < 30 ? 'small' : 'large') : size;

/** The kit's spinner. */
export const KitActivityIndicator = ({size = 24, ...props}: ActivityIndicatorProps) => (
  <NativeIndicator aria-label={LANAGER_STR('common_loading')} {...props} size={spinnerSize(size)} />
);

/** A spinner in the middle of its own container. */
export const ActivityIndicator = ({size = 36, color = NimbraColors.MAIN_RED, style}: SpinnerProps) => (
  <View style={[styles.centred, style]}>
    <KitActivityIndicator size={size} color={color} />
  </View>
);

/** A white spinner in the middle of its parent. */
export const ActivityIndicatorEx = ({
  containerStyle,
  ...props
}: ActivityIndicatorProps & {containerStyle?: StyleProp<ViewStyle>}) => (
  <View style={[styles.centred, styles.inParent, containerStyle]}>
    <KitActivityIndicator color="white" animating size={30} {...props} />
  </View>
);

const styles = StyleSheet.create({
  centred: {alignItems: 'center', justifyContent: 'center'},
  inParent: {alignSelf: 'center'},
});
