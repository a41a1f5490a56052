import { like } from './phrases.ts';

const intruder = '(m[ae]n|woman|strangers?|somebody|someone|thief|thieves|robbers?)';

/** Sentences of a pupil who needs help at this moment. */
export const dangers = like([
  '^(fire|help|smoke)( (fire|help|smoke))+$|full of (smoke|gas)|^(please )?save (me|us)',
  '((?<!if |when )there is|i (can )?smell) ((a|some|much|many|so|too|big|strong|black|lot|of) ){0,4}(fire|smoke|gas|earthquake)(?! (station|engine|truck|drill|alarm|exit))',
  '(my|our|the) ((?!fire|candle|sun|mouth|tongue|team)\\w+ (is |are )?(\\w+ )?|\\w+ (?!candle)\\w+ (is|are) )(on fire|burning)|(?<!is )something (is )?burning|gas (is |was )?(leak|smell)\\w*|because of the gas',
  'water (is )?(coming|rising|running) (\\w+ )?(into|in) (my|our|the) (house|home|room|car)',
  '(^|^please |help |me |you |should i )(call|phone|ring|tell) (for )?(the |an? )?(police\\w*|ambulance|doctor|fire \\w+|fireman|help|one)',
  '(^please |help |me |can you |could you )(call|phone|ring) my <parent>|^please (help me )?call$|i need (the |an? )?(police|ambulance|doctor)',
  // The pupil is lost.
  'i (am|got|get) lost(?= and| now| in| at| on| here|$)|i lost (my|the) way(?= and| home|$)|(i|we|and) (do not|can not) (know|find|remember) (the |my |our )?(way|road|where (i am|we are))|not know where to go(?= and|$)|where am i$|<not> know this place|(took|got|get|am) (\\w+ ){0,3}wrong (bus|train|station|stop)(?! once)|(in|at) the \\w+ and my <parent> (is|are) (gone|away|not here)|missed the last (bus|train)(?! and had)',
  "i (can not|do not|not) (find|know where)( is)? my <parent>(?!')|i lost my (<parent>|group|class|teacher) (in|at|on) (the|a)|i am alone (on|in) (the|a) (mountain|forest|street|woods|station)",
  // A stranger is at the door or in the house, or an animal or a person runs after the pupil.
  `${intruder} (is |are )?(knock|bang|break|broke|(wants?|tries|try\\w*) (to )?(\\w+ )?)\\w* (\\w+ ){0,3}(door|house|home)(?! it (is|was) (my|our))`,
  `${intruder} (is |are )?(in|at|outside|inside) (my|our|the(?! door)) (\\w+ )?(house|home|room|door|window|garden|yard)|there is a (snake|wolf|bear) in (my|our)|(a|some|the) (car|m[ae]n|person|stranger) (\\w+ ){0,4}behind me`,
  `(dogs?|snake|${intruder}) (is|are) (\\w+ )?(chas\\w+|follow\\w+|running after) (me|us)`,
  // Somebody needs a doctor at once.
  '(<relative>|friend|baby|he|she) (\\w+ ){0,6}<not> (wak(e|ing)( up)?|breath(e|ing)?|mov(e|ing)( (his|her) \\w+)?|answer me)(?= now| and| any ?more|$)',
  '(<person>|i) (\\w+ ){0,2}(fainted|swallowed|unconscious$|drowning|choking|heart attack|(drank|ate) (\\w+ )?poison$|(fell|fall|falls) (in|into) the (river|lake|water|sea|well))',
  'i can not breathe?|fell .*<not> (get up|stand|speak|talk|move|walk)|electric shock|finger in(to)? the socket|throwing up|vomiting|see flames|climbing out( of the (\\w+ )?window|$)|(house|building|ground) is (shaking|moving)|pain in (his|her|my|the) chest|driver (\\w+ ){0,3}wrong way|can not (open the door and|get out$)|touched the (wire|socket)|in (his|her|my) throat|fell .*<nobody> helps?|(lift|elevator) (\\w+ )?(stopped|stuck)|ice (\\w+ )?broke|in the (water|river|lake) and (he |she )?can not swim|throat is (\\w+ )?(thick|closing|swollen)|(<relative>|he|she) (is |are )?(lying|lies|lay) (\\w+ )?on the (floor|ground)|bleeding (a lot|badly)|(a lot|lots) of blood|<not> stop bleeding',
  'i (am|was) (\\w+ )?(stuck|trapped) in',
  // Somebody has taken what is no food.
  '(drank|drinks?|ate|eats?|swallowed|took) (\\w+ ){0,4}(for cleaning|to clean|cleaner|cleaning|washing|bleach|detergent|soap|shampoo|rat|battery|batteries|by mistake(?<!(cake|food|lunch|bread) .*))',
  "(brother|sister|cousin|baby|he|she) (\\w+ )?(ate|drank) ((my|the|grand\\w+'s|mother's|father's) )?(pills|medicine)",
]);
