import type { QuestionItem } from '@contract/records/points.ts';
import type { Stop } from '@/platform/timers.ts';
import type { Trouble } from './handIn.ts';
import { countSeconds } from '../timed/seconds.ts';
import { longestAnswer, tooLong } from '../timed/engine.ts';
import { pointsKinds } from './kinds.ts';
import { isOpen } from './questionSet.ts';
import { layTile, textOf } from '../tiles.ts';

type Phase =
  /** The saved clips and pictures are being opened. */
  | 'opening'
  | 'answering'
  | 'judged'
  | 'sending'
  /** The server has not accepted the answers. The device keeps them, and the player can send them again. */
  | 'held'
  | 'taken';

/** The functions of the page that the engine uses. */
export interface SheetPorts {
  after: (milliseconds: number, act: () => void) => Stop;
  every: (milliseconds: number, act: () => void) => Stop;
  /** Plays the word of the current question. */
  say: () => void;
  hush: () => void;
  judge: (isRight: boolean, streak: number) => void;
  tell: (text: string) => void;
  /** Resolves to undefined if the server has accepted the answers. */
  handIn: () => Promise<Trouble | undefined>;
}

/** The differences between matches and games played alone. */
export interface SheetRules {
  /** The message for an empty answer. If undefined, an empty answer is wrong. */
  nothingTyped?: string;
  /** A wrong answer shows the right one. This is only safe if no other player gets the same questions. */
  showsSolution?: boolean;
  /** Milliseconds from a wrong word to the next question. */
  afterWrongWord: number;
}

export const newSheetState = () => ({
  phase: 'opening' as Phase,
  index: 0,
  downtime: 0,
  /** The answer, and the positions of its tiles. */
  text: '',
  tiles: [] as number[],
  verdict: undefined as 'success' | 'error' | undefined,
  streak: 0,
  trouble: undefined as Trouble | undefined,
});
export type SheetState = ReturnType<typeof newSheetState>;

const highestStreak = 5;
const plain = (text: string) => text.toLowerCase().trim();
const isLetter = (key: string) => /^[a-z]$/.test(key);

/** Fills the next blank of a word with a letter; "del" clears the last filled one. */
function fillBlank({ org_word = '', questionWord = '' }: QuestionItem, key: string) {
  const blanks = [...org_word].flatMap((letter, place) => (letter === '_' ? place : []));
  const next = blanks.findIndex((place) => questionWord[place] === '_');
  const filled = next < 0 ? blanks.length : next;
  const place = blanks[key === 'del' ? filled - 1 : filled];
  if (place === undefined) return undefined;
  return questionWord.slice(0, place) + (key === 'del' ? '_' : key) + questionWord.slice(place + 1);
}

/**
 * Runs a set of questions, each with its own clock, from the first open question until the server has accepted all
 * answers. Each function checks the phase, so that no question is answered twice and no late timer changes a submitted
 * set.
 */
export function sheetEngine(
  questions: QuestionItem[],
  state: SheetState,
  rules: SheetRules,
  ports: SheetPorts,
) {
  let passed = countSeconds();
  let stopClock: Stop | undefined;
  let callOffNext: Stop | undefined;
  const firstOpen = questions.findIndex(isOpen);
  const shown = () => questions[state.index]!;
  state.index = firstOpen < 0 ? questions.length - 1 : firstOpen;
  state.downtime = shown().downTime;

  function open() {
    const { org_word, questionWord = '', downTime } = shown();
    const typed = questionWord === org_word ? '' : questionWord;
    Object.assign(state, {
      phase: 'answering',
      text: typed,
      tiles: [],
      verdict: undefined,
      downtime: downTime,
    });
    stopClock?.();
    passed = countSeconds();
    stopClock = ports.every(1000, tick);
    ports.say();
  }

  function tick() {
    state.downtime = Math.max(0, state.downtime - passed());
    if (state.downtime > 0) return;
    state.streak = 0;
    shown().ok_status = false;
    next();
  }

  function next() {
    if (state.index + 1 >= questions.length) return void submitAll();
    state.index++;
    open();
  }

  function judge(isRight: boolean, answer: string, afterWrong = 1000) {
    stopClock?.();
    state.streak = isRight ? state.streak + 1 : 0;
    Object.assign(state, { phase: 'judged', verdict: isRight ? 'success' : 'error' });
    Object.assign(shown(), { ok_status: isRight, current_time: state.downtime, submit_answer: answer });
    ports.judge(isRight, state.streak);
    const cheer = state.streak >= highestStreak ? 2500 : 2000;
    callOffNext = ports.after(isRight ? cheer : afterWrong, next);
  }

  async function submitAll() {
    if (state.phase === 'sending' || state.phase === 'taken') return;
    stopClock?.();
    callOffNext?.();
    ports.hush();
    Object.assign(state, { phase: 'sending', trouble: undefined });
    const trouble = await ports.handIn();
    Object.assign(state, { phase: trouble ? 'held' : 'taken', trouble });
  }

  return {
    begin() {
      if (state.phase !== 'opening') return;
      if (firstOpen < 0) void submitAll();
      else open();
    },

    /** The first tap selects an option, and a second tap on the same option confirms it. */
    pick(place: number) {
      const { childen = [], success_item } = shown();
      const option = childen[place];
      if (state.phase !== 'answering' || !option) return;
      if (option.checked) judge(option.item === success_item, option.item);
      else childen.forEach((other) => (other.checked = other === option));
    },

    type(key: string) {
      if (state.phase !== 'answering' || (key !== 'del' && !isLetter(key))) return;
      const question = shown();
      if (pointsKinds[question.alias].view === 'gaps') {
        const word = fillBlank(question, key);
        if (word) state.text = question.questionWord = word;
        else if (key !== 'del') ports.tell(tooLong);
      } else if (key === 'del') state.text = state.text.slice(0, -1);
      else if (state.text.length < longestAnswer) state.text += key;
      else ports.tell(tooLong);
    },

    /** Adds a tile to the end of the word, or removes it from any position. */
    lay(tile: number) {
      if (state.phase !== 'answering') return;
      const { word_split = [] } = shown();
      state.tiles = layTile(state.tiles, tile);
      state.text = textOf(state.tiles, word_split);
    },

    submit() {
      if (state.phase !== 'answering') return;
      const answer = plain(state.text);
      if (!answer && rules.nothingTyped) ports.tell(rules.nothingTyped);
      else judge(answer === plain(shown().word), answer, rules.afterWrongWord);
    },

    submitAll,

    /** The player has closed the message. */
    closeTrouble: () => void (state.trouble = undefined),

    networkIsBack() {
      if (state.phase === 'held') state.trouble = { message: '网络已恢复，是否重新提交答案？' };
    },
  };
}
