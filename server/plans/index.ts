/** What rooms ask about plans. */
export { lengthOf, plans } from './plans.ts';
