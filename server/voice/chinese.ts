/** Syllables that the Chinese voice lacks, in its own signs for sounds. It would spell them out in English. */
const sounds: Record<string, string> = {
  凶: "S;j'ong55",
  兄: "S;j'ong55",
  胸: "S;j'ong55",
  熊: "S;j'ong35",
  雄: "S;j'ong35",
  穷: "tS;hj'ong35",
};

/** A text as the Chinese voice must read it. */
export const readChinese = (text: string) =>
  text.replace(/\p{Script=Han}/gu, (sign) => (sounds[sign] ? `[[${sounds[sign]}]]` : sign));
