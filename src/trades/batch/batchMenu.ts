/*
 * Shows the menu of actions for the selected bots and carries out the one that is tapped. Actions
 * take one of two ways: apply sends one request for the whole selection, while changeEach hands
 * the bots to a batch run that changes them one by one. For the settings, the kind of the bots
 * decides on the way, so a mixed selection is turned down before a panel opens. Both ways reload
 * the list at their end, and the selection is read from the list again after a panel has been
 * answered.
 */
import {failureOf, pauseBots, resumeBots, stopBots, type ActionResult} from '../../bots/botActions';
import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR, NIM_COMMONMANAGER, NIM_UTILSMANAGER} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import type {VORobots} from '../../model/VORobots';
import {ActionSheet} from '../../ui/ActionSheet';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {Toast} from '../../ui/Toast';
import type {TradeSpotController} from '../TradeSpotController';
import {askOrderSize, askPositionChange, type PositionDraft} from './AmountPanel';
import type {ChangeBot} from './BatchRun';
import {
  changeOrderSize,
  changePosition,
  changeSignalOrderCount,
  changeSignalOrderSize,
  changeSignalState,
  updateBots,
} from './botChanges';
import {askOrderCount, type OrderCountDraft} from './OrderCountPanel';
import {runBatch} from './runBatch';

/**
 * Replaces a positive code that comes back for a new order count, so that the message speaks of
 * the parameter.
 */
const BAD_PARAMETER = 10001;

/** What can be done with the selected bots at once. One menu serves one selection, from its start to its end. */
export class BatchMenu {
  /**
   * The drafts belong to the menu, so each opening of a panel during one selection gets the same
   * object.
   */
  private readonly orderCount: OrderCountDraft = {count: '1'};
  private readonly position: PositionDraft = {side: 1};

  constructor(private readonly list: TradeSpotController) {}

  open(): void {
    if (this.list.selected.size === 0) {
      Toast.show(LANAGER_STR('trade_strategy_mutiplie_op_1less'));
      return;
    }
    // The index of the tapped option picks the action from the same array, so label and action
    // can't drift apart. Cancel has to stay last, as its index is taken from the length. The ids
    // are read when an action runs, not when the menu opens.
    const entries: [label: string, run: () => unknown][] = [
      ['trade_strategy_pause', () => this.apply(() => pauseBots(this.list.runningIds))],
      ['trade_strategy_coninue', () => this.apply(() => resumeBots(this.list.pausedIds))],
      ['trade_bot_state_1', () => this.setRunMode(1)],
      ['trade_bot_state_2', () => this.setRunMode(2)],
      ['trade_bot_maxordercount', () => this.setOrderCount()],
      ['muti_first_amount', () => this.setOrderSize()],
      ['muti_manual_position', () => this.movePositions()],
      ['trade_bot_all_sell', () => this.stop()],
      ['my_trade_packing', () => rootNavigate('TradePack', {info: this.list.selectedBots, type: 1})],
      ['common_cancel', () => {}],
    ];
    ActionSheet.showActionSheetWithOptions(
      {options: entries.map(([label]) => LANAGER_STR(label)), cancelButtonIndex: entries.length - 1},
      (index: number) => entries[index]?.[1](),
    );
  }

  /** The kind of the selected bots; those of several kinds can't be changed together. */
  private get kind(): number | undefined {
    // Reading this getter can show a message, so an action reads it once and keeps the value. An
    // empty selection has no kind either and gets the same message.
    const kinds = new Set(this.list.selectedBots.map(({strategy}) => strategy.kind));
    if (kinds.size === 1) return [...kinds][0];
    Toast.show(LANAGER_STR('runing_trade_order_text'));
    return undefined;
  }

  private async setRunMode(state: number): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    // Bots of these kinds are changed one by one, because their whole parameters are sent back;
    // the others take the bare setting in one request.
    if (NIM_UTILSMANAGER.isNewCTA(kind)) await this.changeEach(this.list.selectedBots, changeSignalState(state));
    else await this.apply(() => this.update({state}));
  }

  private async setOrderCount(): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    if (kind === StrategyType.StrategyFuturesGrid) {
      Toast.show(LANAGER_STR('runing_trade_max_order_text'));
      return;
    }
    // A panel closed without an answer gives NaN and an empty text gives 0; both end the action
    // below.
    const count = Number(await askOrderCount(kind, this.orderCount));
    // Read after the panel has closed, since the selection may have changed meanwhile.
    const bots = this.list.selectedBots;
    if (!count || bots.length === 0) return;
    if (NIM_UTILSMANAGER.isNewCTA(kind)) {
      await this.changeEach(bots, changeSignalOrderCount(count));
    } else if (await this.apply(() => this.updateOrderCount(count), 'common_op_succ')) {
      // Needed only here: changeEach ends the selection itself, and apply merely deselects the
      // bots.
      this.list.endSelection();
    }
  }

  private async setOrderSize(): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    const usdt = await askOrderSize(this.titleOf('muti_first_amount'), this.list.selectedBots);
    if (!usdt) return;
    const change = NIM_UTILSMANAGER.isNewCTA(kind) ? changeSignalOrderSize(usdt) : changeOrderSize(usdt);
    await this.changeEach(this.list.selectedBots, change);
  }

  private async movePositions(): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    // The other kinds are turned down before the panel opens, so that nobody fills it in for
    // nothing.
    if (!NIM_UTILSMANAGER.isNewCTA(kind)) {
      Toast.show(LANAGER_STR('runing_trade_manual_kind_text'));
      return;
    }
    const title = this.titleOf('muti_manual_position');
    const change = await askPositionChange(title, this.list.selectedBots, this.position);
    if (change) await this.changeEach(this.list.selectedBots, changePosition(change), 'muti_manual_position_tip');
  }

  private async stop(): Promise<void> {
    const answer = await Alert.alert({
      title: LANAGER_STR('tradeing_sell_title'),
      message: LANAGER_STR('tradeing_sell_all_content'),
      confirmText: LANAGER_STR('trade_bot_all_sell'),
    });
    // The ids are fixed before the request, and an empty selection sends nothing even after a yes.
    const ids = this.list.selectedBots.map(({id}) => id);
    if (answer !== ALERT_BTN_TYPE.OK || ids.length === 0) return;
    await this.apply(() => stopBots(ids), 'trade_bot_stop_succ');
  }

  private titleOf(action: string): string {
    // Needs at least one selected bot. The callers make sure of it by reading the kind first, and
    // as the kind is shared, the first bot can speak for the rest.
    const {kind, smart} = this.list.selectedBots[0]!.strategy;
    return `${NIM_COMMONMANAGER.getKindName(kind, smart)}/${LANAGER_STR(action)}`;
  }

  private async update(settings: object): Promise<ActionResult> {
    return {code: await updateBots(this.list.selectedBots.map(({id}) => id), settings)};
  }

  private async updateOrderCount(orderCount: number): Promise<ActionResult> {
    const {code} = await this.update({orderCount});
    // The service names only one thing that can be wrong here: the number.
    return {code: code > 0 ? BAD_PARAMETER : code};
  }

  /** One request for all bots: they changed together or not at all. */
  private async apply(action: () => Promise<ActionResult>, done = 'trade_bot_edit_succ'): Promise<boolean> {
    void Toast.showLoading('');
    // The loading message goes before the result is shown, and also if the action rejects.
    const result = await action().finally(() => Toast.hidden());
    const succeeded = result.code === ErrorCode.OK;
    Toast.show(succeeded ? LANAGER_STR(done) : failureOf(result));
    if (succeeded) this.list.deselect();
    // Also after a failure: without an answer the list tells what became of the bots.
    this.list.reload();
    // Lets a caller go on only after a success, as the order count does to end the selection.
    return succeeded;
  }

  /**
   * The bots come as an argument, so the run still has them once the selection has ended. With no
   * bots it returns early and leaves the selection mode as it is.
   */
  private async changeEach(bots: readonly VORobots[], change: ChangeBot, workingText = 'app_update_now'): Promise<void> {
    if (bots.length === 0) return;
    this.list.endSelection();
    // Awaited, so that the list is loaded after the run and shows what it has changed.
    await runBatch(bots, change, LANAGER_STR(workingText));
    this.list.reload();
  }
}
