/*
 * Loads the full record behind a row of earnings and navigates to a page with it. A running bot is
 * asked for by its id, a stopped one is sought in the history, and each has its own page. The
 * caller's isWanted is asked after the loading, so a late answer or failure doesn't disturb a user
 * who has moved on.
 */
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {RobotsStopKind} from '../../core/tables/enums';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {failureText} from '../../net/NetFailure';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {VORobots} from '../../model/VORobots';
import {Toast} from '../../ui/Toast';
import type {Follow_Profit_List} from './Earnings';

/**
 * An answer without the bot is no failure of the request, so this code is supplied here to get its
 * wording from errorText.
 */
const NO_SUCH_BOT = 540002;

/**
 * Missing or empty data gives undefined, while a failed request rejects into the catch of
 * openSharedBot. The record is copied into a new VORobots, so the caller gets an instance and not
 * bare data.
 */
async function runningBot(id: number): Promise<VORobots | undefined> {
  const {data} = await WebInterfaceManager.getRobotsByids([id]);
  if (!data?.[0]) return undefined;
  const bot = new VORobots();
  bot.clone(data[0]);
  return bot;
}

/**
 * Searches the list that the history request returns. The ids are compared strictly, so both have
 * to be numbers; a bot that isn't in it gives undefined.
 */
async function stoppedBot(id: number) {
  return (await WebInterfaceManager.getHistoryRobots()).data.find((bot) => bot.id === id);
}

/** Opens the page of a shared bot. A row knows only what it earned from others: the bot's own figures are loaded. */
export async function openSharedBot(
  {robotID, strategyKind, state}: Follow_Profit_List,
  isWanted: () => boolean,
): Promise<void> {
  // Checked before anything is loaded. A stopped bot of a kind without a page ends here too,
  // although it would open on the history page.
  const page = NIM_COMMONMANAGER.getKindDetailPage(strategyKind);
  if (!page) {
    Toast.show(LANAGER_STR('common_noopen'));
    return;
  }
  try {
    // Decides which one of the two requests is made; the other variable stays undefined.
    const isRunning = state === RobotsStopKind.StopKindOK;
    const running = isRunning ? await runningBot(robotID) : undefined;
    const stopped = isRunning ? undefined : await stoppedBot(robotID);
    // The user may have left during the awaits. Standing before the check for a missing bot, this
    // suppresses that message as well.
    if (!isWanted()) return;
    const bot = running ?? stopped;
    if (!bot) {
      Toast.show(errorText(NO_SUCH_BOT));
      return;
    }
    const title = NIM_COMMONMANAGER.getKindName(bot.strategy.kind, bot.strategy.smart);
    // bot no longer tells where it came from, so the two variables choose the page, and testing
    // them also narrows their types.
    if (running) rootNavigate(page, {info: running, title});
    else if (stopped) rootNavigate('TradeHistoryBotsDetail', {info: stopped, title});
  } catch (error) {
    if (isWanted()) Toast.show(failureText(error));
  }
}
