/*
 * Loads one feedback ticket by its id, sends replies to it and closes it. Loads are counted, so
 * when several overlap the answer of the newest one alone changes the ticket and the failure flag.
 * Replying and closing share one write step that tells failures and reports success as a boolean;
 * a reply then loads the ticket again, while closing leaves the page. The page has to call open
 * first, because answers are dropped while the ticket isn't open.
 */
import {forThisAccount} from '../../core/accountGuard';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {isRecord, textsOf} from '../../model/fitting';
import {toRecords} from '../../model/parsing';
import type {Reply} from '../../net/NetManager';
import {showCode, showFailure} from '../../net/standardCourse';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';
import {VOFeedbackChat, VOFeedbackDetail} from './feedbackRecords';
import {MyFeedBackController} from './MyFeedBackController';
import {TicketDraft} from './TicketDraft';

/**
 * The nested lists are converted one by one after the ticket itself. Null screenshots become an
 * empty list and empty names are dropped, so the cards can read length and map without a check.
 */
function readTicket(data: object): VOFeedbackDetail {
  const [ticket] = toRecords([data], VOFeedbackDetail);
  ticket.chats = toRecords(ticket.chats, VOFeedbackChat);
  ticket.screenshots = textsOf(ticket.screenshots).filter(Boolean);
  return ticket;
}

/** The ticket that is being looked at, and the reply to it. */
export class OpenTicket extends TicketDraft {
  readonly mostPictures = 1;
  /** Absent until the service has sent it. */
  infoDetail: VOFeedbackDetail | undefined;
  hasFailed = false;

  /**
   * Number of the newest load. If load 2 starts while load 1 is pending, the answer to load 1
   * finds 2 here and is ignored.
   */
  private loads = 0;

  constructor(
    private readonly id: number,
    private readonly leave: () => void,
  ) {
    super();
  }

  open(): () => void {
    const close = super.open();
    void this.loadingData();
    return close;
  }

  /** A failure is told; the ticket in sight stays. */
  readonly loadingData = async (): Promise<void> => {
    const load = ++this.loads;
    const isWanted = () => this.isOpen && load === this.loads;
    this.hasFailed = false;
    this.changed();
    // A rejection is told here and becomes undefined, so it also ends in the else branch below,
    // where the missing reply prevents a second message.
    const reply = await MyFeedBackController.feedbackDetail(this.id).catch((error: unknown) => {
      if (isWanted()) showFailure(error);
    });
    if (!isWanted()) return;
    if (reply?.code === ErrorCode.OK && isRecord(reply.data)) {
      this.infoDetail = readTicket(reply.data);
    } else {
      this.hasFailed = true;
      if (reply) showCode(reply.code || undefined);
    }
    this.changed();
  };

  checkInput(): boolean {
    return this.checkDesc('my_feedback_reply_content');
  }

  readonly reply = async (): Promise<void> => {
    // A picture that is still uploading blocks the reply, which would otherwise go out without it.
    if (this.btnLoading || !this.checkInput()) return;
    if (!(await this.write(MyFeedBackController.replyFeedbackNew(this.id, this.descValue, this.images)))) return;
    Toast.show(LANAGER_STR('my_customer_post_ok'));
    // The draft is emptied after success alone, so a refused reply can be sent again. Pictures go
    // first because setDesc announces the change for both.
    this.images = [];
    this.setDesc('');
    if (this.isOpen) await this.loadingData();
  };

  readonly resolve = async (): Promise<void> => {
    const answer = await forThisAccount(Alert.alert({message: LANAGER_STR('my_feedback_close_dialog')}));
    if (answer !== ALERT_BTN_TYPE.OK) return;
    // The page may have been closed while the request ran; leaving then would navigate away from
    // another page.
    if ((await this.write(MyFeedBackController.closeFeedback(this.id))) && this.isOpen) this.leave();
  };

  /** Sends a change under the loading mask. Without an answer it reloads the ticket, which shows what became of it. */
  private async write(request: Promise<Reply>): Promise<boolean> {
    const result = await underMask(resultOfWrite('feedback', request));
    void tellFailure(result);
    if (result.isUnanswered && this.isOpen) void this.loadingData();
    return result.code === ErrorCode.OK;
  }
}
