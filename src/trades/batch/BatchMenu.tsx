/*
 * Shows an action sheet for the bots selected in the trades list and carries the chosen action
 * through to the service. Actions that need a value first renew the bots and symbols, then open a
 * panel, then end the selection and change the bots one after the other. Others send one request
 * for all bots, or run bot by bot where their kind calls for it. The list's `choice` object ties
 * these steps together: each opening replaces it, and code resuming after an await compares it to
 * learn whether its menu is still the current one.
 */
import type {ReactElement} from 'react';

import {pauseBots, resumeBots, stopBots, updateBots} from '../../bots/botActions';
import {isCopy} from '../../bots/detail/privateCopy';
import {runningBots} from '../../bots/runningBots';
import {forThisAccount} from '../../core/accountGuard';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ensureSymbols} from '../../market/symbolList';
import type {VORobots} from '../../model/VORobots';
import {tellFailure, type RespWrite} from '../../net/writes';
import {ActionSheet} from '../../ui/ActionSheet';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {launchPopup, type ClosePopup} from '../../ui/overlay/launchPopup';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';
import {Watched} from '../../ui/Watched';
import type {TradeSpotController} from '../TradeSpotController';
import type {ChangeBot} from '../../bots/batch/BatchRun';
import {
  changeOrderCount,
  changeOrderSize,
  changePosition,
  changeSignalOrderCount,
  changeSignalOrderSize,
  changeSignalState,
  resumeBot,
  takesOrderCount,
  takesOrderSize,
  takesRunMode,
  type PositionChange,
} from './botChanges';
import {ModalInput, type OrderCountDraft} from './ModalInput';
import {OrderSizePanel, PositionPanel, type OrderSize} from './ModalSilder';
import {packBots} from './packBots';
import {updateRunRobotParams} from './updateRunRobotParams';

const idsOf = (bots: readonly VORobots[]) => bots.map(({id}) => id);

/** What can be done with the selected bots at once. One menu serves one selection, from its start to its end. */
export class BatchMenu extends Watched {
  /** A choice waits for the newest list. Opening the menu again calls it off. */
  isWaiting = false;
  /**
   * Lives as long as the menu, not the panel. The count panel writes into this same object, so a
   * count typed before the panel closed can be shown again at the next opening.
   */
  private readonly orderCount: OrderCountDraft = {count: '1'};

  constructor(private readonly list: TradeSpotController) {
    super();
  }

  /**
   * Clearing the choice comes first: an earlier action still waiting in `hasNewest` then finds
   * another value than it remembered and gives up without opening its panel.
   */
  __mutiplieTradeSet(): void {
    this.list.choice = undefined;
    this.wait(false);
    if (this.list.selected.size === 0) {
      Toast.show(LANAGER_STR('trade_strategy_mutiplie_op_1less'));
      return;
    }
    // The label and its action share an index, which is what the sheet reports back. Cancel has to
    // stay last, because the cancel index is taken as the length minus one: ten entries make it 9.
    const entries: [label: TextKey, run: () => unknown][] = [
      ['trade_strategy_pause', () => this.pause()],
      ['trade_strategy_coninue', () => this.resume()],
      ['trade_bot_state_1', () => this.setRunMode(1)],
      ['trade_bot_state_2', () => this.setRunMode(2)],
      ['trade_bot_maxordercount', () => this.setOrderCount()],
      ['muti_first_amount', () => this.setOrderSize()],
      ['muti_manual_position', () => this.movePositions()],
      ['trade_bot_all_sell', () => this.mutilyRobots()],
      ['my_trade_packing', () => packBots(this.list.selectRobotInfo)],
      ['common_cancel', () => {}],
    ];
    // Empty on purpose, since only its identity counts: two openings never give equal objects,
    // even when the same bots are selected.
    const choice = {};
    this.list.choice = choice;
    ActionSheet.showActionSheetWithOptions(
      {options: entries.map(([label]) => LANAGER_STR(label)), cancelButtonIndex: entries.length - 1},
      async (index: number) => {
        // The bots may have ended, or their user gone, while the menu was open.
        if (this.list.selected.size > 0) await entries[index]?.[1]();
        // The action may have taken long. If the menu was opened again meanwhile, `choice` belongs
        // to that opening and must stay.
        if (this.list.choice === choice) this.list.choice = undefined;
      },
    );
  }

  /** The kind of the selected bots; those of several kinds can't be changed together. */
  private get kind(): number | undefined {
    // Three bots of kinds 4, 4 and 4 leave one entry, and 4 is returned. Kinds 4 and 7 leave two,
    // so the message is shown and callers stop at undefined. They compare with undefined, not for
    // truthiness, so a kind of 0 would still pass.
    const kinds = new Set(this.list.selectRobotInfo.map(({strategy}) => strategy.kind));
    if (kinds.size === 1) return [...kinds][0];
    Toast.show(LANAGER_STR('runing_trade_order_text'));
    return undefined;
  }

  /** For a panel that reckons with the bots and their coins: it begins with them as they are now, or says that it can't. */
  private async hasNewest(): Promise<boolean> {
    // Remembered before the await, to be compared after it.
    const {choice} = this.list;
    this.wait(true);
    // Both are loaded at the same time, and both must succeed before a panel may reckon with them.
    const [isAnswered, knowsSteps] = await forThisAccount(Promise.all([runningBots.renew(), ensureSymbols()]));
    // The waiting flag isn't touched here: a new opening has already reset it, and may have begun
    // a wait of its own.
    if (choice !== this.list.choice) return false;
    this.wait(false);
    if (this.list.selected.size === 0) return false;
    // One message at most: when both loads failed, only the missing bots are reported.
    if (!isAnswered) Toast.show(LANAGER_STR('trade_bot_not_loaded'));
    else if (!knowsSteps) Toast.show(LANAGER_STR('common_symbols_not_loaded'));
    return isAnswered && knowsSteps;
  }

  /**
   * Watchers are told on every call, also when the flag keeps its value.
   */
  private wait(isWaiting: boolean): void {
    this.isWaiting = isWaiting;
    this.changed();
  }

  private async pause(): Promise<void> {
    const ids = this.list.allContinueIds;
    if (ids.length === 0) Toast.show(LANAGER_STR('trade_batch_all_paused'));
    else await this.apply(() => pauseBots(ids));
  }

  /**
   * Without copies among the paused bots one request resumes them all. A single copy is enough to
   * send all of them through `resumeBot`, one by one.
   */
  private async resume(): Promise<void> {
    const ids = this.list.allPauseIds;
    if (ids.length === 0) {
      Toast.show(LANAGER_STR('trade_batch_none_paused'));
      return;
    }
    // The selection may hold running bots too; only those named in the paused ids go on.
    const paused = this.list.selectRobotInfo.filter(({id}) => ids.includes(id));
    if (!paused.some(({strategy}) => isCopy(strategy))) {
      await this.apply(() => resumeBots(ids));
      return;
    }
    const isComplete = await updateRunRobotParams(paused, resumeBot, {working: LANAGER_STR('app_update_now')});
    // After a partial run the selection stays, so the user can try again with it.
    if (isComplete) this.list.selected.choose([]);
    void this.list.renew();
  }

  /**
   * Signal kinds are changed bot by bot, other kinds that take a mode with one request, and the
   * rest only get a message.
   */
  private async setRunMode(state: number): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    if (UtilsManager.ins.isNewCTA(kind)) await this.changeEach(this.list.selectRobotInfo, changeSignalState(state));
    else if (takesRunMode(kind)) await this.apply(() => updateBots(idsOf(this.list.selectRobotInfo), {state}));
    else Toast.show(LANAGER_STR('trade_batch_no_mode'));
  }

  private async setOrderCount(): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    const isSignalBot = UtilsManager.ins.isNewCTA(kind);
    if (!isSignalBot && !takesOrderCount(kind)) {
      Toast.show(LANAGER_STR('runing_trade_max_order_text'));
      return;
    }
    // The kind is checked before this, so nothing is loaded for bots that can't take the change.
    if (!(await this.hasNewest())) return;
    const text = await this.ask<string>((close) => (
      <ModalInput kind={kind} list={this.list} draft={this.orderCount} close={close} />
    ));
    const orderCount = Number(text);
    // A panel closed without a value gives undefined, which turns into NaN and ends here, as 0
    // would. The text "5" goes on as 5.
    if (!orderCount) return;
    const change = isSignalBot ? changeSignalOrderCount(orderCount) : changeOrderCount(orderCount);
    await this.changeEach(this.takeSelection(), change);
  }

  private async setOrderSize(): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    if (!takesOrderSize(kind)) {
      Toast.show(LANAGER_STR('trade_batch_no_size'));
      return;
    }
    if (!(await this.hasNewest())) return;
    // Needs a selected bot, which `hasNewest` has just made sure of.
    const title = this.titleOf('muti_first_amount');
    const size = await this.ask<OrderSize>((close) => <OrderSizePanel title={title} list={this.list} close={close} />);
    if (!size) return;
    const {usdt, bots} = size;
    const change = UtilsManager.ins.isNewCTA(kind) ? changeSignalOrderSize(usdt) : changeOrderSize(usdt);
    // The bots come back from the panel along with the amount, so the change reckons with the
    // figures the user saw.
    await this.changeEach(this.takeSelection(bots), change);
  }

  private async movePositions(): Promise<void> {
    const {kind} = this;
    if (kind === undefined) return;
    if (!UtilsManager.ins.isNewCTA(kind)) {
      Toast.show(LANAGER_STR('runing_trade_manual_kind_text'));
      return;
    }
    if (!(await this.hasNewest())) return;
    const title = this.titleOf('muti_manual_position');
    const {list} = this;
    // Held from before the panel opens and used again after it, so the panel and the change start
    // from the same records.
    const chosen = list.selectRobotInfo;
    const change = await this.ask<PositionChange>((close) => <PositionPanel {...{title, list, chosen, close}} />);
    if (change) await this.changeEach(this.takeSelection(chosen), changePosition(change), 'muti_manual_position_tip');
  }

  private async mutilyRobots(): Promise<void> {
    // One bot that isn't spot is enough for the futures wording.
    const isAllSpot = this.list.selectRobotInfo.every(({strategy}) => strategy.isSpot);
    const question = Alert.alert({
      title: LANAGER_STR('tradeing_sell_title'),
      message: LANAGER_STR(isAllSpot ? 'tradeing_sell_all_content' : 'futures_stop_all_content'),
      confirmText: LANAGER_STR('trade_bot_all_sell'),
      movesMoney: true,
    });
    const answer = await forThisAccount(question);
    // Read after the answer, so bots that left the selection while the question was open aren't
    // stopped. If none are left, nothing is sent.
    const ids = idsOf(this.list.selectRobotInfo);
    if (answer !== ALERT_BTN_TYPE.OK || ids.length === 0) return;
    await this.apply(() => stopBots(ids), 'trade_bot_stop_succ');
  }

  /** Shows a panel, which goes with the selection: at a sign-out, or when another screen comes to the front. */
  private ask<T>(panel: (close: ClosePopup<T>) => ReactElement): Promise<T | undefined> {
    // Does nothing until the panel is built, so the cleanup below can call it in any case.
    let stopWatching = () => {};
    return launchPopup<T>((close) => {
      // Closing without a value resolves the promise to undefined, which callers treat like a
      // cancel.
      stopWatching = this.list.selected.watch(() => this.list.selected.size === 0 && close());
      return panel(close);
    }).finally(() => stopWatching());
  }

  /**
   * Takes the first bot's kind for all, so the selection must not be empty and should be of one
   * kind.
   */
  private titleOf(action: TextKey): string {
    const {kind, smart} = this.list.selectRobotInfo[0]!.strategy;
    return `${NIM_COMMONMANAGER.getKindName(kind, smart)}/${LANAGER_STR(action)}`;
  }

  /**
   * A confirmed value ends the selection, whatever becomes of it. Of those that a panel has reckoned with it gives the
   * ones that still run, as the panel knew them: the list has newer prices by now.
   */
  private takeSelection(shown: readonly VORobots[] = this.list.selectRobotInfo): VORobots[] {
    // Has to be read before the selection ends. If the panel showed bots 1, 2 and 3 and only 1 and
    // 3 are still selected, the panel's own records of 1 and 3 are returned.
    const running = new Set(idsOf(this.list.selectRobotInfo));
    this.list.endSelection();
    return shown.filter(({id}) => running.has(id));
  }

  /** One request for all bots: they changed together or not at all. */
  private async apply(action: () => Promise<RespWrite>, done: TextKey = 'trade_bot_edit_succ'): Promise<void> {
    // Taken before the request goes out, so that the success branch can tell whether the menu was
    // opened again meanwhile.
    const {choice} = this.list;
    const result = await underMask(action());
    if (result.code === ErrorCode.OK) {
      Toast.show(LANAGER_STR(done));
      // Who has left meanwhile may have chosen others.
      if (choice === this.list.choice) this.list.selected.choose([]);
    } else void tellFailure(result);
    // Also after a failure: without an answer the list tells what became of the bots.
    void this.list.renew();
  }

  private async changeEach(
    bots: readonly VORobots[],
    change: ChangeBot,
    workingText: TextKey = 'app_update_now',
  ): Promise<void> {
    // All bots may have ended while a panel was open; then there is no run and no renewal of the
    // list.
    if (bots.length === 0) return;
    await updateRunRobotParams(bots, change, {working: LANAGER_STR(workingText), advice: 'errorcode.10001'});
    void this.list.renew();
  }
}
