/** Opens the page that creates a bot, with its defaults and the symbols that the caller preset. */
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import type {BotFormRoute} from '../core/routeParams';
import {StrategyFreeType, StrategyID, StrategyType} from '../core/tables/enums';
import {botKinds} from '../core/tables/strategyKinds';
import {LANAGER_STR} from '../i18n/lookup';
import {strategyName} from '../i18n/names';
import {BotModelState} from '../model/BotModelState';
import {CommonState} from '../model/CommonState';
import {VOBotStrategy} from '../model/VOBotStrategy';
import {VOStrategy} from '../model/VOStrategy';
import {Toast} from '../ui/Toast';
import {withSymbols} from './symbolList';

export const creationPage = (kind: number): BotFormRoute | '' => botKinds[kind]?.edit ?? '';

/** Completes a catalogue entry with the page and the name that a launch needs. */
export const getBotLaunchParam = (entry: VOBotStrategy): VOBotStrategy =>
  Object.assign(entry, {pageName: creationPage(entry.kind), name: strategyName(entry.id)});

export const catalogueEntry = (fields: Partial<VOBotStrategy>): VOBotStrategy =>
  Object.assign(new VOBotStrategy(), fields);

interface FirstParameters {
  /** Futures bots start with the common leverage, whatever is usual for their kind. */
  hasCommonLeverage?: boolean;
  /** Also the indicators of the strategy get their first settings. */
  hasIndicators?: boolean;
}

/** The first parameters of a bot of the entry's kind. */
export function getInitDefaultStrategyInfo(
  {id, kind, smart}: VOBotStrategy,
  {hasCommonLeverage, hasIndicators}: FirstParameters = {},
): VOStrategy {
  const info = Object.assign(new VOStrategy(), {id, kindId: id, kind});
  info.setInitDefault();
  if (hasIndicators) info.trend.setInitDefault(id);
  Object.assign(info, {smart, filter: smart, first: smart});
  if (!info.isSpot) info.free = StrategyFreeType.ALL;
  if (!info.isSpot && hasCommonLeverage) info.leverage = BotModelState.DEFAULT_LEVERAGE;
  return info;
}

/** The parameters of a launch from a banner or a hot pair. */
export const launchParameters = (entry: VOBotStrategy): VOStrategy =>
  getInitDefaultStrategyInfo(entry, {hasCommonLeverage: true});

const PREFIX = String(CommonState.PRE_FUTURE_MIN);

/** Coins such as 1000SATS have the prefix in their own name: then the spot market lists them with it. */
export function spotSymbol(symbol: string): string {
  const isWhole = !symbol.includes(PREFIX) || NIM_APPMODEL.CommonState.getIsSpotSymbol(symbol.replace('USDT', ''));
  return isWhole ? symbol : symbol.replace(PREFIX, '');
}

/**
 * The symbols, by default those preset for the launch, as the market lists them: futures may carry the prefix
 * "1000". Nothing when the first one has no futures.
 */
export function getInitSymbols(
  isSpot: boolean,
  symbols: readonly string[] = NIM_APPMODEL.BotModelState.initSymbols,
): string[] | undefined {
  const [first, ...others] = symbols;
  if (first === undefined) return [];
  if (isSpot) return [spotSymbol(first), ...others];
  const listed = NIM_APPMODEL.CommonState.getIsFutureSymbol(first.replace('USDT', ''));
  if (listed === -1) return undefined;
  return [listed === CommonState.PRE_FUTURE_MIN ? PREFIX + first : first, ...others];
}

function launchSymbols(kind: number, preset: string[]): string[] {
  if (kind === StrategyType.StrategyRebalancing) return [];
  if (kind === StrategyType.StrategyConvergenceDCA) return preset.length > 1 ? preset : ['ETHUSDT', 'BTCUSDT'];
  return preset.length ? preset : ['BTCUSDT'];
}

/** Preset symbols are for one launch, even a refused one: else the next form would open with symbols nobody chose. */
function takePreset(isSpot: boolean): {preset?: string[]; first: string} {
  const first = NIM_APPMODEL.BotModelState.initSymbols[0] ?? '';
  const preset = getInitSymbols(isSpot);
  NIM_APPMODEL.BotModelState.initSymbols = [];
  return {preset, first};
}

export function _handleLaucher(entry: VOBotStrategy, info: VOStrategy): void {
  const {preset, first} = takePreset(info.isSpot);
  if (!preset) {
    Toast.show(LANAGER_STR('trade_symbol_no_future', first));
    return;
  }
  info.symbols = launchSymbols(info.kind, preset);
  if (entry.pageName) rootNavigate(entry.pageName, {title: entry.name, detailInfo: entry, type: entry.smart, info});
  else Toast.show(LANAGER_STR('common_noopen'));
}

/** Opens the creation page of a catalogue entry; without an exchange key a dialog asks for one. */
export function gotoBotPage(entry: VOBotStrategy): void {
  if (NIM_COMMONMANAGER.account_not_set_yet(true)) NIM_APPMODEL.BotModelState.initSymbols = [];
  else _handleLaucher(entry, launchParameters(entry));
}

/** Opens the creation page of a convergence bot for two coins, such as "BTC/ETH". */
export function gotoConvergencePage(pair: string): void {
  withSymbols(() => {
    NIM_APPMODEL.BotModelState.initSymbols = pair.split('/').map((coin) => `${coin}USDT`);
    gotoBotPage(
      getBotLaunchParam(
        catalogueEntry({type: 2, id: StrategyID.RelativeValue, kind: StrategyType.StrategyConvergenceDCA}),
      ),
    );
  });
}
