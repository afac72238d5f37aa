/** How the pages of running futures bots write quantities of their coin. */
import {dollars, numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../core/registry';
import type {ShownBot} from './ShownBot';

/** The step in which the exchange trades the coin; 0 for one that it doesn't list. */
const stepOf = (bot: ShownBot): number => NIM_APPMODEL.CommonState.getStep(bot.symbolName);

/** The quantity of the first order, or of each grid, as the screen has room for it: a total counts from the whole one. */
export const beginNum = ({strategy}: ShownBot): number => Number(UtilsEx.converToValidFixed(strategy.qty, 2));

/** With as many decimals as the step has. */
export const cutToStep = (bot: ShownBot, quantity: number): number =>
  Number(UtilsEx.converToValidFixed(quantity, valStep(stepOf(bot))));

const worthOf = (bot: ShownBot, quantity: number): number => (stepOf(bot) > 0 ? mul(quantity, bot.robot.c) : 0);

/** "0.5 BTC", and under it what that is worth at the present price. A coin that isn't listed has no worth. */
export function quantityText(bot: ShownBot, quantity: number, decimals: number): string {
  return `${numberText(quantity)} ${bot.symbolName}\n(${dollars(worthOf(bot, quantity), decimals)})`;
}

/** The same with a worth in whole dollars, rounded up. */
export function quantityTextUp(bot: ShownBot, quantity: number): string {
  return `${numberText(quantity)} ${bot.symbolName}\n(${dollars(Math.ceil(worthOf(bot, quantity)), 0)})`;
}
