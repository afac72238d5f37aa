/** Some exchanges hold one side of a coin for an account, long or short. Others hold both at once. */
import {FutureSideType} from '../core/tables/enums';
import {UtilsManager} from '../core/UtilsManager';
import {CommonState} from '../model/CommonState';
import type {VOStrategy} from '../model/VOStrategy';

const {UP, DOWN, UPDOWN} = FutureSideType;

/** What the user's exchange lets a bot trade. */
export const sidesOffered = (): FutureSideType[] =>
  CommonState.getUpgradeNeedPeer() ? [UP, DOWN, UPDOWN] : [UP, DOWN];

/** The other futures bots follow the market, whatever their record's `side` says. */
export const keepsItsSide = ({isSpot, isCTA, kind}: VOStrategy): boolean =>
  !isSpot && !isCTA && !UtilsManager.ins.isNewCTA(kind);

const isOffered = ({side}: VOStrategy): boolean => sidesOffered().includes(Number(side));

/** The bot trades both sides, and the user's exchange doesn't: its own form would ask for one. */
export const lacksSide = (strategy: VOStrategy): boolean => keepsItsSide(strategy) && !isOffered(strategy);

/** The side that a launch names. One that counts for nothing is never one that the exchange doesn't know. */
export const ownSide = (strategy: VOStrategy): number => (isOffered(strategy) ? strategy.side : UP);
