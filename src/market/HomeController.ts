import {NIM_APPMODEL} from '../core/registry';
import {PlatformApi} from '../core/tables/platformApi';
import {post} from '../net/post';
import type {Reply} from '../net/NetManager';

/** Requests and actions of the home screen and of the price lists. */
export class HomeController {
  /** The first prices of a start, of the user's exchange. Resolves with nothing when the service refuses. */
  static async getInitNewPricesService(): Promise<Reply | undefined> {
    const exchange = NIM_APPMODEL.AuthState.userInfo?.api || PlatformApi.BINANCE;
    const reply = await post('v2/nas/auth/market/prices', {body: {exchange, future: true}});
    if (reply.code !== 0) return undefined;
    NIM_APPMODEL.MarketState.parsePricesServicee(reply.data);
    NIM_APPMODEL.MarketState.readMyMarketPrice();
    return reply;
  }
}
