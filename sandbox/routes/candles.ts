import {numberOf, ok, result, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinOf} from '../world/coins';
import {secondsOf} from '../world/market';

export function addCandles(routes: Routes): void {
  // Candles for the chart page: the newest `limit` before `endTime`.
  for (const path of ['v1/kline', 'v1/s/klines/binance', 'v1/s/klines/binance/newest']) {
    routes.open(path, ({symbol, interval, limit, endTime}, {world: {market, clock}}) => {
      if (!coinOf(String(symbol ?? ''))) return result(RESULT.BAD_PARAMETER);
      const count = path.endsWith('newest') ? 1 : Math.min(1000, Math.max(1, numberOf(limit, 300)));
      const end = Math.min(clock.seconds, numberOf(endTime) || clock.seconds);
      const candles = market.candles(String(symbol), secondsOf(String(interval ?? '1h')), count, end);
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
