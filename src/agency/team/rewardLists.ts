/** The paged lists of an agent's rewards. Each screen makes its own list. */
import {NIM_APPMODEL} from '../../core/registry';
import {VOTopProfitDetail} from '../../model/agencyRecords';
import {toRecords} from '../../model/parsing';
import {openPost} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {PagedList} from '../../ui/lists/PagedList';

/** The members with what each has brought. `ownInvite` searches for an invitation code. */
export const topProfitList = (query: () => {ownInvite?: string; sort: string}) =>
  new PagedList({
    ask: (pageNum) => openPost(ReqAction.TopProfit, {pageNum, ...query()}),
    read: (reply) => NIM_APPMODEL.MyModelState.parseTopProfit(reply),
  });

/** The rewards from one member. */
export const topProfitDetailList = (playerId: number, type: number) =>
  new PagedList({
    ask: (pageNum) => openPost(ReqAction.TopDetail, {pageNum, playerId, type}),
    read: ({data}) => toRecords(data, VOTopProfitDetail),
  });
