/*
 * Draws one member as a row that opens the member's page with the same record, and shares its
 * column layout with the titles in TeamHead. What it shows comes from `info`.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {mul, plainDecimal} from '../../core/helpers/decimals';
import {isNarrow} from '../../core/helpers/screen';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {rootNavigate} from '../../core/navigation';
import type {VOTopProfit} from '../../model/agencyRecords';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {NewTag} from '../NewTag';
import {PeerMark, RowRule, useHighlight} from '../rewardRows';

/**
 * Also the height of the title line, which uses `columns.row` too.
 */
export const ROW_HEIGHT = 40;

/** A member: code, total reward, rate with level, and the pending reward. */
export const TeamRow = memo(function TeamRow({info}: {info: VOTopProfit}) {
  // `memo` compares `info` by identity, so a record changed in place wouldn't be drawn again.
  // `Team.update` therefore makes a new record for the changed row and keeps the others.
  const {lv1_title} = useColours();
  const highlight = useHighlight(info.money);
  const text = [styles.text, {color: lv1_title}];
  // The rate is stored as a fraction: 0.2 with `vip` 3 reads `20%(V3)`.
  return (
    <Touchable onPress={() => rootNavigate('AgencyMore', {info})} hitSlop={0} style={columns.row}>
      <Text style={[columns.code, text]}>
        {`${info.own_invite} `}
        <PeerMark kind={info.kind} money={info.money} />
      </Text>
      {info.is_new && <NewTag style={styles.tag} />}
      <Text style={[columns.total, text]}>{`$${UtilsEx.converToFixed(info.total_money, 2)}`}</Text>
      <Text style={[columns.rate, text]}>{`${UtilsEx.converToFixed(mul(info.commision, 100), 0)}%(V${info.vip})`}</Text>
      <View style={[columns.pending, styles.end]}>
        <Text numberOfLines={1} style={[styles.text, styles.amount, {color: highlight}]}>
          {`$${plainDecimal(info.money)}`}
        </Text>
        <SvgImg source="me_icon_right" style={styles.arrow} />
      </View>
      <RowRule />
    </Touchable>
  );
});

/**
 * The shares add up to 4.1, so `code` gets 1.1 / 4.1, about 27% of the width that padding and gaps
 * leave.
 */
export const columns = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', columnGap: 6, paddingHorizontal: 15},
  code: {flex: 1.1},
  total: {flex: 1.05},
  rate: {flex: 0.95},
  pending: {flex: 1, justifyContent: 'flex-end'},
});

/**
 * `tag` is absolute and takes no width from the columns. `amount` shrinks so that the arrow stays
 * visible.
 */
const styles = StyleSheet.create({
  text: {fontSize: isNarrow ? 11 : 13},
  tag: {position: 'absolute', top: 1, start: 4},
  end: {flexDirection: 'row', alignItems: 'center', gap: 2},
  amount: {flexShrink: 1},
  arrow: {width: 12, height: 12},
});
