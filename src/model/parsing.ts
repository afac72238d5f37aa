import {NIM_APPMODEL} from '../core/registry';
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

/**
 * The list after a page of `AppModel.currentPage` has arrived: the first page replaces what was there,
 * later ones are appended, and an empty one tells that the list is complete.
 */
export function withPage<T>(list: T[], page: T[]): T[] {
  NIM_APPMODEL.setIsFinishLoaded(page.length === 0);
  return NIM_APPMODEL.currentPage === 0 ? page : [...list, ...page];
}
