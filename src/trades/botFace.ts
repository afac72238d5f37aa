import {isCopy} from '../bots/detail/privateCopy';
import {add, mul} from '../core/helpers/decimals';
import {serviceTime} from '../core/helpers/serviceTime';
import {symbolName} from '../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../core/registry';
import {FutureSideType, RobotsStopKind, StrategyType} from '../core/tables/enums';
import {UtilsManager} from '../core/UtilsManager';
import {LANAGER_STR} from '../i18n/lookup';
import type {VORobots} from '../model/VORobots';

/**
 * What the row of a bot shows beside the two figures that follow the price, in plain values: an answer that changes
 * none of them draws nothing anew.
 */
export interface BotFace {
  kindName: string;
  /** "Long", "Short", or nothing. */
  direction: string;
  side: number;
  isNew: boolean;
  name: string;
  /** The pairs, joined by "/". */
  symbol: string;
  positions: string;
  isCopied: boolean;
  hasSlumpGuard: boolean;
  /** A convergence bot shows a side for each of its two coins. */
  hasLegs: boolean;
  hint: string;
  isRunning: boolean;
  realised: string;
  /** Both profits take the colour of their sum: it tells how the bot does as a whole. */
  tone: string;
}

const NEW_TIME = 4 * 3600 * 1000;
const NAME_LENGTH = 12;

/** "1.5k": cut after 2 decimals, without zeros at the end. */
function amount(value: number): string {
  const text = UtilsManager.ins.getUnitThound(value, 2, true);
  return text.includes('.') ? text.replace(/\.?0+(k?)$/, '$1') : text;
}

/** "+$1.5k"; 0 has neither sign nor unit. */
export const signedMoney = (value: number): string => UtilsManager.ins.preMoneySymbol(value) + amount(value);

/** "$1.5k", whatever the sign. */
export const plainMoney = (value: number): string => `$${amount(value)}`;

/** With 2 decimals, or 1 where the number gets long. */
function rateText(fraction: number): string {
  const percent = mul(Number(fraction) || 0, 100);
  const text = percent.toFixed(2).replace('-0.00', '0.00');
  return `${text.length >= 7 ? percent.toFixed(1) : text}%`;
}

export const floatingOf = ({gains}: VORobots): string => signedMoney(gains);
export const rateOf = ({gains_percent}: VORobots): string => rateText(gains_percent);

type SidedBot = Pick<VORobots, 'strategy' | 'volume'>;

/** Nothing for a bot that has no side now. One on two coins never has. */
export function sideOf({
  strategy: {kind, side},
  volume,
}: SidedBot): FutureSideType.UP | FutureSideType.DOWN | undefined {
  if (side !== FutureSideType.UP && side !== FutureSideType.DOWN) return undefined;
  if (kind === StrategyType.StrategyConvergenceDCA) return undefined;
  // Grids and DCA bots on futures keep to their side, all others have one only while they hold something.
  const isFixed = kind > StrategyType.FUTURE_VALUE && kind < 2 * StrategyType.FUTURE_VALUE;
  return isFixed || volume > 0 ? side : undefined;
}

/** "Long" or "Short". */
export function directionOf(bot: SidedBot): string {
  const side = sideOf(bot);
  return side === undefined ? '' : LANAGER_STR(`tradeing_feelog_direction${side}`);
}

export function faceOf(robot: VORobots, now = serviceTime() * 1000): BotFace {
  const {strategy, symbol, state, i: realised, gains} = robot;
  const {kind, smart} = strategy;
  return {
    kindName: NIM_COMMONMANAGER.getKindName(kind, smart),
    direction: directionOf(robot),
    side: strategy.side,
    isNew: robot.createTime * 1000 > now - NEW_TIME,
    name: symbolName(symbol, kind, NAME_LENGTH),
    symbol,
    positions: plainMoney(robot.usdtTotal),
    isCopied: isCopy(strategy),
    hasSlumpGuard: robot.antiSlump > 0,
    hasLegs: kind === StrategyType.StrategyConvergenceDCA,
    hint: UtilsManager.ins.getBotHintMsg(robot),
    isRunning: state === RobotsStopKind.StopKindOK,
    realised: signedMoney(realised),
    tone: NIM_COMMONMANAGER.getUpDownColor(add(Number(gains) || 0, Number(realised) || 0)),
  };
}
