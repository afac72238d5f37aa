import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import type {BackTestBody} from '../model/backTestRecords';
import type {VOStrategy} from '../model/VOStrategy';
import {RespVOBaceTest} from '../net/replies';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {backTestRequest} from './backTestRequest';
import {TradeBackTestState} from './TradeBackTestState';

let newestRun = 0;

export class TradeBackTestController {
  /**
   * Tests a bot's parameters between two times in milliseconds, and stores the result for the result screen. A failure
   * is told here. `callback` runs either way; a run that a newer one has overtaken counts as failed, untold.
   */
  static async backTestSelectTime(
    start: number,
    end: number,
    info: VOStrategy,
    previous: BackTestBody | undefined,
    callback: ((reply: RespVOBaceTest, body: BackTestBody) => void) | undefined,
    interval: string,
    optimize?: boolean,
  ): Promise<void> {
    const [startTime, endTime] = [Math.floor(start / 1000), Math.floor(end / 1000)];
    const candles = {start: startTime, end: endTime, interval: previous?.simulate.kline.interval ?? interval};
    const request = backTestRequest(info, candles);
    const body = {...request.body, optimize};
    const run = ++newestRun;
    const answer = await ServerInterfaceManager.getBackTest(request.path, body);
    const reply = run === newestRun ? answer : new RespVOBaceTest();
    if (reply.code === ErrorCode.OK) {
      reply.data.orders ??= [];
      NIM_APPMODEL.CommonState._hnaldeBaceTestData(reply);
      TradeBackTestState.backtestStartTime = startTime * 1000;
      body.simulate = {...body.simulate, kline: {...body.simulate.kline, start, end, startTime, endTime}};
    }
    callback?.(reply, body);
  }
}
