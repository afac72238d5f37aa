/*
 * Lays out nine figures of a bot in a grid: investment, profit and return, then holdings, margin
 * and first order, then win rate, leverage and profit factor. The amounts are first drawn from the
 * place where the bot's kind keeps them, so the grid need not know the difference. Figures that do
 * not apply leave an empty cell, which holds the columns in line. The one piece of state is
 * whether the list of holdings is unfolded.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {div} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {Res_Data_V1_Follow} from '../market/records';

/** Amounts of a signal bot stand in its own block. */
function moneyOf({strategy, avaliable}: Res_Data_V1_Follow) {
  const {kind, op, usdt, leverage} = strategy;
  // Here the margin comes ready in the record, and the first order and leverage stand directly in
  // the strategy.
  if (!UtilsManager.ins.isNewCTA(kind)) return {margin: avaliable, first: usdt, leverage};
  // The margin is the order's amount divided by its leverage: 200 at 5 gives 40. With a leverage
  // of 0 the whole 200 counts, which also avoids a division by zero.
  return {margin: op.leverage > 0 ? div(op.usdt, op.leverage) : op.usdt, first: op.usdt, leverage: op.leverage};
}

/**
 * Takes a percentage, not a fraction: 12.5 means 12.5%, and nothing is multiplied by 100.
 */
const percent = (value: number): string => `${UtilsEx.roundToFixed(value, 2)}%`;

/** How the bot did, in three rows of three. */
export function StrategyDetails({info}: {info: Res_Data_V1_Follow}) {
  const colours = useColours();
  const {strategy, investmentToal, immobilizeTotal, roi, winPercent, profitFactor} = info;
  const {margin, first, leverage} = moneyOf(info);
  // Either sign is enough: the strategy's own flag or its kind. Other bots get a blank cell in
  // place of the factor.
  const hasFactor = strategy.isCTA || UtilsManager.ins.isNewCTA(strategy.kind);
  const signColour = (value: number) => NIM_COMMONMANAGER.getUpDownColor(value);
  // Leverage is shown for bots that are not spot and have one above 0. The currency unit is read
  // from the store without a subscription, so a change of it appears at the next render.
  return (
    <View style={styles.block}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
        {LANAGER_STR('common_details')}
      </Text>
      <View style={styles.row}>
        <Cell label={LANAGER_STR('trade_bot_investment_assets')} value={dollars(investmentToal)} />
        <Cell
          place="center"
          label={`${LANAGER_STR('trade_achieve_profitability')}($)`}
          value={dollars(immobilizeTotal)}
          color={signColour(immobilizeTotal)}
        />
        <Cell place="flex-end" label={LANAGER_STR('trade_ROI')} value={percent(roi)} color={signColour(roi)} />
      </View>
      <View style={styles.row}>
        <Positions positions={info.positions} />
        <Cell
          place="center"
          label={`${LANAGER_STR('follow_margin')}(${store.getState().common.symbolUnit})`}
          value={UtilsEx.converToValidFixed(margin, 2)}
        />
        <Cell place="flex-end" label={LANAGER_STR('first_order_amount')} value={dollars(first)} />
      </View>
      <View style={styles.row}>
        <Cell label={LANAGER_STR('backtes_winning_percentage')} value={percent(winPercent)} />
        {!strategy.isSpot && leverage > 0 ? (
          <Cell place="center" label={LANAGER_STR('trade_bot_leverage_adjust')} value={`${leverage}X`} />
        ) : (
          <View style={styles.cell} />
        )}
        {hasFactor ? (
          <Cell place="flex-end" label={LANAGER_STR('backtes_profit_factor')} value={String(profitFactor)} />
        ) : (
          <View style={styles.cell} />
        )}
      </View>
    </View>
  );
}

/**
 * Without `color` the value takes the theme's title colour; `place` sets the side of the column,
 * with the left as default.
 */
interface CellProps {
  label: string;
  value: string;
  color?: string;
  place?: 'flex-start' | 'center' | 'flex-end';
}

function Cell({label, value, color, place = 'flex-start'}: CellProps) {
  const colours = useColours();
  // `alignItems` moves the text's box, but a label that wraps fills the box, so its lines need
  // centring of their own.
  const textAlign = place === 'center' ? 'center' : 'auto';
  return (
    <View style={[styles.cell, {alignItems: place}]}>
      <Text style={[styles.label, {color: colours.lv2_title, textAlign}]}>{label}</Text>
      <Text style={[styles.value, {color: color ?? colours.lv1_title}]}>{value}</Text>
    </View>
  );
}

/** What the bot holds: the first coin, and the others when unfolded. */
function Positions({positions}: Pick<Res_Data_V1_Follow, 'positions'>) {
  const colours = useColours();
  // Stands before the early return below, since the number of hooks must not change when the
  // holdings do.
  const [isOpen, setOpen] = useState(false);
  // One text per coin, with the amount first and the first "USDT" cut from the symbol: BTCUSDT
  // becomes BTC.
  const held = Object.entries(positions).map(
    ([symbol, volume]) => `${UtilsEx.converToValidFixed(volume, 2)} ${symbol.replace('USDT', '')}`,
  );
  const label = LANAGER_STR('trade_bot_voume_title');
  // With one coin there is nothing to unfold, so a plain cell will do; with none its value is an
  // empty text and the label remains.
  if (held.length < 2) return <Cell label={label} value={held[0] ?? ''} />;
  // Folded, it shows the first entry alone. The arrow and `aria-expanded` both follow `isOpen`, so
  // what is seen and what a screen reader tells agree.
  return (
    <Touchable aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.cell}>
      <View style={styles.unfold}>
        <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
        <Picture source={getImgByName(isOpen ? 'icon_message_up' : 'icon_message_down')} style={styles.arrow} />
      </View>
      {(isOpen ? held : held.slice(0, 1)).map((text) => (
        <Text key={text} style={[styles.value, {color: colours.lv1_title}]}>
          {text}
        </Text>
      ))}
    </Touchable>
  );
}

/**
 * `flex: 1` on each cell splits a row into equal thirds, so the blank cells must keep this style
 * or their neighbours would spread out.
 */
const styles = StyleSheet.create({
  block: {paddingHorizontal: 15, paddingVertical: 12, gap: 14},
  title: {fontSize: 15, fontWeight: 'bold'},
  row: {flexDirection: 'row', gap: 8},
  cell: {flex: 1, gap: 4},
  label: {fontSize: 12},
  value: {fontSize: 13, fontWeight: 'bold'},
  unfold: {flexDirection: 'row', alignItems: 'center', gap: 4},
  arrow: {width: 12, height: 12},
});
