/** What a launch leaves behind, and what its user is told. */
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import type {RespWrite} from '../net/writes';
import {Alert} from '../ui/Alert';
import {RespCreateRobot} from './robotRequests';
import {runningBots} from './runningBots';

/** Resolves once the list has told them. */
export function noteStartedBots(): Promise<boolean> {
  // Home's first steps and the key pages ask whether any bot runs; the next list brings the exact number.
  NIM_APPMODEL.AuthState.userInfo.robots ||= 1;
  return runningBots.renew();
}

/** Says how many bots of one request started, and gives whether any did. The request has told a failure itself. */
export function tellLaunch(result: RespWrite): boolean {
  const isTaken = result.code === ErrorCode.OK;
  const {count, total} = result instanceof RespCreateRobot ? result : {count: isTaken ? 1 : 0, total: 1};
  if (count > 0) void noteStartedBots();
  else if (result.isUnanswered) void runningBots.renew();
  if (count >= total) NIM_COMMONMANAGER.delaybot_start_succ();
  else if (isTaken || count > 0) {
    void Alert.alert({
      title: LANAGER_STR('trade_launch_result', count, total),
      message: LANAGER_STR(count > 0 ? 'trade_launch_partly' : 'trade_launch_none'),
      confirmText: LANAGER_STR('common_iknow'),
      cancelShown: false,
    });
  }
  return count > 0;
}
