import { expect, test } from 'vitest';
import { dubbings } from '../assessment/dubbings.ts';
import { lectures } from '../assessment/lectures.ts';
import { scenes, type Subject } from '../assessment/scenes.ts';
import { wordsOf } from './language.ts';
import { markAnswer } from './marks.ts';

/** The marks of a text that is spoken clearly and fluently. */
function mark(text: string, subject: Subject) {
  const heard = wordsOf(text).map((word) => ({ word, length: 0.36, cost: 26, pause: 0 }));
  return markAnswer({ heard, seconds: 0.4 * heard.length, spoken: 0.36 * heard.length }, subject);
}
const scoreOf = (text: string, subject: Subject) => mark(text, subject).overall;

const questions = dubbings.flatMap((dubbing) => dubbing.questions);
const asked = (start: string) => questions.find(({ question }) => question.includes(start))!;
const talk = (title: string) => lectures.find((lecture) => lecture.title === title)!;

test('each reference answer gets full marks, and every other right answer gets good ones', () => {
  for (const subject of [...questions, ...lectures, ...scenes])
    expect(mark(subject.answer, subject).marks.cnt, subject.answer).toBe(100);
  for (const subject of questions)
    for (const text of subject.more) expect(scoreOf(text, subject), text).toBeGreaterThanOrEqual(80);
});

test.each([
  ['What is your name', "I'm Tom.", 'My name is Tom. I am ten years old and I like football.'],
  ['How many people', 'Four people.', 'Four.'],
  ['What does your bag', "It's blue.", 'A blue bag.'],
  ['How was your food', 'The food was delicious.', 'It was delicious.'],
  ['How can I get there', 'Turn left at the traffic lights.', 'Go straight and turn left.'],
  ['Is it far', "No, it isn't.", "It's only five minutes on foot."],
  ['Here you are', 'Thank you.', 'Thank you very much.'],
  ['Here you are', 'Thanks.', 'Here is ten yuan.'],
  ['Can I help you', 'Yes, please.', 'Yes. Some apples, please.'],
  ['get to your home', 'By metro.', "Let's take the metro."],
  ['stay in bed', 'Thank you.', 'OK, thank you.'],
  ['free on Saturday', 'No, sorry.', "Sorry, I can't."],
])('"%s" is answered rightly by "%s" and "%s"', (start, ...answers) => {
  for (const text of answers) expect(scoreOf(text, asked(start)), text).toBeGreaterThanOrEqual(60);
});

test.each([
  ['What is your name', 'My name is on the bag.'],
  ['How many people', 'I like apples.'],
  ['What does your bag', 'I have a bag.'],
  ['How was your food', 'It was on the bus.'],
  ['Is it far', 'Yes, it is far.'],
  ['Here you are', 'No.'],
  ['What time shall', 'Two apples, please.'],
  ['When did it begin', 'Good morning.'],
  ['free on Saturday', 'No, it is not far.'],
])('"%s" is not answered by "%s"', (start, text) => {
  expect(scoreOf(text, asked(start))).toBeLessThan(60);
});

test('repeating the question is not an answer', () => {
  for (const subject of questions)
    expect(scoreOf(subject.question, subject), subject.question).toBeLessThan(50);
  const { question } = asked('Do you have a brother');
  // A recognition error.
  expect(scoreOf(question.replace(' or ', ' for '), asked('Do you have a brother'))).toBeLessThan(50);
});

test('almost no answer to one question passes for another one', () => {
  const passing = dubbings.flatMap((dubbing) => {
    const others = dubbings.filter((other) => other !== dubbing).flatMap((other) => other.questions);
    const texts = others.flatMap(({ answer, more }) => [answer, ...more]);
    // "Yes, please." is a right answer to several questions.
    return dubbing.questions.flatMap((subject) =>
      texts.map((text) => !subject.more.includes(text) && scoreOf(text, subject) >= 60),
    );
  });
  expect(passing.filter(Boolean).length / passing.length).toBeLessThan(0.007);
});

test.each([
  'I have a goldfish. It is orange and very small. It lives in a glass bowl. I feed it every day. I like it very much.',
  'My pet is a turtle. It is green and slow. It eats vegetables. It likes the sun. I love my turtle.',
  'I have a cat. Her name is Mimi. She is black and white. She likes to sleep on the sofa. I play with her after school.',
])('a talk about any pet passes: %s', (text) => {
  expect(scoreOf(text, talk('我的宠物'))).toBeGreaterThanOrEqual(60);
});

test.each([
  [
    '我的梦想',
    'I want to be a pilot. I like planes very much. I can fly to many countries. I will study hard and do sports every day.',
  ],
  [
    '保持健康',
    'We should eat more vegetables and less sugar. We should do sports every day and go to bed early. Wash your hands before you eat.',
  ],
  [
    '保护地球',
    'We should not throw rubbish on the ground. We should plant more trees and save water. Then the air will be clean.',
  ],
  [
    '难忘的旅行',
    'Last summer I went to Sanya with my parents. We took a plane. The sea was very blue. I swam and ate seafood.',
  ],
  [
    '我敬佩的人',
    'My hero is my mother. She is a nurse. She works hard every day and helps many people. She never gets angry.',
  ],
  [
    '我的爱好',
    'I like playing the piano. I began when I was six. I play it every day after school. Music makes me happy.',
  ],
])('a talk about %s need not have its title: %s', (title, text) => {
  expect(scoreOf(text, talk(title))).toBeGreaterThanOrEqual(60);
});

test.each([
  ['我的宠物', '难忘的旅行'],
  ['我爱的季节', '手机：好还是不好'],
  ['春节', '我的一天'],
  ['保护地球', '我的宠物'],
  ['我的梦想', '我最好的朋友'],
])('a talk does not pass if the subject is %s and the pupil talks about %s', (title, other) => {
  expect(scoreOf(talk(other).answer, talk(title))).toBeLessThan(50);
});

test.each([...lectures, ...scenes])(
  'neither a list of words nor a single sentence is a talk: $title',
  (subject) => {
    const texts = [subject.answer, ...subject.more];
    const heap = [...new Set(texts.flatMap(wordsOf))]
      .filter((word) => word.length > 3)
      .toSorted()
      .slice(0, 40);
    expect(scoreOf(heap.join(' '), subject)).toBeLessThan(50);
    if (!subject.names) return;
    for (const sentence of texts.flatMap((text) => text.split('. ')))
      expect(scoreOf(sentence, subject), sentence).toBeLessThan(60);
  },
);
