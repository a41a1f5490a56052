import {
  follow,
  idle,
  idleRest,
  idleRound,
  isResting,
  step,
  type Clips,
  type MascotState,
  type Playing,
} from './clips.ts';
import { CELL, type Area, type Size } from './placement.ts';

/** Draws the cells of the clips: the bee from `art/`, or the organiser's picture strips. */
export interface Look {
  clips: Clips;
  /** Pictures per cell. A drawn figure can move more smoothly than a strip. */
  pictures(state: MascotState): number;
  /** While this is false, the last picture stays. */
  ready(state: MascotState): boolean;
  /** Draws one picture in a cell of 312 by 324. */
  draw(ctx: CanvasRenderingContext2D, playing: Playing): void;
}

const STEP = 1000 / 60;
/** After a longer break, such as the app in the background, the clip goes on where it was. In milliseconds. */
const BREAK = 250;

export function createPlayer(canvas: HTMLCanvasElement) {
  const ctx = canvas.getContext('2d');
  let playing = idle;
  let look: Look | undefined;
  let area: Area | undefined;
  let visible = false;
  let isRunning = false;
  let frame = 0;
  let nap: ReturnType<typeof setTimeout> | undefined;
  let last = 0;
  let shown = '';

  function draw() {
    if (!ctx || !look || !area || !look.ready(playing.state)) return;
    const pictures = look.pictures(playing.state);
    const at = Math.floor(playing.at * pictures) / pictures;
    const picture = `${playing.state} ${playing.pass} ${at}`;
    if (picture === shown) return;
    shown = picture;
    const [x, y] = [
      (area.width / CELL.width) * devicePixelRatio,
      (area.height / CELL.height) * devicePixelRatio,
    ];
    ctx.resetTransform();
    ctx.clearRect(0, 0, canvas.width, canvas.height);
    ctx.setTransform(x, 0, 0, y, area.left * devicePixelRatio, area.top * devicePixelRatio);
    look.draw(ctx, { ...playing, at });
  }

  const wake = () => (frame = requestAnimationFrame(tick));

  /** Waits until the next picture is due, and longer while the figure stands still. */
  function sleep() {
    if (isResting(playing)) {
      const { cells, speed } = look!.clips[playing.state];
      nap = setTimeout(wake, idleRest * idleRound * Math.ceil(cells / speed) * STEP);
      return;
    }
    const pictures = look!.pictures(playing.state);
    const next = (Math.floor(playing.at * pictures) + 1) / pictures;
    const steps = Math.ceil((next - playing.at) / look!.clips[playing.state].speed);
    if (steps > 1) nap = setTimeout(wake, Math.min((steps - 0.5) * STEP, BREAK / 2));
    else wake();
  }

  function stop() {
    clearTimeout(nap);
    cancelAnimationFrame(frame);
  }

  function tick(now: number) {
    if (isResting(playing)) playing = idle; // the rest is over, or was interrupted
    if (now - last > BREAK) last = now - STEP;
    // Screens have different refresh rates and are never exactly on time. Clips must keep their speed.
    const steps = Math.floor((now - last + 1) / STEP);
    last += steps * STEP;
    for (let n = 0; n < steps && !isResting(playing); n++) playing = step(playing, look!.clips);
    if (steps) draw();
    sleep();
  }

  /** Draws the next picture at once. */
  function startAnew() {
    if (!isRunning) return;
    stop();
    last = 0; // the new clip begins now, and not when the last picture was drawn
    wake();
  }

  /** Starts or stops the animation, which runs only while there is something to see. */
  function update() {
    shown = '';
    draw();
    const runs = Boolean(visible && look && area);
    if (runs === isRunning) return;
    isRunning = runs;
    if (runs) wake();
    else stop();
  }

  return {
    follow(name: string) {
      playing = follow(playing, name);
      draw();
      startAnew();
    },
    dress(next: Look) {
      look = next;
      update();
      if (isResting(playing)) startAnew();
    },
    /** Called when the box was measured. A hidden box has no size. */
    fit(box: Size, next: Area) {
      area = box.width ? next : undefined;
      canvas.width = Math.round(box.width * devicePixelRatio);
      canvas.height = Math.round(box.height * devicePixelRatio);
      update();
    },
    show(next: boolean) {
      visible = next;
      update();
    },
    /** Frees the memory of the canvas at once, and not when the element is garbage-collected. */
    release() {
      stop();
      canvas.width = canvas.height = 0;
    },
  };
}
