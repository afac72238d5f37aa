/*
 * Serves candles under three paths that share one handler. A request is checked against the listed
 * coins, the market kind and the known intervals, then turned into a query for the world's candle
 * source, whose rows go out under one-letter keys. The handler reads its own path to tell whether
 * the caller wants one candle or many.
 */
import {numberOf, ok, result, type Routes} from '../api';
import {candlesOf} from '../world/candles';
import {RESULT} from '../world/codes';
import {listedCoin} from '../world/coins';
import {secondsOf} from '../world/market';

const INTERVALS = ['1m', '5m', '15m', '30m', '1h', '2h', '4h', '8h', '12h', '1d', '1w'];

export function addCandles(routes: Routes): void {
  // Candles for the charting page: the newest `limit` that began by `endTime`.
  for (const path of ['v1/kline', 'v1/s/klines/binance', 'v1/s/klines/binance/newest']) {
    routes.open(path, ({symbol, exchange = 'binance', kind = 'spot', interval = '1h', limit, endTime}, {world}) => {
      const futures = kind === 'futures';
      const coin = listedCoin(String(symbol ?? ''), String(exchange), futures);
      const isKnown = (futures || kind === 'spot') && INTERVALS.includes(String(interval));
      // Without this check an unknown interval would reach `secondsOf`, and a missing coin the
      // candle query.
      if (!coin || !isKnown) return result(RESULT.BAD_PARAMETER);
      // The count stays within 1 to 1000: a limit of 5000 becomes 1000, and -5 becomes 1. An
      // `endTime` of 0 means now.
      const candles = candlesOf(world, {
        coin,
        exchange: String(exchange),
        futures,
        length: secondsOf(String(interval)),
        count: path.endsWith('newest') ? 1 : Math.min(1000, Math.max(1, numberOf(limit, 300))),
        end: numberOf(endTime) || world.clock.seconds,
      });
      return ok({
        data: candles.map(({time, open, high, low, close, volume}) => ({
          t: time,
          o: open,
          h: high,
          l: low,
          c: close,
          v: volume,
        })),
      });
    });
  }
}
