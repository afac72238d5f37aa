import {dollars} from '../../core/helpers/amounts';
import {round} from '../../core/helpers/decimals';

const MOST_NAMES = 4;

type Orders = readonly (readonly [coin: string, usdt: number])[];

/** Each coin with its order in USDT: "DOGE $5.28", "BTC $60". */
export const namesOfOrders = (orders: Orders): string[] =>
  [...new Map(orders)].map(([coin, usdt]) => `${coin} ${dollars(round(usdt, 2))}`);

/** The same as one text, for coins whose smallest order is more than the amount. */
export function namesOfRaised(orders: Orders): string {
  const names = namesOfOrders(orders);
  const others = names.length - MOST_NAMES;
  return [...names.slice(0, MOST_NAMES), ...(others > 0 ? [`+${others}`] : [])].join(', ');
}
