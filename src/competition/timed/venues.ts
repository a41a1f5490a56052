import type { ApiResponse } from '@contract/index.ts';
import type { GamePlace, MatchGame, StageWord } from '@contract/records/stage.ts';
import type { Numeric } from '@contract/records/room.ts';
import type { Address } from '@/platform/pages/index.ts';
import { $http } from '@/core/http.ts';
import { definitionVoiceUrl, wordVoiceUrl } from '@/core/util/index.ts';
import type { Venue } from './engine.ts';
import { kinds } from './kinds.ts';

/** The id of the page's record: a match, or a game played alone. */
export type Id = string;

type Call<Data> = (game: MatchGame, id: Id) => Promise<ApiResponse<Data>>;

interface Profile {
  /** The name of this id in the page's query. */
  query: 'match_id' | 'user_game_id';
  submit: 'ajax_submit' | 'ajax_ai_game_53_submit';
  /** Whether a game belongs to the page. */
  isOwn: (game: MatchGame, id: Id) => boolean;
  /** The owner of an answer: the group in the match, or the game played alone. */
  owner: (game: MatchGame, id: Id) => { group_id: Numeric } | { user_game_id: Numeric };
  start: Call<GamePlace>;
  end: Call<null>;
  clip: (word: StageWord, of: 'word' | 'definition') => string;
  title: (game: MatchGame) => string;
  header: (game: MatchGame) => { zubieName?: string; zubieEnName?: string; gameName?: string };
  results: Address;
}

const room = ({ group_info }: MatchGame) => ({ group_id: group_info?.id ?? '' });
const own = (id: Id) => ({ user_game_id: id });

/** The differences between the two places where timed games are played. */
export const venues = {
  stage: {
    query: 'match_id',
    submit: 'ajax_submit',
    isOwn: ({ match_id }, id) => match_id === id,
    owner: room,
    start: (game) => $http.ajax_start(room(game)),
    end: (game) => $http.ajax_end(room(game)),
    clip: ({ word_audio }, of) => word_audio?.[of]?.url ?? '',
    title: ({ group_info }) => `A.I.Orlent电竞巡回赛-${group_info?.game_mode.split('|')[0] ?? ''}`,
    header: ({ grades_info, group_info, name }) => ({
      zubieName: grades_info?.title,
      zubieEnName: group_info?.zubieEnName,
      gameName: name,
    }),
    results: '/pages/esports/integrala_game_result',
  },
  ai: {
    query: 'user_game_id',
    submit: 'ajax_ai_game_53_submit',
    isOwn: (game, id) => String(game.id) === id,
    owner: (_, id) => own(id),
    start: (_, id) => $http.ajax_ai_game_53_start(own(id)),
    end: (_, id) => $http.ajax_ai_game_53_end(own(id)),
    clip: ({ word }, of) => (of === 'word' ? wordVoiceUrl : definitionVoiceUrl)(word),
    title: ({ game_alias }) => kinds[game_alias].title,
    header: ({ zubieName, zubieEnName, game_name }) => ({ zubieName, zubieEnName, gameName: game_name }),
    results: '/pages/esports/ai_games/ai_game53_result',
  },
} satisfies Record<Venue, Profile> as Record<Venue, Profile>;
