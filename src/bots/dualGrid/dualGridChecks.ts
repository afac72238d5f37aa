import {store} from '../../core/registry';
import {StrategyManager} from '../../model/StrategyManager';
import {rangeChecks} from '../checks';
import type {Check, Purpose} from '../checks';
import {batchChecks, exitChecks, lineChecks} from '../grid/layoutChecks';
import type {TradeDualGridController} from './TradeDualGridController';

/** The order of a grid is large enough: in the coin, or for a batch in USDT. */
export function amountChecks({isBatch, steps, usdt, USDTMin}: TradeDualGridController, purpose: Purpose): Check[] {
  if (!isBatch) return steps.minimumChecks(usdt, purpose, 'trade_bot_grid_usdt_future_morethan');
  const {symbolUnit} = store.getState().common;
  // For several coins, the row is called "Initial Positions".
  const text: Check['text'] = () => ['trade_bot_usdt_future_morethan', USDTMin, symbolUnit];
  return [{fails: () => !(usdt.value >= USDTMin), text, focus: usdt}];
}

/** The ranges that a dual grid must keep, in the order in which they are told. */
export function parameterChecks(form: TradeDualGridController): Check[] {
  // An empty input stands for one grid.
  const typed = form.firstGridFields.filter(({text}) => text !== '');
  const firstGrids = [
    // First what both sides leave to each other: whoever keeps to a single side's range would be refused again.
    ...(form.gridSides.length > 1 ? [bothSidesCheck(form)] : []),
    ...typed.flatMap((field) => rangeChecks(field, 'trade_bot_grid_firstusdt')),
  ];
  if (form.isBatch) return [...batchChecks(form), ...firstGrids];
  return [...lineChecks(form), ...firstGrids, ...exitChecks(form)];
}

/** Max Positions covers all grids of the bot once, whatever side they are on: both start with no more than these. */
function bothSidesCheck(form: TradeDualGridController): Check {
  const {record, gridSides, firstGrids} = form;
  const [fewer = 0, more = 0] = gridSides.map((side) => form.firstGridsOf(side)).sort((one, other) => one - other);
  const focus = gridSides.map((side) => firstGrids[side]).find(({value}) => value === more);
  const most = Math.min(record.orderCount - fewer, focus?.rule.range?.().max ?? Infinity);
  return {
    fails: () => fewer + more > record.orderCount,
    // Where the other side leaves nothing, this one starts with a grid all the same.
    text: () => ['trade_bot_grid_firstusdt_lessthan', Math.max(StrategyManager.MIN_FIRST_GRID, most)],
    focus,
    of: ['firstUSDT', 'orderCount'],
  };
}

/** The bot may hold both sides, so take-profit and stop-loss have no side of the price to keep to. */
export const limitsCheck = ({record, gainType, lostType}: TradeDualGridController): Check => ({
  fails: () => record.getGainValueType(gainType) < 0 || record.getLostValueType(lostType) < 0,
  text: () => ['trade_bot_profit_lost_morethan', 0],
  of: ['gainLimit', 'gainPrice', 'gainPrice2', 'lostLimit', 'lostPrice', 'lostPrice2'],
});
