/*
 * Holds what is entered for a new ticket, checks it and files it. The form writes through
 * `setSubject` and the inherited draft methods, and `send` then runs the check, the request and
 * the closing of the page in that order. A failed request leaves the entries in place for another
 * try.
 */
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {Alert} from '../../ui/Alert';
import {FeedBackType} from './feedbackRecords';
import {MyFeedBackController} from './MyFeedBackController';
import {TicketDraft} from './TicketDraft';

/** What a ticket about trading concerns. The other kinds leave all of it out. */
interface Subject {
  platform?: string;
  tradeType?: number;
  symbolValue?: string;
}

/** The form of a new ticket. */
export class NewTicket extends TicketDraft {
  readonly mostPictures = 9;
  subject: Subject = {};

  constructor(
    readonly type: number,
    private readonly leave: () => void,
  ) {
    super();
  }

  get isAboutTrading(): boolean {
    return this.type === FeedBackType.trading;
  }

  /**
   * Merges into a new object, so fields not named in the change survive and a comparison by
   * reference notices it.
   */
  setSubject(change: Subject): void {
    this.subject = {...this.subject, ...change};
    this.changed();
  }

  /**
   * Goes through the fields from top to bottom and stops at the first one missing. Exchange and
   * strategy come from sheets, so their refusals name no input to focus.
   */
  checkInput(): boolean {
    const {platform, tradeType, symbolValue} = this.subject;
    if (this.isAboutTrading) {
      if (!platform) return this.refuse('my_feedback_exchange_placeholder');
      if (!tradeType) return this.refuse('my_feedback_trading_type_placeholder');
      if (!symbolValue) return this.refuse('my_feedback_trading_pair_placeholder', 'symbol');
    }
    return this.checkDesc('my_feedback_problem_desc_placeholder');
  }

  /**
   * An arrow property, because the page hands it to the button without its object.
   */
  readonly send = async (): Promise<void> => {
    if (this.btnLoading || !this.checkInput()) return;
    const {platform, tradeType, symbolValue} = this.subject;
    this.setLoading(true);
    const result = await resultOfWrite(
      'feedback',
      MyFeedBackController.addFeedbackNew(this.type, platform, tradeType, symbolValue, this.descValue, this.images),
    );
    // Comes before the result is looked at, so the button is free again after a failure too.
    this.setLoading(false);
    if (result.code !== ErrorCode.OK) return tellFailure(result);
    void Alert.alert({
      title: LANAGER_STR('my_about_post_feed'),
      message: LANAGER_STR('my_feedback_post_finish'),
      cancelShown: false,
    });
    // The person may have left while the request ran; going back then would close a different
    // screen.
    if (this.isOpen) this.leave();
  };
}
