import { wordsOf } from '../speech/language.ts';
import { isOffensive } from '../words/dictionary.ts';
import type { Word } from '../words/index.ts';
import { capital } from '../words/names.ts';
import { careFor, isMoreOfIt } from './care.ts';
import { doing, pluralOf, wordOf } from './forms.ts';
import { belongsTo } from './sayings.ts';
import {
  chats,
  colors,
  kindWords,
  reactions,
  rude,
  subjects,
  unclear,
  whichWord,
  wordQuestions,
  type WordQuestion,
} from './table.ts';

/** Chinese in brackets is to be read, not heard. */
const chinese = (text: string) => `（${text}）`;

/** What is answered about a word, and how the talk goes on. */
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

/** Who asks about "it" is now and then heard to ask about one of these: egg, then, bed, gate, again. */
const likeIt = /^(a?[^aeiou]{0,2}(a|e|i|ai|ea|ei|ey)[^aeiou]{0,2}e?|eighth?)$/;

/** Words that stand in sentences about anything. */
const general = new Set(
  'i my you your it he she we they be have do go get like want love thank favourite dear please very well good lot many much more some all every now then day time thing way today back one first second sure fine make see look say take come use play name think know old year'.split(
    ' ',
  ),
);
const determiners: Record<string, string> = { my: 'your', our: 'your', your: 'my', mine: 'yours' };
const small = new Set(
  'a an the by his her their this that these those two three four five many some'.split(' '),
);

interface Heard {
  word: Word;
  /** As the pupil has said it, seen from the other side: "your big dog". */
  phrase: string;
  isMany: boolean;
}

/** What a pupil speaks of: the rarest thing that belongs to a subject, or else the rarest other word. */
function subjectIn(said: string[]): (Heard & { subject: (typeof subjects)[number] }) | undefined {
  const found = said.flatMap((form, index) => {
    const pair = `${form} ${said[index + 1]}`;
    const name = wordOf(pair) ? pair : form;
    const word = wordOf(name);
    const subject = word && subjects.find((one) => belongsTo(one, word));
    if (!subject || general.has(word.spelling)) return [];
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
    while (!isDeterminer() && wordOf(before())?.partOfSpeech === 'adjective') from--;
    if (isDeterminer()) from--;
  }
  const phrase = isVerb
    ? doing(word.spelling)
    : [...said.slice(from, best.index), /^[A-Z]/.test(word.spelling) ? word.spelling : name]
        .map((one) => determiners[one] ?? one)
        .join(' ');
  const isMany =
    !isVerb && name === pluralOf(word.spelling) && (name !== word.spelling || name.endsWith('s'));
  return { word, subject, phrase, isMany };
}

/** How much two sentences have in common, up to 1. */
function likeness(one: string[], other: string[]) {
  const left = [...other];
  const shared = one.filter((word) => {
    const at = left.indexOf(word);
    if (at >= 0) left.splice(at, 1);
    return at >= 0;
  });
  return (2 * shared.length) / (one.length + other.length);
}

/** "I am not fine" is not at all like "I am fine". */
const isDenied = (text: string) => /\b(not|never|cannot)\b|n't\b/.test(text);

const allSayings = chats.flatMap((chat) =>
  chat.says.map((text) => ({ chat, text, said: wordsOf(text), isDenied: isDenied(text) })),
);

/** Recognisers mistake a small word now and then. */
const alikeEnough = 0.8;

function chatOf(said: string[]) {
  const text = said.join(' ');
  const sayings = allSayings.filter((one) => one.isDenied === isDenied(text));
  const begun = sayings.find((one) => one.text.endsWith('…') && text.startsWith(one.said.join(' ')));
  if (begun) return begun.chat;
  // The recogniser may have made anything of what was said before that.
  const ended = sayings.find((one) => one.said.length > 2 && text.endsWith(` ${one.text}`));
  if (ended) return ended.chat;
  const [best] = sayings
    .map(({ chat, said: own }) => ({ chat, value: likeness(said, own) }))
    .toSorted((one, other) => other.value - one.value);
  return best!.value > alikeEnough ? best!.chat : undefined;
}

/** Where a talk stands. */
export interface Thread {
  /** What the pupil spoke of last. */
  about: string;
  /** What he would say if "yes" were not enough. */
  offer?: string;
  /** The answer to harm or sorrow, while the pupil speaks of nothing else. */
  care?: string;
}

const turnBy = (replies: string[], turn: number) => replies[turn % replies.length]!;

/** Asks back about what was said, or about what was said before that, with an opening of its own. */
function askAbout(said: string[], turn: number, opening?: string) {
  const heard = subjectIn(said);
  if (!heard) return undefined;
  const { subject, phrase, isMany } = heard;
  const reaction = opening === undefined && reactions.find(({ says }) => says.test(said.join(' ')));
  const hasColor = said.some((word) => colors.includes(word));
  const replies = subject.replies.filter((one) => !(hasColor && one.includes('What color')));
  const reply = (reaction ? reaction.reply : turnBy(replies, turn)).replace(
    /\[(.*?)\|(.*?)\]/g,
    isMany ? '$2' : '$1',
  );
  return opening === undefined ? capital(reply.replace('_', phrase)) : opening + reply.replace(/^_. /, '');
}

/** Answers what was said. The turn is how often the pupil has spoken before. */
export function answer(
  text: string,
  turn: number,
  { about, offer, care }: Thread,
): Thread & { reply: string } {
  const said = wordsOf(text);
  const plain = said.join(' ');
  const caring = careFor(plain, care);
  if (caring) return { reply: caring, about: '', care: caring };

  for (const [kind, { heard }] of Object.entries(wordQuestions)) {
    const name = heard.exec(plain.replace(/ please$/, ''))?.[1]?.replace(/^(an?|the|the word) /, '');
    const isBefore = /^(it|this|that)$/.test(name ?? '');
    const before = wordOf(about) ?? subjectIn(wordsOf(about))?.word;
    const word = isBefore ? before : wordOf(name ?? '');
    if (isBefore && !word) return { reply: whichWord, about };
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

  if (rude.test(plain) || said.some((word) => isOffensive(word) && !wordOf(word)))
    return { reply: kindWords, about: '' };

  const chat = chatOf(said);
  if (care && (chat ? chat.isReply : isMoreOfIt(plain) || !subjectIn(said)))
    return { reply: care, about: '', care };
  if (chat?.accepts && offer) return answer(offer, turn, { about });
  if (chat) {
    const reply = turnBy(chat.replies, turn);
    if (!reply.endsWith('+')) return { reply, about: '' };
    const opening = reply.slice(0, -1);
    return { reply: askAbout(wordsOf(about), turn, opening) ?? `${opening}What did you do today?`, about };
  }

  const reply = askAbout(said, turn);
  if (reply) return { reply, about: plain };
  return { reply: turnBy(unclear, turn).replace('_', plain), about };
}

/** The same for a voice, which reads letters one by one only where colons stand between them. */
export const aloud = (reply: string) =>
  reply.replace(/（.*?）/g, '').replace(/\b[A-Z](-[A-Z])+\b/g, (letters) => letters.replaceAll('-', ': '));
