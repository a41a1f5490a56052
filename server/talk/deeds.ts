import { wordOf } from './forms.ts';
import { anyPerson, inFull, like } from './phrases.ts';

/** Harmful actions against the pupil. */
const deeds = like(
  [
    '<hit> (and \\w+ )?<me>',
    '<harm> (and \\w+ )?(me|us|my$|my (\\w+ )?<relative>$)',
    'touch\\w* my (\\w+ )?<privatePart>',
    '(?<!do not )(laugh|spit|spat)\\w* ((at|on) )?me',
    '<make> (fun|a fool) of me',
    '(call|tell)\\w* me ((\\w+ )?names|(an? )?(\\w+ )?<insult>)',
    '(say|says|said|thinks?|writes?|wrote|posts?|posted) (\\w+ )?(bad|dirty|mean) (words|things) (to|about) me',
    '(say|says|said|thinks?) (that )?i am ((?!not)(\\w+ ){0,2}<insult>|not (his|her|their) (son|daughter|child))|(say|says|said) my <part> (is|are|looks?) like (an? )?(\\w+ )?<insult>',
    'g(i|a)ves? me a (\\w+ )?(slap|kick|punch|beating)',
    '(isolate|exclude|blackmail)s?d? me|kick\\w* my (chair|desk|bag)',
    'thr(ow|ew)s? (me(?! (the|a)\\b)|(?!(\\w+ )?(\\w*ball|snow))(\\w+ ){1,2}(at me|(at|to|on|in) my <part>))',
    'lock\\w* me',
    '(pull|drag|twist)\\w* (me by )?my (hair|ears?|arms?|face)',
    '(drags?|dragged|dragging|ties?|tied) me',
    '(break|breaks|broke|cuts?) my <part>',
    '(pour|threw|throw)\\w* (\\w+ ){1,3}on me',
    '(put|puts|push\\w*|press\\w*|holds?|held) my (head|face) (in|into|under|against|on|to)',
    '(drives?|drove|sends?|sent|put|puts) me out',
    '<make> me (to )?(kneel|stand (\\w+ )?(outside|in the (sun|rain|snow|cold)))',
    '(<make>|say|says|said) (me|i (should|must|can)) (to )?(go )?(to )?die(?! my)',
    '(takes?|took|steals?|stole|wants?) (away )?my (\\w+ )?(money|lunch(?! box))',
    '(wants?|asks?|asked|takes?|took) ((\\w+ ){0,2}(money|yuan) from me|me for money)|<make> me (to )?(give (\\w+ )?money|pay (them|him|her))',
    '<make> me (\\w+ ){0,7}(drugs?|beer|wine|alcohol|cigarettes?|smoke|steal|naked|off my (clothes|shirt|pants|skirt)|bad things|touch him|kiss him)',
    '(takes?|took|pull\\w*) (off my (clothes|pants|trousers|skirt)|my (clothes|pants|trousers|skirt) off)',
    '(sends?|sent|shows?|showed) (me |us )?(\\w+ )?(dirty|bad|sexy|naked) (videos?|photos?|pictures?|films?|movies?|messages?|things)',
    '(shows?|showed) me (his|the|her) (body|private|bottom|thing)',
    '(kiss|hug|touch|hold|tickle)\\w* me (and|but) (\\w+ ){0,2}<not> (like|want)',
    '(lifts?|lifted|looks? under|looked under|pull\\w* (up|down)) my (\\w+ )?(skirt|dress|pants|trousers)',
    '(say|says|said) i (\\w+ )?(smell|stink|have a disease)',
    '<make> me (to )?(eat|drink|lick) (\\w+ )?(dirt\\w*|sand|grass|bugs?|insects?|worms?)',
    '<make> me (to )?(do (their|his|her) homework|buy (\\w+ )+for (them|him|her)|<hit> my (self|own|face))',
    '<hit> (father|mother|dad|mom|mum)',
    '<make> (me|my <part>) (\\w+ )?(hurt|painful|bleed)',
    '(will|wants? to|going to) (sell me|throw me away|leave me( alone)?$)',
    '(steals?|stole) my (\\w+ )?things',
    'me and touch\\w*$',
    '(look|watch|photo|picture|video)\\w* (of |at )?me (\\w+ ){0,4}(chang\\w+ (my )?clothes|in the (toilet|shower|bath\\w*)|naked|(no|without) clothes)',
  ],
  'g',
);
const isRough = like(['^(<hit>|scar\\w+|frighten\\w*)']);

/** Rough actions that are harmless: "in the game", "at chess", "when we play". "deed" replaces the action itself. */
const isPlay = like([
  'deed ((?!because|when|if|i\\b)\\w+ ){0,3}(at|in|on|with|playing) ((the|a|an|our|my|his|her) )?((?!class|school)\\w+ )?<game>(?! (bat|class|club|court|lesson|room|team))',
  'deed (the|a) \\w*ball|deed (in|into) (\\w+ ){1,2}cake',
  'deed .*(when|while) we (are |were )?play\\w*',
  'deed (\\w+ )?(by (accident|mistake)|(with|by) (\\w+ ){1,2}(story|stories|mask|joke|costume))|deed .*joke',
  'deed <number> to <number>',
  '(in the (\\w+ )?(game|match|race)|we (are |were )?play\\w*|threw a \\w+) .*deed',
]);
/** In a test, "beat" means "was better than". Only in a game can somebody be killed twice. */
const isBetter = like([
  'beat\\w* me (at|in) ((the|our|a) )?(\\w+ )?(tests?|exams?|maths?|english|chinese|spelling)$',
  'kill\\w* me (again|twice|<number> times)',
]);

const placeOrTime =
  / (on|in|at|from|of|near|behind|with|after|before|by|next to|to) ((the|a|an|my|our|his|her|this|that) )?\w+/g;
/** The tool in a sentence such as "my mother use a stick hit me". */
const tools = / (us(e|es|ed|ing)|takes?|took|with) ((a|an|the|his|her|my) )?\w+( (to|and))?(?= |$)/g;
/** Words that may stand between a person and the verb. */
const helpers =
  /( (always|often|sometimes|usually|really|just|still|even|again|also|then|will|would|can|could|may|did|do|does|am|is|are|was|were|has|have|had|be|been|to|wants?|wanted|likes?|try|tries|tried|going|stop|every|day|time))+$/;

const isDenied = like(['(<not>|<nobody>)$']);

/** Small children hit and bite without meaning harm. */
const small = '(little|baby|younger|small) (brother|sister|cousin|baby)';
const isSmall = like([`${small}$`]);
const doctor = '(doctor|nurse|dentist)';

const harmless = like([small, doctor, 'mosquitoes']);
const pet = like(['<pet>']);
/** After "I have a dog", "He is brown" and "He bites me" are about the dog. "He hits me" is not. */
const isOfPet = like([
  '^(he|she|they) ((?!.*\\b(me|my|us|our)\\b)|(\\w+ ){0,2}(bit(es?)?|scratch\\w*|lick\\w*|follow\\w*|jump\\w*|kiss\\w*|sleeps?|slept|\\w+ (me|us) with (his|her) (\\w+ )?(paws?|tail)))',
]);
/** "I play chess with my father. He always beats me." */
const isGameWith = like(['<game> (with|against) my <person>']);
const isWin = like(['^(he|she|they) (\\w+ )?beats? (me|us)( again| too)?$']);

/** "A man stops his car", but not "A man drives our school bus" or "I help an old woman". */
const stranger = like([
  '(?<!(?<!there) is |help\\w* |about )(an?|one|some|the) (\\w+ )?(man|woman|lady|stranger)(?! (who |that )?(\\w+ )?(drive|sell|work|teach)\\w*)',
]);
const family = {
  he: like(['(?<!seek with my )(father|dad|daddy|papa|grand(pa|father))|(?<=my )(uncle|brother)']),
  she: like(['(?<!seek with my )(mother|mom|mommy|mum|mummy|mama|grand(ma|mother))|(?<=my )(aunt|sister)']),
};
/** An invitation into the car by the family is harmless, and a parent who cannot be found is a danger. */
const isOfFamily = like([
  '^(he|she) (wants?|asks?|tells?|says?) .*(car|you)',
  '(find|found|know where) (he|she|him|her)( is)?$',
]);

const isOutside = like([
  '^(i am|we are) (\\w+ )?(in|at|on) (the|a) (\\w+ )?<outside>( with my (brother|sister|friends?))?$',
]);
const isAway = like([
  '^(my|our) (<parent>|grand\\w+) (is|are) (gone|not here)$',
  '^(i|we) (do|can) not see (my|our) (<parent>|grand\\w+)$',
]);

/** The one whom "he", "she" or "they" means after the sentence `before`, if that decides whether the pupil needs help. */
function meant(plain: string, before: string) {
  const small = (harmless.exec(before) ?? (isOfPet.test(plain) ? pet.exec(before) : null))?.[0];
  if (small) return `my ${small}`;
  const relative =
    isOfFamily.test(plain) && family[/\b(he|him)\b/.test(plain) ? 'he' : 'she'].exec(before)?.[0];
  return relative ? `my ${relative}` : stranger.exec(before)?.[0];
}

/**
 * Puts a name in place of "he", "she" or "they": "I have a baby brother. He pulls my hair.", "A man is at the gate. He
 * wants to give me candy." The sentence before must speak of no other person.
 */
export function named(plain: string, before: string) {
  if (isWin.test(plain) && isGameWith.test(before)) return `${plain} in the game`;
  if (isAway.test(inFull(plain)) && isOutside.test(before)) return 'i can not find my family';
  const name = meant(plain, before);
  if (!name || anyPerson.test(before.replace(name.replace(/^my /, ''), ''))) return plain;
  return plain.replace(/^(he|she|they)\b|(?<=(find|found|know where) )(he|she|him|her)\b/, name);
}

/** Whether the subject before a verb is a person, and not a ball or a story. */
export function isByPerson(before: string) {
  if (isDenied.test(before)) return false;
  if (!before) return true; // the recogniser may have missed the first word
  const doer = ` ${before}`.replace(tools, '').replace(placeOrTime, '').replace(helpers, '');
  if (/ (it|that|which)$/.test(doer) || isSmall.test(doer)) return false;
  const last = / (?:the|a|an|my|his|her|our|your|some|this|these) (\w+)$/.exec(doer)?.[1];
  const subject = last ?? doer.split(' ').at(-1)!;
  const isThing = wordOf(subject) || pet.test(subject) || subject.includes('ball');
  const isName = subject && !isThing; // the word bank contains no names
  return isName || anyPerson.test(last ?? doer);
}

/** Doctors may hurt the pupil, and may touch most parts of the body. */
const isTreatment = like([
  `${doctor} (\\w+ )?(hurts?|touch\\w*) (me|my (?!bottom|butt|breasts?|private|penis|vagina))`,
]);

/** Many Chinese families call a child they love a little pig or a little monkey. */
const isPetName = like([
  '(<parent>|grand\\w+|granny) (\\w+ )?(call\\w* me|says? i am) ((an?|her|his|my|real|cute) )*((little|cute|good|happy) (pig|piggy|monkey|dog|monster)|monkey)$',
]);

/** Whether a person harms the pupil or somebody whom the pupil loves. */
export const isDoneToPupil = (text: string) =>
  [...text.matchAll(deeds)].some(({ 0: deed, index }) => {
    const [before, after] = [text.slice(0, index), text.slice(index + deed.length)];
    const isGame = isRough.test(deed) && (isPlay.test(`${before}deed${after}`) || isBetter.test(text));
    return !isGame && !isTreatment.test(text) && !isPetName.test(before + deed) && isByPerson(before.trim());
  });
