/**
 * The mascot's costumes by their key in the user's record, in the order of the wardrobe. A costume without a title is
 * still drawn for users who wear it, but the wardrobe does not offer it.
 */
export const skins = {
  chaoren: '小Zin超人',
  meidui: '小Zin队长',
  gtx: '钢铁小Zin',
  ll4: '蝙蝠侠',
  ll5: '绿巨人',
  ll6: '神奇女侠',
  ll7: '小新星',
  xxx1: '小新星',
  xxx2: '小新星',
  xxx3: '小新星',
  ll8: '',
} as const;

export type Skin = keyof typeof skins;
export const isSkin = (key: unknown): key is Skin => typeof key === 'string' && Object.hasOwn(skins, key);
