import {openBot} from '../bots/openBot';
import {getRobotsById, runningBots} from '../bots/runningBots';
import type {PushMessage} from '../core/AppModel';
import {getCurrentRouteName, rootNavigate, rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {UtilsManager} from '../core/UtilsManager';
import {LANAGER_STR} from '../i18n/lookup';
import {openInformation} from '../inbox/notices/openInformation';
import {ensureSymbols} from '../market/symbolList';
import {VOMarketPrice} from '../model/VOMarketPrice';
import type {VORobots} from '../model/VORobots';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {Toast} from '../ui/Toast';

/** The running bot, from the list held now or from a fresh one; says why there is none. Its page then follows it. */
async function findRobot(id: number): Promise<VORobots | undefined> {
  const known = getRobotsById(id);
  if (known) return known;
  const isAnswered = await runningBots.renew();
  const robot = getRobotsById(id);
  if (!robot) Toast.show(LANAGER_STR(isAnswered ? 'trade_bot_gone' : 'trade_bot_not_loaded'));
  return robot;
}

function openTradeLog(robot: VORobots, logId?: string): void {
  const {strategy} = robot;
  const open = () =>
    rootNavigate('TradeLog', {
      symbol: strategy.symbols[0] ?? '',
      strategy: robot.id,
      kind: strategy.kindId,
      info: strategy,
      logId,
      title: `${LANAGER_STR('trade_history_log')}(${NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart)})`,
    });
  // An open log shows another bot: it has to close first.
  if (getCurrentRouteName(rootNavigation()?.state) === 'TradeLog') {
    rootNavigation()?.goBack();
    setTimeout(open, 10);
  } else {
    open();
  }
}

/** Opens the chart of a coin of the exchange, which the message may also name by its pair, as in "BTC/USDT". */
async function openChart(name = ''): Promise<void> {
  await ensureSymbols();
  const coin = name.replace(/\/?USDT$/, '');
  const {CommonState} = NIM_APPMODEL;
  if (!CommonState.getBySymbol(coin) && !CommonState.getBySymbol(name)) {
    setTimeout(() => rootNavigate('Markets', {initialRouteName: 'UsdtMarket'}), 0);
    return;
  }
  UtilsManager.ins.gotoKLines({
    symbol: `${coin}USDT`,
    title: `${coin}/USDT`,
    price: 0,
    marketInfo: new VOMarketPrice(),
  });
}

/** These are about an account's bots, mails or signals, which the service doesn't show to a visitor. */
const isForMembers = (event = ''): boolean =>
  event.startsWith('trading.push.') || event === 'admin.push.message' || event === 'signal.push.indicator';

/** Opens the screen that an opened notification is about. One that needs an account keeps waiting for the sign-in. */
export async function pushJump(message: PushMessage): Promise<void> {
  if (!NIM_APPMODEL.isLogin && isForMembers(message.data?.event)) return;
  setTimeout(() => {
    if (NIM_APPMODEL.onNotificationOpenedAppmessage === message) {
      NIM_APPMODEL.onNotificationOpenedAppmessage = undefined;
    }
  }, 1000);
  const {data} = message;
  if (!data) return;

  switch (data.event) {
    case 'trading.push.trading_log':
    case 'trading.push.robot_error':
    case 'trading.push.robot_paused': {
      const robot = data.robot ? await findRobot(Number(data.robot)) : undefined;
      if (!robot) return;
      if (data.event === 'trading.push.trading_log') openTradeLog(robot, data.id);
      else openBot(robot);
      return;
    }
    // The list in memory may be older than the notification, so it is loaded first.
    case 'admin.push.upgrade':
      await WebInterfaceManager.getNotice(0, SetManager.instance.currlangOrder);
      openInformation(NIM_APPMODEL.InfoModelState.noticeList[0], 'info_notice');
      return;
    case 'admin.push.message':
      await WebInterfaceManager.getMessage(0);
      openInformation(NIM_APPMODEL.InfoModelState.messageList[0], 'info_email');
      return;
    case 'candle.push.fast_unilateral_market':
      await openChart(data.symbol);
      return;
    case 'trading.push.close_to_liquidation':
      rootNavigate('Assets', {initialRouteName: 'Fueture'});
      return;
    case 'brellic.broadcast.reload_pair_config':
      rootNavigate('Markets', {initialRouteName: 'UsdtMarket'});
      return;
    case 'admin.feedback.reply':
      if (data.id) rootNavigate('FeedBackDetailPage', {info: {id: Number(data.id)}});
      return;
    case 'signal.push.indicator':
      if (data.id && !Number.isNaN(Number(data.id))) {
        rootNavigate('MyIndicatorSignalRecord', {info: {id: Number(data.id)}});
      }
      return;
    default:
  }
}
