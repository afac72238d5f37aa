/** The paged records of the wallet and of energy. Each screen makes its own list. */
import {boundExchange} from '../../core/helpers/userExchange';
import {VVUziriraLog} from '../../model/infoRecords';
import {toRecords} from '../../model/parsing';
import type {VOBase} from '../../model/VOBase';
import {VOEnergyLog} from '../../model/VOEnergyLog';
import {VOOrderLog, withDrawalRecord} from '../../model/walletRecords';
import {Action} from '../../net/Action';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {PagedList} from '../../ui/lists/PagedList';

/** Unix seconds. */
export interface Period {
  startTime?: number;
  endTime?: number;
}

interface FeeQuery extends Period {
  direction?: number[];
  futures?: string;
  strategyKindIDs?: number[];
}

/** The service's ids may be missing or come twice: each row gets its place in the whole list. */
const numbered =
  <Row extends VOBase & {id: number}>(Type: new () => Row) =>
  ({data}: Reply, held: number): Row[] =>
    toRecords(data, Type).map((row, index) => Object.assign(row, {id: held + index}));

/** The wallet's statement. */
export const orderLogList = () =>
  new PagedList({ask: (pageNum) => openPost(ReqAction.OrderLog, {pageNum}), read: numbered(VOOrderLog)});

export const withDrawalLogList = (action: 'Deposit' | 'Withdraw') =>
  new PagedList({
    ask: (pageNum) => openPost(Action.cashConsumeRecord, {pageNum, startTime: 0, endTime: 0, action}),
    read: numbered(withDrawalRecord),
  });

/** Purchases of energy. */
export const energyLogList = (period: () => Period) =>
  new PagedList({
    ask: (pageNum) => openPost(ReqAction.EnergyLog, {pageNum, ...period()}),
    read: numbered(VOEnergyLog),
  });

/** The energy that orders cost. Each page brings the `count` and the `energy` of the whole period. */
export const feeLogList = (query: () => FeeQuery, takeTotals: (reply: Reply) => void) =>
  new PagedList({
    ask: (pageNum) => {
      const {startTime, endTime, ...filter} = query();
      return openPost(ReqAction.FeeLog, {pageNum, startTime, endTime, exchange: boundExchange(), ...filter});
    },
    read: (reply, held) => {
      takeTotals(reply);
      return numbered(VVUziriraLog)(reply, held);
    },
  });
