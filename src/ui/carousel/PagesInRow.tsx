import {useEffect, useRef, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {Pane} from '../kit/Pane';
import {ahead} from '../readingDirection';
import {SlidingBox} from './SlidingBox';
import {inRing, SLIDE_TIME} from './TurningPages';

export interface RowLook {
  /** The size of the page in the middle; its neighbours are smaller by the same share again. */
  scale: number;
  /** How far the neighbours move in towards the middle. */
  offset: number;
  /** After the last page comes the first again. It takes at least four pages. */
  isRing?: boolean;
}

interface PagesInRowProps extends RowLook {
  pages: ReactNode[];
  width: number;
  /** 1.5 is half-way from the second page to the third. */
  turn: number;
  isHeld: boolean;
}

/** The share of a pull beyond an end that the pages follow. */
const GIVE = 0.2;

/** Pages in a row: one in the middle, and the edges of its neighbours. */
export function PagesInRow({pages, width, turn, isHeld, scale, offset, isRing = false}: PagesInRowProps) {
  const count = pages.length;
  const within = Math.max(0, Math.min(turn, count - 1));
  const middle = isRing ? turn : within + (turn - within) * GIVE;
  const placeOf = (index: number) => (isRing ? inRing(index - middle + count / 2, count) - count / 2 : index - middle);
  return pages.map((page, index) => (
    <Place key={index} place={placeOf(index)} {...{isHeld, scale}} pitch={width - offset}>
      {page}
    </Place>
  ));
}

interface PlaceProps {
  /** 0 in the middle, 1 for the next page. */
  place: number;
  isHeld: boolean;
  scale: number;
  /** From one page to the next. */
  pitch: number;
  children: ReactNode;
}

function Place({place, isHeld, scale, pitch, children}: PlaceProps) {
  const distance = Math.abs(place);
  const last = useRef(place);
  // A page that changes from one end of the ring to the other is hidden on the way.
  const isJump = isHeld || Math.abs(place - last.current) > 1.5;
  useEffect(() => {
    last.current = place;
  });
  return (
    <SlidingBox
      x={place * pitch * ahead()}
      y={0}
      scale={scale ** (1 + Math.min(distance, 1))}
      time={isJump ? 0 : SLIDE_TIME}
      isHidden={distance >= 2}
      style={StyleSheet.absoluteFill}>
      <Pane isShown={distance < 1} aria-hidden={distance >= 1} style={StyleSheet.absoluteFill}>
        {children}
      </Pane>
    </SlidingBox>
  );
}
