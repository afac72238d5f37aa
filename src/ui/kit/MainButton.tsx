import {StyleSheet} from 'react-native';

import {KitButton, type KitButtonProps} from './KitButton';

/** What a page or a panel is there for. It has the same shape and weight everywhere; the owner gives it its place. */
export function MainButton({style, ...props}: Omit<KitButtonProps, 'mode' | 'labelStyle'>) {
  return <KitButton {...props} mode="contained" style={[styles.button, style]} labelStyle={styles.label} />;
}

const styles = StyleSheet.create({
  button: {minHeight: 44},
  label: {fontWeight: 'bold'},
});
