/** All that the page knows of the candle service: its path, and the form of its requests and replies. */
import {pairsToAsk} from '../protocol/symbols';
import type {Candle} from '../studies/series';

export interface CandleMarket {
  exchange: string;
  kind: string;
  symbol: string;
  /** Minutes, "1D" or "1W". */
  interval: string;
}

interface CandlePage {
  /** Those that have a price. */
  candles: Candle[];
  /** When the first one began, with a price or without; not-a-number where the history begins. */
  start: number;
}

/** The newest `limit` candles, oldest first; with `before`, of those that began before that millisecond. */
export type AskCandles = (limit: number, before?: number) => Promise<CandlePage>;

export class UnknownPair extends Error {}

const PATH = 'v1/kline';
const BAD_PARAMETER = 10001;
const TIME_LIMIT = 15000;

function intervalCode(interval: string): string {
  const minutes = Number(interval);
  if (!minutes) return interval.toLowerCase();
  return minutes < 60 ? `${minutes}m` : `${minutes / 60}h`;
}

type Row = Record<string, unknown> | null;

/** A candle without a price is left out. */
function candlesOf(rows: Row[]): Candle[] {
  const candles = rows
    .map((row) => {
      const [t, open, high, low, close, volume] = [...'tohlcv'].map((key) => parseFloat(String(row?.[key])));
      return {timestamp: t * 1000, open, high, low, close, volume: volume || 0};
    })
    .filter((candle) => Object.values(candle).every(Number.isFinite));
  const isInOrder = candles.every(({timestamp}, place) => place === 0 || timestamp > candles[place - 1].timestamp);
  if (!isInOrder) throw new Error('The candles are damaged');
  return candles;
}

async function post(apiUrl: string, body: object): Promise<Row[]> {
  if (!/^https?:\/\//i.test(apiUrl)) throw new Error('The candle service has no web address');
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), TIME_LIMIT);
  try {
    const answer = await fetch(apiUrl.replace(/\/?$/, `/${PATH}`), {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify(body),
      credentials: 'omit',
      signal: request.signal,
    });
    if (!answer.ok) throw new Error(`The candle service answered ${answer.status}`);
    const {code, data} = await answer.json();
    if (code === BAD_PARAMETER) throw new UnknownPair();
    // The service may send null for an empty list.
    const rows = data === null ? [] : data;
    if (code !== 0 || !Array.isArray(rows)) throw new Error(`The candle service refused with ${code}`);
    return rows;
  } finally {
    clearTimeout(timer);
  }
}

/** Asks for the candles of one market, and stays with the first name of its pair that brings some. */
export function candleService(apiUrl: string, {exchange, kind, symbol, interval}: CandleMarket): AskCandles {
  let pairs = pairsToAsk(symbol, exchange, kind);
  let hasPrices = false;
  return async (limit, before) => {
    const endTime = before === undefined ? undefined : before / 1000 - 1;
    for (const pair of pairs) {
      try {
        const body = {exchange, kind, symbol: pair, interval: intervalCode(interval), limit, endTime};
        const rows = await post(apiUrl, body);
        const candles = candlesOf(rows);
        if (candles.length > 0) {
          pairs = [pair];
          hasPrices = true;
        }
        // Once it had some, these are quiet minutes, or the time before the coin's first trade.
        if (rows.length > 0 && !hasPrices) throw new Error('No candle has a price');
        return {candles, start: parseFloat(String(rows[0]?.t)) * 1000};
      } catch (error) {
        if (!(error instanceof UnknownPair)) throw error;
      }
    }
    throw new UnknownPair();
  };
}
