/*
 * Plays through the training as the app would, by calling the handlers of the training and
 * recording areas for several pupils. Helpers open a group, answer its questions and upload spoken
 * recordings, and the tests then compare progress, stars and reports. State is shared on purpose:
 * the tests of a level's run build on each other in order, and later tests reuse pupils from
 * earlier ones. Running a single test or changing the order can therefore change the expected
 * numbers.
 */
import { describe, expect, test, vi } from 'vitest';
import type { DrillQuestion } from '../../contract/records/training.ts';
import { tryAreas } from '../http/testing.ts';
import { noise } from '../speech/sound.ts';
import { asTake, say } from '../speech/testing.ts';
import { recordingArea } from '../uploads/recordings.ts';
import { findWord } from '../words/index.ts';
import { trainDemoPupil } from './demo.ts';
import { trainingArea } from './handlers.ts';

/**
 * Both areas are needed, because a recording is uploaded through one and scored through the other.
 */
const server = tryAreas(trainingArea, recordingArea);
/**
 * For tests that produce and score speech, or run through many requests.
 */
const slow = { timeout: 60_000 };

/**
 * A pupil of the test server with shortcuts for whole steps of the training. `ask` is used where a
 * call should succeed and `send` where the reply's code matters.
 */
function pupil(phone: string) {
  const { send, ask } = server.pupil(phone);

  /** The right answer, which the app does not get. It is found in the word bank by the question's Chinese meaning. */
  function answerTo({ game_type, question, word_info }: DrillQuestion, words: string[]) {
    // Works only if `words` contains the asked word and no earlier word with the same Chinese
    // meaning.
    const word = words.find((one) => findWord(one)!.chinese === word_info.chinese_meaning)!;
    // The question has one character for each letter, with "_" for a missing one, and the answer
    // is just the missing letters. For "cat" shown as "c_t" it is "a".
    return game_type === 'fill_word'
      ? [...word].filter((_, index) => question[index] === '_').join('')
      : word;
  }

  /** Answers questions. `ways` says how the first ones are answered. */
  async function answer(list: DrillQuestion[], words: string[], ways: ('right' | 'wrong' | 'skip')[] = []) {
    // `ways` goes by position in the list, and questions beyond its end are answered right.
    for (const [index, question] of list.entries()) {
      const way = ways[index] ?? 'right';
      const text = { right: answerTo(question, words), wrong: 'zzz', skip: '' }[way];
      // Every answer takes 7 seconds. The times expected in the reports below are multiples of
      // this.
      const reply = await ask('submitGameAnswer', { game_id: question.game_id, answer: text, use_time: 7 });
      expect(reply, `${question.game_type} ${question.question}: ${text}`).toEqual({
        is_correct: way === 'right',
      });
    }
  }

  // Completes a group: it opens the group, asks for questions about all its words, answers them
  // and ends the play. `ways` applies to the first questions.
  async function drill(group_id: string | number, ways?: Parameters<typeof answer>[2]) {
    const { word_list, play_id } = await ask('getGroupDetail', { group_id });
    const words = word_list.map(({ word }) => word);
    const { game_list } = await ask('createGameByWords', { play_id, words: words.join(), exec_type: 2 });
    await answer(game_list, words, ways);
    await ask('play_done', { play_id });
    return { words, play_id };
  }

  /** Uploads a recording and returns its address as the app gets it, with the host. */
  const record = async (said: string) => {
    // The upload returns only a path. The host is added to check that the server accepts a full
    // address and finds the recording by it.
    const address = await ask('ajax_save_mp3', { base64: (await say(said)).toString('base64') });
    return `http://10.0.0.2:5173${address}`;
  };
  // Pass another word as `said` to get a poor reading of `word`.
  async function read(word: string, said = word) {
    const audio_data = await record(said);
    return { audio_data, ...(await ask('word_test', { word, audio_data })) };
  }
  return { send, ask, answer, drill, record, read };
}

/**
 * These two keep their progress through the whole file. The run of the level belongs to `xiaoyu`,
 * while `other` starts without any plays and later does the reviews.
 */
const xiaoyu = pupil('13900000001');
const other = pupil('13900000003');
const first = '1-animals-1';
/**
 * One value for each group and a last one for the final test: "2" is done, "1" is open and "-1" is
 * locked.
 */
const progress = async (who = xiaoyu, level_id = first) =>
  (await who.ask('getLevelDetailList', { level_id })).groups.map((group) => group.progress);
const stars = async (who = xiaoyu) => (await who.ask('getLevelList', { stage_id: '1-1' })).level_list;

// One continuous story of a pupil. Each test starts from the progress that the tests before it
// left.
describe('the run of a level', slow, () => {
  test('begins with the first group', async () => {
    // The level has two groups, so the third value is the final test.
    expect(await progress()).toEqual(['1', '-1', '-1']);
    expect((await stars()).map(({ is_lighted }) => is_lighted).slice(0, 3)).toEqual([true, false, false]);
  });

  test('a word is read, drilled and reported', async () => {
    // Opening the group already returns a play id, but the level must not count as trained until
    // something is done in it.
    const { word_list, play_id } = await xiaoyu.ask('getGroupDetail', { group_id: `${first}-1` });
    expect((await stars())[0], 'opening a group does not count as training').toMatchObject({
      has_track: false,
    });
    const [one, two] = word_list.map(({ word }) => word) as [string, string];

    // Another word is spoken, so the score must stay below the pass mark of 60.
    const failed = await xiaoyu.read(one, 'seventeen');
    expect(failed.score).toBeLessThan(60);
    // The report claims a score of 100 in both submissions. The failed recording is refused all
    // the same, so the claim does not decide whether a word passes.
    const report = { word: one, audio_url: '', score: 100, level_id: first, play_id };
    expect(await xiaoyu.send('submit_word_read', { ...report, follow_url: failed.audio_data })).toMatchObject(
      {
        code: 400,
      },
    );
    const passed = await xiaoyu.read(one);
    expect(passed.score).toBeGreaterThanOrEqual(60);
    await xiaoyu.ask('submit_word_read', { ...report, follow_url: passed.audio_data });
    // The same recording must get the same score again. It must not count as another reading
    // either: `word_test` runs three times for this word, but the report below says 2.
    expect(
      await xiaoyu.ask('word_test', { word: one, audio_data: passed.audio_data }),
      'asked again because the reply was lost',
    ).toEqual({ score: passed.score });

    // With `exec_type` 1 the answers are drills of single words. They appear as `game_data` on the
    // card of the word and not in `test_game_list`, as the end of this test checks.
    for (const [word, way] of [
      [one, 'right'],
      [two, 'skip'],
    ] as const) {
      const { game_list } = await xiaoyu.ask('createGameByWords', { play_id, words: word, exec_type: 1 });
      expect(game_list).toHaveLength(1);
      await xiaoyu.answer(game_list, [word], [way]);
    }

    // An empty group id selects the first group, and without a play id its latest play is shown.
    const { play_record_card: card } = await xiaoyu.ask('get_play_record_detail', {
      level_id: first,
      group_id: '',
    });
    expect(card.follow_list).toHaveLength(4);
    // The address is reported without the host that the app sent.
    expect(card.follow_list![0]).toMatchObject({
      word_info: { word: one },
      follow_read: { follow_url: new URL(passed.audio_data).pathname, times: 2 },
      game_data: { is_correct: 1, is_skip: false, use_time: 7 },
    });
    expect(card.follow_list![1]).toMatchObject({
      game_data: { is_correct: 0, is_skip: true, user_answer: '' },
    });
    // The second word was drilled but never read aloud, so this key has to be missing, not empty.
    expect(card.follow_list![1]).not.toHaveProperty('follow_read');
    expect(card).not.toHaveProperty('test_game_list');
  });

  test('each group opens the next, and the last one the final test', async () => {
    // A locked group can be opened to look at, and even gets a play id, but questions for it are
    // refused.
    const locked = await xiaoyu.ask('getGroupDetail', { group_id: `${first}-2` });
    expect(
      await xiaoyu.send('createGameByWords', { play_id: locked.play_id, words: '', exec_type: 2 }),
    ).toMatchObject({ code: 400, msg: '该组词被锁定！' });
    await xiaoyu.drill(`${first}-1`);
    expect(await progress()).toEqual(['2', '1', '-1']);
    // One of the two groups is still open, so the final test stays locked.
    expect(await xiaoyu.send('createFinalTest', { level_id: first, game_keys: '' })).toMatchObject({
      code: 400,
    });
    // A wrong answer does not keep the group from being completed.
    await xiaoyu.drill(`${first}-2`, ['wrong']);
    expect(await progress()).toEqual(['2', '2', '1']);
  });

  test('the final test scores the level and opens the next one', async () => {
    // The kinds of questions that the test may use.
    const keys = 'fill_word,spelling_word';
    const { game_list, play_id } = await xiaoyu.ask('createFinalTest', { level_id: first, game_keys: keys });
    // One question for each of the eight words in the level's two groups.
    expect(game_list).toHaveLength(8);
    // Checks that no other kind of question appears. It does not demand that both kinds do.
    expect(keys.split(',')).toEqual(
      expect.arrayContaining([...new Set(game_list.map((one) => one.game_type))]),
    );
    // The words of both groups are needed here, because `answerTo` looks for the right answer
    // among them.
    const { levels } = await xiaoyu.ask('levelWords', { level_stage_id: '1-1', level_id: first });
    const words = levels[0]!.groups.flatMap((group) => group.words);

    // The test is answered in two parts, so that the attempt to end it in between meets open
    // questions.
    await xiaoyu.answer(game_list.slice(0, 2), words);
    expect(await xiaoyu.send('play_done', { play_id }), 'with six questions open').toMatchObject({
      code: 400,
    });
    // Two right answers came before. With one wrong, one skipped and four more right, 6 of 8 are
    // right, which gives the score of 75 below.
    await xiaoyu.answer(game_list.slice(2), words, ['wrong', 'skip']);
    await xiaoyu.ask('play_done', { play_id });
    // Ending a play twice must succeed and change nothing, as the app may repeat the call.
    await xiaoyu.ask('play_done', { play_id });

    expect(await progress()).toEqual(['2', '2', '2']);
    // The next level is lighted but has no score yet, and the one after it stays dark.
    expect((await stars()).slice(0, 3)).toMatchObject([
      { is_lighted: true, score: 75, has_track: true },
      { is_lighted: true, score: '', has_track: false },
      { is_lighted: false },
    ]);
    // Seven answers and one skip at 7 seconds each make 56 seconds. The rank of 100 means that all
    // other pupils have mastered fewer words at this point.
    const result = await xiaoyu.ask('get_final_test_result', { level_id: first });
    expect(result).toMatchObject({
      final_test_result: { score: 75, answer_count: 7, skip_count: 1, use_time: '56秒' },
      total_static_info: { rank_progress: 100, done_levels_count: 1, speak_times: 2, word_total_count: 8 },
      level_info: { pre_level_id: 0, next_level_id: '1-animals-2' },
    });
    // Group 0 is the final test, and its word list covers all groups of the level in their order.
    const looked = await xiaoyu.ask('getGroupDetail', { group_id: 0 });
    expect(looked.word_list.map(({ word }) => word)).toEqual(words);
  });

  test('an answer that is sent again gets the first verdict', async () => {
    const { word_list, play_id } = await xiaoyu.ask('getGroupDetail', { group_id: `${first}-1` });
    const { word } = word_list[0]!;
    const { game_list } = await xiaoyu.ask('createGameByWords', { play_id, words: word, exec_type: 1 });
    await xiaoyu.answer(game_list, [word]);
    // A wrong text is sent for a question that was answered right. The first verdict must stand,
    // or a repeated request could change a result.
    const again = { game_id: game_list[0]!.game_id, answer: 'zzz', use_time: 3 };
    expect(await xiaoyu.ask('submitGameAnswer', again)).toEqual({ is_correct: true });
  });

  test('learning a group again is a new play, listed first', async () => {
    // This continues the play that the test before left unfinished. That is why the group has two
    // plays below and not three.
    const { play_id } = await xiaoyu.drill(`${first}-1`, ['skip']);
    const record = (id?: string | number) =>
      xiaoyu.ask('get_play_record_detail', { level_id: first, group_id: `${first}-1`, play_id: id });
    // Without an id the latest play is shown, whose first question was skipped. The older play,
    // asked for by its id, still has its own answers.
    const { play_record_list, play_record_card } = await record();
    expect(play_record_list).toHaveLength(2);
    expect(play_record_list[0]).toEqual({
      id: play_id,
      date: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/),
    });
    expect(play_record_card.test_game_list![0]).toMatchObject({ is_skip: true });
    const before = await record(play_record_list[1]!.id);
    expect(before.play_record_card.test_game_list![0]).toMatchObject({ is_skip: false });
  });

  test("another pupil cannot see or use this pupil's plays", async () => {
    const record = (who: typeof other) =>
      who.ask('get_play_record_detail', { level_id: first, group_id: '' });
    expect(await progress(other)).toEqual(['1', '-1', '-1']);
    expect(await record(other)).toMatchObject({ play_record_list: [], final_test_result: null });

    // The ids are real, but they belong to the other pupil. A play and a recording must both be
    // refused for anyone but their owner.
    const play_id = (await record(xiaoyu)).play_record_list[0]!.id;
    expect(await other.send('play_done', { play_id })).toMatchObject({ code: 400 });
    const { word } = (await other.ask('getGroupDetail', { group_id: `${first}-1` })).word_list[0]!;
    const audio_data = await xiaoyu.record(word);
    expect(await other.send('word_test', { word, audio_data })).toMatchObject({ code: 400 });
  });

  test('a restart loses nothing', async () => {
    // Needs only `ask`, so that it also accepts the plain pupil of the restarted server.
    const reports = ({ ask }: Pick<typeof xiaoyu, 'ask'>) =>
      Promise.all([
        ask('getLevelList', { stage_id: '1-1' }),
        ask('get_final_test_result', { level_id: first }),
        ask('get_play_record_detail', { level_id: first, group_id: `${first}-1` }),
      ]);
    const before = await reports(xiaoyu);
    // The store must be imported and its writes awaited before the modules are reset. Afterwards
    // the same import would load a new store, which knows nothing of the pending writes.
    const { saved } = await import('../store/index.ts');
    await saved();
    // Makes the following imports load fresh modules, which have to read their state from what was
    // stored. The static imports at the top still point to the old ones.
    vi.resetModules();
    const [{ tryAreas: begin }, { trainingArea: area }] = await Promise.all([
      import('../http/testing.ts'),
      import('./handlers.ts'),
    ]);
    expect(await reports(begin(area).pupil('13900000001'))).toEqual(before);
  });
});

// Of the four entries, "colour/color" becomes its first spelling, "xyzzy" is not in the bank and
// the second "cat" is a duplicate. Two words remain.
test('a review trains the words that are in the bank, and has its own report', slow, async () => {
  const { word_list, play_id } = await other.ask('create_words_review', {
    words: 'colour/color,cat,xyzzy,cat',
  });
  const words = word_list.map(({ word }) => word);
  expect(words).toEqual(['colour', 'cat']);
  const { score, audio_data } = await other.read('cat');
  // Adds the reading to the review. Without it, the report would have no `follow_read` for "cat".
  await other.ask('readReview', { word: 'cat', audio_url: '', follow_url: audio_data, score, play_id });
  const { game_list } = await other.ask('createGameByWords', { play_id, words: words.join(), exec_type: 2 });
  await other.answer(game_list, words, ['wrong']);
  await other.ask('play_done', { play_id });

  // One of two answers is wrong, hence 50 points, and two answers take 14 seconds. An empty object
  // here stands for an entry whose content does not matter, but the number of entries does.
  expect(await other.ask('get_review_play_record', { play_id })).toMatchObject({
    final_test_result: { score: 50, answer_count: 2, skip_count: 0, use_time: '14秒' },
    level_stage_total: { word_total: 2, grasp_word_count: 1, ungrasp_word_count: 1 },
    play_record_card: {
      follow_list: [{}, { follow_read: { word: 'cat', times: 1 } }],
      test_game_list: [{}, {}],
    },
  });
  expect(await xiaoyu.send('get_review_play_record', { play_id })).toMatchObject({ code: 400 });
  // The first review has ended, so asking for one of its words again must begin a new play.
  const again = await other.ask('create_words_review', { words: 'colour,dog' });
  expect(again.play_id).not.toBe(play_id);
});

test('an interrupted group continues, and its report includes the time of the interrupted drill', async () => {
  const { ask, answer } = pupil('13900000004');
  const open = () => ask('getGroupDetail', { group_id: `${first}-1` });
  const { word_list, play_id } = await open();
  const words = word_list.map(({ word }) => word);
  const drill = async (exec_type: 1 | 2, asked: string) =>
    (await ask('createGameByWords', { play_id, words: asked, exec_type })).game_list;
  // One drill of 7 seconds. The group stays unfinished, so opening it again returns the same play
  // with this word marked as done.
  await answer(await drill(1, words[0]!), words);
  expect(await open()).toMatchObject({ play_id, done_words: [words[0]] });

  const time = async () =>
    (await ask('get_play_record_detail', { level_id: first, group_id: '' })).total_static_info.training_time;
  // Two answers of the full list add 14 seconds to the 7 of the drill, which makes 21.
  await answer((await drill(2, words.join())).slice(0, 2), words);
  expect(await time()).toBe(21);
  // Asking again starts the list from the beginning with all words. The two answers given before
  // are no longer in it, but their time must stay in the total.
  const list = await drill(2, words.join());
  expect(list).toHaveLength(words.length);
  expect(await time()).toBe(21);
  await answer(list, words);
  // All questions are answered now. The play has ended without `play_done`, so no questions are
  // left and opening the group gives a new play.
  expect(await drill(2, words.join()), 'after a reload').toEqual([]);
  expect((await open()).play_id, 'the last answer ends it, though the app could not say so').not.toBe(
    play_id,
  );
});

test('a long review can take several sessions, while learned words leave and new words join', async () => {
  const { ask, answer } = pupil('13900000004');
  const words = ['lemon', 'melon', 'peach', 'grape'];
  // Begins a review, or continues an unfinished one if the words fit it.
  const sit = (asked: string[]) => ask('create_words_review', { words: asked.join() });
  const begun = await sit(words);
  const drill = async (asked: string, way: 'right' | 'wrong') =>
    answer(
      (await ask('createGameByWords', { play_id: begun.play_id, words: asked, exec_type: 1 })).game_list,
      words,
      [way],
    );
  // Both a right and a wrong answer make a word count as done in this review.
  await drill('lemon', 'right');
  await drill('melon', 'wrong');

  // "lemon" is no longer asked for and "pear" is new, yet the play goes on. Its list keeps the old
  // words in their order and adds the new one at the end.
  const next = await sit(['melon', 'peach', 'grape', 'pear']);
  expect(next).toMatchObject({ play_id: begun.play_id, done_words: ['lemon', 'melon'] });
  expect(next.word_list.map(({ word }) => word)).toEqual([...words, 'pear']);
  // "pear" has joined but is not done yet. A request without it gets a different play.
  expect((await sit(['peach', 'grape'])).play_id, 'without a word that is still new').not.toBe(begun.play_id);

  // With no words named, the questions cover all five words of the play. Three are answered, so
  // the second call returns the remaining two. The list of a review is continued, while that of
  // the group above started over.
  const all = { play_id: begun.play_id, words: '', exec_type: 2 } as const;
  await answer((await ask('createGameByWords', all)).game_list.slice(0, 3), [...words, 'pear']);
  expect((await ask('createGameByWords', all)).game_list).toHaveLength(2);
});

// The first poor reading sets the base score, and every failed try adds 15 points to the next. The
// recording of near silence scores 0 and adds nothing: the last try gets 30 more than the first,
// where 45 would mean that silence had counted.
test('each failed try makes a word easier to pass, but silence never passes', slow, async () => {
  await other.ask('create_words_review', { words: 'elephant' });
  const tryAgain = async () => (await other.read('elephant', 'horse')).score;
  const before = await tryAgain();
  expect(await tryAgain()).toBe(before + 15);
  // Almost silent, but in the format of a real recording, so the upload accepts it and the scoring
  // has to deal with it.
  const quiet = asTake(noise(1, 0.001)).toString('base64');
  const audio_data = await other.ask('ajax_save_mp3', { base64: quiet });
  expect(await other.ask('word_test', { word: 'elephant', audio_data })).toEqual({ score: 0 });
  expect(await tryAgain(), 'silence did not count as a try').toBe(before + 30);
});

test('only recordings are stored as recordings', async () => {
  // Valid base64 whose content does not begin like an MP3 file.
  const base64 = Buffer.from('<script>alert(1)</script>').toString('base64');
  expect(await other.send('ajax_save_mp3', { base64 })).toMatchObject({ code: 400, data: null });
});

test('the demo pupil is in the middle of the second level and has recordings', slow, async () => {
  // Must come first, since it creates the progress that is checked here.
  await trainDemoPupil();
  const demo = pupil('13900000002');
  expect(await progress(demo)).toEqual(['2', '2', '2']);
  expect(await progress(demo, '1-animals-2')).toEqual(['2', '1', '-1']);
  const { play_record_card } = await demo.ask('get_play_record_detail', { level_id: first, group_id: '' });
  // Every word of the first group needs a reading, or the loop fails on the missing `follow_read`.
  for (const { follow_read } of play_record_card.follow_list!)
    expect(follow_read!.follow_url).toMatch(/^\/cdn\/uploads\/recordings\/.+\.mp3$/);
});
