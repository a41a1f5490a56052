import { gameTable } from '../../contract/games.ts';
import type { LetterInfo } from '../../contract/records/room.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { groupsOf } from '../library/groups.ts';
import { findLibrary, libraryCategories } from '../library/libraries.ts';
import { playable } from '../rooms/games/index.ts';
import { roomMatchesOf } from '../rooms/records.ts';
import { allRooms } from '../rooms/rooms.ts';
import { KeptMap } from '../store/index.ts';
import { games } from './catalog.ts';
import { configOf, gameOfMode } from './config.ts';
import { rulePicture } from './rulePictures.ts';
import { plansOf } from './sources.ts';

const sounds =
  'eɪ biː siː diː iː ef dʒiː eɪtʃ aɪ dʒeɪ keɪ el em en oʊ piː kjuː ɑːr es tiː juː viː ˈdʌbəljuː eks waɪ ziː';
const letters: LetterInfo = Object.fromEntries(
  sounds.split(' ').map((sound, index) => [String.fromCharCode(97 + index), `/${sound}/`]),
);

/** The last line of the rules of all games with English words. */
const hardWords = '单词越难，积分越多：初中词汇的积分是2倍，高中词汇的积分是3倍！';

/** The ids of the games whose rules each user has read. */
const rulesRead = new KeptMap<number, Set<number>>('rules read');

/** The operations about games that need no room. */
export const gameArea: Area = {
  users: {
    getLetterInfo: () => letters,
    getGameConfigInfo: ({ game_mode }) => configOf(gameOfMode(game_mode).game),
    getGameRules({ id }, { info }) {
      const game = games.find((one) => one.id === Number(id));
      const rules = game && playable[game.alias];
      if (!rules) throw new Refusal('该游戏暂未开放');
      rulesRead.set(info.id, new Set(rulesRead.get(info.id)).add(game.id));
      return {
        alias: game.alias,
        name: game.name,
        en_name: game.en_name,
        tag: 'Darl',
        video_url: '',
        remark:
          gameTable[game.alias].groups === 'characters' ? rules.remark : `${rules.remark}\n${hardWords}`,
        remark_list: rules.steps.map((content, index) => ({
          img: rulePicture(game.alias, index + 1),
          content,
        })),
      };
    },
    /**
     * Also true for pupils who have finished a match of the game, and for those whose match is running: the app would
     * interrupt it with the rules.
     */
    getUserGameRuleReadInfo: ({ game_id }, { info }) =>
      rulesRead.get(info.id)?.has(Number(game_id)) === true ||
      roomMatchesOf(info.id).some(({ gameId }) => gameId === Number(game_id)) ||
      allRooms().some(
        (room) => room.phase === 'playing' && room.info.game_id === Number(game_id) && room.admits(info.id),
      ),

    getTypeList: ({ pid }) => groupsOf(Number(pid)),
    getTypeListHy: ({ pid }) => groupsOf(Number(pid)),
    getOtherCikuList: () => libraryCategories,
    getOtherCikuRatingList: ({ ciku_id }) => findLibrary(ciku_id)?.ratings ?? [],
    getPlanList: (asked, { info }) => pageOf(plansOf(info), asked),
  },
};
