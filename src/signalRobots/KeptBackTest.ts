import {div} from '../core/helpers/decimals';
import {NIM_SETMANAGER, NIM_UTILSMANAGER, store} from '../core/registry';
import {checkBackTestParamsChanged} from '../signals/backTestDigest';
import {cloneDataParams} from '../signals/indicatorParams';

const DAY = 86400;

/** What every back-test of a robot is sent with. It ends at midnight, so that a day's tests are the same. */
export function backTestFrame(days: number, exFeeRate: string) {
  const end = NIM_UTILSMANAGER.getTodayUnHourMinSecMill();
  return {
    period: {start: end - days * DAY, end, exFeeRate: div(exFeeRate, 100), initCapital: 1000},
    lang: NIM_SETMANAGER.lang,
  };
}

const storedResult = () => store.getState().signalBackTest.backTestDatas;

/** A screen's last back-test, whose result can be opened again as long as nothing has taken its place. */
export class KeptBackTest {
  /** The key of the result, for its AI analysis. */
  hash: string | undefined;
  private body: object | undefined;
  private orders = 0;

  /** The result in the store is that of this body. */
  keep(body: object): void {
    const {hash, orders} = storedResult();
    this.body = cloneDataParams(body);
    this.hash = hash;
    this.orders = orders.length;
  }

  /** Whether the store still holds the result of this body: other screens store theirs in the same place. */
  holds(body: object): boolean {
    const {hash, orders} = storedResult();
    return !checkBackTestParamsChanged(this.body, body) && hash === this.hash && orders.length === this.orders;
  }
}
