/** The paged records of the wallet and of energy. Each screen makes its own list. */
import {boundExchange} from '../../core/helpers/userExchange';
import {VVUziriraLog} from '../../model/infoRecords';
import {toRecords} from '../../model/parsing';
import {VOEnergyLog} from '../../model/VOEnergyLog';
import {VOOrderLog, withDrawalRecord} from '../../model/walletRecords';
import {Action} from '../../net/Action';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {fixedByFirstPage, PagedList} from '../../ui/lists/PagedList';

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

/** The wallet's statement. */
export const orderLogList = () =>
  new PagedList({
    ask: (pageNum) => openPost(ReqAction.OrderLog, {pageNum}),
    read: ({data}) => toRecords(data, VOOrderLog),
    isLog: true,
  });

export const withDrawalLogList = (action: 'Deposit' | 'Withdraw') =>
  new PagedList({
    ask: (pageNum) => openPost(Action.cashConsumeRecord, {pageNum, startTime: 0, endTime: 0, action}),
    read: ({data}) => toRecords(data, withDrawalRecord),
  });

/** Purchases of energy. */
export function energyLogList(period: () => Period) {
  const periodOf = fixedByFirstPage(period);
  return new PagedList({
    ask: (pageNum) => openPost(ReqAction.EnergyLog, {pageNum, ...periodOf(pageNum)}),
    read: ({data}) => toRecords(data, VOEnergyLog),
    isLog: true,
  });
}

/** The energy that orders cost. Each page brings the `count` and the `energy` of the whole period. */
export function feeLogList(query: () => FeeQuery, takeTotals: (reply: Reply) => void) {
  const queryOf = fixedByFirstPage(query);
  return new PagedList({
    ask: (pageNum) => {
      const {startTime, endTime, ...filter} = queryOf(pageNum);
      return openPost(ReqAction.FeeLog, {pageNum, startTime, endTime, exchange: boundExchange(), ...filter});
    },
    read: (reply) => {
      takeTotals(reply);
      return toRecords(reply.data, VVUziriraLog);
    },
    isLog: true,
  });
}
