/** How a price row leads to a bot for its symbol. */
import {creationRoute} from '../bots/catalogue/launchEntry';
import {rootNavigate, shownScreen} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {StrategyType} from '../core/tables/enums';
import {getInitDefaultStrategyInfo, getInitSymbols, spotSymbol} from '../market/botLauncher';
import {BotStrategyPageType} from '../market/prices/HomeModeState';
import type {BackTestBody} from '../model/backTestRecords';
import type {VOBotStrategy} from '../model/VOBotStrategy';
import type {VOStrategy} from '../model/VOStrategy';
import {failureText} from '../net/NetFailure';
import {Toast} from '../ui/Toast';
import {underMask} from '../ui/underMask';

const {FUTURE, SPOT, CTA, SPOTCTA} = BotStrategyPageType;

/** The strategies that can run on the symbol, futures first; for a back-test only those that follow signals. */
export function strategiesFor(symbol: string, isBackTest: boolean): VOBotStrategy[] {
  const {CommonState, HomeState} = NIM_APPMODEL;
  const hasFutures = CommonState.getIsFutureSymbol(symbol.replace('USDT', '')) !== -1;
  const hasSpot = CommonState.getIsSpotSymbol(spotSymbol(symbol).replace('USDT', ''));
  const futures = hasFutures ? HomeState.getCurrStrategyList(isBackTest ? CTA : FUTURE) : [];
  const spot = hasSpot ? HomeState.getCurrStrategyList(isBackTest ? SPOTCTA : SPOT) : [];
  return [...futures, ...spot];
}

function firstSymbols(kind: number, listed: string[] | undefined): string[] {
  if (kind === StrategyType.StrategyConvergenceDCA) return ['ETHUSDT', 'BTCUSDT'];
  if (!listed) return ['BTCUSDT'];
  return kind === StrategyType.StrategyRebalancing ? [] : listed;
}

/** The parameters with which a bot of the strategy starts on the symbol. */
export function firstParameters(entry: VOBotStrategy, symbol: string): VOStrategy {
  const info = getInitDefaultStrategyInfo(entry, {hasIndicators: true});
  info.symbols = firstSymbols(entry.kind, getInitSymbols(info.isSpot, [symbol]));
  return info;
}

/** Opens the page that creates the bot. People without an exchange key are asked for one above it. */
export function __laucherClick(symbol: string, entry: VOBotStrategy, close: () => void): void {
  NIM_COMMONMANAGER.account_not_set_yet(true, close);
  const route = creationRoute(entry);
  if (!route) return;
  const info = firstParameters(entry, symbol);
  rootNavigate(route, {title: entry.name, detailInfo: entry, type: entry.smart, info, symbol});
  close();
}

/** What runs back-tests. The screen that offers them hands it over. */
export interface BackTester {
  /** Milliseconds: where the last back-test began, or else some weeks ago. */
  getBackTestActionStartTime(): number;
  getInterval(): string;
  /** Shows the text of a refusal itself, and rejects when the transport fails. */
  backTestSelectTime(
    start: number,
    end: number,
    strategy: VOStrategy,
    previous: undefined,
    done: (reply: {code: number}, parameters: BackTestBody) => void,
    interval: string,
    isOptimised: boolean,
  ): Promise<unknown>;
}

/** Tries the strategy on the recent past and opens the result. A late answer opens nothing over another screen. */
export async function __backTestClick(symbol: string, entry: VOBotStrategy, tester: BackTester): Promise<void> {
  const info = firstParameters(entry, symbol);
  const tappedOn = shownScreen();
  const done = (reply: {code: number}, backTestParms: BackTestBody) => {
    if (reply.code !== ErrorCode.OK || shownScreen() !== tappedOn) return;
    rootNavigate('TrandingViewBackTest', {info, backTestParms});
  };
  try {
    const start = tester.getBackTestActionStartTime();
    const interval = tester.getInterval();
    await underMask(tester.backTestSelectTime(start, Date.now(), info, undefined, done, interval, true));
  } catch (error) {
    Toast.show(failureText(error));
  }
}
