import type { Skin } from '@contract/skins.ts';
import { costumeClips, type MascotState } from './clips.ts';
import { CELL } from './placement.ts';

/** Sharp enough for a quarter of a tablet's width. */
const scale = 1.3;

const createCanvas = () =>
  Object.assign(document.createElement('canvas'), {
    width: CELL.width * scale,
    height: CELL.height * scale,
  });

/** Removes the colours of a picture, and keeps its transparent parts. */
function greyed(colourful: HTMLCanvasElement) {
  const canvas = createCanvas();
  const ctx = canvas.getContext('2d')!;
  ctx.drawImage(colourful, 0, 0);
  ctx.globalCompositeOperation = 'saturation';
  ctx.fillStyle = '#888';
  ctx.fillRect(0, 0, canvas.width, canvas.height);
  ctx.globalCompositeOperation = 'destination-in';
  ctx.drawImage(colourful, 0, 0);
  return canvas;
}

async function draw(skin: Skin, state: MascotState, isGrey: boolean) {
  const { drawnLook } = await import('./art/index.ts');
  const canvas = createCanvas();
  const ctx = canvas.getContext('2d')!;
  ctx.scale(scale, scale);
  const at = Math.floor(costumeClips[state].cells / 2);
  drawnLook(costumeClips, skin).draw(ctx, { state, at, pass: 0 });
  const picture = await new Promise<Blob | null>((done) => (isGrey ? greyed(canvas) : canvas).toBlob(done));
  return picture ? URL.createObjectURL(picture) : '';
}

const pictures = new Map<string, Promise<string>>();

/** The address of a picture from the middle of a clip. */
export function pictureOf(skin: Skin, state: MascotState, isGrey = false) {
  const key = `${skin} ${state} ${isGrey}`;
  const picture = pictures.get(key) ?? draw(skin, state, isGrey);
  pictures.set(key, picture);
  return picture;
}
