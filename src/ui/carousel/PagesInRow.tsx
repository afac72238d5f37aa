import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {Pane} from '../kit/Pane';
import {SlidingBox} from './SlidingBox';
import {SLIDE_TIME} from './TurningPages';

export interface RowLook {
  /** The size of the page in the middle; its neighbours are smaller by the same share again. */
  scale: number;
  /** How far the neighbours move in towards the middle. */
  offset: number;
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

/** Pages in a row with two ends: one in the middle, and the edges of its neighbours. */
export function PagesInRow({pages, width, turn, isHeld, scale, offset}: PagesInRowProps) {
  const within = Math.max(0, Math.min(turn, pages.length - 1));
  const middle = within + (turn - within) * GIVE;
  return pages.map((page, index) => {
    const distance = Math.abs(index - middle);
    return (
      <SlidingBox
        key={index}
        x={(index - middle) * (width - offset)}
        y={0}
        scale={scale ** (1 + Math.min(distance, 1))}
        time={isHeld ? 0 : SLIDE_TIME}
        isHidden={distance >= 2}
        style={StyleSheet.absoluteFill}>
        <Pane isShown={distance < 1} aria-hidden={distance >= 1} style={StyleSheet.absoluteFill}>
          {page}
        </Pane>
      </SlidingBox>
    );
  });
}
