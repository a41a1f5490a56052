import type { HubGame } from '@contract/records/event.ts';
import type {
  AiPointsGame,
  AnswerGroup,
  GameTopicData,
  PointsAlias,
  PointsGame,
  PointsWord,
  QuestionItem,
} from '@contract/records/points.ts';
import type { Numeric } from '@contract/records/room.ts';
import { ownWork, stored } from '@/core/stored.ts';
import { wordVoiceUrl } from '@/core/util/index.ts';
import { savedFiles } from '@/platform/files.ts';

/** The word with blanks for its missing letters. Only their first occurrence is replaced. */
const withBlanks = ({ word, success_item = '' }: PointsWord, between: string) =>
  word.replace(success_item, () => Array.from(success_item, () => '_').join(between));

/** The fields that only some kinds of questions have. */
function detailsOf(alias: PointsAlias, word: PointsWord): Partial<QuestionItem> {
  if (alias === 'pcjj3') return {};
  if (alias === 'pcjj2') {
    const org_word = withBlanks(word, '');
    return { org_word, questionWord: org_word };
  }
  const options = [word.item1, word.item2, word.item3, word.item4];
  return {
    childen: options.map((item = '') => ({ item, checked: false })),
    ...(alias === 'chllk3' && { word: withBlanks(word, ' ') }),
  };
}

/**
 * One list with the questions of all games. In a match they refer to their games, and otherwise to one game that the
 * pupil plays alone.
 */
export const questionsOf = (games: PointsGame[], user_game_id?: Numeric) =>
  games.flatMap(({ id, game_id, alias, game_name, game_remark, test_time_length, test_wordlist }) =>
    test_wordlist.map((word): QuestionItem => ({
      ...word,
      ...(user_game_id === undefined ? { group_id: id } : { user_game_id }),
      game_id,
      alias,
      game_name,
      game_remark,
      downTime: test_time_length,
      wordUrl: word.word_audio?.word?.url || wordVoiceUrl(word.word),
      ok_status: 0,
      ...detailsOf(alias, word),
    })),
  );

/** The question has no result yet. `false` is a wrong answer. */
export const isOpen = ({ ok_status }: QuestionItem) => ok_status === 0;

/** The answers in the format of the request: grouped by the kind of question. */
export function groupsOf(questions: QuestionItem[]): AnswerGroup[] {
  const kinds = new Set(questions.map(({ alias }) => alias));
  return [...kinds].map((alias) => {
    const test_wordlist = questions.filter((question) => question.alias === alias);
    const { game_id, group_id, user_game_id } = test_wordlist[0]!;
    return { game_id, group_id, user_game_id, alias, test_wordlist };
  });
}

export const setKey = (id: Numeric) => `gameTopicData${id}`;

/** Several players of a series can share a device and a login, so the keys of their sets contain their sessions. */
export const seriesSetKey = (match: Numeric, session: string) =>
  `gameTopicData_${match}_${session.replaceAll(/[^A-Za-z0-9]/g, '_') || 'guest'}`;

/**
 * The stored set of a match or game, and the folder of its clips and pictures. The device keeps both until the set is
 * submitted.
 */
export function keptSet(key: string) {
  const folder = `${stored.get('USER_INFO')?.id ?? ''}/${key}`;
  return {
    folder,
    read: () => ownWork.get<GameTopicData>(key),
    write: (set: GameTopicData) => ownWork.set(key, set),
    async forget() {
      ownWork.remove(key);
      await savedFiles.removeAll(folder).catch(() => undefined); // some browsers save no files
    },
  };
}
export type KeptSet = ReturnType<typeof keptSet>;

/**
 * Stores the set of a game that the pupil plays alone. No page opens an earlier one again, so earlier ones are deleted.
 */
export function keepAiSet(games: AiPointsGame[], test_time_length: number, gameInfo?: HubGame) {
  for (const key of ownWork.keys())
    if (key.startsWith(setKey('')) && ownWork.get<GameTopicData>(key)?.userGameInfo) ownWork.remove(key);
  const [userGameInfo] = games;
  const { id } = userGameInfo!;
  const questionList = questionsOf(
    games.map((game) => ({ ...game, test_time_length })),
    id,
  );
  ownWork.set(setKey(id), { gameInfo, userGameInfo, questionList, topicIndex: 0 } satisfies GameTopicData);
}
