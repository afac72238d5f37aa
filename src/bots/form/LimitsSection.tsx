import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyGainLostType} from '../../core/tables/enums';
import type {BaseController} from '../BaseController';
import {useWatched} from '../Watched';
import {AmountInput} from './AmountField';
import {ChoiceButton} from './ChoiceRow';
import {FieldLabel} from './FieldLabel';
import {Section} from './Section';

interface LimitsSectionProps {
  form: BaseController;
  /** The forms that are offered, as `StrategyGainLostType`, in their order. */
  gainTypes: readonly number[];
  lostTypes: readonly number[];
  /** The section is open when the page shows. */
  startsOpen?: boolean;
  /** Runs once the section has opened. */
  onOpen?: () => void;
}

/** "Advanced": the take-profit and the stop-loss of the whole bot. */
export function LimitsSection({form, gainTypes, lostTypes, startsOpen = false, onOpen}: LimitsSectionProps) {
  const [isOpen, setIsOpen] = useState(startsOpen);
  const gainType = useWatched(form, () => form.gainType);
  const lostType = useWatched(form, () => form.lostType);
  const manager = NIM_COMMONMANAGER;
  const toggle = () => {
    setIsOpen(!isOpen);
    if (!isOpen) setTimeout(() => onOpen?.(), 0);
  };
  return (
    <Section title="trade_bot_set_other" isOpen={isOpen} onToggle={toggle}>
      <Limit
        form={form}
        field={form.gain}
        label="trade_bot_profit"
        type={gainType}
        help={manager.getGainDescMsg(gainType)}
        onChoose={() => manager.showGainLostTypePicker(gainTypes, [typeName(gainType)], (type) => form.chooseGainType(type))}
      />
      <Limit
        form={form}
        field={form.lost}
        label="trade_bot_lost"
        type={lostType}
        help={manager.getLostDescMsg(lostType)}
        onChoose={() => manager.showGainLostTypePicker(lostTypes, [typeName(lostType)], (type) => form.chooseLostType(type))}
      />
    </Section>
  );
}

const typeName = (type: number): string => NIM_COMMONMANAGER.getGainLostLimitMsg(type);

interface LimitProps {
  form: BaseController;
  field: BaseController['gain'];
  label: string;
  type: number;
  help: string;
  onChoose: () => void;
}

function Limit({form, field, label, type, help, onChoose}: LimitProps) {
  const name = typeName(type);
  const openHelp = () => void NIM_COMMONMANAGER.__help(help, `${LANAGER_STR(label)}(${name})`);
  return (
    <View style={styles.limit}>
      <View style={styles.name}>
        <FieldLabel label={label} help={openHelp} />
      </View>
      <View style={styles.row}>
        <View style={styles.type}>
          <ChoiceButton label={label} value={name} onPress={onChoose} />
        </View>
        <View style={styles.value}>
          <AmountInput
            form={form}
            field={field}
            label={label}
            placeholder={LANAGER_STR('common_optional')}
            unit={type === StrategyGainLostType.PRICE ? '%' : store.getState().common.symbolUnit}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  limit: {paddingVertical: 8, gap: 8},
  name: {alignItems: 'flex-start'},
  row: {flexDirection: 'row', gap: 10},
  type: {width: 124},
  value: {flex: 1},
});
