import {codeOf} from '../../core/helpers/copiedTexts';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {VOTopProfit} from '../../model/agencyRecords';
import {fitted} from '../../model/fitting';
import type {Reply} from '../../net/NetManager';
import {openPost, post} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {escapeHtml} from '../../ui/html/escapeHtml';
import {PagedList} from '../../ui/lists/PagedList';
import {RefreshState} from '../../ui/lists/RefreshState';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';

export enum enumAgencySort {
  Init = '',
  IDDown = 'regist_time desc',
  IDUp = 'regist_time asc',
  TotalDown = 'total_money desc',
  TotalUp = 'total_money asc',
  VipDown = 'commisionvip desc',
  VipUp = 'commisionvip asc',
  CollectDown = 'money desc',
  CollectUp = 'money asc',
}

export interface SortPair {
  down: enumAgencySort;
  up: enumAgencySort;
}

const openTeams = new Set<Team>();

/** For a member's page: the row in the list below it shows what that page has read. */
export const showRateInTeam = (id: number, commision: number): void =>
  openTeams.forEach((team) => team.update(id, {commision}));

/** The agent's members with their rewards, for one opening of the page. The sums lie in `MyModelState`. */
export class Team extends Watched {
  sortType = enumAgencySort.IDDown;
  /** The invitation code in the search field. */
  ownInvite = '';
  /** The code that was last searched for: the field may hold one that is still being typed. */
  private soughtInvite = '';

  isCollecting = false;

  readonly list = new PagedList<VOTopProfit>({
    ask: (pageNum) => {
      const {soughtInvite: ownInvite, sortType: sort} = this;
      this.asksForAll = pageNum === 0 && ownInvite === '';
      return openPost(ReqAction.TopProfit, {pageNum, ownInvite: ownInvite || undefined, sort});
    },
    read: (reply) => this.take(reply),
  });

  /** The request that is out is for the first page of the whole team. */
  private asksForAll = false;
  /** The share of a peer's rewards in percent, once the service has named the agent a peer. */
  private peerRate: string | undefined;
  private isOpen = false;

  /** Call it when the page opens, and the function that it gives when the page closes. */
  open(): () => void {
    this.isOpen = true;
    openTeams.add(this);
    const stopWatching = this.list.watch(this.changed);
    return () => {
      this.isOpen = false;
      openTeams.delete(this);
      stopWatching();
    };
  }

  update(id: number, change: Partial<VOTopProfit>): void {
    this.list.setRows(
      this.list.rows.map((row) => (row.id === id ? Object.assign(new VOTopProfit(), row, change) : row)),
    );
  }

  /** A sum that the model holds. Before the first answer its 0 only means that nothing is known. */
  figure(name: 'topProfitSum' | 'topProfitmoney' | 'cumulativeGetMoney'): number | undefined {
    const held = NIM_APPMODEL.MyModelState[name];
    return held === 0 && !this.list.isLoaded ? undefined : held;
  }

  readonly rules = (): string => {
    const rules = LANAGER_STR('commission_vip_desc_korvane');
    if (this.peerRate === undefined) return rules;
    return `${rules}<br><br>${LANAGER_STR('peer_rule_description', `${escapeHtml(this.peerRate)}%`)}`;
  };

  /** Taps on one column go round: descending, ascending, unsorted. */
  sortBy({down, up}: SortPair): void {
    if (this.sortType === down) this.sortType = up;
    else this.sortType = this.sortType === up ? enumAgencySort.Init : down;
    this.soughtInvite = this.ownInvite;
    this.list.reload();
  }

  readonly search = (): void => {
    this.soughtInvite = this.ownInvite;
    this.list.refresh();
  };

  /** Loads what people see when they come to the page. A search has one page only. */
  readonly show = (): void => (this.soughtInvite === '' ? this.list.renew() : this.list.reload());

  readonly setSearch = (text: string): void => {
    this.ownInvite = codeOf(text);
    if (this.ownInvite === '') this.search();
    else this.changed();
  };

  /** The footer of a search can only ask for its one page again. */
  readonly loadMore = (): void => {
    if (this.soughtInvite === '') this.list.loadMore();
    else if (this.list.refreshState === RefreshState.Failure) this.list.refresh();
  };

  readonly collect = async (): Promise<void> => {
    const {MyModelState} = NIM_APPMODEL;
    if (MyModelState.topProfitmoney <= 0 || this.isCollecting) return;
    this.setCollecting(true);
    const result = await resultOfWrite('collection', post(ReqAction.SettleTopProfit, {body: {}}));
    this.setCollecting(false);
    if (result.failure) void tellFailure(result);
    else {
      MyModelState.setTopProfitmoney(0);
      Toast.show(LANAGER_STR('common_collect_succ'));
    }
    if (this.isOpen && (!result.failure || result.isUnanswered)) this.list.refresh();
  };

  private setCollecting(isCollecting: boolean): void {
    this.isCollecting = isCollecting;
    this.changed();
  }

  private take(reply: Reply): VOTopProfit[] {
    const {MyModelState} = NIM_APPMODEL;
    const rows = MyModelState.parseTopProfit(reply);
    // The parser skips zeros, as later pages and searches have 0 for the sums. Here a 0 is meant.
    if (this.asksForAll && fitted(NaN, reply.money) === 0) MyModelState.setTopProfitmoney(0);
    if (reply.isPeer) this.peerRate ??= fitted('', reply.peer_commision);
    return rows;
  }
}
