import {EDITION_CFG} from '../../core/config';
import type {KLineInterval} from '../../core/store/slices/candlestick';
import {Choices, PanelFrame} from './panelParts';

interface KlineSetIntervalPanelProps {
  /** The code of the current interval. */
  interval?: string;
  onChoose: (interval: KLineInterval) => void;
  onCancel: () => void;
}

/** All the intervals, of which the bar has room for five. */
export function KlineSetIntervalPanel({interval = '1h', onChoose, onCancel}: KlineSetIntervalPanelProps) {
  const choices = EDITION_CFG.KLINE_INTERVA_LIST.map((entry) => ({
    label: entry.label,
    isSelected: entry.interval === interval,
    onPress: () => onChoose({...entry}),
  }));
  return (
    <PanelFrame onCancel={onCancel}>
      <Choices choices={choices} columns={4} />
    </PanelFrame>
  );
}
