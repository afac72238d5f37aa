import {VOBase, type ServerObject} from '../VOBase';

/** Something that a signal fired. */
export class SignalLogEntry extends VOBase {
  id = 0;
  /** The signal's id. */
  robotID = 0;
  /** The `id` of a row of the catalogue, which is not its `signal_id`. */
  factorID = 0;
  symbol = '';
  /** An exchange's two letters and its market's one. */
  exName = '';
  /** Unix seconds. */
  createdAt = 0;
  /** 1 to 6 name the part that fired; a larger number means the factor itself. */
  signal = 0;
  orderKind = 0;
  p = '';
  /** Percent. */
  yield = '0';
  period = '';
  /** The signal's configuration at that time. */
  factorConf: ServerObject = {};
}
