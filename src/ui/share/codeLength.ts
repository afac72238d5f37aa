/** The longest text, in bytes, that a QR code can hold at each level. */
const MOST_BYTES = {M: 2331, Q: 1663, H: 1273};

export type CodeLevel = keyof typeof MOST_BYTES;

export const bytesOf = (text: string): Uint8Array => new TextEncoder().encode(text);

export const fitsCode = (text: string, level: CodeLevel = 'M'): boolean => bytesOf(text).length <= MOST_BYTES[level];

/** How many of the ids, joined by commas, a code can hold behind the start of a link. */
export function idsThatFit(start: string, ids: readonly number[]): number {
  let link = start;
  const tooLong = ids.findIndex((id, place) => {
    link += place > 0 ? `,${id}` : id;
    return !fitsCode(link);
  });
  return tooLong < 0 ? ids.length : tooLong;
}
