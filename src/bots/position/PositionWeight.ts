import {parseAmount, rangeText} from '../../core/helpers/amounts';
import {add, mul, NO_FIGURE, plainDecimal} from '../../core/helpers/decimals';
import {ownExchange} from '../../core/helpers/userExchange';
import {checkInvalidVal, valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {FutureSideType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {platformMap, spot_future_map} from '../../core/tables/markets';
import {UtilsManager} from '../../core/UtilsManager';
import {errorText, LANAGER_STR, textOr} from '../../i18n/lookup';
import {ensureSymbols} from '../../market/symbolList';
import type {Range} from '../../model/strategyConfig';
import type {VORobots} from '../../model/VORobots';
import {failureText} from '../../net/NetFailure';
import {tellFailure, type RespWrite} from '../../net/writes';
import {v2_nas_auth_signal_ind_default} from '../../signals/signalRequests';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {AccountBalance} from '../AccountBalance';
import {changePosition, reloadBots} from '../botActions';
import {ratio} from '../detail/figures';
import {PageMask} from '../PageMask';
import {calcFutureMinQty, calcSpotMinQty, getFutrueStep, getSpotStep} from '../quantities';
import {WeightKind} from './WeightKind';

/** When the limits are told: never for a value that nobody has typed, while typing also for a sound one. */
type Phase = 'untyped' | 'typing' | 'typed' | 'confirmed';

/** A change of one bot's position by hand, while it is being set up. The bot's record stays as it was opened. */
export class PositionWeight extends Watched {
  currKind = WeightKind.Over;
  /** The quantity of the coin, as text. */
  weightValue = '0';
  /** The side of a position that a futures signal bot opens. */
  trendDirValue = FutureSideType.UP;
  /** The service's own minimum, for signal bots. */
  private serverMinQty = 0;
  private phase: Phase = 'untyped';
  /** From then on no answer changes the quantity. */
  private isTouched = false;
  private isConfirming = false;
  private readonly mask = new PageMask();
  private readonly balance: AccountBalance;

  constructor(private readonly info: VORobots) {
    super();
    this.balance = new AccountBalance({
      record: info.strategy,
      changed: () => this.begin(),
      isWanted: () => !this.mask.isClosed,
    });
  }

  /** Call it once, when the panel shows. */
  open(): void {
    this.balance.load();
    this.begin();
    void ensureSymbols().then(this.begin);
    if (this.isSignalBot) void this.loadNewCTADefaultParmas();
  }

  close(): void {
    this.mask.close();
  }

  /** The smallest quantity is where everybody starts. */
  private readonly begin = (): void => {
    if (!this.isTouched) this.weightValue = this.firstValue;
    this.changed();
  };

  private async loadNewCTADefaultParmas(): Promise<void> {
    const exchange = ownExchange();
    const market = spot_future_map[this.isSpot ? 'spot' : 'futures'] ?? '';
    const body = {exName: `${platformMap[exchange] ?? ''}${market}`, symbol: `${this.coin}USDT`};
    try {
      const {code, defaults} = await this.mask.during(() => v2_nas_auth_signal_ind_default(body));
      if (this.mask.isClosed) return;
      if (code !== ErrorCode.OK) Toast.show(errorText(code));
      else this.serverMinQty = Number(defaults?.min) || 0;
      this.begin();
    } catch (error) {
      if (!this.mask.isClosed) Toast.show(failureText(error));
    }
  }

  // The bot and its market

  get isSpot(): boolean {
    return this.info.strategy.isSpot;
  }

  private get isSignalBot(): boolean {
    return UtilsManager.ins.isNewCTA(this.info.strategy.kind);
  }

  get coin(): string {
    return this.info.symbol.replace('USDT', '');
  }

  get title(): string {
    const {kind, smart, side} = this.info.strategy;
    const market = this.isSpot ? LANAGER_STR('trade_strategy_spot_true') : textOr(`trade_future_side_${side}`, '');
    return `${NIM_COMMONMANAGER.getKindName(kind, smart)} ${this.coin}/${market}`;
  }

  /** The step in which the exchange trades the coin; 0 while that isn't known. */
  get step(): number {
    return this.isSpot ? getSpotStep(this.coin) : getFutrueStep(this.coin);
  }

  private get valScale(): number {
    return valStep(this.step);
  }

  private get calcMinCount(): number {
    return this.serverMinQty || (this.isSpot ? calcSpotMinQty : calcFutureMinQty)(this.coin, this.info.c);
  }

  /** What the free balance buys. Without a bound while that isn't known. */
  private get openSymbolCount(): number {
    const {available, isKnown} = this.balance;
    if (!isKnown) return Infinity;
    const {op, leverage} = this.info.strategy;
    // Only signal bots keep their leverage among their conditions.
    const free = this.isSpot ? available : mul(available, op?.leverage || leverage);
    return Number(UtilsEx.converToFixed(ratio(free, this.info.c), this.valScale)) || 0;
  }

  private get held(): number {
    return Math.max(0, Number(this.info.volume) || 0);
  }

  get is_no_position(): boolean {
    return this.held === 0;
  }

  // The quantity

  get isOver(): boolean {
    return this.currKind === WeightKind.Over;
  }

  /** Nothing can be taken from a bot that holds nothing. */
  get isFixed(): boolean {
    return !this.isOver && this.is_no_position;
  }

  get limits(): Range {
    const least = this.calcMinCount;
    if (this.isOver) return {min: least, max: this.openSymbolCount};
    return {min: Math.min(least, this.held), max: this.held};
  }

  private get firstValue(): string {
    return this.isFixed ? '0' : plainDecimal(this.limits.min);
  }

  /** Not-a-number while the text is none, and for a part of a step. */
  private get quantity(): number {
    const quantity = parseAmount(this.weightValue);
    return this.isAll(quantity) || !this.isFiner ? quantity : Number.NaN;
  }

  /** The whole position can be sold even where it is no multiple of the coin's step. */
  private isAll(quantity: number): boolean {
    return !this.isOver && quantity === this.held;
  }

  private get isFiner(): boolean {
    return valStep(this.weightValue) > this.valScale;
  }

  /** The same for the slider and the figures, where it counts as 0. */
  get shownQuantity(): number {
    return this.quantity || 0;
  }

  /** Without the balance for the smallest order, just that one is accepted: the exchange has the last word. */
  private get isValid(): boolean {
    const {quantity} = this;
    const {min, max} = this.limits;
    return quantity === min || (quantity > min && quantity <= max);
  }

  get slider() {
    const {step} = this;
    const {max} = this.limits;
    return max > step && Number.isFinite(max) ? {min: step, max, step} : {min: 0, max: step, step};
  }

  /** The limit that the quantity has to keep to, for as long as it is to be told. */
  get validator(): {message: string; isWrong: boolean} | undefined {
    const {phase, isValid} = this;
    if (phase === 'untyped' || (this.weightValue === '' && phase !== 'confirmed')) return undefined;
    return isValid && phase !== 'typing' ? undefined : {message: this.limitsTips, isWrong: !isValid};
  }

  /** The tip for the present quantity: its lower limit for one that is below, else the upper one. */
  get limitsTips(): string {
    if (this.isFixed) return '';
    const {min, max} = this.limits;
    const whole = {min: Math.ceil(min), max: Math.floor(max)};
    const isPartOfStep = Number.isNaN(this.quantity) && this.isFiner && this.valScale === 0;
    if (isPartOfStep && whole.min <= whole.max && Number.isFinite(max)) {
      return LANAGER_STR('trade_bot_value_whole', rangeText(whole));
    }
    const isBelow = !(parseAmount(this.weightValue) >= min && Number.isFinite(max));
    const over = isBelow ? 'trade_cta_over_lessthan' : 'trade_cta_over_morethan';
    const under = isBelow ? 'trade_cta_under_lessthan' : 'trade_cta_under_morethan';
    return LANAGER_STR(this.isOver ? over : under, plainDecimal(isBelow ? min : max), this.coin);
  }

  // What a person does

  readonly type = (text: string): void => {
    this.isTouched = true;
    const typed = checkInvalidVal(text);
    const isPartOfAll = !this.isOver && plainDecimal(this.held).startsWith(typed);
    this.weightValue = isPartOfAll ? typed : checkInvalidVal(text, this.valScale);
    this.phase = 'typing';
    this.changed();
  };

  readonly endTyping = (): void => {
    if (this.phase === 'typing') this.phase = 'typed';
    this.changed();
  };

  readonly slide = (value: number): void => this.type(plainDecimal(value));

  readonly choose = (kind: WeightKind): void => {
    this.isTouched = true;
    this.currKind = kind;
    this.phase = 'untyped';
    this.weightValue = this.firstValue;
    this.changed();
  };

  readonly chooseSide = (side: FutureSideType): void => {
    this.trendDirValue = side;
    this.changed();
  };

  // What it comes to

  /** "$12.34" */
  private worth(quantity: number): string {
    return `$${UtilsEx.converToValidFixed(mul(quantity, this.info.c), 2)}`;
  }

  get quantityWorth(): string {
    return this.shownQuantity > 0 ? `= ${this.worth(this.shownQuantity)}` : '';
  }

  /** The average cost after the increase; nothing for a decrease, which leaves it alone. */
  get estimated_price_msg(): string {
    if (!this.isOver) return '';
    const {volume, usdtTotal, c} = this.info;
    const added = this.shownQuantity;
    const average = usdtTotal || volume ? ratio(add(usdtTotal, mul(added, c)), add(volume, added)) : 0;
    return `${LANAGER_STR('trade_bot_usdtTotal/voume')} $${UtilsEx.converToValidFixed(average, 2)}`;
  }

  /** What bounds the change: the free balance, or the position. */
  get txt2Msg(): string {
    if (this.isFixed) return LANAGER_STR('trade_strategy_hint_3');
    const {max} = this.limits;
    const key = this.isOver ? 'trade_use_future_over_weight' : 'trade_has_future_under_weight';
    if (!Number.isFinite(max)) return LANAGER_STR(key, NO_FIGURE, this.coin);
    return `${LANAGER_STR(key, plainDecimal(max), this.coin)} = ${this.worth(max)}`;
  }

  /** Only a futures signal bot takes a side; any other bot has its own. */
  get choosesSide(): boolean {
    return this.isOver && this.is_no_position && this.isSignalBot && !this.isSpot;
  }

  /**
   * Sends the change, unless the quantity is out of its limits. Gives the service's reply once it was accepted, null
   * where nobody knows whether it was, and nothing where the panel stays.
   */
  async confirm(): Promise<RespWrite | null | undefined> {
    if (this.isConfirming) return undefined;
    this.isConfirming = true;
    this.phase = 'confirmed';
    this.changed();
    const isBounded = !this.isOver || (await this.balance.loaded(this.mask));
    const result = isBounded && !this.mask.isClosed ? await this.send() : undefined;
    // The panel closes after an accepted change, and a tap that still arrives must not repeat it.
    this.isConfirming = result !== undefined;
    return result;
  }

  private async send(): Promise<RespWrite | null | undefined> {
    const {quantity, isOver} = this;
    if (!(quantity > 0 && this.isValid)) return undefined;
    const side = this.isSignalBot && isOver && this.is_no_position ? this.trendDirValue : undefined;
    const result = await this.mask.during(() => changePosition(this.info.id, isOver ? quantity : -quantity, side));
    if (result.code === ErrorCode.OK) {
      Toast.show(LANAGER_STR(isOver ? 'trade_cta_over_succ' : 'trade_cta_under_succ'));
      return result;
    }
    void tellFailure(result);
    if (!result.isUnanswered) return undefined;
    void reloadBots();
    return null;
  }
}
