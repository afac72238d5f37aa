import {VOBase} from './VOBase';

/** What one exchange offers. */
export class Exchange extends VOBase {
  name = '';
  /** The exchange's own page; empty for an exchange that isn't open yet. */
  url = '';
  spot = true;
  future = true;
  /** Long and short at once. */
  dualFuture = true;

  constructor() {
    super();
    this.setClassName('Exchange');
  }
}
