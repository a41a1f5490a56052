import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import decoder from 'zxing-wasm/reader/zxing_reader.wasm?url';

prepareZXingModule({ overrides: { locateFile: () => decoder } });

/** The text of a QR code in the picture. */
export const findCode = async (picture: ImageData): Promise<string | undefined> =>
  (await readBarcodes(picture, { formats: ['QRCode'], maxNumberOfSymbols: 1 }))[0]?.text;
