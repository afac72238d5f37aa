import type {Page} from 'playwright-core';
import qrcode from 'qrcode-generator';

import type {Phone} from './phone';

/** The rows of a code, "1" for a dark module. */
type Modules = string[];

export function qrCode(text: string): Modules {
  const code = qrcode(0, 'M');
  code.addData(text);
  code.make();
  const places = [...Array(code.getModuleCount()).keys()];
  return places.map((row) => places.map((column) => Number(code.isDark(row, column))).join(''));
}

/** The EAN-13 number 4006381333931, as a low strip. */
export const BARCODE: Modules = Array(3).fill(
  '10100011010100111010111101111010001001011001101010100001010000101000010111010010000101100110101',
);

/** A picture file with the code just below its middle, on a transparent ground. */
export async function pictureOf(page: Page, code: Modules, width = 300, height = 300) {
  const address = await page.evaluate(
    ({rows, size}) => {
      const canvas = Object.assign(document.createElement('canvas'), size);
      const pen = canvas.getContext('2d')!;
      pen.translate(size.width / 2 - (rows[0]?.length ?? 0), size.height / 2 + 3);
      rows.forEach((row, y) => row.split('').forEach((dark, x) => dark === '1' && pen.fillRect(x * 2, y * 2, 2, 2)));
      return canvas.toDataURL('image/png');
    },
    {rows: code, size: {width, height}},
  );
  return {name: 'code.png', mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1]!, 'base64')};
}

export async function scan(person: Phone, picture: Buffer) {
  await person.press('Scan QR-code');
  const [chooser] = await Promise.all([person.page.waitForEvent('filechooser'), person.press('Photo album')]);
  await chooser.setFiles({name: 'poster.png', mimeType: 'image/png', buffer: picture});
}

/** The code of a link to shared bots. */
export async function scanShared(person: Phone, links: readonly number[]) {
  const {buffer} = await pictureOf(person.page, qrCode(`${person.address}/api/share?ids=${links}`));
  await scan(person, buffer);
}

/** A film of one grey frame that shows the code, in the format that Chromium plays in place of a camera. */
export function filmOf(code: Modules): Buffer {
  const [side, margin, module] = [480, 100, 8];
  const moduleAt = (pixel: number) => Math.floor((pixel - margin) / module);
  const light = Uint8Array.from({length: side * side}, (_, at) =>
    code[moduleAt(Math.floor(at / side))]?.[moduleAt(at % side)] === '1' ? 16 : 235,
  );
  const header = `YUV4MPEG2 W${side} H${side} F10:1 Ip A1:1 C420jpeg\nFRAME\n`;
  return Buffer.concat([Buffer.from(header), light, Buffer.alloc((side * side) / 2, 128)]);
}
