import {useEffect, type ReactElement} from 'react';
import {ActivityIndicator, Platform, Pressable, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

interface LoadingMaskProps {
  content: string | ReactElement;
  direction: 'column' | 'row';
  closeStyle?: StyleProp<ViewStyle>;
  /** Without it there is no close button. */
  onClose?: () => void;
}

/** Covers the screen and takes every touch while a request runs. The back button still reaches the screen. */
export function LoadingMask({content, direction, closeStyle, onClose}: LoadingMaskProps) {
  const colours = useColours();
  useKeysHeld(!onClose);
  return (
    <View
      role="progressbar"
      aria-busy
      aria-label={typeof content === 'string' && content ? content : LANAGER_STR('common_loading')}
      style={[styles.mask, {flexDirection: direction}]}>
      <ActivityIndicator size="large" color={colours.searchfor} style={styles.lowered} />
      {typeof content === 'string' ? <Text style={[styles.text, styles.lowered]}>{content}</Text> : content}
      {onClose && (
        <Pressable role="button" aria-label={LANAGER_STR('common_close')} onPress={onClose} style={closeStyle}>
          <Picture source={getImgByName('goback_white')} style={styles.close} resizeMode="contain" />
        </Pressable>
      )}
    </View>
  );
}

/** In a browser the button that started the request keeps the focus: Enter must not press it again. */
function useKeysHeld(isHolding: boolean) {
  useEffect(() => {
    if (Platform.OS !== 'web' || !isHolding) return undefined;
    const hold = (event: KeyboardEvent) => {
      // A dialog may have opened above the mask.
      const isBeneath = !(event.target as Element).closest('[role="dialog"]');
      if (!isBeneath || !['Enter', ' '].includes(event.key)) return;
      event.preventDefault();
      event.stopPropagation();
    };
    addEventListener('keydown', hold, {capture: true});
    return () => removeEventListener('keydown', hold, {capture: true});
  }, [isHolding]);
}

const styles = StyleSheet.create({
  mask: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.1)',
  },
  lowered: {top: 20},
  text: {color: '#ffffff', marginHorizontal: 10},
  close: {width: 50, height: 50},
});
