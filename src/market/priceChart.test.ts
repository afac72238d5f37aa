/*
 * Checks which market a ticker's chart opens on, with a spy in place of the navigation.
 */
import {UtilsManager} from '../core/UtilsManager';
import {VOMarketPrice} from '../model/VOMarketPrice';
import {openPriceChart} from './priceChart';

test('a coin quoted by the thousand opens on the market that has its price', () => {
  const opened = jest.spyOn(UtilsManager.ins, 'gotoKLines').mockReturnValue();
  // The 1000 counts before or after the coin's name.
  for (const s of ['1000PEPE/USDT', 'SHIB1000/USDT', 'BTC/USDT'])
    openPriceChart(Object.assign(new VOMarketPrice(), {s}));
  expect(opened.mock.calls.map(([chart]) => chart!.symbolKind)).toEqual(['futures', 'futures', undefined]);
});
