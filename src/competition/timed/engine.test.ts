/*
 * Drives `timedEngine` with fake timers and a simulated server, and checks the state, the answers
 * sent and the order of calls to the ports. `tryGame` starts a game and returns the engine's
 * methods together with the switches in `servers`; a test changes a switch, acts as the player and
 * lets time pass with `wait`. The ports read the switches at the moment of a call, so a change
 * also applies to a game that is already running.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { GamePlace, MatchGame, StageAnswer, StageWord, TimedAlias } from '@contract/records/stage.ts';
import { newTimedState, timedEngine, type CheckReply, type TimedPorts, type Venue } from './engine.ts';
import { kinds } from './kinds.ts';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * Gives `item_0: 'a'` to `item_8: 'e'`, one letter for each cell. There is a single `n`, which the
 * word `nun` in the grid test depends on.
 */
const grid = Object.fromEntries([...'adventure'].map((letter, cell) => [`item_${cell}`, letter]));
/**
 * `item` is the number of the right choice, here once as a string and once as a number. `line_1`
 * and `line_2` hold the letters that the first and the second clue show.
 */
const words: Record<TimedAlias, StageWord[]> = {
  jspc: [{ word: 'apple' }, { word: 'Monday' }],
  cytz: [{ word: 'apple' }, { word: 'Monday' }],
  hysc: [
    { word: 'apple', item: '2' },
    { word: 'Monday', item: 4 },
  ],
  jggpc: [{ word: 'adventure', ...grid }],
  xspc: [
    { word: 'apple', line_1: [...'a____'], line_2: [...'ap___'] },
    { word: 'Monday', line_1: [...'M_____'], line_2: [...'Mo____'] },
  ],
};

/** A game with clips of one second. `servers` decides how the server responds. */
function tryGame(alias: TimedAlias, venue: Venue = 'stage', given: Partial<MatchGame> = {}) {
  const game = {
    game_alias: alias,
    test_time_length: 20,
    current_index: -1,
    test_wordlist: words[alias],
    ...given,
  } as MatchGame;
  const kind = kinds[alias];
  const state = newTimedState(game, kind);
  const sent: StageAnswer[] = [];
  const log: string[] = [];
  const servers = {
    takes: true,
    checks: 'yes' as CheckReply | undefined,
    answers: true,
    isOnline: true,
    isSending: false,
    place: { status: 1, current_index: 0, current_time: 20 } as GamePlace,
  };
  let saying: ReturnType<typeof setTimeout> | undefined;
  const hush = () => {
    clearTimeout(saying);
    saying = undefined;
  };
  const call = (name: string) => async () => {
    log.push(name);
    return servers.answers;
  };
  const ports: TimedPorts = {
    after(delay, act) {
      const timer = setTimeout(act, delay);
      return () => clearTimeout(timer);
    },
    every(delay, act) {
      const timer = setInterval(act, delay);
      return () => clearInterval(timer);
    },
    // A new clip replaces the one before. It is logged even when offline, but then `onHeard` is
    // not called, so whatever waits for the clip does not go on. Online, it ends one second after
    // the pause.
    say(url, pause, onHeard) {
      hush();
      log.push(url);
      if (!servers.isOnline) return;
      saying = setTimeout(() => {
        saying = undefined;
        onHeard?.();
      }, pause + 1000);
    },
    saying: () => saying && 'definition',
    hush,
    judge: () => undefined,
    tell: (text) => log.push(text),
    clip: ({ word }, of) => `${of}:${word}`,
    isPaused: () => !servers.isOnline,
    // Returns the `place` object itself, not a copy, so a test can still change its fields after
    // `begin`, until the promise is handled.
    async start() {
      log.push('start');
      return servers.answers && servers.place;
    },
    check: async () => servers.checks,
    async submit(answer) {
      sent.push(answer);
      return servers.takes;
    },
    isSending: () => servers.isSending,
    giveUp: () => log.push('given up'),
    end: call('end'),
    next: async () => 'none',
    remember: () => undefined,
  };
  const engine = timedEngine(game, kind, venue, state, ports);
  engine.begin();
  // The async form also runs promise callbacks between timers, so `wait(0)` is enough to let a
  // simulated request finish.
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  return {
    ...engine,
    state,
    log,
    sent,
    servers,
    wait,
    write: (text: string) => [...text].forEach(engine.type),
    /** The answers that the server has received, with their results. */
    told: () => sent.map(({ submit_answer, ok_status }) => [submit_answer, ok_status]),
    begun: () => wait(8),
  };
}

// A `choice` of 0 means that nothing is chosen. For `xspc`, typing `ple` is enough: the screen
// still shows `a____`, and the first letter typed must bring in the `ap` of `line_2`.
test.each<[TimedAlias, Venue, choice: number, typed: string, answer: string]>([
  ['jspc', 'stage', 0, 'apple', 'apple'],
  ['jspc', 'ai', 0, 'apple', 'apple'],
  ['cytz', 'stage', 0, 'apple', 'apple'],
  ['hysc', 'ai', 2, 'apple', '2&apple'],
  ['xspc', 'stage', 0, 'ple', 'apple'],
])('%s at the %s: a right answer, and the end of the time', async (alias, venue, choice, typed, answer) => {
  const game = tryGame(alias, venue);
  await game.begun();
  if (choice) game.choose(choice);
  await game.wait(0.5);
  game.write(typed);
  game.submit();
  // The second tap and the pass come while the answer is on its way. They must neither send
  // another answer nor skip the word.
  game.submit();
  game.pass();
  await game.wait(0.5);
  expect(game.told()).toEqual([[answer, 1]]);
  expect(game.state).toMatchObject({ phase: 'feedback', verdict: 'success', streak: 1 });
  game.submit();
  await game.wait(2.5);
  expect(game.state).toMatchObject({ phase: 'answering', index: 1, text: '' });

  // Thirty seconds exceed the 20 of the game. The unanswered second word is then sent as wrong,
  // except in `jspc`, which sends nothing.
  await game.wait(30);
  const late = alias === 'xspc' && venue === 'ai' ? '-' : '未作答';
  expect(game.told()).toEqual([[answer, 1], ...(alias === 'jspc' ? [] : [[late, 0]])]);
  expect(game.log.filter((line) => line === 'end')).toHaveLength(1);
  if (alias === 'jspc' && venue === 'stage') {
    expect(game.state.isBetweenGames).toBe(true);
    await game.openNextGame();
  }
  expect(game.state.phase).toBe('finished');
});

test.each<[TimedAlias, choice: number, typed: string, ok: number]>([
  ['jspc', 0, 'aple', 0],
  ['cytz', 0, 'apples', 0],
  ['hysc', 3, 'apple', 0],
  ['xspc', 0, 'pl', 0],
])('%s: after a wrong answer, the next word follows within a second', async (alias, choice, typed, ok) => {
  const game = tryGame(alias);
  await game.begun();
  if (choice) game.choose(choice);
  await game.wait(0.5);
  game.write(typed);
  game.submit();
  await game.wait(0.5);
  expect(game.told()).toEqual([[expect.any(String), ok]]);
  await game.wait(1.5);
  expect(game.state.index).toBe(1);
});

/** A game whose first answer the server has not accepted. */
async function heldAt(alias: TimedAlias, answer: string) {
  const game = tryGame(alias);
  await game.begun();
  game.servers.takes = false;
  game.write(answer);
  game.submit();
  await game.wait(1);
  return game;
}

test('an answer that the server has not accepted is kept and sent again unchanged, until the player passes', async () => {
  const game = await heldAt('jspc', 'apple');
  expect(game.state.phase).toBe('held');
  // These letters must not change the held answer: `toBe` below requires the very same object to
  // be sent again.
  game.write('x');
  game.submit();
  await game.wait(0);
  expect(game.sent).toHaveLength(2);
  expect(game.sent[1]).toBe(game.sent[0]);

  game.pass();
  expect(game.log).toContain('given up');
  expect(game.state).toMatchObject({ index: 1, text: '', phase: 'answering' });
  const left = game.state.downtime;
  await game.wait(2);
  expect(game.state.downtime).toBe(left - 2);
});

test('the end of the time sends a held answer, and no second one', async () => {
  const game = await heldAt('cytz', 'apple');
  game.servers.takes = true;
  // One second has passed in `heldAt`, so 19 more reach the end of the 20. The held `apple` goes
  // out again, and no `未作答` follows it.
  await game.wait(19);
  expect(game.told()).toEqual([
    ['apple', 1],
    ['apple', 1],
  ]);
  await game.wait(2.2);
  expect(game.state.index).toBe(1);
});

test('when an answer is sent again after a network failure, the next word follows without feedback', async () => {
  const game = await heldAt('xspc', 'ple');
  // The second call must do nothing. If it moved on as well, the index would be 2.
  game.resent();
  game.resent();
  await game.wait(0.5);
  expect(game.state).toMatchObject({ index: 1, streak: 0, phase: 'answering' });
});

test('if the organiser ends the stage during a repeated request, the game ends with that answer', async () => {
  const game = await heldAt('cytz', 'apple');
  // With the repeated request still open, the stage ends first and `resent` comes after. The index
  // stays 0: the game must finish instead of opening the next word.
  game.servers.isSending = true; // the network is back
  game.submitAll();
  game.resent();
  await game.wait(1);
  expect(game.state).toMatchObject({ phase: 'finished', index: 0 });
});

test('a grid accepts each word once, explains why others do not count, and ends with its time', async () => {
  const game = tryGame('jggpc');
  await game.begun();
  // Rejected words are sent too, with `false`. `at` is too short, and `nun` needs two `n` where
  // the grid has one.
  for (const word of ['nature', 'nature', 'at', 'raven', 'venture', 'nun']) {
    game.write(word);
    game.submit();
    // Typed while the word is being checked. It must be dropped, or the next word would begin with
    // `x`.
    game.write('x');
    await game.wait(0.2);
  }
  expect(game.told()).toEqual([
    ['nature', true],
    ['nature', false],
    ['at', false],
    ['raven', true],
    ['venture', true],
    ['nun', false],
  ]);
  expect(game.log).toEqual([
    'start',
    '这个单词已经找到过了',
    '单词至少要有三个字母',
    '只能用九宫格里的字母，每个只用一次',
  ]);
  game.servers.checks = 'no';
  // `natev` is long enough, new and made of letters in the grid, so the dictionary's reply is what
  // rejects it.
  game.write('natev');
  game.submit();
  await game.wait(0.2);
  expect(game.log.at(-1)).toBe('词典里没有这个单词');
  await game.wait(20);
  expect(game.state.phase).toBe('finished');
});

test('the clues follow one another until a letter is typed; the clock waits for them', async () => {
  const game = tryGame('xspc');
  await game.begun();
  expect(game.state.cells.join('')).toBe('a____');
  await game.wait(1.1);
  expect(game.state.cells.join('')).toBe('ap___');
  await game.wait(2.6);
  expect(game.log).toEqual([
    'start',
    '/static/mp3/letter26/first-A.mp3',
    '线索一',
    '/static/mp3/letter26/second-P.mp3',
    '线索二',
    'definition:apple',
    '线索三',
  ]);
  expect(game.state.downtime).toBe(20);
  await game.wait(3);
  expect(game.state.downtime).toBe(17);
  game.write('q');
  // The first `del` removes `q`, the other two must leave the given `ap`, and `p` makes `app__`.
  ['del', 'del', 'del', 'p'].forEach(game.type);
  expect(game.state.text).toBe('app__');
});

test('a clue that could not be played is played when the network is back, and no other is interrupted', async () => {
  const game = tryGame('xspc');
  const clips = () => game.log.filter((line) => /mp3|definition/.test(line));
  const [first, second, last] = ['first-A.mp3', 'second-P.mp3', 'definition:apple'].map((name) =>
    expect.stringContaining(name),
  );
  game.servers.isOnline = false;
  await game.begun();
  // Offline, the first clip is logged but not heard, so a whole minute starts neither the next
  // clue nor the clock.
  await game.wait(60);
  expect([clips(), game.clockAge()]).toEqual([[first], 0]);
  game.servers.isOnline = true;
  game.goOn();
  await game.wait(2.1);
  // `goOn` must not restart a clue that is playing, so after the repeated first clip each of the
  // others appears once.
  for (const soon of [0, 1]) {
    game.goOn(); // after a short failure, while a clue is playing
    await game.wait(soon);
  }
  expect([clips(), game.clockAge()]).toEqual([[first, first, second, last], 0]);
  await game.wait(3.5);
  expect([game.state.downtime, Math.round(game.clockAge())]).toEqual([17, 3]);
  game.goOn();
  expect(clips()).toHaveLength(4);

  await game.wait(17.2);
  expect(game.state.phase).toBe('feedback');
  game.servers.isOnline = false;
  await game.wait(1.5);
  // A typed letter ends the clues of the second word, so `goOn` plays nothing more. The fifth clip
  // is the first clue of `Monday`, logged while offline.
  game.write('n');
  game.servers.isOnline = true;
  game.goOn();
  expect([clips().length, game.state.cells.join('')]).toEqual([5, 'Mon___']);
});

// Each `prepare` brings the game into the named phase. The one for `sending` does not wait, so its
// request is still open when the stage ends.
test.each<[phase: string, takes: boolean, prepare: (game: ReturnType<typeof tryGame>) => unknown]>([
  ['answering', true, () => undefined],
  ['sending', true, (game) => (game.write('apple'), game.submit())],
  ['held', false, async (game) => (game.write('apple'), game.submit(), await game.wait(1))],
  ['feedback', true, async (game) => (game.write('apple'), game.submit(), await game.wait(1))],
])('the organiser ends the stage while a player is %s', async (phase, takes, prepare) => {
  const game = tryGame('jspc');
  game.servers.takes = takes;
  await game.begun();
  await prepare(game);
  expect(game.state.phase).toBe(phase);
  game.submitAll();
  game.submitAll();
  await game.wait(3);
  expect(game.state).toMatchObject({ phase: 'finished', downtime: 0 });
  expect(game.log.filter((line) => line === 'end')).toHaveLength(1);
  // The set compares objects, so a held answer that is sent again counts once. With nothing typed,
  // no answer is sent.
  expect(new Set(game.sent).size).toBe(phase === 'answering' ? 0 : 1);
});

test('the next tap repeats a failed request', async () => {
  const game = tryGame('cytz', 'ai', { current_index: 1 });
  game.servers.answers = false;
  await game.begun();
  expect(game.state).toMatchObject({ phase: 'starting', isStuck: true });
  game.servers.answers = true;
  game.submit();
  await game.wait(0);
  expect(game.state).toMatchObject({ phase: 'answering', index: 1, isStuck: false });
  game.servers.answers = false;
  await game.wait(21.5);
  expect(game.state.phase).toBe('ending');
  game.servers.answers = true;
  game.submit();
  await game.wait(0);
  expect(game.state.phase).toBe('finished');
});

test('an outage before the start costs no time', async () => {
  const game = tryGame('jspc');
  game.state.downtime -= 5;
  await game.begun();
  expect(game.state).toMatchObject({ phase: 'answering', downtime: 20 });
});

test('a game that the player has left continues at its word, with the remaining time from the server', async () => {
  for (const venue of ['stage', 'ai'] as const) {
    const game = tryGame('jspc', venue, { status: 1, current_index: 1, current_time: 18 });
    // The page first shows the 18 seconds of the stored game; the server's 7 replace them once
    // `start` has replied.
    game.servers.place.current_time = 7;
    expect(game.state).toMatchObject({ index: 1, downtime: 18 });
    await game.wait(0);
    expect(game.state, 'without an introduction').toMatchObject({
      phase: 'answering',
      index: 1,
      downtime: 7,
    });
  }
  const forgotten = tryGame('jspc', 'ai', { status: 1, current_index: 1 });
  forgotten.servers.place.status = 2;
  await forgotten.wait(0);
  expect(forgotten.state.phase).toBe('finished');
  // Index 2 is past the two words, so `start` is followed directly by `end`.
  const over = tryGame('hysc', 'stage', { current_index: 2 });
  await over.begun();
  expect(over.log).toEqual(['start', 'end']);
  expect(over.state.phase).toBe('finished');
});

test.each<[TimedAlias, Venue]>([
  ['jspc', 'stage'],
  ['hysc', 'ai'],
])('%s at the %s: a finished game opens at its end', async (alias, venue) => {
  const game = tryGame(alias, venue, { status: 2, current_index: 1 });
  await game.wait(10);
  expect(game.state).toMatchObject({ phase: 'finished', downtime: 0 });
  expect(game.log).toEqual([]);
});

test.each([
  [5, 15 - 5],
  [60, 0],
])(
  'a page that sleeps for %i seconds loses them, but not more than for a lost network',
  async (slept, left) => {
    const game = tryGame('jspc', 'stage', { test_time_length: 40 });
    game.servers.place.current_time = 40;
    await game.begun();
    await game.wait(slept === 60 ? 10 : 25);
    // Moves the date without running timers, as when a device sleeps. For 5 seconds: 40 - 25 = 15,
    // then 4 by the jump and 1 by waiting leave 10. For 60, the clock stands at 30 before the jump
    // and stops at 0.
    vi.setSystemTime(Date.now() + (slept - 1) * 1000);
    await game.wait(1);
    expect(game.state.downtime).toBe(left);
  },
);

test('two quick taps pass one word', async () => {
  const game = tryGame('jspc', 'stage', { test_wordlist: [...words.jspc, ...words.jspc] });
  await game.begun();
  game.pass();
  await game.wait(0.6);
  // This pass comes 0.6 seconds after the first and is ignored; the next, at 1.1 seconds, counts.
  // The doubled list has four words, so index 2 is still a word.
  game.pass();
  expect(game.state.index).toBe(1);
  await game.wait(0.5);
  game.pass();
  expect(game.state.index).toBe(2);
});

test('a game ends when the server refuses its answers', async () => {
  const game = tryGame('cytz', 'ai');
  await game.begun();
  game.servers.takes = false;
  game.write('apple');
  game.submit();
  game.refuse();
  await game.wait(1);
  expect(game.state.phase).toBe('finished');
});
