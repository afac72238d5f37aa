import type {VOMarketPrice} from '../../model/VOMarketPrice';

/**
 * Sets the change marks after a delivery. A mark flips against the previous delivery's when a figure differs, so
 * reading the same delivery twice gives the same marks.
 */
export function markChanges(records: VOMarketPrice[], previous: Record<string, VOMarketPrice | undefined>): void {
  for (const record of records) {
    const before = previous[record.s];
    if (!before) continue;
    const isSame = before.c === record.c && before.P === record.P && before.q === record.q;
    record.isChange = isSame ? before.isChange : !before.isChange;
  }
}
