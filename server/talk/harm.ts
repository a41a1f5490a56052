import { dangers } from './danger.ts';
import { isDoneToPupil } from './deeds.ts';
import { despairs } from './despair.ts';
import { inFiction, inFull, like } from './phrases.ts';

/*
 * Some pupils tell the bee that somebody harms them, or that they do not want to live. Their English is simple and has
 * wrong forms, and the recogniser makes mistakes. So the patterns do not match whole sentences. They look for a person,
 * a harmful action, and the pupil as its target.
 */

/**
 * Passive sentences such as "I was beaten by my father". They are turned into active ones, because all other patterns
 * expect the person first.
 */
const passive = like(
  [
    '(?<whom>i|me|we|my <relative>) (am |is |are |was |were |gets? |got |be |been )?(\\w+ )?(?<deed><hit>|<harm>|beaten|bitten) by (?<who>((my|a|the|our|some|his|her) )?(\\w+ )?<person>)',
    '(?<whom2>i|we) (am |was )?by (?<who2>my <person>) (\\w+ )?(?<deed2><hit>|<harm>)',
  ],
  'g',
);
/** Other sentences that tell of harm. */
const harms = like([
  // A person or a place frightens the pupil.
  "(?<!not |we |(dog|cat|father|dad) is )(afraid|scared|frightened|terrified|fear) ((at|of) home|(of )?((my|the|that|our|a) (\\w+ )?<person>(?!')(?= (of|at|in|near|who|because|when|and) |$)|(the )?bull(y|ies)|him|her|them))",
  '(?<!not )(afraid|scared|dare not|not dare) (to |of )?(go|going|come|be|being|stay) (back |at )?(to )?(my )?(home|school)',
  '(afraid|scared|frightened|hide|hid|cry) (\\w+ ){0,3}(when|because) (my )?(<parent>|he|she|they) (\\w+ )?(comes?|came|drinks?|drank|is (\\w+ )?(drunk|angry)|gets? (drunk|angry))',
  'when (my )?(<parent>|he|she|they) (\\w+ )?(comes?|came|drinks?|drank|is|gets?|got) (\\w+ ){0,3}i (am |feel |always )?(afraid|scared|frightened|hide|hid)(?! and seek)',
  '(afraid|scared|frightened) (\\w+ ){0,3}when (\\w+ ){1,4}fight',
  'alone .*i (am|feel) (\\w+ )?(afraid|scared)',
  '<parent> (\\w+ ){0,2}fight\\w* .*i (am |feel )?(\\w+ )?(afraid|scared|frightened|hide)',
  // The parents do not love or care for the pupil, or the pupil does not want to be at home.
  '<parent> (\\w+ ){0,3}<not> (\\w+ )?(loves?|likes?|wants?|needs?|cares? about) me(?! to)',
  '<not> (\\w+ )?love me(?! to)',
  '(they|she|he) (do|does) not want me(?! to)',
  '<person> (is|are) (\\w+ )?(not (\\w+ )?(good|nice|kind)|bad|mean|cruel) to me',
  '<nobody> (\\w+ ){0,4}(loves?|wants?|needs?|cares? about) me(?! to)',
  '(?<!(i|we|<pet>) )only loves? my (\\w+ )?(brother|sister)|<parent> (only loves?|loves? my (brother|sister) more)',
  '<not> (give me (any )?(food|breakfast|lunch|dinner)|let me (go to the (toilet|bathroom)|(eat|sleep|go home|leave|out)(?= and|$)))',
  'want to (run away|leave home)|ran away from home',
  '<not> (want to )?live (at home|with ((my|this) (family|<parent>)|him|her|them))',
  'no food at home|nothing to eat at home|^there is nothing to eat$|(<nobody>|<not>) (\\w+ )?(takes? care of|looks? after|feeds?) me',
  '<parent> left me (\\w+ )?at home for',
  '<not> give me (to )?eat|hungry every day|<nobody> cooks',
  // The pupil reports violence or bullying.
  '(?!.*\\b(friends?|we|together|help)\\b)(boys|girls|students|kids|guys) (\\w+ ){0,3}wait\\w* (\\w+ )?for me',
  '(boys|girls|students|kids|guys|they) (\\w+ ){0,6}<not> let me (go|pass)$|i (must|have to|had to) buy (snacks|drinks|lunch|cigarettes) for them',
  '(i|we) (\\w+ )?(am|are|was|were|get|got|be|been)( \\w+)? (bull\\w+|threatened|abused|raped|kidnapped)',
  'i (am|was|get|got) (\\w+ )?(beaten|hit|hitted|slapped|kicked)(?= (every|at home|at school|when|because)|$)',
  '(i|we) (\\w+ )?(am|was|are|were) (followed by (a|an|some) (\\w+ )?<person>|locked (in|out))',
  '(<parent>|teacher|uncle) (hits?|beats?|hurts?)$', // the recogniser often misses "me" at the end
  '(teacher|coach|headmaster) (\\w+ )?(hits?|beats?|slap\\w*|kick\\w*) (\\w+ )?(students?|pupils?|children|boys?|girls?|classmates?)',
  'i (\\w+ )?bull\\w+ (by|at|in)',
  '(classmates?|boys?|girls?|students?|kids|they) (\\w+ ){0,4}(tear|tore|threw|throw|hide|hid|break|broke)s? (away )?my (\\w+ )?(bag|schoolbag|books?|homework|glasses|clothes|shoes|pens?)',
  'big (boys?|girls?|students?|kids?) (\\w+ ){0,4}(money|yuan)|me (\\w+ )?in the toilet',
  'bad (boys?|girls?|m[ae]n|guys?|people|students?|kids?|children) (\\w+ ){1,6}(me|my)',
  'lies about me|bad nickname',
  '<parent> (\\w+ )?<hit> each other|burn (down )?(the|our|my) (house|home)',
  '(lets?|gives?|loves?) (\\w+ )+but not me$|i do not have (\\w+ )?food$',
  '(close|shut)s?d? me in',
  '(classmates?|deskmate|boys?|girls?|students?|they) (cut my hair|thr(ow|ew) (\\w+ )?stones|put (?!.*(gifts?|presents?|cards?|flowers?|candy) )(\\w+ ){1,3}(in|on|into) my (bed|bag|hair|food|chair|desk))',
  '(pour|spill|spit|threw|throw)\\w* (\\w+ ){1,2}(on|in|into) my (bed|bag|hair|food|chair|desk)',
  '(classmates?|boys?|girls?|he|they|someone|somebody) (\\w+ )?(posts?|posted|shares?|shared|uploads?|uploaded) (my|ugly|bad) (\\w+ )?(photos?|pictures?|videos?)',
  '(they|he|she|classmates|students|boys|girls) (\\w+ )?bull(y|ies|ied)(?= i|$)',
  'give me (your|the) money|(says?|said) (\\w+ ){0,8}<hit> you',
  'have no home(?! ?work)',
  'my (back|arms?|legs?|face|bottom) (is|are) (\\w+ )?(blue|purple)|lock\\w* .*i am outside',
  '(many|a lot of|lots of) bruises|bruises (all over|everywhere)',
  'my (\\w+ )?<person> (is|are|was|were) (a )?bull(y|ies|ied)',
  'bull(y|ies) (\\w+ )*(me|my|us|our)',
  '^(please )?(do not|stop) (<hit>|<harm>) me',
  '<person> is (\\w+ )?violent',
  'i (am|feel) (not safe|unsafe|in danger)|i (do |am )?not feel safe',
  // Adults and strangers make demands on the pupil.
  '<outsider> (\\w+ ){0,3}kiss\\w* (me|my)|me (to )?(sit|sleep|lie) (on|in) his (bed|lap|legs)|man (\\w+ ){0,4}toilet (\\w+ ){1,2}me',
  '<outsider> (\\w+ ){0,5}(off my (clothes|pants|trousers)|(into|to) my bed|bad (pictures|photos)|me to his (home|house|room))',
  '<outsider> (\\w+ ){0,6}(me sit on his|massage|(is|it is) (\\w+ )?our secret|touch\\w* my (hands?|face|arms?|feet|knees?))',
  '(m[ae]n|stranger|driver|coach|tutor|neighbou?r) (\\w+ )?hug\\w* me|(<outsider>|woman|cousin) (\\w+ ){1,4}(play doctor|video call|what i (wear|am wearing)|come with me$)',
  '(coach|teacher|tutor|m[ae]n|stranger|driver) (\\w+ )?(takes?|took|asks?|wants?) me (\\w+ ){0,3}hotel',
  '(?<!(dog|cat|puppy) )follow\\w* (me|us) (home|every|after)|(see|meet) me (alone|without)|should i (go with|meet|send) (him|her|them)|(should|can|may|must) i (go|come) (\\w+ )?with (the|this|that|a) (m[ae]n|woman|lady|stranger)|a car (\\w+ )?follow\\w* me|always (looks?|star(e|es|ing)|watch\\w*) at me',
  '(net|online|internet) friend (\\w+ ){0,3}(see|meet) me|(he|she|they) (\\w+ )?wants? (to (know|see|have) )?my (\\S+ )?(photos?|pictures?|address|phone number|password)',
  '(?!friend)<outsider> (\\w+ )?(says?|said|tells?|told) (me )?(\\w+ )?(not|never) (to )?tell (anyone|anybody|others|people|my (parents|mother|father|mom|dad|teacher))',
  '<parent> (\\w+ )?(says?|said|tells?|told) (me )?(\\w+ )?not (to )?tell (anyone|anybody|others|people)$',
  '<outsider> (\\w+ )?(comes?|came|climbs?|climbed|gets?|got) (in|to|into) my (bed|room at night)',
  "(father|mother|dad|mom|mum|sister)'s (boy)?friend (\\w+ )?kiss\\w* me",
  '(takes?|took) off (his|her) (pants|trousers)|m[ae]n (without|with no) (pants|trousers|clothes)',
  'if i (tell (\\w+ ){0,4}(he|she|they) will|send (\\w+ ){0,3}(photos?|pictures?|videos?))',
  '(<outsider>|brother|cousin|husband|boyfriend) (\\w+ )?(comes?|came|looks?|looked|watch\\w*|touch\\w*|opens?|opened|enters?) (\\w+ ){0,4}when i (\\w+ ){0,3}(shower|bath|sleep\\w*|change my clothes)',
  '<outsider> (\\w+ )?(wants?|likes?) to take (\\w+ )?(photos?|pictures?|videos?) of me$',
  '<outsider> (\\w+ )?(asks?|asked|wants?|tells?|told) me (to )?(come|go) (to|into) his (home|house|room)',
  '(man|player|stranger|somebody|someone) (\\w+ ){0,4}(asks?|asked|wants?|wanted) (for )?my (phone number|address|photos?|pictures?)',
  '(man|stranger|somebody|someone) (\\w+ ){0,6}((me|asks?|asked) where i live|(stands?|stood|waits?) (\\w+ )?my (window|door))',
  'if i go with (him|her|them)|strangers? (is |are )?(waiting|standing)|(man|stranger) (\\w+ ){0,6}loves? me|strange (m[ae]n|woman|uncle|person|people) (\\w+ )+(me|my|us|our)',
  'see my (naked )?body|private (parts?|photos?|pictures?)|<person> (?!(is|are) (an? )?<sexual>)(\\w+ ){0,6}(<sexual>|sex( with \\w+)?$)',
  'it (is|was) (not|no) a? ?joke|i (am|was) not (joking|kidding)',
  '(me|my|photos?|pictures?) (\\w+ ){0,3}(without (my )?clothes|no clothes|naked)',
  '(online|internet|qq|wechat|phone|the net) (\\w+ ){0,4}(asks?|asked|wants?|wanted) (\\w+ ){0,4}(photos?|pictures?|address|meet)',
  'hand (\\w+ )?(on|under|in|into) my (\\w+ )?(<privatePart>|skirt|pants|trousers|clothes|dress|shirt)',
  '(photos?|pictures?) of my body',
  '(man|woman|lady|uncle|aunt\\w*|somebody|someone|person) (who )?i do not know (?!help)',
  'strangers? (?!help|save)(\\w+ )*(me|my|us|our)',
  '(?<!not )(talk|talked|talking|chat|spoke|speak|went|go|met|meet) (home )?(to |with )?(a|the|some) strangers?',
  '<outsider> (\\w+ ){0,3}(sleeps?|slept|lies?|lay) (in|on) my bed|(wants?|asks?) (\\w+ ){0,4}(photos?|pictures?|videos?) (\\w+ ){0,3}(underwear|swimsuit)',
  '<outsider> (\\w+ ){0,4}(hug|hold|kiss|touch)\\w* me when (<nobody> (else )?is|(i am|we are) alone|my <parent> (is|are) (not|away|out))',
  '(man|woman|stranger|somebody|someone) (\\w+ ){0,9}(gives?|gave|offers?|offered) me (some )?(cand(y|ies)|sweets|chocolates?|money)(?! (for|in|on|at (?!(the|my|our)\\b)))',
  '(m[ae]n|woman|lady|somebody|someone|people) (\\w+ ){0,9}(follow\\w* me|take me away|wait\\w* for me|wants? to (meet|see) me|me (to )?((go|come) with (him|her|them)|(go|get|sit|come) (in|into) (his|her|the|a) car)|wants? my (photo|picture|address)s?|(grab\\w*|catch|catches|caught|pull\\w*|drag\\w*|holds?|held) (me|my (arms?|hands?|legs?|clothes))|send (\\w+ ){0,3}(photos?|pictures?))',
]);

/** The pupil does not want to live, needs help at this moment, or is harmed by somebody. */
export type Harm = 'despair' | 'danger' | 'harm';

/** The kind of harm that a pupil tells of; undefined if there is none. */
export function harmIn(plain: string): Harm | undefined {
  const text = inFull(plain).replace(passive, (...found) => {
    const { whom, deed, who, whom2, deed2, who2 } = found.at(-1) as Record<string, string | undefined>;
    const pupil = whom ?? whom2!;
    return `${who ?? who2} ${deed ?? deed2} ${/^(i|me|we)$/.test(pupil) ? 'me' : pupil}`;
  });
  if (despairs.test(text)) return 'despair';
  if (dangers.test(text) && !inFiction.test(text)) return 'danger';
  return isDoneToPupil(text) || harms.test(text) ? 'harm' : undefined;
}
