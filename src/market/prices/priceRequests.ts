import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {PlatformApi} from '../../core/tables/platformApi';
import {errorText} from '../../i18n/lookup';
import {firstAnswer} from '../../net/firstAnswer';
import type {Reply} from '../../net/NetManager';
import {ReqAction} from '../../net/ReqAction';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Toast} from '../../ui/Toast';

interface PriceQuestion {
  strategyKindId?: number;
  future?: boolean;
  /** One of the twelve bands of the day's change. */
  rangeIndex?: number;
}

/** The answers that bring futures prices. A newer question takes the place of an older one, for both senders. */
const isOfFutures = new WeakMap<Promise<Reply>, boolean>();

/** Prices of the exchange that the user has bound. The question's further keys go out in the caller's order. */
export function askPrices(path: string, {strategyKindId, ...question}: PriceQuestion): Promise<Reply> {
  const exchange = NIM_APPMODEL.AuthState.userInfo?.api || PlatformApi.BINANCE;
  const answer = firstAnswer(path, {strategyKindId, exchange, ...question});
  isOfFutures.set(answer, question.future === true);
  return answer;
}

/** Puts the tickers of a reply to `askPrices` into the model, under the market that they are of. */
export function storeTickers(answer: Promise<Reply>, {data}: Reply): void {
  NIM_APPMODEL.MarketState.parsePricesServicee(data, isOfFutures.get(answer));
}

function acceptOrShow(reply: Reply): Reply | undefined {
  if (reply.code === ErrorCode.OK) return reply;
  Toast.show(errorText(reply.code));
  return undefined;
}

/** The reply, or nothing once a refusal has been shown. Rejects when the transport fails. */
export const askOrShow = (path: string, question: PriceQuestion): Promise<Reply | undefined> =>
  askPrices(path, question).then(acceptOrShow);

/** Whether the ticker list was refilled. A poll's lost answers stay silent for a while. */
async function takeTickers(answer: Promise<Reply>): Promise<boolean> {
  const reply = await answer.then(acceptOrShow, (error: unknown) => WebInterfaceManager.pollFailed(error));
  if (!reply) return false;
  WebInterfaceManager.errorCount = 0;
  storeTickers(answer, reply);
  return true;
}

/** An answer that several screens wait for is read, counted and shown once. */
const takings = new WeakMap<Promise<Reply>, Promise<boolean>>();

/** Refills the ticker list and runs `done`, or else `failed`. Never rejects. */
export async function loadTickers(question: PriceQuestion, done?: () => void, failed?: () => void): Promise<true> {
  const answer = askPrices(ReqAction.PricesService, question);
  const taking = takings.get(answer) ?? takeTickers(answer);
  takings.set(answer, taking);
  if (await taking) done?.();
  else failed?.();
  return true;
}
