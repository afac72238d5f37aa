/*
 * Draws one bot as a row of a poster: logos, then name, amount, side and kind, and at the right
 * its results if they are wanted. The name, amount and kind come from the bot's own record, so the
 * row can be drawn before the figures in `detail` have come. `Result` prints a label at once and
 * adds the coloured figure as soon as there is one.
 */
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {symbolName} from '../../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {FutureSideType} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {HistoryRobot} from '../../model/HistoryRobot';
import type {VORobots} from '../../model/VORobots';
import {sideOf} from '../../trades/botFace';
import {BotLogos} from '../../trades/BotLogos';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {Res_Data_V1_Follow} from '../market/records';
import {SideTag} from '../market/SideTag';

interface BotCardProps {
  info: VORobots | HistoryRobot;
  /** How the bot did, for those who may follow it. */
  detail?: Res_Data_V1_Follow;
  /**
   * Decides alone whether the results stand at the right. If `detail` is still undefined then,
   * both labels are shown without figures.
   */
  isFollow: boolean;
}

/** A bot on the poster of several. */
export function BotCard({info, detail, isFollow}: BotCardProps) {
  const colours = useColours();
  const {symbol, strategy, usdtTotal} = info;
  // Undefined for a bot without a side, which then gets no tag. `UP` gives "long", and whatever
  // else is defined gives "short".
  const side = sideOf(info);
  return (
    <View>
      <View style={styles.card}>
        <View style={styles.logos}>
          <BotLogos symbol={symbol} />
        </View>
        <View style={styles.names}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={[styles.symbol, {color: colours.lv1_title}]}>
              {symbolName(symbol, strategy.kind, 12)}
            </Text>
            <Text style={[styles.small, {color: colours.lv1_title}]}>
              {`$${UtilsManager.ins.getUnitThound(usdtTotal, 2, true)}`}
            </Text>
            {side !== undefined && <SideTag strategy={strategy} side={side === FutureSideType.UP ? 'long' : 'short'} />}
          </View>
          <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
            {NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart)}
          </Text>
        </View>
        {isFollow && (
          <View style={styles.results}>
            <Result label="trade_ROI" value={detail?.roi} textOf={(roi) => `${UtilsEx.converToValidFixed(roi, 1)}%`} />
            <Result
              label="trade_achieve_profitability"
              value={detail?.immobilizeTotal}
              textOf={(amount) => dollars(amount, 1)}
            />
          </View>
        )}
      </View>
      <Rule />
    </View>
  );
}

interface ResultProps {
  label: TextKey;
  /**
   * Compared with undefined and not tested for truth, so a result of 0 is printed like other
   * numbers.
   */
  value?: number;
  /**
   * Called only with a defined value, so it needs no case for a missing one.
   */
  textOf: (value: number) => string;
}

const Result = ({label, value, textOf}: ResultProps) => (
  <Text style={[styles.small, {color: useColours().lv2_title}]}>
    {`${LANAGER_STR(label)}: `}
    {value !== undefined && <Text style={{color: NIM_COMMONMANAGER.getUpDownColor(value)}}>{textOf(value)}</Text>}
  </Text>
);

/**
 * `names` takes the width that logos and results leave. Within its line the symbol alone may
 * shrink, so a long pair is cut off before the amount and the side tag are.
 */
const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14, paddingVertical: 8},
  // One coin or three, the names stand below one another.
  logos: {width: 40, alignItems: 'center'},
  names: {flex: 1, gap: 3},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  symbol: {flexShrink: 1, fontSize: 13, fontWeight: 'bold'},
  small: {fontSize: 11},
  results: {alignItems: 'flex-end', gap: 3},
});
