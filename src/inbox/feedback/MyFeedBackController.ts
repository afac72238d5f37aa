import {Logger} from '../../core/helpers/Logger';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {enumValues, StrategyID} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import {exchangeName, strategyName} from '../../i18n/names';
import {fitted} from '../../model/fitting';
import {MyModelState} from '../../model/MyModelState';
import {toRecords} from '../../model/parsing';
import {Action} from '../../net/Action';
import type {Reply} from '../../net/NetManager';
import {post} from '../../net/post';
import {PagedList} from '../../ui/lists/PagedList';
import {uploadImg} from '../pictures';
import {VOFeedbackItem, type FeedbackPicture, type VOFeedbackDetail} from './feedbackRecords';
import {MyFeedBackStateState} from './MyFeedBackStateState';

/** The texts of an action sheet, the last of which cancels, and the values behind the others. */
export interface PickerList<Value> {
  name: string[];
  value: Value[];
}

const pickerList = <Value extends string | number>(
  value: Value[],
  nameOf: (value: Value) => string,
): PickerList<Value> => ({
  name: [...value.map(nameOf), LANAGER_STR('common_cancel')],
  value,
});

const send = <Fields = object>(path: string, body: object): Promise<Reply & Fields> => post(path, {body});

const storedNames = (pictures?: Pick<FeedbackPicture, 'respuri'>[]) => (pictures ?? []).map(({respuri}) => respuri);

/** Feedback tickets: the requests, and the choices of the form. */
export class MyFeedBackController {
  /** The strategies that the catalogue offers. */
  get tradeTypeActionSheets(): PickerList<StrategyID> {
    const offered = enumValues(StrategyID).filter((id) => NIM_COMMONMANAGER.getIsOpenById(id));
    return pickerList(
      offered.sort((a, b) => a - b),
      strategyName,
    );
  }

  get platformActionSheets(): PickerList<string> {
    return pickerList(
      Object.values(PlatformApi).filter((id) => id !== PlatformApi.EMPTY && MyModelState.exchaneIsOpen(id)),
      exchangeName,
    );
  }

  /** Files a ticket. Only a trading ticket names an exchange, a strategy and a pair. */
  static addFeedbackNew(
    type: number,
    exchange: string | undefined,
    kind_id: number | undefined,
    symbol: string | undefined,
    desc: string,
    pictures?: FeedbackPicture[],
  ): Promise<Reply> {
    const device = NIM_COMMONMANAGER.getUUID();
    return send(Action.addFeedback, {
      type,
      exchange,
      kind_id,
      symbol,
      desc,
      screenshots: storedNames(pictures),
      device,
    });
  }

  static feedbacks(page_num: number): Promise<Reply & {data?: VOFeedbackItem[]}> {
    return send('v1/feedbacks', {page_num, device: NIM_COMMONMANAGER.getUUID()});
  }

  static feedbackDetail(id: number): Promise<Reply & {data?: VOFeedbackDetail}> {
    return send('v1/feedbackDetail', {id});
  }

  static replyFeedbackNew(id: number, content: string, pictures?: FeedbackPicture[]): Promise<Reply> {
    return send('v1/replyFeedback', {id, content, images: storedNames(pictures)});
  }

  static closeFeedback(id: number): Promise<Reply> {
    return send('v1/closeFeedback', {id});
  }

  /** Uploads a picture and calls `done` once: with its stored name, or with nothing after telling the failure. */
  static async uploadImage(uri: string, done: (storedName?: string) => void, size?: number): Promise<void> {
    done(await uploadImg(Action.uploadFeedBack, uri, size));
  }

  /** Asks how much feedback has unread answers. */
  static async getNewFeedback(): Promise<void> {
    try {
      const reply = await MyFeedBackStateState.getNewFeedback();
      if (reply.code === 0) NIM_APPMODEL.MyFeedBackModelState.sumUnRead = fitted(0, reply.count);
    } catch (error) {
      Logger.Info(`The unread feedback is unknown: ${error}`);
    }
  }

  static parseImagePath(name: string): string {
    return NIM_COMMONMANAGER.parseImagePath(name, 'feedback');
  }

  static screenshotsImages(names: string[]): {uri: string}[] {
    return names.map((name) => ({uri: MyFeedBackController.parseImagePath(name)}));
  }
}

/** The user's tickets, for the screen that lists them. */
export const feedbackList = () =>
  new PagedList({ask: MyFeedBackController.feedbacks, read: ({data}) => toRecords(data, VOFeedbackItem)});
