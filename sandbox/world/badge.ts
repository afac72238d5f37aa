import {png} from './png';
import {hashText} from './random';

/** Letters as strokes of a pen on a grid 4 wide and 6 high: two digits a point, a blank between two strokes. */
const LETTERS: Record<string, string> = {
  A: '062046 1434',
  B: '06003041423303 3344453606',
  C: '4130100105163645',
  D: '00304145360600',
  E: '40000646 0333',
  F: '400006 0333',
  G: '41301001051636454323',
  H: '0006 4046 0343',
  I: '1030 2026 1636',
  J: '4045361605',
  K: '0006 4004 1346',
  L: '000646',
  M: '0600234046',
  N: '06004640',
  O: '103041453616050110',
  P: '06003041423303',
  Q: '103041453616050110 2446',
  R: '06003041423303 2346',
  S: '413010010213334445361605',
  T: '0040 2026',
  U: '000516364540',
  V: '002640',
  W: '0016223640',
  X: '0046 4006',
  Y: '002340 2326',
  Z: '00400646',
  0: '103041453616050110',
  1: '112026',
  2: '01103041420646',
  3: '01103041423323 334445361605',
  4: '36300444',
  5: '400003334445361605',
  6: '30100105163645443303',
  7: '004016',
  8: '13020110304142331304051636454433',
  9: '16364541301001021343',
};

const SIZE = 96;
/** The side of one square of the grid, the squares from one letter to the next, and half the width of the pen. */
const SQUARE = 4.2;
const ADVANCE = 6.2;
const PEN = 2.6;

type Point = [x: number, y: number];

/** The straight pieces of the letters, centred on the badge. */
function linesOf(letters: string[]): [Point, Point][] {
  const left = (SIZE - ((letters.length - 1) * ADVANCE + 4) * SQUARE) / 2;
  const top = (SIZE - 6 * SQUARE) / 2;
  return letters.flatMap((letter, place) =>
    LETTERS[letter].split(' ').flatMap((stroke) => {
      const points = [...stroke.matchAll(/(.)(.)/g)].map(([, x, y]): Point => [
        left + (place * ADVANCE + Number(x)) * SQUARE,
        top + Number(y) * SQUARE,
      ]);
      return points.slice(1).map((point, index): [Point, Point] => [points[index], point]);
    }),
  );
}

const share = (value: number) => Math.max(0, Math.min(1, value));

function distance([x, y]: Point, [[fromX, fromY], [toX, toY]]: [Point, Point]): number {
  const [width, height] = [toX - fromX, toY - fromY];
  const along = share(((x - fromX) * width + (y - fromY) * height) / (width ** 2 + height ** 2));
  return Math.hypot(x - fromX - along * width, y - fromY - along * height);
}

/** A round PNG badge with the first letters of a coin that has no logo. */
export function badge(coin: string): Buffer {
  const letters = [...coin.toUpperCase()].filter((letter) => letter in LETTERS).slice(0, 3);
  const shade = hashText(coin);
  const colour = [50 + (shade & 127), 60 + ((shade >> 8) & 95), 80 + ((shade >> 16) & 127)];
  const lines = linesOf(letters);

  const pixel = (x: number, y: number): number[] => {
    const point: Point = [x + 0.5, y + 0.5];
    const isBesideLetters = Math.abs(point[1] - SIZE / 2) > 3 * SQUARE + PEN + 1;
    const ink = isBesideLetters ? 0 : share(PEN + 0.5 - Math.min(...lines.map((line) => distance(point, line))));
    const cover = share(SIZE / 2 - Math.hypot(point[0] - SIZE / 2, point[1] - SIZE / 2));
    return [...colour.map((part) => part + (255 - part) * ink), 255 * cover];
  };
  return png(SIZE, SIZE, pixel);
}
