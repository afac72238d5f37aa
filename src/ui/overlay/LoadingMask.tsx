import {useEffect, useState, type ReactElement} from 'react';
import {ActivityIndicator, Platform, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Pressable} from '../kit/Pressable';
import {Touchable} from '../kit/Touchable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {pressBack} from './backButton';

/** Longer than most requests take, in milliseconds. */
const PATIENCE = 5000;

interface LoadingMaskProps {
  content: string | ReactElement;
  direction: 'column' | 'row';
  closeStyle?: StyleProp<ViewStyle>;
  /** Without it there is no close button. */
  onClose?: () => void;
  /** Offers "Back" once it has lasted long: it does what the back button does, which not every phone has. */
  canLeave?: boolean;
}

/** Covers the screen and takes every touch while a request runs. The back button still reaches the screen. */
export function LoadingMask({content, direction, closeStyle, onClose, canLeave}: LoadingMaskProps) {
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
      {canLeave && <WayOut />}
    </View>
  );
}

function WayOut() {
  const colours = useColours();
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  if (!isLong) return null;
  return (
    <Touchable onPress={pressBack} style={[styles.wayOut, {backgroundColor: colours.block}]}>
      <Text style={{color: colours.lv1_title}}>{LANAGER_STR('common_back')}</Text>
    </Touchable>
  );
}

/** In a browser the button that started the request keeps the focus: Enter must not press it again. */
function useKeysHeld(isHolding: boolean) {
  useEffect(() => {
    if (Platform.OS !== 'web' || !isHolding) return undefined;
    const hold = (event: KeyboardEvent) => {
      // A dialog may have opened above the mask, which may have a button itself.
      const isBeneath = !(event.target as Element).closest('[role="dialog"], [role="progressbar"]');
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
  wayOut: {top: 48, paddingHorizontal: 24, paddingVertical: 12, borderRadius: 22},
});
