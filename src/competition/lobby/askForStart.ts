import { $http } from '@/core/http.ts';

/** Lobbies of a revival have no connection: they request the state of the match when the player taps. */
export async function askForStart(match_id: string) {
  const reply = await $http.ajax_resurrection_match_status({ match_id }).catch(() => undefined); // `$http` shows errors
  return reply?.code === 200 ? reply.data.status : undefined;
}
