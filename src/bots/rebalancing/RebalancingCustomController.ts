import {forThisAccount} from '../../core/accountGuard';
import {numberText, optionalText} from '../../core/helpers/amounts';
import {add, div, minus, mul, NO_FIGURE, round} from '../../core/helpers/decimals';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyWindowType, TradeBalanceMode} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOStrategy} from '../../model/VOStrategy';
import {AlertEx} from '../../ui/AlertEx';
import {Toast} from '../../ui/Toast';
import {boundChecks} from '../checks';
import type {Purpose} from '../checks';
import type {NumberField} from '../NumberField';
import {changedKeys, copyValue} from '../recordKeys';
import type {RecordKey} from '../recordKeys';
import {RebalancingController} from './RebalancingController';
import {RebalancingState} from './RebalancingState';
import {VORebalancing} from './VORebalancing';
import {averageWeights, capitalWeights, LEAST_WEIGHT, sharedOut, sumOf, volatilityWeights} from './weights';

const {MIN_TOTAL_USDT} = RebalancingState;

/** The weights that a mode gives move with the market: within days by about so much, in percent of the basket. */
const USUAL_DRIFT = 5;

/** A basket that is put together coin by coin, or that of a running, a followed or a released bot. */
export class RebalancingCustomController extends RebalancingController {
  readonly model: RebalancingState = NIM_APPMODEL.RebalancingState;
  /** One for each coin, in the order of the record's. Replaced when it changes. */
  rows: readonly VORebalancing[] = [];
  /** What the weights share out: the total that was last in range. */
  totalUSDT = 0;
  /** Whether the chosen mode has given the weights on this form; nothing while they are those that came with the record. */
  private isByMode: boolean | undefined;

  readonly total: NumberField = this.field({
    keys: ['USDTLimit'],
    range: () => ({min: this.USDTSpotMin, max: this.USDTMax}),
    // The check of the balance tells what an edit may not add to a running basket.
    alsoAllows: (total, purpose, {max}) => purpose === 'update' && total > max,
    hint: () => `${this.USDTSpotMin} ~ ${this.balance.isKnown ? this.USDTMax : NO_FIGURE}`,
    read: ({USDTLimit}) => String(round(USDTLimit, 0)),
    formulas: () => (this.totalUSDT = this.total.value),
  });

  // Opening

  initzation(): void {
    const {record, windowType} = this;
    if (windowType === StrategyWindowType.NEW || windowType === StrategyWindowType.NEW_AI) {
      if (!this.navigation.getParam('isCopyInfo')) Object.assign(record, {symbols: [], margin: []});
      record.USDTLimit = Math.max(record.USDTLimit, this.USDTSpotMin);
    }
    this.fillRows();
    super.initzation();
  }

  protected initzationBatch(): void {
    this.balance.load();
    if (this.coins.length > 0 && !this.isUnseen) void this.loadFigures(this.coins);
  }

  private fillRows(): void {
    for (const {weight} of this.rows) this.dropField(weight);
    this.totalUSDT = this.record.USDTLimit;
    this.isByMode = (!this.isEdit && this.coins.length === 0) || undefined;
    this.rows = this.coins.map((coin) => {
      const row = new VORebalancing(this, coin);
      row.orginPercent = row.percent;
      return row;
    });
  }

  /** The running bot's basket again. */
  readonly __reset = (): void => {
    Object.assign(this.record, this.orginInfo?.cloneTo());
    this.fillRows();
    this.showOwnLimits();
    this.resetByInfo();
  };

  /** The basket of now, with what the person has set. */
  protected takeNewest(newest: VOStrategy): void {
    const isSet = (key: RecordKey) => this.edits.has(key);
    for (const key of changedKeys(newest, this.record)) if (!isSet(key)) copyValue(newest, this.record, key);
    this.orginInfo = newest.cloneTo();
    this.fillRows();
    for (const field of this.fields) if (!field.rule.keys.some(isSet)) field.reset();
    void this.loadFigures(this.coins);
  }

  /** Whether the figures have come; a failure is told. */
  private async loadFigures(coins: readonly string[]): Promise<boolean> {
    const failure = await this.model.load(coins);
    if (failure && this.isShown) Toast.show(failure);
    this.changed();
    return !failure;
  }

  private unknownOf(coins: readonly string[]): string[] {
    return coins.filter((coin) => !this.model.knows(coin));
  }

  /** Loads behind the mask what is missing of the figures by which the coins are weighted. */
  private async haveFigures(coins: readonly string[]): Promise<boolean> {
    const unknown = this.unknownOf(coins);
    return unknown.length === 0 || this.mask.during(() => this.loadFigures(unknown));
  }

  // Amounts

  get userBalance(): number {
    return Math.floor(this.balance.available);
  }

  get USDTSpotMin(): number {
    return mul(Math.max(2, this.record.symbols.length), MIN_TOTAL_USDT);
  }

  /** What the running bot works with; a new one has nothing yet. */
  private get running(): number {
    return this.isEdit ? (this.orginInfo?.USDTLimit ?? 0) : 0;
  }

  /** A running basket can grow by what the account holds besides. */
  get USDTMax(): number {
    const most = Math.floor(add(this.running, this.userBalance));
    return this.balance.isKnown ? Math.max(most, this.USDTSpotMin) : Infinity;
  }

  /** Where the slider ends. A running basket reaches to its field's end, or nobody could slide without selling coins. */
  get mostToSlide(): number {
    if (!this.isEdit) return Math.max(this.userBalance, this.USDTSpotMin) - 1;
    return this.balance.isKnown ? this.USDTMax : Math.max(this.running, this.USDTSpotMin);
  }

  /** What the bot gets from the account, or gives back below 0. */
  get totalPlusMinsUSDT(): number {
    return minus(this.record.USDTLimit, this.running);
  }

  protected remember(): () => void {
    const undo = super.remember();
    const {totalUSDT, isByMode} = this;
    return () => {
      undo();
      Object.assign(this, {totalUSDT, isByMode});
    };
  }

  /** What the coins share out. A refused total stays in sight for its correction, or until these coins allow it. */
  private setTotal(total: number): void {
    this.totalUSDT = total;
    if (this.total.tryAgain()) return;
    this.record.USDTLimit = total;
    this.total.derived();
  }

  // Coins

  /** A coin from the symbol menu, once its figures are known. */
  async addSymbol(coin: string): Promise<void> {
    if (!this.basket.admits(coin) || !(await this.haveFigures([coin]))) return;
    // Another tap may have added it meanwhile, or the tenth one.
    if (this.isShown && this.basket.admits(coin)) this._addSymbol(coin);
  }

  private _addSymbol(coin: string): void {
    const {record, totalUSDT} = this;
    // A running basket buys the new coin, and leaves the others as they are.
    const isByMode = !this.isEdit && this.balanceMode !== undefined;
    const grown = add(totalUSDT, MIN_TOTAL_USDT);
    const weights = record.margin.map((weight) => round(div(mul(weight, totalUSDT), grown), 1));
    // Of a large basket the new coin's money would be less than the least weight, which nobody could save.
    record.margin = sharedOut([...weights, Math.max(0, minus(100, sumOf(weights)))]);
    this.basket.add(coin);
    this.rows = [...this.rows, new VORebalancing(this, coin)];
    this.setTotal(this.isEdit || this.rows.length > 2 ? grown : totalUSDT);
    this.weighAnew(isByMode);
  }

  /** After a change of the coins. Weights that no mode has given keep their proportions. */
  private weighAnew(isByMode: boolean): void {
    this.isByMode = isByMode;
    if (isByMode) void this.balanceModeChange(this.record.partiality);
    else this.showWeights();
  }

  removeSymbol(row: VORebalancing): void {
    // Whoever takes out the coin that he has just added has the old total again, though its weight was rounded.
    const part = row.isNew ? MIN_TOTAL_USDT : Math.min(round(row.usdt, 0), MIN_TOTAL_USDT);
    const isByMode = this.balanceMode !== undefined;
    const index = this.basket.remove(row.symbolName);
    if (index === undefined) return;
    this.record.margin = sharedOut(this.record.margin.filter((_, place) => place !== index));
    this.rows = this.rows.filter((other) => other !== row);
    this.dropField(row.weight);
    this.setTotal(Math.max(this.USDTSpotMin, minus(this.totalUSDT, part)));
    this.weighAnew(isByMode);
  }

  // Weights

  weightField(row: VORebalancing): NumberField {
    return this.field({
      keys: ['margin'],
      range: () => ({min: LEAST_WEIGHT, max: 100}),
      inRangeOnly: true,
      keepsIfEmpty: true,
      read: (record) => optionalText(row.percentIn(record)),
      write: (_record, weight) => void (row.percent = weight),
      formulas: () => this.weightChanged(row),
    });
  }

  /** Of two coins, the other one gets the rest. */
  private weightChanged(row: VORebalancing): void {
    const [other, ...more] = this.rows.filter((each) => each !== row);
    if (other && more.length === 0) {
      other.percent = round(minus(100, row.percent), 1);
      other.weight.derived();
    }
    this.isByMode = false;
    // The rows divide the last total that was in range, so an emptied one is that again.
    this.setTotal(this.totalUSDT);
  }

  /** The mode that gives the weights which stand there; nothing for a person's own, and for those of a distant day. */
  get balanceMode(): TradeBalanceMode | undefined {
    const {partiality} = this.record;
    return this.isByMode || (this.canWeigh(partiality) && this.isGivenBy(partiality)) ? partiality : undefined;
  }

  private isGivenBy(mode: TradeBalanceMode): boolean {
    const {margin} = this.record;
    const drift = this.isByMode === undefined && mode !== TradeBalanceMode.Average ? USUAL_DRIFT : 0;
    const moved = this.weightsBy(mode).map((weight, place) => Math.abs(minus(weight, margin[place] ?? 0)));
    // What one coin has lost, another one has won.
    return div(sumOf(moved), 2) <= drift;
  }

  private canWeigh(mode: TradeBalanceMode): boolean {
    return mode === TradeBalanceMode.Average || this.unknownOf(this.coins).length === 0;
  }

  /**
   * Weights all coins anew, also by the mode that was chosen on this form. One whose figures can't be loaded isn't taken,
   * and a tap on the one that a running basket shows leaves its weights alone.
   */
  async balanceModeChange(mode: TradeBalanceMode): Promise<void> {
    if (this.isByMode === undefined && mode === this.balanceMode) return;
    if (this.canWeigh(mode)) this.weigh(mode);
    else if (await this.haveFigures(this.coins)) this.takeLate(() => this.weigh(mode));
  }

  private weigh(mode: TradeBalanceMode): void {
    this.change({partiality: mode});
    this.record.margin = this.weightsBy(mode);
    this.isByMode = true;
    this.showWeights();
  }

  private weightsBy(mode: TradeBalanceMode): number[] {
    const {coins, model} = this;
    if (mode === TradeBalanceMode.Average) return averageWeights(coins.length);
    if (mode === TradeBalanceMode.Capital) return capitalWeights(coins.map((coin) => model.getMarketCapUsd(coin)));
    return volatilityWeights(coins.map((coin) => model.getAtr(coin)));
  }

  private showWeights(): void {
    for (const {weight} of this.rows) weight.derived();
    this.changed();
  }

  /** Puts more money into one coin of the running bot, or takes some out. The others keep their proportions. */
  async __overUnder(row: VORebalancing): Promise<void> {
    if (this.isFollow || !this.isEdit || row.isNew || !(await this.balanceLoaded())) return;
    const amount = await forThisAccount(AlertEx.ShowRiskControlPnl(row));
    if (!amount || !this.isShown || !this.rows.includes(row)) return;
    const {usdt, percent} = row;
    this.setTotal(add(this.totalUSDT, amount));
    row.overUnderCount = add(row.overUnderCount, amount);
    this.isByMode = false;
    row.orginPercent = percent;
    row.percent = round(div(mul(add(usdt, amount), 100), this.totalUSDT), 1);
    const [before, after] = [minus(100, percent), minus(100, row.percent)];
    for (const other of this.rows) {
      if (other !== row && before > 0) other.percent = round(mul(div(other.percent, before), after), 1);
    }
    this.showWeights();
  }

  // Launch and update

  protected checkInputParams(purpose: Purpose): boolean {
    const {USDTSpotMin: min, USDTMax, total} = this;
    const max = purpose === 'launch' ? USDTMax : Infinity;
    const amount = total.isStored ? this.record.USDTLimit : Number.NaN;
    return this.allHold(
      boundChecks(amount, {min, max}, 'trade_bot_totalUsdt_spot', {
        focus: total,
        of: ['USDTLimit', 'symbols'],
      }),
    );
  }

  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    // A copied basket may have been made of coins that its owner held: this one is bought.
    if (purpose === 'launch') order.volumes = [];
  }

  protected async isCovered({USDTLimit}: VOStrategy): Promise<boolean> {
    return this.hasFunds(USDTLimit, LANAGER_STR('trade_bot_totalusdt_spot_notenough'));
  }

  protected async isUpdateCovered(): Promise<boolean> {
    const added = this.totalPlusMinsUSDT;
    return this.hasFunds(
      added,
      LANAGER_STR('trade_bot_add_not_enough', numberText(added), numberText(this.userBalance)),
    );
  }

  private hasFunds(amount: number, refusal: string): boolean {
    const isEnough = this.userBalance >= amount;
    if (!isEnough && this.isUnseen) this.tell(refusal);
    else if (!isEnough) void AlertEx.ShowHelpTips(refusal, LANAGER_STR('common_title_sweet_label'));
    return isEnough;
  }
}
