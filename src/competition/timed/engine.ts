import type { GamePlace, MatchGame, StageAnswer, StageWord } from '@contract/records/stage.ts';
import type { Progress } from './keptGame.ts';
import type { TimedKind, TimedPlay } from './kinds.ts';
import { countSeconds } from './seconds.ts';

type Stop = () => void;

/** Where the same games are played: one after the other in a competition's stage, or one alone as an AI game. */
export type Venue = 'stage' | 'ai';

export type Phase =
  | 'intro'
  | 'starting'
  | 'answering'
  /** The server looks a word up. */
  | 'checking'
  | 'sending'
  /** The server has not taken the answer; it is kept, and can be sent again. */
  | 'held'
  | 'feedback'
  | 'ending'
  | 'finished';

/** What a word check says: whether it is a word, or nothing that could be judged aloud. */
export type CheckReply = 'yes' | 'no' | 'silent';

/** What the engine needs of its page. A call completes with false when it failed and the player gave up. */
export interface TimedPorts {
  after: (milliseconds: number, act: () => void) => Stop;
  every: (milliseconds: number, act: () => void) => Stop;
  /** Says a clip after a pause; a clip that cannot be played counts as heard after a moment. */
  say: (url: string, pause: number, onHeard?: () => void) => void;
  isSayingWord: () => boolean;
  hush: () => void;
  judge: (isRight: boolean, streak: number) => void;
  tell: (text: string) => void;
  clip: (word: StageWord, kind: 'word' | 'definition') => string;
  /** The clock has to stand: the network is away, or an answer is held. */
  isPaused: () => boolean;
  /** Tells where the game stands: its clock runs on the server, whether a page shows it or not. */
  start: () => Promise<GamePlace | false>;
  check: (text: string) => Promise<CheckReply | undefined>;
  submit: (answer: StageAnswer) => Promise<boolean>;
  isSending: () => boolean;
  giveUp: () => void;
  end: () => Promise<boolean>;
  /** Opens the stage's next game. */
  next: () => Promise<'opened' | 'none' | 'failed'>;
  /** Keeps what a reload goes on with. */
  remember: (progress: Progress) => void;
}

const introSeconds = 8;
export const longestAnswer = 31;
export const tooLong = '超出最大长度';
const highestStreak = 5;
/** Whoever passes a word has to hear the next one before he can pass that too. */
const timeToHear = 1000;

export const newTimedState = (game: MatchGame, { clock, isOneGrid }: TimedKind) => {
  return {
    phase: 'intro' as Phase,
    introLeft: introSeconds,
    index: isOneGrid ? 0 : Math.max(0, game.current_index),
    downtime: (clock === 'game' && game.current_time) || game.test_time_length,
    verdict: undefined as 'success' | 'error' | undefined,
    streak: 0,
    /** A call came to nothing that the game cannot go on without: the player has to make it again. */
    isStuck: false,
    /** The stage goes on with its next game in a moment. */
    isBetweenGames: false,
    /** A word was just passed, and the button shows it. */
    isPassing: false,

    /** What is typed, and where the game wants it: the number of a choice, or cells with "_" for blanks. */
    text: '',
    choice: undefined as number | undefined,
    cells: [] as string[],
    /** Letters are taken: in some games only after a choice. */
    isTyping: false,
    /** How many clues the player has had. */
    clue: 0,
    /** Words found in a grid. */
    found: [...(game.found ?? [])],
  };
};
export type TimedState = ReturnType<typeof newTimedState>;

/**
 * One timed game from its introduction to its end. What a phase does not name, it drops: so nothing is sent or
 * passed twice, however often and late it is asked for.
 */
export function timedEngine(
  game: MatchGame,
  kind: TimedKind,
  venue: Venue,
  state: TimedState,
  ports: TimedPorts,
) {
  const words = game.test_wordlist;
  let record: StageAnswer | undefined;
  let isLast = false; // the organiser has ended the stage
  let isRefused = false; // the server takes no more answers of this game
  let isClosed = false;
  let passed = countSeconds();
  let nextPass = 0;
  let stopClock: Stop | undefined;
  /** Delayed steps belong to their word and never touch the next one. */
  let steps: Stop[] = [];
  /** The call that came to nothing. */
  let retry: (() => void) | undefined;
  const offer = (again?: () => void) => {
    retry = again;
    state.isStuck = Boolean(again);
  };

  const later = (delay: number, act: () => void) => void steps.push(ports.after(delay, act));
  const dropSteps = () => {
    for (const callOff of steps) callOff();
    steps = [];
  };
  const haltClock = () => {
    stopClock?.();
    stopClock = undefined;
  };
  const isTimeUp = () => kind.clock === 'game' && state.downtime === 0;

  const play: TimedPlay = {
    state,
    later,
    say: ports.say,
    tell: ports.tell,
    hush: ports.hush,
    word: () => words[state.index]!,
    clip: (of) => ports.clip(words[state.index]!, of),
    startClock() {
      if (stopClock) return;
      passed = countSeconds();
      stopClock = ports.every(1000, tick);
    },
  };

  function tick() {
    const seconds = passed();
    if (ports.isPaused() || state.phase === 'sending') return;
    state.downtime = Math.max(0, state.downtime - seconds);
    if (state.downtime > 0) return;
    haltClock();
    if (state.phase === 'held') void deliver();
    else if (state.phase === 'answering' && kind.clock === 'word') send(false, true);
    else if (state.phase !== 'checking') void end();
  }

  /** A call that the game cannot go on without; the next press of the button makes it again. */
  async function insist<Reply>(call: () => Promise<Reply | false>, again: () => void) {
    offer();
    const reply = await call();
    if (isClosed) return false;
    if (!reply) offer(again);
    return reply;
  }

  async function start() {
    state.phase = 'starting';
    const place = await insist(ports.start, start);
    if (!place) return;
    if (!kind.isOneGrid) state.index = Math.max(state.index, place.current_index);
    if (isLast || place.status === 2 || state.index >= words.length) return void end();
    // Whatever the network did before.
    if (kind.clock === 'game') state.downtime = place.current_time || game.test_time_length;
    ports.remember({ status: 1, current_index: state.index });
    open(true);
  }

  function open(isFirst: boolean) {
    Object.assign(state, { phase: 'answering', verdict: undefined, isTyping: kind.keysFirst });
    if (kind.clock === 'word') state.downtime = game.test_time_length;
    if (kind.clock === 'game' || kind.clockFirst) play.startClock();
    kind.open(play, isFirst);
  }

  function next() {
    dropSteps();
    haltClockOfWord();
    Object.assign(state, { text: '', choice: undefined, clue: 0, cells: [] });
    if (state.index + 1 >= words.length) return void end();
    const goOn = () => {
      state.index++;
      open(false);
    };
    const delay = kind.nextAfter[venue];
    if (delay) later(delay, goOn);
    else goOn();
  }

  const haltClockOfWord = () => kind.clock === 'word' && haltClock();
  const rememberNext = () =>
    ports.remember({
      current_index: state.index + (kind.isOneGrid ? 0 : 1),
      current_time: Math.max(1, state.downtime), // 0 would stand for all of it
      found: state.found,
    });

  /** The record is made once; whatever is sent again later is this one. */
  function send(isRight: boolean, isLate = false) {
    record = {
      current_index: state.index,
      current_time: state.downtime,
      submit_answer: kind.answer(state, venue, isLate) || '未作答',
      ...((venue === 'ai' || kind.sendsWordUrl) && { wordUrl: ports.clip(play.word(), 'word') }),
      ok_status: kind.isOneGrid ? isRight : isRight ? 1 : 0,
      submit_time: Date.now(),
    };
    void deliver();
  }

  async function deliver() {
    const own = record;
    if (!own || ports.isSending()) return;
    state.phase = 'sending';
    const isTaken = await ports.submit(own);
    if (isClosed) return;
    if (isTaken) {
      record = undefined;
      rememberNext();
    }
    if (isLast || isRefused) void end();
    else if (!isTaken) state.phase = 'held';
    else if (kind.isOneGrid) goOnWithGrid();
    else feel(Boolean(own.ok_status));
  }

  function goOnWithGrid() {
    state.text = '';
    state.phase = 'answering';
    if (isTimeUp()) void end();
  }

  function feel(isRight: boolean) {
    haltClockOfWord();
    state.phase = 'feedback';
    state.verdict = isRight ? 'success' : 'error';
    state.streak = isRight ? state.streak + 1 : 0;
    ports.judge(isRight, state.streak);
    const cheer = state.streak >= highestStreak ? 2500 : 2000;
    later(isRight ? cheer : 1000, isTimeUp() ? () => void end() : next);
  }

  async function check() {
    const { text } = state;
    dropSteps(); // they belong to the word before
    Object.assign(state, { phase: 'checking', verdict: undefined });
    const reply = await ports.check(text);
    if (isClosed) return;
    if (!reply) {
      state.phase = 'answering';
      if (isLast || isTimeUp()) void end();
      return;
    }
    const fault = kind.fault?.(play.word(), state) ?? (reply === 'yes' ? undefined : '词典里没有这个单词');
    const isRight = !fault;
    if (isRight) state.found.push(text);
    if (reply !== 'silent') {
      later(100, () => {
        state.verdict = isRight ? 'success' : 'error';
        ports.judge(isRight, 0);
        if (fault) ports.tell(fault);
        later(1000, () => (state.verdict = undefined));
      });
    }
    send(isRight);
  }

  async function end() {
    if (state.phase === 'finished') return;
    dropSteps();
    haltClock();
    ports.hush();
    Object.assign(state, { phase: 'ending', downtime: 0, verdict: undefined });
    if (!(await insist(ports.end, end))) return;
    ports.remember({ status: 2 });
    if (venue === 'ai' || isLast) state.phase = 'finished';
    else if (kind.hasNotice) state.isBetweenGames = true;
    else void openNextGame();
  }

  async function openNextGame() {
    state.isBetweenGames = false;
    offer();
    const found = await ports.next();
    if (isClosed) return;
    if (found === 'failed') offer(openNextGame);
    else if (found === 'none' || isLast) state.phase = 'finished';
  }

  return {
    begin() {
      if (game.status === 2) {
        Object.assign(state, { phase: venue === 'ai' ? 'finished' : 'ending', downtime: 0 });
        return venue === 'ai' ? undefined : void openNextGame();
      }
      // The clock runs already, and the player knows what the game is about.
      if (kind.clock === 'game' && game.current_index >= 0) return void start();
      const stop = ports.every(1000, () => {
        state.introLeft--;
        if (state.introLeft > 0) return;
        stop();
        if (state.phase === 'intro') void start();
      });
    },

    submit() {
      if (retry) return retry();
      if (state.phase === 'held') return void deliver();
      if (state.phase !== 'answering') return;
      const missing = kind.missing(state, venue);
      if (missing !== undefined) return missing && ports.tell(missing);
      ports.hush();
      if (kind.isOneGrid) return void check();
      state.phase = 'sending';
      const isRight = kind.isRight(play.word(), state);
      later(kind.sendAfter[venue], () => send(isRight));
    },

    type(key: string) {
      if (state.phase === 'answering' && state.isTyping) kind.type(play, key);
    },

    /** A first choice can be bettered for half a second. */
    choose(choice: number) {
      if (state.phase !== 'answering' || state.isTyping) return;
      if (!state.choice) later(500, () => (state.isTyping = true));
      state.choice = choice;
    },

    /** Goes on without an answer; one that is held is given up. */
    pass() {
      if (!kind.mayPass || state.downtime === 0 || ports.isSending() || Date.now() < nextPass) return;
      if (state.phase !== 'answering' && state.phase !== 'held') return;
      record = undefined;
      ports.giveUp();
      rememberNext();
      nextPass = Date.now() + timeToHear;
      state.isPassing = true;
      ports.after(venue === 'stage' ? 500 : 2000, () => (state.isPassing = false));
      if (venue === 'stage') return next();
      state.phase = 'feedback';
      later(1000, next);
    },

    /** Says the word again, or its definition. */
    ask(of: 'word' | 'definition') {
      if (state.phase !== 'answering') return;
      const mayInterrupt = venue === 'stage' && kind.mayPass;
      if (of === 'definition' || mayInterrupt || !ports.isSayingWord()) kind.ask(play, of);
    },

    /** The held answer went out when the network came back. */
    resent() {
      if (state.phase !== 'held') return;
      record = undefined;
      rememberNext();
      if (isLast || isTimeUp()) void end();
      else if (kind.isOneGrid) goOnWithGrid();
      else next();
    },

    /** Time has passed, and what comes now is not to be counted with it. */
    catchUp: () => stopClock && tick(),

    /** The server has refused an answer: its time was over long ago. */
    refuse() {
      isRefused = true;
      if (state.phase === 'held') void end();
    },

    /** The organiser ends the stage. An answer that is under way or held goes out first. */
    submitAll() {
      if (isLast || state.phase === 'finished') return;
      isLast = true;
      const isCalling = ['sending', 'checking', 'starting', 'ending'].includes(state.phase) && !retry;
      if (state.phase === 'held') void deliver();
      else if (state.isBetweenGames) Object.assign(state, { isBetweenGames: false, phase: 'finished' });
      else if (!isCalling) void end();
    },

    openNextGame,

    close() {
      isClosed = true;
      dropSteps();
      haltClock();
    },
  };
}
