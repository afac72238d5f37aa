/** Shared bots come from any exchange: their futures pairs, and the prices among their parameters, are made the user's. */
import {fieldsWith} from '../../bots/fieldMeanings';
import {div, mul} from '../../core/helpers/decimals';
import {StrategyType} from '../../core/tables/enums';
import {uniqueSeat, uniqueSymbol} from '../../core/tables/thousandCoins';
import {platformMap} from '../../core/tables/markets';
import {fitted, isRecord, type ServerObject} from '../../model/fitting';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Res_Data_V1_Follow} from '../market/records';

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

/** The coin itself, whatever market and exchange name it: "PEPE" of "1000PEPEUSDT". */
export function plainCoin(symbol: string): string {
  const name = symbol.toUpperCase();
  return coinOfPair(name.replace(PREFIXES.find((prefix) => name.includes(prefix)) ?? '', ''));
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

/** The parameters of a signal bot's conditions: a fixed price is one of the pair, too. */
const withPrice = (params: ServerObject, scale: number): ServerObject =>
  Object.fromEntries(
    Object.entries(params).map(([rule, values]) =>
      rule.endsWith('_Price') && isRecord(values)
        ? [rule, {...values, price: mul(fitted(0, values.price), scale)}]
        : [rule, values],
    ),
  );

/** What a signal bot trades, as its requests name it. */
export function getAssets(kind: number, symbol: string, exchange: string): {exName: string; symbol: string}[] {
  const exName = `${platformMap[exchange] ?? ''}${isSpot(kind) ? 's' : 'f'}`;
  return [{exName, symbol: getConverSymbol(symbol, kind, exchange)}];
}

/** A copy of the shared parameters, as the user's exchange names, prices and counts them. */
export function convertedFor({strategy, symbol}: Res_Data_V1_Follow, exchange: string): VOStrategy {
  const order = strategy.cloneTo();
  const {kind, op} = order;
  order.exchange = exchange;
  order.symbols = pairsOf(symbol).map((pair) => getConverSymbol(pair, kind, exchange));
  if (op.assets[0]?.symbol) op.assets = getAssets(kind, op.assets[0].symbol, exchange);
  const scale = scaleOf(symbol, kind, exchange);
  for (const field of fieldsWith('price')) order[field] = mul(order[field], scale);
  order.qty = div(order.qty, scale);
  op.qty = div(op.qty, scale);
  for (const params of ['enterParams', 'exitParams'] as const) op[params] = withPrice(op[params], scale);
  const pairs = pairsOf(symbol);
  order.qtys = order.qtys.map((quantity, place) => div(quantity, scaleOf(pairs[place] ?? symbol, kind, exchange)));
  return order;
}
