import type { GameInfo } from '../../contract/records/game.ts';
import { aiGamesOf } from '../competition/aiGames.ts';
import { allStages, type Stage } from '../competition/contests.ts';
import { allEntries, type Entry } from '../competition/entries.ts';
import { kinds } from '../competition/kinds/index.ts';
import { hasBegun, isUnderWay, playedAt, pointsOf, type PlayedGame } from '../competition/play.ts';
import { progressOn } from '../competition/progress.ts';
import { momentOf } from '../dates.ts';
import { games } from '../games/catalog.ts';
import { roomMatchesOf } from '../rooms/records.ts';

interface Play {
  /** Unique among plays of the same kind. */
  id: number;
  name: string;
  /** 0 if the time is unknown. */
  at: number;
  points: number;
}

/** A game that the player may continue is not over, and its answers must stay hidden. */
interface Resumable extends Play {
  isOver: boolean;
}

/** A match in a room. */
export interface RoomPlay extends Play {
  kind: 'room';
  /** The room with the answers. Undefined for matches played on earlier versions. */
  room?: number;
  game: GameInfo;
}

/** A game that was set up and played alone. */
export interface SoloPlay extends Resumable {
  kind: 'solo';
  game: PlayedGame;
}

/** A run of a match of an event. */
export interface EventPlay extends Resumable {
  kind: 'event';
  stage: Stage;
  entry: Entry;
}

export function roomPlays(pupil: number): RoomPlay[] {
  return roomMatchesOf(pupil).flatMap(({ gameId, isPractice, ...match }) => {
    const game = games.find(({ id }) => id === gameId);
    return game ? { kind: 'room', ...match, game, name: `${game.name}${isPractice ? '训练' : '对战'}` } : [];
  });
}

export const soloPlays = (pupil: number): SoloPlay[] =>
  aiGamesOf(pupil)
    .filter(hasBegun)
    .map((game) => ({
      kind: 'solo',
      id: game.id,
      name: `${kinds[game.alias].name}练习`,
      at: playedAt([game]),
      points: pointsOf([game]),
      isOver: !isUnderWay(game),
      game,
    }));

export const eventPlays = (pupil: number): EventPlay[] =>
  allEntries(pupil).flatMap((entry) => {
    const stage = allStages.get(entry.match);
    if (!stage || !entry.games.some(hasBegun)) return [];
    const { id, games: played } = entry;
    return {
      kind: 'event',
      id,
      name: `${stage.contest.name} ${stage.name}`,
      at: playedAt(played),
      points: pointsOf(played),
      isOver: progressOn(stage, entry, pupil) === 'done',
      stage,
      entry,
    };
  });

/** The time as text. */
export const timeOf = ({ at }: Pick<Play, 'at'>) => (at ? momentOf(at) : '');

/** Sorts plays by time, the latest first. */
export const latestFirst = <One extends Play>(plays: One[]) => plays.toSorted((one, two) => two.at - one.at);

/**
 * All games of a pupil, the latest first. They are read from the records of rooms, games played alone and
 * competitions.
 */
export const historyOf = (pupil: number) =>
  latestFirst([...roomPlays(pupil), ...soloPlays(pupil), ...eventPlays(pupil)]);

/** The points that decide a pupil's level. */
export const earnedBy = (pupil: number) => historyOf(pupil).reduce((sum, { points }) => sum + points, 0);
