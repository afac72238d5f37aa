import {getRobotsById, runningBots} from '../../bots/runningBots';
import {rootNavigate, shownScreen} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VVUziriraLog} from '../../model/infoRecords';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';

/** Opens the bot that placed the order, whether it runs or has stopped. */
export async function gotoSignalRobot({strategy, strategy_kind_id}: VVUziriraLog): Promise<void> {
  const title = NIM_COMMONMANAGER.getKindName(strategy_kind_id, 0);
  const openRunning = () => {
    const info = getRobotsById(strategy);
    if (info) rootNavigate('SignalBotDetail', {info, title});
    return info !== undefined;
  };
  if (openRunning()) return;
  const tappedOn = shownScreen();
  // The back button works under the mask.
  const isWanted = () => shownScreen() === tappedOn;
  const {code, data} = await underMask(WebInterfaceManager.getHistoryRobots());
  if (code !== ErrorCode.OK || !isWanted()) return;
  const stopped = data.find(({id}) => id === strategy);
  if (stopped) {
    rootNavigate('TradeHistoryBotsDetail', {info: stopped, title});
    return;
  }
  // The running bots are followed only while their list is in sight: it may never have been.
  const isAnswered = await underMask(runningBots.renew());
  if (isAnswered && isWanted() && !openRunning()) Toast.show(LANAGER_STR('errorcode.540002'));
}
