import type {StyleProp, TextStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {FutureSideType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {coinOrder} from '../../ui/numbersInOrder';
import {Text} from '../../ui/Text';

const colourOf = (isLong: boolean): string => NIM_COMMONMANAGER.getUpDownColor(isLong ? 1 : -1);
const nameOf = (isLong: boolean): string => LANAGER_STR(isLong ? 'trade_future_side_0' : 'trade_future_side_1');

/** "Long" or "Short" for the first coin of a convergence bot that keeps to its sides. */
export const getfirstSide = (side: number): string => nameOf(side === FutureSideType.UP);
export const getsecSide = (side: number): string => nameOf(side === FutureSideType.DOWN);
export const getfirstSideColor = (side: number): string => colourOf(side === FutureSideType.UP);
export const getsecSideColor = (side: number): string => colourOf(side === FutureSideType.DOWN);

/** A hedging bot changes the sides of its coins by itself. */
export const isHedging = (side: number): boolean => side === FutureSideType.UPDOWN;
const hedgeText = (): string => LANAGER_STR('trade_future_side_2');

/** "Long/Short" as one text, or "Hedge". */
export function legSidesText(side: number): string {
  if (isHedging(side)) return hedgeText();
  const [before, between, after] = coinOrder();
  return before + getfirstSide(side) + between + getsecSide(side) + after;
}

interface LegSidesProps {
  side: number;
  /** Of the two sides, not of the "/" between them. */
  style?: StyleProp<TextStyle>;
}

/** "Long/Short", each side in the colour of its direction, and under its coin, or "Hedge". It stands inside a text. */
export function LegSides({side, style}: LegSidesProps) {
  if (isHedging(side)) return <Text style={style}>{hedgeText()}</Text>;
  const [before, between, after] = coinOrder();
  return (
    <>
      {before}
      <Text style={[style, {color: getfirstSideColor(side)}]}>{getfirstSide(side)}</Text>
      {between}
      <Text style={[style, {color: getsecSideColor(side)}]}>{getsecSide(side)}</Text>
      {after}
    </>
  );
}
