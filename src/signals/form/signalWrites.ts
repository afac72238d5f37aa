/** The requests that change the user's signals. Each tells the person its outcome, and gives whether it succeeded. */
import {forThisAccount} from '../../core/accountGuard';
import {errorcodeHandler} from '../../core/errorcodeHandler';
import {store} from '../../core/registry';
import {setIndicatorSignalList, setIndicatorSignalListRefreshing} from '../../core/store/slices/signal';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Reply} from '../../net/NetManager';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';
import {FACTOR_KIND} from '../factors';
import {
  v2_as_signal_robot_launch,
  v2_as_signal_robot_pause,
  v2_as_signal_robot_update,
  v2_signal_trading_pause,
  type SignalSetup,
} from '../signalRequests';
import {getIndicatorSignalList} from '../signalSelectors';

/** Result codes of signals; for robots the same numbers mean something else. */
const RESUME = 0;
const DELETE = 1;

const SAME_SIGNAL_IS_ACTIVE = 540001;

const listIsOutdated = () => store.dispatch(setIndicatorSignalListRefreshing(true));

/** `tellRefusal` may show its own text in place of the code's usual one, and then returns true. */
async function write(request: Promise<Reply>, tellRefusal?: (code: number) => boolean): Promise<boolean> {
  const result = await resultOfWrite('signal', request);
  if (result.code === ErrorCode.OK) return true;
  if (result.isUnanswered) listIsOutdated();
  if (result.isUnanswered || !tellRefusal?.(result.code)) void tellFailure(result);
  return false;
}

/** Puts a confirmed edit into the list at once: an old row would open the old values, and saving them undo the edit. */
function keepInList(id: number, saved: SignalSetup): void {
  const signals = getIndicatorSignalList(store.getState()).map((signal) =>
    signal.id === id ? {...signal, factorConf: {...signal.factorConf, ...saved}} : signal,
  );
  store.dispatch(setIndicatorSignalList(signals));
}

/** Creates a signal, or with an `id` changes that one. */
export async function reqCreateOrEdit(body: SignalSetup, id: number): Promise<boolean> {
  const request = id ? v2_as_signal_robot_update({...body, id}) : v2_as_signal_robot_launch(body);
  const isDone = await write(request, (code) => {
    if (code === SAME_SIGNAL_IS_ACTIVE) Toast.show(LANAGER_STR('alert_540001'));
    return code === SAME_SIGNAL_IS_ACTIVE;
  });
  if (isDone && id) keepInList(id, body);
  if (isDone) Toast.show(LANAGER_STR(id ? 'trade_bot_edit_succ' : 'trade_bot_start_succ'));
  return isDone;
}

/** Only resumes it. Who `hasEdits` is told how to save them. */
export async function resumeSignal(id: number, hasEdits: boolean): Promise<boolean> {
  const request = v2_signal_trading_pause({ids: [id], enable: RESUME, factorKind: FACTOR_KIND.INDICATOR});
  const isDone = await write(underMask(request), (code) => {
    errorcodeHandler({code});
    return true;
  });
  if (isDone && hasEdits) Toast.show(LANAGER_STR('signal_resumed_unsaved', LANAGER_STR('trade_bot_save_params')));
  else if (isDone) Toast.show(LANAGER_STR('signal_resumed'));
  return isDone;
}

/** Whether the person wants his page to replace what another phone has made of the signal meanwhile. */
export async function mayReplaceChanges(): Promise<boolean> {
  const question = Alert.alert({
    message: LANAGER_STR('signal_changed_since'),
    confirmText: LANAGER_STR('trade_bot_save_params'),
  });
  return (await forThisAccount(question)) === ALERT_BTN_TYPE.OK;
}

/** Asks first. */
export async function deleteSignal(id: number): Promise<boolean> {
  const answer = await forThisAccount(Alert.alert({message: LANAGER_STR('my_signal_robot_del_content')}));
  if (answer !== ALERT_BTN_TYPE.OK) return false;
  const isDone = await write(underMask(v2_as_signal_robot_pause({enable: DELETE, ids: [id]})));
  if (isDone) {
    Toast.show(LANAGER_STR('my_api_del_succ'));
    listIsOutdated();
  }
  return isDone;
}
