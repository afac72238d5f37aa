import {TradeBackTestController} from '../../backtest/TradeBackTestController';
import {TradeBackTestState} from '../../backtest/TradeBackTestState';
import {numberText, twoDecimalsText} from '../../core/helpers/amounts';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {CTAGainLostType, StrategyID} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Range} from '../../model/strategyConfig';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import type {RespWrite} from '../../net/writes';
import {Toast} from '../../ui/Toast';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';
import {rangeChecks, wholeCheck} from '../checks';
import type {Check, Purpose} from '../checks';
import type {NumberField} from '../NumberField';
import {priceGain, reachedCheck} from '../reachedLimits';
import {copyValue, setValue, valueAt} from '../recordKeys';
import type {RecordKey, RecordPart} from '../recordKeys';
import {keepChosenProfit, trendStrategyOf} from './trendStrategies';
import type {Indicator, TrendStrategy} from './trendStrategies';

/** An answer about a new coin can bring these, beside the strategy's own indicators. */
const SUGGESTED: RecordKey[] = [
  'trend.interval',
  'trend.atrPeriod',
  'trend.atrMult',
  'trend.lossType',
  'trend.volumeThreshold',
];

/** The stop-loss. The bot has one of them, by its type. */
const STOP = ['margin', 'trend.atrMult', 'trend.lossType'] as const satisfies RecordKey[];

/** What a question after an edit carries. */
export const EDITS: readonly RecordKey[] = ['usdt', 'orderCount', 'leverage', 'direction', 'state', 'profit', 'margin'];

/** The form of a bot that follows a trend indicator. The forms for spot and for futures add the size of an order. */
export abstract class TrendController extends BaseController {
  readonly strategy: TrendStrategy = trendStrategyOf(this.record.kindId);
  /** The order of the last back-test. On its result screen it may have been tested on another coin. */
  private tested: VOStrategy | undefined;
  private orderCountLimit: Range = {min: 1, max: 7};
  /** The trailing profit before the take-profit was edited, and the take-profit that has ended it. */
  private trailedBefore = 0;
  private endedBy: number | undefined;

  protected readonly questionKeys: readonly RecordKey[] = EDITS;

  /** The strategy's indicators, each with its input. They ask the service nothing. */
  readonly indicators = this.strategy.indicators.map((indicator) => ({
    ...indicator,
    field: this.indicatorField(indicator),
  }));

  /** In percent. A running bot without one of its own shows what the service has chosen. */
  readonly takeProfit: NumberField = this.field({
    keys: ['profit'],
    optional: true,
    read: ({profit, AIProfit}) => twoDecimalsText(profit[0] || AIProfit) || '0',
    write: (record, profit) => {
      record.profit = [profit];
      // Without one of the person's own, the service's would go on.
      record.AIProfit = profit > 0 ? (this.orginInfo?.AIProfit ?? 0) : 0;
      this.trailBelow(profit);
    },
  });

  /** Trailing profit, in percent of the price. It makes sense only below a take-profit. */
  readonly trailing: NumberField = this.field({
    keys: ['profitCall'],
    optional: true,
    judgedBy: ['profit'],
    bound: () => ['<', this.takeProfit.value],
    write: (record, trailing) => {
      record.profitCall = trailing;
      // A trailing profit needs a take-profit in the record, where one that the service has chosen isn't stored.
      if (trailing > 0 && !record.profit[0]) record.profit = [this.takeProfit.value || 0];
    },
  });

  /** The stop-loss of the chosen type. The record keeps the other type's until a new one is typed. */
  readonly stop: NumberField = this.field({
    keys: ['margin', 'trend.atrMult'],
    optional: true,
    unit: () => this.record.trend.lossType,
    read: ({margin: [percent = 0], trend: {atrMult, lossType}}) => {
      const [own, other] = lossType === CTAGainLostType.PERCENT ? [percent, atrMult] : [atrMult, percent];
      return own > 0 || !(other > 0) ? numberText(own) : '';
    },
    write: (record, stop) => void NIM_COMMONMANAGER.atrLostLimitChange(stop, record.trend.lossType, record),
  });

  /** Max Orders. */
  readonly orderCount: NumberField = this.field({
    keys: ['orderCount'],
    whole: true,
    marksBound: true,
    range: () => this.orderCountLimit,
    // The service has set it, and people couldn't correct it.
    alsoAllows: () => this.strategy.hasFixedOrders === true,
    write: (record, count) => {
      record.orderCount = count;
      this.countTotal();
    },
    ask: () => this.askForCount(),
  });

  constructor(navigation: FormNavigation) {
    super(navigation);
    const {record, isEdit} = this;
    const {symbols, trend} = record;
    // The form shows one coin, and its picker has only these two types.
    symbols.splice(1);
    if (trend.lossType !== CTAGainLostType.PERCENT) trend.lossType = CTAGainLostType.ATR;
    if (!isEdit) keepChosenProfit(record);
  }

  /** Sets `USDTLimit`, after the size of an order or their number has changed. */
  protected abstract countTotal(): void;
  /** The question after a committed number of orders. */
  protected abstract askForCount(): unknown;

  begin(field: NumberField): void {
    const {profit, profitCall} = this.record;
    const isEnded = profitCall === 0 && profit[0] === this.endedBy;
    if (field === this.takeProfit && !isEnded) this.trailedBefore = profitCall;
    super.begin(field);
  }

  protected remember(): () => void {
    const undo = super.remember();
    const {trailedBefore, endedBy} = this;
    return () => {
      undo();
      Object.assign(this, {trailedBefore, endedBy});
    };
  }

  protected showBot(own: VOStrategy): void {
    this.endedBy = undefined;
    super.showBot(own);
  }

  /** The trailing profit goes only with the take-profit, and comes back when that is corrected. */
  private trailBelow(profit: number): void {
    const {record, takeProfit, trailing, trailedBefore} = this;
    const kept = takeProfit.isPending ? trailedBefore : record.profitCall;
    // On futures nobody could correct it.
    const trailed = profit > 0 && (record.isSpot || kept < profit) ? kept : 0;
    if (trailed < kept) this.endedBy = profit;
    if (trailed === record.profitCall) return;
    record.profitCall = trailed;
    trailing.derived();
  }

  /** Its take-profit may be among the edits that were put back. */
  protected editsRepeated(): void {
    if (this.takeProfit.value === 0) this.trailBelow(0);
  }

  private indicatorField({keys, above, isWhole}: Indicator): NumberField {
    return this.field({
      keys: [...keys],
      whole: isWhole,
      // An emptied one isn't launched as 0.
      keepsIfEmpty: true,
      marksAlways: () => true,
      judgedBy: typeof above === 'number' ? [] : [above],
      bound: () => ['>', typeof above === 'number' ? above : Number(valueAt(this.record, above))],
      write: (record, value) => {
        for (const key of keys) setValue(record, key, value);
      },
    });
  }

  /** Until the chosen type of stop-loss has a value, the old stop holds. */
  get heldStopType(): number {
    const {margin, trend} = this.record;
    if (this.stop.value > 0 || !this.edits.has('trend.lossType')) return trend.lossType;
    if (trend.atrMult > 0) return CTAGainLostType.ATR;
    return margin[0] ? CTAGainLostType.PERCENT : trend.lossType;
  }

  readonly chooseStopType = (lossType: number): void => {
    this.change({'trend.lossType': lossType}, () => this.stop.reset());
  };

  /** Back from a result on another coin, the form goes over to that coin with the parameters that were tested. */
  focused(): void {
    const [symbol = ''] = this.tested?.symbols ?? [];
    this.tested = undefined;
    if (symbol && symbol !== this.record.symbols[0] && !this.isEdit && !this.isFollow) {
      this.keepParametersFor(symbol.replace('USDT', ''));
    }
    super.focused();
  }

  // Questions and answers

  protected initzationNew(): void {
    if (!this.navigation.getParam('isCopyInfo')) this.coinChosen();
    super.initzationNew();
  }

  private get suggested(): readonly RecordKey[] {
    return [...SUGGESTED, ...this.strategy.indicators.flatMap(({keys}) => keys)];
  }

  /** Periods, multiples of the ATR and percentages suit any coin. */
  protected get forAnyCoin(): readonly RecordKey[] {
    return [...super.forAnyCoin, ...this.suggested];
  }

  protected coinChosen(): void {
    const {record, editParams} = this;
    const {trend, margin} = record;
    this.trailedBefore = 0;
    trend.setInitDefault(record.kindId);
    Object.assign(trend, editParams.trend);
    // A type without a value was only looked at.
    if (trend.atrMult > 0) trend.lossType = CTAGainLostType.ATR;
    else if (margin[0]) trend.lossType = CTAGainLostType.PERCENT;
    this.renewEdit('trend.lossType');
  }

  /** From some indicators alone the service couldn't tell the others: it suggests those for the coin. */
  protected get toBeginWith(): RecordPart {
    const {trend, ...others} = this.editParams;
    const isWhole = Object.keys(this.record.trend).every((name) => name in {...trend});
    return isWhole ? this.editParams : others;
  }

  /** What the next question carries. Before the coin's first answer the record holds no amounts to send. */
  protected get toAsk(): RecordPart {
    return this.isReady ? this.pick(...this.questionKeys) : this.toBeginWith;
  }

  protected editBot(body: object = this.toAsk): Promise<void> {
    return super.editBot(body);
  }

  /** The chart waits for the coin's first answer, which tells how many candles cover the strategy's days. */
  protected async _getSymbolsPrice(): Promise<void> {}

  protected takeLimits(answer: Answer): void {
    this.orderCountLimit = answer.range('orderCountLimit', true) ?? this.orderCountLimit;
  }

  protected takeValues(answer: Answer): void {
    answer.put('usdt', Math.round);
    answer.fill('orderCount', 'state', 'direction');
    // The usual total, which would stand in for a missing one, is that of other orders.
    if ((answer.data.swicthParam.USDTLimit ?? null) === null) this.countTotal();
    else answer.fill('USDTLimit');
    // What somebody has set may have been left out of the question.
    const isSet = (key: RecordKey) => valueAt(this.editParams, key) !== undefined;
    if (answer.hasIndicators) answer.fill(...this.suggested.filter((key) => !isSet(key)));
    if (this.isReady) return;
    void this.getSymbolsPrice(answer.number('klcount') ?? this.strategy.chartDays * 6, true);
  }

  // Checks and orders

  protected checkInputParams(purpose: Purpose): boolean {
    return this.allHold([...this.countChecks(purpose), ...(purpose === 'update' ? [] : [this.trailingCheck])]);
  }

  /** Only a launch tests the range, and only where people can set the number. */
  private countChecks(purpose: Purpose): Check[] {
    const {orderCount, strategy} = this;
    if (purpose === 'launch' && !strategy.hasFixedOrders) return rangeChecks(orderCount, 'trade_bot_count');
    return [
      wholeCheck(orderCount),
      {
        fails: () => !(orderCount.value > 0),
        text: () => ['trade_bot_count_morethan', numberText(this.orderCountLimit.min)],
        focus: orderCount,
      },
    ];
  }

  private get trailingCheck(): Check {
    const {takeProfit, trailing, record} = this;
    return {
      // An unreadable take-profit is refused by itself.
      fails: () => record.profitCall > 0 && record.profitCall >= takeProfit.value,
      text: () => ['trade_bot_profitcall_lessthan', numberText(takeProfit.value)],
      // The trailing profit has a row only on spot, and there only under a take-profit.
      focus: trailing.input.current ? trailing : takeProfit,
    };
  }

  protected limitChecks(bot: VORobots): Check[] {
    const {takeProfit, stop, record, heldStopType} = this;
    const shared = {profit: priceGain(bot), isPercent: true};
    const loss = heldStopType === CTAGainLostType.PERCENT ? (record.margin[0] ?? 0) : 0;
    // A bot with a trailing profit follows the price on from there.
    const profit = record.profitCall > 0 ? 0 : takeProfit.value;
    return [
      reachedCheck({...shared, isGain: true, value: profit, focus: takeProfit, of: ['profit', 'profitCall']}),
      reachedCheck({...shared, isGain: false, value: loss, focus: stop, of: ['margin', 'trend.lossType']}),
    ];
  }

  /**
   * `trend` holds the indicators, which a leader may have changed since, beside the person's own stop-loss. That goes out
   * whole, as its type decides which of its values counts.
   */
  protected withParts(changes: RecordKey[], edited: VOStrategy, newest: VOStrategy): RecordKey[] {
    const own = this.orginInfo!;
    const isOther = (record: VOStrategy) => (key: RecordKey) =>
      String(valueAt(own, key)) !== String(valueAt(record, key));
    const hasOwnStop = STOP.some(isOther(edited));
    const moved = hasOwnStop ? STOP.filter(isOther(newest)).map((key) => (key === 'margin' ? key : 'trend')) : [];
    const all = [...new Set([...changes, ...moved])];
    if (!all.includes('trend')) return all;
    const isHis = (key: RecordKey) => isOther(edited)(key) || (hasOwnStop && STOP.some((part) => part === key));
    const parts = Object.keys(edited.trend).map((name) => `trend.${name}` as RecordKey);
    for (const key of parts) if (!isHis(key)) copyValue(newest, edited, key);
    return all;
  }

  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    order.trend.lossType = this.heldStopType;
    if (purpose === 'launch') order.skipRisk = false;
    if (purpose === 'update' && this.namesChosenProfit(order)) order.profit = [...this.orginInfo!.profit];
  }

  /** The take-profit is the one that the service has chosen for the running bot: typing that again is no edit. */
  private namesChosenProfit({profitCall}: VOStrategy): boolean {
    const {takeProfit, orginInfo: own} = this;
    if (!own || own.profit[0] || profitCall !== own.profitCall) return false;
    return takeProfit.value === takeProfit.valueIn(own);
  }

  protected create(order: VOStrategy): Promise<RespWrite> {
    return WebInterfaceManager.getCreateRobot(order);
  }

  /** Opens the result on a screen of its own. */
  protected async backTest(order: VOStrategy): Promise<void> {
    if (order.kindId === StrategyID.RBreaker) {
      Toast.show(LANAGER_STR('common_noopen'));
      return;
    }
    const start = TradeBackTestState.getBackTestActionStartTime();
    await this.mask.during(() =>
      TradeBackTestController.backTestSelectTime(
        start,
        Date.now(),
        order,
        undefined,
        ({code}, body) => {
          if (code !== ErrorCode.OK || !this.isShown) return;
          const backTestParms = {...body, windowType: this.windowType};
          this.tested = order;
          rootNavigate('TrandingViewBackTest', {info: order, backTestParms});
        },
        order.trend.interval,
      ),
    );
  }
}
