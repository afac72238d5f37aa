/** How the poster of a bot writes its result. Unlike those of other screens, its figures are rounded. */
import {add, div, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {severalCoinKinds} from '../../core/tables/strategyKinds';
import {UtilsManager} from '../../core/UtilsManager';
import type {HistoryRobot} from '../../model/HistoryRobot';
import type {VORobots} from '../../model/VORobots';

/** A running or a stopped bot. */
export type ResultBot = Pick<VORobots, 'symbol' | 'strategy' | 'gains' | 'i' | 'm' | 'createTime'> &
  Partial<Pick<HistoryRobot, 'stopTime'>>;

const rounded = (value: number): string => (Number(value) || 0).toFixed(2);

export const roundedDollars = (value: number): string => `$${rounded(value)}`;

/** What the bot has earned, paid out or not, in percent of what was put into it: "+12.30%". */
export function totalRate({gains, i, m}: ResultBot): string {
  const rate = Number(m) ? mul(div(add(gains || 0, i || 0), m), 100) : 0;
  return `${rate > 0 ? '+' : ''}${rounded(rate)}%`;
}

/** "BTC/USDT"; the coins of a bot on several stand beside one another. */
export function symbolName({symbol, strategy: {kind}}: ResultBot): string {
  if (!severalCoinKinds.includes(kind)) return `${symbol.replace(/USDT/gi, '')}/USDT`;
  return UtilsEx.getSymbolName(symbol).replaceAll('/', NIM_COMMONMANAGER.getSymbolSplitStrByKind(kind));
}

/** How long the bot has run: until now, or until it was stopped. */
export const runTime = ({createTime, stopTime}: ResultBot): string =>
  UtilsManager.ins.getMinute(createTime, stopTime || undefined).trim();
