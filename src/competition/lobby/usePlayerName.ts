import { computed, ref } from 'vue';
import type { Numeric } from '@contract/records/room.ts';
import { stored } from '@/core/stored.ts';
import { onShow } from '@/platform/pages/index.ts';

interface Player {
  user_name: string;
  grade: Numeric;
}

/** The name and the grade of the player: the user, unless `player` returns another pupil. */
export function usePlayerName(player: () => Player | undefined = () => undefined) {
  const user = ref(stored.get('USER_INFO'));
  onShow(() => (user.value = stored.get('USER_INFO')));
  /** New pupils have no name and no grade yet. */
  return computed(() => {
    const { user_name = '拼词小英雄', grade = '1' } = player() ?? user.value ?? {};
    return `${user_name || user.value?.username}${grade && ` （${grade}年级）`}`;
  });
}
