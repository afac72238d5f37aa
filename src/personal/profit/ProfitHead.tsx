/*
 * Builds the part of the profit page that scrolls along above the list of days. It holds no state:
 * the figures come in through `log`, the chosen span through `span`, and a new choice goes back to
 * the page through `onSpan`, which loads it. The chart takes its option and its formatter's
 * variables from profitChart, and the column heads come from DayRow, so that they match the rows
 * that follow.
 */
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {round} from '../../core/helpers/decimals';
import {viewportWidth} from '../../core/helpers/screen';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {PageChart} from '../../ui/charts/PageChart';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {dateTitle, DayTitles} from './DayRow';
import {moneyVariables, parseLineOption} from './profitChart';
import type {MarketTotals, ProfitLog} from './profitLog';

/**
 * In days. The page's first span, 30, is one of them, so the sheet can mark it as the current
 * choice.
 */
const SPANS = [7, 15, 30, 60, 90];

/**
 * The two texts travel as one string, parted by HTML breaks, so the page that receives them has to
 * render markup.
 */
const openRules = () =>
  rootNavigate('MyAgencyRules', {
    content: `${LANAGER_STR('home_profitloss_rule')}<br><br>${LANAGER_STR('home_profitloss_notes')}`,
  });

interface ProfitHeadProps {
  log: ProfitLog;
  /**
   * The span that the label shows and the day sheet starts from.
   */
  span: number;
  /**
   * Gets the number of days, one of SPANS, and not its place in the list.
   */
  onSpan: (days: number) => void;
}

/** What stands above the days: the total, its chart, the two markets' totals and the choice of the span. */
export function ProfitHead({log, span, onSpan}: ProfitHeadProps) {
  const colours = useColours();
  // Rounded before the colour is chosen, so that the colour agrees with the figure: a total of
  // 0.004 is coloured as 0, not as a gain.
  const total = round(log.line.totalGains, 2);
  const small = [styles.small, {color: colours.lv2_title}];
  // The chart is 30 narrower than the viewport and centred, which leaves 15 at each side, the same
  // inset as the blocks and the day rows have. The futures title loses its '(USDT)' by a plain
  // text replacement; a translation that lacks exactly this text is shown whole.
  return (
    <>
      <Touchable onPress={openRules} style={[styles.line, styles.headline]}>
        <Text style={[styles.total, {color: NIM_COMMONMANAGER.getUpDownColor(total)}]}>{dollars(total, 0)}</Text>
        <SvgImg source="description" style={styles.sign} />
      </Touchable>
      <View style={styles.chart}>
        <PageChart
          option={parseLineOption(log.line, colours)}
          formatterVariable={moneyVariables()}
          width={viewportWidth - 30}
          height={240}
        />
      </View>
      <Totals title={LANAGER_STR('home_totalusdt_spot')} {...log.spot} />
      <Totals title={LANAGER_STR('home_totalusdt_futures').replace('(USDT)', '')} {...log.futures} />
      <Rule />
      <View style={[styles.line, styles.block]}>
        <SvgImg source="run_icon_profit" style={styles.sign} />
        <Text style={[styles.title, styles.grow, {color: colours.lv1_title}]}>{LANAGER_STR('common_details')}</Text>
        <Touchable onPress={() => NIM_COMMONMANAGER.showDaySheet(SPANS, span, onSpan)} style={styles.span}>
          <View style={styles.line}>
            <Text style={small}>{dateTitle()}</Text>
            <Picture source={getImgByName('icon_message_down')} style={styles.sign} />
          </View>
          <Text style={[styles.small, {color: colours.lv1_title}]}>{`${span}${LANAGER_STR('date_day2')}`}</Text>
        </Touchable>
      </View>
      <Rule />
      <DayTitles />
    </>
  );
}

/**
 * One market's block, drawn once for spot and once for futures. The amounts are spread in from
 * MarketTotals, so a field renamed there has to be renamed here too.
 */
function Totals({title, positions, realized, unrealized}: MarketTotals & {title: string}) {
  const colours = useColours();
  // The caller passes the colour, because the positions are a plain amount without gain or loss,
  // while the other two columns are coloured by their sign.
  const column = (label: TextKey, amount: number, color: string) => (
    <View style={styles.column}>
      <Text style={[styles.small, {color: colours.lv2_title}]}>{LANAGER_STR(label)}</Text>
      <Text style={[styles.title, {color}]}>{dollars(amount, 2)}</Text>
    </View>
  );
  // Realized and unrealized amounts are rounded for display only; their colour is chosen from the
  // exact amount.
  return (
    <>
      <Rule />
      <View style={styles.block}>
        <Text style={[styles.title, {color: colours.lv1_title}]}>{title}</Text>
        <View style={styles.columns}>
          {column('trade_bot_voume_usdttotal', positions, colours.lv1_title)}
          {column('trade_achieve_profitability', round(realized, 2), NIM_COMMONMANAGER.getUpDownColor(realized))}
          {column('trade_floating_gains', round(unrealized, 2), NIM_COMMONMANAGER.getUpDownColor(unrealized))}
        </View>
      </View>
    </>
  );
}

/**
 * `grow` lets the details title take the free width, which pushes the span's choice to the right
 * edge.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  headline: {alignSelf: 'center', paddingTop: 8},
  total: {fontSize: 24, fontWeight: 'bold'},
  sign: {width: 16, height: 16},
  chart: {alignItems: 'center', paddingBottom: 12},
  block: {paddingHorizontal: 15, paddingVertical: 12},
  title: {fontSize: 14, fontWeight: 'bold'},
  small: {fontSize: 12},
  grow: {flex: 1},
  span: {alignItems: 'flex-end', gap: 2},
  columns: {flexDirection: 'row', marginTop: 8},
  column: {flex: 1, gap: 4},
});
