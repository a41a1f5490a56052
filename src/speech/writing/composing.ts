/** The text of the last take, and the text in front of it. */
export interface Dictated {
  before: string;
  text: string;
}

/** A new take replaces the last one. If the pupil has changed the text since, the take is added at the end. */
export function dictate(content: string, last: Dictated | undefined, text: string): Dictated {
  if (last && content === last.before + last.text) return { before: last.before, text };
  return { before: content && content.replace(/\s*$/, ' '), text };
}

/** The rounded average; undefined for an empty list. */
export const totalOf = (marks: { score: number }[]) =>
  marks.length > 0 ? Math.round(marks.reduce((sum, { score }) => sum + score, 0) / marks.length) : undefined;
