import {RobotsStopKind} from '../core/tables/enums';
import {LANAGER_STR, textOr} from './lookup';
import {getHintKey} from './variantKeys';

type Hint = number | string | null | undefined;

/** What grids read in place of another text, where their kinds have no variants. */
const GRID_KEYS: Record<string, string> = {
  trade_strategy_hint_14: 'trade_strategy_hint_grid_14',
  trade_strategy_hint_help_16: 'trade_strategy_hint_help_grid_16',
};

/**
 * The status of a bot, or with 'help_' what explains it: by the hint of a running one, else by why it paused or
 * stopped. `variant` chooses the texts of a strategy's kind, or those of GRID_KEYS.
 */
export function statusText(
  about: '' | 'help_',
  stopKind: number,
  hint: Hint,
  variant?: number | 'grid',
  ...values: string[]
): string {
  const number = Number.parseInt(String(hint), 10);
  const hasHint = stopKind === RobotsStopKind.StopKindOK && !Number.isNaN(number);
  let key = hasHint ? `trade_strategy_hint_${about}${number}` : `trade_stop_history_kind_${about}${stopKind}`;
  if (variant === 'grid') key = GRID_KEYS[key] ?? key;
  else if (variant !== undefined) key = getHintKey(key, variant);
  return textOr(key, LANAGER_STR(about ? 'trade_strategy_hint_help_unknown' : 'common_unknown'), ...values);
}

/** The status in the words of the bot's kind. */
export const hintMsg = (hint: Hint, stopKind: number, strategyKind: number): string =>
  statusText('', stopKind, hint, strategyKind);

/** The status in words that fit every kind; a stopped bot has no hint. */
export const getHintMsg = (stopKind: number, hint?: Hint, isGrid = false): string =>
  statusText('', stopKind, hint, isGrid ? 'grid' : undefined);

/** What explains the status, for every kind. */
export const getShowHelpMsg = (stopKind: number, hint?: Hint, isGrid = false, ...values: string[]): string =>
  statusText('help_', stopKind, hint, isGrid ? 'grid' : undefined, ...values);
