/** The written analysis of a signal's back-test. */
import {ErrorCode} from '../../core/tables/errorCodes';
import type {Call, Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {signal} from '../../net/signalPaths';
import {showCode, showFailure} from '../../net/standardCourse';

export type AnalysisReply = Reply & {data?: string};

/** `hash` is the key of the result. The caller may end the request. */
export const openai_backtest = (body: {hash: string}): Call<AnalysisReply> =>
  openPost<AnalysisReply>(signal.openai_backtest, body);

/** Tells what went wrong, unless the request was ended. Gives the reply whatever its code, and nothing without one. */
export async function getAIBackTestData({answer}: Call<AnalysisReply>): Promise<AnalysisReply | undefined> {
  try {
    const reply = await answer;
    if (reply.code !== ErrorCode.OK) showCode(reply.code);
    return reply;
  } catch (error) {
    showFailure(error);
    return undefined;
  }
}
