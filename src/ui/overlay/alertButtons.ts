/** What a dialog, help tip or panel reports about its buttons. */
export const ALERT_BTN_TYPE = {
  /** Dismissed, or the button on the cancelling side. */
  CANCEL: 'cancel',
  /** The confirming button. */
  OK: 'confirm',
  /** A value changed without being confirmed. Only panels report this. */
  CHANGE: 'change',
} as const;
export type AlertResult = (typeof ALERT_BTN_TYPE)[keyof typeof ALERT_BTN_TYPE];
