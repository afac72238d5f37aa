/*
 * Requests one page of coins by platform, period, keyword and sort order; apart from symbol, the
 * fields of a row are untyped.
 */
import type {Reply} from '../../net/NetManager';
import {post} from '../../net/post';
import {routes} from '../../net/routes';

export interface CoinRow {
  symbol: string;
  [figure: string]: unknown;
}

export const ai_coin_request = (body: {
  platform: string;
  quantity: number;
  period: string;
  pageNum: number;
  keyword: string;
  sort: {field: string; desc: -1 | 0 | 1}[];
}) => post<Reply & {data: CoinRow[]; count: number}>(routes.ai_coin, {body});
