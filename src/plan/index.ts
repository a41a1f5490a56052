export { default as WordCard } from './WordCard.vue';
