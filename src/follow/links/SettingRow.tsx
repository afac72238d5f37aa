/*
 * Rows by which the owner edits the terms of a `BotLink`. They keep no copy of a term: the value
 * is read from the link through `useWatched`, and a change goes to `link.set`, which applies it,
 * redraws the watchers and sends it to the service. Until `canSet` is true the controls are
 * locked.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Switch} from '../../ui/kit/Switch';
import {OrderCountInput} from '../../ui/ParameterStepper';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {BotLink} from './BotLink';

/**
 * `unit` is put right behind the translated label, so it has to bring its own space, as " (%)"
 * does.
 */
export function SettingRow({label, unit = '', children}: {label: TextKey; unit?: string; children: ReactNode}) {
  const colours = useColours();
  return (
    <View style={styles.row}>
      <Text style={[styles.label, {color: colours.lv1_title}]}>{`${LANAGER_STR(label)}${unit} :`}</Text>
      {children}
    </View>
  );
}

interface LinkProps {
  link: BotLink;
}

/** One decimal, up to 100: "12.5". */
const COMMISSION_LENGTH = 4;

export function CommissionSetting({link}: LinkProps) {
  // Kept as text in percent, and turned into a rate only when the link builds its terms: "12.5" is
  // sent as 0.125.
  const commission = useWatched(link, () => link.commission);
  return (
    <SettingRow label="my_commision_rate" unit=" (%)">
      <NumberSetting
        link={link}
        label="my_commision_rate"
        value={commission}
        max={100}
        fixCount={0.1}
        maxLength={COMMISSION_LENGTH}
        onChange={(value) => link.set({commission: value})}
      />
    </SettingRow>
  );
}

/** How often others may open the link. */
export function ViewsSetting({link, max}: LinkProps & {max: number}) {
  // Text as well; what can't be read as a number is sent as 0.
  const views = useWatched(link, () => link.see_count);
  return (
    <SettingRow label="left_count">
      <NumberSetting
        link={link}
        label="left_count"
        value={views}
        max={max}
        maxLength={3}
        onChange={(value) => link.set({see_count: value})}
      />
    </SettingRow>
  );
}

interface NumberSettingProps extends LinkProps {
  label: TextKey;
  value: string;
  max: number;
  maxLength: number;
  fixCount?: number;
  /**
   * Gets accepted values only, because `NumberSetting` drops the events of type "countError".
   */
  onChange: (value: string) => void;
}

/**
 * `input` carries `maxLength` and, for the commission, `fixCount` on to the field unchanged.
 */
function NumberSetting({link, label, value, max, onChange, ...input}: NumberSettingProps) {
  // Turns from false to true once and stays so, because the link empties neither its address nor
  // its details. The key therefore changes a single time, which mounts the field anew with the
  // loaded value, and typing later doesn't remount it.
  const canSet = useWatched(link, () => link.canSet);
  return (
    <OrderCountInput
      // What the service tells replaces what stood here before.
      key={String(canSet)}
      {...input}
      aria-label={LANAGER_STR(label)}
      isRead={!canSet}
      range={{min: 0, max, step: 1}}
      count={value}
      refreshCall={(event) => event.type !== 'countError' && onChange(event.value)}
    />
  );
}

export function PublicSetting({link}: LinkProps) {
  // The switch shows the link's value and has no state of its own. It moves at once, since `set`
  // changes the link before the request is sent.
  const isPublic = useWatched(link, () => link.showParams);
  const canSet = useWatched(link, () => link.canSet);
  return (
    <SettingRow label="follow_show_parameters">
      <Switch
        aria-label={LANAGER_STR('follow_show_parameters')}
        disabled={!canSet}
        value={isPublic}
        onValueChange={(showParams) => link.set({showParams})}
      />
    </SettingRow>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, minHeight: 48},
  label: {flexShrink: 1, fontWeight: 'bold'},
});
