/** Names of the events on the app-wide bus. Settings keys serve as events too: see SetManager. */

/** The language changed; carries the new code. */
export const Localization_Change = 'fw_localization';

/** The time zone changed; carries the zone's name. */
export const TimeZone_Change = 'nimbra_timeZone';

/** A sign-in succeeded. */
export const EVENT_USER_INFO = 'userInfo';

/** The mail list changed; carries the number of unread mails. */
export const EVENT_CHANGE_EMAIL = 'changeEmail';

/** Account data changed. */
export const EVENT_CHANGE_ACCOUNT = 'changeAccount';

/** Money has left the wallet, or may have. */
export const EVENT_WALLET_CHANGED = 'walletChanged';
