import { wordsOf } from '../speech/language.ts';
import { isOffensive } from '../words/dictionary.ts';
import type { Word } from '../words/index.ts';
import { capital } from '../words/names.ts';
import { careFor, isHarm, relief } from './care.ts';
import { isByPerson, named } from './deeds.ts';
import { doing, pluralOf, wordOf } from './forms.ts';
import { isGloomy } from './mood.ts';
import { anyPerson, like } from './phrases.ts';
import { belongsTo } from './sayings.ts';
import {
  aboutPeople,
  chats,
  kindWords,
  newSubjects,
  openQuestions,
  reactions,
  rude,
  story,
  subjects,
  unclear,
  whichWord,
  wordQuestions,
  type WordQuestion,
} from './table.ts';
import { goOn, isChange, isMoreOf, troubleIn, type Trouble } from './trouble.ts';

/** Chinese in brackets is shown but not spoken. */
const chinese = (text: string) => `（${text}）`;

/** The answer to a question about a word, and a sentence that continues the talk. */
const wordAnswers: Record<WordQuestion, (word: Word) => [answer: string, next: string]> = {
  meaning: ({ spelling, chinese: meaning, definition }) => [
    `${capital(spelling)}${chinese(meaning)}: ${definition}`,
    'Do you want to hear a sentence with it?',
  ],
  spelling: ({ spelling }) => [
    `${capital(spelling)}: ${[...spelling.toUpperCase()].filter((letter) => /\w/.test(letter)).join('-')}.`,
    'Now it is your turn to use it!',
  ],
  sentence: ({ example, exampleChinese }) => [
    `${example}${chinese(exampleChinese)}`,
    'Can you make a sentence like that?',
  ],
};

/** Words that the recogniser may return instead of "it": egg, then, bed, gate, again. */
const likeIt = /^(a?[^aeiou]{0,2}(a|e|i|ai|ea|ei|ey)[^aeiou]{0,2}e?|eighth?)$/;

/** Words that are too common to be a subject. */
const general = new Set(
  'i my you your it he she we they be have do go get like want love thank favourite dear please very well good lot many much more some all every now then day time thing way today back one first second sure fine make see look say take come use play name think know old year found left thought'.split(
    ' ',
  ),
);
const determiners: Record<string, string> = { my: 'your', our: 'your', your: 'my', mine: 'yours' };
const small = new Set(
  'a an the by his her their this that these those two three four five many some'.split(' '),
);

/** Words of the family that are not in the word bank. */
const familyWords: Record<string, string> = { mum: 'mom', mummy: 'mom', mommy: 'mom', daddy: 'dad' };

interface Heard {
  word: Word;
  /** The pupil's words from the bee's point of view: "your big dog". */
  phrase: string;
  /** The pupil's words in front of that. */
  before: string;
  isMany: boolean;
}

/** The subject of a sentence: its rarest noun or, without one, its rarest other word. */
function subjectIn(said: string[]): (Heard & { subject: (typeof subjects)[number] }) | undefined {
  const found = said.flatMap((form, index) => {
    const pair = `${form} ${said[index + 1]}`;
    const name = wordOf(pair) ? pair : form;
    const word = wordOf(familyWords[name] ?? name);
    const subject = word && subjects.find((one) => belongsTo(one, word));
    const isBabyBrother = form === 'baby' && wordOf(said[index + 1] ?? '')?.topic === 'people';
    if (!subject || general.has(word.spelling) || isBabyBrother) return [];
    return { word, subject, index, name };
  });
  const weight = ({ partOfSpeech, rank }: Word) => rank + (partOfSpeech === 'noun' ? 1e6 : 0);
  const [best] = found.toSorted((one, other) => weight(other.word) - weight(one.word));
  if (!best) return undefined;

  const { word, subject, name } = best;
  const isVerb = word.partOfSpeech === 'verb';
  let from = best.index;
  if (word.partOfSpeech === 'noun') {
    const before = () => said[from - 1] ?? '';
    const isDeterminer = () => small.has(before()) || Object.hasOwn(determiners, before());
    const isDescribed = () => before() === 'baby' || wordOf(before())?.partOfSpeech === 'adjective';
    while (!isDeterminer() && isDescribed()) from--;
    const next = said[best.index + name.split(' ').length] ?? '';
    const isPart = word.topic !== 'people' && wordOf(next)?.partOfSpeech === 'noun'; // a maths test
    if (isDeterminer() && !isPart) from--;
  }
  const isCounted = /^(two|three|four|five)$/.test(said[from]!); // "two dog"
  const form = isCounted ? pluralOf(word.spelling) : name;
  const isKind = (one: string) => !anyPerson.test(form) || !anyInsult.test(one); // not "your fat sister"
  const phrase = isVerb
    ? doing(word.spelling)
    : [...said.slice(from, best.index).filter(isKind), /^[A-Z]/.test(word.spelling) ? word.spelling : form]
        .map((one) => determiners[one] ?? one)
        .join(' ');
  const isMany =
    isCounted ||
    (!isVerb && form === pluralOf(word.spelling) && (form !== word.spelling || form.endsWith('s')));
  return { word, subject, phrase, before: said.slice(0, from).join(' '), isMany };
}

/** How similar two sentences are, from 0 to 1. */
function likeness(one: string[], other: string[]) {
  const left = [...other];
  const shared = one.filter((word) => {
    const at = left.indexOf(word);
    if (at >= 0) left.splice(at, 1);
    return at >= 0;
  });
  return (2 * shared.length) / (one.length + other.length);
}

/** "I am not fine" must not match "I am fine". */
const isDenied = (text: string) => /\b(not|never|cannot)\b|n't\b/.test(text);

const allSayings = chats.flatMap((chat) =>
  chat.says.map((text) => ({ chat, text, said: wordsOf(text), isDenied: isDenied(text) })),
);

/** At this likeness two sentences count as the same, because the recogniser sometimes mistakes a small word. */
const alikeEnough = 0.8;

function chatOf(said: string[]) {
  const text = said.join(' ');
  const sayings = allSayings.filter((one) => one.isDenied === isDenied(text));
  const begun = sayings.find((one) => one.text.endsWith('…') && text.startsWith(one.said.join(' ')));
  if (begun) return begun.chat;
  // The recogniser may have misunderstood the words before the saying.
  const ended = sayings.find((one) => one.said.length > 2 && text.endsWith(` ${one.text}`));
  if (ended) return ended.chat;
  const [best] = sayings
    .map(({ chat, said: own }) => ({ chat, value: likeness(said, own) }))
    .toSorted((one, other) => other.value - one.value);
  return best!.value > alikeEnough ? best!.chat : undefined;
}

/** The state of a conversation. */
export interface Thread {
  /** The pupil's latest subject. */
  about: string;
  /** The full sentence that "yes" stands for, after an offer of the bee. */
  offer?: string;
  /** The harm or sorrow that the pupil has told of, until the subject changes. */
  trouble?: Trouble;
  /** The bee's latest questions. */
  asked?: string[];
}

const turnBy = (replies: string[], turn: number) => replies[turn % replies.length]!;

const isNear = like(['(<relative>|friends?)$']);

/** The subject within a question: "your sister" after "I have a sister", and "the boy" after "A boy is here". */
function within(phrase: string, plain: string) {
  if (/^(your|my|the|his|her|their|this|that|these|those) /.test(phrase)) return phrase;
  const isOwn = /^(i|we) (have|had|got) /.test(plain) || isNear.test(phrase);
  return `${isOwn ? 'your' : 'the'} ${phrase.replace(/^(an?|many|some) /, '')}`;
}

const anyInsult = like(['<insult>']);
/** The words in front of what somebody is or resembles: "my sister is …", "he eats like …", "they call her …". */
const likens =
  /^(.+) (?:am|is|are|was|were|calls? .+|\w+ (?:like|as|than))(?: (?:so|very|really|too|just|always))?$/;

/** Whether a person is called an animal or a bad name. The bee must not repeat that, and not ask what the pig can do. */
function isNameCalling({ word, before }: Heard) {
  const who = likens.exec(before)?.[1];
  const isBad = word.topic === 'animals' || anyInsult.test(word.spelling);
  return isBad && !!who && (/\b(i|you)$/.test(who) || anyPerson.test(who) || isByPerson(who));
}

/** Asks about the subject of the sentence. With an `opening`, it continues an earlier subject. */
function askAbout(said: string[], turn: number, opening?: string) {
  const heard = subjectIn(said);
  if (!heard) return undefined;
  const { subject, phrase, isMany } = heard;
  const plain = said.join(' ');
  if (isNameCalling(heard)) return (opening ?? '') + openQuestion(plain, turn);
  const reaction = opening === undefined && reactions.find(({ says }) => says.test(plain));
  const isPerson = phrase.startsWith('your ') && anyPerson.test(phrase); // "my teacher", but not "a teacher"
  const questions = isPerson ? aboutPeople : subject.replies;
  const isStory = !questions[0]!.startsWith('_?') && story.says.test(plain);
  const replies = reaction ? reaction.replies : isStory ? story.replies : questions;
  const reply = turnBy(replies, turn).replace(/\[(.*?)\|(.*?)\]/g, isMany ? '$2' : '$1');
  // A name with an exclamation mark, such as "Laughing!", does not fit people and actions in sad sentences.
  if (opening === undefined && (reaction || questions[0]!.startsWith('_')))
    return capital(reply.replace('_', phrase));
  return (opening ?? '') + reply.replace(/^_. /, '').replace('_', within(phrase, plain));
}

/** Asks about a sentence without naming its subject. */
const openQuestion = (text: string, turn: number) =>
  turnBy(story.says.test(text) ? story.replies : openQuestions, turn).replace('_! ', '');

const comfort = (trouble: Trouble, about: string) => ({
  reply: trouble.isOver ? relief : careFor(trouble.kind, trouble.turn),
  about: isHarm(trouble.kind) ? '' : about, // "My dog bites me. He bit my hand, too."
  trouble,
});

/** Goes on with an earlier subject, or begins a new one. */
function goOnAbout(about: string, turn: number, opening: string) {
  if (isGloomy(about)) return opening + openQuestion(about, turn);
  return askAbout(wordsOf(about), turn, opening) ?? opening + turnBy(newSubjects, turn);
}

function answerBy(
  text: string,
  turn: number,
  { about, offer, trouble: last }: Thread,
): Thread & { reply: string } {
  const said = wordsOf(text);
  const plain = said.join(' ');
  const full = named(plain, about);
  const told = troubleIn(full, last);
  if (told) return comfort(told, full);
  const trouble = last?.isOver ? undefined : last;

  for (const [kind, { heard }] of Object.entries(wordQuestions)) {
    const name = heard.exec(plain.replace(/ please$/, ''))?.[1]?.replace(/^(an?|the|the word) /, '');
    const isBefore = /^(it|this|that)$/.test(name ?? '');
    const before = wordOf(about) ?? subjectIn(wordsOf(about))?.word;
    const word = isBefore ? before : wordOf(name ?? '');
    if (isBefore && !word && !trouble) return { reply: whichWord, about };
    if (!word) continue;
    const [first, next] = wordAnswers[kind as WordQuestion](word);
    if (before && before !== word && likeIt.test(word.spelling)) {
      const [saying = ''] = wordQuestions[kind as WordQuestion].says;
      const offer = saying.replace('_', before.spelling);
      return { about: word.spelling, reply: `${first} Or did you ask about "${before.spelling}"?`, offer };
    }
    const offer = kind === 'meaning' ? `make a sentence with ${word.spelling}` : undefined;
    return { about: word.spelling, reply: `${first} ${next}`, offer };
  }

  const chat = chatOf(said);
  const isRude = rude.test(plain) || said.some((word) => isOffensive(word) && !wordOf(word));
  if (trouble && isMoreOf(trouble, plain, { chat, isRude, hasSubject: !!subjectIn(said) }))
    return comfort(goOn(trouble), anyPerson.test(full) ? full : about);
  if (isRude) return { reply: kindWords, about: '' };

  if (chat?.accepts && offer) return answerBy(offer, turn, { about });
  if (chat) {
    const reply = turnBy(chat.replies, turn);
    const isSame = /^(he|she|his|her|its) /.test(plain); // "I have a dog. His name is Lucky."
    if (!reply.endsWith('+')) return { reply, about: isSame ? about : '' };
    return { reply: goOnAbout(about, turn, reply.slice(0, -1)), about };
  }

  // After a sorrow, a cheerful question could hurt.
  if (isGloomy(full) || (trouble && !isChange(trouble, plain)))
    return { reply: openQuestion(full, turn), about: full };
  const heard = subjectIn(said);
  // "I have a sister. She is so cute. I love her."
  const isSame =
    /^(he|she|it|they) |(like|love) (him|her|it|them)$/.test(plain) && (!heard || heard.subject.isQuality);
  if (isSame && about && !isDenied(plain)) return { reply: goOnAbout(about, turn, 'I see. '), about };
  const reply = askAbout(said, turn);
  if (reply) return { reply, about: full };
  if (story.says.test(plain) || isDenied(plain) || anyInsult.test(plain))
    return { reply: openQuestion(plain, turn), about: full };
  return { reply: turnBy(unclear, turn).replace('_', plain), about };
}

/** More letters than anybody says in one sentence. The patterns are fast for texts of this length. */
export const longestText = 500;

const questionIn = (reply: string) => /[^.!? ][^.!?]*\?$/.exec(reply)?.[0] ?? '';

/**
 * Answers a sentence. `turn` is the number of earlier talks of the day, and selects one of several answers. A question
 * that the bee has just asked comes last.
 */
export function answer(text: string, turn: number, thread: Thread): Thread & { reply: string } {
  const { asked = [] } = thread;
  const lastAsked = ({ reply }: { reply: string }) => asked.lastIndexOf(questionIn(reply)); // -1 for a new question
  const heard = text.slice(0, longestText);
  const answers = [0, 1, 2, 3].map((more) => answerBy(heard, turn + more, thread));
  const [best] = answers.toSorted((one, other) => lastAsked(one) - lastAsked(other));
  return { ...best!, asked: [...asked, questionIn(best!.reply)].slice(-8) };
}

/** The text for the voice. It reads letters one by one only if colons separate them. */
export const aloud = (reply: string) =>
  reply.replace(/（.*?）/g, '').replace(/\b[A-Z](-[A-Z])+\b/g, (letters) => letters.replaceAll('-', ': '));
