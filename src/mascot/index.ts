export { default as Mascot } from './Mascot.vue';
export { skins, type Skin } from './skins.ts';
export type { MascotState } from './clips.ts';
