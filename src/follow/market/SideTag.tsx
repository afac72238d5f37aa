import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyType} from '../../core/tables/enums';
import {SideBadge} from '../../ui/kit/SideBadge';
import {follow_market_side_map, type FollowSide} from './tables';

interface SideTagProps {
  side: FollowSide;
  kind: number;
}

/** The side of a shared bot. One on two coins stands on both. */
export const SideTag = ({side, kind}: SideTagProps) =>
  kind === StrategyType.StrategyConvergenceDCA ? null : (
    <SideBadge isFixed isLong={side === 'long'} style={{fontSize: 11, lineHeight: 16}}>
      {LANAGER_STR(`tradeing_feelog_direction${follow_market_side_map[side]}`)}
    </SideBadge>
  );
