/** Only types: the English table must stay out of the code that the start loads. */
import type codes from './tables/en/codes.json';
import type strings from './tables/en/strings.json';
import type supplement from './tables/en/supplement.json';
import type {BorrowingKey} from './tables/mergeTables';

/** Words that no table holds, so they read as they stand: names, and labels of pages that only the team opens. */
type PlainWord =
  | ''
  | 'Twitter'
  | 'Youtube'
  | 'Medium'
  | 'Crypto'
  | 'Signal'
  | 'ID'
  | 'OKXV5'
  | 'Controls'
  | 'Pictures'
  | 'Edit server url'
  | 'Follow Close';

/** A key that has a text in every language. */
export type TextKey =
  keyof typeof strings | keyof typeof supplement | BorrowingKey | `errorcode.${keyof typeof codes}` | PlainWord;

/** Accepts a pattern such as `trade_strategy_name_${number}` only when some key fits it. */
export type KeyPattern<Pattern extends string> = [Extract<TextKey, Pattern>] extends [never] ? never : Pattern;
