/** The costumes by their key in the user's record, with their titles. Those without a title are not on offer. */
export const skins = {
  chaoren: '小Zin超人',
  meidui: '小Zin队长',
  gtx: '钢铁小Zin',
  ll4: '蝙蝠侠',
  ll5: '绿巨人',
  ll6: '神奇女侠',
  ll7: '小新星',
  ll8: '',
  xxx1: '小新星',
  xxx2: '小新星',
  xxx3: '小新星',
} as const;

export type Skin = keyof typeof skins;
export const isSkin = (key: string): key is Skin => Object.hasOwn(skins, key);
