import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {FutureSideType, SMART_TYPE, StrategyWindowType} from '../core/tables/enums';
import {strategyIdOfKind} from '../core/tables/strategyKinds';
import {LANAGER_STR} from '../i18n/lookup';
import {catalogueEntry, getInitDefaultStrategyInfo} from '../market/botLauncher';
import type {VORobots} from '../model/VORobots';
import {Op, type VOStrategy} from '../model/VOStrategy';
import {Toast} from '../ui/Toast';
import {isPrivateCopy} from './detail/privateCopy';
import {fieldsWith} from './fieldMeanings';
import {onItsOwn} from './following';

/** Opens the creation page of a futures bot with the other side: it hedges the running one. */
export function showHedgePanel(robot: VORobots): void {
  const {kind, smart, isSpot} = robot.strategy;
  const page = NIM_COMMONMANAGER.getKindNewEditPage(kind);
  if (!page) {
    Toast.show(LANAGER_STR('common_noopen'));
    return;
  }
  const info = hedgeOf(robot.strategy);
  const market = LANAGER_STR(`trade_strategy_spot_${isSpot}`);
  rootNavigate(page, {
    title: `${NIM_COMMONMANAGER.getKindName(kind, smart)}(${market})`,
    detailInfo: Object.assign(robot.cloneTo(), {strategy: info}),
    type: info.isAI ? StrategyWindowType.NEW_AI : StrategyWindowType.NEW,
    info,
    isHedge: true,
  });
}

/** They were set for the running bot's own size, side and time, and would end the hedge before that. */
const NO_LIMITS = Object.fromEntries(fieldsWith('limit', 'price').map((field) => [field, 0]));

/** The person's own new bot, also against a copy. It knows nothing of the parameters that a publisher keeps private. */
function hedgeOf(strategy: VOStrategy): VOStrategy {
  const hedge = isPrivateCopy(strategy) ? newParameters(strategy.kind) : strategy.cloneTo();
  return Object.assign(onItsOwn(hedge), NO_LIMITS, {
    op: new Op(),
    symbols: [...strategy.symbols],
    side: strategy.side === FutureSideType.UP ? FutureSideType.DOWN : FutureSideType.UP,
  });
}

const newParameters = (kind: number): VOStrategy =>
  getInitDefaultStrategyInfo(catalogueEntry({id: strategyIdOfKind(kind), kind, smart: SMART_TYPE.AI}));
