import { stored } from '@/core/stored.ts';

/** Goes along with every request of the course. */
export const learner = () => ({ user_id: stored.get('USER_INFO')?.id });
