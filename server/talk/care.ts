import type { Harm } from './harm.ts';
import { sorrows, type Sorrow } from './sorrow.ts';

/*
 * The bee's answers to a pupil who tells of harm or sorrow. They contain no question and no new subject, so that the
 * pupil can go on talking about the problem.
 */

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
      '着火了，先跑出去，再打 119。有人受伤或昏倒，打 120。走丢了或有别的危险，打 110。不要跟陌生人走，也不要给陌生人开门。',
    wayOutFrom: 1,
  },
};
const wayOut = '想聊别的，就说“I like pandas.”';

/** The answer to "It was a joke", and to the end of a danger. */
export const relief =
  'I see. If you ever feel bad or afraid, you can tell me, or a grown-up you trust. Now tell me what you like!（好的。什么时候心里难受或者害怕，都可以告诉我，或者告诉你信任的大人，也可以打 12355。现在说说你喜欢什么吧！）';

/** The answers to a pupil who goes on about a sorrow. */
const listening = [
  'I am listening. You can tell me more, or tell somebody who loves you.',
  'Thank you for telling me. Somebody you trust can help you, too.',
  'That is not easy. I am here, and you can tell me everything.',
  'It is all right to cry, and it is all right to play and laugh, too.',
  'You are not alone. A hug from somebody who loves you can help.',
];

export const isHarm = (kind: Harm | Sorrow): kind is Harm => Object.hasOwn(help, kind);

/** The answer to a kind of harm or sorrow. `turn` is the number of earlier answers to it. */
export function careFor(kind: Harm | Sorrow, turn: number) {
  if (!isHarm(kind)) return turn === 0 ? sorrows[kind].reply : listening[(turn - 1) % listening.length]!;
  const { answers, calls, wayOutFrom } = help[kind];
  const [english, chinese] = answers[turn % answers.length]!;
  return `${english}（${chinese}${calls}${turn < wayOutFrom ? '' : wayOut}）`;
}
