import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsManager} from '../../core/UtilsManager';
import type {VVUziriraLog} from '../../model/infoRecords';
import {useColours} from '../../ui/theme/useColours';
import {OrderGroupRow} from './OrderGroupRow';
import {OrderRow} from './OrderRow';
import type {LayoutProps} from './rowParts';
import {SignalOrderRow} from './SignalOrderRow';

interface LogRowProps extends LayoutProps {
  /** The order that a notification was about. */
  isMarked: boolean;
  /** The colours of rises and falls, which a row must follow. */
  colourRule: number;
  /** The bot copies one whose publisher keeps the parameters private. */
  isHideParams: boolean;
  showModal: (entry: VVUziriraLog) => void;
}

/** One entry of the trade log, in the layout that fits it. */
export const TradeIngLogItem = memo(function TradeIngLogItem({
  isMarked,
  isHideParams,
  showModal,
  ...layout
}: LogRowProps) {
  const {primary} = useColours();
  const {list, strategy_kind_id} = layout.entry;
  const row =
    list.length > 1 ? (
      <OrderGroupRow {...layout} />
    ) : UtilsManager.ins.isNewCTA(strategy_kind_id) ? (
      <SignalOrderRow {...layout} isHideParams={isHideParams} showModal={showModal} />
    ) : (
      <OrderRow {...layout} />
    );
  return (
    <View>
      {isMarked && <View style={[styles.mark, {backgroundColor: primary}]} />}
      {row}
    </View>
  );
});

const styles = StyleSheet.create({
  // Faint enough to read the figures on it.
  mark: {...StyleSheet.absoluteFill, opacity: 0.25},
});
