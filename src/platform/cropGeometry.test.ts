/*
 * Checks which pixels get cut out when a placement is first held inside the window by `keepInside`
 * and then turned into a square by `squareArea`.
 */
import {keepInside, squareArea, zoomed} from './cropGeometry';

/**
 * In the window of 300 points the cover scale is 300 / 600 = 0.5, so at zoom 1 the picture
 * measures 600 by 300 and can move 150 sideways, but not up or down.
 */
const wide = {width: 1200, height: 600};

test.each([
  ['the middle at first', {zoom: 1, x: 0, y: 0}, {x: 300, y: 0, width: 600, height: 600}],
  [
    'the left part, the picture moved right as far as it goes',
    {zoom: 1, x: 999, y: 50},
    {x: 0, y: 0, width: 600, height: 600},
  ],
  [
    'the middle of what was aimed at, after growing',
    zoomed({zoom: 1, x: 150, y: 0}, 2),
    {x: 150, y: 150, width: 300, height: 300},
  ],
  ['a quarter when grown twofold', {zoom: 2, x: -999, y: -999}, {x: 900, y: 300, width: 300, height: 300}],
])('cuts out %s', (_part, placement, area) => {
  expect(squareArea(wide, 300, keepInside(wide, 300, placement))).toEqual(area);
});
