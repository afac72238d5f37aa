import {hintMsg} from '../i18n/hintTexts';
import type {TextKey} from '../i18n/textKey';
import type {VORobots} from '../model/VORobots';
import {tellFailure} from '../net/writes';
import {isVESPRA, tabNames} from './config';
import {div, round} from './helpers/decimals';
import {serviceTime} from './helpers/serviceTime';
import {addTokenBeforeNumber, UtilsEx, type NumberText} from './helpers/UtilsEx';
import {UtilTimeEx} from './helpers/UtilTimeEx';
import {rootNavigate, shownScreen} from './navigation';
import {LANAGER_STR, NIM_ERRORHANDLEMANAGER, NIM_SERVERINTERFACEMANAGER} from './registry';
import type {RouteParams} from './routeParams';
import {ErrorCode} from './tables/errorCodes';
import {FilterDirType, ORDER_KIND, RobotsStopKind, StrategyID, StrategyType} from './tables/enums';
import {
  botKinds,
  dcaKinds,
  futuresTrendKinds,
  gridKinds,
  signalBotKinds,
  spotTrendKinds,
  strategyKindIdMap,
  type TrendStrategyID,
} from './tables/strategyKinds';

/** Retired futures bots and signal bots are not among them. */
const FUTURES_STRATEGIES = Object.entries(strategyKindIdMap).flatMap(([key, id]) => {
  // The keys of the martingale kinds end on "_0" and "_1".
  const kind = Number.parseInt(key, 10);
  const family = botKinds[kind]?.family;
  return kind > StrategyType.FUTURE_VALUE && family !== 'retired' && family !== 'signalBot' ? [id] : [];
});

/** The word in the text keys of a trend strategy's signals. */
type SignalFamily = 'momentum' | 'aibeta' | 'dkama' | 'super_trend';

const SIGNAL_FAMILIES: Readonly<Record<number, SignalFamily | undefined>> = {
  [StrategyID.MOMENTUM]: 'momentum',
  [StrategyID.MOMENTUMSpot]: 'momentum',
  [StrategyID.AIBeta]: 'aibeta',
  [StrategyID.AIBetaSpot]: 'aibeta',
  [StrategyID.DKAMA]: 'dkama',
  [StrategyID.DKAMASpot]: 'dkama',
  [StrategyID.SuperTrend]: 'super_trend',
  [StrategyID.SuperTrendSpot]: 'super_trend',
} satisfies Record<TrendStrategyID, SignalFamily>;

/** The "take_profit" texts name a strategy's bullish signal, the "stop_losses" texts its bearish one. */
function signalText(strategyId: number, direction: number, bringsIn: boolean): string {
  const family = SIGNAL_FAMILIES[strategyId];
  const isShort = direction === FilterDirType.SHORT;
  if (!family || !(isShort || direction === FilterDirType.BOTH || direction === FilterDirType.LONG)) return '';
  return LANAGER_STR(`trade_${isShort === bringsIn ? 'stop_losses' : 'take_profit'}_${family}`);
}

/** Lets resting bots trade again, and tells what comes in the way. */
async function runAgain(ids: number[]): Promise<void> {
  if (ids.length === 0) return;
  const enable = 0;
  const result = await NIM_SERVERINTERFACEMANAGER.pauseRunRobot(ids, enable);
  if (result.code === ErrorCode.USER_UN_FOLLOW_PAY && ids.length > 1) {
    // A copy that owes its leader a commission is refused together with all that are named beside it.
    for (const id of ids) await runAgain([id]);
  } else void tellFailure(result);
}

/** Small texts and tests that the bot screens share. */
export class UtilsManager {
  private static _ins: UtilsManager | null = null;

  static get ins(): UtilsManager {
    UtilsManager._ins ??= new UtilsManager();
    return UtilsManager._ins;
  }

  /** Thousands as "2.5k", which has no sign; smaller amounts as they are. */
  getUnitThound(value: NumberText, decimals = 2, abs = false): string {
    const magnitude = Math.abs(Number(value));
    if (magnitude >= 1000) return `${UtilsEx.converToValidFixed(div(magnitude, 1000), decimals)}k`;
    return UtilsEx.converToValidFixed(abs ? magnitude : value, decimals);
  }

  /** What stands before an amount: its sign and the unit; nothing before 0. */
  preMoneySymbol(value: NumberText, unit = '$'): string {
    const number = Number(value);
    if (!number) return '';
    return (number > 0 ? '+' : '-') + unit;
  }

  /** The whole amount in the order of right-to-left languages. */
  preMoneySymbolAr(value: NumberText, unit = '$'): string {
    const number = Number(value);
    if (!number) return '';
    return number > 0 ? `${unit}${value}+` : `${unit}${Math.abs(number)}-`;
  }

  /** When a bot was started, in the user's time zone, and how long it has been running. */
  showBotCreatTimeStr(seconds: number): string {
    const zone = NIM_SERVERINTERFACEMANAGER.TimeZone;
    return `${this.showBotCreatTimeStr2(seconds, 'MMM DD YYYY HH:mm:ss')} ${zone} (${this.getMinute(seconds).trimEnd()})`;
  }

  showBotCreatTimeStr2(seconds: number, pattern = 'YYYY/MM/DD HH:mm:ss'): string {
    const offset = UtilTimeEx.converTimeZoneUtc(NIM_SERVERINTERFACEMANAGER.TimeZone);
    return UtilTimeEx.getTimeNoYearStrByTimeNum(seconds * 1000, offset, pattern);
  }

  /** The time from a start until an end, or until now: "1d 2h 3m ". */
  getMinute(start: number, end = serviceTime()): string {
    const length = end - start;
    const rest = Math.abs(length);
    const parts: [count: number, unit: TextKey][] = [
      [Math.floor(rest / 86400), 'date_day2'],
      [Math.floor((rest % 86400) / 3600), 'timer_hour_short'],
      [Math.floor((rest % 3600) / 60), 'timer_minute_short'],
    ];
    const text = parts.map(([count, unit]) => (count > 0 ? `${count}${LANAGER_STR(unit)} ` : '')).join('');
    if (!text) return `0${LANAGER_STR('timer_minute_short')}`;
    return length < 0 ? `-${text}` : text;
  }

  /** Today's midnight in the device's zone, in seconds. */
  getTodayUnHourMinSecMill(): number {
    return Math.floor(new Date().setHours(0, 0, 0, 0) / 1000);
  }

  /** The chart lies above a screen that is open: its tab would close that, and lose what was typed there. */
  gotoKLines(params?: RouteParams<'Candlestick'> | null): void {
    const isTabShown = tabNames().some((name) => name === shownScreen());
    if (params) rootNavigate(isVESPRA() && isTabShown ? 'Charts' : 'Candlestick', params);
  }

  getBotHintMsg({hint, state, strategy}: Pick<VORobots, 'hint' | 'state' | 'strategy'>): string {
    return hintMsg(hint, state, strategy.kind);
  }

  /** The signal on which a trend strategy opens a position. */
  getCTAOpenPostion(strategyId: number, direction: number): string {
    return signalText(strategyId, direction, true);
  }

  /** The signal on which it leaves the position again, with a profit or a loss. */
  getCTAClosePostion(strategyId: number, direction: number): string {
    return signalText(strategyId, direction, false);
  }

  getIsFutureStrategyID(strategyId: number): boolean {
    return FUTURES_STRATEGIES.includes(strategyId);
  }

  getSharePageName(_followId?: number): 'CTABotSharePanel' {
    return 'CTABotSharePanel';
  }

  isFollowKind(orderKind: number): boolean {
    return (
      orderKind >= ORDER_KIND.OrderKind_Follow_Manual_BUY_LONG_PATCH &&
      orderKind <= ORDER_KIND.OrderKind_Follow_Manual_SELL_SHORT_PATCH
    );
  }

  isSpotCTA = (kind: number): boolean => spotTrendKinds.includes(kind);
  isCTA = (kind: number): boolean => futuresTrendKinds.includes(kind);
  isDCA = (kind: number): boolean => dcaKinds.includes(kind);
  isGrid = (kind: number): boolean => gridKinds.includes(kind);
  isNewCTA = (kind: number): boolean => signalBotKinds.includes(kind);
  isSpot = (kind: number): boolean => kind < StrategyType.FUTURE_VALUE;
  isFuture = (kind: number): boolean => kind >= StrategyType.FUTURE_VALUE;

  /** Takes a kind of bot, whatever its name says. */
  getFitTypeByStrategyID(kind: number): string {
    return botKinds[kind]?.fitness ?? 'dca_spot';
  }

  /**
   * Bots that paused because the exchange key was invalid run on as soon as it is usable again. Gives whether that is
   * known.
   */
  static async checkAPIBindingValidity(robots: () => readonly VORobots[]): Promise<boolean> {
    const resting = () => robots().filter(({state}) => state === RobotsStopKind.StopKindPauseNoAPI);
    if (resting().length === 0) return true;
    try {
      const isInvalid = await NIM_SERVERINTERFACEMANAGER.checkAPIBindingValidity();
      if (isInvalid) {
        if (resting().length > 0) await NIM_ERRORHANDLEMANAGER.constructor.showInvalidAPIBinding();
        return true;
      }
    } catch {
      return false;
    }
    NIM_ERRORHANDLEMANAGER.constructor.hideInvalidAPIBinding();
    // By now people may have paused some themselves.
    await runAgain(resting().map(({id}) => id));
    return true;
  }

  static addTokenBeforeNumber = addTokenBeforeNumber;

  static toFixedEx(value: number | string, n: number): number {
    return round(value, n);
  }
}
