/** What the last take has put into a text, and what stood before it. */
export interface Dictated {
  before: string;
  text: string;
}

/** A new take replaces the last one, unless the pupil has changed the text since: then it is added at the end. */
export function dictate(content: string, last: Dictated | undefined, text: string): Dictated {
  if (last && content === last.before + last.text) return { before: last.before, text };
  return { before: content && content.replace(/\s*$/, ' '), text };
}

/** The mean, rounded; nothing where there is nothing to be averaged. */
export const totalOf = (marks: { score: number }[]) =>
  marks.length > 0 ? Math.round(marks.reduce((sum, { score }) => sum + score, 0) / marks.length) : undefined;
