import type {CommonState} from '../model/CommonState';
import type {GlobalConfig} from './store/slices/global';

/** Copies the common configuration into the model. What the reply lacks keeps its earlier value, except the fee. */
export function takeConfiguration(state: CommonState, reply: GlobalConfig): void {
  state.parseExchange(reply.exchange);
  state.parseVIP(reply.vip);
  state.atrRatio = reply.atrRatio || 1.2;
  if (reply.withdrawMin !== undefined) state.withdrawMin = reply.withdrawMin;
  if (reply.withdrawFeeTron !== undefined) state.withdrawFeeTron = reply.withdrawFeeTron;
  if (reply.withdrawMinTron !== undefined) state.withdrawMinTron = reply.withdrawMinTron;
  if (reply.docUrlEn) state.docUrlEn = reply.docUrlEn as never;
  if (reply.payChannelList) state.withdrawList = reply.payChannelList as never;
  state.withdrawFee = reply.withdrawFee;
}
