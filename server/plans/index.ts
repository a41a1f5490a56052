/** The part of plans that rooms use. */
export { lengthOf, plans } from './plans.ts';
