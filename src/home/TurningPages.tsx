import {useEffect, useRef, useState, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {currentAppState, watchAppState} from '../platform/appState';
import {SlidingBox} from './SlidingBox';

interface TurningPagesProps {
  count: number;
  /** Counts the turns, in both directions without an end; 1.5 is half-way from the second page to the third. */
  turn: number;
  /** A finger moves the pages. */
  isHeld?: boolean;
  /** How far the next page stands from this one. */
  step: {x: number; y: number};
  renderPage: (index: number) => ReactNode;
}

/** Pages in a ring, one in sight. */
export function TurningPages({count, turn, isHeld = false, step, renderPage}: TurningPagesProps) {
  // Two pages would have to stand on both sides of each other.
  const places = count === 2 ? 4 : count;
  return Array.from({length: places}, (_, place) => (
    <Page key={place} distance={nearest(place - turn, places)} isHeld={isHeld} step={step}>
      {renderPage(place % count)}
    </Page>
  ));
}

/** The shorter way round the ring. */
function nearest(distance: number, places: number): number {
  const half = places / 2;
  return ((((distance + half) % places) + places) % places) - half;
}

const SLIDE_TIME = 350;

interface PageProps extends Pick<TurningPagesProps, 'isHeld' | 'step'> {
  /** 0 in sight, 1 for the next page. */
  distance: number;
  children: ReactNode;
}

function Page({distance, isHeld, step, children}: PageProps) {
  const last = useRef(distance);
  // From one end of the ring to the other it goes unseen.
  const isJump = isHeld || Math.abs(distance - last.current) > 1.5;
  useEffect(() => {
    last.current = distance;
  });
  return (
    <SlidingBox
      x={distance * step.x}
      y={distance * step.y}
      time={isJump ? 0 : SLIDE_TIME}
      isHidden={Math.abs(distance) >= 1}
      style={StyleSheet.absoluteFill}>
      {children}
    </SlidingBox>
  );
}

/** Counts on every `time` milliseconds, as long as somebody can see it. */
export function useTurns(time: number, isSeen: boolean) {
  const [turn, setTurn] = useState(0);
  const [isAwake, setAwake] = useState(() => currentAppState() === 'active');
  useEffect(() => watchAppState((state) => setAwake(state === 'active')), []);
  const isTurning = isSeen && isAwake;
  useEffect(() => {
    if (!isTurning) return undefined;
    const timer = setInterval(() => setTurn((now) => now + 1), time);
    return () => clearInterval(timer);
  }, [isTurning, time]);
  return [turn, setTurn] as const;
}
