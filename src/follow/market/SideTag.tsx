import {LANAGER_STR} from '../../i18n/lookup';
import {SideBadge} from '../../ui/kit/SideBadge';
import {follow_market_side_map, type FollowSide} from './tables';

/** The side of a shared bot. */
export const SideTag = ({side}: {side: FollowSide}) => (
  <SideBadge isFixed isLong={side === 'long'} style={{fontSize: 11, lineHeight: 16}}>
    {LANAGER_STR(`tradeing_feelog_direction${follow_market_side_map[side]}`)}
  </SideBadge>
);
