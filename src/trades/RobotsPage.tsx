/*
 * Makes one controller for the life of this screen and leaves the drawing to the page.
 */
import {useEffect, useState} from 'react';

import type {ScreenProps} from '../ui/navigationTypes';
import {useFocused} from '../ui/screenState';
import {TradeSpotController} from './TradeSpotController';
import {TradeStrategyRuningPage} from './TradeStrategyRuningPage';

/** The running bots on a screen of their own. */
export default function RobotsPage({navigation}: ScreenProps) {
  const [list] = useState(() => new TradeSpotController());
  // The function that connect returns becomes the effect's cleanup, so the watching ends on
  // unmount.
  useEffect(() => list.connect(), [list]);
  return <TradeStrategyRuningPage list={list} isFocused={useFocused(navigation)} />;
}
