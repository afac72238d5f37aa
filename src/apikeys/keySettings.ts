import type {PlatformApi} from '../core/tables/platformApi';
import type {TextKey} from '../i18n/textKey';

/** What sets one exchange's key page apart from the others. */
export interface KeySettings {
  /** Sent with the key, and the person's exchange once it is bound. */
  exchange: PlatformApi;
  /** Key of the guide document, which can differ from the exchange's name. */
  guide: string;
  /** Key of the guide video. */
  video?: string;
  /** The exchange's own names of the parts of a key. They are filled into the messages. */
  labels: KeyLabels;
  /** Tells an exchange's markets apart that have keys of their own. */
  kind?: number;
  /** The key page shows a spinner and takes no second press while the service checks a key. */
  waitsForAnswer: boolean;
  /** A key that lacks permissions is explained in a dialog with a way to the guide. */
  explainsInvalidKey?: boolean;
  /** Stands between the trusted addresses, as the exchange wants them pasted. */
  addressSeparator: ' ' | ',';
  /** Caption of the button that replaces a bound key. */
  replaceCaption?: TextKey;
  /** The advice under the form; a second line is a warning. */
  tips?: TextKey[];
}

interface KeyLabels {
  apikey: () => string;
  secretkey: () => string;
  /** Absent where keys have none. */
  passphrase?: () => string;
}
