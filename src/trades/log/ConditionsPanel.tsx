/*
 * Shows the entry and exit conditions of one signal order in a panel that slides over the screen.
 * The parent opens and closes it through `entry`, while the panel holds on to the last order it
 * was given and draws its contents from that. Both sections get the same factors of the order,
 * together with the default parameters from the store.
 */
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VVUziriraLog} from '../../model/infoRecords';
import {EntryIndicatorRead, ExitIndicatorRead} from '../../signals/read/IndicatorRead';
import {KitButton} from '../../ui/kit/KitButton';
import {PopuPanel} from '../../ui/overlay/PopuPanel';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface ConditionsPanelProps {
  /** The signal order whose conditions are shown; without one the panel is closed. */
  entry: VVUziriraLog | undefined;
  /**
   * Asked at each drawing about the order that is held, so also after `entry` has become
   * undefined. A true answer hides the parameters in both sections.
   */
  isOfPrivateCopy: (order: VVUziriraLog) => boolean;
  onClose: () => void;
}

/** On which conditions a signal bot opened and closed the position. */
export function ConditionsPanel({entry, isOfPrivateCopy, onClose}: ConditionsPanelProps) {
  const colours = useColours();
  const defaultParams = useAppSelector(getDefaultParams);
  // What is shown stays while the panel slides away.
  const [shown, setShown] = useState(entry);
  // Setting state while rendering makes React render again at once, before the old order is drawn.
  // The comparison with `shown` ends this after one round, and an undefined entry leaves the held
  // order alone. Orders are compared by identity, so a new object with the same id replaces the
  // old one.
  if (entry && entry !== shown) setShown(entry);
  const view = (order: VVUziriraLog) => ({
    info: {indicatorInfo: order.factors, defaultParams},
    isHideParams: isOfPrivateCopy(order),
  });
  const heading = (title: TextKey) => (
    <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>{`${LANAGER_STR(title)}:`}</Text>
  );
  // Visibility follows `entry`, the contents follow `shown`. The id as key gives each order newly
  // mounted sections, so no state passes from one order to the next. An order without factors
  // leaves just the title and the button.
  return (
    <PopuPanel
      visible={entry !== undefined}
      close={onClose}
      height={0.8}
      isGestureEnable={false}
      title={LANAGER_STR('trade_bot_action_desc')}
      containerStyle={{backgroundColor: colours.background}}>
      <ScrollView contentContainerStyle={styles.content}>
        {shown?.factors && (
          <>
            <View>
              {heading('entry_conditions')}
              <EntryIndicatorRead key={shown.id} {...view(shown)} />
            </View>
            <View>
              {heading('exit_conditions')}
              <ExitIndicatorRead key={shown.id} {...view(shown)} />
            </View>
          </>
        )}
      </ScrollView>
      <KitButton onPress={onClose} style={styles.button}>
        {LANAGER_STR('common_cancel')}
      </KitButton>
    </PopuPanel>
  );
}

const styles = StyleSheet.create({
  content: {padding: 16, gap: 24},
  title: {fontSize: 16, fontWeight: 'bold'},
  button: {minHeight: 48, margin: 12},
});
