/*
 * Draws the card at the top of a bot's page from what it picks out of the controller. The record,
 * the status text and the day's change are watched one by one, and the return on investment is
 * worked out from the record at each drawing. Four figures are then laid out from one table of
 * label, text and number. The status is passed down to a button that watches for itself whether
 * the bot is paused and asks the controller for an explanation when pressed.
 */
import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {BaseBotDetail} from '../BaseBotDetail';
import {useWatched} from '../Watched';
import {percent, returnOnInvestment, signedDollars} from './figures';

/** Whose bot it is, how it is doing, and what it has earned. */
export function DetailHeader({detail}: {detail: BaseBotDetail}) {
  const colours = useColours();
  const robot = useWatched(detail, () => detail.robot);
  // Picked here and passed to StatusButton, which uses it both as its text and in its spoken name.
  const status = useWatched(detail, () => detail.hintMsg);
  // A rise gets its plus sign below; a fall brings its own minus, and zero stands without a sign.
  const change = useWatched(detail, () => detail.change24h);
  // Derived from the record and not stored, so it can't lag behind the other figures of the same
  // drawing.
  const roi = returnOnInvestment(robot);
  // The number is kept beside its text because the colour is chosen from it. The formatted text
  // already carries signs and units and would have to be parsed again. The label is also the React
  // key, so no two entries may share one.
  const figures: [label: string, value: string, sign: number][] = [
    ['trade_achieve_profitability', signedDollars(robot.i, 3), robot.i],
    ['trade_floating_gains', signedDollars(robot.gains), robot.gains],
    ['trade_floating_gains_percent', percent(robot.gains_percent), robot.gains_percent],
    ['trade_ROI', `${roi}%`, roi],
  ];
  // The currency after the slash is read from the store at the time of drawing, without a
  // subscription, so a change of it shows at the card's next drawing.
  return (
    <View style={[styles.card, {backgroundColor: colours.robot_echart_bgcolor}]}>
      <View style={styles.row}>
        <View style={styles.coin}>
          <CoinLogo coin={detail.coin} size={34} />
          <View style={styles.names}>
            <Text numberOfLines={1} style={[styles.pair, {color: colours.lv1_title}]}>
              {detail.coin}/{store.getState().common.symbolUnit}
            </Text>
            <View style={styles.prices}>
              <Text style={[styles.small, {color: colours.lv2_title}]}>{`$${UtilsEx.converToValidFixed(robot.c, 3)}`}</Text>
              <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
                <Text style={{color: NIM_COMMONMANAGER.getUpDownColor(change)}}>
                  {`${change > 0 ? '+' : ''}${UtilsEx.converToValidFixed(change, 2)}%`}
                </Text>
                {`(${LANAGER_STR('home_marke_24h_updown')})`}
              </Text>
            </View>
          </View>
        </View>
        <StatusButton detail={detail} status={status} />
      </View>
      <View style={styles.figures}>
        {figures.map(([label, value, sign]) => (
          <View key={label} style={styles.figure}>
            <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
              {LANAGER_STR(label)}
            </Text>
            <Text numberOfLines={1} style={[styles.value, {color: NIM_COMMONMANAGER.getUpDownColor(sign)}]}>
              {value}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/** The bot's state; a tap explains it. */
function StatusButton({detail, status}: {detail: BaseBotDetail; status: string}) {
  const colours = useColours();
  // Watched here as well as the status, because the colours depend on this flag and not on the
  // wording of the status.
  const isPaused = useWatched(detail, () => detail.isPaused);
  // Goes with the background chosen below by the same flag. Text and sign share this colour, so a
  // further state needs a matching pair of both.
  const color = isPaused ? colours.signal_stop_kind_color : colours.signalDirectionColor_0;
  // The spoken name puts the caption before the status, as the visible text is the status alone.
  // The arrow function keeps showHelpMsg attached to its controller and holds the press event back
  // from it.
  return (
    <Touchable
      aria-label={`${LANAGER_STR('trade_bot_voume_status')}: ${status}`}
      onPress={() => detail.showHelpMsg()}
      hitSlop={8}
      style={[styles.status, {backgroundColor: isPaused ? colours.signal_stop_kind_bg : colours.signalDirectionBg_0}]}>
      <Text numberOfLines={2} style={[styles.statusText, {color}]}>
        {status}
      </Text>
      <SvgImg source="description" svgStyle={{fill: color}} style={styles.sign} />
    </Touchable>
  );
}

/**
 * Each figure takes half of the width, so the four wrap into two lines of two. The status may take
 * at most 42% of its row; the coin's side gets the rest and cuts a long pair to one line.
 */
const styles = StyleSheet.create({
  card: {marginHorizontal: 12, marginTop: 12, padding: 14, borderRadius: 10, gap: 14},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10},
  coin: {flexDirection: 'row', alignItems: 'center', gap: 10, flex: 1},
  names: {flex: 1, gap: 2},
  pair: {fontSize: 17, fontWeight: '600'},
  prices: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8},
  small: {fontSize: 12},
  status: {flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '42%', borderRadius: 14, paddingHorizontal: 10, minHeight: 30},
  statusText: {fontSize: 12, fontWeight: '600', flexShrink: 1},
  sign: {width: 13, height: 13},
  figures: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 12},
  figure: {width: '50%', gap: 3},
  value: {fontSize: 19, fontWeight: '700'},
});
