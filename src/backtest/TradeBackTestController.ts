import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import type {BackTestBody} from '../model/backTestRecords';
import type {VOStrategy} from '../model/VOStrategy';
import {feeForTest} from '../net/feeRequests';
import {RespVOBaceTest} from '../net/replies';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {showFailure} from '../net/standardCourse';
import {backTestRequest} from './backTestRequest';
import {TradeBackTestState} from './TradeBackTestState';

let newestRun = 0;

/** Puts the account's fee into the body first. Without it nothing is tested. */
async function answerTo(path: string, body: BackTestBody, isSpot: boolean): Promise<RespVOBaceTest> {
  try {
    body.simulate.exFeeRate = await feeForTest(isSpot);
  } catch (error) {
    showFailure(error);
    return new RespVOBaceTest();
  }
  return ServerInterfaceManager.getBackTest(path, body);
}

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
    const {path, isSpot, body: record} = backTestRequest(info, candles);
    const body = {...record, optimize};
    const run = ++newestRun;
    const answer = await answerTo(path, body, isSpot);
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
