import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ClosePopup} from '../../ui/overlay/launchPopup';
import {OrderCountInput} from '../../ui/ParameterStepper';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {PanelBox} from './PanelBox';

/** What the panel remembers between two openings within one selection. */
export interface OrderCountDraft {
  count: string;
}

const FIRST = '1';

interface ModalInputProps {
  kind: number;
  draft: OrderCountDraft;
  close: ClosePopup<string>;
}

/** Asks for the most orders that bots of one kind may place. */
export function ModalInput({kind, draft, close}: ModalInputProps) {
  const colours = useColours();
  const [range] = useState(() => ({min: 1, max: UtilsManager.ins.isNewCTA(kind) ? 10 : 99, step: 0}));
  const isWrong = useRef(false);
  return (
    <PanelBox
      title={LANAGER_STR('common_strategy_type')}
      onCancel={() => close()}
      onBack={() => {
        draft.count = FIRST;
        close();
      }}
      onConfirm={() => {
        if (isWrong.current) {
          Toast.show(LANAGER_STR('trade_bot_value_whole', `${range.min} ~ ${range.max}`));
          return;
        }
        const {count} = draft;
        draft.count = FIRST;
        close(count);
      }}>
      <View style={styles.row}>
        <Text style={[styles.label, {color: colours.lv1_title}]}>{LANAGER_STR('trade_bot_maxordercount')}</Text>
        <OrderCountInput
          range={range}
          count={Number(draft.count)}
          maxLength={8}
          aria-label={LANAGER_STR('trade_bot_maxordercount')}
          refreshCall={(event) => {
            if (event.type === 'countError') isWrong.current = event.value;
            else draft.count = event.value;
          }}
        />
      </View>
    </PanelBox>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 16,
  },
  label: {flexShrink: 1, fontWeight: 'bold'},
});
