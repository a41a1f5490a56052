import './demo.ts';

/** What rooms ask about plans. */
export { lengthOf, plans } from './plans.ts';
