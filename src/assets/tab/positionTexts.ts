/** The figures of a holding or a position. All are cut, never rounded. */
import {div, mul, plainDecimal} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import type {Position} from '../../net/positions';

const cut = (value: number): string => UtilsEx.converToValidFixed(plainDecimal(value), 2);
/** Without the sign, as `converToValidFixed` cuts a negative number like one below 1, and keeps more decimals. */
const magnitude = (value: number): string => cut(Math.abs(value));

export const coinOf = ({symbol}: Pick<Position, 'symbol'>): string => symbol.replace('USDT', '');

export const holdingTexts = (holding: Position) => ({
  quantity: cut(holding.volume) + coinOf(holding),
  worth: ` = $${cut(holding.amount)}`,
});

export function positionTexts(position: Position) {
  const {volume, amount, profit, leverage} = position;
  const quotient = mul(div(profit, amount), 100);
  const percent = Number.isFinite(quotient) ? quotient : 0;
  const plus = profit >= 0 ? '+' : '';
  return {
    leverage: leverage > 0 ? `${leverage}x` : '',
    size: `${plainDecimal(magnitude(volume))} ${coinOf(position)}($${cut(amount)})`,
    profit: `${plus || '-'}$${magnitude(profit)}(${percent < 0 ? '-' : plus}${magnitude(percent)}%)`,
  };
}
