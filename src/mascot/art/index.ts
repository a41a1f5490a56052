import { idle, type Clips } from '../clips.ts';
import { CELL } from '../placement.ts';
import type { Look } from '../player.ts';
import type { Skin } from '@contract/skins.ts';
import { costumes } from './costumes.ts';
import { drawFigure } from './figure.ts';
import { acts } from './poses.ts';

const GROUND = 296;

/** The bee as this folder draws it, with or without a costume. */
export function drawnLook(clips: Clips, skin?: Skin): Look {
  const wear = skin ? costumes[skin] : {};
  return {
    clips,
    // About 30 pictures per second, even for slow clips. The idle clip has half as many, because it runs all day long.
    pictures: (state) => (state === idle.state ? 1 : Math.max(1, Math.round(0.5 / clips[state].speed))),
    ready: () => true,
    draw(ctx, { state, at, pass }) {
      const { passes } = acts[state];
      ctx.translate(CELL.width / 2, GROUND);
      drawFigure(ctx, state, ((pass % passes) + at / clips[state].cells) / passes, wear);
    },
  };
}
