import type {ReactElement} from 'react';

import {newToRead} from '../taps';
import {showOverlay, type OverlayHandle} from './overlayHost';

/** Closes the popup with a result. Further calls do nothing. */
export type ClosePopup<T> = (result?: T) => void;

/**
 * Shows a popup above every screen. The promise resolves with what the popup closes with; it stays pending when
 * the popup is taken away by its handle, which `onOpen` gets, or by a change of account. A popup for anybody
 * (`isPersonal: false`) outlasts that.
 */
export function launchPopup<T = void>(
  draw: (close: ClosePopup<T>) => ReactElement,
  onOpen?: (overlay: OverlayHandle) => void,
  {isPersonal = true} = {},
): Promise<T | undefined> {
  return new Promise((resolve) => {
    const overlay = showOverlay(
      draw((result) => {
        overlay.remove();
        // The screen shows only now what the popup has brought about, also where that has slid away before.
        newToRead();
        resolve(result);
      }),
      {isPersonal},
    );
    onOpen?.(overlay);
  });
}
