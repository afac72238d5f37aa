/** Writing in pictures: letters are strokes of a pen. */

/** Letters as strokes of a pen on a grid 4 wide and 6 high: two digits a point, a blank between two strokes. */
export const LETTERS: Record<string, string> = {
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
  '.': '2526',
  '-': '1333',
  '+': '1333 2224',
  '%': '4006 1011 3536',
  '/': '4006',
  ':': '2122 2425',
};

type Point = [x: number, y: number];
export type Stroke = [Point, Point];

/** From one letter to the next, in squares of the grid. */
const ADVANCE = 6.2;

/** How many squares a text is wide. */
export const widthOf = (text: string): number => (text.length - 1) * ADVANCE + 4;

/** The straight pieces of a text's letters; one without a shape leaves a gap. `square` is the grid's unit. */
export function strokesOf(text: string, [left, top]: Point, square: number): Stroke[] {
  return [...text].flatMap((letter, place) =>
    (LETTERS[letter] ?? '').split(' ').flatMap((stroke) => {
      const points = [...stroke.matchAll(/(.)(.)/g)].map(([, x, y]): Point => [
        left + (place * ADVANCE + Number(x)) * square,
        top + Number(y) * square,
      ]);
      return points.slice(1).map((point, index): Stroke => [points[index], point]);
    }),
  );
}

export const share = (value: number): number => Math.max(0, Math.min(1, value));

export function distance([x, y]: Point, [[fromX, fromY], [toX, toY]]: Stroke): number {
  const [width, height] = [toX - fromX, toY - fromY];
  const along = share(((x - fromX) * width + (y - fromY) * height) / (width ** 2 + height ** 2));
  return Math.hypot(x - fromX - along * width, y - fromY - along * height);
}
