import {useEffect, useLayoutEffect, useRef, type ReactElement} from 'react';

import {showOverlay, type OverlayHandle} from './overlayHost';

/**
 * Draws its child above every screen while it is mounted itself. The child sees the contexts around the overlay
 * host (store, theme), not those of the screen it is written in.
 */
export function OverlayPortal({children, isAside}: {children: ReactElement; isAside?: boolean}) {
  const overlay = useRef<OverlayHandle>(undefined);
  useLayoutEffect(() => {
    overlay.current ??= showOverlay(children);
    overlay.current.update(children, {isAside});
  }, [children, isAside]);
  useEffect(
    () => () => {
      overlay.current?.remove();
      overlay.current = undefined;
    },
    [],
  );
  return null;
}
