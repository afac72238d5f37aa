import {distance, LETTERS, share, strokesOf, widthOf} from './pen';
import {png} from './png';
import {hashText} from './random';

const SIZE = 96;
/** The side of one square of the letters' grid, and half the width of the pen. */
const SQUARE = 4.2;
const PEN = 2.6;

/** A round PNG badge with the first letters of a coin that has no logo. */
export function badge(coin: string): Buffer {
  const letters = [...coin.toUpperCase()].filter((letter) => letter in LETTERS).slice(0, 3);
  const shade = hashText(coin);
  const colour = [50 + (shade & 127), 60 + ((shade >> 8) & 95), 80 + ((shade >> 16) & 127)];
  const corner: [number, number] = [(SIZE - widthOf(letters.join('')) * SQUARE) / 2, (SIZE - 6 * SQUARE) / 2];
  const lines = strokesOf(letters.join(''), corner, SQUARE);

  const pixel = (x: number, y: number): number[] => {
    const point: [number, number] = [x + 0.5, y + 0.5];
    const isBesideLetters = Math.abs(point[1] - SIZE / 2) > 3 * SQUARE + PEN + 1;
    const ink = isBesideLetters ? 0 : share(PEN + 0.5 - Math.min(...lines.map((line) => distance(point, line))));
    const cover = share(SIZE / 2 - Math.hypot(point[0] - SIZE / 2, point[1] - SIZE / 2));
    return [...colour.map((part) => part + (255 - part) * ink), 255 * cover];
  };
  return png(SIZE, SIZE, pixel);
}
