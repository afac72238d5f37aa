type Texts = Record<string, string>;

/** One language's texts: the flat UI texts, and the result-code texts under `errorcode`. */
export type LanguageTable = Record<string, string | Texts>;

/** States of a bot that has ended; the others are pauses with a help text of their own. */
const ENDED_STATES = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 13, 14, 16, 17, 19, 99];

/** Keys that read like another key of the table. */
const SAME_TEXT = {
  trade_strategy_hint_help_16: 'trade_strategy_hint_16',
  trade_stop_history_kind_2: 'trade_stop_history_kind_12',
  trade_stop_history_kind_104: 'trade_stop_history_kind_112',
  trade_stop_history_kind_help_104: 'trade_stop_history_kind_help_112',
  trade_stop_history_kind_title_113: 'trade_stop_history_kind_113',
  push_data_korvane_8: 'push_data_8',
  commission_vip_desc_nimbra: 'commission_vip_desc_korvane',
  my_kraken_platform_desc: 'my_kraken_desc',
};

export type BorrowingKey = keyof typeof SAME_TEXT;

/**
 * The table that lookups read. `strings` holds the keys that all languages share with the service's
 * tables; `supplement` those that only screens use, so that nobody reads a bare key.
 */
export function mergeTables(strings: Texts, supplement: Texts, codes: Texts): LanguageTable {
  const texts: Texts = {...supplement, ...strings};
  for (const [key, other] of Object.entries(SAME_TEXT)) texts[key] ??= texts[other] ?? key;
  for (const state of ENDED_STATES) {
    texts[`trade_stop_history_kind_help_${state}`] ??= texts.trade_stop_history_kind_help_stopped ?? '';
  }
  return {...texts, errorcode: codes};
}
