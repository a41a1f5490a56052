import { expect, test } from 'vitest';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { tryAreas } from '../http/testing.ts';
import { say } from '../speech/testing.ts';
import { recordingArea } from '../uploads/recordings.ts';
import { compositions, type Composition } from './compositions.ts';
import { words } from '../words/index.ts';
import { assessmentArea } from './handlers.ts';
import { slipsIn } from './slips.ts';
import { markWriting } from './writingMarks.ts';

const { call } = tryAreas(assessmentArea, recordingArea);
const { token } = openSession(findAccount('13900000001')!);
const other = openSession(findAccount('13900000002')!).token;

const room = compositions[2]!;
const texts = {
  reference: room.answer,
  own: 'My room is upstairs. It has a blue door and two windows. I have a bed, a desk and many toys. My cat sleeps there.',
  faulty: 'i has a room there is bed he like it i very like my room two dog sleep',
  other:
    'The dog is in the park. It likes to run. Dogs are funny and they can play with a ball all day in the sun.',
  heap: 'dog the my is house very run green a of they table big to were happy water red the and is of school bed',
};
const totalOf = (text: string) => {
  const marks = markWriting(text, room);
  return marks.reduce((sum, { score }) => sum + score, 0) / marks.length;
};

test('better compositions get higher marks', () => {
  const { reference, own, faulty, other: beside, heap } = texts;
  expect(totalOf(own)).toBeGreaterThan(0.8 * totalOf(reference));
  for (const worse of [faulty, beside, heap]) expect(totalOf(own)).toBeGreaterThan(totalOf(worse) + 0.1);
  expect(totalOf('This is my room.')).toBeLessThan(0.4);
});

test.each([
  ['He like fish.', 'He like', 'He likes'],
  ['My mother cook dinner.', 'My mother cook', 'My mother cooks'],
  ["I didn't went home.", "didn't went", "didn't go"],
  ['There have a tree.', 'There have a', 'There is a'],
  ['I like to playing chess.', 'like to playing', 'like to play'],
  ['I is happy.', 'I is', 'I am'],
  ['She can sings.', 'can sings', 'can sing'],
  ['It is a apple.', 'a apple', 'an apple'],
  ['She is a 11-year-old girl.', 'a 11-year-old', 'an 11-year-old'],
  ['My mum is a English teacher.', 'a English', 'an English'],
  ['He has an useful book.', 'an useful', 'a useful'],
  ['She gave me a advice.', 'a advice', 'some advice'],
  ['There is many homeworks.', 'many homeworks', 'much homework'],
  ['I have two cat.', 'two cat', 'two cats'],
  ['My books is on the desk.', 'My books is', 'My books are'],
  ['I have a beautifull cat.', 'beautifull', undefined],
  ['I goed home.', 'goed', undefined],
  ["He don't like it.", "He don't", "He doesn't"],
  ['Then we can to swim.', 'we can to swim', 'we can swim'],
  ['There is many people.', 'There is many', 'There are many'],
  ['It was more better.', 'more better', 'better'],
  ['He is more taller than me.', 'more taller', 'taller'],
  ['She is more beautifuler.', 'more beautifuler', 'more beautiful'],
  ['I have a dogs.', 'a dogs', 'a dog'],
  ['My mother she is a nurse.', 'My mother she', 'My mother'],
  ['I want go home.', 'I want go', 'I want to go'],
  ['He like play football.', 'He like play', 'He likes to play'],
  ['We should to protect the earth.', 'We should to protect', 'We should protect'],
  ['We can riding bikes.', 'We can riding', 'We can ride'],
  ['I very happy.', 'I very happy', 'I am very happy'],
  ['I am have a dog.', 'I am have', 'I have'],
  ['He is sing.', 'He is sing', ['He sings', 'He is singing']],
  ['I am very like him.', 'I am very like', 'I like … very much'],
  ['We often plays here.', 'We often plays', 'We often play'],
  ['I want to plays football.', 'to plays', 'to play'],
  ['I like he very much.', 'like he', 'like him'],
  ['He name is Tom.', 'He name is', 'His name is'],
  ['He eyes is big.', 'He eyes is', 'His eyes are'],
  ['I read in morning.', 'in morning', 'in the morning'],
])('"%s" has one slip', (text, wrong, right) => {
  expect(slipsIn(text)).toEqual([{ wrong, right: [right ?? []].flat() }]);
});

test.each([
  'My sister and I are happy. He and she are friends. The book they gave you is nice.',
  "I need some paper. We had some chicken. I have some homework. Why didn't she come?",
  'The news is good. My maths is bad. My glass is full. Our bus was late. The gap between the cats and the dogs is big.',
  'I am like my father. We are close friends. The shop? It is open. I have an MP3 player.',
  'We should do everything we can to protect the earth. He has the will to win.',
  'I want more water. We had a sports meeting. I have a glass of milk. I like fish. I want help.',
  "When I saw my mother she was cooking. People who like it don't care. The books in it are heavy.",
  "The books I like make me happy. She doesn't know it's mine.",
  'We ate zongzi, jiaozi, baozi, tangyuan and a mooncake. I wore a qipao, and my sister a hanfu.',
  'I play the erhu and the pipa, and I do taekwondo and kungfu. We play ping-pong.',
  'My app is offline, because we have no wifi. I made a vlog on my iPad. We use WeChat.',
  'I am an 11-year-old girl. I am a Grade Six student. I weigh 35 kg. I need an HB pencil. Most older people walk.',
  "We went to Xi'an by train. An Qi is a Uygur girl. Vitamin A is good for us. My sister is an MBA student.",
  'It is an unidentified animal. She wears a uniform. A European waited for an hour. I drew a UFO.',
  'There are more and more older people. I listened to talks. We do our morning exercises. I take part in morning exercises.',
  'I very much like it. My e-mail address is lihua@163.com.',
  'I like him, for he is kind. We can sing and bring food. He very often helps us. I help, and he too. She suggested that he go.',
])('"%s" has no mistakes', (text) => expect(slipsIn(text)).toEqual([]));

test('the marks do not depend on the keyboard', () => {
  const text =
    "My room is small, and it's old. I don't like it, so I sit in a cafe. I have two cat. He don't sleep.";
  const typed = text
    .replaceAll('. ', '。')
    .replaceAll(', ', '，')
    .replaceAll("'", '’')
    .replace('cafe', 'café');
  expect(markWriting(typed, room)).toEqual(markWriting(text, room));
});

test('the comments recommend neither words that the pupil has used nor links between linked sentences', () => {
  const told = markWriting(
    'Phones are useful because we can call home. However, they disturb us when we play games, but if we follow rules, nobody minds, and so they may stay.',
    compositions[10]!,
  ).map(({ evaluate }) => evaluate);
  expect(told.join()).not.toMatch(/because|把句子连起来/);
});

test('the sentences of the word bank have almost no mistakes', () => {
  const wrong = words
    .flatMap(({ definition, example }) => [definition, example])
    .filter((text) => slipsIn(text).length > 0);
  expect(wrong.length, wrong.join('\n')).toBeLessThan(5);
});

test('the comments in a report are true', () => {
  const [pet, family] = compositions as [Composition, Composition];
  const told = (text: string, task: Composition) =>
    markWriting(text, task)
      .map(({ evaluate }) => evaluate)
      .join();
  const turtle = 'I have a turtle. It is green. It is slow. It eats vegetables.';
  expect(markWriting(turtle, pet)[0]!.score).toBeGreaterThan(0.6);
  expect(told(turtle, pet)).not.toMatch(/pet|没有/);
  expect(told('He likes bones. My mom loves him, my dad too. We are a family.', family)).not.toContain(
    '还可以用上',
  );
});

test.each(compositions)('one sentence about "$title" is no composition', (task) => {
  for (const sentence of [...task.answer.split('. '), ...task.more])
    expect(markWriting(sentence, task)[0]!.score, sentence).toBeLessThan(0.6);
});

test.each(compositions.map(({ title, answer, more }) => [title, [answer, ...more].join(' ')]))(
  'our own texts about "%s" have no mistakes',
  (_, text) => expect(slipsIn(text)).toEqual([]),
);

test(
  "a report is about the pupil's own text, and includes the voice if parts were dictated",
  { timeout: 60_000 },
  async () => {
    const asked = await call('ajax_test_list', { type_id: 6, grade_id: '8003' }, token);
    const { test_card_info, test_list } = asked.data;
    const { test_user_id } = test_list[0]!;
    const submit = (mine_content: string) =>
      call('submitEng', { test_user_id, mine_title: 'My Room', mine_content }, token);
    const report = async (by = token) => {
      const { data } = await call('ajax_test_card_record_info', { test_card_id: test_card_info.id }, by);
      return data;
    };
    const titles = async () => (await report())[0]!.content.score_list.map(({ enTitle }) => enTitle);

    expect((await submit(' 你好 ')).code).toBe(400);
    expect(await report()).toEqual([]);

    const base64 = (await say('I have a small room. There is a bed.')).toString('base64');
    await call('saveMp3Info', { base64, test_user_id }, token);
    await submit('I have a small room. There is a bed.');
    expect(await titles()).toContain('Fluency');
    expect(await report(other)).toEqual([]);

    // The recording belongs only to the first text.
    await submit('My desk is old.');
    expect(await titles()).not.toContain('Fluency');
    expect((await call('ajax_test_list', { type_id: 6, grade_id: '8013' }, token)).code).toBe(400);
  },
);
