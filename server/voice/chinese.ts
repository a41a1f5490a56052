/** Syllables that the Chinese voice lacks, in its own notation. It would spell these characters out in English. */
const sounds: Record<string, string> = {
  凶: "S;j'ong55",
  兄: "S;j'ong55",
  胸: "S;j'ong55",
  熊: "S;j'ong35",
  雄: "S;j'ong35",
  穷: "tS;hj'ong35",
};

/** Characters with several pronunciations, where the voice chooses the wrong one, and replacements that sound right. */
const readAs: Record<string, string> = {
  为人类: '位人类',
  为耻: '围耻',
  两只: '两支',
  做得: '做的',
  免得: '免的',
  听得: '听的',
  变得: '变的',
  喔: '窝',
  教我: '交我',
  教给: '交给',
  数星星: '属星星',
  数汽车: '属汽车',
  有曲: '有取',
  盛饭: '成饭',
  看家: '刊家',
  种庄稼: '众庄稼',
  种荷花: '众荷花',
  结为: '结围',
  缝衣: '逢衣',
  背在: '杯在',
  脏东西: '赃东西',
  转个不停: '赚个不停',
  选为: '选围',
  照得: '照的',
};
const misread = new RegExp(Object.keys(readAs).join('|'), 'g');

/** Rewrites a text so that the Chinese voice reads it correctly. */
export const readChinese = (text: string) =>
  text
    .replace(misread, (words) => readAs[words]!)
    .replace(/\p{Script=Han}/gu, (sign) => (sounds[sign] ? `[[${sounds[sign]}]]` : sign));
