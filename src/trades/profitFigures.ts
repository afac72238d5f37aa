import {add, div, round} from '../core/helpers/decimals';
import {NIM_APPMODEL} from '../core/registry';
import {UtilsManager} from '../core/UtilsManager';
import {signedMoney} from './botFace';

/** "+$1.5k" of a profit, rounded to cents first. Right-to-left languages have the sign last. */
export function profitText(value: number, isRTL: boolean): string {
  const cents = round(Number(value) || 0, 2);
  return isRTL ? UtilsManager.ins.preMoneySymbolAr(cents) || '0' : signedMoney(cents);
}

/** What the futures investments come to against the account's equity: "3.0X", or nothing. */
export function calcFutureLevage(positions: number): string {
  const {myAssets, userInfo} = NIM_APPMODEL.AuthState;
  let equity: number;
  if (userInfo.isMockPlayer) {
    const floating = NIM_APPMODEL.BotModelState.myRobots
      .filter(({strategy}) => !UtilsManager.ins.isSpot(strategy.kind))
      .reduce((sum, {gains}) => add(sum, Number(gains) || 0), 0);
    equity = add(Number(myAssets.available) || 0, floating);
  } else {
    equity = add(Number(myAssets.marginBalance) || 0, Number(myAssets.totalUnrealized) || 0);
    if (equity < 1) return '';
  }
  const ratio = equity === 0 ? 0 : div(Number(positions) || 0, equity);
  return ratio > 0 ? `${ratio.toFixed(1)}X` : '';
}
