import {dollars} from '../../core/helpers/amounts';
import {round} from '../../core/helpers/decimals';

const MOST_NAMES = 4;

/** Coins whose smallest order is more than the amount, with that order in USDT: "DOGE $5.28, BTC $60". */
export function namesOfRaised(orders: readonly (readonly [coin: string, usdt: number])[]): string {
  const names = [...new Map(orders)].map(([coin, usdt]) => `${coin} ${dollars(round(usdt, 2))}`);
  const others = names.length - MOST_NAMES;
  return [...names.slice(0, MOST_NAMES), ...(others > 0 ? [`+${others}`] : [])].join(', ');
}
