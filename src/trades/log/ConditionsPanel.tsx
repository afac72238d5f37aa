import {View} from 'react-native';

import {LANAGER_STR} from '../../core/registry';
import type {VVUziriraLog} from '../../inbox/infoRecords';
import {PopuPanel} from '../../ui/overlay/PopuPanel';
import {useColours} from '../../ui/theme/useColours';

interface ConditionsPanelProps {
  /** The signal order whose conditions are shown; without one the panel is closed. */
  entry: VVUziriraLog | undefined;
  onClose: () => void;
}

/** On which conditions a signal bot opened and closed the position. */
export function ConditionsPanel({entry, onClose}: ConditionsPanelProps) {
  const colours = useColours();
  return (
    <PopuPanel
      visible={entry !== undefined}
      close={onClose}
      height={0.8}
      isGestureEnable={false}
      title={LANAGER_STR('trade_bot_action_desc')}
      containerStyle={{backgroundColor: colours.background}}>
      <View />
    </PopuPanel>
  );
}
