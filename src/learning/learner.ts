import { stored } from '@/core/stored.ts';

/** These fields are part of every request of the course. */
export const learner = () => ({ user_id: stored.get('USER_INFO')?.id });
