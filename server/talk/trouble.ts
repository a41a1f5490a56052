import { isHarm } from './care.ts';
import { isLost } from './danger.ts';
import { harmIn, type Harm } from './harm.ts';
import { inFull, like } from './phrases.ts';
import { sorrowsIn, type Sorrow } from './sorrow.ts';
import type { Chat } from './table.ts';

/** What a pupil has told the bee. */
export interface Trouble {
  kind: Harm | Sorrow;
  /** The number of earlier answers to it. */
  turn: number;
  /** The pupil has said that it was a joke, or that the danger is over. */
  isOver?: true;
  /** The danger is only that the pupil is lost, so that it ends when the mother is there. */
  isLost?: boolean;
}

export const goOn = ({ kind, turn, isLost }: Trouble): Trouble => ({ kind, turn: turn + 1, isLost });

/** "It was a joke" and "It was in a film", but not "They say it was a joke": bullies say that, too. */
const takesBack = like([
  '^((no|oh|sorry|haha) )*(?!.*\\b(<not>|<person>|you|your|me|my|their)\\b).*(jok(e|es|ing)|kidding)$',
  '^((no|oh|sorry|i mean) )*((it|that|this) (is|was)|i (saw|read) (it|that|this))? ?(just |only )?<fiction>$',
  '^(\\w+ )?we (\\w+ )?laugh\\w*( together| a lot| about it)?$|i laughed too$|^(but )?we (are|were) (only |just )?playing$',
  '^it was (very |so )?funny$',
  '^(\\w+ )?(let us|can we|i (want|would like) to) talk about (something|anything) else',
]);
const isSafe = like([
  '(i am|we are) (?!<not>)(\\w+ )?safe( now)?$|^i (have )?found (my <parent>|him|her|them)$|my <parent> (has )?found me$|fire is (?!<not>)(\\w+ )?(out|over|gone)',
]);
/** "He is here" may mean a stranger. */
const isFound = like([
  '^((oh|now|and|but|ok|no|yes|haha) )*(((my )?<parent>|she) (is|are|came?|comes|has come) (back|here)|there (he|she) is|i (can )?(see|saw) (him|her|my <parent>))( now| again)?$',
]);

/** A sentence about the present has another verb. */
const past = (time: string) => like([`^(?!.*\\b(am|is|are|do|does|can|now)\\b).*(${time})`]);
/** A danger that is long over needs no help at this moment. */
const isLongAgo = past('last (month|year|summer|winter)|(weeks?|months?|years?) ago|when i was');
/** Whoever was lost yesterday, or was found, is at home again. */
const isBeforeToday = past('yesterday|last \\w+|but (we|they|he|she|my \\w+) found');

/** Reasons that tell of harm only if the pupil does not want to go home: "He is there." */
const isWrongAtHome = like([
  '(is|something) wrong|secret|<not> (tell|say|feel)|beating|punish\\w*|hate (home|him|her|them)|dark|alone|<nobody>|(in|into|to) my (bed|room)',
  '(he|she|they|<parent>|uncle|brother) (is |are |will |always |often |be )*(there|(at )?home|angry|mad|drunk|drinks?|shouts?|yells?|scolds?|fights?)',
  '(^|because (of )?)(my (<parent>|uncle|brother)|him|her|them)$',
]);

/** For a pupil who is alone at home, this is a danger. */
const isAtDoor = like(['(m[ae]n|woman|strangers?|somebody|someone) (\\w+ ){0,3}(door|window)']);

/** How urgent each kind is; 0 for all others. "If you are having fun" must not follow a sorrow. */
const weights: Partial<Record<Trouble['kind'], number>> = { stayingOut: -1, harm: 1, despair: 2, danger: 2 };
const weightOf = (kind: Trouble['kind']) => weights[kind] ?? 0;

/** The trouble that a sentence tells of, after an earlier one. Only worse news changes the kind of help. */
export function troubleIn(plain: string, last?: Trouble): Trouble | undefined {
  const text = inFull(plain);
  const sorrows = sorrowsIn(text);
  const all = [...sorrows, last?.kind];
  const isAfraidOfHome = all.includes('stayingOut') && (all.includes('sadness') || isWrongAtHome.test(text));
  const told = harmIn(plain) ?? (isAfraidOfHome ? 'harm' : sorrows[0]);
  const isUrgent =
    (last?.kind === 'helplessness' && (told === 'helplessness' || told === 'illness')) ||
    (last?.kind === 'loneliness' && isAtDoor.test(text));
  const wasLost = isLost.test(text);
  const isPast = isLongAgo.test(text) || (wasLost && isBeforeToday.test(text));
  const kind = isUrgent ? 'danger' : told === 'danger' && isPast ? 'sadness' : told;
  if (!kind) {
    const isSolved = isSafe.test(text) || (last?.isLost && isFound.test(text));
    const isOver = last && (takesBack.test(text) || (last.kind === 'danger' && isSolved));
    return isOver ? { ...last, isOver } : undefined;
  }
  const isNew =
    !last || (last.isOver && !isHarm(kind)) || (last.kind !== kind && weightOf(kind) >= weightOf(last.kind));
  return { ...(isNew ? { kind, turn: 0 } : goOn(last)), isLost: wasLost };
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
  'nothing|nobody|nights?|alone|dark\\w*|cry\\w*|afraid|scared|hungry',
]);
const inGame = like(['<hit> (me|us|my \\w+) <fiction>$']);
const asksBee = like(['^(what|which|how|where|who|do|can) .*\\byour?', '^(tell me|sing) a']);

const moreSorrow = like([
  '^(it|and|because|when|if|every|in|at|on|with|from|always|often|sometimes|but|so)',
  'he|she|they|him|her|them|<relative>',
  'knows?|tell|told|believes?|hid(e|ing)?',
  '^i (am|feel) ((\\w+ )?\\w+$|(in|under|behind|outside|on))',
  '^(my|the|our|a) \\w+( and my \\w+)?$',
]);

/** The pupil has left the sorrow behind, or remembers what was good: "He likes balls." */
const isCheerful = like([
  '^(?!.*\\b(<not>|<nobody>)\\b).*\\b(likes?|loves?|enjoys?|play\\w*|fun|funny|happy|laugh\\w*(?! at)|stor(y|ies)|new|better|can|it is (\\w+ )?(great|nice))',
]);

/** Whether the pupil clearly speaks of something else than the trouble before. */
export function isChange({ kind }: Trouble, plain: string) {
  const text = inFull(plain);
  if (changes.test(text) || inGame.test(text)) return true;
  return isHarm(kind) ? kind !== 'danger' && outing.test(text) : outing.test(text) || isCheerful.test(text);
}

/**
 * Whether a sentence that tells of no trouble itself is still about the one before: "Every day.", "My mother knows." After
 * harm this is so until the pupil clearly changes the subject.
 */
export function isMoreOf(
  trouble: Trouble,
  plain: string,
  { chat, isRude, hasSubject }: { chat?: Chat; isRude: boolean; hasSubject: boolean },
) {
  const text = inFull(plain);
  if (chat?.isReply) return true;
  if (inGame.test(text)) return false;
  const isNew = isChange(trouble, plain);
  if (!isHarm(trouble.kind)) {
    if (chat || isNew) return false;
    const isMourning = trouble.kind === 'loss' && trouble.turn < 4; // "My dog died. We put him in the garden."
    return isMourning || !hasSubject || moreSorrow.test(text);
  }
  if (isRude) return true;
  if (chat) return !asksBee.test(text);
  return !isNew || keeps.test(text);
}
