/*
 * Asks the service for pages of notices and mails, and posts the id of a single notice. Both lists
 * take the same path: the reply is parsed into the shared InfoModelState, then the record picks up
 * the result there. A refusal leaves the record's list untouched.
 */
import {NIM_APPMODEL} from '../../core/registry';
import {RespMessage, RespNotice, RespViewNotice} from '../replies';
import {ReqAction} from '../ReqAction';
import {answerInto, codedReply} from '../standardCourse';

/** Notices and mails. */
export const messageMethods = {
  /** `kind` is the language's number. */
  getNotice(pageNum: number, kind: number): Promise<RespNotice> {
    const record = new RespNotice();
    return answerInto(
      record,
      ReqAction.Notice,
      {pageNum, kind},
      {
        onOk: (reply) => {
          NIM_APPMODEL.InfoModelState.parseNotice(reply.data, pageNum);
          record.noticeList = NIM_APPMODEL.InfoModelState.noticeList;
        },
      },
    );
  },

  /** Resolves whatever the code, without a message; rejects when the request fails. */
  async ViewNotice(id: number): Promise<RespViewNotice> {
    const record = new RespViewNotice();
    // codedReply rejects a reply without a code, so undefined is never stored here.
    record.code = (await codedReply(ReqAction.ViewNotice, {id})).code;
    return record;
  },

  getMessage(pageNum: number): Promise<RespMessage> {
    const record = new RespMessage();
    return answerInto(
      record,
      ReqAction.Mails,
      {pageNum},
      {
        onOk: (reply) => {
          const info = NIM_APPMODEL.InfoModelState;
          // Must run before the lines below, which read what it has put into the model.
          info.parseMessage(reply, pageNum);
          record.sum = info.sum;
          record.sumUnRead = info.sumUnRead;
          record.data = info.messageList;
        },
      },
    );
  },
};
