import type { QuestionItem } from '@contract/records/points.ts';
import type { Stop } from '@/platform/timers.ts';
import type { Trouble } from './handIn.ts';
import { countSeconds } from '../timed/seconds.ts';
import { longestAnswer, tooLong } from '../timed/engine.ts';
import { pointsKinds } from './kinds.ts';
import { isOpen } from './questionSet.ts';
import { layTile, textOf } from '../tiles.ts';

type Phase =
  /** Its clips and pictures are being fetched. */
  | 'opening'
  | 'answering'
  | 'judged'
  | 'sending'
  /** The server has not taken the answers; they are kept, and can be sent again. */
  | 'held'
  | 'taken';

/** What the engine needs of its page. */
export interface SheetPorts {
  after: (milliseconds: number, act: () => void) => Stop;
  every: (milliseconds: number, act: () => void) => Stop;
  /** Says the word of the question that shows. */
  say: () => void;
  hush: () => void;
  judge: (isRight: boolean, streak: number) => void;
  tell: (text: string) => void;
  /** Without any trouble the answers have been taken. */
  handIn: () => Promise<Trouble | undefined>;
}

/** What tells the places apart where sets are answered. */
export interface SheetRules {
  /** What somebody is told who hands in nothing; without words it is a wrong answer. */
  nothingTyped?: string;
  /** A wrong answer shows what would have been right: nobody else plays the same questions. */
  showsSolution?: boolean;
  /** Milliseconds from a wrong word to the next question. */
  afterWrongWord: number;
}

export const newSheetState = () => ({
  phase: 'opening' as Phase,
  index: 0,
  downtime: 0,
  /** What is typed or laid, and the tiles that are in it. */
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

/** Puts a letter into the next blank of a word, or takes the last one out again. */
function fillBlank({ org_word = '', questionWord = '' }: QuestionItem, key: string) {
  const blanks = [...org_word].flatMap((letter, place) => (letter === '_' ? place : []));
  const next = blanks.findIndex((place) => questionWord[place] === '_');
  const filled = next < 0 ? blanks.length : next;
  const place = blanks[key === 'del' ? filled - 1 : filled];
  if (place === undefined) return undefined;
  return questionWord.slice(0, place) + (key === 'del' ? '_' : key) + questionWord.slice(place + 1);
}

/**
 * A set of questions, each against its own clock, from the first that is still open to the moment when the server has
 * taken all answers. What a phase does not name, it drops: no judged question is answered again, and no late timer
 * moves a sheet that was handed in.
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

    /** The first tap picks an option, and the second one on it is the answer. */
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

    /** Puts a tile at the end of the word, or takes it away wherever it lies. */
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

    /** The player has read what the trouble is. */
    closeTrouble: () => void (state.trouble = undefined),

    networkIsBack() {
      if (state.phase === 'held') state.trouble = { message: '网络已恢复，是否重新提交答案？' };
    },
  };
}
