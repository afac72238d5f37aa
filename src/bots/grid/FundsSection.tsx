import {StyleSheet, View} from 'react-native';

import {UtilsManager} from '../../core/helpers/UtilsManager';
import {store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {AmountInput, RangeHint} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import {FieldLabel} from '../form/FieldLabel';
import {Section} from '../form/Section';
import {TotalsRow} from '../form/TotalsRow';
import {useWatched} from '../Watched';
import type {NumberField} from '../NumberField';
import type {Watched} from '../Watched';

const dollars = (value: number) => UtilsManager.addTokenBeforeNumber(value, '$', 0, true, false);

/** A form with one amount for each grid. */
interface GridFunds extends Watched {
  readonly usdt: NumberField;
  readonly balance: number;
  readonly leastUsdt: number;
  readonly total: number;
  readonly isReady: boolean;
}

/** The amount of each grid, up to what the account holds. */
export function Funds({form}: {form: GridFunds}) {
  const balance = useWatched(form, () => form.balance);
  const isReady = useWatched(form, () => form.isReady);
  const least = useWatched(form, () => form.leastUsdt);
  const isShort = useWatched(form, () => form.isReady && form.balance < form.usdt.value);
  return (
    <Section>
      <Heading available={isReady ? dollars(balance) : '--'} isShort={isShort} />
      <AmountInput form={form} field={form.usdt} label="trade_bot_grid_usdt" unit={store.getState().common.symbolUnit} />
      <AmountSlider form={form} field={form.usdt} label="trade_bot_grid_usdt" min={least} max={Math.max(balance, least)} />
      <View style={styles.foot}>
        <RangeHint form={form} field={form.usdt} />
      </View>
      <TotalsRow form={form} label="trade_plan_expenditure" read={() => dollars(form.total)} warns={() => form.total > form.balance} />
    </Section>
  );
}

/** One amount for each grid of every chosen coin. */
export function BatchFunds({form}: {form: GridFunds}) {
  const balance = useWatched(form, () => form.balance);
  const isShort = useWatched(form, () => form.balance < form.total);
  const most = Math.max(balance, 1);
  return (
    <Section>
      <Heading available={String(balance)} isShort={isShort} />
      <AmountInput form={form} field={form.usdt} label="trade_bot_grid_usdt" unit={store.getState().common.symbolUnit} />
      <AmountSlider form={form} field={form.usdt} label="trade_bot_grid_usdt" min={most > 1 ? 1 : 0} max={most} disabled={most <= 1} />
      <View style={styles.foot}>
        <RangeHint form={form} field={form.usdt} />
      </View>
    </Section>
  );
}

interface HeadingProps {
  available: string;
  /** The balance doesn't reach. */
  isShort: boolean;
}

function Heading({available, isShort}: HeadingProps) {
  const colours = useColours();
  return (
    <View style={styles.heading}>
      <FieldLabel label="trade_bot_grid_usdt" help="trade_bot_grid_usdt_desc" />
      <Text style={[styles.available, {color: isShort ? colours.textinput_error_color : colours.searchfor}]}>
        {`${LANAGER_STR('common_can_use')}${available}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44, gap: 12},
  available: {fontSize: 13},
  foot: {marginTop: -8, marginBottom: 4},
});
