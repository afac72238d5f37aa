/*
 * Checks how `CoinSteps` picks a coin's step and converts between coins and USDT, feeding it a
 * handmade answer instead of one from the service.
 */
import {VOStrategy} from '../../model/VOStrategy';
import {Answer} from '../Answer';
import type {SuggestedForm} from '../SuggestedForm';
import {CoinSteps} from './CoinSteps';

function stepsOf(price: number, symInfo: object, counting = {}, freeFutures = 120): CoinSteps {
  const steps = new CoinSteps({price, symbolKey: 'BTCUSDT'} as SuggestedForm, counting);
  // The count range is in steps: with a step of 0.001 its maximum of 2 means 0.002 coins.
  const data = {systemParam: {asset: {freeFutures}, symInfo: [symInfo]}, rangeParam: {countRange: {min: 1, max: 2}}};
  steps.take(new Answer(data as never, new VOStrategy(), () => false));
  return steps;
}

// 120 USDT at 50000 are 0.0024 coins: 24 steps of 0.0001, but only 2 whole steps of 0.001.
test.each([
  [{val: 0.001, minqty: 0.0001}, {}, 0.0001, 0.0024],
  [{val: 0.001, minqty: 0}, {}, 0.001, 0.002],
  [{val: 0.0001, minqty: 0.001}, {}, 0.0001, 0.0024],
  [{val: 0.001, minqty: 0.0001}, {valAlone: true}, 0.001, 0.002],
])('%j counted with %j has the step %d, and 120 USDT buy %d', (symInfo, counting, step, bought) => {
  const steps = stepsOf(50000, symInfo, counting);
  expect([steps.step, steps.openSymbolCount, steps.range]).toEqual([step, bought, {min: step, max: bought}]);
});

// Rounding up is the sensitive case: a quotient a hair above 0.7 would give 0.8 in steps of 0.1.
test.each([
  [0.1, 0.1, 0.3],
  [1.1, 0.1, 0.7],
  [61234.567891234, 0.001, 1234.567],
  [0.00001234, 1000, 7000],
])('at %d in steps of %d, the worth of %d buys exactly that again', (price, val, quantity) => {
  const steps = stepsOf(price, {val});
  const usdt = steps.worth(quantity);
  const bought = [steps.quantityOf(usdt), steps.wholeSteps(usdt), steps.wholeSteps(usdt, true)];
  expect(bought).toEqual([quantity, quantity, quantity]);
});
