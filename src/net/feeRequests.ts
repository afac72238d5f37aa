import {div} from '../core/helpers/decimals';
import {boundExchange} from '../core/helpers/userExchange';
import {LANAGER_STR, NIM_APPMODEL, NIM_NETMANAGER, Toast} from '../core/registry';
import {errorText} from '../i18n/lookup';
import type {CommonState} from '../model/CommonState';
import {fitted} from '../model/fitting';
import {Action} from './Action';
import {NetFailure} from './NetFailure';
import type {Reply} from './NetManager';
import {post} from './post';
import {resultOfWrite, tellFailure, type RespWrite} from './writes';

type FeeReply = Reply & {exSpotRate: number; exFutureRate: number};

/** What visitors' back-tests reckon with, as a fraction: they have no account that pays anything. */
const VISITORS_FEE = 0.0004;

/** Counts the saves, as a load that one has overtaken may bring the older rate. */
let saves = 0;

const asFraction = (percent: unknown): number | undefined => {
  const rate = fitted(NaN, percent);
  return rate >= 0 ? div(rate, 100) : undefined;
};

/** Keeps what is known of the fees, which belong to the exchange of the user's key. */
function keep(fees: Partial<Pick<CommonState, 'exSpotfee' | 'exFuturefee'>>): void {
  const {CommonState} = NIM_APPMODEL;
  const feeExchange = boundExchange();
  const none = CommonState.feeExchange !== feeExchange && {exSpotfee: undefined, exFuturefee: undefined};
  Object.assign(CommonState, none, fees, {feeExchange});
}

async function load(): Promise<FeeReply> {
  const [exchange, before] = [boundExchange(), saves];
  const reply = await post<FeeReply>(Action.exFeeRate, {body: {}});
  if (reply.code === 0 && before === saves && exchange === boundExchange()) {
    keep({exSpotfee: asFraction(reply.exSpotRate), exFuturefee: asFraction(reply.exFutureRate)});
  }
  return reply;
}

/** The user's exchange fees in percent; nothing when refused. Back-tests reckon with them from here on. */
export async function getExFeeRate() {
  const reply = await load();
  if (reply.code === 0) return reply;
  Toast.show(errorText(reply.code));
  return undefined;
}

/** Sets a fee, in percent, of the spot or of the futures market. A failure is told. */
export async function setExFeeRate(exRate: number | string, spot: boolean | number): Promise<RespWrite> {
  const result = await resultOfWrite('setting', post(Action.setExFeeRate, {body: {spot, exRate}}));
  if (!result.failure || result.isUnanswered) {
    saves += 1;
    // Without an answer nobody knows which rate holds now: the next back-test asks.
    keep({[spot ? 'exSpotfee' : 'exFuturefee']: result.isUnanswered ? undefined : div(exRate, 100)});
  }
  void tellFailure(result);
  return result;
}

/** What the account pays for an order on its exchange, as a fraction; nothing while that isn't known. */
export function knownFee(isSpot: boolean): number | undefined {
  if (!NIM_APPMODEL.isLogin && !NIM_NETMANAGER.cookie) return VISITORS_FEE;
  const {exSpotfee, exFuturefee, feeExchange} = NIM_APPMODEL.CommonState;
  if (feeExchange !== boundExchange()) return undefined;
  return isSpot ? exSpotfee : exFuturefee;
}

/** The same for a back-test, which waits for it. Rejects with the text to show: no other fee will do. */
export async function feeForTest(isSpot: boolean): Promise<number> {
  if (knownFee(isSpot) === undefined) await load().catch(() => {});
  const fee = knownFee(isSpot);
  if (fee === undefined) throw new NetFailure(LANAGER_STR('backtest_no_fee'), false);
  return fee;
}
