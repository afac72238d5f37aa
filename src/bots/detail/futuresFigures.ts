/** How the pages of running futures bots write quantities of their coin. */
import {dollars, numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../core/registry';
import type {ShownBot} from './ShownBot';

/** The quantity of the first order, or of each grid, as the screen has room for it: a total counts from the whole one. */
export const beginNum = ({strategy}: ShownBot): number => Number(UtilsEx.converToValidFixed(strategy.qty, 2));

/** With as many decimals as the coin's step has, or one order, where the exchange's list doesn't tell the step. */
export function cutToStep({symbolName, strategy}: ShownBot, quantity: number): number {
  const step = NIM_APPMODEL.CommonState.getStep(symbolName) || strategy.qty;
  return Number(UtilsEx.converToValidFixed(quantity, valStep(step)));
}

/** "0.5 BTC", and under it what that is worth at the present price, where one is known. */
function withWorth({robot, symbolName}: ShownBot, quantity: number, textOf: (worth: number) => string): string {
  const text = `${numberText(quantity)} ${symbolName}`;
  return robot.c > 0 ? `${text}\n(${textOf(mul(quantity, robot.c))})` : text;
}

export const quantityText = (bot: ShownBot, quantity: number, decimals: number): string =>
  withWorth(bot, quantity, (worth) => dollars(worth, decimals));

/** The same with a worth in whole dollars, rounded up. */
export const quantityTextUp = (bot: ShownBot, quantity: number): string =>
  withWorth(bot, quantity, (worth) => dollars(Math.ceil(worth), 0));
