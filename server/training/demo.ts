import { demoAccount } from '../accounts/demo.ts';
import { scoreReading } from '../speech/reading.ts';
import { keepRecording } from '../uploads/recordings.ts';
import { wordClip } from '../voice/index.ts';
import type { Word } from '../words/index.ts';
import { stages, wordsOf, type Group, type Level } from './course.ts';
import { addTake, answer, ask, finish, openPlay, playsOf, wordsIn, type Play } from './plays.ts';
import { chosenKinds, type Question } from './questions.ts';

const kinds = chosenKinds('');

/** Answers questions. Every fifth answer is wrong. */
const solve = (pupil: number, questions: Question[]) =>
  questions.forEach((question, index) =>
    answer(pupil, question.id, index % 5 === 4 ? 'oops' : question.answer, 6 + (index % 7)),
  );

function finishList(pupil: number, play: Play) {
  solve(pupil, ask(pupil, play, wordsIn(play), kinds, true));
  finish(pupil, play);
}

/** Opens a group and drills some of its words one by one. */
function drill(pupil: number, { id, words }: Group, drilled: readonly Word[] = words) {
  const play = openPlay(pupil, 'group', id, words);
  for (const word of drilled) solve(pupil, ask(pupil, play, [word], kinds, false));
  return play;
}

async function readAloud(pupil: number, play: Play, { spelling }: Word) {
  const mp3 = (await wordClip(`${spelling}.mp3`))!;
  const verdict = await scoreReading({ word: spelling, mp3 }, { isUrgent: false });
  addTake(pupil, play, { word: spelling, address: await keepRecording(pupil, mp3), ...verdict });
}

/**
 * Brings a new demo pupil to the middle of the second level, through the functions that also handle the requests of
 * pupils. The progress is there at once, and the readings follow as they are scored.
 */
export async function trainDemoPupil() {
  const pupil = demoAccount(2)!.info.id;
  if (playsOf(pupil).length > 0) return;
  const [first, second] = [...stages.values()][0]!.levels as [Level, Level];

  const plays = [...first.groups, second.groups[0]!].map((group) => drill(pupil, group));
  for (const play of plays) finishList(pupil, play);
  finishList(pupil, openPlay(pupil, 'test', first.id, wordsOf(first)));
  const [, inHand] = second.groups as [Group, Group];
  const begun = inHand.words.slice(0, 2);
  const current = drill(pupil, inHand, begun);

  for (const word of begun) await readAloud(pupil, current, word);
  for (const word of wordsIn(plays[0]!)) await readAloud(pupil, plays[0]!, word);
}
