import {RobotsStopKind} from '../core/tables/enums';
import {botKinds} from '../core/tables/strategyKinds';
import {LANAGER_STR, textOr} from './lookup';
import {getHintKey} from './variantKeys';

type Hint = number | string | null | undefined;

/** Where other grids read of the amount for each of their lines, a funnel has only its total. */
const FUNNEL_KEYS: Record<string, string> = {
  trade_strategy_hint_14: 'errorcode.funnel_540004',
  trade_strategy_hint_help_16: 'trade_strategy_hint_help_grid_16',
};

/**
 * The status of a bot, or with 'help_' what explains it: by the hint of a running one, else by why it paused or
 * stopped. With its kind, the texts name what the form of that kind has.
 */
export function statusText(
  about: '' | 'help_',
  stopKind: number,
  hint: Hint,
  strategyKind?: number,
  ...values: string[]
): string {
  const number = Number.parseInt(String(hint), 10);
  const hasHint = stopKind === RobotsStopKind.StopKindOK && !Number.isNaN(number);
  let key = hasHint ? `trade_strategy_hint_${about}${number}` : `trade_stop_history_kind_${about}${stopKind}`;
  if (strategyKind !== undefined) {
    const isFunnel = botKinds[strategyKind]?.orders === 'funnel';
    key = (isFunnel && FUNNEL_KEYS[key]) || getHintKey(key, strategyKind);
  }
  return textOr(key, LANAGER_STR(about ? 'trade_strategy_hint_help_unknown' : 'common_unknown'), ...values);
}

/** The status in the words of the bot's kind. */
export const hintMsg = (hint: Hint, stopKind: number, strategyKind: number): string =>
  statusText('', stopKind, hint, strategyKind);

/** Why a bot has stopped, in words that fit every kind. */
export const getHintMsg = (stopKind: number): string => statusText('', stopKind, undefined);
