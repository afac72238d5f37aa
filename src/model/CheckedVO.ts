import {isRecord, shapedLike} from './fitting';
import {VOBase} from './VOBase';

/** A record that money is computed from: `clone` leaves a field as it is rather than take what doesn't fit it. */
export class CheckedVO extends VOBase {
  clone(src: unknown) {
    if (isRecord(src)) super.clone(shapedLike(this, src));
  }
}
