/*
 * Drives the chart component through a mocked web view, and calls the page's named functions
 * directly. The mock gathers each posted message, parsed, in `mockPage.sent`, and `mockPage.say`
 * speaks as the page would. The component posts nothing until a test says 'ready'. The tests share
 * `sent` and don't empty it, so the one that expects it empty must stay first.
 */
import {act, render} from '@testing-library/react-native';
import {createRef} from 'react';

import {APP} from './ChartView';
import type {ChartHandle} from './ChartView';
import {withFunctions} from './page/functions';
import {pageFunction} from './protocol';

const mockPage = {sent: [] as any[], say: (_message: object) => {}};

// Jest lifts this call above the imports, and lets its factory use an outer variable only when the
// name starts with `mock`.
jest.mock('../../platform/webview', () => {
  const {useImperativeHandle} = jest.requireActual('react');
  return {
    PlatformWebView({ref, onMessage}: any) {
      mockPage.say = (message) => onMessage(JSON.stringify(message));
      useImperativeHandle(ref, () => ({
        postMessage: (text: string) => mockPage.sent.push(JSON.parse(text)),
      }));
      return null;
    },
  };
});

const option = (value: number) => ({series: [{type: 'line', data: [value]}]});
const values = () =>
  mockPage.sent.filter(({type}) => type === 'option').map((message) => message.option.series[0].data[0]);

test('the page gets the latest option once it is ready, each real change, and all of it again after a reload', async () => {
  const chart = createRef<ChartHandle>();
  const screen = render(<APP ref={chart} option={option(1)} />);
  screen.rerender(<APP ref={chart} option={option(2)} />);
  expect(mockPage.sent).toEqual([]);
  act(() => mockPage.say({type: 'ready'}));
  screen.rerender(<APP ref={chart} option={option(2)} />);
  screen.rerender(<APP ref={chart} option={option(3)} />);
  // Value 1 was replaced before the page was ready, and the repeated 2 gave the same JSON text, so
  // neither is posted.
  expect(values()).toEqual([2, 3]);

  // This call is still open when the reload drops it, so it must settle without a value.
  const left = chart.current!.getInstance('getWidth');
  act(() => chart.current!.reloadWebview());
  await expect(left).resolves.toBeUndefined();
  act(() => mockPage.say({type: 'ready'}));
  expect(values()).toEqual([2, 3, 3]);
  // The system loaded the page again.
  act(() => mockPage.say({type: 'ready'}));
  expect(values()).toEqual([2, 3, 3, 3]);
});

test('answers and tooltip events find their way back', async () => {
  const chart = createRef<ChartHandle>();
  const touched = jest.fn();
  render(<APP ref={chart} option={option(1)} tooltipEvent={touched} />);
  act(() => mockPage.say({type: 'ready'}));
  const width = chart.current!.getInstance('getWidth');
  mockPage.say({type: 'result', id: mockPage.sent.at(-1).id, value: 390});
  await expect(width).resolves.toBe(390);
  mockPage.say({type: 'event', data: {name: 'ORDER_CLICK', value: '4'}});
  expect(touched).toHaveBeenCalledWith({name: 'ORDER_CLICK', value: '4'});
});

test('only named functions come to life; texts of the service stay texts', () => {
  const text = 'function () { return alert(1); }';
  const drawn = withFunctions(
    {label: text, formatter: {pageFunction: 'constructor'}, axis: [{formatter: pageFunction('moneyAxis')}]},
    {variables: {isCn: true, moneyUnits: ['', '万', '亿']}},
  ) as any;
  expect(drawn.label).toBe(text);
  // Plain objects inherit `constructor`, so only a lookup among own names turns it down.
  expect(drawn.formatter).toBeUndefined();
  // Digits are cut, not rounded: 1234567 / 10000 is 123.4567 and shows 123.4. A negative amount
  // stays under both thresholds and is only grouped.
  expect([1234567, 12345, -1234.5, 321987654].map(drawn.axis[0].formatter)).toEqual([
    '123.4万',
    '1.2万',
    '-1,234.5',
    '3.2亿',
  ]);
});

test('names in a tooltip are shown, not run', () => {
  const {formatter} = withFunctions({formatter: pageFunction('orderTip')}, {variables: {}}) as any;
  // The formatter's own `<div>` and `<br/>` don't match this pattern.
  expect(formatter([{axisValue: '"><img>', seriesName: '<b>', value: 1}])).not.toMatch(/<img|<b>/);
});
