/** What the team's list and a member's list of rewards have in common. */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {ActivityIndicator} from '../ui/kit/ActivityIndicator';
import {Rule} from '../ui/kit/Rule';
import {RefreshState} from '../ui/lists/RefreshState';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

/** The kind of a member who has the agent's own level, and of the rewards from such a member. */
const PEER = 6;

/** An amount above 0 stands out. */
export function useHighlight(money: number): string {
  const colours = useColours();
  return money > 0 ? colours.mode_bgcolor : colours.lv4_title;
}

export function PeerMark({kind, money}: {kind: number; money: number}) {
  const color = useHighlight(money);
  if (kind !== PEER) return null;
  return (
    <Text style={styles.peer}>
      (<Text style={{color}}>{LANAGER_STR('agency_peer')}</Text>)
    </Text>
  );
}

/** Turns where the rows will be until the first page has come. */
export function FirstPage({state}: {state: RefreshState}) {
  const {primary} = useColours();
  return state === RefreshState.Idle && <ActivityIndicator color={primary} style={styles.wait} />;
}

/** Lies at the foot of its row and takes no room, so that a row's place follows from its number. */
export const RowRule = () => <Rule style={styles.rule} />;

const styles = StyleSheet.create({
  wait: {paddingVertical: 80},
  peer: {fontSize: 9, fontWeight: 'normal'},
  rule: {position: 'absolute', left: 15, right: 15, bottom: 0},
});
