/** What the service tells at each entry, in the types that the model and the saved store declare. */
import type {CommonState} from '../model/CommonState';
import {entriesOf, isRecord, shapedLike, takeFields, type ServerObject} from '../model/fitting';
import {NO_CHANNEL} from '../model/payChannel';
import {GlobalInitialState, type GlobalConfig, type SymbolsInfo} from './store/slices/global';

const DEFAULT_ATR_RATIO = 1.2;
const NO_SYMBOL: SymbolsInfo = {symbol: '', accuracy: 0, val: 0, future: 0, leverage: 0, hot: false};

/** The store freezes what it is given, so it never gets the model's own records. */
const copies = <T extends object>(records: T[]): T[] => records.map((record) => ({...record}));

const textEntries = (record: ServerObject): Record<string, string> =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => typeof value === 'string'));

/**
 * Takes the common configuration into the model, and gives the same for the store. What the reply lacks, or has in a
 * form that can't be read, keeps its earlier value, except the ratio and the fee.
 */
export function takeConfiguration(state: CommonState, reply: ServerObject): GlobalConfig {
  const config = shapedLike(GlobalInitialState.globalConfig, reply);
  if (Array.isArray(reply.exchange)) state.parseExchange(reply.exchange);
  if (Array.isArray(reply.vip)) state.parseVIP(reply.vip);
  if (Array.isArray(reply.payChannelList)) {
    state.withdrawList = entriesOf(reply.payChannelList).map((entry) => shapedLike(NO_CHANNEL, entry));
  }
  if (isRecord(reply.docUrlEn)) state.docUrlEn = textEntries(reply.docUrlEn);
  takeFields(state, reply, 'withdrawMin', 'withdrawFeeTron', 'withdrawMinTron');
  state.atrRatio = config.atrRatio || DEFAULT_ATR_RATIO;
  state.withdrawFee = config.withdrawFee;

  const {atrRatio, withdrawMin, withdrawFeeTron, withdrawMinTron} = state;
  return {
    ...config,
    ...{atrRatio, withdrawMin, withdrawFeeTron, withdrawMinTron},
    exchange: copies(state.allExchange),
    vip: copies(state.allVIP),
    payChannelList: copies(state.withdrawList),
    docUrlEn: {...state.docUrlEn},
  };
}

/** The symbols by exchange for the store, without what is no list or has no name. */
export function symbolsByExchange(data: unknown): Record<string, SymbolsInfo[]> {
  const lists = Object.entries(isRecord(data) ? data : {}).filter(([, list]) => Array.isArray(list));
  const symbolsOf = (list: unknown) =>
    entriesOf(list)
      .map((entry) => shapedLike(NO_SYMBOL, entry))
      .filter(({symbol}) => symbol);
  return Object.fromEntries(lists.map(([exchange, list]) => [exchange, symbolsOf(list)]));
}
