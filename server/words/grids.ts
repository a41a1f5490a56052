import { commonWords, validWords } from './dictionary.ts';
import { findWord, type Word } from './index.ts';

/** Nine letters in three rows of three. Each word in the grid has to contain the centre letter. */
export interface Grid {
  /** The word that uses all nine letters. */
  word: Word;
  centre: string;
}

/** Selected by hand: each centre letter leaves 20 to 80 words to find. */
const chosen = `
  afternoon:o classroom:m sometimes:m hamburger:e different:t important:p everybody:e newspaper:n wonderful:u
  classmate:c toothache:t butterfly:e chocolate:a breakfast:k yesterday:y something:g introduce:c direction:c
  interview:n somewhere:r gentleman:t ourselves:l housework:r spaghetti:g pineapple:p vegetable:a furniture:t
  telephone:e detective:e astronaut:n telescope:l celebrate:l passenger:g beautiful:e attention:n

  education:u situation:n operation:o agreement:g encourage:a influence:e discovery:c foreigner:f pronounce:o
  gymnasium:m alligator:t orangutan:n hurricane:c badminton:n parachute:p ambulance:e architect:c scientist:e
  carpenter:c landscape:c satellite:i translate:n delicious:o expensive:s treatment:m happiness:i timetable:m
  underline:d sixteenth:i enjoyable:e bookstore:r aeroplane:l incorrect:n unhealthy:a motorbike:o rectangle:c
  bookshelf:o spaceship:c sharpener:h armadillo:d cafeteria:a knowledge:d boulevard:u secretary:y recommend:d
  interrupt:n necessary:n courteous:c embarrass:r

  certainly:y represent:r statement:m following:l character:c challenge:l equipment:e otherwise:i transport:n
  tradition:t practical:a apartment:m immediate:t meanwhile:a pollution:o volunteer:n brilliant:i confident:d
  adventure:u departure:d delighted:l container:i sculpture:c southwest:h broadcast:c continent:n southeast:u
  performer:e workplace:k worldwide:r fortunate:o biography:r sincerely:n amusement:n fireplace:f
  housewife:e courtyard:t microwave:c conductor:u energetic:n poisonous:p forgetful:f hibernate:b stopwatch:p

  political:t authority:r principle:i determine:m religious:g procedure:u technique:n candidate:t insurance:u
  associate:c technical:n existence:t undertake:k institute:n permanent:m construct:n extension:s framework:o
  transform:m voluntary:r sensitive:n dimension:m personnel:p allowance:e guarantee:g negotiate:g admission:d
  cathedral:l reception:c evolution:l privilege:r applicant:n radiation:o directory:d sacrifice:c affection:c
  prejudice:i fortnight:g circulate:c telegraph:g authentic:h astronomy:n paperwork:p`;

export const grids: readonly Grid[] = chosen
  .trim()
  .split(/\s+/)
  .map((entry) => ({ word: findWord(entry.slice(0, 9))!, centre: entry.slice(-1) }));

/** Whether a text can be spelled with the nine letters, each used at most once. */
export function canLay({ word }: Grid, text: string) {
  let left = word.spelling;
  for (const letter of text) {
    if (!left.includes(letter)) return false;
    left = left.replace(letter, '');
  }
  return true;
}

/**
 * Whether a text is a valid word of at least three letters that contains the centre letter and uses each cell at most
 * once.
 */
export const isInGrid = (grid: Grid, text: string) =>
  text.length > 2 && text.includes(grid.centre) && validWords.has(text) && canLay(grid, text);

const longestFirst = [...commonWords]
  .filter((text) => text.length < 10)
  .toSorted((one, two) => two.length - one.length);

/** The common words in a grid, longest first. */
export const wordsInGrid = (grid: Grid) => longestFirst.filter((text) => isInGrid(grid, text));
