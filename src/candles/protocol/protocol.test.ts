/*
 * Checks that what the app writes for the charting page is read back as it was meant. Scripts go
 * through `followScript` into a widget that only records its calls, address values go out and back
 * through the query functions, and symbols are turned into the pairs to ask for. No page or
 * network takes part.
 */
import {readQuery, writeQuery, type PageQuery} from './query';
import {actionScript, createStudyScript, followScript, fontSizeScript, removeStudyScript} from './scripts';
import {pairsToAsk} from './symbols';

/**
 * One flat list holds each call's name followed by its values, so an empty list means that the
 * script did nothing.
 */
function callsOf(script: string): unknown[] {
  const calls: unknown[] = [];
  const note =
    (name: string) =>
    (...values: unknown[]) =>
      void calls.push(name, ...values);
  followScript(script, {
    onChartReady: note('ready'),
    applyOverrides: note('override'),
    activeChart: () => ({createStudy: note('create'), removeEntity: note('remove'), executeActionById: note('act')}),
  });
  return calls;
}

/**
 * Put in unescaped, this would end the string and the call; `JSON.stringify` has to escape the
 * quotes, the backslash and the line break.
 */
const SLY = '"); alert("\\1\n';

// The last four texts each leave the known form in one place: a second statement, an expression as
// value, an escape that JSON lacks, and another method.
test.each([
  [removeStudyScript(SLY), ['remove', SLY]],
  [actionScript('chartReset'), ['act', 'chartReset']],
  [fontSizeScript(9), ['override', {'scalesProperties.fontSize': 9}]],
  [createStudyScript('Williams %R'), ['create', 'Williams %R', false]],
  [createStudyScript('Volume', true), ['create', 'Volume', true]],
  [`${actionScript('chartReset')};alert(1)`, []],
  ['tvWidget.activeChart().removeEntity("a"+alert(1)+"b")', []],
  ['tvWidget.activeChart().removeEntity("\\x")', []],
  ['tvWidget.activeChart().constructor("a")', []],
])('the page reads %j as %j', (script, calls) => expect(callsOf(script)).toEqual(calls));

test('values come out of the query as they went in, and add no others', () => {
  // "&", "=", "#", "+" and "%" all have a meaning of their own in an address.
  const query = {symbol: 'A&apiUrl=https://other#', timezone: 'Etc/GMT+5', name: '{"a":"%R 中"}'} as PageQuery;
  expect(readQuery(`?${writeQuery(query)}`)).toEqual(query);
});

test.each([
  ['BTC', 'binance', 'spot', ['BTCUSDT']],
  ['ok:ETH/USDT', 'ok', 'futures', ['ETHUSDT']],
  ['1000PEPEUSDT', 'binance', 'futures', ['1000PEPEUSDT']],
  ['binance:PEPE/USDT', 'binance', 'futures', ['1000PEPEUSDT']],
  ['PEPEUSDT', 'ok', 'futures', ['PEPEUSDT']],
  ['SHIB', 'bybit', 'futures', ['SHIB1000USDT']],
  ['SHIB1000USDT', 'bybit', 'futures', ['SHIB1000USDT']],
  ['1000PEPE', 'binance', 'spot', ['1000PEPEUSDT', 'PEPEUSDT']],
])('for %s on %s %s the page asks for %j', (symbol, exchange, kind, pairs) =>
  expect(pairsToAsk(symbol, exchange, kind)).toEqual(pairs),
);
