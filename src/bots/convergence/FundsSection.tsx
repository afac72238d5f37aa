/*
 * Draws the funding part of the convergence form: the side buttons, the split of the first order
 * over the coins, the USDT rows and the spending limit. All of it works on the one controller
 * passed as form, and this code stores nothing itself. LegSplit turns the form's legs into one
 * text each and, for a running bot, adds the side names and colours from LegSides.
 */
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {NamedFigure} from '../form/FigureLine';
import {Place} from '../form/Place';
import {Section} from '../form/Section';
import {UsdtRows} from '../form/UsdtRows';
import {SideButtons} from '../futures/SideButtons';
import {getfirstSide, getfirstSideColor, getsecSide, getsecSideColor, isHedging, legSidesText} from './LegSides';
import type {TradeConvergenceDCAController} from './TradeConvergenceDCAController';

interface PartProps {
  form: TradeConvergenceDCAController;
}

/** The sides of the two coins, the first order, and what all orders together may take. */
export function FundsSection({form}: PartProps) {
  const pair = useWatched(form, () => form.currSymbolName);
  const colours = useColours();
  return (
    <Section>
      <SideButtons terms={form.terms} textsOf={(side) => [pair, `(${legSidesText(side)})`]} />
      <Place shows="qtys">
        <LegSplit form={form} />
      </Place>
      <UsdtRows form={form} />
      <NamedFigure
        form={form}
        shows="USDTLimit"
        label="trade_plan_expenditure"
        read={() => dollars(form.record.USDTLimit, 0)}
        color={colours.primary}
      />
    </Section>
  );
}

/** What the first order takes of each coin: "0.003 BTC = $195.12". A running bot names the sides of its coins. */
function LegSplit({form}: PartProps) {
  const colours = useColours();
  // The legs become one string, as two equal strings compare as the same value, while an array
  // built at each read would always be a new one. It is split at the line breaks again below, so
  // the order of the legs is kept. Until the form is ready, a leg reads "-- BTC" and shows no
  // quantity.
  const lines = useWatched(form, () =>
    form.legs
      .map(({name, quantity, worth}) => (form.isReady ? `${quantity} ${name} = ${dollars(worth)}` : `-- ${name}`))
      .join('\n'),
  );
  const {side} = form.record;
  // The entries stand in the order of the legs, as the place of a line picks its side. They hold
  // for a bot with fixed sides only: with UPDOWN neither comparison in LegSides is true, and both
  // coins would be named short. The isHedging tests below keep them out of sight then.
  const sides = [
    [getfirstSide(side), getfirstSideColor(side)],
    [getsecSide(side), getsecSideColor(side)],
  ];
  return (
    <View style={styles.split}>
      {lines.split('\n').map((line, place) => (
        <Text key={place} style={[styles.leg, {color: colours.lv1_title}]}>
          {line}
          {form.isEdit && !isHedging(side) && (
            <>
              (<Text style={[styles.side, {color: sides[place]?.[1]}]}>{sides[place]?.[0]}</Text>)
            </>
          )}
        </Text>
      ))}
      {form.isEdit && isHedging(side) && (
        <Text style={[styles.leg, {color: colours.lv1_title}]}>({legSidesText(side)})</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  split: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, marginTop: 10},
  leg: {fontSize: 12, lineHeight: 18},
  side: {fontWeight: 'bold'},
});
