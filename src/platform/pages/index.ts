export { readJson, readAddress, type Params, type Query } from './address.ts';
export { startHistory } from './history.ts';
export { onBackPress, onHide, onPageScroll, onShow, usePage, usePopupBack } from './lifecycle.ts';
export { registerPages, type Route } from './route.ts';
export {
  arrival,
  goBack,
  openPage,
  redirectPage,
  relaunch,
  switchTab,
  topPage,
  type Address,
} from './stack.ts';
