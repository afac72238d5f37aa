/*
 * Draws text as strokes into a map of ink, one share of cover for each pixel, and then lets the
 * PNG writer ask for colours that blend white over a shaded ground by that map. All writing must
 * come before the PNG is made, as the map is read there.
 */
import {distance, share, strokesOf, widthOf} from './pen';
import {png} from './png';

const [WIDTH, HEIGHT] = [390, 560];
const MARGIN = 30;
const TITLE = {square: 4.6, pen: 2.2};
const LINE = {square: 2.7, pen: 1.2};
const LINE_HEIGHT = 46;

/** A picture to share: a title, and under it a figure a line. */
export function sharePicture(title: string, figures: [name: string, value: string][]): Buffer {
  const ink = new Float32Array(WIDTH * HEIGHT);
  const write = (text: string, left: number, top: number, {square, pen}: typeof TITLE) => {
    for (const stroke of strokesOf(text.toUpperCase(), [left, top], square)) {
      const [[fromX, fromY], [toX, toY]] = stroke;
      for (let y = Math.floor(Math.min(fromY, toY) - pen); y <= Math.max(fromY, toY) + pen + 1; y++) {
        for (let x = Math.floor(Math.min(fromX, toX) - pen); x <= Math.max(fromX, toX) + pen + 1; x++) {
          // Without this, an x beyond the edge would land in a neighbouring row of the flat map.
          if (x < 0 || x >= WIDTH || y < 0 || y >= HEIGHT) continue;
          const place = y * WIDTH + x;
          // The larger cover wins, so strokes that cross do not add up beyond full ink.
          ink[place] = Math.max(ink[place], share(pen + 0.5 - distance([x + 0.5, y + 0.5], stroke)));
        }
      }
    }
  };
  // The size at which the title just fills the space between the margins; it only ever shrinks the
  // title.
  const fitting = (WIDTH - 2 * MARGIN) / widthOf(title);
  write(title, MARGIN, 60, {...TITLE, square: Math.min(TITLE.square, fitting)});
  figures.forEach(([name, value], line) => {
    const top = 150 + line * LINE_HEIGHT;
    write(name, MARGIN, top, LINE);
    write(value, WIDTH - MARGIN - widthOf(value) * LINE.square, top, LINE);
  });
  return png(WIDTH, HEIGHT, (x, y) => {
    const shade = y / HEIGHT;
    const letter = ink[y * WIDTH + x];
    return [70 - 35 * shade, 68 - 28 * shade, 170 - 110 * shade]
      .map((part) => part + (255 - part) * letter)
      .concat(255);
  });
}
