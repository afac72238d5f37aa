import {FilterDirType, FutureSideType} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import type {VORobots} from '../../model/VORobots';

/** By the Directions of a trend bot. "Auto" leaves the side open. */
const ONLY_SIDES: Readonly<Record<number, FutureSideType | undefined>> = {
  [FilterDirType.LONG]: FutureSideType.UP,
  [FilterDirType.SHORT]: FutureSideType.DOWN,
};

/**
 * The side on which a bot stands, or the only one on which it can open. Trend bots and signal bots on futures may turn:
 * while they hold nothing, the service still names the last side.
 */
export function sureSide({strategy, volume}: Pick<VORobots, 'strategy' | 'volume'>): FutureSideType | undefined {
  const {kind, isSpot, isCTA, side, direction} = strategy;
  if (isSpot) return FutureSideType.UP;
  if (volume > 0 || !(isCTA || UtilsManager.ins.isNewCTA(kind))) return side;
  return isCTA ? ONLY_SIDES[direction] : undefined;
}
