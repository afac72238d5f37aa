import {NIM_APPMODEL, Toast} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {errorText} from '../i18n/lookup';
import type {Reply} from '../net/NetManager';
import {postNewest} from '../net/post';
import {ReqAction} from '../net/ReqAction';
import {WebInterfaceManager} from '../net/WebInterfaceManager';

/** How often a price screen in front asks for new prices. */
export const PRICE_POLL = 5000;

/** Prices of the exchange that the user has bound. Of requests that overtake each other the newest counts. */
export const askPrices = (path: string, question: object): Promise<Reply> =>
  postNewest(path, {body: {...question, exchange: NIM_APPMODEL.AuthState.userInfo?.api || PlatformApi.BINANCE}});

/** The reply, or nothing once a refusal has been shown. Rejects when the transport fails. */
export async function askOrShow(path: string, question: object): Promise<Reply | undefined> {
  const reply = await askPrices(path, question);
  if (reply.code === ErrorCode.OK) return reply;
  Toast.show(errorText(reply.code));
  return undefined;
}

/** Refills the ticker list, then runs `done`. Never rejects: a poll's lost answers stay silent for a while. */
export async function loadTickers(question: {future?: boolean; rangeIndex?: number}, done?: () => void): Promise<true> {
  let reply: Reply | undefined;
  try {
    reply = await askOrShow(ReqAction.PricesService, question);
  } catch (error) {
    WebInterfaceManager.pollFailed(error);
  }
  if (reply) {
    WebInterfaceManager.errorCount = 0;
    NIM_APPMODEL.MarketState.parsePricesServicee(reply.data);
    done?.();
  }
  return true;
}
