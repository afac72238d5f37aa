/*
 * Pins how positions and holdings are written: amounts are cut, not rounded, and a short's volume
 * loses its minus sign.
 */
import {holdingTexts, positionTexts} from './positionTexts';

/**
 * Each case replaces some of these fields. Against the amount of 1000, a profit of 12.345 is
 * 1.2345%, cut to 1.23%; an amount of 0 must give 0%.
 */
const POSITION = {symbol: 'BTCUSDT', side: 'LONG', volume: 1, amount: 1000, leverage: 0, profit: 0};

test.each([
  [
    {volume: -0.5, amount: 12.345, leverage: 20},
    {size: '0.5 BTC($12.34)', leverage: '20x'},
  ],
  [
    {volume: -1.005, amount: 1.005},
    {size: '1 BTC($1.00)', leverage: ''},
  ],
  [{volume: 1.2345e-7}, {size: '0.00000012 BTC($1000)'}],
  [{profit: 12.345}, {profit: '+$12.34(+1.23%)'}],
  [{profit: -5, amount: 200}, {profit: '-$5(-2.5%)'}],
  [{profit: -120.456}, {profit: '-$120.45(-12.04%)'}],
  [{profit: 3, amount: 0}, {profit: '+$3(+0%)'}],
])('the position %j reads %j', (fields, texts) => {
  expect(positionTexts({...POSITION, ...fields})).toMatchObject(texts);
});

test('a holding is cut, and never written with an exponent', () => {
  const holding = {...POSITION, symbol: 'BTC', volume: 1.2345e-7, amount: 312.456};
  expect(holdingTexts(holding)).toEqual({quantity: '0.00000012BTC', worth: ' = $312.45'});
});
