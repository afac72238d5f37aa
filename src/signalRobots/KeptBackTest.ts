import {div} from '../core/helpers/decimals';
import {store} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {UtilsManager} from '../core/UtilsManager';
import {knownFee} from '../net/feeRequests';
import {checkBackTestParamsChanged} from '../signals/backTestDigest';
import {cloneDataParams} from '../signals/indicatorParams';
import {rememberedFor} from './remembered';

const DAY = 86400;

/**
 * The tested time and the fee: the chosen one, or the account's, which the first test has to ask for. The test ends at
 * midnight, so a second one on the same day has the same body.
 */
export function backTestFrame(days: number, isSpot: boolean) {
  const end = UtilsManager.ins.getTodayUnHourMinSecMill();
  const chosen = rememberedFor(isSpot).exFeeRate;
  const exFeeRate = chosen ? div(chosen, 100) : knownFee(isSpot);
  return {
    period: {start: end - days * DAY, end, exFeeRate, initCapital: 1000},
    lang: SetManager.instance.lang,
  };
}

const storedResult = () => store.getState().signalBackTest.backTestDatas;

/** Remembers a screen's last back-test. An unchanged test opens the stored result instead of running again. */
export class KeptBackTest {
  /** The key of the result, for its AI analysis. */
  hash: string | undefined;
  private body: object | undefined;
  private orders = 0;

  /** Call it when the result of this body has been stored. */
  keep(body: object): void {
    const {hash, orders} = storedResult();
    this.body = cloneDataParams(body);
    this.hash = hash;
    this.orders = orders.length;
  }

  /** Whether the stored result belongs to this body. Other screens store theirs in the same place. */
  holds(body: object): boolean {
    const {hash, orders} = storedResult();
    return !checkBackTestParamsChanged(this.body, body) && hash === this.hash && orders.length === this.orders;
  }
}
