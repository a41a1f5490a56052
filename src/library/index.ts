// What other features may use of the word library: the details of a word, read, heard and leafed through.
export { default as WordBody } from './WordBody.vue';
export { clipRules, useWordAudio, type ClipRules } from './useWordAudio.ts';
export { useWordSteps } from './useWordSteps.ts';
