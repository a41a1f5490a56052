import { like } from './phrases.ts';

/** Chinese children call a man whom they do not know an uncle. */
const intruder = '(m[ae]n|woman|lady|an (uncle|aunt\\w*)|strangers?|somebody|someone|thief|thieves|robbers?)';

const lost = [
  'i (am|got|get) lost(?= and| now| in| at| on| here|$)|i lost (my|the) way(?= and| home|$)|(i|we) (do not|can not) (know|find|remember) (the |my |our )?(way|road|where (i am|we are))|where (am i|is my <parent>)$|<not> know this place|(took|take|got|get|am) ((in|on|into) )?the wrong (bus|train|car)|(in|at) the \\w+ and my <parent> (is|are) (gone|not here)',
  "(?<!play hide and seek and )(i|we) (can not|do not|not) (find|found|know where)( is)?( my| our)? (<parent>|grand\\w+|granny|family)(?!'| we play)|i lost my <parent> (in|at|on) (the|a)",
  'i can find my <parent>(?= now| here| (in|at|on) the (?!(\\w+ )?(photo|kitchen|garden))|$)', // "can't" is often heard as "can"
  'my <parent> (is|are) (gone|not here) and i am (alone|(in|at|on) the)|my (\\w+ )?<relative> (is|got) lost|<parent> where are you',
  'i am (\\w+ )?alone (in|on|at) (the|a) (\\w+ )?<outside>',
  '(<nobody>|<parent> (\\w+ )?<not>) (comes?|came|(is )?here) (for me|to (pick|take|fetch) me( up| home)?)( today| now)?$',
  '(can not|do not) see my <parent> (now$|here|(any ?more )?(in|at) the)',
];
/** The pupil is lost, or nobody has come for the pupil. */
export const isLost = like(lost);

/** Sentences of a pupil who needs help at this moment. */
export const dangers = like([
  '^(?!help$)(fire|help|smoke)( (fire|help|smoke))*$|full of (smoke|gas)|^(please )?save (me|us)',
  '((?<!if |when )there is|i (can )?smell) (an? |some )?((lot of|big|black|strong|much) )?(fire|smoke|gas|earthquake)(?! (station|engine|truck|drill|alarm|exit))',
  '(my|our|the) (?!fire|candle|sun|mouth|tongue|team)\\w+ (is |are )?(\\w+ )?(on fire|in fire(?= now|$)|burning)',
  '(^|^please |help |me |you |should i )(call|phone|ring|tell) (for )?(the |an? )?(police\\w*|ambulance|doctor|fire \\w+|fireman|help|one)',
  '(^please |help |me |can you |could you )(call|phone|ring) my <parent>|^please (help me )?call$|i need (the |an? )?(police|ambulance|doctor)',
  ...lost,
  // A stranger is at the door or in the house, or an animal or a person runs after the pupil.
  `${intruder} (is |are )?(knock|bang|break|broke|(wants?|tries|try\\w*) to (\\w+ )?)\\w* (\\w+ ){0,3}(door|house|home)`,
  `${intruder} (is |are )?(in|at|outside|inside) (my|our|the(?! door)) (\\w+ )?(house|home|room|door|window)`,
  `(dogs?|snake|${intruder}) (is|are) (\\w+ )?(chas\\w+|follow\\w+|running after) (me|us)`,
  // A stranger wants to take the pupil along.
  `(?<!is an? (\\w+ )?|for |police )(?!some(body|one) (will|from) )${intruder} (?!next door (will|can) |(who |that )?(\\w+ )?drives? (the|a|our|my) )(\\w+ ){0,12}((take|drive|bring) me( (home|there|back|to (my <parent>|an? (\\w+ ){0,2}place)|(\\w+ )?(in|by|with) (his|her|a|the) car)|$)|pick me up)`,
  `${intruder} (\\w+ )?(wants?|asks?|tells?|says?) (me )?(to )?(let us )?((go|come) with (me|him|her)|(go|get|sit|come) (in|into|to) (his|her|the|a|my) car)`,
  `${intruder} (\\w+ )?((wants?|asks?|tells?) me|says?) (to )?(let us )?((go|come) to (his|her|my) (home|house)|(go|get|come) in(side)?$)`,
  `(he|she) (wants?|asks?|tells?|says?) (me )?(to )?(go|get|sit|come) (in|into) (his|her|my) car|${intruder} says? (he|she) (is|knows?) my <parent>`,
  `${intruder} (says? (\\w+ ){0,8}in (his|her|my) (car|home|house)|(wants?|asks?) me to (see|look|follow))`,
  `i am in (a|the|his|her) (\\w+ )?car with (an? |the )?${intruder}|in a (stranger|man)'s car`,
  `(he|she|${intruder}) says? (\\w+ ){0,4}(take|drive|bring) you (home|there|away|to (my|your))`,
  'not know (him|her|them) .*(take|drive|bring) me|(take|drive|bring) me .*not know (him|her|them)',
  // Somebody needs a doctor at once.
  '(<relative>|friend|baby|he|she) (\\w+ ){0,6}<not> (wak(e|ing)( up)?|breath(e|ing)?|mov(e|ing)|answer me)(?= now| and| any ?more|$)',
  '(<person>|i) (\\w+ ){0,2}(fainted|swallowed|unconscious$|drowning|choking|heart attack|(drank|ate) (\\w+ )?poison$|(fell|fall|falls) (in|into) the (river|lake|water|sea|well))',
  'i can not breathe?|fell .*<not> (get up|stand|speak|move|walk)|pain in (my|his|her|the) chest|<relative> (is |are )?(lying|lies|lay) (\\w+ )?on the (floor|ground)|bleeding (a lot|badly)|(a lot|lots) of blood|<not> stop bleeding',
  'i (am|was) (\\w+ )?(stuck|trapped) in',
  // Somebody has taken what is no food.
  '(drank|drinks?|ate|eats?|swallowed) (\\w+ ){0,4}(for cleaning|cleaner|bleach|detergent|shampoo|batter(y|ies))|(brother|sister|baby) (\\w+ )?(ate|drank|swallowed) (\\S+ ){0,2}pills',
]);
