type Picture = HTMLVideoElement | ImageBitmap;

interface Size {
  width: number;
  height: number;
}

export const sizeOf = (picture: Picture): Size =>
  picture instanceof HTMLVideoElement ? { width: picture.videoWidth, height: picture.videoHeight } : picture;

/** Draws the picture, or its middle part, with at most `longest` pixels on each side. */
export function draw(picture: Picture, longest: number, part = sizeOf(picture)) {
  const whole = sizeOf(picture);
  const scale = Math.min(1, longest / Math.max(part.width, part.height, 1));
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(part.width * scale));
  canvas.height = Math.max(1, Math.round(part.height * scale));
  canvas
    .getContext('2d', { willReadFrequently: true })!
    .drawImage(
      picture,
      (whole.width - part.width) / 2,
      (whole.height - part.height) / 2,
      part.width,
      part.height,
      0,
      0,
      canvas.width,
      canvas.height,
    );
  return canvas;
}

export const pixelsOf = (canvas: HTMLCanvasElement) =>
  canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
