import {hasDecimals} from '../core/helpers/amounts';
import {LANAGER_STR} from '../i18n/lookup';
import {commaTip} from '../ui/typedComma';

/** Why a typed number is refused. One with a point may lie between the bounds, where only whole numbers are allowed. */
export const refusalText = (name: string, range: string, typed: string, isWhole: boolean): string =>
  commaTip(typed) ||
  (isWhole && hasDecimals(typed)
    ? LANAGER_STR('trade_bot_value_whole', range)
    : LANAGER_STR('signal_params_range_invalid', name, range));
