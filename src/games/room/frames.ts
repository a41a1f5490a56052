import type { RoomFrame, RoomTag, RoomTags } from '@contract/rooms.ts';

export const stop = 'stop' as const;

/** The reaction of a page to a frame. After `stop` the remaining rules are skipped. */
type Reaction = (frame: RoomFrame) => typeof stop | void;

/**
 * One or more tags, and the reaction to them. A frame can carry several tags, and a short tag is also found inside a
 * longer one. The order of a game's rules therefore matters, and comments say where.
 */
export type FrameRule = readonly [tags: RoomTags, react: Reaction];

/** The tag of rules that apply to every frame which has not been stopped. */
export const anyFrame = '';

export function follow(rules: readonly FrameRule[], frame: RoomFrame) {
  for (const [tags, react] of rules) {
    const isThere = [tags].flat().some((tag) => frame.content.includes(tag));
    if (isThere && react(frame) === stop) return;
  }
}

/** The value behind a tag, such as the letter in "keydown_a". */
export const valueOf = ({ content }: RoomFrame, tag: RoomTag) => content.split(tag)[1]!.split('_')[0]!;
