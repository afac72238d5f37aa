import {onAccountChange} from '../../core/accountGuard';
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {Reply} from '../../net/NetManager';
import {post} from '../../net/post';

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
    return post('v1/getNewFeedback', {body: {device: NIM_COMMONMANAGER.getUUID()}});
  }
}
