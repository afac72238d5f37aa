import {dollars, signedDollars} from '../../core/helpers/amounts';
import {div, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {ORDER_KIND, StrategyType} from '../../core/tables/enums';
import {coinSeparatorOfKind} from '../../core/tables/strategyKinds';
import {textOr, unknownWord} from '../../i18n/lookup';
import type {VVUziriraLog} from '../../model/infoRecords';
import {sellKind} from '../../model/signals/indicatorTables';

/** Futures list some coins by the thousand: "1000PEPE". */
const FUTURES_PREFIX = '1000';
const TITLE_LENGTH = 12;

/** A price, which is never written with an exponent. */
export const priceText = (price: number, write = dollars): string => write(Number(UtilsEx.transferToNumber(price)), 8);

export const isClosing = ({kind}: VVUziriraLog): boolean => sellKind.includes(kind);
export const isLong = ({direction}: VVUziriraLog): boolean => direction === 0 || direction === 2;

/** The coin. Only orders of futures kinds keep the prefix. */
export function getsymbolName({symbol, kind}: VVUziriraLog): string {
  const coin = symbol.replace('USDT', '');
  return kind < StrategyType.FUTURE_VALUE ? coin.replace(FUTURES_PREFIX, '') : coin;
}

export const getsideMsg = ({kind}: VVUziriraLog): string => textOr(`tradeing_log_kind${kind}`, unknownWord());

export const directionText = ({direction}: VVUziriraLog): string =>
  textOr(`tradeing_feelog_direction${direction}`, unknownWord());

/** The first orders of a bot close nothing, so they have no profit. */
export function getgainsMsg({kind, gains}: VVUziriraLog): string {
  const opens = kind === ORDER_KIND.OrderKindFirstBuy || kind === ORDER_KIND.OrderKindBuy;
  return opens ? '+0' : signedDollars(gains, 3);
}

export const turnover = ({price, quantity}: VVUziriraLog): number =>
  UtilsEx.float8(mul(Number(price) || 0, Number(quantity) || 0));

/** "(1.234%)" of what the order was worth; nothing for an order worth nothing. */
export function getGainsPercentMsg(order: VVUziriraLog): string {
  const worth = mul(Number(order.price) || 0, Number(order.quantity) || 0);
  if (worth === 0) return '';
  const percent = mul(div(Number(order.gains) || 0, worth), 100);
  return `(${percent < 0 ? '-' : ''}${UtilsEx.converToValidFixed(Math.abs(percent), 3)}%)`;
}

export const quantityText = ({quantity}: VVUziriraLog): string => UtilsEx.converToValidFixed(quantity, 8);

export const getLeverage = (leverage: number | undefined): string =>
  leverage !== undefined && leverage > 0 ? `${leverage}X` : '';

/** The coins of a group, each once: "BTC/ETH", or "BTC|ETH" of a basket. */
export function groupName(orders: readonly VVUziriraLog[]): string {
  const signs = new Map(
    orders.map(({symbol, strategy_kind_id}) => [
      symbol.replace('USDT', '').replace(FUTURES_PREFIX, ''),
      coinSeparatorOfKind(strategy_kind_id),
    ]),
  );
  return UtilsEx.getDispalyStrByLen([...signs].flat().slice(0, -1).join(''), TITLE_LENGTH);
}
