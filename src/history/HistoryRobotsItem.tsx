/*
 * Draws one row in the list of stopped bots: a line that names the bot, and under it four figures
 * placed by the shared COLUMNS. The row holds no state. The selection comes in through the props
 * and taps go out through the callbacks, so the owner of the list decides what a tap means.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {percentText} from '../bots/detail/figures';
import {dollars, signedDollars} from '../core/helpers/amounts';
import {getHintMsg} from '../i18n/hintTexts';
import {symbolName} from '../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../core/registry';
import {FutureSideType, RobotsStopKind} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import type {HistoryRobot} from '../model/HistoryRobot';
import {BotLogos} from '../trades/BotLogos';
import {directionOf} from '../trades/botFace';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Button} from '../ui/kit/Button';
import {SideBadge} from '../ui/kit/SideBadge';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {COLUMNS} from './columns';
import {getTotalRate} from './historyOrder';

/**
 * The row style takes its height from here, so code that reckons with this number and the drawn
 * row agree.
 */
export const ROW_HEIGHT = 108;

/** The ends that a person may have wished for. */
const EXPECTED: number[] = [
  RobotsStopKind.StopKindOnce,
  RobotsStopKind.StopKindProfit,
  RobotsStopKind.StopKindLost,
  RobotsStopKind.StopKindManual,
];

/**
 * Memo compares these props by identity. A record that is changed in place isn't drawn anew, and a
 * callback that is created on each render of the list would redraw every row.
 */
interface RowProps {
  itemInfo: HistoryRobot;
  /**
   * Shows only while isMutiplie is set.
   */
  selected: boolean;
  isMutiplie: boolean;
  /** The colours of rises and falls. */
  colourRule: number;
  /**
   * Gets the bot, so that one function can serve all rows and keep its identity.
   */
  onPress: (bot: HistoryRobot) => void;
  onMutiplieOp: () => void;
}

/** One stopped bot. It is drawn again only when its record or its selection changes. */
export const HistoryRobotsItem = memo(function HistoryRobotsItem(props: RowProps) {
  // The colour rule isn't read here. As a prop it makes memo let the row through when it changes,
  // and toneOf then asks for the colours again.
  const {itemInfo, selected, isMutiplie, onPress, onMutiplieOp} = props;
  const {strategy, symbol, state, i: realised, m: most} = itemInfo;
  const colours = useColours();
  // Spot bots have no direction, and the empty text leaves out the badge.
  const direction = strategy.isSpot ? '' : directionOf(itemInfo);
  const rate = getTotalRate(itemInfo);
  const toneOf = (value: number) => NIM_COMMONMANAGER.getUpDownColor(value);
  // While several are being selected, the row is a checkbox to screen readers and the mark
  // replaces the logos. Otherwise it is a link, and the undefined aria-checked keeps it from
  // reporting a state. A stop reason outside EXPECTED gets the warning colour. The rate gets its
  // plus sign here only above 0, so 0 stands without one.
  return (
    <Button
      role={isMutiplie ? 'checkbox' : 'link'}
      aria-checked={isMutiplie ? selected : undefined}
      onPress={() => onPress(itemInfo)}
      onLongPress={onMutiplieOp}
      style={[styles.row, {borderBottomColor: colours.assist_line}]}>
      <View style={styles.line}>
        <View style={styles.logos}>
          {isMutiplie ? (
            <Picture source={getImgByName(selected ? 'radioAllCheck' : 'radioUncheck')} style={styles.radio} />
          ) : (
            <BotLogos symbol={symbol} />
          )}
        </View>
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {symbolName(symbol, strategy.kind)}
        </Text>
        {strategy.leverage > 0 && (
          <Text style={[styles.small, {color: colours.lv1_title}]}>{`${strategy.leverage}X`}</Text>
        )}
        {direction !== '' && (
          <SideBadge isFixed isLong={strategy.side === FutureSideType.UP}>
            {direction}
          </SideBadge>
        )}
        <Text numberOfLines={1} style={[styles.kind, {color: colours.lv2_title}]}>
          {NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart)}
        </Text>
      </View>
      <View style={styles.figures}>
        <Cell
          column={0}
          caption="trade_stop_reason"
          value={getHintMsg(state)}
          color={EXPECTED.includes(state) ? colours.lv2_title : colours.warm_prompt}
        />
        <Cell
          isBold
          column={1}
          caption="trade_achieve_profitability"
          value={signedDollars(realised)}
          color={toneOf(realised)}
        />
        <Cell column={2} caption="trade_bot_invested" value={dollars(most)} color={colours.lv2_title} />
        <Cell column={3} caption="trade_ROI" value={(rate > 0 ? '+' : '') + percentText(rate)} color={toneOf(rate)} />
      </View>
    </Button>
  );
});

interface CellProps {
  /**
   * The place in COLUMNS, from 0 to 3. Column 0 may also take more lines.
   */
  column: number;
  caption: TextKey;
  value: string;
  color: string;
  isBold?: boolean;
}

/**
 * A stop reason can be a whole sentence, so column 0 gets three lines and the figures one.
 */
function Cell({column, caption, value, color, isBold}: CellProps) {
  const {lv3_title} = useColours();
  return (
    <View style={COLUMNS[column]}>
      <Text numberOfLines={1} style={[styles.caption, {color: lv3_title}]}>
        {LANAGER_STR(caption)}
      </Text>
      <Text numberOfLines={column === 0 ? 3 : 1} style={[styles.value, isBold && styles.bold, {color}]}>
        {value}
      </Text>
    </View>
  );
}

/**
 * The fixed height has to hold three lines of a stop reason: 108 less 8 padding, 1 border, 40 for
 * the line and 2 margin leaves 57. The value takes 2 + 3 × 14 = 44 of them, and 13 remain for the
 * caption.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, marginHorizontal: 15, borderBottomWidth: 1, paddingTop: 8},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6, height: 40},
  logos: {minWidth: 28, alignItems: 'center'},
  radio: {width: 24, height: 24},
  name: {fontSize: 15, fontWeight: 'bold', maxWidth: '40%'},
  small: {fontSize: 12},
  kind: {flexShrink: 1, fontSize: 12},
  figures: {flexDirection: 'row', marginTop: 2},
  caption: {fontSize: 10},
  value: {fontSize: 12, lineHeight: 14, marginTop: 2},
  bold: {fontWeight: 'bold'},
});
