import {add, div} from '../core/helpers/decimals';
import {Logger} from '../core/helpers/Logger';
import {boundExchange} from '../core/helpers/userExchange';
import {Alert, LANAGER_STR, NIM_APPMODEL, NIM_ERRORHANDLEMANAGER} from '../core/registry';
import {FutureSideType, RISK_STATUS} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import type {TextKey} from '../i18n/textKey';
import {Action} from '../net/Action';
import {NetManager} from '../net/NetManager';
import type {Reply} from '../net/NetManager';
import {newestAnswer} from '../net/newestAnswer';
import {showCode} from '../net/standardCourse';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {isRecord} from './fitting';
import {distanceOfSteps, dualBounds, floorPrice, fractionOfSteps, priceOfSteps} from './gridPrices';
import {firstOfSeries, totalOfFutures, totalOfSeries} from './orderSeries';
import {riskPreferenceItems} from './riskPreferences';
import {changedFields, hasSameEntries} from './strategyChanges';
import {dynamicValueOf, parameterOf, rangeOf, subParameterOf} from './strategyConfig';
import type {StrategyConfig} from './strategyConfig';
import {looselyEqual} from './VOBase';
import type {VOStrategy} from './VOStrategy';

export {VOSymbolInfo} from './VOSymbolInfo';
export type {Range, StrategyConfig} from './strategyConfig';

/** The inputs for which parameters are asked: the bot's kind and pairs, and the field just committed. */
type StrategyInputs = Partial<VOStrategy> & {kind: number; symbols: string[]; exchange?: string};

interface RiskCheck {
  /** A `RISK_STATUS`. */
  value: number;
  /** Whether the user goes on. */
  isSure: boolean;
}

const LOW_HALF = 0xffff;

/** What the pages that make and edit bots share: suggested parameters, checks and formulas. */
export class StrategyManager {
  static readonly MIN_FIRST_GRID = 1;
  private static _ins: StrategyManager | undefined;

  static get ins(): StrategyManager {
    return (this._ins ??= new StrategyManager());
  }

  /**
   * Asks the service for parameters and their ranges; resolves with nothing when there are none, and
   * never rejects. With an `owner`, such as the page's controller, only its newest question is answered:
   * the older ones get the same answer.
   */
  async AIStrategy(
    params: StrategyInputs,
    owner?: object,
    tell: (refusal: number) => void = showCode,
  ): Promise<StrategyConfig | undefined> {
    try {
      const send = () => NetManager.open<Reply & {data?: StrategyConfig}>(Action.strategy, JSON.stringify(params));
      const reply = await (owner ? newestAnswer(owner, send) : send().answer);
      if (reply.code === ErrorCode.OK) return isRecord(reply.data) ? reply.data : undefined;
      if (boundExchange() !== PlatformApi.EMPTY) tell(reply.code);
    } catch (error) {
      Logger.Warn(`newAIStrategy failed ${error}`);
    }
    return undefined;
  }

  getSwicthField = parameterOf;
  getSwicthField2 = subParameterOf;
  getRangeField = rangeOf;
  getDynamicField = dynamicValueOf;

  getActionSheetCompItems(withNone = false) {
    return riskPreferenceItems(withNone);
  }

  /** Whether the balance covers what the bot needs; else a dialog says what is missing. */
  async checkRiskStatus(
    available: number,
    required: number,
    isFuture = true,
    isGrid = false,
    ...savings: TextKey[]
  ): Promise<RiskCheck> {
    const dialogs = NIM_ERRORHANDLEMANAGER;
    if (available === 0) return dialogs.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.NO_MONEY, 0, 0, isFuture);
    if (required > available) {
      return dialogs.__CHECK_FUTRUE_OPENPOS_RISK(
        RISK_STATUS.NOT_ENOUGH,
        required,
        available,
        isFuture,
        isGrid,
        ...savings,
      );
    }
    return {value: RISK_STATUS.NORMAL, isSure: true};
  }

  /** The notice before the first launch of a dual grid. */
  profitLostTips() {
    return confirmTip('trade_dual_profit_tip');
  }

  /** The same for the trend bots. */
  profitLostCTATips() {
    return confirmTip('trade_cta_profit_lost_tip');
  }

  /** All USDT in futures. */
  async getProfit(): Promise<number> {
    const reply = await WebInterfaceManager.getProfit({});
    return reply.code === ErrorCode.OK ? reply.totalFutureUsdt : 0;
  }

  /** The leverage that an amount means for the whole futures account. */
  calcFutureLevage(amount: number): number {
    const {marginBalance, totalUnrealized} = NIM_APPMODEL.AuthState.myAssets;
    return div(Number(amount), add(marginBalance, totalUnrealized));
  }

  static compareStrageInfo = changedFields;
  static ifCompare = hasSameEntries;

  /** One side's initial grids out of the packed field: the long count below, the short count above. */
  static getFirstGridsBySide(packed: number, side: number): number {
    const short = packed >> 16;
    const grids = looselyEqual(side, FutureSideType.UP) ? packed & LOW_HALF : short > 0 ? short : packed;
    return Math.max(grids, StrategyManager.MIN_FIRST_GRID);
  }

  static calcFutureTotal = totalOfFutures;
  static caclUSDTLimitByUSDT = totalOfSeries;
  static caclUSDTByLimit = firstOfSeries;
  static calcEquidifferenceRate = distanceOfSteps;
  static calcpriceRate = fractionOfSteps;
  static _calcPrice = priceOfSteps;
  static getCalcLowPrice = floorPrice;
  static getDualCalcPrice = dualBounds;
}

const confirmTip = (message: TextKey) =>
  Alert.alert({
    title: LANAGER_STR('common_title_sweet_label'),
    message: LANAGER_STR(message),
    confirmText: LANAGER_STR('common_continue'),
    cancelText: LANAGER_STR('common_abort'),
    movesMoney: true,
  });
