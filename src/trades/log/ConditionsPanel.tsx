import {useState} from 'react';
import {ScrollView, StyleSheet} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VVUziriraLog} from '../../model/infoRecords';
import {OpenCloseType} from '../../signals/conditionTree';
import {KitButton} from '../../ui/kit/KitButton';
import {PopuPanel} from '../../ui/overlay/PopuPanel';
import {useColours} from '../../ui/theme/useColours';
import {Conditions} from './Conditions';

interface ConditionsPanelProps {
  /** The signal order whose conditions are shown; without one the panel is closed. */
  entry: VVUziriraLog | undefined;
  onClose: () => void;
}

/** On which conditions a signal bot opened and closed the position. */
export function ConditionsPanel({entry, onClose}: ConditionsPanelProps) {
  const colours = useColours();
  const defaults = useAppSelector(getDefaultParams);
  // What is shown stays while the panel slides away.
  const [shown, setShown] = useState(entry);
  if (entry && entry !== shown) setShown(entry);
  const factors = shown?.factors;
  return (
    <PopuPanel
      visible={entry !== undefined}
      close={onClose}
      height={0.8}
      isGestureEnable={false}
      title={LANAGER_STR('trade_bot_action_desc')}
      containerStyle={{backgroundColor: colours.background}}>
      <ScrollView contentContainerStyle={styles.content}>
        {factors && (
          <>
            <Conditions
              scene={OpenCloseType.OPEN}
              expression={factors.enterExpr}
              params={factors.enterParams}
              defaults={defaults}
            />
            <Conditions
              scene={OpenCloseType.CLOSE}
              expression={factors.exitExpr}
              params={factors.exitParams}
              defaults={defaults}
            />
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
  button: {minHeight: 48, margin: 12},
});
