import {onAccountChange} from '../core/accountGuard';
import {NIM_COMMONMANAGER, NIM_NETMANAGER} from '../core/registry';
import {toRecords, withPage} from '../model/parsing';
import type {Reply} from '../net/NetManager';
import {VOFeedbackItem} from './feedbackRecords';

/** The user's feedback tickets as far as they were loaded. */
export class MyFeedBackStateState {
  private _feedbackList: VOFeedbackItem[] = [];
  /** Feedback with unread answers, as the service last told. */
  sumUnRead = 0;

  constructor() {
    onAccountChange(() => {
      this._feedbackList = [];
      this.sumUnRead = 0;
    });
  }

  get feedbackList(): VOFeedbackItem[] {
    return this._feedbackList;
  }

  parseFeedbacks(records?: unknown): void {
    if (records) this._feedbackList = withPage(this._feedbackList, toRecords(records, VOFeedbackItem));
  }

  static getNewFeedback(): Promise<Reply & {count: number}> {
    return NIM_NETMANAGER.httpService('v1/getNewFeedback', JSON.stringify({device: NIM_COMMONMANAGER.getUUID()}));
  }
}
