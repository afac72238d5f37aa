import {hasDecimals, parseAmount} from '../../core/helpers/amounts';
import {add, mul, NO_FIGURE, plainDecimal} from '../../core/helpers/decimals';
import {checkInvalidVal, valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {FutureSideType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR, textOr} from '../../i18n/lookup';
import {dollarPrice} from '../../market/list/priceTexts';
import {ensureSymbols} from '../../market/symbolList';
import type {Range} from '../../model/strategyConfig';
import type {VORobots} from '../../model/VORobots';
import {tellFailure, type RespWrite} from '../../net/writes';
import {hasBeenRead} from '../../ui/hasBeenRead';
import {newUnderFinger} from '../../ui/taps';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {AccountBalance} from '../AccountBalance';
import {changePosition} from '../botActions';
import {ratio} from '../detail/figures';
import {sureSide} from '../detail/sureSide';
import {PageMask} from '../PageMask';
import {getRobotsById, runningBots} from '../runningBots';
import {Unread} from '../../ui/Unread';
import {PositionLimits} from './PositionLimits';
import {WeightKind} from './WeightKind';

/** When the limits are told: never for a value that nobody has typed, while typing also for a sound one. */
type Phase = 'untyped' | 'typing' | 'typed' | 'confirmed';

/** What a person decides by. */
interface Shown {
  /** The bot, its coin and its side. */
  title: string;
  held: number;
  quantity: string;
}

const differences = (before: Shown, now: Shown) =>
  (Object.keys(now) as (keyof Shown)[]).filter((key) => before[key] !== now[key]);

/** A change of one bot's position by hand, while it is being set up. The bot trades on meanwhile, and may turn. */
export class PositionWeight extends Watched {
  currKind = WeightKind.Over;
  /** The quantity of the coin, as text. */
  weightValue = '0';
  /** The side that a person has chosen for a position to open. */
  trendDirValue: FutureSideType | undefined;
  private phase: Phase = 'untyped';
  /** From then on no answer changes the quantity. */
  private isTouched = false;
  private isConfirming = false;
  /** The list no longer holds the bot. */
  hasEnded = false;
  private stopWatching = () => {};
  private readonly unread = new Unread(differences);
  private readonly mask = new PageMask();
  private readonly balance: AccountBalance;
  private readonly bounds: PositionLimits;

  constructor(info: VORobots) {
    super();
    this.balance = new AccountBalance({
      record: info.strategy,
      changed: () => this.begin(),
      isWanted: () => !this.mask.isClosed,
    });
    this.bounds = new PositionLimits(info, this.balance);
  }

  /** Call it once, when the panel shows. */
  open(): void {
    this.weightValue = this.firstValue;
    this.changed();
    this.stopWatching = runningBots.watch(this.take);
    this.balance.load();
    void ensureSymbols().then(this.begin);
    if (this.bounds.isSignalBot) void this.loadNewCTADefaultParmas();
  }

  close(): void {
    this.stopWatching();
    this.mask.close();
  }

  /** The smallest quantity is where everybody starts. */
  private readonly begin = (): void =>
    this.answered(() => {
      if (!this.isTouched) this.weightValue = this.firstValue;
    });

  private readonly take = (): void => {
    const newest = getRobotsById(this.info.id);
    this.hasEnded = !newest;
    this.answered(() => {
      if (newest) this.bounds.bot = newest;
      // The smallest order follows the price. One that is still enough stays, or each move would be news.
      if (!this.isTouched && !this.isValid) this.weightValue = this.firstValue;
    });
  };

  private answered(change: () => void): void {
    const before = this.shown;
    change();
    this.unread.note(before, this.shown);
    this.changed();
  }

  private get shown(): Shown {
    return {title: this.title, held: this.held, quantity: this.weightValue};
  }

  private async loadNewCTADefaultParmas(): Promise<void> {
    const failure = await this.mask.during(() => this.bounds.load());
    if (this.mask.isClosed) return;
    if (failure) Toast.show(failure);
    this.begin();
  }

  // The bot and its market

  private get info(): VORobots {
    return this.bounds.bot;
  }

  get coin(): string {
    return this.bounds.coin;
  }

  get title(): string {
    const {kind, smart} = this.info.strategy;
    const side = sureSide(this.info) ?? '';
    const market = this.bounds.isSpot
      ? LANAGER_STR('trade_strategy_spot_true')
      : textOr(`trade_future_side_${side}`, '');
    return `${NIM_COMMONMANAGER.getKindName(kind, smart)} ${[this.coin, market].filter(Boolean).join('/')}`;
  }

  /** The step in which the exchange trades the coin; 0 while that isn't known. */
  get step(): number {
    return this.bounds.step;
  }

  private get valScale(): number {
    return valStep(this.step);
  }

  private get held(): number {
    return this.bounds.held;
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
    return this.bounds.rangeOf(this.currKind);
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
    const {weightValue, valScale} = this;
    return valScale > 0 ? valStep(weightValue) > valScale : hasDecimals(weightValue);
  }

  /** The same for the slider and the figures, where it counts as 0. */
  get shownQuantity(): number {
    return this.quantity || 0;
  }

  private get isValid(): boolean {
    return this.bounds.accepts(this.currKind, this.quantity);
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

  /** What the present quantity has to keep to. */
  get limitsTips(): string {
    if (this.isFixed) return '';
    const {bounds, currKind} = this;
    const isPartOfStep = Number.isNaN(this.quantity) && this.isFiner;
    return (isPartOfStep && bounds.wholeTip(currKind)) || bounds.tip(currKind, parseAmount(this.weightValue));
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
    if (kind === this.currKind) return;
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
    return `${LANAGER_STR('trade_bot_usdtTotal/voume')} ${dollarPrice(average)}`;
  }

  /** What bounds the change: the free balance, or the position. */
  get txt2Msg(): string {
    if (this.isFixed) return LANAGER_STR('trade_strategy_hint_3');
    const {max} = this.limits;
    const key = this.isOver ? 'trade_use_future_over_weight' : 'trade_has_future_under_weight';
    if (!Number.isFinite(max)) return LANAGER_STR(key, NO_FIGURE, this.coin);
    return `${LANAGER_STR(key, plainDecimal(max), this.coin)} = ${this.worth(max)}`;
  }

  /** The increase opens a position, and names its side. A spot trend bot has none. */
  private get opensSide(): boolean {
    return this.isOver && this.is_no_position && (this.bounds.isSignalBot || !this.bounds.isSpot);
  }

  /** The bot could open on either side. */
  get choosesSide(): boolean {
    return this.opensSide && sureSide(this.info) === undefined;
  }

  /**
   * Sends the change, unless the quantity is out of its limits. Gives the service's reply once it was accepted, null
   * where nobody knows whether it was, and nothing where the panel stays.
   */
  async confirm(): Promise<RespWrite | null | undefined> {
    if (this.isConfirming || !hasBeenRead(LANAGER_STR('common_ok'))) return undefined;
    this.isConfirming = true;
    this.unread.tapped();
    this.phase = 'confirmed';
    this.changed();
    const [isNewest, isBounded] = await Promise.all([
      this.mask.during(runningBots.renew),
      !this.isOver || this.balance.loaded(this.mask),
    ]);
    if (!isNewest && !this.mask.isClosed) Toast.show(LANAGER_STR('trade_bot_not_loaded'));
    const isWanted = isNewest && isBounded && !this.mask.isClosed && !this.hasEnded;
    const result = isWanted ? await this.send() : undefined;
    // The panel closes after an accepted change, and a tap that still arrives must not repeat it.
    this.isConfirming = result !== undefined;
    return result;
  }

  /** Nobody has agreed to what an answer has just put there: it is pointed out, and waits for another tap. */
  private hasUnread(): boolean {
    const keys = this.unread.keys(this.shown).filter((key) => key !== 'quantity' || !this.isTouched);
    if (keys.length === 0) return false;
    const isQuantity = keys[0] === 'quantity';
    if (isQuantity) this.phase = 'typing';
    this.changed();
    Toast.show(LANAGER_STR(isQuantity ? 'trade_bot_suggestion_needed' : 'trade_bot_position_changed'));
    newUnderFinger();
    return true;
  }

  private async send(): Promise<RespWrite | null | undefined> {
    const {quantity, isOver} = this;
    if (this.hasUnread() || !(quantity > 0 && this.isValid)) return undefined;
    const side = this.opensSide ? (sureSide(this.info) ?? this.trendDirValue) : undefined;
    if (this.opensSide && side === undefined) {
      Toast.show(LANAGER_STR('trade_bot_side_needed'));
      return undefined;
    }
    const change = () => changePosition(this.info.id, isOver ? quantity : -quantity, side);
    const result = await this.mask.sending(change, 'trade_position_goes_on');
    void runningBots.renew();
    if (result.code === ErrorCode.OK) {
      Toast.show(LANAGER_STR(isOver ? 'trade_cta_over_succ' : 'trade_cta_under_succ'));
      return result;
    }
    void tellFailure(result);
    return result.isUnanswered ? null : undefined;
  }
}
