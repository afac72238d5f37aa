import {EDITION_CFG} from '../core/config';
import {langMaps} from './languages';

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

/** All tables hold the same keys. */
const textTable = () => langMaps['zh-Hans'] ?? langMaps.en ?? {};

const editionName = (): string => EDITION_CFG.DISPLAY_NAME.toLowerCase();

/**
 * The edition's own variant of a text key, or the key itself. Variants are named `key--edition`, or
 * `key-1|101-edition` for some kinds of bots only.
 */
export function getHintKey(base: string, strategyKind?: number | string): string {
  const name = editionName();
  const isVariant = (key: string): boolean => {
    if (!key.startsWith(`${base}-`)) return false;
    const [kinds = '', ...rest] = key.slice(base.length + 1).split('-');
    if (kinds === '') return rest.join('-') === name;
    return kinds.split('|').includes(String(strategyKind)) && key.includes(name);
  };
  return VARIANT_KEYS.find(isVariant) ?? base;
}

/** A text key that contains the text: the edition's own if there is one, else the last. */
export function getLangKey(text: string): string {
  const keys = Object.keys(textTable()).filter((key) => key.includes(text));
  const name = editionName();
  return keys.find((key) => key.includes(name)) ?? keys.at(-1) ?? text;
}
