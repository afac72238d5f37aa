import {numberText, optionalText} from '../../../core/helpers/amounts';
import {add, div, minus, mul, NO_FIGURE, round} from '../../../core/helpers/decimals';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../../core/registry';
import {StrategyWindowType} from '../../../core/tables/enums';
import {LANAGER_STR} from '../../../i18n/lookup';
import {BotModelState} from '../../../model/BotModelState';
import type {VOStrategy} from '../../../model/VOStrategy';
import type {Answer} from '../../Answer';
import {filledChecks, rangeChecks} from '../../checks';
import type {Check, Purpose} from '../../checks';
import type {NumberField} from '../../NumberField';
import type {RecordKey, RecordPart} from '../../recordKeys';
import {GuidedGridController} from '../GuidedGridController';
import {coinRangeChecks} from '../launchEachCoin';
import {percentOf, priceText} from '../prices';

/** The coin's part is never more of the total, in percent, and never less than this many USDT. */
export const MOST_SHARE = 80;
const LEAST_PART = 100;

/** The form of a funnel or an infinite grid: a fixed total, one share of it held in the coin, the rest in USDT. */
export class TradeFunnelGridController extends GuidedGridController {
  private readonly model: BotModelState = this.isForSeveral
    ? (Object.create(BotModelState.forSeveral) as BotModelState)
    : this.shared(NIM_APPMODEL.BotModelState);

  /** All that the bot works with, in USDT. */
  readonly total = this.field({
    keys: ['USDTLimit'],
    whole: true,
    range: () => ({min: this.model.totalUSDTMin, max: this.totalUSDTMax}),
    read: ({USDTLimit}) => numberText(Math.floor(USDTLimit)),
    write: (record, total) => {
      record.USDTLimit = total;
      this.countPart();
    },
  });

  /** How much of the total is held in the coin, in percent. */
  readonly share = this.field({
    keys: ['margin'],
    read: ({margin}) => numberText(margin[0] ?? Number.NaN),
    write: (record, share) => {
      record.margin = [share];
      this.countPart();
    },
    ask: async () => {
      await this.editBot(this.sharedValues);
      this.countPart();
    },
  });

  /** The price move from one grid to the next, in percent. Emptied, it is suggested afresh. */
  readonly interval: NumberField = this.field({
    keys: ['threshold'],
    range: () => ({min: this.model.thresholMin, max: this.model.thresholMax}),
    read: ({threshold}) => optionalText(threshold),
    write: (record, interval) => {
      if (interval > 0) record.threshold = interval;
    },
    asksAnyway: true,
    ask: () => this.editBot({...this.pick('margin', 'USDTLimit'), threshold: this.interval.value}),
  });

  protected readonly setByAI: readonly RecordKey[] = ['threshold'];

  /** The coin's part in USDT, which goes to the cent in what is sent, and is shown in whole dollars. */
  protected get unseen(): readonly RecordKey[] {
    return [...super.unseen, 'usdt'];
  }

  get isAI(): boolean {
    return super.isAI || this.windowType === StrategyWindowType.NEW_AI;
  }

  get userBalance(): number {
    return this.model.available;
  }

  get totalUSDTMin(): number {
    return this.model.totalUSDTMin;
  }

  /** A running bot can grow by what the account holds besides. */
  get totalUSDTMax(): number {
    const running = this.isEdit ? this.orginInfo : undefined;
    return running ? Math.floor(add(running.USDTLimit, this.userBalance)) : this.model.totalUSDTMax;
  }

  get needOfAll(): number {
    return mul(this.total.value || 0, this.openSymbols.length);
  }

  /** The smallest share that the slider offers: below it the coin's part would be too small to trade. */
  get slideMarginMin(): number {
    const total = this.total.value;
    if (!(total > 0 && total >= this.totalUSDTMin)) return MOST_SHARE;
    return Math.min(MOST_SHARE, round(div(mul(LEAST_PART, 100), total), 2));
  }

  /** "BTC: 25.00% = $250": cut to whole dollars, what is left over counts as USDT. */
  get coinPart(): string {
    const [share, part] = this.parts();
    const name = this.isForSeveral ? LANAGER_STR('common_symbol_name') : this.symbolName;
    return `${name}: ${share > 0 ? `${share.toFixed(2)}% = $${Math.trunc(part)}` : NO_FIGURE}`;
  }

  get usdtPart(): string {
    const [share, part] = this.parts();
    const rest = Math.ceil(minus(this.total.value || 0, part));
    return `USDT:${share > 0 ? `${minus(100, share).toFixed(2)}% = $${rest}` : NO_FIGURE}`;
  }

  private parts(): [share: number, part: number] {
    const share = this.share.value || 0;
    return [share, percentOf(this.total.value || 0, share)];
  }

  /** Under this price the bot opens nothing. */
  get lowValue(): string {
    return priceText(this.record.low);
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    const {model} = this;
    model.currNewPrice = answer.lastPrice ?? model.currNewPrice;
    model.available = answer.freeSpot ?? model.available;
    // Of several coins, the kind's own range holds for all.
    const total = answer.range('USDTLimitRange', this.isForSeveral);
    if (total) Object.assign(model, {totalUSDTMin: total.min, totalUSDTMax: total.max});
    const interval = this.limitsOf(answer).range('thresholdRange');
    if (interval) Object.assign(model, {thresholMin: interval.min, thresholMax: interval.max});
  }

  protected takeValues(answer: Answer): void {
    answer.put('usdt', Math.round);
    answer.fill('margin');
    // The screen has no room for cents. A running bot's total stays as it is until it is edited.
    answer.put('USDTLimit', (total) =>
      this.isEdit && total === this.orginInfo?.USDTLimit ? total : Math.floor(total),
    );
    // The interval that holds is always among the defaults.
    answer.put('threshold', (interval) => Number(answer.data.defaultParam?.threshold) || interval);
    if (!this.isForSeveral && !this.keepsFloor) answer.fill('low');
  }

  /** That of a running bot moves with its lines, not with the price. */
  private get keepsFloor(): boolean {
    const {record, orginInfo: own} = this;
    const hasOwnLines = own?.threshold === record.threshold && own.margin[0] === record.margin[0];
    return this.isEdit && hasOwnLines && own.low > 0;
  }

  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice(180, true);
  }

  private countPart(): void {
    const {record} = this;
    record.usdt = percentOf(record.USDTLimit, record.margin[0] ?? 0);
  }

  // Checks and orders

  /** Only a launch needs the whole total, of all its coins, in the account. */
  protected checkInput(purpose: Purpose): boolean {
    if (!super.checkInput(purpose)) return false;
    const lacksFunds = purpose === 'launch' && this.needOfAll > this.userBalance;
    if (lacksFunds) void NIM_COMMONMANAGER.__helpStr('trade_bot_totalusdt_spot_notenough', 'common_title_sweet_label');
    return !lacksFunds;
  }

  protected checkInputParams(): boolean {
    return this.allHold([
      ...rangeChecks(this.total, 'trade_bot_total_usdt'),
      ...filledChecks(this.interval, 'trade_bot_grid_threshold'),
      {
        fails: () => !Number.isFinite(this.record.margin[0]),
        text: () => ['trade_bot_parameters_missing', this.symbolName],
      },
    ]);
  }

  protected get sharedValues(): RecordPart {
    return this.pick('margin', 'USDTLimit', 'threshold');
  }

  protected fitToCoin(order: VOStrategy, answer: Answer): Check[] {
    order.low = answer.number('low') ?? 0;
    return [
      ...coinRangeChecks(order.USDTLimit, answer, 'USDTLimitRange', 'trade_bot_total_usdt'),
      ...coinRangeChecks(order.threshold, answer, 'thresholdRange', 'trade_bot_grid_threshold'),
      {fails: () => !(order.low > 0), text: () => ['trade_launch_no_fit']},
    ];
  }
}
