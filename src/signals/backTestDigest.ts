/** Tells whether the parameters of a back-test changed since the last one. */
import {md5} from '@noble/hashes/legacy.js';
import {bytesToHex, utf8ToBytes} from '@noble/hashes/utils.js';

import {cloneDataParams} from '../model/cloneDataParams';

export class AdvancedSerializer {
  /**
   * JSON text in which a record or list met again is written as "[Ref@n]", n being the number of its
   * first appearance. So cyclic values have a text too.
   */
  static stringify(value: unknown, indentation = 2): string {
    const seen = new Map<object, number>();
    const text = JSON.stringify(
      value,
      (_key, member: unknown) => {
        if (typeof member !== 'object' || member === null) return member;
        const first = seen.get(member);
        if (first !== undefined) return `[Ref@${first}]`;
        seen.set(member, seen.size + 1);
        return member;
      },
      indentation,
    );
    return text ?? '';
  }

  /** Reference labels stay texts. */
  static parse(text: string): unknown {
    return JSON.parse(text);
  }
}

export const getMD5 = (text: string): string => bytesToHex(md5(utf8ToBytes(text)));

/** Reads a copy, in which a record that stands twice is two records, as in the kept body. */
const digest = (body: unknown) => getMD5(AdvancedSerializer.stringify(cloneDataParams(body), 2));

/** Compares texts, so the order of members counts. Without a kept body, everything counts as changed. */
export const checkBackTestParamsChanged = (kept: unknown, body: unknown): boolean =>
  kept === undefined || kept === null || digest(kept) !== digest(body);
