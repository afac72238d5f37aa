/** Shared bots come from any exchange: their futures pairs, and the prices among their parameters, are made the user's. */
import {div, mul} from '../../core/helpers/decimals';
import {StrategyType} from '../../core/tables/enums';
import {uniqueSeat, uniqueSymbol} from '../../core/tables/thousandCoins';
import type {VOStrategy} from '../../model/VOStrategy';

/** How many coins a futures pair stands for, largest first. */
const PREFIXES = ['10000', '1000'];

const isSpot = (kind: number): boolean => kind < StrategyType.FUTURE_VALUE;

export const coinOfPair = (symbol: string): string => symbol.replace('USDT', '');

/** The pairs of a bot that trades several coins: "BTCUSDT/ETHUSDT". */
export const pairsOf = (symbol: string): string[] => symbol.split('/').filter(Boolean);

/** A pair in the futures naming of the exchange. Spot pairs have one name everywhere. */
export function getConverSymbol(symbol: string, kind: number, exchange: string): string {
  if (isSpot(kind)) return symbol;
  const named = PREFIXES.find((prefix) => symbol.includes(prefix));
  if (named) return uniqueSeat(named, exchange, coinOfPair(symbol.replace(named, '')));
  const coin = coinOfPair(symbol);
  const prefix = uniqueSymbol[coin];
  return prefix ? uniqueSeat(prefix, exchange, coin) : symbol;
}

const coinsPerUnit = (symbol: string): number => Number(PREFIXES.find((prefix) => symbol.includes(prefix)) ?? 1);

/** What the shared price is multiplied by to be that of the user's pair. */
export const getPriceScale = (sharedSymbol: string, convertedCoin: string, kind: number): number =>
  isSpot(kind) ? 1 : div(coinsPerUnit(convertedCoin), coinsPerUnit(sharedSymbol));

/** The same for whatever a bot trades: the price of two coins is that of the first in the second. */
export function scaleOf(sharedSymbol: string, kind: number, exchange: string): number {
  const [first = 1, second = 1] = pairsOf(sharedSymbol).map((pair) =>
    getPriceScale(pair, coinOfPair(getConverSymbol(pair, kind, exchange)), kind),
  );
  return kind === StrategyType.StrategyConvergenceDCA ? div(first, second) : first;
}

/** The parameters that are prices of the pair. */
const PRICES = ['high', 'low', 'price', 'gainPrice2', 'lostPrice2'] as const;

export function scalePrices(strategy: VOStrategy, scale: number): void {
  if (scale !== 1) for (const field of PRICES) strategy[field] = mul(strategy[field], scale);
}
