/** What the service asks of the conditions of signals, signal bots and the global strategy. */
import {EXCHANGE_CODES, EXCHANGES, listedCoin} from './coins';
import {factorOfRow, rowsOf} from './signals';

type Values = Record<string, any>; // eslint-disable-line @typescript-eslint/no-explicit-any

export const PERIODS = ['1m', '5m', '15m', '30m', '1h', '2h', '4h', '8h', '12h', '1d'];
const MOST_ORDERS = 20;
const MOST_SIDES = 3;

/** Each indicator that a condition names is in the catalogue, and comes with all of its parameters. */
export function isWhole(expression: unknown, params: Values = {}): boolean {
  const rows = rowsOf(expression);
  return (
    rows.length > 0 &&
    rows.every((id) => {
      const factor = factorOfRow(id);
      return factor && Object.keys(factor.defaults).every((name) => params[id]?.[name] !== undefined);
    })
  );
}

/** The pair is traded on the market that the asset names, and has that name there. */
export function isTraded({exName, symbol = ''}: Values = {}): boolean {
  const [, code, market] = /^(\w*)([sf])$/.exec(String(exName)) ?? [];
  // Whoever has no key yet looks at the largest exchange.
  const exchange = EXCHANGES.find((id) => EXCHANGE_CODES[id] === code) ?? EXCHANGES[0]!;
  return market !== undefined && listedCoin(String(symbol), exchange, market === 'f') !== undefined;
}

/** The open directions are rows of the entry condition. */
export function hasSides(openSide: unknown, enterExpr: unknown): boolean {
  if (openSide === undefined) return true;
  const rows = rowsOf(enterExpr);
  return (
    Array.isArray(openSide) &&
    openSide.length <= MOST_SIDES &&
    openSide.every((side) => rows.includes(String(side).replace('!', '')))
  );
}

export function makesSense({
  assets,
  period,
  orderCount,
  enterExpr,
  enterParams,
  exitExpr,
  exitParams,
}: Values): boolean {
  return (
    isTraded(assets?.[0]) &&
    PERIODS.includes(period) &&
    Number.isInteger(orderCount) &&
    orderCount >= 1 &&
    orderCount <= MOST_ORDERS &&
    isWhole(enterExpr, enterParams) &&
    isWhole(exitExpr, exitParams)
  );
}
