import type { GamePlace, MatchGame, StageAnswer, StageWord } from '@contract/records/stage.ts';
import type { ClipKind } from '@/games/index.ts';
import type { Progress } from './keptGame.ts';
import type { TimedKind, TimedPlay } from './kinds.ts';
import { countSeconds } from './seconds.ts';

type Stop = () => void;

/** Where a game is played: in a competition's stage, one game after the other, or alone as an AI game. */
export type Venue = 'stage' | 'ai';

export type Phase =
  | 'intro'
  | 'starting'
  | 'answering'
  /** The server checks whether the answer is a word. */
  | 'checking'
  | 'sending'
  /** The server has not accepted the answer. It is kept, and the player can send it again. */
  | 'held'
  | 'feedback'
  | 'ending'
  | 'finished';

/** The result of a word check. "silent": the server does not know, so the page gives no feedback. */
export type CheckReply = 'yes' | 'no' | 'silent';

/**
 * The functions of the page that the engine uses. A request resolves to false if it has failed and the player has given
 * up.
 */
export interface TimedPorts {
  after: (milliseconds: number, act: () => void) => Stop;
  every: (milliseconds: number, act: () => void) => Stop;
  /** Plays a clip after a pause. If it cannot be played, `onHeard` is called after a moment. */
  say: (url: string, pause: number, onHeard?: () => void) => void;
  /** The clip that is playing or about to play. */
  saying: () => ClipKind | undefined;
  hush: () => void;
  judge: (isRight: boolean, streak: number) => void;
  tell: (text: string) => void;
  clip: (word: StageWord, kind: 'word' | 'definition') => string;
  /** The clock is stopped, because the network is lost or an answer has not been accepted. */
  isPaused: () => boolean;
  /**
   * Returns the current word and the remaining time. The clock runs on the server, also when no page shows the game.
   */
  start: () => Promise<GamePlace | false>;
  check: (text: string) => Promise<CheckReply | undefined>;
  submit: (answer: StageAnswer) => Promise<boolean>;
  isSending: () => boolean;
  giveUp: () => void;
  end: () => Promise<boolean>;
  /** Opens the stage's next game. */
  next: () => Promise<'opened' | 'none' | 'failed'>;
  /** Stores the progress for a reload. */
  remember: (progress: Progress) => void;
}

const introSeconds = 8;
export const longestAnswer = 31;
export const tooLong = '超出最大长度';
const highestStreak = 5;
/** Milliseconds between two passes, so that the player hears each word. */
const timeToHear = 1000;

export const newTimedState = (game: MatchGame, { clock, isOneGrid }: TimedKind) => {
  return {
    phase: 'intro' as Phase,
    introLeft: introSeconds,
    index: isOneGrid ? 0 : Math.max(0, game.current_index),
    downtime: (clock === 'game' && game.current_time) || game.test_time_length,
    verdict: undefined as 'success' | 'error' | undefined,
    streak: 0,
    /** A necessary request has failed, and the player has to repeat it. */
    isStuck: false,
    /** A message announces the next game of the stage. */
    isBetweenGames: false,
    /** The player has just passed a word, and the button shows it. */
    isPassing: false,

    /** The typed text. Some games also have the number of a choice, or cells with "_" for blanks. */
    text: '',
    choice: undefined as number | undefined,
    cells: [] as string[],
    /** The player can type. In some games this needs a choice first. */
    isTyping: false,
    /** The number of clues that the player has heard. */
    clue: 0,
    /** Words found in a grid. */
    found: [...(game.found ?? [])],
  };
};
export type TimedState = ReturnType<typeof newTimedState>;

/**
 * Runs one timed game, from its introduction to its end. Each function checks the phase, so that nothing is sent or
 * passed twice, even with late or repeated taps.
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
  let clockStart = 0;
  /** The timers of the current word. They are stopped before the next word. */
  let steps: Stop[] = [];
  /** Repeats the request that has failed. */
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
  /** Plays the last clip again. Undefined when the player has heard it or no longer needs it. */
  let sayAgain: (() => void) | undefined;
  const say: TimedPorts['say'] = (url, pause, onHeard) => {
    sayAgain = () => say(url, pause, onHeard);
    ports.say(url, pause, () => {
      sayAgain = undefined;
      onHeard?.();
    });
  };
  const hush = () => {
    sayAgain = undefined;
    ports.hush();
  };
  const isTimeUp = () => kind.clock === 'game' && state.downtime === 0;

  const play: TimedPlay = {
    state,
    later,
    say,
    tell: ports.tell,
    hush,
    word: () => words[state.index]!,
    clip: (of) => ports.clip(words[state.index]!, of),
    startClock() {
      if (stopClock) return;
      passed = countSeconds();
      clockStart = Date.now();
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

  /** Sends a necessary request. If it fails, the next tap on the button repeats it. */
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
    // A lost network during the introduction costs no time.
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
      current_time: Math.max(1, state.downtime), // 0 would mean the full time
      found: state.found,
    });

  /** Creates the record of an answer. Later attempts send the same record. */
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
    dropSteps(); // timers of the previous word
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
    hush();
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
      // The clock is already running, and the player has seen the introduction.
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
      hush();
      if (kind.isOneGrid) return void check();
      state.phase = 'sending';
      const isRight = kind.isRight(play.word(), state);
      later(kind.sendAfter[venue], () => send(isRight));
    },

    type(key: string) {
      if (state.phase === 'answering' && state.isTyping) kind.type(play, key);
    },

    /** The player can change the choice for half a second. */
    choose(choice: number) {
      if (state.phase !== 'answering' || state.isTyping) return;
      if (!state.choice) later(500, () => (state.isTyping = true));
      state.choice = choice;
    },

    /** Continues without an answer, and discards an answer that has not been accepted. */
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

    /** Plays the word or its definition again. */
    ask(of: 'word' | 'definition') {
      if (state.phase !== 'answering') return;
      const mayInterrupt = venue === 'stage' && kind.mayPass;
      if (of === 'definition' || mayInterrupt || ports.saying() !== 'word') kind.ask(play, of);
    },

    /** The answer that had not been accepted was sent when the network came back. */
    resent() {
      if (state.phase !== 'held') return;
      record = undefined;
      rememberNext();
      if (isLast || isTimeUp()) void end();
      else if (kind.isOneGrid) goOnWithGrid();
      else next();
    },

    /** Updates the clock before another change, so that time is not counted twice. */
    catchUp: () => stopClock && tick(),

    /** The seconds since the start of the clock, or 0 while it is stopped. */
    clockAge: () => (stopClock ? (Date.now() - clockStart) / 1000 : 0),

    /**
     * The network is back. The player hears a clip that could not be played meanwhile. If the time is over, this sends
     * an unsent answer at once, before the player sees a question about it.
     */
    goOn() {
      if (state.phase === 'answering' && !ports.saying()) sayAgain?.();
      if (stopClock) tick();
    },

    /** The server has refused an answer, because its time had ended long before. */
    refuse() {
      isRefused = true;
      if (state.phase === 'held') void end();
    },

    /** The organiser ends the stage. An answer that is being sent or is kept is sent first. */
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
