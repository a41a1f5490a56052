import type { ClipCode, GroupMatchType, RefereeStatusMessage } from '@contract/finals.ts';
import type { GroupMatchRecord } from '@contract/records/final.ts';
import type { ApiResponse } from '@contract/index.ts';
import type { ClipKind } from '@/games/index.ts';
import { $http } from '@/core/http.ts';

interface GroupRequest {
  group_id: number;
  device_no?: string;
}

/** The differences between the pages of group matches. */
export interface GroupKind {
  type: GroupMatchType;
  load: (request: GroupRequest) => Promise<ApiResponse<GroupMatchRecord, { ws_info?: RefereeStatusMessage }>>;
  isSeries?: true;
  /** All players answer the same word at the same time, each on a device with a number. */
  isTogether?: true;
  /** The clip of the word: spoken once, or twice and slowly. */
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

/** The codes of each clip in frames and commands, and the referee's codes for it. */
export const clipCodes: Record<ClipKind, [code: ClipCode, refereeCode: string]> = {
  word: ['play_word_click', 'WORD_REFEREE'],
  definition: ['play_definition', 'DEFINITION_REFEREE'],
  sentence: ['play_sentence', 'SENTENCE_REFEREE'],
  part_of_speech: ['play_part_of_speech', 'PART_OF_SPEECH_REFEREE'],
};
