/*
 * Draws a row of small marks from one bot's detail object, which decides by its own fields which
 * of them appear. The hedge button hands its tap back to that object and watches its `waits` to
 * swap the label for a spinner.
 */
import {StyleSheet, View} from 'react-native';

import {FutureSideType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {KitActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {SideBadge} from '../../ui/kit/SideBadge';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {BaseBotDetail} from '../BaseBotDetail';
import {FollowLink} from './FollowLink';
import {sureSide} from './sureSide';

interface DetailProps {
  detail: BaseBotDetail;
}

/** What follows the title "Details": the side of a futures bot, the mark of a copy, and at the end "Hedge". */
export function TitleMarks({detail}: DetailProps) {
  return (
    <View style={styles.marks}>
      <SideTag detail={detail} />
      {detail.isFollow && <FollowLink detail={detail} />}
      {detail.canHedge && <HedgeButton detail={detail} />}
    </View>
  );
}

/** Nothing for a spot bot. */
export function SideTag({detail: {sideName, robot}}: DetailProps) {
  // Leaving on an empty name also protects the test below, where every side but UP, even an
  // undefined one, would be drawn as short.
  if (!sideName) return null;
  return (
    <SideBadge isLong={sureSide(robot) === FutureSideType.UP} style={styles.side}>
      {sideName}
    </SideBadge>
  );
}

/** Leads to a new bot on the other side. */
function HedgeButton({detail}: DetailProps) {
  const colours = useColours();
  // True only while the current wait is the one named 'trade_hedge'; waits under other names leave
  // the label in place.
  const isWaiting = useWatched(detail.waits, () => detail.waiting === 'trade_hedge');
  return (
    <Touchable onPress={detail._showHedgePanel} style={styles.hedge}>
      {isWaiting ? (
        <KitActivityIndicator color={colours.searchfor} />
      ) : (
        <Text style={[styles.hedgeLabel, {color: colours.searchfor, borderColor: colours.searchfor}]}>
          {LANAGER_STR('trade_hedge')}
        </Text>
      )}
    </Touchable>
  );
}

/**
 * `marks` fills the rest of the title's line, which gives the automatic margin of `hedge` the room
 * to push the button to the end. The button is at least 44 high, so the area to tap is taller than
 * the outlined label.
 */
const styles = StyleSheet.create({
  marks: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8},
  side: {fontSize: 12, lineHeight: 20, paddingHorizontal: 6},
  hedge: {marginStart: 'auto', minHeight: 44, justifyContent: 'center'},
  hedgeLabel: {fontSize: 13, lineHeight: 24, paddingHorizontal: 10, borderWidth: 1, borderRadius: 13},
});
