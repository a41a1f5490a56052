import type { MatchGame, StageWord, TimedAlias } from '@contract/records/stage.ts';
import { gridOf } from './items.ts';
import { longestAnswer, tooLong, type TimedPorts, type TimedState, type Venue } from './engine.ts';

/** The part of a running game that its kind can use. */
export interface TimedPlay extends Pick<TimedPorts, 'say' | 'hush' | 'tell'> {
  state: TimedState;
  word: () => StageWord;
  clip: (of: 'word' | 'definition') => string;
  /** Calls a function later, unless the word has ended by then. */
  later: (milliseconds: number, act: () => void) => void;
  startClock: () => void;
}

/** The differences between the kinds of timed games. */
export interface TimedKind {
  /** The text of the introduction, in parts. Every second part is highlighted. */
  intro: string[];
  /** The title when the game is played alone. */
  title: string;
  /** Whether the clock runs for the whole game or for each word. */
  clock: 'game' | 'word';
  /** The clock starts with the word, and not with an action of the player or the end of a clip. */
  clockFirst: boolean;
  /** The player can type as soon as the word begins. */
  keysFirst: boolean;
  /** All words are made from one grid. The server looks each of them up, and the grid stays. */
  isOneGrid?: boolean;
  /** Keys of a hardware keyboard are ignored while a clip plays. */
  waitsForClips?: boolean;
  mayPass?: boolean;
  /** A message announces the next game of the stage. */
  hasNotice?: boolean;
  /** After this game a stage returns to its lobby, and not to the results. */
  endsInLobby?: boolean;
  /** Texts around the answer box: the task, a heading above the box, and a label below it. */
  hint?: string;
  heading?: (game: MatchGame) => string | undefined;
  label?: (game: MatchGame, venue: Venue) => string | undefined;
  /** Answers in a stage contain the URL of the word's clip. */
  sendsWordUrl?: boolean;
  /** Milliseconds from the player's tap to the request, and from the feedback to the next word. */
  sendAfter: Record<Venue, number>;
  nextAfter: Record<Venue, number>;

  open: (play: TimedPlay, isFirst: boolean) => void;
  type: (play: TimedPlay, key: string) => void;
  /** Plays a clip again. */
  ask: (play: TimedPlay, of: 'word' | 'definition') => void;
  /** Why an answer cannot be sent yet, as a message or as empty text. Undefined if it can be sent. */
  missing: (state: TimedState, venue: Venue) => string | undefined;
  isRight: (word: StageWord, state: TimedState) => boolean;
  /** For words that the server looks up: why an existing word does not count. */
  fault?: (word: StageWord, state: TimedState) => string | undefined;
  /** The answer in the request, also if the time is over. */
  answer: (state: TimedState, venue: Venue, isLate: boolean) => string;
}

const isLetter = (key: string) => /^[a-z]$/.test(key);
const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();
const atOnce = { stage: 0, ai: 0 };

/** The settings that games with typed words share. */
const typedWord = {
  clockFirst: true,
  keysFirst: true,
  sendAfter: { stage: 100, ai: 100 },
  nextAfter: atOnce,
  open: () => undefined,
  type({ state, tell }, key) {
    if (key === 'del') state.text = state.text.slice(0, -1);
    else if (!isLetter(key)) return;
    else if (state.text.length < longestAnswer) state.text += key;
    else tell(tooLong);
  },
  ask: ({ say, clip }, of) => say(clip(of), 0),
  missing: ({ text }) => (text ? undefined : ''),
  isRight: ({ word }, { text }) => same(word, text),
  answer: ({ text }) => text,
} satisfies Partial<TimedKind>;

const centre = 4;

/** Why a word does not count in a grid. Undefined if it counts. */
function faultInGrid(word: StageWord, { text, found }: TimedState) {
  const left = gridOf(word);
  if (text.length < 3) return '单词至少要有三个字母';
  if (!text.includes(left[centre]!)) return '单词中没有中央字母';
  const isThere = [...text].every((letter) => {
    const cell = left.indexOf(letter);
    return cell >= 0 && left.splice(cell, 1);
  });
  if (!isThere) return '只能用九宫格里的字母，每个只用一次';
  return found.includes(text) ? '这个单词已经找到过了' : undefined;
}

const letterClip = (place: 'first' | 'second', letter = '') =>
  `/static/mp3/letter26/${place}-${letter.toUpperCase()}.mp3`;
const clueNames = ['线索一', '线索二', '线索三'];

/**
 * Plays the next clue: the first letter, the second letter, the definition. The clock starts after the last one, or
 * when the player types.
 */
function nextClue(play: TimedPlay) {
  const { state, word, clip, say, tell, startClock } = play;
  if (state.phase !== 'answering' || state.text) return;
  if (state.clue === clueNames.length) return startClock();
  const { word: spelling, line_1 = [], line_2 = [] } = word();
  const sounds = [letterClip('first', spelling[0]), letterClip('second', spelling[1]), clip('definition')];
  state.cells = [...(state.clue === 0 ? line_1 : line_2)];
  say(sounds[state.clue]!, state.clue === 2 ? 500 : 10, () => nextClue(play));
  tell(clueNames[state.clue]!);
  state.clue++;
}

/** The number of letters that the player sees from the start and cannot delete. */
const given = 2;

function fillCells(play: TimedPlay, key: string) {
  const { state, word, hush, startClock, tell } = play;
  if (key !== 'del' && !isLetter(key)) return;
  if (!state.text) Object.assign(state, { cells: [...(word().line_2 ?? [])], clue: clueNames.length });
  hush();
  if (key === 'del') {
    const last = state.cells.findLastIndex((cell) => cell !== '_');
    if (last >= given) state.cells[last] = '_';
    if (!state.text) return;
  } else {
    startClock();
    if (state.cells.length >= longestAnswer) return tell(tooLong);
    const blank = state.cells.indexOf('_');
    if (blank >= 0) state.cells[blank] = key;
  }
  state.text = state.cells.join('');
}

export const kinds: Record<TimedAlias, TimedKind> = {
  jspc: {
    ...typedWord,
    title: '极速拼词',
    intro: ['请在规定的时间内拼写更多的英文单词吧！'],
    clock: 'game',
    waitsForClips: true,
    mayPass: true,
    hasNotice: true,
    endsInLobby: true,
    hint: '请根据单词发音快速拼写单词',
    label: ({ test_wordlist: [first] }, venue) =>
      venue === 'stage' ? first?.categorize_or_contain : undefined,
    sendsWordUrl: true,
    sendAfter: { stage: 500, ai: 50 },
    open: ({ say, clip }, isFirst) => say(clip('word'), isFirst ? 1000 : 0),
  },
  hysc: {
    ...typedWord,
    title: 'rado',
    intro: ['请先选出错误单词的选项，再给出正确单词的拼写！'],
    clock: 'word',
    keysFirst: false,
    sendsWordUrl: true,
    nextAfter: { stage: 100, ai: 100 },
    ask: () => undefined,
    missing: ({ choice, text }) => (choice ? (text ? undefined : '请拼写单词') : '请选择错误单词'),
    isRight: ({ word, item }, { choice, text }) => same(word, text) && Number(item) === choice,
    answer: ({ choice, text }) => (choice && text ? `${choice}&${text}` : ''),
  },
  cytz: {
    ...typedWord,
    title: '类型词汇',
    intro: ['请根据发音官的单词发音拼写出正确的单词吧'],
    clock: 'word',
    waitsForClips: true,
    hint: '请根据单词发音正确拼写单词',
    heading: ({ word_label }) => word_label && `单词类型：${word_label}`,
    open: ({ say, clip }, isFirst) => say(clip('word'), isFirst ? 500 : 100),
    missing: ({ text }, venue) => (text ? undefined : venue === 'stage' ? '请拼写单词' : ''),
  },
  jggpc: {
    ...typedWord,
    title: 'rodez',
    intro: [
      '根据九宫格内的字母尽可能拼出更多单词，注意单词要包含中心字母呦，每个单词字母只能用一次，并且组成单词的字母数量要大于2。',
    ],
    clock: 'game',
    isOneGrid: true,
    ask: () => undefined,
    fault: faultInGrid,
  },
  xspc: {
    ...typedWord,
    title: 'raza',
    intro: ['根据发音官给出的线索拼写出', '完整', '单词！'],
    clock: 'word',
    clockFirst: false,
    waitsForClips: true,
    sendsWordUrl: true,
    sendAfter: { stage: 500, ai: 100 },
    nextAfter: { stage: 500, ai: 10 },
    open: nextClue,
    type: fillCells,
    ask(play, of) {
      play.say(play.clip(of), of === 'definition' ? 500 : 0, () => nextClue(play));
    },
    isRight: ({ word }, { text }) => same(text.length === word.length ? word : word.slice(given), text),
    answer: ({ text }, venue, isLate) => (isLate && venue === 'ai' ? '-' : text),
  },
};
