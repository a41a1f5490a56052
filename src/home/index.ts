export { default as CodeScanner } from './scan/CodeScanner.vue';
export { switchAccount } from './scan/codeLogin.ts';
export { useBannerEntry } from './useBannerEntry.ts';
