const beginnings = {
  jpg: /^\xff\xd8\xff/,
  png: /^\x89PNG/,
  gif: /^GIF8[79]a/,
  webp: /^RIFF[^]{4}WEBP/,
};

export type PictureType = keyof typeof beginnings;

/** What a file is by its content. Its name and its declared type are the sender's word only. */
export function pictureType(bytes: Buffer) {
  const start = bytes.toString('latin1', 0, 12);
  return (Object.keys(beginnings) as PictureType[]).find((type) => beginnings[type].test(start));
}
