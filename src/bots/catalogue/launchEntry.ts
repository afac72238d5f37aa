/** How a strategy of the catalogue leads to the page that creates a bot of it. */
import {UtilsManager} from '../../core/UtilsManager';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import type {BotFormRoute, RouteParams} from '../../core/routeParams';
import {StrategyType} from '../../core/tables/enums';
import {botKinds} from '../../core/tables/strategyKinds';
import {LANAGER_STR} from '../../i18n/lookup';
import {getInitDefaultStrategyInfo, getInitSymbols} from '../../market/botLauncher';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {Toast} from '../../ui/Toast';

const BITCOIN = 'BTCUSDT';
const BITCOIN_PAIR = ['ETHUSDT', BITCOIN];

/** Bots of these kinds are launched for many coins at once, which people choose first. */
export const takesManyCoins = (kind: number): boolean =>
  UtilsManager.ins.isDCA(kind) || UtilsManager.ins.isGrid(kind) || UtilsManager.ins.isNewCTA(kind);

/**
 * The route of the creation page. For a kind that can't be made any more people are told so, and get nothing, even if
 * the service still names a page for it.
 */
export function creationRoute({kind, pageName}: VOBotStrategy): BotFormRoute | undefined {
  if (pageName && botKinds[kind]?.family !== 'retired') return pageName;
  Toast.show(LANAGER_STR('common_noopen'));
  return undefined;
}

/** The coins that a new bot starts with; `preset` is what another screen left for it. */
function firstSymbols(kind: number, preset: string[]): string[] {
  if (kind === StrategyType.StrategyRebalancing) return [];
  if (UtilsManager.ins.isCTA(kind)) return [BITCOIN];
  if (kind === StrategyType.StrategyConvergenceDCA) {
    const isPair = preset.length > 1 && preset[0] !== BITCOIN;
    return isPair ? [preset[0]!, BITCOIN] : BITCOIN_PAIR;
  }
  return preset.length > 0 ? preset : [BITCOIN];
}

/** Opens the creation page. `setParams` lets it choose the page of the Trades tab after the launch. */
export function _handleLaucher(entry: VOBotStrategy, setParams: (params: RouteParams<'Trades'>) => void): void {
  const route = creationRoute(entry);
  if (!route) return;
  const info = getInitDefaultStrategyInfo(entry);
  const preset = getInitSymbols(info.isSpot);
  if (!preset) Toast.show(LANAGER_STR('trade_symbol_no_future', NIM_APPMODEL.BotModelState.initSymbols[0]));
  info.symbols = firstSymbols(entry.kind, preset ?? []);
  const launched = (params: RouteParams<'Trades'>) => {
    // Otherwise the next strategy would open with this coin, too.
    NIM_APPMODEL.BotModelState.initSymbols = [];
    setParams(params);
  };
  rootNavigate(route, {title: entry.name, detailInfo: entry, type: entry.smart, info, setParams: launched});
}

/** "btcusdt" and "BTC" are both "BTCUSDT". */
const fullSymbol = (symbol: string) => `${symbol.replace(/USDT$/i, '').toUpperCase()}USDT`;

/** Opens the creation page for a launch on all the coins. False when the strategy has no such page. */
export function launchForCoins(entry: VOBotStrategy, coins: readonly string[], onLeave: () => void): boolean {
  const route = creationRoute(entry);
  if (!route) return false;
  const info = getInitDefaultStrategyInfo(entry);
  info.symbols = [...new Set(coins.map(fullSymbol))];
  const title = info.symbols.map((symbol) => symbol.replace('USDT', '')).join('/');
  onLeave();
  rootNavigate(route, {title, detailInfo: entry, botStrategy: entry, type: entry.smart, isBatch: true, info});
  return true;
}
