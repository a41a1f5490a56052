/*
 * Feeds single frames to followFrame and checks the clips, the state and the calls that result,
 * then checks how an answer is split into tiles. Each test builds its own device with a real group
 * state, while the voice, refresh and finish are fakes. No record is loaded, so a word that the
 * state forgets is not replaced.
 */
import { describe, expect, test, vi } from 'vitest';
import type { RefereeStatusMessage } from '@contract/finals.ts';
import type { PageVoice } from '@/games/index.ts';
import { tilesOf } from '../tiles.ts';
import { groupKinds, type GroupKindName } from './groupKinds.ts';
import { followFrame } from './groupRules.ts';
import { newGroupState } from './groupState.ts';

/**
 * Starts in the middle of an answer, with a word set, because followFrame says no clip for a word
 * that is missing.
 */
function device(kind: GroupKindName) {
  const state = newGroupState();
  Object.assign(state, { word: 'apple', total: 60, phase: 'ANSWERING' });
  const said: (string | undefined)[] = [];
  // Records only the file name of a clip. It never calls back when a clip ends, so a test has to
  // send another frame to end the speaking.
  const voice = { say: (url: string) => void said.push(url.split('/').at(-1)) } as unknown as PageVoice;
  const ports = {
    kind: groupKinds[kind],
    groupId: 7,
    state,
    voice,
    refresh: vi.fn(),
    finish: vi.fn(),
  };
  return {
    ...ports,
    said,
    hear: (frame: RefereeStatusMessage, isReplayed?: boolean) => followFrame(ports, frame, isReplayed),
  };
}

describe('a frame of a group match', () => {
  // The referee's frames are read only with an answer_status of 2, for the own group and in a kind
  // where all play together.
  const playItem = JSON.stringify({ answer_status: 2 });
  // The kind chooses between the reading and the plain word. A code such as ryjfs_play_word_click
  // contains ryjfs_play_word but does not equal it, so it counts as a repeat and not as a new
  // word.
  test.each<[string, GroupKindName, RefereeStatusMessage, string[]]>([
    ['a new word', 'wzbzbs', { content: 'wzbzbs_play_word' }, ['apple-reading.mp3']],
    ['a new word of a series', 'wzbzbs_school', { content: 'wzbzbs_play_word' }, ['apple.mp3']],
    [
      'the word once more',
      'ryjfs',
      { content: 'ryjfs_play_word_click,answer_downtime' },
      ['apple-reading.mp3'],
    ],
    ['a hint', 'wzbzbs', { content: 'wzbzbs_play_definition' }, ['apple-definition.mp3']],
    ['the referee', 'ryjfs', { content: 'WORD_REFEREE', playItem, group_id: 7 }, ['apple-reading.mp3']],
    ['the referee to others', 'ryjfs', { content: 'WORD_REFEREE', playItem, group_id: 8 }, []],
    ['a broken item', 'ryjfs', { content: 'SENTENCE_REFEREE', playItem: '{', group_id: 7 }, []],
    ['the referee elsewhere', 'wzbzbs', { content: 'WORD_REFEREE', playItem, group_id: 7 }, []],
    [
      'a correction without a clip',
      'wzbzbs',
      { content: '播放错误音频提示start', _word_info: { word: 'pear', error_url2: '', word_audio: {} } },
      [],
    ],
  ])('plays the right clips: %s', (_, kind, frame, clips) => {
    const { hear, said } = device(kind);
    hear(frame);
    expect(said).toEqual(clips);
  });

  test('asks for the next word when it is announced and when its time begins, and not after a replayed frame', () => {
    const { hear, refresh, finish, state } = device('wzbzbs_school');
    // A replayed frame still changes the phase but must not load the record again.
    hear({ content: 'wzbzbs_user_prepare', game_status: 'USER_PREPARE' }, true);
    expect(refresh).not.toHaveBeenCalled();
    hear({ content: 'wzbzbs_user_prepare', game_status: 'USER_PREPARE' });
    expect(refresh).toHaveBeenCalledOnce();
    hear({ content: 'wzbzbs_start_answer', game_status: 'ANSWERING' });
    expect(refresh).toHaveBeenCalledTimes(2);
    expect(state.mayAnswer, 'an answer would still count for the previous word').toBe(false);
    // The end of the match is followed even in a replayed frame.
    hear({ content: '结束比赛' }, true);
    expect(finish).toHaveBeenCalledOnce();
  });

  test('shows the end of a round until any player is called up for the next one', () => {
    const { hear, state } = device('wzbzbs');
    // Without content, followFrame stops after entering the phase, so the end of the round has to
    // come from the code in the next frame.
    hear({ game_status: 'RESULT' });
    hear({ content: 'wzbzbs_current_round_done' });
    expect(state.hasRoundEnded).toBe(true);
    hear({ content: 'wzbzbs_user_prepare', game_status: 'INIT' });
    expect(state.hasRoundEnded).toBe(false);
  });

  test('updates the clock, takes letters while it runs, and clears the answer after a word', () => {
    const { hear, state } = device('wzbzbs');
    hear({ content: 'wzbzbs_play_word' });
    expect(state.mayAnswer).toBe(false);
    // Speaking ends here although the clip has not reported its end, because a running clock is
    // enough. The percentage is truncated: 7 / 60 is 11.67 per cent, shown as 11.
    hear({ content: 'answer_downtime', downtime: 7, total_second: 60 });
    expect(state).toMatchObject({ seconds: 7, percentage: 11, mayAnswer: true });
    Object.assign(state, { answer: 'apple', verdict: 'success' });
    hear({ content: '播放正确音频提示end' });
    expect(state).toMatchObject({ seconds: 60, percentage: 100, answer: '', verdict: undefined });
  });
});

// The numbers are positions in the list of pieces, in the order of the text, and each tile is used
// once: "banana" takes b, an, an, a, which is 1, 0, 2, 3. An empty text needs no tiles, while
// undefined means that the pieces cannot form the text.
test.each([
  ['ana', ['an', 'a', 'n'], [0, 1]],
  ['banana', ['an', 'b', 'an', 'a'], [1, 0, 2, 3]],
  ['', ['a'], []],
  ['b', ['a'], undefined],
])('the answer "%s" consists of the tiles %j', (text, pieces, tiles) => {
  expect(tilesOf(text, pieces)).toEqual(tiles);
});
