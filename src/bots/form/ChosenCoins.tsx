import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched, type Watched} from '../../ui/Watched';
import {NamedFigure} from './FigureLine';
import {RaisedOrders} from './RaisedOrders';

/** A form that launches a bot for each of its coins. */
export interface ManyBots extends Watched {
  readonly isReady: boolean;
  /** The coins that a launch is for. */
  readonly openSymbols: readonly string[];
  /** What the bots of all coins hold at most, in USDT: no amount above 0 while that can't be told. */
  readonly needOfAll: number;
  /** What they need of the balance: on futures their margin. */
  readonly marginOfAll: number;
  readonly userBalance: number;
  /** The coins that start with more than was typed. */
  readonly raised: string;
  readonly balance: {readonly isKnown: boolean};
}

/** Each coin gets a bot of its own: this says which, and what they take together. */
export function ChosenCoins({form}: {form: ManyBots}) {
  const colours = useColours();
  useWatched(form, () => form.openSymbols.length);
  const raised = useWatched(form, () => form.raised);
  const symbols = form.openSymbols;
  return (
    <>
      <View style={styles.coins}>
        <Text style={[styles.count, {color: colours.lv1_title}]}>
          {LANAGER_STR('batch_selected_symbol', symbols.length)}
        </Text>
        <Text style={[styles.names, {color: colours.lv2_title}]}>
          {symbols.map((symbol) => symbol.replace('USDT', '')).join(', ')}
        </Text>
      </View>
      <NamedFigure
        form={form}
        label={symbols.length > 1 ? 'trade_bot_together' : 'trade_plan_expenditure'}
        read={() => (form.needOfAll > 0 ? dollars(form.needOfAll, 0) : NO_FIGURE)}
        warns={() => form.balance.isKnown && Math.floor(form.marginOfAll) > form.userBalance}
      />
      <RaisedOrders coins={raised} />
    </>
  );
}

const styles = StyleSheet.create({
  coins: {paddingVertical: 8, gap: 4},
  count: {fontSize: 15, fontWeight: '600'},
  names: {fontSize: 13, lineHeight: 19},
});
