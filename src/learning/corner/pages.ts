export { default as ArenaPage } from './ArenaPage.vue';
export { default as GamePage } from './GamePage.vue';
export { default as HomePage } from './HomePage.vue';
