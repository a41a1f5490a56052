export { default as GameItem } from './GameItem.vue';
