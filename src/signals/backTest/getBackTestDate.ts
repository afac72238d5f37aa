import {store} from '../../core/registry';
import {updateSignalBackTestData} from '../../core/store/slices/signalBackTest';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyType} from '../../core/tables/enums';
import {sellKind} from '../../model/signals/indicatorTables';
import {feeForTest} from '../../net/feeRequests';
import {showCode, showFailure} from '../../net/standardCourse';
import {Toast} from '../../ui/Toast';
import {v2_as_signal_simulate, type SignalSetup} from '../signalRequests';
import {Simulate, type BacktestOrders} from './backTestRecords';

type BackTestReply = Awaited<ReturnType<typeof v2_as_signal_simulate>>;

/** A result with no more orders than this is useless unless one of them closes a position. */
const FEW_ORDERS = 10;

const isUsable = (orders: BacktestOrders[]) => orders.length > FEW_ORDERS || orders.some(({o}) => sellKind.includes(o));

/**
 * Runs a signal's back-test with the fee of the body, which gets the account's when it names none. Stores its result for
 * the result page and tells what went wrong. Gives the reply whatever its code, and nothing without one. The result also
 * stands in `target`, a fresh record, when that is given. A useless one is stored without its orders, while `target` keeps
 * them. Once `isWanted` says no, as for a closed page, the answer is neither stored nor told.
 */
export async function getBackTestDate(
  body: SignalSetup,
  target = new Simulate(),
  isWanted: () => boolean = () => true,
): Promise<BackTestReply | undefined> {
  try {
    body.exFeeRate ??= await feeForTest(body.kind === StrategyType.StrategySignalBotSpot);
    if (!isWanted()) return undefined;
    const reply = await v2_as_signal_simulate(body);
    if (!isWanted()) return undefined;
    if (reply.code !== ErrorCode.OK) {
      showCode(reply.code);
      return reply;
    }
    target.fill(reply.simulate);
    target.orders.forEach((order, place) => (order.index = place + 1));
    const isUseful = isUsable(target.orders);
    if (!isUseful) Toast.show(LANAGER_STR('params_no_orders'));
    const stored = isUseful ? target : Object.assign(new Simulate(), target, {orders: []});
    store.dispatch(updateSignalBackTestData({backTestDatas: stored}));
    return reply;
  } catch (error) {
    if (isWanted()) showFailure(error);
    return undefined;
  }
}
