/*
 * Checks which quantity is proposed for a pair other than the robot's own. The quantity of BTCUSDT
 * is passed along but must not be used for SOLUSDT. A proposed 0.72 is cut to whole steps of 0.1,
 * giving 0.7; without usable figures the promise has to reject.
 */
import {NIM_APPMODEL} from '../core/registry';
import {errorText} from '../i18n/lookup';
import {FakeHttp} from '../net/testing/fakeHttp';
import {openSignalDesk} from '../signals/testing';
import {quantityFor} from './proposedQuantity';

test.each([
  ['proposed', {qty: 0.72, price: 140}, 0.7],
  ['worked out from the price', {price: 10}, 2],
  ['unknown without both', {}, undefined],
  ['unknown when they are no numbers', {qty: 'x', price: 'x'}, undefined],
])('the quantity for another pair is %s', async (_how, defaults, quantity) => {
  openSignalDesk();
  const record = {min_qty_future: 0.1, val: 0.1, notional_future: 5};
  Object.assign(NIM_APPMODEL, {CommonState: {allSymbols: [record], getBySymbol: () => record}});
  FakeHttp.answer = () => ({code: 0, defaults});
  const asked = quantityFor(false, 'bnf', {symbol: 'BTCUSDT', qty: 0.002})('SOLUSDT');
  if (quantity) await expect(asked).resolves.toBe(quantity);
  else await expect(asked).rejects.toThrow(errorText(-1));
});
