// The parts of the word library that other features may use: its lists, and the details of a word with their clips.
export { default as LibraryList } from './LibraryList.vue';
export { default as WordBody } from './WordBody.vue';
export { hubShelf, loadPackages } from './shelves.ts';
export { clipRules, useWordAudio } from './useWordAudio.ts';
export { useWordSteps } from './useWordSteps.ts';
