import { array } from 'valibot';
import type {
  GroupWordsQuery,
  LibraryWordsQuery,
  ListedWord,
  WordFeedback,
} from '../../contract/records/library.ts';
import { read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf, type AsText } from '../http/query.ts';
import { keepLetter } from '../web/letters.ts';
import { bothSpellings, isCore, recordOf, wordBy } from '../words/record.ts';
import { findLibrary, wordsOf } from './libraries.ts';
import { dictionaryOf, examLibraries, origins, pictureBooks, primaryGroups, productsOf } from './shelves.ts';

type Asked = AsText<LibraryWordsQuery> | AsText<GroupWordsQuery>;

/** Searches a library's words. Those that begin with the text come first. */
function search(library: string, asked: Asked, coreOnly = asked.kernel === 'true') {
  const found = findLibrary(library);
  if (!found) throw new Refusal('没有找到这个词库');
  const text = asked.spell.trim().toLowerCase();
  const initial = asked.initial.toLowerCase();
  const matches = wordsOf(found)
    .filter((word) => !coreOnly || isCore(word))
    .map((word) => ({ word, spelling: bothSpellings(word).toLowerCase() }))
    .filter(({ spelling }) => spelling.startsWith(initial) && spelling.includes(text))
    .toSorted(
      (one, other) => Number(other.spelling.startsWith(text)) - Number(one.spelling.startsWith(text)),
    );
  return {
    // The word page loads the list of a whole library, so the list has only what it shows.
    spells: pageOf(matches, asked).map(({ word }): ListedWord => ({
      id: word.spelling,
      spell: bothSpellings(word),
      kernel: isCore(word) ? 1 : 0,
    })),
  };
}

const faults: Record<WordFeedback['types'][number], string> = {
  spell: 'word',
  def: 'definition',
  exp: 'example',
};

/** The operations of the library browser, and the word lists. */
export const libraryArea: Area = {
  users: {
    getSysDictDataList: ({ dictType }) => dictionaryOf(dictType),
    getWordNineList: () => examLibraries,
    getAppletsProductList: ({ activityType, subTypeCategory }) =>
      productsOf(subTypeCategory, Number(activityType)),
    quavRatingListByFlag: ({ codes }) => productsOf(codes),
    primarySchoolList: () => primaryGroups,
    languageOriginList: () => origins,
    babyList: () => pictureBooks,

    orlentInfoByPage: (asked) => search(asked.code, asked),
    orlentInfoByIdPage: (asked) => search(asked.id, asked),
    // The page that uses this operation always sends `kernel`, also when it shows all words.
    nineWordListByIdPage: (asked) => search(asked.code, asked, false),

    getWordInfo({ id }) {
      const word = wordBy(id);
      if (!word) throw new Refusal('没有找到这个单词');
      return recordOf(word);
    },
    wordFeedback(sent, { info }) {
      const { describe, types, wordId } = read(sent, { describe: text, types: array(text), wordId: text });
      const word = wordBy(wordId);
      if (!word) throw new Refusal('没有找到这个单词');
      const wrong = Object.entries(faults).flatMap(([type, name]) => (types.includes(type) ? name : []));
      keepLetter(
        `${word.spelling}${wrong.length > 0 ? ` (${wrong.join(', ')})` : ''}: ${describe.slice(0, 200)} (${info.username})`,
        info.id,
      );
      return null;
    },
  },
};
