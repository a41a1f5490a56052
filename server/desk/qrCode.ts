/*
 * Draws QR codes with zxing-wasm, whose WebAssembly file is read from the installed package.
 */
import { readFile } from 'node:fs/promises';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

async function loadWriter() {
  const file = await readFile(new URL(import.meta.resolve('zxing-wasm/writer/zxing_writer.wasm')));
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(file).buffer } });
}
/**
 * Keeping the promise lets drawings that start together share one load.
 */
let writer: Promise<void> | undefined;

/** A QR code as an SVG element that fills its container. */
export async function drawQrCode(text: string) {
  await (writer ??= loadWriter());
  const { svg, error } = await writeBarcode(text, { format: 'QRCode' });
  if (error) throw new Error(error);
  // A size of 29 by 29 becomes `viewBox="0 0 29 29"`, so CSS decides the width.
  return svg.slice(svg.indexOf('<svg')).replace(/width="(\d+)" height="(\d+)"/, 'viewBox="0 0 $1 $2"');
}
