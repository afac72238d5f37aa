import {StyleSheet, View} from 'react-native';

import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {Res_Data_V1_Follow} from '../market/records';

interface ShareSummaryCardProps {
  /** The first bot speaks for all: they share one link. */
  info: Res_Data_V1_Follow;
  /** What the leader gets of the profit; nothing for a package, whose bots follow nobody. */
  commission: string | undefined;
  minMoney: string;
  totalMoney: string;
}

/** Who shares the bots, on what terms, and what the ticked ones cost. */
export function ShareSummaryCard({info, commission, minMoney, totalMoney}: ShareSummaryCardProps) {
  const colours = useColours();
  const {nickName, ownInvite, createTime} = info;
  const lines: [TextKey, string][] = [
    [commission ? 'follow_sharer' : 'trade_sharer', nickName || ownInvite],
    ['min_tour_money', `$${minMoney}`],
    ['expect_tour_money', `$${totalMoney}`],
    ['follow_create_time', createTime > 0 ? UtilsManager.ins.showBotCreatTimeStr2(createTime) : ''],
  ];
  if (commission) lines.unshift(['my_commision_rate', commission]);
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      {lines.map(([label, value]) => (
        <View key={label} style={styles.line}>
          <Text style={{color: colours.lv2_title}}>{LANAGER_STR(label)}</Text>
          <Text style={[styles.value, {color: colours.lv1_title}]}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {margin: 16, padding: 16, borderRadius: 12, gap: 12},
  line: {flexDirection: 'row', justifyContent: 'space-between', gap: 12},
  value: {flexShrink: 1, fontWeight: 'bold'},
});
