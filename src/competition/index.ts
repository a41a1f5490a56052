export { default as GameItem } from './GameItem.vue';
export { useEventEntry } from './events/useEventEntry.ts';
