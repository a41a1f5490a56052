import type { ClipCode, GroupMatchType, RefereeStatusMessage } from '@contract/finals.ts';
import type { GroupMatchRecord } from '@contract/records/final.ts';
import type { ApiResponse } from '@contract/index.ts';
import type { ClipKind } from '@/games/index.ts';
import { $http } from '@/core/http.ts';

interface GroupRequest {
  group_id: number;
  device_no?: string;
}

/** What tells the pages of group matches apart. */
export interface GroupKind {
  type: GroupMatchType;
  load: (request: GroupRequest) => Promise<ApiResponse<GroupMatchRecord, { ws_info?: RefereeStatusMessage }>>;
  isSeries?: true;
  /** All answer the same word at once, each on a device of his own that has a number. */
  isTogether?: true;
  /** How the word is said: once, or twice and slowly. */
  says: 'word' | 'reading';
}

export const groupKinds = {
  wzbzbs: {
    type: 'wzbzbs',
    load: ({ group_id }) => $http.getGroupInfoAIRyjfs({ group_id }),
    says: 'reading',
  },
  wzbzbs_school: {
    type: 'wzbzbs',
    load: ({ group_id }) => $http.getSeriesGroupInfoAIRyjfs({ group_id }),
    isSeries: true,
    says: 'word',
  },
  ryjfs: { type: 'ryjfs', load: $http.getGroupInfoAIRyjfs, isTogether: true, says: 'reading' },
} satisfies Record<string, GroupKind>;
export type GroupKindName = keyof typeof groupKinds;

/** How frames and commands name what can be heard, and the referee's own codes for it. */
export const clipCodes: Record<ClipKind, [code: ClipCode, refereeCode: string]> = {
  word: ['play_word_click', 'WORD_REFEREE'],
  definition: ['play_definition', 'DEFINITION_REFEREE'],
  sentence: ['play_sentence', 'SENTENCE_REFEREE'],
  part_of_speech: ['play_part_of_speech', 'PART_OF_SPEECH_REFEREE'],
};
