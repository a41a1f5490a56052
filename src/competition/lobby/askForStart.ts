import { $http } from '@/core/http.ts';

/** Lobbies of a revival have no connection: they ask for the state of their match when the player taps. */
export async function askForStart(match_id: string) {
  const reply = await $http.ajax_resurrection_match_status({ match_id }).catch(() => undefined); // the user has been told
  return reply?.code === 200 ? reply.data.status : undefined;
}
