import {entriesOf} from './fitting';
import type {VOBase} from './VOBase';

export {entriesOf};

/** One record for each entry, every key of the entry copied. */
export function toRecords<T extends VOBase>(list: unknown, Type: new () => T): T[] {
  return entriesOf(list).map((entry) => {
    const record = new Type();
    record.fill(entry, record);
    return record;
  });
}
