import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import {removeChats, removeUnReadId, setChatsDataList} from '../../core/store/slices/chat';
import {ErrorCode} from '../../core/tables/errorCodes';
import {numbersOf} from '../../model/fitting';
import {PagedList} from '../../ui/lists/PagedList';
import {RefreshState} from '../../ui/lists/RefreshState';
import {Watched} from '../../ui/Watched';
import {isSelfUnRead, otherNickName, otherUserInfo} from './chatPartners';
import type {ChatRecord} from './chatRecords';
import {
  CHAT_PAGE,
  get_v2_chats_list,
  req_v2_chats_new,
  req_v2_chats_read,
  req_v2_chats_verification_list,
} from './chatRequests';
import {readChats} from './readChats';
import {startPolling} from './startPolling';

const newestFirst = (chats: ChatRecord[]) => chats.sort((a, b) => b.time - a.time);

/** The member's chats. It begins with the saved copy, and pages and polls are merged into the rows as they arrive. */
export class ChatList extends Watched {
  listData: readonly ChatRecord[] = newestFirst(readChats(Object.values(store.getState().chat.chatsDataList)));

  /** Counts the pages; the rows shown are `listData`. */
  readonly pages = new PagedList<ChatRecord>({
    ask: (pageNum) => get_v2_chats_list({quantity: CHAT_PAGE, pageNum, playerIds: []}),
    read: ({data}, held) => this.takePage(readChats(data), held === 0),
  });

  private isShown = false;

  constructor() {
    super();
    this.pages.watch(this.changed);
  }

  get refreshState(): RefreshState {
    const {refreshState, isLoaded} = this.pages;
    if (this.listData.length > 0) {
      return refreshState === RefreshState.EmptyData ? RefreshState.NoMoreData : refreshState;
    }
    const isAtRest = refreshState === RefreshState.Idle || refreshState === RefreshState.NoMoreData;
    return isLoaded && isAtRest ? RefreshState.EmptyData : refreshState;
  }

  /** Loads, and polls until the function that it gives is called. */
  show(): () => void {
    this.isShown = true;
    this.pages.reload();
    const stopPolling = startPolling(() => this.loadNewChat());
    return () => {
      this.isShown = false;
      stopPolling();
      this.pages.stop();
    };
  }

  readonly open = async (chat: ChatRecord): Promise<void> => {
    const partner = otherUserInfo(chat);
    rootNavigate('ChatPage', {other_id: partner._id, chat_id: chat.id, to_player_name: otherNickName(partner)});
    if (!isSelfUnRead(chat) || (await req_v2_chats_read({id: chat.id}))?.code !== ErrorCode.OK) return;
    store.dispatch(removeUnReadId(chat.id));
    // Unless a newer record has come meanwhile.
    if (this.listData.includes(chat)) this.merge([{...chat, status: 1}]);
  };

  private takePage(chats: ChatRecord[], isFirst: boolean): ChatRecord[] {
    const listed = this.listData.length;
    this.merge(chats);
    if (isFirst) void this.verifyAllBut(chats);
    // The saved copy held all of them: the list hasn't grown, so no scrolling would ask for the next page.
    else if (chats.length > 0 && this.listData.length === listed) void Promise.resolve().then(this.pages.loadMore);
    return chats;
  }

  /** Saved chats that the first page lacks stay, until the service says that they don't exist. */
  private async verifyAllBut(known: ChatRecord[]): Promise<void> {
    const saved = Object.keys(store.getState().chat.chatsDetail).map(Number);
    const ids = new Set([...this.listData.map(({id}) => id), ...saved.filter((id) => id > 0)]);
    for (const {id} of known) ids.delete(id);
    if (ids.size === 0) return;
    const reply = await req_v2_chats_verification_list({chatIds: [...ids]});
    const gone = reply?.code === ErrorCode.OK ? numbersOf(reply.data?.noIds) : [];
    if (gone.length === 0) return;
    store.dispatch(removeChats(gone));
    this.setRows(this.listData.filter(({id}) => !gone.includes(id)));
  }

  private async loadNewChat(): Promise<void> {
    const {refreshState} = this.pages;
    if (refreshState === RefreshState.HeaderRefreshing || refreshState === RefreshState.FooterRefreshing) return;
    const reply = await req_v2_chats_new({playerIds: [], isList: true});
    if (this.isShown && reply?.code === ErrorCode.OK) this.merge(readChats(reply.data?.chatList));
  }

  /** An unread chat comes with every poll: a record that says nothing new leaves its row alone. */
  private merge(chats: ChatRecord[]): void {
    const rows = new Map(this.listData.map((chat) => [chat.id, chat]));
    const news = chats.filter((chat) => JSON.stringify(chat) !== JSON.stringify(rows.get(chat.id)));
    if (news.length === 0) return;
    for (const chat of news) rows.set(chat.id, chat);
    this.setRows([...rows.values()]);
  }

  private setRows(chats: ChatRecord[]): void {
    this.listData = newestFirst(chats);
    store.dispatch(setChatsDataList(chats));
    this.changed();
  }
}
