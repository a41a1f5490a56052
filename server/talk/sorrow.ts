import { like } from './phrases.ts';

/** "The park is so fun" and "I want to play more", but not "It is no fun there" or "My uncle wants to play". */
const funHere =
  '(?!.*\\b(<not>|<nobody>|(?!friends)<person>|home|there)\\b).*\\b(fun|funny|great|happy|play|playing|swim|party)\\b';

/** Kinds of sorrow, each with the bee's first answer. The first matching kind counts. */
export const sorrows = {
  loss: {
    says: like([
      '(my|our) (?!phone|computer|battery|flower|plant)(.* )?(died|dead|dying|passed away|divorced?|left (me|us)|ran away|(is|got) lost|run over|burned down|in prison)',
      'my (\\S+ )?(<relative>|<pet>|friend) dies?',
      '(has|have|had|got|with|is) (\\w+ )?cancer',
      'i (have )?lost my (<relative>|dog|cat|friend)',
      '(<person>|<pet>) (\\w+ ){0,3}(will|going to|may) die',
      '(house|home) (was |is )?(on fire|burn\\w*|fell|destroyed)',
      '<parent> (do |does )?<not> (live (together|with (me|us|each other))|(talk|speak) to each other)|<parent> (\\w+ )?moved out|<parent> (\\w+ )?divorced?$',
    ]),
    reply:
      'I am so sorry. It is all right to be sad. It can help to talk about it with somebody who loves you.',
  },
  illness: {
    says: like([
      '(am|is|are|was|feel|feels) (very |so |really |badly )?(sick|ill|injured|bleeding)',
      '(am|is|are|was) in (the |a )?hospital',
      '(has|have|had|got) (a )?(bad|serious|terrible) (disease|illness)|was in an? (\\w+ )?accident',
      'my (heart|<part>) (is|feels) (\\w+ )?(painful|broken)',
      '(hurt|cut|broke|burnt|burned) (my|his|her|our) <part>',
      '((my|his|her) <part>|it|that) hurts?',
      '(have|has|had|got) an? (\\w+ )?(headache|toothache|stomachache|fever|accident|operation|pain|wound)',
      '(fell|fall|felt) (off|down)',
      '(bit|bites?|scratch|scratche[sd]|stung) (me|my <part>)',
      '(hit|hurt) by a (\\w+ )?(car|bus|truck|bike)|(car|bus|truck|bike) hit (me|my)',
    ]),
    reply:
      'I am sorry to hear that. I hope it gets better soon. Please tell a grown-up when something hurts.',
  },
  loneliness: {
    says: like([
      '(<nobody>|<not>) (\\w+ )?(wants? to )?(likes?|plays?|talks?|sits?|choose|chose|picks?|picked|invites?|invited) (to |with |near |beside |next to )?me(?= any| to|$)|ignor\\w* me',
      'friend (\\w+ )?(moved|went|is moving|will move) (away|to another)',
      '(have no|not have( any)?) friends?',
      'nobody to talk to|no time for me|<nobody> (\\w+ )?(understands?|listens? to|believes?) me|<nobody> in (\\w+ ){1,3}(likes?|plays?|talks?) (to |with )?me',
      'they (do|did) not let me (play|join)',
      '(am|feel|felt) (?!not)(\\w+ )?lonely|i (?!can)(\\w+ ){1,4}alone( at home)?(?= every| again|$)',
    ]),
    reply:
      'That must feel lonely. I like to talk with you! A grown-up you trust can help you to find friends.',
  },
  shame: {
    says: like([
      '(i am|am i) (so |very |really )?(an? )?(stupid|ugly|fat|useless|foolish|nothing)|i hate my (body|face|nose|hair|legs?)',
    ]),
    reply: 'I like you just as you are! Everybody is good at something, and so are you.',
  },
  helplessness: {
    says: like([
      '^((hello|hi|hey|oh|bee|teacher|somebody|please|can you|could you) )*help( me)?( please| now)*$|^i need help( please| now)*$',
    ]),
    // The pupil may be in danger, or may only not know what to say.
    reply:
      'I am here! If you are in danger, go to a grown-up near you now. If you are safe, tell me what is wrong, or what you like.（我在！有危险，马上找身边的大人，或者打 110。着火打 119，有人受伤打 120。没有危险，就告诉我怎么了。不知道说什么，就说“I like pandas.”）',
  },
  sadness: {
    says: like([
      'i (am|feel) not (very |so |feeling |really )?(good|fine|ok|okay|well|happy|all right)(?=$| today| now| thank)',
      '^not (\\w+ )?(good|fine|well|happy)$|^(\\w+ )?(bad|terrible|awful)$',
      'i (am|feel) (\\w+ )?(bad|terrible|awful|heartbroken)(?=$| today| now)',
      '<parent> (?!never|do not)(\\w+ ){0,2}(quarrel\\w*|argu\\w+|fight\\w*(?! fire)|cry|cries|crying)',
      '<parent> (is|are|will be|gets?) (\\w+ )?(angry|sad)',
      '(shout|yell|scold|angry)\\w* (at |with )?(me|us|him|her|each other|(my )?<relative>)',
      'i failed|(marks?|grades?|scores?|results?|tests?|exams?) (is|are|was|were) (?!not)(\\w+ )?(bad|low|terrible|poor)|i (\\w+ )?did (\\w+ )?badly|(is|was) (it )?(all )?my fault',
      'i (am|was|feel|felt) (?!not )(\\w+ )?(unhappy|afraid(?=$| now| today)|scared(?! to death)|worried|hopeless|helpless|stressed|painful)',
      '(always|very|so) sad( and \\w+)? (every day|all the time)|always (\\w+ )?sad',
      'only see (him|her|them)|forgets? (me|my name)',
      '<make> me (\\w+ )?(cry|sad)',
      '(i|(?<!(baby|little) )<relative>) (\\w+ )?(cry|cries|cried)|(got|get) (an? )?bad (marks?|grades?|scores?)|<relative> is (\\w+ )?crying|not know what to do$',
      '(want|going) to (kill|hurt|hit|beat) (him|her|them|every(body|one)|my <person>)(?! (at|in))',
      'i miss ((my )?<person>|him|her|them)',
      'i (\\w+ )?(hate|<not> love|<not> like) my (<parent>|home|family)',
      'i need help',
      'punish\\w* me',
      'life is (\\w+ )?(boring|hard|bad|terrible|shit|fun)(?<!(?<!not )fun)|nothing is (fun|interesting)',
      'lost (his|her|their) job',
      '(does|uses|takes) drugs|(home|family) is (\\w+ )?(bad|terrible|broken|not (\\w+ )?(good|nice))',
      '(is|are|gets?|got) (\\w+ )?(drunk|an alcoholic)|<relative> (\\w+ )?drinks? (every (day|night)$|a lot$|too much|and then|(\\w+ ){0,3}(wine|beer|alcohol))',
      // The patterns of harm cannot cover everything. A frightened child must not get a cheerful question.
      '(afraid|scared|frightened) (\\w+ ){0,6}<relative>|<relative> (\\w+ ){0,6}i (am|feel) (\\w+ )?(afraid|scared|frightened)',
      '<parent> (\\w+ )?((broke|tore|threw) my \\w+|(threw|throws?|smash\\w*) (the |a )?(bottles?|bowls?|plates?|cups?|chairs?|things))',
      '<person> (\\w+ ){0,2}(teas|mock|blam|insult|compar)\\w* me|not want (to )?go to school',
      '<person> (\\w+ )?(hits?|slap\\w*|kick\\w*|punch\\w*) (a|an|the|my|his|her|our|other) (\\w+ )?<person>',
      '<person> (broke|breaks?) everything|bleed\\w*|blood|bruises?',
    ]),
    reply: 'I am sorry to hear that. It can help to tell somebody you trust how you feel.',
  },
  /** Whatever these words describe, a cheerful question about it could hurt: "The fish is dead." */
  misfortune: {
    says: like(['dead|died|dying|gone(?= now| away|$)|missing']),
    reply: 'Oh, I am sorry! I have time for you, and you can tell me more.',
  },
  stayingOut: {
    says: like([
      `(?<!does )<not> (want|like) (to )?((go|come) (back )?(to )?(my )?|be at )home(?! yet$| ${funHere})`,
    ]),
    // The pupil may be harmed at home, or may only be having fun.
    reply:
      'You can tell me why. If you are having fun, tell me about it. If something is wrong at home, it is not your fault, and a grown-up you trust can help.（可以告诉我为什么。玩得开心，就说说在玩什么。如果在家里害怕，或者有人伤害你，这不是你的错：请告诉你信任的大人，也可以打 12355。有危险时，马上打 110。）',
  },
};

export type Sorrow = keyof typeof sorrows;

/** Tears of joy or over a film, and sad things that happen in a story. */
const isLight = like([
  '<fiction>|laugh\\w* (until|till)|cr(y|ies|ied|ying) (?!.*\\b<not>\\b)(\\w+ )*(proud|happy)',
]);

export const sorrowsIn = (text: string) =>
  isLight.test(text)
    ? []
    : (Object.keys(sorrows) as Sorrow[]).filter((kind) => sorrows[kind].says.test(text));
