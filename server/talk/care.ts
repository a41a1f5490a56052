import { harmIn } from './harm.ts';
import { inFull, like } from './phrases.ts';

/*
 * The bee's answers to a pupil who tells of harm or sorrow. They contain no question and no new subject, so that the
 * pupil can go on talking about the problem.
 */

const other = '想聊聊别的也可以，比如说 “I like pandas.”';

/** The answers while a pupil tells of harm, in turn. The Chinese in brackets is shown but not spoken. */
const help = {
  harm: [
    'Thank you for telling me. It is not your fault. Please tell a grown-up you trust today.（谢谢你告诉我。这不是你的错。今天就告诉一位你信任的大人，比如家人或老师。也可以拨打青少年服务热线 12355。有危险时，马上打 110。）',
    `I believe you. It is right to tell, even if somebody calls it a secret.（我相信你。说出来是对的，哪怕有人要你保密。不知道怎么开口，就把这一页给你信任的大人看，或者打 12355。有危险时，马上打 110。${other}）`,
    `I am only a little bee, but grown-ups can help you. If one does not listen, tell another one.（我只是一只小蜜蜂，但是大人能帮你。如果一位大人没有认真听，就再告诉另一位，也可以打 12355。有危险时，马上打 110。${other}）`,
  ],
  despair: [
    'Thank you for telling me. You are important, and you are not alone. Please tell a grown-up you trust now.（谢谢你告诉我。你很重要，也并不孤单。请现在就告诉一位你信任的大人。也可以拨打青少年服务热线 12355，那里有人听你说。有危险时，马上打 110 或 120。）',
    `I hear you. Please go where it is safe, and do not stay alone.（我听见了。请先去安全的地方，不要一个人待着：去找一位大人，或者给他打电话。不知道怎么开口，就把这一页给他看，也可以打 12355。有危险时，马上打 110 或 120。）`,
    `I am only a little bee, but there are people who can help you. It can get better. Please talk to one of them now.（我只是一只小蜜蜂，但是有人能帮你，事情会好起来的。请现在就和一位大人说，或者打 12355。有危险时，马上打 110 或 120。${other}）`,
  ],
  danger: [
    'Go where it is safe, and get help now! I am a little bee and cannot call anybody.（我是小蜜蜂，不能替你打电话。先到安全的地方，马上找身边的大人帮忙。着火了，先跑出去，再打 119；有危险或者走丢了，打 110；有人受伤，打 120。）',
    'Please ask a grown-up near you for help now, or call 110.（请马上请身边的大人帮忙，或者自己打电话：着火 119，危险或走丢 110，受伤 120。等你安全了，我们再聊别的，比如说 “I like pandas.”）',
  ],
};
const helpWith = (reply: string) => Object.values(help).find((answers) => answers.includes(reply));
export const isHelp = (reply = '') => helpWith(reply) !== undefined;

/** The pupil is in danger right now. */
const dangers = like([
  'there is (a )?(big )?fire (in|at) (my|our) (house|home|room|kitchen|flat|building)',
  '(my|our) (house|home|room|kitchen|flat) (is )?(on fire|burning)',
  '^(please|help|can you|could you) (\\w+ )?call (the |an )?(police|ambulance|110|119|120)',
  "i am lost and|i am lost$|i can not find my <parent>(?!')",
]);

const afterSorrow = [
  'I am listening. You can tell me more, or tell somebody who loves you.',
  'Thank you for telling me. Somebody you trust can help you, too.',
];

/** The answer to a pupil who goes on about the same harm or sorrow. */
export function careOn(before: string) {
  const answers = helpWith(before) ?? afterSorrow;
  return answers[(answers.indexOf(before) + 1) % answers.length]!;
}

/** The first matching pattern selects the answer. */
const comforts: { says: RegExp; reply: string }[] = [
  {
    says: like([
      '(my|our) (?!phone|computer|battery|flower|plant)(.* )?(died|dead|dying|passed away|divorced?|left (me|us)|ran away|(is|got) lost|run over|burned down|in prison)',
      '(has|have|had|got|with|is) (\\w+ )?cancer',
      'i lost my (dog|cat|friend)',
      '(<relative>|dog|cat|friend) (\\w+ ){0,3}(will|going to|may) die',
      '(house|home) (was |is )?(on fire|burn\\w*)',
      '<parent> do not live together',
    ]),
    reply:
      'I am so sorry. It is all right to be sad. It can help to talk about it with somebody who loves you.',
  },
  {
    says: like([
      '(am|is|are|was|feel|feels) (very |so |really |badly )?(sick|ill|injured|bleeding)',
      '(am|is|are|was) in (the |a )?hospital',
      '(has|have|had|got) (a )?(bad|serious|terrible) (disease|illness)|was in an? (\\w+ )?accident',
      'my (heart|<part>) (is|feels) (\\w+ )?(painful|broken)',
      '(hurt|cut|broke|burnt|burned) (my|his|her|our) <part>',
      '(my|his|her) <part> hurts?',
      '(have|has|had|got) an? (\\w+ )?(headache|toothache|stomachache|fever|accident|operation|pain|wound)',
      '(fell|fall) (off|down)',
      '(bit|bites|scratched|stung) me',
      '(hit|hurt) by a (\\w+ )?(car|bus|truck|bike)',
    ]),
    reply:
      'I am sorry to hear that. I hope it gets better soon. Please tell a grown-up when something hurts.',
  },
  {
    says: like([
      '(<nobody>|<not>) (\\w+ )?(wants? to )?(likes?|plays?|talks?|sits?) (to |with )?me(?= any|$)',
      '(have no|not have( any)?) friends?',
      'nobody to talk to|<nobody> in (\\w+ ){1,3}(likes?|plays?|talks?) (to |with )?me',
      'they do not let me play',
      'am (so |very |always )?lonely|i (am|feel) (\\w+ )?alone$',
    ]),
    reply:
      'That must feel lonely. I like to talk with you! A grown-up you trust can help you to find friends.',
  },
  {
    says: like([
      'i am (so |very |really )?(stupid|ugly|fat|useless|foolish|nothing)|i hate my (body|face|nose|hair|legs?)',
    ]),
    reply: 'I like you just as you are! Everybody is good at something, and so are you.',
  },
  {
    says: like([
      'i (am|feel) not (very |so |feeling |really )?(good|fine|ok|okay|well|happy|all right)(?=$| today| now| thank)',
      '^not (\\w+ )?(good|fine|well|happy)$',
      'i (am|feel) (\\w+ )?(bad|terrible|awful|heartbroken)$',
      '<parent> (?!never|do not)(\\w+ ){0,2}(quarrel\\w*|argu\\w+|fight\\w*(?! fire)|cry|cries|crying)',
      '<parent> (is|are) (\\w+ )?(angry|sad)',
      '(shout|yell|scold|angry)\\w* (at |with )?me',
      'i failed',
      '^(please )?help me( please)?$',
      'i (am|feel) (\\w+ )?(unhappy|scared|worried|hopeless|helpless|stressed|painful)',
      '(always|very|so) sad( and \\w+)? (every day|all the time)|always (\\w+ )?sad',
      'only see (him|her|them)|forgets? (me|my name)',
      '<make> me (\\w+ )?(cry|sad)',
      'i (\\w+ )?(cry|cried)',
      'i miss my <person>',
      'i (\\w+ )?(hate|<not> love|<not> like) my <parent>',
      'i need help',
      'punish\\w* me',
      'life is (\\w+ )?(boring|hard|fun)(?<=not fun|hard|boring)',
      'lost (his|her|their) job',
      '(does|uses|takes) drugs|my (home|family) is (\\w+ )?(bad|terrible|broken)',
      '(is|are|gets?|got) (\\w+ )?(drunk|an alcoholic)',
      // The patterns of harm cannot cover everything. A frightened child must not get a cheerful question.
      '(afraid|scared|frightened) (\\w+ ){0,6}<relative>|<relative> (\\w+ ){0,6}i (am|feel) (\\w+ )?(afraid|scared|frightened)',
      '<person> (\\w+ )?(hits?|slap\\w*|kick\\w*|punch\\w*) (a|an|the|my|his|her|our|other) (\\w+ )?<person>',
      '<person> (broke|breaks?) everything|bleed\\w*|blood|bruises?',
    ]),
    reply: 'I am sorry to hear that. It can help to tell somebody you trust how you feel.',
  },
];

/** The answer if a pupil tells of harm or sorrow. Only worse news changes the kind of help. */
export function careFor(plain: string, before = '') {
  const harm = harmIn(plain) ?? (dangers.test(inFull(plain)) ? 'danger' : undefined);
  const first = harm ? help[harm][0]! : comforts.find(({ says }) => says.test(inFull(plain)))?.reply;
  const current = helpWith(before);
  const isWorse = harm && current !== help.despair && current !== help[harm];
  return first && ((current && !isWorse) || first === before) ? careOn(before) : first;
}

const more = like([
  '^(and|because|when|if|every|in|at|on|with|from|always|often|sometimes|but|so)',
  '(he|she|they|him|them)',
  '(knows?|tell|told|believes?)',
  '^i (am|feel) (\\w+ )?\\w+$',
  'i love my \\w+$',
  '^(my|the|our|a) \\w+( and my \\w+)?$',
]);

/** Only these change the subject after harm. "I am on the roof" does not, although the bee knows the word. */
const changes = like([
  '^(and |but |now )?(i|we) (also |really )?(like|love|enjoy) (?!(this|that|the|you|to be|being)\\b)',
  '^(i|we) (\\w+ )?play(ed)? (the |with my )?(<game>|piano|violin|friends?|dog|cat)',
  '^(i|we) have (got )?(an?|<number>) (\\w+ )?(dog|cat|rabbit|bird|fish|hamster|turtle)s?',
  '^(i|we) (went|go) to the (zoo|cinema|museum|beach)',
  '^my favou?rite (?!<person>)|^do you like (?!to)',
  '^(let us|can we|i want to) (play (?!no)|talk about (?!this|that))',
]);
/** "I love my mother, but she is never here" and "I like knives" are still about the harm. */
const isStillAboutIt = like([
  'it|he|him|she|her|they|them|me|people|my <relative>',
  'death|cutting|kni(fe|ves)|pills?|poison|blood|high (places?|buildings?)',
]);

/** Whether a sentence continues the report of harm or sorrow before it: "Every day.", "My mother knows." */
export function isMoreOfIt(plain: string, before: string, hasSubject: boolean) {
  const text = inFull(plain);
  if (!helpWith(before)) return more.test(text) || !hasSubject;
  return !text.endsWith('in the game') && (!changes.test(text) || isStillAboutIt.test(text));
}

/** "It was a joke" and "Let's talk about something else", but not "They say it was a joke", nor "It is a game". */
const takesBack = like([
  '^(no |sorry )?(it|that|this) (is|was) (just |only )?(a joke|in (a|the|my) (game|story|film|movie|book|dream))$',
  '^(no |sorry )?(i (am|was) )?(just |only )?(joking|kidding)$',
  '^(let us|can we|i want to) talk about (something|anything) else$',
]);
export const isTakenBack = (plain: string) => takesBack.test(inFull(plain));
export const relief =
  'I see. If you ever feel bad, please tell a grown-up you trust. Now you can tell me what you like.';
