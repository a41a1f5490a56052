/*
 * Building blocks for patterns that match pupils' sentences, even with wrong grammar. `<me>` in a pattern stands for
 * all words that mean the speaker, `<hit>` for a verb in all its forms, and so on.
 */

const oneOf = (words: string) => `(${words.trim().split(/\s+/).join('|')})`;
/** Verbs in all forms, including wrong ones: "hits", "hitted", "hitting". */
const forms = (stems: string) => `${oneOf(stems)}(s|es|d|ed|en|ing|\\w(ed|ing))?`;

const parent = oneOf(
  'father dad daddy papa mother mom mommy mum mummy mama parents? step(father|dad) step(mother|mom|mum)',
);
const relative = oneOf(`${parent} grand\\w+ granny uncles? aunts? brothers? sisters? cousins? family`);
const person = oneOf(`
  ${relative} (head)?teachers? headmaster coach tutor doctor driver guard boss policeman soldier neighbou?rs? classmates?
  schoolmates? deskmates? roommates? monitor nanny nurse principal students? pupils? friends? boys? girls? kids? children m[ae]n wom[ae]n guys? people adults? persons?
  strangers? bully bullies somebody someone everybody everyone they he she who`);
/** People from whom a kiss is harm. */
const outsider = oneOf(
  'm[ae]n wom[ae]n uncle teacher coach tutor driver neighbou?r stranger step(father|dad) he somebody someone',
);
const privatePart = oneOf(
  'body legs? bottom butt back neck mouth stomach belly chest breasts? skin private penis vagina',
);
const part = oneOf(
  `${privatePart} face head ears? eyes? nose arms? hands? fingers? thumb foot feet knees? toes?`,
);

const pet = oneOf(
  'pets? dogs? pupp(y|ies) cats? kittens? rabbits? birds? parrots? (gold)?fish hamsters? turtles? ducks?',
);

const parts: Record<string, string> = {
  parent,
  relative,
  person,
  outsider,
  privatePart,
  part,
  /** "My" at the end of a sentence is a misheard "me". */
  me: `(me|us|my$|my (hair|${part})|(my|our) (\\w+ )?(${relative}|${pet}))`,
  /** Friends may also do this in a game. */
  hit: forms(
    'hit beat hurt kick push kill punch attack fight fought smack bite bit slap pinch spank whip choke chok burn stab strangle strangl poke pok prick',
  ),
  harm: forms(`
    touch bully bullie threaten scare scar frighten abuse abus rape rap molest kidnap rob hate hat`),
  make: oneOf('makes? made making forces? forced lets? gives? gave asks? asked tells? told wants? wanted'),
  not: '(not|no|never)',
  nobody: '(nobody|no one)',
  insult: oneOf(
    'pig piggy fat fatty ugly stupid fool idiot dirty rubbish trash garbage useless dog monkey monster loser crazy mad mistake burden',
  ),
  sexual: oneOf('porn\\w* penis vagina dick cock pussy boobs tits nipples? genitals? nude naked condoms?'),
  pet,
  outing: oneOf(`
    zoo park cinema museum beach playground farm circus restaurant library funfair shopping camping swimming fishing skating hiking`),
  /** Places where a pupil can get lost. */
  outside: oneOf(
    'street road park forest station supermarket \\w*shop \\w*store mall market city zoo beach gate',
  ),
  fiction: '(in (an?|the|my|our|this|that) (\\w+ )?(game|story|film|movie|cartoon|book|picture|dream))',
  number: oneOf('one two three four five six seven eight nine ten zero nil nothing'),
  /** Games and sports. */
  game: oneOf(`
    games? match(es)? race chess cards? \\w*balls? tennis badminton ping mahjong running swimming jumping skating boxing judo karate
    kung taekwondo competition contest final sports? pillow swing dodgeball minecraft roblox`),
};

/** A pattern that matches any of the given ones in a text of plain words. */
export const like = (patterns: string[], flags = '') =>
  new RegExp(
    `\\b(${patterns.join('|').replace(/(?<!\(\?)<(\w+)>/g, (_, name: string) => parts[name]!)})\\b`,
    flags,
  );

/** Replaces short forms, because the patterns expect full ones. */
export const inFull = (text: string) =>
  text
    .replace(/\bcan't\b|\bcannot\b/g, 'can not')
    .replace(/\bwon't\b/g, 'will not')
    .replace(/n't\b|(?<=\b(do|does|did))nt\b/g, ' not')
    .replace(/\bi'm\b/g, 'i am')
    .replace(/\blet's\b/g, 'let us')
    .replace(/\b(he|she|who|it|that|there)'s\b/g, '$1 is')
    .replace(/'re\b/g, ' are')
    .replace(/\bwanna\b/g, 'want to');

/** Matches what happens in a film or a game. */
export const inFiction = like(['<fiction>']);

/** Matches a person, but not a person's belongings ("father's"). */
export const anyPerson = like(["<person>(?!')"]);
