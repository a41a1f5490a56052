import type { PlanBadge } from '@contract/records/plan.ts';

export const isLit = ({ isLight }: PlanBadge) => Number(isLight) === 1;

/** The server names pictures of badges up to their state. */
export const pictureOf = (badge: PlanBadge) => badge.imgUrl + (isLit(badge) ? 'on.png' : 'off.png');
