import {StyleSheet} from 'react-native';

import {KitButton, type KitButtonProps} from './KitButton';

/** The button for the main action of a page or panel. It looks the same everywhere; its owner only places it. */
export function MainButton({style, ...props}: Omit<KitButtonProps, 'mode' | 'labelStyle'>) {
  return <KitButton {...props} mode="contained" style={[styles.button, style]} labelStyle={styles.label} />;
}

const styles = StyleSheet.create({
  button: {minHeight: 44},
  label: {fontWeight: 'bold'},
});
