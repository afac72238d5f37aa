/** What the form sends to the user's account. Each tells its outcome, also when no answer came. */
import {launchCoins} from '../../bots/batch/launchCoins';
import {tellLaunch} from '../../bots/launchOutcome';
import {getRobotsById, runningBots} from '../../bots/runningBots';
import {forThisAccount} from '../../core/accountGuard';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {TradeStatus} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {v2_as_signal_robot_launch, v2_signal_trading_update, type SignalSetup} from '../../signals/signalRequests';
import {ALERT_BTN_TYPE} from '../../ui/Alert';
import {Toast} from '../../ui/Toast';
import {reachedExit} from './reachedExit';
import type {RobotForm} from './RobotForm';

/** The first launch on each market comes with a notice, at which people may still turn back. */
export async function hasReadTips({task}: RobotForm): Promise<boolean> {
  if (task.remembered.ctaAlerted) return true;
  const answer = await forThisAccount(StrategyManager.ins.profitLostCTATips());
  if (answer !== ALERT_BTN_TYPE.OK) return false;
  task.currUpdateReducers({ctaAlerted: true});
  return true;
}

const create = (body: SignalSetup) => resultOfWrite('launch', v2_as_signal_robot_launch(body));

/** One robot after the other: each of the coins may be refused by itself. Gives whether none is left to launch. */
async function launchOnCoins(form: RobotForm, body: SignalSetup): Promise<boolean> {
  const isComplete = await launchCoins(form.openSymbols, {
    record: form.task.info,
    sent: form.sent,
    create: (symbol) => create({...body, assets: body.assets.filter((asset) => asset.symbol === symbol)}),
  });
  if (isComplete) NIM_COMMONMANAGER.delaybot_start_succ();
  return form.openSymbols.length === 0;
}

async function launchOnCoin(form: RobotForm, body: SignalSetup): Promise<boolean> {
  const result = await form.mask.sending(() => create(body), 'trade_launch_goes_on');
  const isDone = tellLaunch(result);
  if (!isDone) void tellFailure(result);
  return isDone;
}

export async function launchRobot(form: RobotForm, body: SignalSetup): Promise<void> {
  const {task, navigation} = form;
  // By the time of the answer the page may be gone, or have been led to another robot.
  const choices = form.choices();
  const launched = navigation.getParam('setParams');
  task.updateStore({symbol: form.symbol});
  const isDone = await (body.assets.length > 1 ? launchOnCoins : launchOnCoin)(form, body);
  if (!isDone) return form.coinsLeft();
  task.updateStore(choices);
  if (form.isShown) navigation.popToTop();
  launched?.({initialRouteName: TradeStatus.STRATEGY_ROBOT});
}

export async function modifyRobot(form: RobotForm, body: SignalSetup): Promise<void> {
  const {task, navigation} = form;
  if (!task.robot) return;
  const bot = getRobotsById(task.robot.id);
  const reached = bot && reachedExit(body.exitParams, bot);
  if (reached) return Toast.show(LANAGER_STR(...reached));
  const callback = navigation.getParam('callback');
  const request = v2_signal_trading_update({...body, id: task.robot.id});
  const result = await form.mask.during(() => resultOfWrite('change', request));
  void runningBots.renew();
  if (result.code !== ErrorCode.OK) return void tellFailure(result);
  Toast.show(LANAGER_STR('trade_bot_edit_succ'));
  if (form.isShown) navigation.goBack();
  // The robot's page expects its `op` here, not the whole record.
  callback?.({info: body as unknown as VOStrategy});
}
