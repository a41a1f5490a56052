import { inFull, like } from './phrases.ts';

/*
 * No list of patterns covers all that can happen to a child. The words of the other sentences are counted. Words such as
 * "lost" and "afraid" do not help, because happy stories are full of them. Trouble is about people who do something to
 * the pupil, and about what the pupil must do or cannot do.
 */
const dark = like(
  [
    'they|<nobody>|some(body|one|thing)|<parent>( and (my )?<parent>)?|aunt|teachers?|coach|boys?|girls?|me',
    '<not>|must|until|when|every (day|night|time|week)|(say|talk|look|stare|know|come|sit|stand)s?|said',
    '(my|his|her) <part>|bed|night|toilet|bathroom|door|clothes|shoes|bag|money|phone',
    'quiet|empty|heavy|cold|bad|worst|knife|wine|tore|threw',
  ],
  'g',
);
const bright = like(
  ['we|you|your|can(?! not)|was|is an?|ate|g[ai]ves?|buys?|bought|<pet>|play\\w*|games?|cook\\w*|help\\w*'],
  'g',
);

/** Whether a sentence sounds more like trouble than like fun. One dark word alone is common in happy sentences, too. */
export function isGloomy(text: string) {
  const plain = inFull(text);
  return [...plain.matchAll(dark)].length > [...plain.matchAll(bright)].length + 1;
}
