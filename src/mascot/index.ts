export { default as BeePicture } from './BeePicture.vue';
export { default as Mascot } from './Mascot.vue';
export { useSkin } from './useSkin.ts';
export type { MascotState } from './clips.ts';
