/**
 * The text keys that exist for one edition, and maybe for some kinds of bots only: base key, kinds,
 * edition's name. A list of its own, so that choosing a variant needs no loaded table.
 */
export const VARIANT_KEYS: readonly string[] = [
  'trade_stop_history_kind_112--korvane',
  'trade_strategy_hint_14-2|4|5|6|106-korvane',
  'trade_strategy_hint_help_16-1|101-korvane',
  'trade_strategy_hint_help_16-2|4|5|6|106-korvane',
  'trade_strategy_hint_help_16-61|219|107-korvane',
];
