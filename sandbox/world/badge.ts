import {crc32, deflateSync} from 'node:zlib';

import {hashText} from './random';

/** Letters of 3 by 5 dots: one digit a row, its bits from left to right. */
const LETTERS: Record<string, string> = {
  A: '25755', B: '65656', C: '34443', D: '65556', E: '74647', F: '74644', G: '34553', H: '55755', I: '72227', J: '11152', K: '55655', L: '44447',
  M: '57755', N: '65555', O: '25552', P: '65644', Q: '25563', R: '65655', S: '34216', T: '72222', U: '55557', V: '55552', W: '55775', X: '55255',
  Y: '55222', Z: '71247', 0: '75557', 1: '26227', 2: '61247', 3: '61216', 4: '55711', 5: '74616', 6: '34757', 7: '71222', 8: '75757', 9: '75716',
};

const SIZE = 96;
const DOT = 6;
const WHITE = [255, 255, 255, 255];
const CLEAR = [0, 0, 0, 0];

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length, 0);
  body.copy(frame, 4);
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}

/** A round PNG badge with the first letters of a coin that has no logo. */
export function badge(coin: string): Buffer {
  const letters = [...coin.toUpperCase()].filter((letter) => letter in LETTERS).slice(0, 3);
  const shade = hashText(coin);
  const colour = [70 + (shade & 127), 70 + ((shade >> 8) & 127), 90 + ((shade >> 16) & 127), 255];
  const left = (SIZE - (letters.length * 4 - 1) * DOT) / 2;
  const top = (SIZE - 5 * DOT) / 2;

  const pixel = (x: number, y: number): number[] => {
    if (Math.hypot(x + 0.5 - SIZE / 2, y + 0.5 - SIZE / 2) > SIZE / 2) return CLEAR;
    const column = Math.floor((x - left) / DOT);
    const row = Math.floor((y - top) / DOT);
    const letter = letters[Math.floor(column / 4)];
    const lit = column >= 0 && row >= 0 && row < 5 && letter && column % 4 < 3 && Number(LETTERS[letter][row]) & (4 >> column % 4);
    return lit ? WHITE : colour;
  };
  const rows = Array.from({length: SIZE}, (_, y) => [0, ...Array.from({length: SIZE}, (_unused, x) => pixel(x, y)).flat()]);

  const header = Buffer.alloc(13);
  header.writeUInt32BE(SIZE, 0);
  header.writeUInt32BE(SIZE, 4);
  header.set([8, 6], 8);
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(Buffer.from(rows.flat()))), chunk('IEND', Buffer.alloc(0))]);
}
