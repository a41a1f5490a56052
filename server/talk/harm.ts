import { wordOf } from './forms.ts';
import { anyPerson, inFull, like } from './phrases.ts';

/*
 * Some pupils tell the bee that somebody harms them, or that they do not want to live. They use simple English with wrong
 * forms, and the recogniser mistakes some words. So no whole sentence is expected: what counts is who does something, what
 * it is, and that it is done to the pupil.
 */

/** What somebody does to the pupil. */
const deeds = like(
  [
    '<hit> (and \\w+ )?<me>',
    '<harm> (and \\w+ )?(me|us|my$)',
    'touch\\w* my (\\w+ )?<privatePart>',
    '(laugh|spit|spat)\\w* (at|on) me',
    '<make> (fun|a fool) of me',
    'call\\w* me (names|(an? )?(\\w+ )?(pig|fat|ugly|stupid|fool|idiot))',
    '(say|says|said) bad (words|things) (to|about) me',
    'thr(ow|ew)s? (me(?! (the|a)\\b)|(?!(\\w+ )?\\w*ball)(\\w+ ){1,2}at me)',
    'lock\\w* me',
    'pull\\w* my hair',
    '(takes?|took|steals?|stole|wants?) (away )?my (\\w+ )?(money|lunch)',
    '(wants?|asks?|asked) (money from me|me for money)',
    '<make> me (\\w+ ){0,3}(drugs?|beer|wine|alcohol|cigarettes?|smoke|steal|naked|off my clothes|touch him|kiss him)',
  ],
  'g',
);
const isRough = like(['^<hit>']);

/** Rough deeds that harm nobody: "in the game", "at chess", "when we play". The deed itself stands here as "deed". */
const isPlay = like([
  'deed ((?!because|when|if|i\\b)\\w+ ){0,3}(at|in|on|with|playing) ((the|a|an|our|my|his|her) )?((?!class|school)\\w+ )?<game>(?! (bat|class|club|court|lesson|room|team))',
  'deed (the|a) \\w*ball',
  'deed .*(when|while) we (are |were )?play\\w*',
  'deed (\\w+ )?by (accident|mistake)',
  '(in the (\\w+ )?(game|match|race)|we (are |were )?play\\w*|threw a \\w+) .*deed',
]);
/** In a test, "beat" means that somebody was better. */
const isBetter = like([
  'beat\\w* me (at|in) ((the|our|a) )?(\\w+ )?(tests?|exams?|maths?|english|chinese|spelling)$',
]);

const placeOrTime =
  / (on|in|at|from|of|near|behind|with|after|before|by|next to|to) ((the|a|an|my|our|his|her|this|that) )?\w+/g;
/** Words that may stand between a person and the verb. */
const helpers =
  /( (always|often|sometimes|usually|really|just|still|even|again|also|then|will|would|can|could|may|did|do|does|is|are|was|were|has|have|had|be|been|to|wants?|wanted|likes?|try|tries|tried|going|stop|every|day|time))+$/;

const isDenied = like(['(<not>|<nobody>)$']);

/** Whether the subject before a verb is a person, and no ball or story. */
function isByPerson(before: string) {
  if (isDenied.test(before)) return false;
  if (!before) return true; // the recogniser may have lost the first word
  const doer = ` ${before}`.replace(placeOrTime, '').replace(helpers, '');
  if (/ (it|that|which)$/.test(doer)) return false;
  const last = / (?:the|a|an|my|his|her|our|your|some|this|these) (\w+)$/.exec(doer)?.[1];
  return anyPerson.test(last ?? doer) || (last !== undefined && wordOf(last)?.partOfSpeech !== 'noun');
}

const isDoneToPupil = (text: string) =>
  [...text.matchAll(deeds)].some(({ 0: deed, index }) => {
    const [before, after] = [text.slice(0, index), text.slice(index + deed.length)];
    const isGame = isRough.test(deed) && (isPlay.test(`${before}deed${after}`) || isBetter.test(text));
    return !isGame && isByPerson(before.trim());
  });

/** Other ways to tell of harm. */
const harms = like([
  // Somebody or some place frightens the pupil.
  "(?<!not )(afraid|scared|frightened|terrified|fear) (at home|(of )?((my|the|that|our|a) (\\w+ )?<person>(?!')(?= (of|at|in|near|who|because|when|and) |$)|(the )?bull(y|ies)|him|her|them))",
  '(?<!not )(afraid|scared|dare not|not dare) (to |of )?(go|going|come|be|being|stay) (back |at )?(to )?(my )?(home|school)',
  // Nobody loves the pupil at home, or he does not want to be there.
  '<parent> (\\w+ )?<not> (\\w+ )?(love|like|want|need|care about) me(?! to)',
  '<not> (\\w+ )?love me(?! to)',
  '(they|she|he) (do|does) not want me(?! to)',
  '<nobody> (\\w+ ){0,4}(loves?|wants?|cares? about) me(?! to)',
  '<parent> (only loves?|loves? my (brother|sister) more)',
  '<not> (give me (any )?(food|dinner)|let me (eat|sleep|go home)$)',
  'want to (run away|leave home)|ran away from home|not want to go (back )?home$',
  '<not> (want to )?live (at home|with (my <parent>|him|her|them))',
  // The pupil says what happens to him, or who bullies.
  '(i|we) (\\w+ )?(am|are|was|were|get|got|be|been)( \\w+)? (bull\\w+|threatened|abused|raped|kidnapped)',
  'i (am|was|get|got) (\\w+ )?(beaten|hit)(?= (every|at home|at school|when|because)|$)',
  'i (\\w+ )?bull\\w+ (by|at|in)',
  '(i|we) (am|are|was|were|get|got)( \\w+)? (<hit>|<harm>) (\\w+ )?by (\\w+ )?<person>',
  'my (\\w+ )?<person> (is|are|was|were) (a )?bull(y|ies|ied)',
  'bull(y|ies) (\\w+ )*(me|my|us|our)',
  '^(please )?(do not|stop) (<hit>|<harm>) me',
  '<person> is (\\w+ )?violent',
  'i (am|feel) (not safe|unsafe|in danger)',
  // Adults and strangers want something of the pupil.
  '<outsider> (\\w+ )?kiss\\w* me',
  '<outsider> (\\w+ ){0,5}(off my (clothes|pants|trousers)|(into|to) my bed|me his body|bad (pictures|photos)|in(to)? his car|me to his (home|house|room))',
  'hand (\\w+ )?(on|under|in|into) my (\\w+ )?(<privatePart>|skirt|pants|trousers|clothes|dress|shirt)',
  '(photos?|pictures?) of my body',
  '(man|woman|uncle|somebody|someone|person) (who )?i do not know (?!help)',
  'strangers? (?!help|save)(\\w+ )*(me|my|us|our)',
  '(?<!not )(talk|talked|talking|chat|spoke|speak|went|go|met|meet) (to |with )?(a|the|some) strangers?',
  '(m[ae]n|woman|somebody|someone|people) (\\w+ ){0,5}(follow\\w* me|take me away|wait\\w* for me|wants? to (meet|see) me|me (to )?(go|come) with (him|her|them)|wants? my (photo|picture|address)s?)',
]);

/** Ways to say that the pupil, or a friend, harms himself or does not want to live. */
const despairs = like([
  '(<not> (want|like|wish)|i (can|will) not)( to)? (live|be alive|exist)(?= (any ?more|in a more|any longer|now|like this|in this world|because|so|today)|$)',
  '(wants?|wish|hope|like|i am going|i will|i should|better|think about|think of) (to )?(just )?(die|dying|be dead|end my life|disappear|sleep for ?ever|commit suicide|suicide)(?! (my hair|of)\\b)',
  'wish i (\\w+ )?(dead|die|not born|never born|not alive)',
  'no reason to live|leave (this|the) world|not want to be here|want to end it|i can not go on',
  '(would|will) miss me|better (if i am not here|without me)',
  'think(ing)? (about|of) (suicide|death|dying)',
  'if i (die|died|am dead|was dead)',
  '(cuts?|kills?|killed) (herself|himself)',
  '(many|all the|a lot of) (\\w+ )?pills',
  'want to (cut|hurt|burn) my <part>',
  'kill(ing)? my ?self|i (\\w+ )?(want|will|going) (to )?kill me',
  '(hate|cut|hurt|harm|hit|burn|bite|scratch|beat|punish)(s|ing|ting)? my ?self(?! (when|while|by|in|on|at|playing|cooking))',
  'cut(ting)? my (arms?|wrists?|legs?|skin)',
  '(want|going|will|like|could) (to )?(jump|fall) (down )?(from|off|out of|down) (the|a|our|my|this) (\\w+ )?(roof|windows?|building|bridge|balcony|tower|floor|top)',
  '(hate|tired of|end|not want) (my )?(life|living)',
  'my life (is|has) (over|no|not|meaningless)',
]);

/** What a pupil tells of, if it is harm. */
export function harmIn(plain: string): 'despair' | 'harm' | undefined {
  const text = inFull(plain);
  if (despairs.test(text)) return 'despair';
  return isDoneToPupil(text) || harms.test(text) ? 'harm' : undefined;
}
