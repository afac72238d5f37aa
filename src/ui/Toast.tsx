import type {ReactElement} from 'react';
import {AccessibilityInfo, Platform, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {NetManager} from '../net/NetManager';
import {LoadingMask} from './overlay/LoadingMask';
import {NOTICE_LOOKS, NoticeBox} from './overlay/NoticeBox';
import {PlainToast} from './overlay/PlainToast';
import {showOverlay, type OverlayHandle} from './overlay/overlayHost';
import {DarkColorUtility} from './theme/DarkColorUtility';

export {NetTipView} from './overlay/NetTipView';

interface LoadingOptions {
  /** Offers a button that closes the mask. */
  showHidden?: boolean;
  /** Where that button lies, and its size. */
  hiddenStyle?: StyleProp<ViewStyle>;
  /** People may go back while the request runs. */
  canLeave?: boolean;
}

/** A message that goes away by itself. */
class Passing {
  private overlay: OverlayHandle | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly onTop: boolean) {}

  /** Takes the place of what this one showed before. Without a duration it stays until `hide`. */
  show(element: ReactElement, duration?: number, onEnd: () => void = () => this.hide()) {
    this.hide();
    this.overlay = showOverlay(element, {onTop: this.onTop, isMask: !this.onTop});
    if (duration) this.timer = setTimeout(onEnd, duration);
  }

  hide() {
    clearTimeout(this.timer);
    this.overlay?.remove();
    this.overlay = undefined;
  }
}

const plain = new Passing(true);
const hidePlain = () => plain.hide();
/** Shared by all screens: the newest notice or loading mask replaces the older one. */
const slot = new Passing(false);

/** Long enough to read the text, within limits. */
const readingTime = (text: string) => Math.min(2000 + text.length * 40, 6000);

/** Short messages, notices and the loading mask, from anywhere in the app. */
export const Toast = {
  /** A short message that doesn't disturb what the slot shows. Further arguments change nothing. */
  show(message: string, ..._ignored: unknown[]) {
    const text = String(message ?? '');
    if (!text) return;
    if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility(text);
    plain.show(<PlainToast key={`${Date.now()}`} text={text} onOutdated={hidePlain} />, readingTime(text));
  },

  showSuccess(message: string) {
    slot.show(<NoticeBox message={message} look={Toast.stylesDarkMode()} succeeded />, 2000);
  },

  showFail(message: string) {
    slot.show(<NoticeBox message={message} look={Toast.stylesDarkMode()} />, 3000);
  },

  showWarn(message: string) {
    Toast.showFail(message);
  },

  /**
   * Covers the screen until `hidden`, another notice or the time-out (0: none).
   * Resolves only when the user closes it, with "CANCEL".
   */
  showLoading(
    content: string | ReactElement = '',
    timeOut: number = NetManager.MAX_TIME_OUT,
    onTimeOut?: (() => void) | null,
    options?: LoadingOptions | null,
    direction: 'column' | 'row' = 'column',
  ): Promise<'CANCEL'> {
    return new Promise((resolve) => {
      const cancel = () => {
        Toast.hidden();
        resolve('CANCEL');
      };
      slot.show(
        <LoadingMask
          content={content}
          direction={direction}
          closeStyle={options?.hiddenStyle}
          onClose={options?.showHidden ? cancel : undefined}
          canLeave={options?.canLeave}
        />,
        timeOut,
        () => {
          Toast.hidden();
          onTimeOut?.();
          Toast.show(LANAGER_STR('common_timeout'));
        },
      );
    });
  },

  /** Removes the notice or mask that the slot holds. Plain messages stay. */
  hidden() {
    slot.hide();
  },

  /** The look of the notices for a dark or light screen. */
  stylesDarkMode(isDark?: boolean) {
    return DarkColorUtility.getDarkMode(isDark) ? NOTICE_LOOKS.dark : NOTICE_LOOKS.light;
  },
};

export const ToastTip = Toast;
