/*
 * Checks the texts that the posters show: rates, names and run times of bots, readable links, the
 * profit chart's title and the best strategy's label. The helpers take their manager from the
 * registry, so it is filled before each test.
 */
import {StrategySettings} from '../../ui/managers/StrategySettings';
import {fillRegistry} from '../../core/registry';
import {LANAGER_STR, LANAGER_STR_EN} from '../../i18n/lookup';
import {VOBotStrategy} from '../../model/VOBotStrategy';
import {coloursOf} from '../../ui/theme/colours';
import {runTime, symbolName, totalRate} from './botResult';
import type {ResultBot} from './botResult';
import {apyLabel, apyText, parseLineOption} from './profitPoster';
import {readableLink} from './ShareBottomPnl';

beforeEach(() => {
  // A stand for the one colour function, added to real StrategySettings, so names and separators
  // come from the real tables.
  const colours = {getUpDownColor: (value: number) => (value > 0 ? 'rise' : 'fall')};
  const NIM_COMMONMANAGER = Object.assign(new StrategySettings(), colours) as never;
  fillRegistry({LANAGER_STR, NIM_COMMONMANAGER});
});

/**
 * The given fields are spread last, so a test may replace the kind. The cast lets it leave out
 * fields that its helper does not read.
 */
const bot = (fields: object) => ({strategy: {kind: 2}, ...fields}) as ResultBot;

// 2 and 3 on 40 make 12.5 percent. The sign is chosen before rounding, so 0.001 on 100 still reads
// with a plus.
test.each([
  [{gains: 2, i: 3, m: 0}, '0.00%'],
  [{gains: 2, i: 3, m: 40}, '+12.50%'],
  [{gains: -1, i: 0, m: 3}, '-33.33%'],
  [{gains: 0.001, i: 0, m: 100}, '+0.00%'],
])('a bot’s rate of %j reads %s', (fields, text) => {
  expect(totalRate(bot(fields))).toBe(text);
});

// Kind 2 takes the path for one pair, which drops USDT and adds it again after a slash; the other
// two join their coins with the separator of their kind.
test.each([
  [2, 'BTCUSDT', 'BTC/USDT'],
  [7, 'BTCUSDT/ETHUSDT', 'BTC|ETH'],
  [107, 'BTCUSDT/ETHUSDT', 'BTC/ETH'],
])('a bot of kind %i on %s is named %s', (kind, symbol, name) => {
  expect(symbolName(bot({symbol, strategy: {kind}}))).toBe(name);
});

test('the run time ends where the bot was stopped', () => {
  const createTime = 1_700_000_000;
  // 273959 seconds in all; the last 59 do not fill a minute and are dropped.
  const long = ((3 * 24 + 4) * 60 + 5) * 60 + 59;
  expect(runTime(bot({createTime, stopTime: createTime + long}))).toBe('3days 4Hr 5Min');
  // Without a stop time the run lasts until now, and 20 seconds leave ample room before the first
  // full minute.
  expect(runTime(bot({createTime: Math.floor(Date.now() / 1000) - 20}))).toBe('0Min');
});

test.each([
  ['https://www.korvane.test/s?code=AB', 'korvane.test/s?code=AB'],
  ['https://korvane.test/s?code=AB', 'korvane.test/s?code=AB'],
  ['http://localhost/s?code=AB', 'http://localhost/s?code=AB'],
])('people read the link %s as %s', (link, text) => {
  expect(readableLink(link)).toBe(text);
});

test('the profit’s total is cut, and about seven dates are shown', () => {
  const dates = (count: number) => Array.from({length: count}, String);
  const read = (totalGains: number, count: number) => {
    const {title, xAxis} = parseLineOption({totalGains, xAxisData: dates(count)}, coloursOf('dark'), LANAGER_STR_EN);
    return [(title as {text: string}).text, (xAxis as {axisLabel: {interval: number}}).axisLabel.interval];
  };
  // 12.567 is cut to 12.56 where rounding would give 12.57, and a minus goes before the dollar
  // sign. Thirty dates give an interval of 4, six give 0.
  expect([read(12.567, 30), read(-3, 6), read(0, 0)]).toEqual([
    ['+$12.56', 4],
    ['-$3', 0],
    ['$0.00', 0],
  ]);
});

test('the best strategy is named with its yield; without one there is no name', () => {
  const best = Object.assign(new VOBotStrategy(), {id: 13, apy: 0.4567});
  expect([apyText(best), apyLabel(best, LANAGER_STR_EN)]).toEqual(['45.67%', 'Spot AI Grid Annualized']);
  // A fresh entry stands for a catalogue without strategies, the case in which the band has only
  // the general label to show.
  const none = new VOBotStrategy();
  expect([apyText(none), apyLabel(none, LANAGER_STR_EN)]).toEqual(['0.00%', 'Annualized']);
});
