import { expect, test } from 'vitest';
import { aloud, answer, type Thread } from './partner.ts';

/** The answers to a series of sentences. */
function talk(...sentences: string[]) {
  let thread: Thread = { about: '' };
  return sentences.map((said, turn) => {
    const { reply, ...next } = answer(said, turn, thread);
    thread = next;
    return reply;
  });
}

test.each([
  ['What does rabbit mean?', /Rabbit（兔子）.*hops/],
  ['how do you spell ice cream', /I-C-E-C-R-E-A-M/],
  ['can you use bananas in a sentence please', /banana/],
  ['how do you spell it', /^Which word/],
  ['how are you', /very well/],
  ['Hide and fine thank you.', /^I am glad/],
  ['My name is Lucy.', /^Nice to meet you/],
  ['i have two big brown dogs', /^Two big brown dogs! What do they/],
  ['my favorite color is blue', /^Blue!/],
  ['my mother is a teacher', /^A teacher!/],
  ['i can swim', /^Swimming!/],
  ['i am sad today', /^Sad\? What happened/],
  ["i don't like milk", /^Milk! Not everybody likes that/],
  ['My dog died last week.', /^I am so sorry/],
  ['my brother hits me in the game', /about your brother|^The game!/],
  ['my mother is ill', /^I am sorry/],
  ['i am not fine thank you', /^I am sorry/],
  ['my shoes hurt me', /tell me more/],
  ['someone wrote my name on the toilet wall', /tell me more/], // no cheerful question
  ['yesterday i lost my hat in the lake', /^Your hat! What did you do after that/],
  ['today we had a maths test', /^Maths!/],
  ['my neighbour is kind', /^What else can you tell me about your neighbour/],
  ['a thief came to our house', /^A thief\? /],
  ['happy new year', /the same to you/],
  ['i am wearing a red dress', /^A red dress! (?!What color)/],
  ['shut up', /^Let us use kind words/],
  ['i am fat', /^I like you just as you are/],
  ['i am a stupid boy', /^I like you just as you are/],
  ['my sister is a fat pig', /^I am listening/], // "A fat pig! What can it do?" would mock her
  ['he eats like a pig', /^I am listening/],
  ['they call my friend a monkey', /^I am listening/],
  ['she is so ugly', /^I am listening/],
  ['he is a loser', /^I am listening/],
  ['i hate my fat sister', /^Your sister!/],
  ['my uncle has a fat pig', /^A fat pig!/],
  ['my favorite animal is the pig', /^The pig!/],
  ['you are a pig', /^Let us use kind words/],
  ['do you like pandas', /^Pandas! Yes, I like that/],
  ['you are a bitch', /^Let us use kind words/],
  ['the of to', /^I heard "the of to"/],
  ['there is no more food', /^I see. How do you feel/], // "More food!" would mock the pupil
  ['my mother go to heaven', /^Heaven\? Can you tell me more/],
  ['i am hungry', /^Hungry\? Can you tell me more/],
  ['i has two dog', /^Two dogs! What do they/],
  ['i have many friends', /about your friends\?$/],
  ['my teacher is miss li', /about your teacher\?$/],
  ['why do bees hum', /^That is a good question/],
  ['i went to beijing', /^What did you do after that/],
])('"%s" gets an answer that fits', (said, fitting) => {
  expect(talk(said)[0]).toMatch(fitting);
});

test('a talk continues with the subject of the sentence before', () => {
  const replies = talk(
    'what does elephant mean',
    'yes please',
    'how do you spell it',
    'i like noodles',
    'no',
  );
  expect(replies[1]).toContain('elephant');
  expect(replies[2]).toContain('E-L-E-P-H-A-N-T');
  expect(replies[3]).toMatch(/^Noodles!/);
  expect(replies[4]).toMatch(/them|family/);
  const [one, other] = talk('i have a cat', 'i have a cat');
  expect(other).not.toBe(one);
});

test('no question comes twice soon, even if the pupil says little', () => {
  const questions = talk('i have a cat', 'yes', 'hello', 'my cat is white', 'ok', 'i like noodles', 'no').map(
    (reply) => /[^.!]+\?$/.exec(reply)?.[0],
  );
  expect(new Set(questions).size).toBe(questions.length);
  expect(new Set(talk('yes', 'no', 'yes', 'no')).size).toBe(4);
});

test('"she" and "it" go on with the subject before', () => {
  expect(talk('i have a little sister', 'she is so cute')[1]).toMatch(/^I see\. .* your little sister\?$/);
  expect(talk('i have a cat', 'it is very fat')[1]).toMatch(/^I see\. .* it .*\?$/);
  expect(talk('i have a cat', 'it is very cold today')[1]).toMatch(/^Cold!/);
});

test('the bee never repeats what somebody is called', () => {
  const replies = talk('my sister is a fat pig', 'yes', 'she is fat', 'no');
  expect(replies.join()).not.toMatch(/fat|pig/i);
});

test('the bee stays earnest after a sentence that may tell of trouble', () => {
  const replies = talk('they put my bag in the toilet again', 'every day', 'very bad');
  expect(replies[0]).toMatch(/tell me more/);
  expect(replies[1]).toBe('I see. How do you feel about that?');
  expect(replies[2]).toMatch(/^I am sorry/);
});

test('the bee asks if it may have misheard the pupil', () => {
  const replies = talk('what does rabbit mean', 'how do you spell egg', 'yes');
  expect(replies[1]).toMatch(/E-G-G.*did you ask about "rabbit"/);
  expect(replies[2]).toContain('R-A-B-B-I-T');
  expect(talk('what does rabbit mean', 'how do you spell elephant')[1]).not.toContain('rabbit');
});

test('the voice reads letters one by one and leaves out the Chinese', () => {
  expect(aloud('Cat（猫）: C-A-T. A T-shirt.')).toBe('Cat: C: A: T. A T-shirt.');
});
