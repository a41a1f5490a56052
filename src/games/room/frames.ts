import type { RoomFrame, RoomTag, RoomTags } from '@contract/rooms.ts';

export const stop = 'stop' as const;

/** What a page does about a frame; `stop` ends the frame. */
type Reaction = (frame: RoomFrame) => typeof stop | void;

/**
 * A tag, or several that mean the same, and what follows. One frame can carry several tags, and short ones are found
 * inside longer ones: the order of a game's rules is part of the game, and the rules say where it matters.
 */
export type FrameRule = readonly [tags: RoomTags, react: Reaction];

/** The tag of what is done with every frame that gets so far. */
export const anyFrame = '';

export function follow(rules: readonly FrameRule[], frame: RoomFrame) {
  for (const [tags, react] of rules) {
    const isThere = [tags].flat().some((tag) => frame.content.includes(tag));
    if (isThere && react(frame) === stop) return;
  }
}

/** The text behind a tag that carries a value, such as the letter in "keydown_a". */
export const valueOf = ({ content }: RoomFrame, tag: RoomTag) => content.split(tag)[1]!.split('_')[0]!;
