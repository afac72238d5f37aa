import {BatchRun, type Outcome} from '../../bots/batch/BatchRun';
import {firstGridsRefusal} from '../../bots/grid/gridRules';
import {tellBrokenRun} from '../../bots/batch/tellBrokenRun';
import {noteStartedBots} from '../../bots/launchOutcome';
import type {Amounts} from '../../bots/orderSize';
import {runningBots} from '../../bots/runningBots';
import {Unread} from '../../ui/Unread';
import {onAccountChange} from '../../core/accountGuard';
import {refusalText} from '../../core/errorcodeHandler';
import {parseAmount} from '../../core/helpers/amounts';
import {checkInvalidVal, symbolName} from '../../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {botKinds} from '../../core/tables/strategyKinds';
import {UtilsManager} from '../../core/UtilsManager';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {ServerObject} from '../../model/fitting';
import type {VOStrategy} from '../../model/VOStrategy';
import {lacksSide} from '../../bots/sides';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {tellLaunchFailure} from '../../net/web/robots';
import {resultOfWrite, type RespWrite} from '../../net/writes';
import {v2_as_signal_robot_launch, type SignalSetup} from '../../signals/signalRequests';
import {hasBeenRead} from '../../ui/hasBeenRead';
import {newUnderFinger} from '../../ui/taps';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import type {Res_Data_V1_Follow} from '../market/records';
import {BatchAmounts} from './BatchAmounts';
import {freeFunds, isCovered, tellMissing} from './funds';
import {tellUnreadable, TwinUpdates} from './TwinUpdates';

export enum BatchResultStatus {
  SUCCESS = 'success',
  FAIL = 'fail',
  /** No answer came: nobody knows whether it was carried out. */
  UNANSWERED = 'unanswered',
  FAIL_NETWORK = 'fail_network',
}

/** What became of one bot; a lost network has no name and no symbol. */
export interface ResultRow {
  text: string;
  name: string;
  symbol: string;
  status: BatchResultStatus;
  /** The bot's shared record. */
  info?: Res_Data_V1_Follow;
}

/**
 * As the bot's own form refuses it: a take-profit or a stop-loss that the price has passed ends the bot at once. Only spot
 * bots have them as prices.
 */
function passedLimit({isSpot, gainLimitType, gainPrice2, lostLimitType, lostPrice2}: VOStrategy, price: number) {
  let reason: string | undefined;
  const tell = (text: string) => void (reason = text);
  if (isSpot) {
    NIM_COMMONMANAGER.checkGainLostLimit(gainLimitType, gainPrice2, lostLimitType, lostPrice2, price, tell);
  }
  return reason;
}

/**
 * As the bot's own form refuses it: a grid with a typed band would only wait until the price is back between its floor
 * and its ceiling. Whoever follows its leader waits together with him.
 */
function leftBand({kind, followId, low, high}: VOStrategy, price: number): string | undefined {
  const isInside = price > low && (high <= 0 || price < high);
  return botKinds[kind]?.band !== 'typed' || followId > 0 || isInside
    ? undefined
    : LANAGER_STR('trade_batch_left_band');
}

/** Runs under way, whether or not somebody looks on. */
const running = new Set<TradeBatch>();

/** A link that is scanned again brings new records of the same bots. */
const isSameBot = (one: Res_Data_V1_Follow, other: Res_Data_V1_Follow): boolean =>
  one === other || (one.strategy.followId > 0 && one.strategy.followId === other.strategy.followId);

/** Launches shared bots one after another, and then updates those that the user ran already. */
export class TradeBatch extends Watched {
  readonly amounts: BatchAmounts;
  /** The least investment that starts all bots. */
  minMoney: number;
  /** What was typed. */
  amount = '';
  view: 'form' | 'launch' | 'update' = 'form';
  /** Bots answered so far. */
  progress = 0;
  successes = 0;
  failures = 0;
  results: readonly ResultRow[] = [];
  /** Refused because the user runs the same bot. */
  duplicates: Res_Data_V1_Follow[] = [];
  /** What a package would make of them. */
  readonly updates: TwinUpdates;
  /** Whether today's prices have come. */
  private renewing: Promise<boolean> | undefined;
  /** The last request for them has failed. */
  private lacksPrices = false;
  private readonly unread = new Unread<string, 'amount'>((before, now) => (before === now ? [] : ['amount']));
  /** The coins' ranges or the free money are being asked for: what was typed stays until they are known. */
  isChecking = false;
  /** A loop is under way. */
  isRunning = false;
  connected = true;
  /** Nobody sees the rows any more: a run that still goes on tells its result in passing. */
  isClosed = false;

  constructor(
    readonly infos: readonly Res_Data_V1_Follow[],
    minMoney: number,
    readonly isFollow: boolean,
  ) {
    super();
    this.amounts = new BatchAmounts(infos, isFollow);
    this.updates = new TwinUpdates(this.amounts);
    this.minMoney = Math.max(minMoney, this.amounts.leastOfAll);
    this.raiseAmount();
    this.amounts.getSportRatio(this.amounts.tource());
  }

  /** What the user sees who wants to launch these bots. A run with any of them goes on: none is launched twice. */
  static for(infos: readonly Res_Data_V1_Follow[], minMoney: number, isFollow: boolean): TradeBatch {
    const isOneOf = (known: Res_Data_V1_Follow) => infos.some((info) => isSameBot(info, known));
    const underWay = [...running].find((batch) => batch.infos.some(isOneOf));
    return underWay ?? new TradeBatch(infos, minMoney, isFollow);
  }

  /** The dialog has closed. Whoever takes a launch under way for cancelled would begin another one. */
  leave(): void {
    this.isClosed = true;
    if (running.has(this) && this.view === 'launch') Toast.show(LANAGER_STR('trade_launch_goes_on'));
  }

  // The form

  /** A text that is no number stays as typed and is refused. */
  setAmount(text: string): void {
    this.amount = checkInvalidVal(text);
    this.unread.forget();
    this.changed();
  }

  setMode(mode: BatchAmounts['mode']): void {
    this.raiseAmount();
    this.amounts.setMode(mode);
    this.changed();
  }

  private raiseAmount(): void {
    if (this.minMoney > parseAmount(this.amount)) this.amount = String(this.minMoney);
  }

  get isEnough(): boolean {
    const amount = parseAmount(this.amount);
    return amount > 0 && amount >= this.minMoney;
  }

  /**
   * People see the dialog again, maybe after hours: it takes today's prices. The least amount, with which it opens, may
   * have risen with them. What was typed stays.
   */
  renew(): void {
    if (this.view === 'form' && !this.isChecking) this.renewing = this.takePrices();
  }

  private async takePrices(): Promise<boolean> {
    const hasCome = await this.amounts.renewPrices();
    this.lacksPrices = !hasCome;
    const {amount} = this;
    const isLeast = amount === String(this.minMoney);
    this.minMoney = this.amounts.leastOfAll;
    if (isLeast) this.raiseAmount();
    this.unread.note(amount, this.amount);
    this.changed();
    return hasCome;
  }

  /** Nothing is bought at the prices of hours ago. They are asked for again, which is told. */
  private refuseOldPrices(): false {
    const coins = new Set(this.infos.map(({symbol, strategy}) => symbolName(symbol, strategy.kind, 12)));
    if (!this.isClosed) Toast.show(LANAGER_STR('trade_batch_prices_missing', [...coins].join(', ')));
    this.renewing = this.takePrices();
    return false;
  }

  // The runs

  /** The bots of the current view. */
  get total(): number {
    return this.view === 'update' ? this.duplicates.length : this.infos.length;
  }

  /** The bots that a broken run has left out. */
  get unlaunched(): string[] {
    return this.infos.slice(this.progress).map(({symbol, strategy}) => symbolName(symbol, strategy.kind, 12));
  }

  get canUpdate(): boolean {
    return !this.isFollow && this.view === 'launch' && this.duplicates.length > 0;
  }

  setConnected(connected: boolean): void {
    const isLost = this.connected && !connected;
    this.connected = connected;
    if (isLost && this.view !== 'form') this.noteLostNetwork();
    this.changed();
  }

  private noteLostNetwork(): void {
    this.addRow({text: errorText(ErrorCode.NET_ERROR), name: '', symbol: '', status: BatchResultStatus.FAIL_NETWORK});
  }

  /** Launches every bot if the money is there; false when the network is gone and nothing was begun. */
  openTrades(): boolean {
    if (!this.isEnough || this.isChecking || this.isRunning || this.view !== 'form') return true;
    if (this.isOffline()) return false;
    if (!hasBeenRead(LANAGER_STR('confirmations'))) return true;
    this.unread.tapped();
    void this.begin();
    return true;
  }

  private async begin(): Promise<void> {
    this.isChecking = true;
    this.changed();
    if (this.lacksPrices) this.renewing = this.takePrices();
    const arePriced = !this.renewing || (await this.renewing) || this.refuseOldPrices();
    const isWeighed = arePriced && this.isRead() && (await this.amounts.isWeighed());
    const parts = this.amounts.divide(parseAmount(this.amount));
    // The least amount may have risen with the prices.
    const launches = isWeighed && this.isEnough ? await this.affordable(parts) : undefined;
    this.isChecking = false;
    if (launches && !this.isClosed && !this.isOffline()) {
      this.view = 'launch';
      void this.run(this.infos, (info, place) =>
        launches.includes(info)
          ? this.launch(info, parts[place])
          : this.refuseTwin(info, LANAGER_STR('trade_batch_twin_unpaid')),
      ).then(() => this.canUpdate && !this.isClosed && void this.updates.prepare(this.duplicates));
    }
    this.changed();
  }

  /** Nobody has agreed to an amount that has risen just before his tap, or since. */
  private isRead(): boolean {
    if (this.unread.keys(this.amount).length === 0) return true;
    Toast.show(LANAGER_STR('trade_batch_look_again', LANAGER_STR('confirmations')));
    newUnderFinger();
    return false;
  }

  /**
   * The bots that are asked for: all, if the money is there. One beside which the user runs another of its kind may be
   * refused and take none, but nobody knows before whether the service sees it so: without the money for all, none of
   * them is sent. Nothing when the money for the others is missing or unknown, which has been told.
   */
  private async affordable(parts: (Amounts | undefined)[]): Promise<readonly Res_Data_V1_Follow[] | undefined> {
    const free = await freeFunds(() => !this.isClosed);
    if (!free) return undefined;
    if (isCovered(free, this.amounts.needOf(parts))) return this.infos;
    const others = this.infos.filter((info) => !this.amounts.isRunning(info));
    const need = this.amounts.needOf(parts, others);
    if (isCovered(free, need)) return others;
    if (!this.isClosed) await tellMissing(free, need);
    return undefined;
  }

  /** Gives the bots that were refused as duplicates the shared parameters, as their rows have said. */
  copyParamters(): boolean {
    if (!this.canUpdate || this.isRunning || this.updates.isBusy) return true;
    if (this.isOffline()) return false;
    if (hasBeenRead(LANAGER_STR('trade_bot_save_params'))) void this.updateAsRead();
    return true;
  }

  private async updateAsRead(): Promise<void> {
    if (!(await this.updates.areRead(this.duplicates)) || this.isClosed || this.isOffline()) return;
    Object.assign(this, {view: 'update', progress: 0, successes: 0, failures: 0, results: []});
    void this.run(this.duplicates, (info) => this.update(info));
  }

  private isOffline(): boolean {
    if (!this.connected) Toast.showWarn(LANAGER_STR('common_net_error'));
    return !this.connected;
  }

  /** One bot at a time. It goes on when the dialog is closed, but never for the next user. */
  private async run(
    infos: readonly Res_Data_V1_Follow[],
    change: (info: Res_Data_V1_Follow, place: number) => Promise<Outcome>,
  ): Promise<void> {
    let place = 0;
    const run = new BatchRun(infos, async (info): Promise<Outcome> => {
      if (!this.connected) return {kind: 'refused', reason: '', endsRun: true};
      const outcome = await change(info, place).catch((error: unknown) => this.tell(info, tellUnreadable(error)));
      place += 1;
      this.progress = place;
      this.changed();
      return outcome;
    });
    const resultText = this.view === 'update' ? 'trade_batch_result' : 'trade_launch_result';
    let isSameUser = true;
    const stopWatching = onAccountChange(() => {
      isSameUser = false;
      running.delete(this);
      if (!run.isOver) tellBrokenRun(resultText, this.successes, this.total);
      run.end();
    });
    this.isRunning = true;
    running.add(this);
    this.changed();
    // The card is smaller now: the second half of a double tap would lie beside it, and close it.
    newUnderFinger();
    void run.start();
    await run.finished;
    stopWatching();
    running.delete(this);
    if (isSameUser && this.successes > 0) {
      // The next launch is compared with these.
      const listed = noteStartedBots();
      if (this.connected) await listed;
    }
    this.isRunning = false;
    this.changed();
    if (!isSameUser) return;
    if (this.isClosed) Toast.show(LANAGER_STR(resultText, this.successes, this.total));
  }

  private async launch(info: Res_Data_V1_Follow, part: Amounts | undefined): Promise<Outcome> {
    if (!part) return this.tell(info, LANAGER_STR('trade_batch_no_price'));
    if (lacksSide(info.strategy)) return this.tell(info, LANAGER_STR('trade_bot_side_needed'));
    const {amounts} = this;
    const isSignalBot = UtilsManager.ins.isNewCTA(info.strategy.kind);
    const order = isSignalBot ? undefined : amounts.getOldParams(info, part);
    const launched = order ?? amounts.getParams(info, part);
    const refusal =
      order &&
      (passedLimit(order, info.price) ??
        leftBand(order, info.price) ??
        firstGridsRefusal(order) ??
        (await this.lackOfBand(order)));
    // One that runs already can still be updated: it keeps its own limits.
    if (refusal) return this.amounts.isRunning(info) ? this.refuseTwin(info, refusal) : this.tell(info, refusal);
    const excess = amounts.refusalOfLaunch(info, part, launched);
    if (excess) return this.tell(info, excess);
    const result = await (order ? this.createTradeOld(order) : this.reqCreateOrEdit(launched, info.strategy));
    if (result.code === ErrorCode.DUPLICATE_BOT && this.amounts.isRunning(info)) this.duplicates.push(info);
    return this.tellResult(info, result, 'auth_set_open_biometrytype');
  }

  private async lackOfBand(order: VOStrategy): Promise<string | undefined> {
    return (await this.amounts.fitBand(order)) ? undefined : LANAGER_STR('trade_launch_no_suggestion');
  }

  /** The service hasn't been asked. The bot that the user runs can still be updated. */
  private async refuseTwin(info: Res_Data_V1_Follow, reason: string): Promise<Outcome> {
    this.duplicates.push(info);
    return this.tell(info, reason);
  }

  private async update(info: Res_Data_V1_Follow): Promise<Outcome> {
    const update = this.updates.of(info);
    // It has been stopped since: there is nothing to update, and nothing to tell.
    if (!update) return {kind: 'done'};
    return this.tellResult(info, await update.send(), update.edited ? 'trade_bot_edit_succ' : 'trade_batch_as_shared');
  }

  private async reqCreateOrEdit(params: ServerObject, strategy: VOStrategy): Promise<RespWrite> {
    const result = await resultOfWrite('launch', v2_as_signal_robot_launch(params as SignalSetup));
    tellLaunchFailure(result, strategy, false);
    return result;
  }

  private createTradeOld(order: VOStrategy): Promise<RespWrite> {
    return WebInterfaceManager.getCreateRobot(order, false);
  }

  // The rows

  private tellResult(info: Res_Data_V1_Follow, result: RespWrite, success: TextKey): Outcome {
    const {code, failure, isUnanswered} = result;
    if (isUnanswered) void runningBots.renew();
    if (code === ErrorCode.OK) {
      this.tell(info, LANAGER_STR(success), BatchResultStatus.SUCCESS);
      return {kind: 'done'};
    }
    // A bot's own form may have refused, and then no code came.
    const text = code > 0 ? refusalText(code, info.strategy) : failure;
    const status = isUnanswered ? BatchResultStatus.UNANSWERED : BatchResultStatus.FAIL;
    // Every further bot would be refused, under a dialog of its own.
    return {...this.tell(info, text, status), endsRun: code === ErrorCode.INVALID_API_BINDING};
  }

  private tell(info: Res_Data_V1_Follow, text: string, status = BatchResultStatus.FAIL) {
    const {strategy, symbol} = info;
    if (status === BatchResultStatus.SUCCESS) this.successes += 1;
    else if (status === BatchResultStatus.FAIL) this.failures += 1;
    this.addRow({
      text,
      name: NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart),
      symbol: symbolName(symbol, strategy.kind, 12),
      status,
      info,
    });
    return {kind: 'refused' as const, reason: text};
  }

  private addRow(row: ResultRow): void {
    this.results = [...this.results, row];
  }
}
