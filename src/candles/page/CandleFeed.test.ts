/*
 * Checks how candles are loaded, polled, paused and recovered after trouble, and how times and
 * volumes are written. `openFeed` plays both ends of a feed: a service behind a replaced `fetch`,
 * and a chart that collects what is handed on. The tests change the service between steps, let
 * fake time pass, and then compare the chart or the number of requests.
 */
import type {Candle} from '../studies/series';
import {CandleFeed, type Trouble} from './CandleFeed';
import {candleService} from './candleService';
import {setVolumeUnits, shortNumber, standardHours, timeText} from './figures';

const MINUTE = 60000;
/**
 * The async form also lets promises settle, so `pass(0)` is enough for a reply without delay to
 * arrive.
 */
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

/** A service of minute candles, each of which closes at the last second that it has seen. */
function openFeed(symbol = 'BTC') {
  // The clock starts at minute 1000, so the open candle is that of minute 1000.
  jest.useFakeTimers({now: 1000 * MINUTE});
  const service = {
    asked: 0,
    delay: 0,
    begins: 500,
    reply: undefined as object | undefined,
    // Candles of a quiet minute are still sent, but with a null close.
    isQuiet: (_minute: number) => false,
  };
  // A page ends with the minute of `endTime`, in seconds, or with the present one. At minute 1000
  // a limit of 300 gives minutes 701 to 1000, less those before `begins`.
  globalThis.fetch = (async (_: string, {body}: {body: string}) => {
    const now = Date.now() / 1000;
    const {symbol: pair, limit, endTime = now} = JSON.parse(body);
    service.asked++;
    const data = Array.from({length: limit}, (_none, place) => (Math.floor(endTime / 60) - limit + 1 + place) * 60)
      .filter((t) => t >= service.begins * 60)
      .map((t) => ({t, o: 1, h: 1, l: 1, c: service.isQuiet(t / 60) ? null : String(Math.min(t + 60, now)), v: 1}));
    // A fixed reply goes before all else. Since only these pairs are known, '1000PEPE' has to be
    // asked for under another name than its own.
    const reply = service.reply ?? (['BTCUSDT', 'PEPEUSDT'].includes(pair) ? {code: 0, data} : {code: 10001});
    // The reply is made before the wait, so a late answer holds the data of the time of asking.
    if (service.delay) await new Promise((resolve) => setTimeout(resolve, service.delay));
    return {ok: true, json: async () => reply};
  }) as unknown as typeof fetch;

  const chart = {candles: [] as Candle[], trouble: undefined as Trouble | undefined, loads: 0};
  const feed = new CandleFeed(candleService('http://host/', {exchange: 'ok', kind: 'spot', symbol, interval: '1'}), {
    first: (candles) => Object.assign(chart, {candles, loads: chart.loads + 1}),
    // A candle with the timestamp of the last one replaces it; a newer one is added.
    live(candle) {
      if (candle.timestamp === chart.candles.at(-1)?.timestamp) chart.candles.pop();
      chart.candles.push(candle);
    },
    trouble: (trouble) => (chart.trouble = trouble),
  });
  const older = () => feed.older(chart.candles[0].timestamp, (candles) => chart.candles.unshift(...candles));
  /** Whether every candle but the open one has its final close, at which the next one begins. */
  const isUnbroken = () =>
    chart.candles.slice(1).every(({timestamp}, i) => timestamp === chart.candles[i].close * 1000);
  return {feed, chart, service, older, isUnbroken};
}

afterEach(() => jest.useRealTimers());

// A pause of 20 minutes is filled by live candles, so `first` runs once. One of 400 is longer than
// a page of 300, and the feed has to start again with a second load.
test.each([
  ['no pause', 0, 1],
  ['a pause that one page fills', 20 * MINUTE, 1],
  ['a pause longer than a page', 400 * MINUTE, 2],
])('candles get their final values and follow without a gap, after %s', async (_, pause, loads) => {
  const {feed, chart, service, isUnbroken} = openFeed();
  feed.resume();
  await pass(1.5 * MINUTE);
  feed.pause();
  const {asked} = service;
  await pass(pause);
  expect(service.asked).toBe(asked);
  feed.resume();
  await pass(0);
  // No time passes after `resume`, so a last close equal to the present second shows that it asks
  // at once.
  expect([isUnbroken(), chart.candles.at(-1)?.close, chart.loads]).toEqual([true, Date.now() / 1000, loads]);
});

test('older candles come after a failure too, repeat none, and end with the history', async () => {
  const {feed, chart, service, older, isUnbroken} = openFeed();
  feed.resume();
  await pass(0);
  service.reply = {code: 7};
  older();
  await pass(0);
  expect([chart.trouble, chart.candles.length]).toEqual(['failed', 300]);
  service.reply = undefined;
  await pass(2000);
  older();
  await pass(0);
  // Minutes 500 to 1000, both included, are 501 candles; a repeated one would raise the count.
  expect([chart.trouble, chart.candles.length, isUnbroken()]).toEqual([undefined, 501, true]);
});

// Null data counts as an empty history, but data left out, or a candle with a close and no high,
// counts as a broken reply.
test.each([
  [{code: 10001}, 'unknown'],
  [{code: 0, data: []}, 'empty'],
  [{code: 0, data: null}, 'empty'],
  [{code: 0, data: [{t: 60, o: 1, h: null, l: 1, c: 1}]}, 'failed'],
  [{code: 0}, 'failed'],
])('the reply %j is told as %s, until the service recovers', async (reply, trouble) => {
  const {feed, chart, service} = openFeed('1000PEPE');
  service.reply = reply;
  feed.resume();
  await pass(0);
  expect([chart.trouble, chart.loads]).toEqual([trouble, 0]);
  service.reply = undefined;
  await pass(2000);
  expect([chart.trouble, chart.loads]).toEqual([undefined, 1]);
});

test('a candle without a price is left out, and a history that begins with null isn’t asked for again', async () => {
  const {feed, chart, service, older} = openFeed();
  const candle = {t: 120, o: 1, h: 1, l: 1, c: 1};
  // The candle with a null close and the null entry both drop out, which leaves minutes 2 and 4.
  service.reply = {code: 0, data: [candle, {...candle, t: 180, c: null}, null, {...candle, t: 240}]};
  feed.resume();
  await pass(0);
  expect(chart.candles.map(({timestamp}) => timestamp)).toEqual([2 * MINUTE, 4 * MINUTE]);
  service.reply = {code: 0, data: null};
  older();
  await pass(0);
  service.reply = {code: 0, data: [candle]};
  service.asked = 0;
  await pass(2000);
  // The single request is the regular poll; a second would mean that the history was asked for
  // again.
  expect([chart.trouble, service.asked]).toEqual([undefined, 1]);
});

test.each([
  ['the history goes on before it', 200, 501],
  ['the history begins with it', 500, 300],
])('a page of minutes in which nobody traded is passed over: %s', async (_case, begins, count) => {
  const {feed, chart, service, older} = openFeed();
  // The first page is minutes 701 to 1000 and the next, 401 to 700, has no price at all. With a
  // history from 200 the feed must go on to 200 to 400, 201 more candles; with one from 500 the
  // 300 stay alone.
  Object.assign(service, {begins, isQuiet: (minute: number) => minute > 400 && minute <= 700});
  feed.resume();
  await pass(0);
  older();
  await pass(4000);
  expect([chart.trouble, chart.candles.length]).toEqual([undefined, count]);
  service.asked = 0;
  await pass(2000);
  expect(service.asked).toBe(1);
});

test('a service that has candles without a price for all time before a coin isn’t asked for ever', async () => {
  const {feed, service, older} = openFeed();
  // Pages without a price never run out here, so the feed has to give up by itself within the two
  // minutes.
  Object.assign(service, {begins: -Infinity, isQuiet: (minute: number) => minute <= 700});
  feed.resume();
  await pass(0);
  older();
  await pass(2 * MINUTE);
  service.asked = 0;
  await pass(2000);
  expect(service.asked).toBe(1);
});

test('minutes in which nobody trades are no failure', async () => {
  const {feed, chart, service} = openFeed();
  feed.resume();
  await pass(0);
  // The candle of minute 1000 keeps its price, and none of the five minutes after it adds one.
  service.isQuiet = (minute) => minute > 1000;
  await pass(5 * MINUTE);
  expect([chart.trouble, chart.candles.length]).toEqual([undefined, 300]);
});

test('a closed feed hands on no late answer', async () => {
  const {feed, chart, service} = openFeed();
  service.delay = 500;
  feed.resume();
  feed.close();
  await pass(MINUTE);
  // One request was under way at `close`; the count shows that polling ended as well.
  expect([chart.loads, service.asked]).toEqual([0, 1]);
});

// Daylight saving is left out, hence 10 for Sydney, and the half hour of Kolkata is cut off. Zones
// named "Etc/GMT+5" lie behind UTC in spite of their sign.
test.each([
  ['Europe/Berlin', 1],
  ['Australia/Sydney', 10],
  ['Asia/Kolkata', 5],
  ['Etc/GMT+5', -5],
  ['', -4],
])('the axis writes the times of %j at %i hours, as the app does', (zone, hours) =>
  expect(standardHours(zone)).toBe(hours),
);

// The units are shared by the whole module, so the English ones must be checked before they are
// replaced. The largest unit that fits is used: 4.2e12 / 1e8 = 42000.
test('volumes are shortened in English words, or in those that the app hands over', () => {
  const volumes = ['999', -1234.5, 37554000, 4.2e12];
  expect(volumes.map(shortNumber)).toEqual(['999', '-1.23K', '37.55M', '4.2T']);
  setVolumeUnits('[[100000000,"億"],[10000,"万"]]');
  expect(volumes.map(shortNumber)).toEqual(['999', '-1234.5', '3755.4万', '42000億']);
});

test.each([
  ['30', -8, 0, '01/03 16:00'],
  ['1D', -8, 0, '02/03/2026'],
  ['1D', 14, 0, '02/03/2026'],
  ['1D', -8, 8, '02/03/2026'],
  ['1W', -8, 0, '02/03/2026'],
])('a candle of %s has the user’s time %i, or the date of its exchange at %i', (interval, user, exchange, text) => {
  // Midnight at the exchange: with 8 hours it is 16:00 UTC of the day before. Daily and weekly
  // candles must show the exchange's date whatever the user's zone, while that of 30 minutes moves
  // back 8 hours to 16:00.
  const midnight = Date.UTC(2026, 2, 2, -exchange);
  expect(timeText(midnight, {user, exchange}, interval, true)).toBe(text);
});
