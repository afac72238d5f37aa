import {useEffect, useRef, useState, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {ahead} from '../readingDirection';
import {useInFront} from '../screenState';
import {SlidingBox} from './SlidingBox';

interface TurningPagesProps {
  count: number;
  /** Counts the turns, in both directions without an end; 1.5 is half-way from the second page to the third. */
  turn: number;
  /** A finger moves the pages. */
  isHeld?: boolean;
  /** How far the next page stands from this one. */
  step: {x: number; y: number};
  /** A page without content is left out. */
  renderPage: (index: number) => ReactNode;
}

/** The place of a turn among `count` pages. */
export const inRing = (turn: number, count: number) => ((turn % count) + count) % count;

/** Pages in a ring, one in sight. */
export function TurningPages({count, turn, isHeld = false, step, renderPage}: TurningPagesProps) {
  // With two pages, each is both before and after the other, so they are drawn twice.
  const places = count === 2 ? 4 : count;
  return Array.from({length: places}, (_, place) => {
    const content = renderPage(place % count);
    const shorterWay = inRing(place - turn + places / 2, places) - places / 2;
    return content ? (
      <Page key={place} distance={shorterWay} isHeld={isHeld} step={step}>
        {content}
      </Page>
    ) : null;
  });
}

export const SLIDE_TIME = 350;

interface PageProps extends Pick<TurningPagesProps, 'isHeld' | 'step'> {
  /** 0 in sight, 1 for the next page. */
  distance: number;
  children: ReactNode;
}

function Page({distance, isHeld, step, children}: PageProps) {
  const last = useRef(distance);
  // A page that changes from one end of the ring to the other is hidden on the way.
  const isJump = isHeld || Math.abs(distance - last.current) > 1.5;
  useEffect(() => {
    last.current = distance;
  });
  return (
    <SlidingBox
      x={distance * step.x * ahead()}
      y={distance * step.y}
      time={isJump ? 0 : SLIDE_TIME}
      isHidden={Math.abs(distance) >= 1}
      style={StyleSheet.absoluteFill}>
      {children}
    </SlidingBox>
  );
}

/** Counts on every `time` milliseconds, as long as somebody can see it. */
export function useTurns(time: number, isSeen: boolean, first = 0) {
  const [turn, setTurn] = useState(first);
  const isTurning = useInFront() && isSeen;
  useEffect(() => {
    if (!isTurning) return undefined;
    const timer = setInterval(() => setTurn((now) => now + 1), time);
    return () => clearInterval(timer);
  }, [isTurning, time]);
  return [turn, setTurn] as const;
}
