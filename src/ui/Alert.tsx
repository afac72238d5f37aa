import type {ReactElement} from 'react';
import {Keyboard, type ColorValue} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {hasBeenRead} from './hasBeenRead';
import {AlertBox} from './overlay/AlertBox';
import {ALERT_BTN_TYPE, type AlertResult} from './overlay/alertButtons';
import {registerBackAnswer, removeBackAnswer} from './overlay/backAnswer';
import {showOverlay, type OverlayHandle} from './overlay/overlayHost';

export {ALERT_BTN_TYPE, type AlertResult} from './overlay/alertButtons';

export interface AlertOptions {
  title?: string | ReactElement;
  message?: string | ReactElement;
  cancelText?: string;
  /** The left button is left out only when this is exactly false. */
  cancelShown?: boolean;
  cancelColor?: ColorValue;
  confirmText?: string;
  confirmColor?: ColorValue;
  /** False: a button leaves the dialog on screen, until `hideAlert`. */
  autoClose?: boolean;
  /** Called at every press, before the promise resolves. */
  callback?: (result: AlertResult) => void;
  /** The left button confirms and the right one cancels. */
  isLeftConfirmText?: boolean;
  /** Makes the message a link to a guide page. */
  docUrl?: string;
  goToGuideCallback?: () => void;
  isAndroidBack?: boolean;
  /** The confirming button moves money, and waits until the question could be read. */
  movesMoney?: boolean;
  /** It tells what is the account's own, such as its money. Like a question, it goes when the account changes. */
  isPersonal?: boolean;
}

/** The app's dialog: a title, a message and one or two buttons over a dimmed screen. */
export class Alert {
  /** Those that go with the account come with the way to answer them with "Cancel". */
  private static opened: {overlay: OverlayHandle; cancel?: () => void}[] = [];

  /** Resolves with the first button pressed. Stays pending when the message link or `hideAlert` closes the dialog. */
  static alert(options: AlertOptions = {}): Promise<AlertResult> {
    const {autoClose = true, isAndroidBack = true, isLeftConfirmText = false, callback} = options;
    const confirmText = options.confirmText || LANAGER_STR('common_ok');
    Keyboard.dismiss();
    return new Promise((resolve) => {
      let closed = false;
      const close = () => {
        closed = true;
        overlay.remove();
        Alert.opened = Alert.opened.filter((other) => other.overlay !== overlay);
      };
      const finish = (result: AlertResult) => {
        if (closed) return;
        if (options.movesMoney && result === ALERT_BTN_TYPE.OK && !hasBeenRead(confirmText, {isQuestion: true})) return;
        if (autoClose) close();
        if (isAndroidBack) removeBackAnswer();
        callback?.(result);
        resolve(result);
      };
      const cancel = () => finish(ALERT_BTN_TYPE.CANCEL);
      if (isAndroidBack) registerBackAnswer(cancel);
      const [left, right] = isLeftConfirmText
        ? [ALERT_BTN_TYPE.OK, ALERT_BTN_TYPE.CANCEL]
        : [ALERT_BTN_TYPE.CANCEL, ALERT_BTN_TYPE.OK];
      const overlay = showOverlay(
        <AlertBox
          title={options.title || LANAGER_STR('common_title_label')}
          message={options.message}
          cancelText={options.cancelShown === false ? undefined : options.cancelText || LANAGER_STR('common_cancel')}
          cancelColor={options.cancelColor}
          confirmText={confirmText}
          confirmColor={options.confirmColor}
          onCancel={() => finish(left)}
          onConfirm={() => finish(right)}
          onPressMessage={
            options.docUrl
              ? () => {
                  options.goToGuideCallback?.();
                  close();
                  if (isAndroidBack) removeBackAnswer();
                }
              : undefined
          }
        />,
      );
      const goesWithAccount = options.isPersonal || (isAndroidBack && options.cancelShown !== false);
      Alert.opened.push({overlay, cancel: goesWithAccount ? cancel : undefined});
    });
  }

  /** Cancels the open questions and what tells of the account, as the back button would. Other dialogs stay. */
  static cancelQuestions() {
    Alert.opened.forEach(({cancel}) => cancel?.());
  }

  /** Takes every open dialog away. Their promises stay pending, and the back answer of the last one stays. */
  static hideAlert() {
    Alert.opened.forEach(({overlay}) => overlay.remove());
    Alert.opened = [];
  }
}
