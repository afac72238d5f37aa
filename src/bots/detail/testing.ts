/** A running bot without its page, for tests. */
import {StrategySettings} from '../../ui/managers/StrategySettings';
import {fillRegistry} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {VORobots} from '../../model/VORobots';
import type {Parameter} from './figures';
import {ShownBot} from './ShownBot';

/** A bot on BTC, which the exchange trades in the given step. */
export function shown(strategy: object, fields: Partial<VORobots> = {}, step = 0.01): ShownBot {
  fillRegistry({
    LANAGER_STR,
    NIM_COMMONMANAGER: new StrategySettings() as never,
    NIM_APPMODEL: {CommonState: {getStep: () => step}} as never,
  });
  const robot = Object.assign(new VORobots(), fields);
  Object.assign(robot.strategy, {symbols: ['BTCUSDT'], ...strategy});
  return new ShownBot({getParam: (name: string) => (name === 'info' ? robot : undefined)} as never);
}

/** The parameters' values by their names. */
export const valuesOf = (rows: Parameter[][]): Record<string, string> =>
  Object.fromEntries(rows.flat().map(({label, value}) => [label, value]));
