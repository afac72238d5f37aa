import {fitted, isRecord, type ServerObject} from './fitting';
import {VOBase} from './VOBase';

/** A record that money is computed from: `clone` leaves a field as it is rather than take what doesn't fit it. */
export class CheckedVO extends VOBase {
  /** Takes the scalar fields and the records within; lists and maps stay with the caller. */
  clone(src: unknown) {
    if (!isRecord(src)) return;
    const fields = this.getStruct(this.getClassName())!;
    const record: ServerObject = this;
    // In one pass and without a copy of `src`: hundreds of bots are read every few seconds.
    for (const key in src) {
      if (key === '_className' || !Object.hasOwn(fields, key)) continue;
      const current = record[key];
      const value = fitted(current, src[key]);
      if (value === current) continue;
      if (current instanceof VOBase) current.clone(value);
      else if (typeof value !== 'object') record[key] = typeof current === 'number' ? Number(value) : value;
    }
  }
}
