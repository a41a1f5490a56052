import type { Clips, MascotState } from './clips.ts';
import { CELL } from './placement.ts';
import type { Look } from './player.ts';

const poses: { [State in MascotState]?: string } = {
  donghua_daiji: 'normal',
  donghua_shuohua: 'speak',
  donghua_keai: 'correct',
  donghua_ku: 'cry',
  donghua_jubei: 'champion',
};

/** Each costume has five strips of its own. The other strips, and those of the plain bee, come from the common set. */
export function stripPath(state: MascotState, skin?: string): string {
  const pose = poses[state];
  if (!skin || !pose) return `qox/biaoqing/${state.replace('donghua_', '')}.png`;
  const [, star] = /^xxx(\d)$/.exec(skin) ?? [];
  const [name, number] = star ? ['xxx', `00${star}`] : [skin === 'll8' ? 'chaoren' : skin, '1'];
  return `Calverra/Images/mifeng/${name}_${pose}_${number}.png`;
}

/** The organiser's pictures: one strip for each state, with its cells side by side. */
export function stripLook(address: string, clips: Clips, skin?: string): Look {
  const load = (state: string) => {
    const image = new Image();
    image.src = `${address.replace(/\/$/, '')}/${stripPath(state as MascotState, skin)}`;
    return [state, image];
  };
  const strips: Record<MascotState, HTMLImageElement> = Object.fromEntries(Object.keys(clips).map(load));
  return {
    clips,
    pictures: () => 1,
    ready: (state) => strips[state].naturalWidth > 0,
    draw(ctx, { state, at }) {
      const strip = strips[state];
      const width = strip.naturalWidth / clips[state].cells;
      ctx.drawImage(strip, at * width, 0, width, strip.naturalHeight, 0, 0, CELL.width, CELL.height);
    },
  };
}
