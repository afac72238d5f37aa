/*
 * Draws the poster as one view that can be captured as a picture: principal, date, strategy and
 * mode on top, a table of bots in the middle, and a scannable link at the foot. Everything arrives
 * through props, and the bots are already cut to the number that suits the principal. The band,
 * the strategy name and the mode can be pressed, and hand the choice back to the page. The link is
 * built from the very bots in the table, so the picture and its code agree.
 */
import {Fragment, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {EDITION_CFG} from '../../core/config';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTime} from '../../core/helpers/UtilTime';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {riskPreferenceName} from '../../i18n/names';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {QrCode} from '../../ui/share/QrCode';
import {Text} from '../../ui/Text';
import {cloneRobotsIds, getStrategyTypeName, isMartingale, type PosterBot, type RunningMode} from './posterBots';

/**
 * The colours here are fixed rather than taken from the theme, so the picture looks alike for
 * whoever receives it.
 */
const ORANGE = '#FF5504';
const INK = '#333333';

/**
 * The order has to match the cells built for a bot, since titles and values meet only by their
 * column number.
 */
const TITLES = [
  'common_symbol_name',
  'trade_bot_usdt_count',
  'trade_strategy_partiality_title',
  'trade_bot_maxordercount',
  'trade_bot_multiply_title',
] as const;

/**
 * The ref ends up on the outermost view, which is what the page captures. The three callbacks are
 * gathered into one object when the props are taken apart.
 */
interface PosterProps {
  ref: Ref<View>;
  kind: number;
  principal: number;
  mode: RunningMode;
  bots: PosterBot[];
  showTradeType: () => void;
  showMoney: () => void;
  showTradeState: () => void;
}

/** The picture that is shared. It is light in every theme. */
export function Poster({ref, kind, principal, mode, bots, ...choose}: PosterProps) {
  // Read while rendering, so the printed date moves on only when the poster renders again.
  const now = NIM_APPMODEL.AuthState.userInfo.timestamp;
  // The outer view is marked as not collapsable because Android may otherwise drop a view that
  // only lays out others, and the ref would have no native view to capture. In the table the title
  // row is grey and the bots alternate from white, so places 1, 3 and 5 are grey. Without bots the
  // link is empty.
  return (
    <View ref={ref} collapsable={false} style={styles.poster}>
      <Touchable onPress={choose.showMoney} style={styles.band}>
        <Text style={styles.principal}>{`${LANAGER_STR('trade_bot_poster_principal')} : ${principal} USDT`}</Text>
      </Touchable>
      <Text style={styles.date}>
        {`${LANAGER_STR('common_date')}：${UtilTime.getTimeYearFullStrByTimeNum(now, true, 1000, '/', ' ', ':')}`}
      </Text>
      <View style={styles.choices}>
        <Touchable onPress={choose.showTradeType}>
          <Text style={[styles.choice, styles.bold]}>{getStrategyTypeName(kind)}</Text>
        </Touchable>
        <Touchable onPress={choose.showTradeState}>
          <Text style={styles.choice}>
            {`${LANAGER_STR('trade_bot_state')}: ${LANAGER_STR(`trade_bot_state_${mode}`)}`}
          </Text>
        </Touchable>
      </View>
      <Row cells={TITLES.map((title) => LANAGER_STR(title))} isGrey />
      {bots.map((bot, place) => (
        <Row key={place} cells={cellsOf(bot)} isGrey={place % 2 === 1} isBot />
      ))}
      <Foot link={bots.length > 0 ? cloneRobotsIds(bots, mode) : ''} />
    </View>
  );
}

/**
 * Only the Martingale kinds have a risk preference, an order count and a multiplier; other kinds
 * show "---" in those three columns. A Martingale bot whose multiplier is undefined shows the
 * dashes in the last column alone.
 */
function cellsOf({coin, usdt, kind, partiality, orderCount, multiplier}: PosterBot): string[] {
  const ladder = isMartingale(kind)
    ? [riskPreferenceName(partiality), String(orderCount), String(multiplier ?? '---')]
    : ['---', '---', '---'];
  return [coin, UtilsEx.roundToFixed(usdt, 0), ...ladder];
}

/**
 * Serves the titles and the bots alike. The third column is wider, with 1.3 of 5.3 parts against 1
 * for the others, and the coin in the first column is bold only in a bot's row.
 */
const Row = ({cells, isGrey, isBot = false}: {cells: string[]; isGrey: boolean; isBot?: boolean}) => (
  <View style={[styles.row, isGrey && styles.grey]}>
    {cells.map((cell, column) => (
      <Text key={column} style={[styles.cell, column === 2 && styles.wide, isBot && column === 0 && styles.bold]}>
        {cell}
      </Text>
    ))}
  </View>
);

/**
 * The product name leads the three steps, and an arrow stands before each one but the first: four
 * words, three arrows. An empty link leaves out the code, and the words then take the whole width.
 */
function Foot({link}: {link: string}) {
  const steps = (['Trades', 'trade_bot_name', 'my_scan_name'] as const).map((key) => LANAGER_STR(key));
  return (
    <View style={styles.foot}>
      <View style={styles.words}>
        <Text style={styles.scan}>{LANAGER_STR('my_scan_name')}</Text>
        <Text style={styles.promise}>{LANAGER_STR('trade_bot_start_muti')}</Text>
        <View style={styles.bar} />
        <View style={styles.steps}>
          {[EDITION_CFG.DISPLAY_NAME, ...steps].map((step, place) => (
            <Fragment key={place}>
              {place > 0 && <Picture source={getImgByName('strategys_icon_right_circle')} style={styles.arrow} />}
              <Text style={styles.step}>{step}</Text>
            </Fragment>
          ))}
        </View>
      </View>
      {link !== '' && <QrCode value={link} size={80} />}
    </View>
  );
}

/**
 * Hidden overflow cuts the orange band to the rounded upper corners. With rows of a fixed height
 * of 33, the largest table, 35 bots and the titles, is 1188 high.
 */
const styles = StyleSheet.create({
  poster: {
    borderWidth: 2,
    borderColor: ORANGE,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '#FFFFFF',
    overflow: 'hidden',
  },
  band: {height: 48, alignItems: 'center', justifyContent: 'center', backgroundColor: ORANGE},
  principal: {fontSize: 18, fontWeight: 'bold', color: '#FFFFFF'},
  date: {marginTop: 10, fontSize: 13, textAlign: 'center', color: ORANGE},
  choices: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 4, padding: 10},
  choice: {fontSize: 13, color: INK},
  row: {height: 33, flexDirection: 'row', alignItems: 'center'},
  grey: {backgroundColor: '#EEEEEE'},
  cell: {flex: 1, fontSize: 11, textAlign: 'center', color: INK},
  wide: {flex: 1.3},
  bold: {fontWeight: 'bold'},
  foot: {flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14},
  words: {flex: 1, gap: 6},
  scan: {fontSize: 16, fontWeight: 'bold', color: INK},
  promise: {fontSize: 14, color: ORANGE},
  bar: {width: 24, height: 3, backgroundColor: '#EC1E36'},
  steps: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 2},
  step: {fontSize: 10, color: '#666666'},
  arrow: {width: 10, height: 10},
});
