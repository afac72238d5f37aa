import {prepareZXingModule, readBarcodes} from 'zxing-wasm/reader';
// The decoder's program is shipped with the page; by itself it would be fetched from a public server.
import program from 'zxing-wasm/reader/zxing_reader.wasm';

const locateFile = (name: string, folder: string) => (name.endsWith('.wasm') ? program : folder + name);
prepareZXingModule({overrides: {locateFile}});

/** The texts of the QR and EAN-13 codes in a picture, in the browser. */
export async function readCodes(picture: ImageData): Promise<string[]> {
  const found = await readBarcodes(picture, {formats: ['QRCode', 'EAN13']});
  return found.map(({text}) => text).filter(Boolean);
}
