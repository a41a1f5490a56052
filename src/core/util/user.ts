import type { UserInfo } from '@contract/records/user.ts';
import { relaunch } from '@/platform/pages/index.ts';
import { stored } from '../stored.ts';

/** A value of the stored user record. Without a record the login page opens. */
function ofUser<Key extends keyof UserInfo>(key: Key): UserInfo[Key] | undefined {
  const user = stored.get('USER_INFO');
  if (!user) void relaunch('/pages/login/login');
  return user?.[key];
}

export const getUserID = () => ofUser('id');
export const getUserPhone = () => ofUser('phone');
