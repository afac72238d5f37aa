import {forThisAccount} from '../../core/accountGuard';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {EVENT_CHANGE_EMAIL} from '../../core/tables/eventNames';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {VOMessage} from '../../model/infoRecords';
import {toRecords} from '../../model/parsing';
import type {Reply} from '../../net/NetManager';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {PagedList} from '../../ui/lists/PagedList';
import {Selection, type SelectionMark} from '../../ui/lists/Selection';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {InfoController} from '../notices/InfoController';
import {openInformation} from '../notices/openInformation';

const isUnread = ({readed}: VOMessage) => readed !== 1;
const idsOf = (mails: readonly VOMessage[]) => mails.map(({id}) => id);

/** The mail list with its batch mode. Each change of the rows also updates the model and the unread dots. */
export class Mailbox extends Watched {
  readonly list = new PagedList<VOMessage>({
    ask: (page) => InfoController.getMessage(this.servicePage(page)),
    read: (reply, held) => this.read(reply, held),
    keyOf: ({id}) => id,
  });
  /** Batch mode. */
  isMutiplie = false;
  readonly selection = new Selection(() => idsOf(this.list.rows));

  private pageSize = 1;
  private hasDeleted = false;
  private announced = this.list.rows;

  constructor() {
    super();
    this.list.watch(() => this.announce());
    this.selection.watch(this.changed);
  }

  /** A deletion moves the later mails forward: the next page is the one that holds the first mail not yet listed. */
  private servicePage(page: number): number {
    return this.hasDeleted ? Math.min(page, Math.floor(this.list.rows.length / this.pageSize)) : page;
  }

  private read(reply: Reply, held: number): VOMessage[] {
    NIM_APPMODEL.InfoModelState.parseMessage(reply, held === 0 ? 0 : 1);
    const mails = toRecords(reply.data, VOMessage);
    if (held === 0) {
      this.pageSize = mails.length || 1;
      this.hasDeleted = false;
    }
    return mails;
  }

  private announce(): void {
    const {rows} = this.list;
    if (rows === this.announced) return;
    this.announced = rows;
    this.selection.keepListed();
    const model = NIM_APPMODEL.InfoModelState;
    model.setMessageList(rows);
    model.sumUnRead = rows.filter(isUnread).length;
    ExEventEmitter.emit(EVENT_CHANGE_EMAIL, model.sumUnRead);
    this.changed();
  }

  /** Opens a mail and marks it as read, also when the service can't be told. */
  open(mail: VOMessage): void {
    if (mail.readed === 0) {
      this.markRead([mail.id]);
      void InfoController.getReadMails([mail.id]);
    }
    openInformation(mail, 'info_email');
  }

  delete(mail: VOMessage): Promise<boolean> {
    return this.askAndDelete([mail.id], LANAGER_STR('info_del_email', mail.title), 'common_del');
  }

  // Batch mode

  get selected(): VOMessage[] {
    return this.list.rows.filter(({id}) => this.selection.keys.has(id));
  }

  get mutiplieState(): SelectionMark {
    return this.selection.mark;
  }

  /** Enters or leaves the mode; the marks stay. */
  setMutiplie(isOn: boolean): void {
    this.isMutiplie = isOn;
    this.changed();
  }

  readonly quit = (): void => {
    this.selection.choose([]);
    this.setMutiplie(false);
  };

  async readSelected(): Promise<void> {
    const ids = idsOf(this.selected.filter(isUnread));
    if (ids.length === 0) return Toast.show(LANAGER_STR('info_choose_unread_email'));
    if ((await InfoController.getReadMails(ids)).code !== ErrorCode.OK) return;
    Toast.show(LANAGER_STR('common_op_succ'));
    this.markRead(ids);
  }

  async deleteSelected(): Promise<void> {
    if (await this.askAndDelete(idsOf(this.selected), LANAGER_STR('info_del_selected'), 'common_all_del')) this.quit();
  }

  /** A row is drawn again only for a new record. */
  private markRead(ids: number[]): void {
    const asRead = (mail: VOMessage) => Object.assign(new VOMessage(), mail, {readed: 1});
    this.list.setRows(this.list.rows.map((mail) => (ids.includes(mail.id) ? asRead(mail) : mail)));
  }

  private async askAndDelete(ids: number[], message: string, confirm: TextKey): Promise<boolean> {
    const answer = await forThisAccount(Alert.alert({message, confirmText: LANAGER_STR(confirm)}));
    if (answer !== ALERT_BTN_TYPE.OK || (await InfoController.getDelMails(ids)).code !== ErrorCode.OK) return false;
    Toast.show(LANAGER_STR('common_op_succ'));
    this.hasDeleted = true;
    this.list.setRows(this.list.rows.filter(({id}) => !ids.includes(id)));
    // A few rows don't fill the screen, and then no scrolling would ask for more.
    if (this.list.rows.length === 0) this.list.reload();
    else if (this.list.rows.length < this.pageSize / 2) this.list.loadMore();
    return true;
  }
}
