/*
 * Plays the question part of a match for the word "tiger" with a mocked chat. Frames give the
 * turn, `speak` and `play.onSaid` stand for the microphone and the recognised text, and the tests
 * compare the messages in `sent` with their order. `clipFor`, which picks the clip for a reply, is
 * tested on its own at the end.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { RoomFrame } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { me, other, trialMatch } from '../rounds/testing.ts';
import { useGuessing } from './useGuessing.ts';
import { clipFor } from './useQuestions.ts';

const chat = vi.spyOn($http, 'chatOneRoundMatch');
afterEach(() => {
  chat.mockReset();
  toastMessage.value = undefined;
});

/**
 * `answer` is called anew for each chat request, so a rejected promise is made only when it is
 * needed.
 */
function match(answer: () => ReturnType<typeof $http.chatOneRoundMatch>) {
  chat.mockImplementation(answer);
  const trial = trialMatch('nwwd', useGuessing, {
    _test_wordlist: [{ word: 'tiger' }],
    _wordlist: [{ word: 'tiger', line_1: [...'t____'], line_2: [...'t___r'], line_3: 'noun 名词' }],
    _word: 'tiger',
  });
  const { listening } = trial.room;
  /** Speaks for some of the ten seconds. */
  function speak(secondsLeft = 7) {
    // Two separate steps, because listening has to be seen to start before it can end. With
    // `secondsLeft` at 0 the time ran out, with more the player stopped by himself.
    Object.assign(listening, { isOn: true, secondsLeft: 10 });
    Object.assign(listening, { secondsLeft, isOn: false });
  }
  return { ...trial, speak };
}
/**
 * Later cases spread this frame and then overwrite single fields, so the order of the spreads
 * matters: `other` after `turn` takes the turn away.
 */
const turn = { ...me, _downtime_type: 20, _downtime20: 20 } as const;

test.each([
  ['is it an animal', async () => ({ code: 200, msg: '', data: 'Yes.' }), ['yes']],
  ['', async () => ({ code: 200, msg: '', data: 'yes' }), []],
  ['is it an animal', async () => ({ code: 500, msg: '', data: 'yes' }), []],
  ['is it an animal', async () => Promise.reject(new Error('no line')), []],
])('"%s" comes to an end, whatever becomes of it', async (question, answer, heard) => {
  const { play, sent, said, speak, receive } = match(answer);
  receive('【抢答成功】', turn);
  await vi.waitFor(() => expect(sent).toEqual(['AIend'])); // the chat has been told the word
  speak();
  play.onSaid(question);
  await vi.waitFor(() => expect(sent.at(-1)).toBe('提问end'));
  // The first message belongs to the preparation of the chat. An empty question skips "AIend", but
  // "提问end" is sent in every case, even when the request fails.
  expect(sent.slice(1)).toEqual([
    '提问start',
    '提问完毕，ai思考中',
    ...(question ? ['AIend'] : []),
    '提问end',
  ]);
  expect(said).toEqual(heard);
});

test('a question ends after ten seconds', () => {
  const { sent, speak, receive } = match(async () => ({ code: 200, msg: '', data: '' }));
  receive('【抢答成功】', turn);
  speak(0);
  // Nothing is awaited, so no reply of the chat has arrived yet. The message in the middle is sent
  // only when the time runs out.
  expect(sent).toEqual(['提问start', '点击字母按键并判断 120 tiger 未询问', '提问完毕，ai思考中']);
});

test('a player who comes back after a reload ends his lost question', () => {
  const { room, sent, receive } = match(async () => ({ code: 200, msg: '', data: '' }));
  receive('【抢答成功】', turn);
  room.listening.isOn = true;
  receive('#进入房间#-1', { _ask_status: 1 });
  expect(sent, 'the connection was broken for a moment, and he still speaks').toEqual(['提问start']);

  const reloaded = match(async () => ({ code: 200, msg: '', data: '' }));
  // The frame says that a question is open, but this new page is not listening, so it has to end
  // the question.
  reloaded.receive('#进入房间#-1', { ...turn, _ask_status: 1 });
  expect(reloaded.sent).toEqual(['提问end']);
});

test.each<[who: string, Partial<RoomFrame>, may: 'ask' | 'not ask' | 'not any more']>([
  ['the first player', { ...turn, _ask_num: 3, _inputting_content: 'ti' }, 'ask'],
  ['the second player', { ...turn, _change_people_num: 1, _ask_num: 0 }, 'ask'],
  ['the second player after his question', { ...turn, _change_people_num: 1, _ask_num: 1 }, 'not any more'],
  [
    'the second player with a letter',
    { ...turn, _change_people_num: 1, _inputting_content: 't' },
    'not any more',
  ],
  ['a player without the turn', { ...turn, ...other }, 'not ask'],
  ['a player who waits for an answer', { ...turn, _ai_status: 1 }, 'not ask'],
])('%s (%j) may %s', (_, table, may) => {
  const { play, room, receive } = match(async () => ({ code: 200, msg: '', data: '' }));
  const toggle = vi.spyOn(room.listening, 'toggle');
  // The content is empty, so only the fields of the table decide. A first player may ask again
  // after three questions, a second player only once and only before he has typed a letter.
  receive('', table);
  play.keys[' ']();
  expect(toggle).toHaveBeenCalledTimes(may === 'ask' ? 1 : 0);
  // A player who may not ask at the moment gets no message. Only one whose chance is gone is told
  // so.
  expect(toastMessage.value?.text).toBe(may === 'not any more' ? '不可以提问了' : undefined);
});

// Whole words count: "not" and "know" are not heard as "no". If a reply has both "no" and "maybe",
// "maybe" wins although it comes later.
test.each([
  ['Yes, it is.', 'yes'],
  ['I do not know.', undefined],
  ['No, or maybe', 'maybe'],
])('"%s" is heard as %s', (reply, clip) => expect(clipFor(reply)).toBe(clip));
