import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER, NIM_UTILSMANAGER, store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {VOMarketPrice} from '../../model/VOMarketPrice';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {RobotForm} from './RobotForm';

/** The robot's pair, which opens the drawer, and its price, which opens the chart. */
export function SymbolRow({form, choose}: {form: RobotForm; choose: () => void}) {
  const colours = useColours();
  const {task} = form;
  const coin = useWatched(form, () => form.coin);
  const ticker = useWatched(form, () => form.ticker);
  const price = useWatched(form, () => Number(form.ticker?.c) || form.price);
  const pair = `${coin}/${store.getState().common.symbolUnit}`;
  const gotoKLines = () =>
    NIM_UTILSMANAGER.gotoKLines({
      symbol: `${coin}USDT`,
      title: `${coin}/USDT`,
      price,
      marketInfo: form.ticker && new VOMarketPrice(form.ticker),
      symbolKind: task.symbolKind,
    });
  return (
    <View style={styles.row}>
      <Touchable aria-label={pair} disabled={task.isBound} onPress={choose} style={styles.part}>
        <CoinLogo coin={coin} size={28} />
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {pair}
        </Text>
        {!task.isBound && <SvgImg source="binanceapi_icon_authorize" style={styles.toggle} />}
      </Touchable>
      <Touchable aria-label={LANAGER_STR('candle')} onPress={gotoKLines} style={styles.part}>
        <Text
          style={[styles.name, {color: ticker?.P ? NIM_COMMONMANAGER.getUpDownColor(ticker.P) : colours.lv1_title}]}>
          {price > 0 ? `$${UtilsEx.getThoundsStrEx(price)}` : '--'}
        </Text>
        <SvgImg source="icon_kline" style={styles.chart} />
      </Touchable>
    </View>
  );
}

/** What stands in place of the pair for a robot over several. */
export function StrategyChip({name}: {name: string}) {
  const colours = useColours();
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={[styles.chip, {color: colours.lv1_title, backgroundColor: colours.separator_bg}]}>
        {name}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 4,
  },
  part: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, flexShrink: 1},
  name: {fontSize: 17, fontWeight: 'bold', flexShrink: 1},
  toggle: {width: 18, height: 18},
  chart: {width: 20, height: 20},
  chip: {borderRadius: 14, overflow: 'hidden', paddingHorizontal: 14, paddingVertical: 6, fontSize: 13},
});
