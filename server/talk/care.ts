import { harmIn } from './harm.ts';
import { inFull, like } from './phrases.ts';

/*
 * The bee's answers to a pupil who tells of harm or sorrow. They contain no question and no new subject, so that the
 * pupil can go on talking about the problem.
 */

/** The Chinese in brackets is shown but not spoken. */
const help = {
  harm: 'Thank you for telling me. It is not your fault. Please tell a grown-up you trust today.（谢谢你告诉我。这不是你的错。今天就告诉一位你信任的大人，比如家人或老师。也可以拨打青少年服务热线 12355。有危险时，马上打 110。）',
  despair:
    'Thank you for telling me. You are important, and you are not alone. Please tell a grown-up you trust now.（谢谢你告诉我。你很重要，也并不孤单。请现在就告诉一位你信任的大人。也可以拨打青少年服务热线 12355，那里有人听你说。有危险时，马上打 110 或 120。）',
};
const isHelp = (reply = '') => Object.values(help).includes(reply);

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
      'nobody to talk to',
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
      'i (am|feel) (\\w+ )?(unhappy|worried|hopeless|helpless|stressed|painful)',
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

/** The answer if a pupil tells of harm or sorrow. Sorrow after harm gets the same answer as the harm. */
export function careFor(plain: string, before?: string) {
  const harm = harmIn(plain);
  if (harm) return help[harm];
  const comfort = comforts.find(({ says }) => says.test(inFull(plain)));
  return comfort && (isHelp(before) ? before : comfort.reply);
}

const more = like([
  '^(and|because|when|if|every|in|at|on|with|from|always|often|sometimes|but|so)',
  '(he|she|they|him|them)',
  '(knows?|tell|told|believes?)',
  '^i (am|feel) (\\w+ )?\\w+$',
  'i love my \\w+$',
  '^(my|the|our|a) \\w+( and my \\w+)?$',
]);

/** Whether a sentence continues the report of harm or sorrow before it: "Every day.", "My mother knows." */
export const isMoreOfIt = (plain: string) => more.test(inFull(plain));
