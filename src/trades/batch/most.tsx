/** What the chosen bots may hold by the value of a panel: the line that tells it, and whether it has been read. */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet} from 'react-native';

import {Unread} from '../../ui/Unread';
import {add, NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VORobots} from '../../model/VORobots';
import {newUnderFinger} from '../../ui/taps';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import type {TradeSpotController} from '../TradeSpotController';

export const sumOf = (bots: readonly VORobots[], read: (bot: VORobots) => number): number =>
  bots.reduce((sum, bot) => add(sum, Number(read(bot)) || 0), 0);

export const thousands = (total: number): string => UtilsManager.ins.getUnitThound(total, 3, true);

/** The market moves the sum a little with each answer, which is no news. */
const differences = (before: number, now: number) => (Math.abs(now - before) > before / 100 ? ['most'] : []);

/**
 * The chosen bots as the list tells them now, and what they may hold together. They trade on while a panel is open, and
 * another phone may change or stop them.
 */
export function useMost(list: TradeSpotController, mostOf: (bot: VORobots) => number) {
  const listed = useWatched(list, ({listTradeSpot}) => listTradeSpot);
  const bots = listed.filter(({id}) => list.selected.keys.has(id));
  const most = sumOf(bots, mostOf);
  const [unread] = useState(() => new Unread(differences));
  const shown = useRef({listed, most});
  useEffect(() => {
    // Without another list it was the person who changed the sum.
    if (shown.current.listed === listed) unread.forget();
    else unread.note(shown.current.most, most);
    shown.current = {listed, most};
  }, [unread, listed, most]);

  /** Call it when a tap confirms the panel. What has come too late to be read is pointed out, and waits for another tap. */
  const isRead = (): boolean => {
    unread.tapped();
    if (unread.keys(most).length === 0) return true;
    Toast.show(LANAGER_STR('trade_bot_suggestion_needed'));
    newUnderFinger();
    return false;
  };
  return {bots, most, isRead};
}

export function MostLine({most}: {most: number}) {
  const colours = useColours();
  return (
    <Text style={[styles.most, {color: colours.lv2_title}]}>
      {`${LANAGER_STR('trade_plan_expenditure')} $ ${most > 0 ? thousands(most) : NO_FIGURE}`}
    </Text>
  );
}

const styles = StyleSheet.create({most: {textAlign: 'right', fontWeight: 'bold'}});
