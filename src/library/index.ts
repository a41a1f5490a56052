// What other features may use of the word library: its lists, and the details of a word, read, heard and leafed through.
export { default as LibraryList } from './LibraryList.vue';
export { default as WordBody } from './WordBody.vue';
export { hubShelf, loadPackages } from './shelves.ts';
export { clipRules, useWordAudio } from './useWordAudio.ts';
export { useWordSteps } from './useWordSteps.ts';
