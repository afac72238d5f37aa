import {NIM_CFG} from '../../core/config';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {dcaKinds} from '../../core/tables/strategyKinds';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import {entriesOf, numbersOf, shapedLike, textsOf} from '../../model/fitting';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {Toast} from '../../ui/Toast';

/** An entry of the catalogue. */
export interface PosterStrategy {
  id: number;
  kind: number;
}

/** The bot runs in cycles, or once. */
export type RunningMode = 1 | 2;

export interface PosterBot {
  id: number;
  coin: string;
  /** The first position. */
  usdt: number;
  kind: number;
  partiality: number;
  orderCount: number;
  multiplier?: number;
}

interface Offer {
  strategy: PosterStrategy;
  bots: PosterBot[];
}

/** How many bots the poster shows for a principal in USDT. */
export const BOTS_COUNT = new Map([
  [500, 5],
  [1000, 10],
  [2000, 15],
  [5000, 25],
  [10000, 35],
]);

/** An answer without bots leaves the poster as it was, with the strategy that it showed. */
export const posterBots = {
  ask: ({id}: PosterStrategy) => openPost('v1/genPoster', {kind_id: id}),
  read({data}: Reply, strategy: PosterStrategy, held: Offer | undefined): Offer {
    const bots = entriesOf(data).map((row) => ({
      ...shapedLike({id: 0, usdt: 0, kind: 0, partiality: 0, orderCount: 0}, row),
      coin: (textsOf(row.symbols)[0] ?? '').replace('USDT', ''),
      multiplier: numbersOf(row.multiply)[1],
    }));
    if (bots.length > 0) return {strategy, bots};
    Toast.show(LANAGER_STR('common_nodata_more'));
    return held ?? {strategy, bots};
  },
};

/** The link by which whoever scans it copies the bots. Its reader expects both codes, and a "_" after every id. */
export function cloneRobotsIds(bots: PosterBot[], state: RunningMode): string {
  const ids = bots.map(({id}) => `${id}_`).join('');
  const {ownInvite} = NIM_APPMODEL.AuthState.userInfo;
  return `${NIM_CFG.pro.inviteUrl}cloneRobots?ids=${ids}&code=${ownInvite}&state=${state}`;
}

export const isMartingale = (kind: number): boolean => dcaKinds.includes(kind);

export function getStrategyTypeName(kind: number): string {
  const name = isMartingale(kind)
    ? textOr(`trade_strategy_kind_name_${kind}_1`, unknownWord())
    : textOr(`trade_strategy_kind_name_${kind}`, unknownWord());
  return `${name}(${LANAGER_STR(`trade_strategy_spot_${kind < StrategyType.FUTURE_VALUE}`)})`;
}
