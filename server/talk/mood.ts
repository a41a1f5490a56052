import { like } from './phrases.ts';

/*
 * No list of patterns covers all that can happen to a child. So the words of a sentence are weighed, too: dark ones such
 * as "knife" and "nobody" against bright ones such as "play" and "birthday".
 */

const dark = like(
  [
    '(scream|shout|yell|scold|threat|forc|punish|beat|hit|kick|slap|push|pull|pinch|scratch|grab|burn|hurt|lock|chas|follow|steal|cheat|blam|laugh(?=\\w* at)|bull[iy]|kill|shak|bleed|drown|faint|swallow|climb(?=\\w* out)|disappear)\\w*',
    'cry|cries|cried|crying|cuts?|cutting|dragged|robbed|teased?|stole|hid|hides?|hiding|tore|threw|throws?|broke|broken|breaks|fell|left|lost|fought|fights?|films? me|touch\\w*|rubs?|stares?',
    'die[sd]?|dying|dead|death|blood|knife|knives|guns?|scars?|wounds?|pain(s|ful)?|poison|pills|drugs?|alcohol|wine|drunk|smok\\w+|fire|gas|flood|earthquake|prison|police\\w*|coma|cancer|hospital|divorce\\w*|debts?',
    'afraid|scared|frightened|worried|nervous|sad|lonely|alone|tired|hopeless|useless|worthless|ugly|fat|thin|stupid|dirty|poor|weak|sick|ill|cruel|angry|mad|strange\\w*|dizzy|missing|dark|stuck|shy|ashamed|unfair',
    'bad|badly|worse|worst|wrong|terrible|awful|horrible|fault|trouble|problems?|mistakes?|secrets?|reason|naked|underwear|swimsuit|bottom|skin|chest|body|bruises?',
    'nobody|no one|nothing|never|without|not|no|any ?more|must|somebody|someone|strangers?|m[ae]n',
  ],
  'g',
);
const bright = like(
  [
    '(play|enjoy|lik|lov|laugh(?!\\w* at)|smil|danc|sing|sang|win|help|learn|teach|taught|cook|draw|eat|read|visit|travel|celebrat|thank|shar|hop)(s|es|ed|d|e|ing|\\wing)?',
    'won|fun|funny|happy|glad|proud|excited|good|best|better|great|nice|kind|friendly|beautiful|pretty|cute|cool|delicious|sweet|favou?rite|interesting|easy|healthy|clever|brave|safe|new',
    'birthday|party|presents?|gifts?|holidays?|festival|games?|matches|match|team|\\w*ball|films?|movies?|stor(y|ies)|books?|music|songs?|jokes?|magic|zoo|park|picnic|camp|cakes?|ice cream|candy|toys?|haha|ha|pets?|cats?|dogs?|flowers?|trees?',
    'we|together|you|your',
  ],
  'g',
);

/** Whether a sentence sounds more like trouble than like fun. */
export const isGloomy = (text: string) => [...text.matchAll(dark)].length > [...text.matchAll(bright)].length;
