import {useSafeAreaInsets} from '../../platform/safeArea';
import {DRAWER_TIMES, DrawerBody, type DrawerBodyProps, type DrawerLook} from './Drawer';
import {OverlayPortal} from './OverlayPortal';
import {useBackPress} from './useBackPress';
import {usePresence} from './usePresence';

interface PanelLook {
  /** Out of sight and untouchable while another screen is in front; the content keeps its state. */
  isHidden?: boolean;
  /** The content keeps clear of the screen's edges by itself. */
  isEdgeToEdge?: boolean;
}

/** A drawer above every screen. The back button closes it too. */
export function SidePanel({visible, ...look}: DrawerLook & PanelLook & {visible: boolean}) {
  const {isPresent, progress} = usePresence(visible, DRAWER_TIMES);
  if (!isPresent) return null;
  return (
    <OverlayPortal isAside={look.isHidden}>
      <PanelBody {...look} progress={progress} isClosing={!visible} />
    </OverlayPortal>
  );
}

function PanelBody({isHidden = false, isEdgeToEdge = false, style, ...drawer}: DrawerBodyProps & PanelLook) {
  const {top, bottom} = useSafeAreaInsets();
  useBackPress(drawer.onRequestClose, !drawer.isClosing && !isHidden);
  return <DrawerBody {...drawer} style={[!isEdgeToEdge && {paddingTop: top, paddingBottom: bottom}, style]} />;
}
