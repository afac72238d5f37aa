/** The ranges of a martingale. They stay in the shared model, where a batch finds those of the last answer. */
import type {BotModelState} from '../../model/BotModelState';
import type {Range} from '../../model/strategyConfig';
import type {Answer} from '../Answer';
import type {LadderKey} from '../ladder/Ladder';

export type LimitKey = LadderKey | 'marginCall' | 'profitCall';

const ANSWERED_AS = {
  orderCount: 'orderCountLimit',
  multiply: 'multiplyLimit',
  profit: 'profitLimit',
  marginCall: 'marginCallLimit',
  // Both trailing values have the same range.
  profitCall: 'marginCallLimit',
} as const;

export function limitOf(model: BotModelState, key: LimitKey, isSpot: boolean): Range {
  if (key === 'margin') return {min: model.marginMin, max: isSpot ? model.marginSpotMax : model.marginFutureMax};
  return {min: model[`${key}Min`], max: model[`${key}Max`]};
}

/** The ranges of the parameters, which both markets have. */
export function takeParameterLimits(model: BotModelState, answer: Answer, isSpot: boolean): void {
  model.currNewPrice = answer.lastPrice ?? model.currNewPrice;
  model.currNewAtr = answer.atr ?? model.currNewAtr;
  for (const [key, name] of Object.entries(ANSWERED_AS)) {
    const range = answer.range(name);
    if (range) Object.assign(model, {[`${key}Min`]: range.min, [`${key}Max`]: range.max});
  }
  model.orderCountMax = Math.max(model.orderCountMin, model.orderCountMax);
  const margin = answer.range('marginLimit');
  if (!margin) return;
  model.marginMin = margin.min;
  model.marginFutureMax = margin.max;
  if (isSpot) model.marginSpotMax = margin.max;
}

/** The ranges of a spot bot's two amounts. The balance can raise their maxima. */
export function takeSpotLimits(model: BotModelState, answer: Answer): void {
  model.available = answer.freeSpot ?? model.available;
  const order = answer.range('usdtRange') ?? {min: model.USDTSpotMin, max: model.USDTMax};
  const total = answer.range('totalUsdtRange') ?? {min: model.totalUSDTMin, max: model.totalUSDTMax};
  model.USDTSpotMin = order.min;
  model.USDTMax = Math.max(order.max, model.userBalance);
  model.totalUSDTMin = total.min;
  model.totalUSDTMax = Math.max(total.max, model.available);
}
