/*
 * Looks for the order's bot among the running ones first and opens it without a request. Otherwise
 * it asks for the stopped bots; a bot in neither list ends in a message, an answer with another
 * code in nothing.
 */
import {getRobotsById} from '../../bots/BaseBotDetail';
import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR, NIM_COMMONMANAGER} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import type {VVUziriraLog} from '../../inbox/infoRecords';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Toast} from '../../ui/Toast';

/** Opens the bot that placed the order, whether it runs or has stopped. */
export async function openSignalBot({strategy, strategy_kind_id}: VVUziriraLog): Promise<void> {
  const title = NIM_COMMONMANAGER.getKindName(strategy_kind_id, 0);
  const running = getRobotsById(strategy);
  if (running) {
    rootNavigate('SignalBotDetail', {info: running, title});
    return;
  }
  void Toast.showLoading('');
  // The loading toast goes in finally, so a rejected request hides it too before reaching the
  // caller.
  const {code, data} = await WebInterfaceManager.getHistoryRobots().finally(() => Toast.hidden());
  if (code !== ErrorCode.OK) return;
  const stopped = data.find(({id}) => id === strategy);
  if (stopped) rootNavigate('TradeHistoryBotsDetail', {info: stopped, title});
  else Toast.show(LANAGER_STR('errorcode.540002'));
}
