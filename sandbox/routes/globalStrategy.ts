/*
 * Keeps, for each account, one global signal strategy per kind of bot and side. Setting one runs
 * through `isAccepted` first, and what passes is stored under "kind/side", the same key that the
 * getter builds. A later strategy for that key replaces the earlier one.
 */
import {numberOf, ok, result, type Body, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {isWhole, PERIODS} from '../world/conditions';
import {factorOfRow, rowsOf} from '../world/signals';
import {SIGNAL_BOTS} from '../world/strategy';

const SIDES = ['same', 'opposite'];

/** The range of each action's value; the actions without one take any. */
const VALUES: Record<string, [min: number, max: number] | undefined> = {
  multiplier: [0.1, 500],
  target: [10, 5000],
  pause: [-Infinity, Infinity],
  restart: [-Infinity, Infinity],
  none: [0, 0],
};

function isAccepted({kind, type_action, action, action_value, period, enterExpr, enterParams}: Body): boolean {
  // Undefined for an unknown action, which is refused below before the range is read.
  const range = VALUES[action];
  // The limits count as allowed: a multiplier of 0.1 or 500 passes, 0.05 doesn't. `none` takes
  // only 0, and a number sent as text is refused. Each row of the expression must also be a factor
  // that is open to global strategies.
  return (
    SIGNAL_BOTS.has(kind) &&
    SIDES.includes(type_action) &&
    range !== undefined &&
    typeof action_value === 'number' &&
    action_value >= range[0] &&
    action_value <= range[1] &&
    PERIODS.includes(period) &&
    isWhole(enterExpr, enterParams) &&
    rowsOf(enterExpr).every((id) => factorOfRow(id)?.global_strategy === 1)
  );
}

export function addGlobalStrategy(routes: Routes): void {
  routes.post('v2/nas/signal/global_strategy_get', ({kind, type_action}, {account}) => {
    const held = account?.globalStrategies.get(`${kind}/${type_action}`);
    // Visitors and accounts without such a strategy get an empty one instead of an error.
    return ok(held ?? {strategy: '', action: '', action_value: 0});
  });
  routes.member('v2/nas/signal/setup_global_strategy', (body, {account}) => {
    if (!isAccepted(body)) return result(RESULT.BAD_PARAMETER);
    const {kind, type_action, action, action_value, period, enterParams, enterExpr} = body;
    // Stored as text, so the getter hands back a JSON string that the app has to parse.
    const strategy = JSON.stringify({period, enterParams, enterExpr});
    account.globalStrategies.set(`${kind}/${type_action}`, {strategy, action, action_value: numberOf(action_value)});
    return ok();
  });
}
