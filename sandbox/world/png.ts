/*
 * Builds a PNG file in memory: the pixels become rows of bytes, deflated as one stream and framed
 * as chunks between the header and the end mark.
 */
import {crc32, deflateSync} from 'node:zlib';

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length, 0);
  body.copy(frame, 4);
  // The checksum covers type and data, but not the length in front of them.
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}

/** A PNG file whose pixels the function gives as red, green, blue and cover, each from 0 to 255. */
export function png(width: number, height: number, pixel: (x: number, y: number) => number[]): Buffer {
  // Each row must open with a filter byte; 0 means that its samples are stored unfiltered.
  const rows = Array.from({length: height}, (_, y) =>
    Buffer.from([0, ...Array.from({length: width}, (_unused, x) => pixel(x, y)).flat()]),
  );
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // 8 bits a sample and colour type 6, RGBA.
  header.set([8, 6], 8);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.concat(rows))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
