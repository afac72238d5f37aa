import {decodeHTML} from 'entities/decode';

import {Common} from '../../core/helpers/Common';
import {SetManager} from '../../core/SetManager';
import {ErrorCode} from '../../core/tables/errorCodes';
import {openPost, post} from '../../net/post';
import {RespVOBase} from '../../net/replies';
import {ReqAction} from '../../net/ReqAction';
import {answerInto, showCode, showFailure} from '../../net/standardCourse';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {shownPart} from '../../ui/html/parseHtml';

/** The requests of the notice list and the mail list. A list can end a request for a page; the others tell failures. */
export const InfoController = {
  getNotice: (pageNum: number) => openPost(ReqAction.Notice, {pageNum, kind: SetManager.instance.currlangOrder}),

  getMessage: (pageNum: number) => openPost(ReqAction.Mails, {pageNum}),

  ViewNotice: (id: number): Promise<void> =>
    WebInterfaceManager.ViewNotice(id).then(({code}) => {
      if (code !== ErrorCode.OK) showCode(code);
    }, showFailure),

  getReadMails: (ids: number[]) => answerInto(new RespVOBase(), ReqAction.ReadMails, {ids}),

  async getDelMails(ids: number[]): Promise<RespVOBase> {
    const result = await resultOfWrite('mailDeletion', post(ReqAction.DelMails, {body: {ids}}));
    void tellFailure(result);
    return result;
  },
};

/** Tags that start a new line or a new cell. */
const BREAK = /<(br|\/?(p|div|li|h[1-6]|t[rdh]))\b/gi;

/** The words of a notice or a mail as one run of text, since its row has few lines. */
export const previewOf = (html: string): string =>
  decodeHTML(Common.rejectnbsp(Common.delHtmlTag(shownPart(html).replace(BREAK, ' $&'))))
    .replace(/\s+/g, ' ')
    .trim();
