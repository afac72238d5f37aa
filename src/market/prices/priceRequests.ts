import {ownExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {errorText} from '../../i18n/lookup';
import {firstAnswer} from '../../net/firstAnswer';
import {takeEarlyPrices} from '../../net/headStart';
import {NetManager, type Call, type Reply} from '../../net/NetManager';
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

/** The question's further keys go out in the caller's order. */
const bodyOf = ({strategyKindId, ...question}: PriceQuestion) => ({
  strategyKindId,
  exchange: ownExchange(),
  ...question,
});

/** Prices of the user's exchange. `sent` is a request for them that is out already. */
function askPrices(path: string, question: PriceQuestion, sent?: Call<Reply>): Promise<Reply> {
  const answer = firstAnswer(path, bodyOf(question), sent);
  isOfFutures.set(answer, question.future === true);
  return answer;
}

/** Puts the tickers of a reply to `askPrices` into the model, under the market that they are of. */
function storeTickers(answer: Promise<Reply>, {data}: Reply): void {
  NIM_APPMODEL.MarketState.parsePricesServicee(data, isOfFutures.get(answer));
}

/** Prices that the page has fetched are in the model when this returns, so that Home is first drawn with its rows. */
export async function loadFirstTickers(): Promise<Reply | undefined> {
  const question = {future: true};
  const early = takeEarlyPrices(NetManager.HTTPURL + ReqAction.PricesService, JSON.stringify(bodyOf(question)));
  if (early.reply) {
    NIM_APPMODEL.MarketState.parsePricesServicee(early.reply.data, question.future);
    return early.reply;
  }
  const answer = askPrices(ReqAction.PricesService, question, early.call);
  const reply = await answer;
  if (reply.code !== ErrorCode.OK) return undefined;
  storeTickers(answer, reply);
  return reply;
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
