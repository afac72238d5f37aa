/** Reads that put their answers into the store. Each tells its own failure, and gives nothing without an answer. */
import {ownExchange} from '../core/helpers/userExchange';
import {store} from '../core/registry';
import {setMarketPrices} from '../core/store/slices/global';
import {
  setIndicatorFactorList,
  setIndicatorSignalList,
  setPatternFactorList,
  setPatternSignalList,
  setPriceSignalList,
  setTodayKline,
} from '../core/store/slices/signal';
import {ErrorCode} from '../core/tables/errorCodes';
import {entriesOf, shapedLike} from '../model/fitting';
import {Price24hVO} from '../model/Price24h';
import {Factor, MyFactorConf, Res_data_v2_as_signal_robot_list, TradeData} from '../model/signals/signalRecords';
import type {Reply} from '../net/NetManager';
import {postNewest} from '../net/post';
import {global, routes_path} from '../net/routes';
import {showCode, showFailure} from '../net/standardCourse';
import {FACTOR_KIND, factorNameKey} from './factors';
import {v2_as_auth_factor_list, v2_as_signal_robot_list} from './signalRequests';

export type SignalRecord = Res_data_v2_as_signal_robot_list;

/** The question for the user's indicator signals. */
export const INDICATOR_SIGNALS = {kind: 1, factorKind: FACTOR_KIND.INDICATOR};

/** Hands a success to `take`, and tells anything else. */
export async function answered<R extends Reply>(request: Promise<R>, take: (reply: R) => void): Promise<R | undefined> {
  try {
    const reply = await request;
    if (reply.code === ErrorCode.OK) take(reply);
    else showCode(reply.code);
    return reply;
  } catch (error) {
    showFailure(error);
    return undefined;
  }
}

/** A signal with every field in its type; what the service left out is 0 or empty. */
export function toSignalRecord(row: object): SignalRecord {
  const record = shapedLike(new Res_data_v2_as_signal_robot_list(), row);
  return {
    ...record,
    factorDesAsID: factorNameKey(record.factorDes),
    factorConf: shapedLike(new MyFactorConf(), record.factorConf),
    tradeData: shapedLike(new TradeData(), record.tradeData),
  };
}

const STORE_SIGNALS = {
  [FACTOR_KIND.PRICE]: setPriceSignalList,
  [FACTOR_KIND.SHAPE]: setPatternSignalList,
  [FACTOR_KIND.INDICATOR]: setIndicatorSignalList,
};

/** Loads the user's signals of one kind, in the order of their symbols. */
export async function get_v2_as_signal_robot_list(body: {kind: number; factorKind: FACTOR_KIND}) {
  const request = v2_as_signal_robot_list(body).then((reply) => ({
    ...reply,
    data: entriesOf(reply.data)
      .map(toSignalRecord)
      .sort((one, other) => one.symbol.localeCompare(other.symbol)),
  }));
  return answered(request, ({data}) => store.dispatch(STORE_SIGNALS[body.factorKind](data)));
}

/** Loads the factors of one kind for the signal pages. `leftOut` are the ids of rows that aren't wanted. */
export const get_v2_as_auth_factor_list = (body: {pageNum: number; kind: FACTOR_KIND}, leftOut: number[] = []) =>
  answered(v2_as_auth_factor_list(body), ({data}) => {
    if (!Array.isArray(data)) return;
    const factors = entriesOf(data)
      .map((row) => shapedLike(new Factor(), row))
      .filter(({id}) => !leftOut.includes(id));
    if (body.kind === FACTOR_KIND.INDICATOR) store.dispatch(setIndicatorFactorList(factors));
    if (body.kind === FACTOR_KIND.SHAPE) {
      const patterns = factors.map((factor) => ({...factor, desAsID: factorNameKey(factor.des)}));
      store.dispatch(setPatternFactorList(patterns.sort((one, other) => other.id - one.id)));
    }
  });

/** Other screens ask the same paths, and keep their own answers. */
const PRICES = {};
const DAY_FIGURES = {};

/** Loads the tickers that the symbol header shows. */
export const get_v2_nas_auth_market_prices = (body: {exchange: string; future: boolean}) =>
  answered(postNewest<Reply & {data?: unknown}>(global.v2_nas_auth_market_prices, {body}, PRICES), ({data}) =>
    store.dispatch(setMarketPrices(entriesOf(data))),
  );

let newestCoin = '';

const askDayFigures = (future: boolean) =>
  postNewest<Reply & {data?: Price24hVO}>(
    routes_path.v2_nas_auth_market_24hr,
    {body: {exchange: ownExchange(), future, symbol: newestCoin}},
    DAY_FIGURES,
  );

/**
 * Loads a coin's figures of the last 24 hours: the spot market's, or the futures' for a coin such as 1000PEPE, which
 * has no other. They are stored with their pair in `s`, so that nobody takes them for another's.
 */
export async function get24HPrice({symbol}: {symbol: string}) {
  newestCoin = symbol;
  const reply = await answered(
    askDayFigures(false).then((spot) => (spot.code === ErrorCode.OK ? spot : askDayFigures(true))),
    // An older question ends with the newest one's answer.
    ({data}) => store.dispatch(setTodayKline({...shapedLike(new Price24hVO(), data), s: `${newestCoin}USDT`})),
  );
  return reply?.code === ErrorCode.OK ? reply : undefined;
}
