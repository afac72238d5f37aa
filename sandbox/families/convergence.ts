import {quantityOf, TOTAL_RANGE} from './amounts';
import type {Family} from './family';
import {LADDER_RANGES, ladderDefaults, ladderMakesSense, ladderPlan, seriesTotal} from './ladder';

/** A ladder on the ratio of two coins: long in one, short in the other. */
export const convergence: Family = {
  suggestions: {
    defaults: (question) => ({...ladderDefaults(question, 2), usdt: 100, side: 2}),
    derived: (values, question) => ({qty: quantityOf(values, question), USDTLimit: Math.round(seriesTotal(values))}),
    ranges: () => ({...LADDER_RANGES, usdtLimit: TOTAL_RANGE}),
  },
  makesSense: (strategy) => new Set(strategy.symbols).size === 2 && ladderMakesSense(strategy),
  plan: ladderPlan,
  price: ({strategy}, market, second) => market.price(strategy.symbols.slice(0, 2).join('/'), second),
  // Price, gain and cost of the head leg and of the tail leg.
  figures(bot, market) {
    const [head, tail = head] = bot.strategy.symbols;
    const gains = bot.floating() / 2;
    return {hc: market.price(head), tc: market.price(tail), hg: gains, tg: gains, hu: bot.cost / 2, tu: bot.cost / 2};
  },
};
