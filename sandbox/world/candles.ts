/** The candles that an exchange keeps of a pair. They are read off the market's walk, so a closed one never changes. */
import type {Coin} from './coins';
import type {Candle} from './market';
import {between, hashText, wander} from './random';
import type {World} from './world';

const DAY = 86400;
const WEEK = 7 * DAY;
/** The first Monday of 1970. */
const MONDAY = 4 * DAY;
/** How many prices of a candle are looked at. */
const STEPS = 30;

/** These exchanges begin their day at midnight in Shanghai. */
const EASTERN = ['ok', 'huobi', 'bitget'];

export interface CandleQuestion {
  coin: Coin;
  exchange: string;
  futures: boolean;
  /** The length of a candle in seconds. */
  length: number;
  count: number;
  /** The last candle is the one that holds this second. */
  end: number;
}

function startOfCandle(second: number, {length, exchange}: CandleQuestion): number {
  const origin = length === WEEK ? MONDAY : length === DAY && EASTERN.includes(exchange) ? -8 * 3600 : 0;
  return Math.floor((second - origin) / length) * length + origin;
}

/** The busiest coins have been traded longest. */
const ageInDays = ({turnover, seed}: Coin) => Math.round(turnover > 1e9 ? 2500 : between(200, 1200, seed, 6));

export function candlesOf({market, clock}: World, question: CandleQuestion): Candle[] {
  const {coin, exchange, futures, length, count} = question;
  const now = clock.seconds;
  const seed = coin.seed ^ hashText(`${exchange} ${futures}`);

  function candleAt(time: number): Candle {
    const step = length / STEPS;
    const until = Math.min(time + length, now);
    const seconds = Array.from({length: Math.ceil((until - time) / step)}, (_, place) => time + place * step);
    const prices = [...seconds, until].map((second) => market.price(coin.name, second));
    // There are busy days and busy candles, and within a candle the volume only grows.
    const pace = Math.exp(wander(seed, time - clock.start, 0.03)) * between(0.55, 1.4, seed, time / 60) ** 2;
    const volume = (pace * coin.turnover * (until - time)) / DAY / prices[0];
    return {
      time,
      open: prices[0],
      close: prices[prices.length - 1],
      high: Math.max(...prices),
      low: Math.min(...prices),
      volume: Number(volume.toFixed(3)),
    };
  }

  const last = startOfCandle(Math.min(question.end, now), question);
  const listed = clock.start - ageInDays(coin) * DAY;
  return Array.from({length: count}, (_, place) => last - (count - 1 - place) * length)
    .filter((time) => time >= listed)
    .map(candleAt);
}
