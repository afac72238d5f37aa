import {textOr} from '../../i18n/lookup';
import {LANAGER_STR, NIM_APPMODEL} from '../registry';
import {RobotsStopKind} from '../tables/enums';
import {getHintKey} from './utils';

type Hint = number | string | null | undefined;

/** Grid bots have a text of their own for one hint. */
function stateText(kind: 'help_' | '', stopKind: number, hint: Hint, gridHint?: number): string {
  const number = Number.parseInt(String(hint), 10);
  const neutral = LANAGER_STR(kind ? 'trade_strategy_hint_help_unknown' : 'common_unknown');
  if (stopKind !== RobotsStopKind.StopKindOK || Number.isNaN(number)) {
    return textOr(getHintKey(`trade_stop_history_kind_${kind}${stopKind}`), neutral);
  }
  return textOr(`trade_strategy_hint_${kind}${number === gridHint ? 'grid_' : ''}${number}`, neutral);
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
