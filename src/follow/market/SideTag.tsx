/*
 * Shows which side a shared bot trades, as a coloured badge or, for a convergence bot, as the
 * sides of its legs. An unknown side hides either form, although the legs are read from the
 * strategy's own side.
 */
import {LegSides} from '../../bots/convergence/LegSides';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyType} from '../../core/tables/enums';
import type {VOStrategy} from '../../model/VOStrategy';
import {SideBadge} from '../../ui/kit/SideBadge';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {Res_Data_V1_Follow} from './records';
import {BOTH_SIDES, follow_market_side_map} from './tables';

interface SideTagProps extends Pick<Res_Data_V1_Follow, 'side'> {
  strategy: VOStrategy;
}

/** The side of a shared bot, or those of a pair's two coins; nothing where it isn't known. */
export function SideTag({side, strategy}: SideTagProps) {
  const {searchfor, block, lv2_title} = useColours();
  if (!side) return null;
  const size = {fontSize: 11, lineHeight: 16};
  if (strategy.kind === StrategyType.StrategyConvergenceDCA) {
    return (
      <Text style={[size, {color: lv2_title}]}>
        <LegSides side={strategy.side} />
      </Text>
    );
  }
  // The side map has no entry for both sides, so these take a text of their own; 'short' gives the
  // key ending in 1. As isLong is false for them too, the style replaces the badge's colours.
  const isHedge = side === BOTH_SIDES;
  return (
    <SideBadge isFixed isLong={side === 'long'} style={[size, isHedge && {color: searchfor, backgroundColor: block}]}>
      {LANAGER_STR(isHedge ? 'trade_future_side_2' : `tradeing_feelog_direction${follow_market_side_map[side]}`)}
    </SideBadge>
  );
}
