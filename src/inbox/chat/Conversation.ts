import {onAccountChange} from '../../core/accountGuard';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Reply} from '../../net/NetManager';
import {showCode} from '../../net/standardCourse';
import {newUuid} from '../../platform/uuid';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {otherUserInfo} from './chatPartners';
import type {ChatMessageRecord} from './chatRecords';
import {
  CHAT_PAGE,
  get_v2_chats_detail,
  get_v2_chats_list,
  get_v2_chats_new_detail,
  req_v2_chats_add,
  req_v2_chats_del,
  req_v2_chats_reply,
} from './chatRequests';
import {readChats, readMessages} from './readChats';
import {savedMessages, saveMessages, type ChatIds} from './savedMessages';
import {startPolling} from './startPolling';

type Messages = readonly ChatMessageRecord[];

/** The history: a page is out, more may follow, the last page failed, or all of it is held. */
type HistoryState = 'loading' | 'more' | 'failed' | 'complete';

/** Conversations that are still sending. A page opened meanwhile uses the same one, and so shows how that ends. */
const writing = new Set<Conversation>();
onAccountChange(() => writing.clear());

const idsOf = (messages: Messages) => new Set(messages.map(({_id}) => _id));

/** Whether the service took a write. A missing answer was told by the request. */
function isAccepted(reply: Reply | undefined): boolean {
  if (reply && reply.code !== ErrorCode.OK) showCode(reply.code);
  return reply?.code === ErrorCode.OK;
}

/** The messages of two people. Every answer is merged into the list as it stands when the answer arrives. */
export class Conversation extends Watched {
  /** The newest first. */
  messages: Messages;
  history: HistoryState = 'complete';

  /** The last page of the history that is held; -1 before the first. */
  private currPage = -1;
  /** A new object for each opening of the page. Answers to requests of an earlier opening are dropped. */
  private visit: object | undefined;
  private isMasked = false;
  /** Messages may have been handed out that never came here: to another device, or with an answer that was lost. */
  private isBehind = false;
  /** Unknown messages up to this moment belong to later pages of the history, and aren't new. */
  private firstPageEnd = 0;
  /** Deleted messages. An answer that was already on its way must not bring them back. */
  private readonly deleted = new Set<string>();
  private lastWrite: Promise<void> = Promise.resolve();
  private stopPolling: (() => void) | undefined;

  private constructor(private readonly ids: ChatIds) {
    super();
    this.messages = savedMessages(ids);
  }

  static of({chatId, otherId}: ChatIds): Conversation {
    const busy = [...writing].find(({ids}) => ids.chatId === chatId && ids.otherId === otherId);
    return busy ?? new Conversation({chatId, otherId});
  }

  get isOpen(): boolean {
    return this.visit !== undefined;
  }

  /** Loads and polls, if there is a chat, until the function that it gives is called. */
  open(): () => void {
    this.visit = {};
    this.currPage = -1;
    this.stopPolling?.();
    if (this.ids.chatId > 0) this.follow();
    return () => {
      this.visit = undefined;
      this.stopPolling?.();
      this.unmask();
    };
  }

  // Reading

  /** For people who come back to the page. The next poll finds what they have missed. */
  readonly returned = (): void => {
    this.isBehind = true;
  };

  private follow(): void {
    void this.loadFirstPage();
    this.stopPolling = startPolling(() => this.poll());
  }

  /** The first message has made a chat. Without its id no answer could be read; a failure is made good by the next. */
  private async findChat(): Promise<void> {
    const {visit, ids} = this;
    const request = get_v2_chats_list({quantity: CHAT_PAGE, pageNum: 0, playerIds: [ids.otherId]});
    const reply = await request.answer.catch(() => undefined);
    const chat = readChats(reply?.data).find((each) => otherUserInfo(each)._id === ids.otherId);
    if (!chat || !this.isOpen || visit !== this.visit || ids.chatId > 0) return;
    ids.chatId = chat.id;
    this.follow();
  }

  /** For the end of the list. */
  readonly loadEarlier = (): void => {
    if (this.history === 'more') void this.loadOlderPage();
  };

  readonly retry = (): void => {
    if (this.history === 'failed') void (this.currPage < 0 ? this.loadFirstPage() : this.loadOlderPage());
  };

  /** Gives nothing after a failure, which it tells, or when the page has closed. */
  private async askPage(pageNum: number): Promise<Messages | undefined> {
    const {visit} = this;
    this.setHistory('loading');
    const reply = await get_v2_chats_detail({id: this.ids.chatId, pageNum, quantity: CHAT_PAGE});
    if (visit !== this.visit) return undefined;
    this.unmask();
    if (!reply) Toast.show(LANAGER_STR('common_net_error'));
    if (isAccepted(reply)) return readMessages(reply?.data);
    this.setHistory('failed');
    return undefined;
  }

  /** The page takes the place of the saved copy; what is unsent, or came since the request, stays. */
  private async loadFirstPage(): Promise<void> {
    const replaced = idsOf(this.messages.filter(({delivery}) => !delivery));
    this.isMasked = this.messages.length === 0;
    if (this.isMasked) void Toast.showLoading('', 0);
    const page = await this.askPage(0);
    if (!page) return;
    this.currPage = 0;
    // Within the second of the newest message there may be news.
    this.firstPageEnd = page.length < CHAT_PAGE ? 0 : Math.min(page.at(-1)!.created_at, page[0].created_at - 1);
    const paged = idsOf(page);
    const kept = this.messages.filter(
      (message) => !paged.has(message._id) && !replaced.has(message._id) && !this.isOldNews(message),
    );
    this.history = page.length > 0 ? 'more' : 'complete';
    this.setMessages([...kept, ...page.filter(({_id}) => !this.deleted.has(_id))]);
  }

  private async loadOlderPage(): Promise<void> {
    const pageNum = this.currPage + 1;
    const page = await this.askPage(pageNum);
    if (!page) return;
    this.currPage = pageNum;
    const older = this.unknown(page);
    this.setHistory(page.length > 0 ? 'more' : 'complete');
    // New messages push the known ones into later pages. A list that hasn't grown wouldn't ask again.
    if (older.length === 0) this.loadEarlier();
    else this.setMessages([...this.messages, ...older]);
  }

  private async poll(): Promise<void> {
    if (this.history === 'loading' && this.currPage >= 0) return;
    if (this.isBehind && this.currPage >= 0) return this.catchUp();
    const reply = await get_v2_chats_new_detail({id: this.ids.chatId});
    if (!reply) this.isBehind = true;
    if (!this.isOpen || reply?.code !== ErrorCode.OK) return;
    const polled = readMessages(reply.data).map((message) => ({...message, status: 1}));
    const news = this.unknown(polled).filter((message) => !this.isOldNews(message));
    if (news.length > 0) this.setMessages([...news, ...this.messages]);
  }

  /** Puts what was missed in its place among the messages. A failure is tried again, as that of any poll. */
  private async catchUp(): Promise<void> {
    const {visit} = this;
    const reply = await get_v2_chats_detail({id: this.ids.chatId, pageNum: 0, quantity: CHAT_PAGE});
    if (visit !== this.visit || reply?.code !== ErrorCode.OK) return;
    this.isBehind = false;
    const page = readMessages(reply.data);
    const missed = this.unknown(page);
    // Between a whole page of news and the known messages there may be more.
    if (missed.length === CHAT_PAGE) return this.loadFirstPage();
    for (const message of [...missed].reverse()) this.insert(message, idsOf(page.slice(page.indexOf(message) + 1)));
  }

  private insert(message: ChatMessageRecord, older: Set<string>): void {
    const next = this.messages.findIndex(({_id}) => older.has(_id));
    const at = next < 0 ? this.messages.length : next;
    this.setMessages([...this.messages.slice(0, at), message, ...this.messages.slice(at)]);
  }

  private unknown(messages: Messages): Messages {
    if (messages.length === 0) return messages;
    const held = idsOf(this.messages);
    return messages.filter(({_id}) => !held.has(_id) && !this.deleted.has(_id));
  }

  /** After a long absence a poll hands out more than the first page holds. One's own messages go by the phone's clock. */
  private isOldNews({created_at, user}: ChatMessageRecord): boolean {
    return created_at <= this.firstPageEnd && user._id !== NIM_APPMODEL.AuthState.userInfo.id;
  }

  // Writing

  /** Shows a text, or an uploaded picture, at once and sends it. */
  send(content: {text: string} | {image: string}): void {
    const {id, nickname, photo} = NIM_APPMODEL.AuthState.userInfo;
    const user = {_id: id, name: String(nickname), avatar: photo || ''};
    this.deliver({...content, _id: newUuid(), created_at: Math.floor(Date.now() / 1000), status: 0, user});
  }

  /** Sends a failed message again. It keeps its id, so the service stores it once even if the first try did arrive. */
  resend(id: string): void {
    const message = this.messages.find(({_id}) => _id === id);
    if (message?.delivery === 'unsent') this.deliver({...message, created_at: Math.floor(Date.now() / 1000)});
  }

  private deliver(record: ChatMessageRecord): void {
    const {_id: uuid, text, image, user} = record;
    const message = {
      uuid,
      text: text || undefined,
      images: image || undefined,
      name: user.name ?? '',
      avatar: user.avatar ?? '',
    };
    this.setMessages([{...record, delivery: 'sending'}, ...this.messages.filter(({_id}) => _id !== uuid)]);
    this.inTurn(async () => {
      const {chatId, otherId} = this.ids;
      let reply: Reply | undefined;
      if (chatId > 0) reply = await req_v2_chats_reply({id: chatId, message});
      else if (otherId > 0) reply = await req_v2_chats_add({to_player_id: otherId, message});
      const delivery = isAccepted(reply) ? undefined : 'unsent';
      // The first page may have confirmed it meanwhile.
      this.setMessages(this.messages.map((held) => (held._id === uuid && held.delivery ? {...held, delivery} : held)));
      if (this.ids.chatId <= 0 && !delivery) void this.findChat();
    });
  }

  /** Takes the message away at once, and puts it back when the service doesn't delete it. */
  delete(uuid: string): void {
    const {otherId} = this.ids;
    const place = this.messages.findIndex(({_id}) => _id === uuid);
    if (place < 0 || otherId <= 0) return;
    const message = this.messages[place];
    const older = idsOf(this.messages.slice(place + 1));
    this.deleted.add(uuid);
    this.setMessages(this.messages.filter(({_id}) => _id !== uuid));
    this.inTurn(async () => {
      const reply = await req_v2_chats_del({otherId, uuid});
      // An unsent message may have arrived all the same, so the service is asked; that it knows none is no failure.
      if (message.delivery === 'unsent') return;
      if (isAccepted(reply)) {
        // The older messages move forward, some of them into a page that was read already.
        this.currPage = Math.min(this.currPage, Math.max(0, Math.floor(this.messages.length / CHAT_PAGE) - 1));
        return;
      }
      this.deleted.delete(uuid);
      this.insert(message.delivery ? {...message, delivery: 'unsent'} : message, older);
    });
  }

  /** Writes go out one after another, so that they keep their order; also after the page has closed. */
  private inTurn(write: () => Promise<void>): void {
    writing.add(this);
    const turn = this.lastWrite.then(write).then(() => {
      if (this.lastWrite === turn) writing.delete(this);
    });
    this.lastWrite = turn;
  }

  private unmask(): void {
    if (this.isMasked) Toast.hidden();
    this.isMasked = false;
  }

  private setHistory(history: HistoryState): void {
    this.history = history;
    this.changed();
  }

  private setMessages(messages: Messages): void {
    this.messages = messages;
    saveMessages(this.ids, messages);
    this.changed();
  }
}
