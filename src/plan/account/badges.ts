import type { PlanBadge } from '@contract/records/plan.ts';

export const isLit = ({ isLight }: PlanBadge) => Number(isLight) === 1;

/** The server sends the address of the picture without its end, which depends on the state of the badge. */
export const pictureOf = (badge: PlanBadge) => badge.imgUrl + (isLit(badge) ? 'on.png' : 'off.png');
