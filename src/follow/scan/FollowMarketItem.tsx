/*
 * Draws one shared bot as a pressable row: coins, kind and exchange on the left, return and profit
 * on the right, three smaller figures beneath. The row keeps no state of its own. One record comes
 * in through the props, its fields are formatted while rendering, and a press gives that same
 * record back to the caller. Both figures on the right go through one helper component, which
 * takes the text and the number behind it separately.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {symbolName} from '../../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {exchangeName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {ExchangeLogo} from '../../ui/images/ExchangeLogo';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {isAvailable, type Res_Data_V1_Follow} from '../market/records';
import {SidedCoins} from '../market/SidedCoins';
import {follow_market_list_item_height} from '../market/tables';
import {SymbolLogo} from '../posters/SymbolLogo';

/**
 * The row is memoised and React compares these props by identity, so a caller should pass the same
 * `onPress` at each render. A fresh arrow function would redraw the row every time its list
 * redraws.
 */
interface FollowMarketItemProps {
  itemInfo: Res_Data_V1_Follow;
  onPress: (info: Res_Data_V1_Follow) => void;
}

/** A shared bot in the list of a link. */
export const FollowMarketItem = memo(function FollowMarketItem({itemInfo, onPress}: FollowMarketItemProps) {
  const colours = useColours();
  // `roi` is printed with a percent sign as it comes, so it is a percentage already and no
  // fraction: 12 reads as 12%, not 1200%.
  const {symbol, strategyKind, side, strategy, roi, immobilizeTotal, winPercent, investmentToal, profitFactor} =
    itemInfo;
  // Built at render because the colour depends on the theme, which the static sheet below cannot
  // know. The exchange name and the three lower figures share it.
  const small = [styles.small, {color: colours.lv2_title}];
  // A bot that is not available can still be pressed and opened. It differs in one text:
  // `common_noopen` stands where the name of its kind would be.
  return (
    <Touchable onPress={() => onPress(itemInfo)} style={styles.item}>
      <View style={styles.upper}>
        <View style={styles.names}>
          <SidedCoins side={side} strategy={strategy}>
            <SymbolLogo symbol={symbol} />
            <Text numberOfLines={1} style={[styles.symbol, {color: colours.lv1_title}]}>
              {symbolName(symbol, strategyKind, 10)}
            </Text>
          </SidedCoins>
          <Text numberOfLines={1} style={{color: colours.lv1_title}}>
            {isAvailable(itemInfo) ? NIM_COMMONMANAGER.getKindName(strategyKind, 0) : LANAGER_STR('common_noopen')}
          </Text>
          <View style={styles.line}>
            <ExchangeLogo exchange={strategy.exchange} size={18} />
            <Text style={small}>{exchangeName(strategy.exchange)}</Text>
          </View>
        </View>
        <View style={styles.results}>
          <Result label="trade_ROI" value={roi} text={`${UtilsEx.converToValidFixed(roi, 1)}%`} />
          <Result label="trade_achieve_profitability" value={immobilizeTotal} text={dollars(immobilizeTotal, 1)} />
        </View>
        <SvgImg source="me_icon_right" style={styles.arrow} />
      </View>
      <View style={styles.lower}>
        <Text style={small}>{`${LANAGER_STR('win_rate')}: ${winPercent}%`}</Text>
        <Text style={small}>{`${LANAGER_STR('trade_bot_investment_assets')}: ${dollars(investmentToal, 3)}`}</Text>
        <Text style={small}>{`${LANAGER_STR('backtes_profit_factor')}: ${profitFactor}`}</Text>
      </View>
    </Touchable>
  );
});

/**
 * `value` does nothing but choose the colour, and `text` is shown as given. A caller must
 * therefore pass the raw number beside its formatted form, or the colour and the figure could
 * disagree.
 */
function Result({label, value, text}: {label: TextKey; value: number; text: string}) {
  const colours = useColours();
  return (
    <View style={styles.result}>
      <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>{`${LANAGER_STR(label)}:`}</Text>
      <Text style={[styles.value, {color: NIM_COMMONMANAGER.getUpDownColor(value)}]}>{text}</Text>
    </View>
  );
}

/**
 * The height is a minimum, so larger type or a wrapped lower line can stretch the row. `names`
 * takes the width that the results and the arrow leave.
 */
const styles = StyleSheet.create({
  item: {flex: 1, minHeight: follow_market_list_item_height, justifyContent: 'center', gap: 10, paddingEnd: 12},
  upper: {flexDirection: 'row', alignItems: 'center', gap: 8},
  names: {flex: 1, gap: 6},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  symbol: {flexShrink: 1, fontSize: 15, fontWeight: 'bold'},
  results: {alignItems: 'flex-end', gap: 6},
  result: {alignItems: 'flex-end'},
  value: {fontSize: 14, fontWeight: 'bold'},
  small: {fontSize: 11},
  arrow: {width: 14, height: 14},
  lower: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8},
});
