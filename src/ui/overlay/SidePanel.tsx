import {useEffect, useState, type ReactNode} from 'react';
import {Animated, Pressable, StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {useLatest} from '../useLatest';
import {useColours} from '../theme/useColours';
import {addBackListener} from './backButton';
import {useModalFocus} from './ModalFrame';
import {glide} from './motion';
import {OverlayPortal} from './OverlayPortal';

interface SidePanelProps {
  visible: boolean;
  /** Out of sight and untouchable while another screen is in front; the content keeps its state. */
  isHidden?: boolean;
  /** The content keeps clear of the screen's edges by itself. */
  isEdgeToEdge?: boolean;
  /** Runs for a tap beside the panel and for the back button. */
  onRequestClose: () => void;
  label?: string;
  children: ReactNode;
}

const SLIDE_IN = 250;
const SLIDE_OUT = 200;

/** A panel that slides in from the left edge above every screen. Its content lives only while it is open. */
export function SidePanel({visible, ...props}: SidePanelProps) {
  const [present, setPresent] = useState(visible);
  const [slide] = useState(() => new Animated.Value(0));
  if (visible && !present) setPresent(true);

  useEffect(() => {
    if (present) glide(slide, visible ? 1 : 0, visible ? SLIDE_IN : SLIDE_OUT, () => !visible && setPresent(false));
  }, [visible, present, slide]);

  if (!present) return null;
  return (
    <OverlayPortal>
      <PanelFrame {...props} slide={slide} isClosing={!visible} />
    </OverlayPortal>
  );
}

interface PanelFrameProps extends Omit<SidePanelProps, 'visible'> {
  slide: Animated.Value;
  isClosing: boolean;
}

function PanelFrame({slide, isClosing, isHidden = false, isEdgeToEdge, onRequestClose, label, children}: PanelFrameProps) {
  const colours = useColours();
  const insets = useSafeAreaInsets();
  const close = useLatest(onRequestClose);
  const frame = useModalFocus();

  useEffect(() => {
    if (isClosing || isHidden) return undefined;
    return addBackListener(() => {
      close.current();
      return true;
    });
  }, [isClosing, isHidden, close]);

  const translateX = slide.interpolate({inputRange: [0, 1], outputRange: [-viewportWidth, 0]});
  return (
    <View style={[styles.frame, isClosing && styles.untouchable, isHidden && styles.hidden]}>
      <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: colours.masking_layer_bgcolor, opacity: slide}]}>
        <Pressable style={styles.fill} onPress={onRequestClose} accessible={false} tabIndex={-1} aria-hidden />
      </Animated.View>
      <Animated.View
        ref={frame}
        role="dialog"
        aria-modal
        aria-label={label}
        accessibilityViewIsModal
        tabIndex={-1}
        style={[
          styles.panel,
          {backgroundColor: colours.background},
          !isEdgeToEdge && {paddingTop: insets.top, paddingBottom: insets.bottom},
          {transform: [{translateX}]},
        ]}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {flex: 1, flexDirection: 'row'},
  untouchable: {pointerEvents: 'none'},
  hidden: {display: 'none'},
  fill: {flex: 1},
  panel: {height: '100%', outlineStyle: 'solid', outlineWidth: 0},
});
