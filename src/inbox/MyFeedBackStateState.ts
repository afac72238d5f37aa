import {onAccountChange} from '../core/accountGuard';
import {NIM_COMMONMANAGER, NIM_NETMANAGER} from '../core/registry';
import type {Reply} from '../net/NetManager';

/** What is known of the user's feedback outside its pages. */
export class MyFeedBackStateState {
  /** Feedback with unread answers, as the service last told. */
  sumUnRead = 0;

  constructor() {
    onAccountChange(() => {
      this.sumUnRead = 0;
    });
  }

  static getNewFeedback(): Promise<Reply & {count: number}> {
    return NIM_NETMANAGER.httpService('v1/getNewFeedback', JSON.stringify({device: NIM_COMMONMANAGER.getUUID()}));
  }
}
