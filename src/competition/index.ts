export { default as GameItem } from './GameItem.vue';
export { default as AnswerSections } from './results/AnswerSections.vue';
export { useEventEntry } from './events/useEventEntry.ts';
