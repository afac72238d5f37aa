import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {FutureSideType, StrategyWindowType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {VORobots} from '../model/VORobots';
import {Toast} from '../ui/Toast';

/** Opens the creation page of a futures bot with the other side: it hedges the running one. */
export function showHedgePanel(robot: VORobots): void {
  const copy = robot.cloneTo();
  const {strategy} = copy;
  const page = NIM_COMMONMANAGER.getKindNewEditPage(strategy.kind);
  if (!page) {
    Toast.show(LANAGER_STR('common_noopen'));
    return;
  }
  strategy.side = strategy.side === FutureSideType.UP ? FutureSideType.DOWN : FutureSideType.UP;
  const market = LANAGER_STR(`trade_strategy_spot_${strategy.isSpot}`);
  rootNavigate(page, {
    title: `${NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart)}(${market})`,
    detailInfo: copy,
    type: strategy.isAI ? StrategyWindowType.NEW_AI : StrategyWindowType.NEW,
    info: strategy,
    isHedge: true,
  });
}
