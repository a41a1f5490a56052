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

/** The word with its missing letters as blanks; only their first occurrence is missing. */
const withBlanks = ({ word, success_item = '' }: PointsWord, between: string) =>
  word.replace(success_item, () => Array.from(success_item, () => '_').join(between));

/** What only some kinds of questions have. */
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

/** Makes one list of questions of all games. They belong to their games in a match, or to one game played alone. */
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

/** 0 is no verdict yet, and false a wrong answer. */
export const isOpen = ({ ok_status }: QuestionItem) => ok_status === 0;

/** The answers as they are handed in: all questions of a kind together. */
export function groupsOf(questions: QuestionItem[]): AnswerGroup[] {
  const kinds = new Set(questions.map(({ alias }) => alias));
  return [...kinds].map((alias) => {
    const test_wordlist = questions.filter((question) => question.alias === alias);
    const { game_id, group_id, user_game_id } = test_wordlist[0]!;
    return { game_id, group_id, user_game_id, alias, test_wordlist };
  });
}

export const setKey = (id: Numeric) => `gameTopicData${id}`;

/** Several players of a series share a device and a login, so their sets are told apart by their sessions. */
export const seriesSetKey = (match: Numeric, session: string) =>
  `gameTopicData_${match}_${session.replaceAll(/[^A-Za-z0-9]/g, '_') || 'guest'}`;

/** Where the device keeps a set until it is handed in, and the folder of its clips and pictures. */
export function keptSet(key: string) {
  const folder = `${stored.get('USER_INFO')?.id ?? ''}/${key}`;
  return {
    folder,
    read: () => ownWork.get<GameTopicData>(key),
    write: (set: GameTopicData) => ownWork.set(key, set),
    async forget() {
      ownWork.remove(key);
      await savedFiles.removeAll(folder).catch(() => undefined); // a device that saves no files has none to remove
    },
  };
}
export type KeptSet = ReturnType<typeof keptSet>;

/** Keeps the set of a game that is played alone. Nothing leads back to an earlier one: it makes way. */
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
