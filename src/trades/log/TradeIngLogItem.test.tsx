/*
 * Checks through the rendered entry which layout an order gets and what a tap adds to it. Each
 * case names the texts seen at first, those that come with the tap and those that must stay away,
 * so it covers the choice of row and its folding together.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';
import {Provider} from 'react-redux';

import {store} from '../../core/store/store';
import {VVUziriraLog} from '../../model/infoRecords';
import {startTest} from '../testing';
import {TradeIngLogItem} from './TradeIngLogItem';

beforeEach(startTest);

/**
 * `fields` comes last and overrides the defaults. A time of 60 seconds is the `Jan 1 00:01:00` by
 * which the tests find the row.
 */
const order = (fields: object) =>
  Object.assign(new VVUziriraLog(), {symbol: 'BTCUSDT', kind: 205, time: 60, price: 10, quantity: 2}, fields);
/**
 * The prices 10 and 11 tell the two orders apart on the screen.
 */
const group = (strategy_kind_id: number) => ({
  list: ['BTCUSDT', 'ETHUSDT'].map((symbol, place) => order({symbol, strategy_kind_id, price: 10 + place})),
});

const PAGE = {timeZone: 'UTC+0', isAllSymbol: true, isMarked: false, colourRule: 1, showModal: jest.fn()};

test.each([
  ['an order with a list of one', {strategy_kind_id: 6, list: [order({price: 77})]}, ['$10 $0.00'], [], []],
  ['a group', group(107), ['BTC/ETH', '+$10 $0.00'], ['+$11 $0.00'], []],
  ['a group of an infinite grid', group(4), ['+$11 $0.00'], [], []],
  [
    'a closing order on futures',
    {strategy_kind_id: 219},
    ['High:', 'Manual'],
    ['Exit:', 'Leverage:', 'Parameters'],
    [],
  ],
  ['an opening order on spot', {strategy_kind_id: 61, kind: 2}, ['Entry:'], ['Timeframe:'], ['High:', 'Leverage:']],
])('%s shows its lines, and more of them after a tap', (_what, fields, atFirst, afterTap, never) => {
  const shown = (texts: string[]) => texts.filter((text) => screen.queryByText(text));
  const page = {...PAGE, isHideParams: false};
  render(
    <Provider store={store}>
      <TradeIngLogItem {...page} entry={order(fields)} />
    </Provider>,
  );
  // Asks for the later texts too, so one that shows too early fails the case.
  expect(shown([...atFirst, ...afterTap, ...never])).toEqual(atFirst);
  fireEvent.press(screen.getByText('Jan 1 00:01:00'), {nativeEvent: {}});
  expect(shown([...afterTap, ...never])).toEqual(afterTap);
});

test('the timeframe of a private copy stays covered', () => {
  const entry = order({strategy_kind_id: 61, kind: 2, factors: {period: '30m'}});
  render(
    <Provider store={store}>
      <TradeIngLogItem {...PAGE} isHideParams entry={entry} />
    </Provider>,
  );
  fireEvent.press(screen.getByText('Jan 1 00:01:00'), {nativeEvent: {}});
  // `expect.anything()` refuses null, so the covering words must really be there.
  expect([screen.queryByText('30m'), screen.queryByText('Non public')]).toEqual([null, expect.anything()]);
});
