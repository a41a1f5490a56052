/*
 * Turns words of the word bank into the records that the app shows: a short one for lists and a
 * full card for a single word. Both join the fixed data of a word (text, audio, pictures) with
 * what belongs to one pupil, namely favourites and learning status. The status is asked for a word
 * within a unit, so the unit travels along with the word.
 */
import type { ListedWord, WordCardDetail } from '../../contract/records/learning.ts';
import { isFavourite } from '../plans/favourites.ts';
import { phrasesOf, relativesOf, shortNames } from '../words/cards.ts';
import { findWord, type Word } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { clip, clips, numberOf } from '../words/record.ts';
import type { Unit } from './course.ts';
import { progressOf, type Progress } from './progress.ts';
import { namesOf } from './results.ts';

/**
 * Takes the pupil and the progress first and returns a function for `map`, so one progress object
 * serves a whole page of words.
 */
export const listedWord =
  (pupil: number, progress: Progress) =>
  ({ unit, word }: { unit: Unit; word: Word }): ListedWord => ({
    wordId: numberOf(word.spelling),
    word: word.spelling,
    phonetic: word.phonetics,
    chinese_definition: word.chinese,
    wordAudioUrl: clips(word).word,
    isFavorite: isFavourite(pupil, word),
    learningStatus: progress.ofWord(unit, word),
  });

/** The single sounds of a word: /kæt/ has three. */
const soundsOf = (phonetics: string) =>
  (phonetics.match(/tʃ|dʒ|[aeɔo][ɪʊ]|[^ˈˌ/. ]ː?/g) ?? []).map((sound) => `/${sound}/`);

/**
 * Without a unit, the names of course, stage and unit are left out and `unitWords` is empty. A
 * related word gets a `wordId` just when the word bank has it, so the app can open a card for it.
 * In the sounds, pairs such as tʃ and eɪ stay whole: /tʃeɪn/ gives /tʃ/, /eɪ/ and /n/.
 */
export function wordCard(pupil: number, word: Word, unit: Unit | undefined): WordCardDetail {
  const audio = clips(word);
  const picture = pictureOf(word);
  const progress = progressOf(pupil);
  return {
    wordId: numberOf(word.spelling),
    word: word.spelling,
    phonetic: word.phonetics,
    phoneticSymbols: soundsOf(word.phonetics),
    partOfSpeech: shortNames[word.partOfSpeech],
    chineseMeaning: word.chinese,
    ...(unit && {
      ...namesOf(unit.stage.course),
      stage_name: unit.stage.name,
      unit_name: unit.name,
    }),
    isFavorite: isFavourite(pupil, word),
    wordAudioUrl: audio.word,
    partOfSpeechAudioUrl: audio.partOfSpeech,
    definition: word.definition,
    definitionChinese: word.definitionChinese,
    definitionAudioUrl: audio.definition,
    sentence: word.example,
    sentenceChinese: word.exampleChinese,
    sentenceAudioUrl: audio.sentence,
    meaningImages: picture ? [picture] : [],
    phrases: phrasesOf(word),
    extensions: relativesOf(word).map(({ kind, part, words }) => ({
      type: kind,
      ...(part && { value: part }),
      items: words.map(({ spelling, partOfSpeech, chinese }) => ({
        ...(findWord(spelling) && { wordId: numberOf(spelling) }),
        word: spelling,
        partOfSpeech,
        meaning: chinese,
        wordAudioUrl: clip(spelling),
      })),
    })),
    unitWords: (unit?.words ?? []).map((one) => ({
      word: one.spelling,
      word_id: numberOf(one.spelling),
      part_of_speech: shortNames[one.partOfSpeech],
      chinese_definition: one.chinese,
      learningStatus: progress.ofWord(unit!, one),
    })),
  };
}
