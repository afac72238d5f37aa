/** Figures of each coin's candles. Both give the raw reply, whatever its code. */
import type {Reply} from '../net/NetManager';
import {post} from '../net/post';
import {routes_path} from '../net/routes';

interface MarketBody {
  exchange: string;
  future: boolean;
}

/** Rows of `s` (the coin) and `a` (its average true range), among others. */
export const V1_S_KLINES_INDICATORS = (body: MarketBody): Promise<Reply> =>
  post(routes_path.v1_s_klines_indicators, {body});
