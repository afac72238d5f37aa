/** Whether the money for a package is there. It is asked anew before each launch: the last balance may be old. */
import {ErrorCode} from '../../core/tables/errorCodes';
import {StrategyManager} from '../../model/StrategyManager';
import {showCode} from '../../net/standardCourse';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';

/** In whole USDT, as a single launch compares them: on spot what is bought, on futures the margin. */
export interface Funds {
  spot: number;
  futures: number;
}

/** The free money of both accounts; nothing if it couldn't be had, which has been told. */
export async function freeFunds(isWanted: () => boolean): Promise<Funds | undefined> {
  const {code, usdt, available} = await WebInterfaceManager.getAssets(isWanted);
  if (code === ErrorCode.OK) return {spot: Math.round(usdt), futures: Math.round(available)};
  // The only refusal that isn't told there.
  if (code === ErrorCode.ACCOUNT_NOT_SET_YET && isWanted()) showCode(code);
  return undefined;
}

export const isCovered = (free: Funds, need: Funds): boolean => need.spot <= free.spot && need.futures <= free.futures;

/** What can be lowered in the dialog and in the list below it. */
const SAVINGS = ['create_trade_money', 'trade_numbers'] as const;

/** Says for either account what is missing there. */
export async function tellMissing(free: Funds, need: Funds): Promise<void> {
  for (const account of ['spot', 'futures'] as const) {
    if (need[account] <= free[account]) continue;
    await StrategyManager.ins.checkRiskStatus(free[account], need[account], account === 'futures', false, ...SAVINGS);
  }
}
