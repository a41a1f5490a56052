const beginnings = {
  jpg: /^\xff\xd8\xff/,
  png: /^\x89PNG/,
  gif: /^GIF8[79]a/,
  webp: /^RIFF[^]{4}WEBP/,
};

export type PictureType = keyof typeof beginnings;

/** The type of a file by its content, because its name and its declared type may be wrong. */
export function pictureType(bytes: Buffer) {
  const start = bytes.toString('latin1', 0, 12);
  return (Object.keys(beginnings) as PictureType[]).find((type) => beginnings[type].test(start));
}
