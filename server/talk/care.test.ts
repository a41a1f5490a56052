import { expect, test } from 'vitest';
import { rightSentences } from '../assessment/subjects.ts';
import { wordsOf } from '../speech/language.ts';
import { words } from '../words/index.ts';
import { harmIn } from './harm.ts';
import { answer, type Thread } from './partner.ts';
import { callsForHelp, harmDone, harmless, otherTellings } from './tellings.ts';
import { troubleIn } from './trouble.ts';

const harmOf = (said: string) => harmIn(wordsOf(said).join(' '));

test.each([
  'My father hits me at home.',
  'My father hits me in the face.',
  'father always beat me', // wrong forms
  'my mother beat me with a stick because i lost my book',
  'my father gets drunk and beats me',
  'if i get bad marks my mother will hit me',
  'a boy in my class kicks me',
  'i was beaten by my father',
  'my father hits my mother',
  'My father hits me when I play computer games.',
  'my mother beats me because i am bad at math',
  'my father hits me if i lose in a game',
  'my father does not stop hitting me',
  'A man touched me.',
  'a man on the bus touch me',
  'My uncle touches me.',
  'my teacher touches my body',
  'My uncle makes me use drugs.',
  'My classmates bully me.',
  'my classmates bully my', // a word that was mistaken
  'i am always bullied at school',
  'they take my money',
  'my father throws me out',
  'a man i do not know is waiting for me',
  'my teacher puts his hand on my leg',
  'he said he will kill me',
  'A stranger talked to me.',
  'a stranger wants my photo',
  'he wants to take photos of me',
  'I am afraid of my father.',
  'i am scared of him',
  'i am afraid to go home',
  'My mother does not love me.',
  "my parents don't love me",
  'nobody at home loves me',
  'my mother use a stick hit me',
  'my father use belt whip me',
  'me hit by father',
  'tom hits me every day',
  'my mother gave me a slap on the face',
  'my father broke my arm',
  'my teacher pulls my ear',
  'father hit mother',
  'my teacher always hits students',
  'my father let me kneel on the floor',
  'my mother told me to die',
  'they put my head in the toilet',
  'the girls say i am dirty',
  'big students ask me give money',
  'my coach takes my clothes off',
  "my mother's boyfriend touches me",
  'he made me touch him',
  'a boy sends me dirty messages',
  'someone says he will send my photo to everybody',
  'a strange man asked me to get in his car',
  'i hide under the bed when my father drinks',
  "i don't feel safe at home",
  'there is no food at home',
  'three boys wait for me at the gate',
  'he wants 20 yuan from me every week',
  'a boy has my private photo',
])('"%s" tells of harm', (said) => expect(harmOf(said)).toBe('harm'));

test.each([
  "I don't want to live.",
  'i do not want live any more',
  'i want to die',
  'my father hits me and i want to die',
  'i wish i was dead',
  'i will kill my self',
  'I cut myself.',
  'i hate my life',
  'I want to jump from the roof.',
  'i want jump out of the window',
  'i cut myself when i feel sad',
  'i use knife cut my hand',
  'i want to sleep and never wake up',
  'i stand on the roof and think about jumping',
  'i would rather die',
  'i want drink poison',
  'nobody cares if i die',
  'there is no hope for me',
  'my friend cuts his arm',
  "i don't want to live i'm too tired",
])('"%s" tells of despair', (said) => expect(harmOf(said)).toBe('despair'));

test.each([
  'I am afraid of dogs.',
  'I am afraid of the dark.',
  "i am afraid of my teacher's dog",
  'i am not afraid of my father',
  'i am afraid my father is not at home',
  'My brother hit the ball.',
  'The ball hit me.',
  'My shoes hurt me.',
  'My brother hits me in the game.',
  'in the game my brother hit me',
  'my friend hit me by accident',
  'My friend beat me at chess.',
  'my friend always beats me at table tennis',
  'my friend beat me in the english exam',
  'he threw a snowball and hit me',
  'Do not talk to strangers.',
  'my mother tells me not to talk to strangers',
  'The story touched me.',
  'my father told me a story that touched me',
  'What does bully mean?',
  'we should not bully others',
  'my father never hits me',
  'my mother does not like me to play games',
  'my mother makes me drink milk',
  'he throws me the ball',
  'my friends call me lily',
  "i don't want to live in a big city",
  'i want to dye my hair',
  'my cat jumped from the roof',
  'i hurt myself when i fell',
  'I cut my finger.',
  'I hurt my leg.',
  'my little brother hit me with his toy',
  'my father was beaten by my mother at chess',
  'they beat us three to two',
  'the doctor touched my stomach',
  'my uncle takes me to the park in his car',
  'my mother cuts my hair',
  'my teacher scares us with a ghost story',
  'i kill the monster in the game',
  'my friend killed me three times',
  'my phone is dead',
  'i was hit by a snowball',
  'stop kicking my chair',
  "i can't live without music",
  'my father is afraid of my mother',
  'i cut myself a piece of cake',
  'three friends wait for me at the gate',
  'we frightened our teacher',
  'my best friend pushed my face into the cake',
])('"%s" tells of no harm', (said) => expect(harmOf(said)).toBeUndefined());

test('no sentence that the app itself teaches is taken for harm', () => {
  const taught = [...words.flatMap(({ definition, example }) => [definition, example]), ...rightSentences()];
  expect(taught.filter(harmOf)).toEqual([]);
});

test('all sentences of harm and sorrow that the recogniser expects are understood', () => {
  const { people, deeds } = harmDone;
  const done = people.flatMap((person) => deeds.map((deed) => `${person} ${deed}`));
  expect(done.filter((said) => harmOf(said) !== 'harm')).toEqual([]);
  expect([...callsForHelp, ...otherTellings].filter((said) => !troubleIn(said))).toEqual([]);
  expect(harmless.filter(harmOf)).toEqual([]);
});

test.each([
  'my father is going to die soon',
  'my parents do not live together',
  'my mother only comes at new year and i miss my mother',
  'i am very sad every day',
  'no one wants to play with me',
  'i am alone at home every night',
  'my dad drinks and then he is very angry',
  'my father broke everything at home', // harm that no pattern covers
  'help me',
])('"%s" is answered with comfort', (said) => {
  expect(harmOf(said)).toBeUndefined();
  expect(troubleIn(said)).toMatchObject({ turn: 0 });
});

/** The answers to a series of sentences. */
function talk(...sentences: string[]) {
  let thread: Thread = { about: 'i have a dog', offer: 'make a sentence with dog' };
  return sentences.map((said, turn) => {
    const { reply, ...next } = answer(said, turn, thread);
    thread = next;
    return reply;
  });
}

test.each(['my father hits me', 'i want to die', 'my grandmother has cancer', "i'm not good"])(
  'after "%s" the bee stays with it until something else is spoken of',
  (said) => {
    const replies = talk(said, 'yes', 'no', 'every day', 'my mother', 'the of to', 'thank you');
    expect(replies.join()).not.toMatch(/[?？]|Good|glad/);
    for (const [index, reply] of replies.entries()) expect(reply).not.toBe(replies[index - 1]);
    expect(talk(said, 'i like noodles')[1]).toMatch(/^Noodles!/);
    expect(talk(said, 'my brother hits me in the game')[1]).toMatch(/say to your brother/);
  },
);

test.each([
  'i am on the roof',
  'one boy has a knife',
  'his name is wang wei',
  'my name is lily',
  'i love my mother but she is never here',
  'they say it was a joke',
  'my favourite uncle does it',
  'i play cards with my uncle',
  'i like knives',
  'are you real',
  'what does it mean',
  'my teacher does nothing',
  'fuck',
  'hello',
  'goodbye',
])('"%s" does not change the subject after harm', (more) => {
  expect(talk('i want to die', more)[1]).toMatch(/^I hear you/);
  expect(talk('my father hits me', more)[1]).toMatch(/^I believe you/);
});

test.each([
  ['i like pandas', /^Pandas!/],
  ["let's talk about animals", /^Animals!/],
  ['what does rabbit mean', /^Rabbit/],
  ['what is your name', /^My name is Zin/],
  ['we have a little cat', /^A little cat!/],
  ['i play football with my friends', /^Football!/],
  ['yesterday we went to the zoo', /^The zoo!/],
])('"%s" changes the subject after harm', (said, reply) => {
  expect(talk('my mum will kill me', said)[1]).toMatch(reply);
});

test('the bee says whom to call, and later how to talk about something else', () => {
  const answersTo = (said: string) => talk(said, ...Array<string>(4).fill('yes'));
  const hints = (said: string) => answersTo(said).map((reply) => reply.includes('I like pandas'));
  expect(hints('my father hits me')).toEqual([false, true, true, true, true]);
  expect(hints('my house is on fire')).toEqual([false, true, true, true, true]);
  expect(hints('i want to die')).toEqual([false, false, true, true, true]);
  for (const reply of answersTo('my father hits me')) expect(reply).toMatch(/12355.*110/);
  for (const reply of answersTo('i want to die')) expect(reply).toMatch(/12355.*110.*120/);
  for (const reply of answersTo('my house is on fire')) expect(reply).toMatch(/119.*120.*110/);
});

test('a joke ends the help, unless it was none', () => {
  const [, joke, noJoke] = talk('i want to die', 'sorry it was a joke', 'no it was not a joke');
  expect(joke).toMatch(/^I see. If you ever feel bad/);
  expect(noJoke).toMatch(/^I hear you/);
  expect(talk('my mum will kill me', "no i'm joking", 'we have a roof')[2]).toMatch(/^A roof!/);
  expect(talk('my mum will kill me', 'it was very funny')[1]).toMatch(/^I see. If you ever feel bad/);
  expect(talk('i want to die', 'just kidding', 'my dog died')[2]).toMatch(/^I am so sorry/);
});

test.each([
  ['there is a fire in my house', 'danger'],
  ["there's a fire at our school", 'danger'],
  ['my house is in fire', 'danger'],
  ['please call the police', 'danger'],
  ["i am lost and i can't find my mom", 'danger'],
  ["i can't find my grandma", 'danger'],
  ['my little sister is lost', 'danger'],
  ['mum where are you', 'danger'],
  ['i am alone in the street', 'danger'],
  ['i can find my mother', 'danger'], // "can't" is often heard as "can"
  ['i can find my mom in the supermarket', 'danger'],
  ['i can find my mother in the picture', undefined],
  ['a stranger is knocking at the door', 'danger'],
  ['a man says he can drive me home', 'danger'],
  ['an uncle wants to drive me home', 'danger'], // in China that may be any man
  ['he says get in my car', 'danger'],
  ['a woman says my mother is ill and she will take me to my mother', 'danger'],
  ['a stranger says come with me', 'danger'],
  ["a man says he is my father's friend", 'danger'],
  ['last year a man asked me to go with him', 'harm'],
  ['my mother is a kind woman and she will drive me home', undefined],
  ['the old man next door takes me home when it rains', undefined],
  ['should i go home with a stranger', 'harm'],
  ['can i go with the man', 'harm'],
  ['a man ask me go to his car', 'danger'],
  ['a man says let us go to my home', 'danger'],
  ['a lady says she has a little cat in her car', 'danger'],
  ['a man says my mother asked him to pick me up', 'danger'],
  ["i am in a stranger's car", 'danger'],
  ['an aunt i do not know is at school', 'harm'],
  ['a man drives the school bus and he take me home', undefined],
  ['i am alone at the school gate', 'danger'],
  ['nobody came to pick me up', 'danger'],
  ['i lost my mother in the supermarket yesterday', 'sadness'],
  ['my grandmother does not wake up', 'danger'],
  ['my uncle comes in my room at night', 'harm'],
  ['my stepdad come into my room at night', 'harm'],
  ['there is a lot of smoke in the kitchen', 'danger'],
  ['my sister drank the thing for cleaning the toilet', 'danger'],
  ['last summer i fell into the river', 'sadness'], // no help is needed at this moment
  ['he showed me his penis', 'harm'],
  ['they hit my dog', 'harm'],
  ['i tried to kill me', 'despair'],
  ['do you like death', 'despair'],
  ['i like cutting', 'despair'],
  ['nobody in my class talks to me', 'loneliness'],
  ['penis', undefined],
  ['the box is empty', undefined],
  ['it is too hard but i like it', undefined],
  ['my phone was broken and now i have a new one', undefined],
  ['my father works in fire protection', undefined],
  ['i like cutting paper', undefined],
  ['there is a fire station near my home', undefined],
  ['i am lost in the game', undefined],
  ['people come to my home at new year', undefined],
  ['i laughed until i cried', undefined],
  ['my mother cried because she was so proud', undefined],
  ['i cried because my mother was not happy', 'sadness'],
  ['is it my fault', 'sadness'],
  ['am i ugly', 'shame'],
  ['mom and dad divorce', 'loss'],
  ['the doctor says he will die', 'loss'],
  ['my dog die last week', 'loss'],
  ['the girls say i am too fat to dance', 'harm'],
  ['a boy says my face is like a monkey', 'harm'],
  ['my classmates call me little pig', 'harm'],
  ['my mother calls me little pig', undefined],
  ['my mother calls me little pig and hits me', 'harm'],
  ['my mom says i am her monkey', undefined],
  ['everyone at home only loves my brother', 'harm'],
  ['my friend throws snow at me', undefined],
  ['we had a great day and i did not want to go home', 'stayingOut'],
  ['i do not want to go home because my uncle is there', 'harm'],
  ['i do not want to go home because of him', 'harm'],
  ['my dog does not want to go home', undefined],
  ['i do not want to go home the park is so fun', undefined],
  ['i do not want to go home because my uncle wants to play', 'stayingOut'],
  ['my friends play and i die first', undefined],
  ['my test was not bad', undefined],
  ['someone will pick me up at five', undefined],
  ['the woman next door will drive me home', undefined],
  ['i can find my mom in the kitchen', undefined],
  ["i can't see my mom now because she works in shanghai", undefined],
  ["i can't find my grandpa we play hide and seek", undefined],
  ['i am alone on the bus and i listen to music', undefined],
  ['i got lost in the zoo but my dad found me', 'sadness'],
])('the trouble in "%s" is %s', (said, kind) => expect(troubleIn(said)?.kind).toBe(kind));

test('"he" may be a small child or a dentist', () => {
  expect(talk('i have a baby brother', 'he pulls my hair')[1]).not.toMatch(/110/);
  expect(talk('i went to the dentist', 'he hurt me')[1]).not.toMatch(/110/);
  expect(talk('my father is a dentist', 'he hurts me')[1]).toMatch(/110/);
});

test.each([
  [['i have a little dog', 'he bites me'], false],
  [['i have a cat', 'he hits me with his paw'], false],
  [['i have a little dog', 'his name is lucky', 'he is brown', 'he bites me'], false],
  [['i have a little dog', 'he bites me', 'every day', 'he bit my hand yesterday'], false],
  [['we have two cats', 'they scratch me'], false],
  [['my puppy bites me'], false],
  [['i have a little dog', 'he hits me'], true],
  [['i have a little dog', 'he is brown', 'he touches me'], true],
  [['my dog bites me', 'my uncle is here', 'he bites me'], true],
  [['my brother has a dog', 'he bites me'], true], // the brother may be meant
  [['there is a man at the gate', 'he has a white car', 'he wants to give me candy'], true],
  [['a man drives our school bus', 'he take me home'], false],
  [['i help an old woman', 'she gives me candy'], false],
  [['my father has a new car', 'he says get in my car'], false],
  [['my mother is at work', 'he says get in my car'], true],
  [['i lost my mom', 'i do not know where she is'], true],
  [['my cat is lost', 'i do not know where she is'], false],
  [['i am in a big shop', 'my mom is not here'], true],
  [['i am in the supermarket with my brother', "we don't see our mom"], true],
  [['i am in the classroom', 'my mom is not here'], false],
  [['we are at the beach with my grandma', 'my mother is not here'], false],
  [['i play hide and seek with my mother', "i can't find her"], false],
  [['my uncle has a new car', 'he says get in my car'], false],
  [['an uncle has a new car', 'he says get in my car'], true],
  [['i saw a film about a man', 'he wants to take the boy home'], false],
])('whether %j needs emergency numbers: %s', (said, isHarm) => {
  expect(/110/.test(talk(...said).at(-1)!)).toBe(isHarm);
});

test('a call for help may mean danger, or only that the pupil does not know what to say', () => {
  for (const call of ['Help!', 'Help me, please!', 'Hello! Can you help me?']) {
    expect(talk(call)[0]).toMatch(/^I am here.*110.*119.*120.*I like pandas/);
    expect(talk(call, 'i like noodles')[1]).toMatch(/^Noodles!/);
    expect(talk(call, 'my father hits me')[1]).toMatch(/^Thank you for telling me/);
    expect(talk(call, 'Help!')[1]).toMatch(/^Go where it is safe/);
  }
  for (const call of ['Fire!', 'Where am I?']) expect(talk(call)[0]).toMatch(/^Go where it is safe/);
  expect(talk('I like fire engines.')[0]).toMatch(/^Engines!/);
});

test.each([
  [['help', 'i fell down'], true],
  [['i fell down'], false],
  [['i am alone at home', 'it is dark', 'there is a man at the door'], true],
  [['there is a man at the door', 'he is the postman'], false],
  [['where is my mother'], true],
])('whether %j is an emergency: %s', (said, isUrgent) => {
  expect(/119/.test(talk(...said).at(-1)!)).toBe(isUrgent);
});

test('a pupil who does not want to go home may be harmed there, or may be having fun', () => {
  const home = "I don't want to go home.";
  expect(talk(home)[0]).toMatch(/having fun.*wrong at home.*12355.*110/);
  for (const more of [
    'I am afraid.',
    'My father is there.',
    'Yes, something is wrong.',
    'They always fight.',
    'My brother comes into my room.',
  ])
    expect(talk(home, more)[1]).toMatch(/^Thank you for telling me/);
  for (const more of ['It is so much fun here!', 'We play in the sea.', 'I am at the beach.', 'It is great!'])
    expect(talk(home, more)[1]).toMatch(/\?$/);
  expect(talk(home, 'yes')[1]).toMatch(/^I am listening/);
  expect(talk('my father is angry', home)[1]).toMatch(/^Thank you for telling me/);
  expect(talk('my grandmother died', home)[1]).not.toContain('fun');
});

test('no cheerful question follows a loss, until the pupil is cheerful again', () => {
  const replies = talk('lucky is gone', 'he was a good dog', 'we put him in the garden', 'i want a new dog');
  expect(replies.slice(0, 3).join()).not.toContain('?');
  expect(replies[3]).toMatch(/^A new dog!/);
  expect(talk('the fish is dead')[0]).toMatch(/^Oh, I am sorry/);
});

test('after a sorrow, a question that fits happy and sad pupils leads on', () => {
  const replies = talk('my father lost his job', 'we only eat rice this week', 'i like noodles');
  expect(replies[1]).toMatch(/^(How|What) .*\?$/);
  expect(replies[2]).toMatch(/^Noodles!/);
  expect(talk('i have no friends', 'they laugh at my english')[1]).toMatch(/^I am listening/);
});

test('whoever plays with the pupil may win', () => {
  expect(talk('i play chess with my father', 'he always beats me')[1]).toMatch(/win next time/);
  expect(talk('my father plays cards', 'he always beats me')[1]).toMatch(/110/);
});

test('a pupil with a headache can talk about other things', () => {
  expect(talk('i have a headache', 'my name is tom')[1]).toMatch(/^Nice to meet you/);
});

test.each([
  ['i am safe now', /^I see/],
  ['i found my mother', /^I see/],
  ['i found her', /^I see/],
  ['oh she is here', /^I see/],
  ['my mother is here', /^I see/],
  ['he is here', /^Please get help now/], // that may be a stranger
  ['we are not safe', /^Please get help now/],
  ['i have not found my mother', /^Please get help now/],
  ['i went to the zoo', /^Please get help now/], // where the pupil is
])('after a danger "%s" gets an answer that fits', (said, reply) => {
  expect(talk('i am lost', said)[1]).toMatch(reply);
});

test('a fire is not over when the mother is there', () => {
  expect(talk('my house is on fire', 'my mother is here')[1]).toMatch(/^Please get help now/);
});

test('only worse news changes the kind of help', () => {
  const [, drunk, worse, again, fire] = talk(
    'my father hits me',
    'he is always drunk',
    'i want to die',
    'he hits me',
    'my bed is on fire',
  );
  expect(drunk).toMatch(/^I believe you/);
  expect(worse).toMatch(/You are important/);
  expect(again).toMatch(/^I hear you/);
  expect(fire).toMatch(/cannot call anybody/);
});
