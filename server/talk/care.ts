import { harmIn, type Harm } from './harm.ts';
import { inFull, like } from './phrases.ts';
import { sorrowIn, sorrows, type Sorrow } from './sorrow.ts';
import type { Chat } from './table.ts';

/*
 * The bee's answers to a pupil who tells of harm or sorrow. They contain no question and no new subject, so that the
 * pupil can go on talking about the problem.
 */

/** What a pupil has told the bee. */
export interface Trouble {
  kind: Harm | Sorrow;
  /** The number of earlier answers to it, which selects the next one. */
  turn: number;
  /** The pupil has said that it was a joke. */
  isTakenBack?: true;
}

interface Help {
  /** English texts, which are spoken, with their Chinese, which is only shown. */
  answers: [english: string, chinese: string][];
  /** Whom the pupil can call. */
  calls: string;
  /** From this turn on, the bee also says how to talk about something else. */
  wayOutFrom: number;
}

const help: Record<Harm, Help> = {
  harm: {
    answers: [
      [
        'Thank you for telling me. It is not your fault. Please tell a grown-up you trust today.',
        '谢谢你告诉我。这不是你的错。今天就告诉一位你信任的大人，比如家人或老师。',
      ],
      [
        'I believe you. It is right to tell, even if somebody calls it a secret.',
        '我相信你。说出来是对的，哪怕有人要你保密。不知道怎么开口，就把这一页给你信任的大人看。',
      ],
      [
        'I am only a little bee, but grown-ups can help you. If one does not listen, tell another one.',
        '我只是一只小蜜蜂，但是大人能帮你。如果一位大人没有认真听，就再告诉另一位。',
      ],
    ],
    calls: '也可以打青少年服务热线 12355。有危险时，马上打 110。',
    wayOutFrom: 1,
  },
  despair: {
    answers: [
      [
        'Thank you for telling me. You are important, and you are not alone. Please tell a grown-up you trust now.',
        '谢谢你告诉我。你很重要，也并不孤单。请现在就告诉一位你信任的大人。',
      ],
      [
        'I hear you. Please go where it is safe, and do not stay alone.',
        '我听见了。请先去安全的地方，不要一个人待着：去找一位大人，或者给他打电话。不知道怎么开口，就把这一页给他看。',
      ],
      [
        'I am only a little bee, but there are people who can help you. It can get better. Please talk to one of them now.',
        '我只是一只小蜜蜂，但是有人能帮你，事情会好起来的。请现在就和一位大人说。',
      ],
    ],
    calls: '也可以打青少年服务热线 12355，那里有人听你说。有危险时，马上打 110 或 120。',
    wayOutFrom: 2,
  },
  danger: {
    answers: [
      [
        'Go where it is safe, and ask a grown-up near you for help now! I am a little bee and cannot call anybody.',
        '先到安全的地方，马上找身边的大人帮忙！我是小蜜蜂，不能替你打电话。',
      ],
      [
        'Please get help now. A neighbour, a policeman or a shop worker can help you, too.',
        '请现在就去找人帮忙。邻居、警察、保安和店员也能帮你。',
      ],
    ],
    calls:
      '着火了，先跑出去，再打 119。有人受伤或昏倒，打 120。走丢了或有别的危险，打 110。陌生人敲门，不要开。',
    wayOutFrom: 1,
  },
};
const wayOut = '想聊别的时，可以说 “I like pandas.”';

const relief =
  'I see. If you ever feel bad or afraid, you can tell me, or a grown-up you trust. Now tell me what you like!（好的。什么时候心里难受或者害怕，都可以告诉我，或者告诉你信任的大人，也可以打 12355。现在说说你喜欢什么吧！）';

/** The answers to a pupil who goes on about a sorrow. */
const listening = [
  'I am listening. You can tell me more, or tell somebody who loves you.',
  'Thank you for telling me. Somebody you trust can help you, too.',
];

const isHarm = (kind: Trouble['kind']): kind is Harm => Object.hasOwn(help, kind);

export function answerTo({ kind, turn, isTakenBack }: Trouble) {
  if (isTakenBack) return relief;
  if (!isHarm(kind)) return turn === 0 ? sorrows[kind].reply : listening[(turn - 1) % listening.length]!;
  const { answers, calls, wayOutFrom } = help[kind];
  const [english, chinese] = answers[turn % answers.length]!;
  return `${english}（${chinese}${calls}${turn < wayOutFrom ? '' : wayOut}）`;
}

export const goOn = ({ kind, turn }: Trouble): Trouble => ({ kind, turn: turn + 1 });

const weightOf = (kind: Trouble['kind']) => (isHarm(kind) ? (kind === 'harm' ? 1 : 2) : 0);

/** "It was a joke" and "It was in a film", but not "They say it was a joke": bullies say that, too. */
const takesBack = like([
  '^(?!.*\\b(<not>|<person>|you|your|me|my|their)\\b).*(jok(e|es|ing)|kidding|<fiction>)$',
  '^(\\w+ )?(let us|can we|i (want|would like) to) talk about (something|anything) else',
]);

/** The trouble that a sentence tells of, after an earlier one. Only worse news changes the kind of help. */
export function troubleIn(plain: string, last?: Trouble): Trouble | undefined {
  const text = inFull(plain);
  const kind = harmIn(plain) ?? sorrowIn(text);
  if (!kind) return last && takesBack.test(text) ? { ...last, isTakenBack: true } : undefined;
  const isNew = !last || (last.kind !== kind && weightOf(kind) >= weightOf(last.kind));
  return isNew ? { kind, turn: 0 } : goOn(last);
}

/** Ways to speak of something else after harm. "I am on the roof" is none, although the bee knows the word. */
const changes = like([
  '(i|we) (\\w+ )?(like|love|enjoy)|favou?rite|do you (like|love)',
  '(let us|can we|i want to) (play|talk about)|(i|we) (\\w+ ){0,2}play(ed|ing)?',
  '(i|we|you) have (got )?(\\w+ ){0,3}<pet>|my (\\w+ )?<pet> (is|are|can|has|likes?|loves?|eats?)',
]);
/** A lost pupil may speak of an outing to say where he or she is. */
const outing = like(['(i|we) (\\w+ ){0,2}(went|go|going) ((to )?(the |a )?(\\w+ )?<outing>)']);
/** Words that keep the subject: "I like knives", "I love my mother, but she is never here". */
const keeps = like([
  '(?!friends)<person>|it(?! is my favou?rite)|him|her|them|me|you$|this|that|to be|being|<not>',
  'death|dead|dying|kill\\w*|cutting|hurt\\w*|pain|blood|kni(fe|ves)|guns?|pills?|poison|fire|high|down|roofs?|windows?|bridges?|jump\\w*',
  'alone|dark\\w*|cry\\w*|afraid|scared|hungry',
]);
const inGame = like(['<hit> (me|us|my \\w+) <fiction>$']);
const asksBee = like(['^(what|which|how|where|who|do|can) .*your?', '^(tell me|sing) a']);

const moreSorrow = like([
  '^(and|because|when|if|every|in|at|on|with|from|always|often|sometimes|but|so)',
  'he|she|they|him|them|<relative>',
  'knows?|tell|told|believes?',
  '^i (am|feel) (\\w+ )?\\w+$',
  '^(my|the|our|a) \\w+( and my \\w+)?$',
]);

/**
 * Whether a sentence that tells of no trouble itself is still about the one before: "Every day.", "My mother knows." After
 * harm this is so until the pupil clearly changes the subject.
 */
export function isMoreOf(
  { kind }: Trouble,
  plain: string,
  { chat, isRude, hasSubject }: { chat?: Chat; isRude: boolean; hasSubject: boolean },
) {
  const text = inFull(plain);
  if (chat?.isReply) return true;
  if (inGame.test(text)) return false;
  if (!isHarm(kind)) return !chat && (moreSorrow.test(text) || !hasSubject);
  if (isRude) return true;
  if (chat) return !asksBee.test(text);
  const isChange = changes.test(text) || (kind !== 'danger' && outing.test(text));
  return !isChange || keeps.test(text);
}
