import {useRef, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {GestureHandlerRootView, Swipeable} from '../platform/gestures';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Touchable} from '../ui/kit/Touchable';
import {useColours} from '../ui/theme/useColours';

type Handle = {close(): void};

/** The row of a list whose delete button shows. There is one at most. */
export class OpenRow {
  private row: Handle | null = null;

  opens(row: Handle | null): void {
    if (this.row !== row) this.row?.close();
    this.row = row;
  }

  closes(row: Handle | null): void {
    if (this.row === row) this.row = null;
  }
}

interface SwipeRowProps {
  openRow: OpenRow;
  onDelete: () => void;
  children: ReactNode;
}

/** A row that uncovers its delete button when it is swiped to the left. */
export function SwipeRow({openRow, onDelete, children}: SwipeRowProps) {
  const colours = useColours();
  const row = useRef<Handle | null>(null);
  return (
    <GestureHandlerRootView style={styles.row}>
      <Swipeable
        ref={row as never}
        friction={1}
        overshootRight={false}
        rightThreshold={30}
        touchAction="pan-y"
        onSwipeableOpenStartDrag={() => openRow.opens(row.current)}
        onSwipeableWillClose={() => openRow.closes(row.current)}
        renderRightActions={() => (
          <Touchable
            aria-label={LANAGER_STR('trade_strategy_mutiplie_del')}
            onPress={() => {
              row.current?.close();
              onDelete();
            }}
            style={[styles.delete, {backgroundColor: colours.detele_api_bgcolor}]}>
            <Picture source={getImgByName('apikey_icon_delete')} tintColor="#FFFFFF" style={styles.icon} />
          </Touchable>
        )}>
        {children}
      </Swipeable>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  row: {alignSelf: 'stretch'},
  delete: {width: 60, alignItems: 'center', justifyContent: 'center', borderRadius: 8},
  icon: {width: 16, height: 16},
});
