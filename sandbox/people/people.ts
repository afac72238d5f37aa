/*
 * Populates a world with its starting accounts and what they hold. The cast has to be added first,
 * because almost every later step is handed it; the last two work from the world alone. The steps
 * change the world in place, and settleWallets, for one, draws ids from the world's shared
 * counter, so reordering them can change ids.
 */
import type {World} from '../world/world';
import {settleAgents} from './agents';
import {settleBaskets} from './baskets';
import {addCast} from './cast';
import {settleConvergence} from './convergence';
import {settleDemoBots} from './demoBots';
import {settleDualGrids} from './dualGrids';
import {settleGrids} from './grids';
import {settleInbox} from './inbox';
import {settleLeaders} from './leaders';
import {settleMartingales} from './martingales';
import {settleSignalBots} from './signalBots';
import {settleSignals} from './signals';
import {settleStoppedBots} from './stoppedBots';
import {settleTrendBots} from './trendBots';
import {settleWallets} from './wallet';

/** The accounts that exist from the start, and what each feature gives them. */
export function settlePeople(world: World): void {
  const cast = addCast(world);
  settleDemoBots(world, cast);
  settleSignalBots(world, cast);
  settleMartingales(world, cast);
  settleDualGrids(world, cast);
  settleConvergence(world, cast);
  settleBaskets(world, cast);
  settleGrids(world, cast);
  settleTrendBots(world, cast);
  settleStoppedBots(world, cast);
  settleSignals(world, cast);
  settleWallets(world, cast);
  settleInbox(world, cast);
  settleAgents(world);
  settleLeaders(world);
}
