import {LANAGER_STR, NIM_APPMODEL} from '../registry';
import {RobotsStopKind} from '../tables/enums';
import {getHintKey} from './utils';

type Hint = number | string | null | undefined;

/** `kind` is "help_" or nothing; grid bots have a text of their own for one hint. */
function stateText(kind: string, stopKind: number, hint: Hint, gridHint?: number): string {
  const number = Number.parseInt(String(hint), 10);
  if (stopKind !== RobotsStopKind.StopKindOK || Number.isNaN(number)) {
    return LANAGER_STR(getHintKey(`trade_stop_history_kind_${kind}${stopKind}`));
  }
  return LANAGER_STR(`trade_strategy_hint_${kind}${number === gridHint ? 'grid_' : ''}${number}`);
}

/** The status of a bot in words: the hint of a running one, or why it stopped. */
export const getHintMsg = (stopKind: number, hint?: Hint, isGrid = false): string =>
  stateText('', stopKind, hint, isGrid ? 14 : undefined);

/** What explains that status. */
export const getShowHelpMsg = (stopKind: number, hint?: Hint, isGrid = false): string =>
  stateText('help_', stopKind, hint, isGrid ? 16 : undefined);

/** So many days ago by the server's clock, in seconds. */
export const calculateStartTimestamp = (days: number): number =>
  NIM_APPMODEL.AuthState.userInfo.timestamp - days * 86400;
