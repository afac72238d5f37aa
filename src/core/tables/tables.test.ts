/*
 * Pins down results that are easy to get wrong by hand: option order, colour steps, two-way codes
 * and status bits.
 */
import {enumNames, enumValues, PARTIALITY, periodOfResolution, PChgColor, priceChangeColour, RISK_LEVEL} from './enums';
import {platformMap, spot_future_map, strategyStatusClose, strategyStatusHas} from './markets';

test('option lists keep the declared order', () => {
  expect(enumNames(PARTIALITY)).toEqual(['LOWEST', 'MODERATE', 'CONSERVED', 'STEADY', 'RADICAL']);
  // The order isn't numeric: LOWEST comes first although its value is 4.
  expect(enumValues(PARTIALITY)).toEqual([4, 3, 0, 1, 2]);
  expect(enumNames(RISK_LEVEL)[0]).toBe('INITIAL');
});

// The steps aren't mirrored around zero: -0.09 already takes -12, while 0.09 takes 9.
test.each([
  [-0.09, -12],
  [-0.01, -9],
  [0, 0],
  [0.09, 9],
  [0.1, 12],
])('a price change of %p takes the step %p', (change, step) => {
  expect(priceChangeColour(change)).toBe(PChgColor[step]);
});

test('tables of codes answer both ways', () => {
  expect(['kr', 'kraken', 'ok'].map((key) => platformMap[key])).toEqual(['kraken', 'kr', 'ok']);
  expect(['futures', 'f', 'future'].map((key) => spot_future_map[key])).toEqual(['f', 'future', undefined]);
  expect(['60', '15', '1D'].map(periodOfResolution)).toEqual(['1h', undefined, '1d']);
  // 2 is binary 10, so bit 1 is set and bit 0 isn't; clearing bit 0 of 3 leaves 2.
  expect([strategyStatusHas(2, 1), strategyStatusHas(2, 0), strategyStatusClose(3, 0)]).toEqual([true, false, 2]);
});
