import { closeAiGame } from '../competition/aiGames.ts';
import { keepEntry } from '../competition/entries.ts';
import { noteWords } from '../competition/play.ts';
import { hidesAnswers } from '../competition/progress.ts';
import { beforeReading } from '../notebook/notebook.ts';
import { apart } from '../store/index.ts';
import { eventPlays, soloPlays } from './history.ts';

function noteLeft(pupil: number) {
  for (const { id, game, isOver } of soloPlays(pupil))
    if (isOver && game.status === 1) closeAiGame(pupil, id);
  for (const { stage, entry, isOver } of eventPlays(pupil))
    if (isOver && !hidesAnswers(stage, entry, pupil) && noteWords(pupil, entry.games, true))
      keepEntry(pupil, entry);
}

/**
 * Answers of an unfinished game are added to the word book when the pupil can no longer continue the game. The
 * word book must open even if the disk is full.
 */
beforeReading((pupil) => apart(() => noteLeft(pupil)));
