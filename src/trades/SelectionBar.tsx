import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {useWatched} from '../ui/Watched';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {MainButton} from '../ui/kit/MainButton';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import type {TradeSpotController} from './TradeSpotController';

interface SelectionBarProps {
  list: TradeSpotController;
  onOpenMenu: () => void;
}

/** Below the list while bots are being selected. */
export function SelectionBar({list, onOpenMenu}: SelectionBarProps) {
  const colours = useColours();
  const count = useWatched(list, () => list.selected.size);
  const total = useWatched(list, () => list.listTradeSpot.length);
  const isAll = count > 0 && count === total;
  const mark = isAll ? 'radioAllCheck' : count > 0 ? 'toggleOn' : 'radioUncheck';
  const label = [styles.label, {color: colours.lv1_title}];
  return (
    <View style={[styles.bar, {backgroundColor: colours.block}]}>
      <Touchable
        role="checkbox"
        aria-checked={isAll || (count > 0 && 'mixed')}
        onPress={list.__mutiplieClick}
        style={styles.control}>
        <Picture source={getImgByName(mark)} style={styles.icon} />
        <Text style={label}>{`${LANAGER_STR('common_all')}(${count})`}</Text>
      </Touchable>
      <Touchable onPress={list.endSelection} style={styles.control}>
        <Picture source={getImgByName('delete')} style={styles.icon} />
        <Text style={label}>{LANAGER_STR('common_quit')}</Text>
      </Touchable>
      <MainButton onPress={onOpenMenu} style={styles.menu}>
        {LANAGER_STR('trade_checkbox_use')}
      </MainButton>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {height: 70, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 16},
  control: {flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6},
  label: {flexShrink: 1},
  icon: {width: 20, height: 20},
  menu: {marginStart: 'auto', minWidth: 100, maxWidth: '40%'},
});
