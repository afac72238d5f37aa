/*
 * Lets the user type an order count and shows what the bots could hold with it. The typed text
 * goes to the draft and, as a number, to the state that drives the figure. Confirming hands the
 * count to `close` as text; leaving hands over nothing. The draft outlives the panel, so how it is
 * left decides what the next opening shows.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {costOfChanged} from '../../bots/orderSize';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ClosePopup} from '../../ui/overlay/launchPopup';
import {OrderCountInput} from '../../ui/ParameterStepper';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import type {TradeSpotController} from '../TradeSpotController';
import {MostLine, useMost} from './most';
import {PanelBox} from './PanelBox';

/** What the panel remembers between two openings within one selection. */
export interface OrderCountDraft {
  /**
   * The text as last accepted by the input, not a number.
   */
  count: string;
}

/**
 * What the draft goes back to after a confirmation or a step back.
 */
const FIRST = '1';

interface ModalInputProps {
  kind: number;
  list: TradeSpotController;
  draft: OrderCountDraft;
  close: ClosePopup<string>;
}

/** Asks for the most orders that bots of one kind may place, and tells what the bots may hold then. */
export function ModalInput({kind, list, draft, close}: ModalInputProps) {
  const colours = useColours();
  // Fixed at opening: the draft changes with each accepted input, but the input keeps the start
  // value it was given.
  const [first] = useState(() => Number(draft.count));
  /** Not-a-number while the text is none, or out of its range. */
  const [count, setCount] = useState(first);
  // NaN fails the comparison, so a wrong text counts as a cost of 0.
  const {most, isRead} = useMost(list, (bot) => (count > 0 ? costOfChanged(bot, {orderCount: count}) : 0));
  // Signal bots take 1 to 10 orders, other kinds 1 to 99. Kept in state so the input gets the same
  // object at each render.
  const [range] = useState(() => ({min: 1, max: UtilsManager.ins.isNewCTA(kind) ? 10 : 99, step: 0}));
  return (
    <PanelBox
      title={LANAGER_STR('common_strategy_type')}
      onCancel={() => close()}
      onBack={() => {
        // Unlike cancelling, which leaves the draft alone, going back forgets the typed count.
        draft.count = FIRST;
        close();
      }}
      onConfirm={() => {
        if (Number.isNaN(count)) {
          Toast.show(LANAGER_STR('trade_bot_value_whole', `${range.min} ~ ${range.max}`));
          return;
        }
        // Here the panel stays open and the draft keeps its text.
        if (!isRead()) return;
        draft.count = FIRST;
        close(String(count));
      }}>
      <View style={styles.row}>
        <Text style={[styles.label, {color: colours.lv1_title}]}>{LANAGER_STR('trade_bot_maxordercount')}</Text>
        <OrderCountInput
          range={range}
          count={first}
          maxLength={8}
          aria-label={LANAGER_STR('trade_bot_maxordercount')}
          refreshCall={(event) => {
            // Only an accepted value reaches the draft. A wrong text turns the count into NaN,
            // which `onConfirm` refuses with the range.
            if (event.type !== 'countError') {
              draft.count = event.value;
              setCount(Number(event.value));
            } else if (event.value) setCount(Number.NaN);
          }}
        />
      </View>
      <View style={styles.most}>
        <MostLine most={most} />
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
  most: {paddingHorizontal: 16, paddingBottom: 16},
});
